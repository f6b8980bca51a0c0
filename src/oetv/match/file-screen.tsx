import type { ReactNode } from "react";
import { useT } from "@/i18n/provider";
import type { Load } from "@/loading/use-load";
import { MatchakteSkelett, useMatchFileFrame } from "@/matches/file/frame/frame";
import { useAkteTexte } from "@/matches/file/frame/use-akte-texte";
import type { WorldGate } from "@/session/world/use-welt-tor";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import type { SheetActions } from "@/ui/view-kit/actions";

export interface FileScreenProps<Found> {
  /** Null when the federation has no such match. */
  load: Load<Found | null>;
  gate: WorldGate;
  /** What the share button offers. */
  aktionen?: SheetActions;
  /** Why a match may be missing. */
  goneText: string;
  children: (found: Found) => ReactNode;
}

/** The page of a match from the ÖTV's records while it is loaded, missing or there. */
export function FileScreen<Found extends { match: { single: boolean | null } }>({
  load,
  gate,
  aktionen,
  goneText,
  children,
}: FileScreenProps<Found>) {
  const t = useT();
  const texts = useAkteTexte();
  const match = load.data?.match;
  const frame = useMatchFileFrame({
    untertitel: match && texts.untertitel(t("va.gemeinsam.welt.itn"), match.single === false),
    aktionen: match && aktionen,
  });
  return (
    <DataScreen
      {...frame}
      load={load}
      gate={gate}
      keepsOld
      placeholder={<MatchakteSkelett />}
      errorTitle={t("va.gemeinsam.fehler")}
      scroll={load.data !== null}
    >
      {(found) =>
        found ? children(found) : <EmptyState icon="tennis" title={t("oetvMatch.gone")} body={goneText} />
      }
    </DataScreen>
  );
}
