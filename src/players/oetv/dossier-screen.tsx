import type { ReactNode } from "react";
import { useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { EmptyState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { useDrawn } from "@/ui/primitives/use-soon";
import { DetailScreen, type DetailScreenProps } from "@/ui/view-kit/detail-screen";
import { WeltGesperrt } from "@/ui/world/world-locked";
import type { OpponentDossier } from "../opponents/load-opponent";
import { type OetvDossierState, useOetvDossier } from "./use-oetv-dossier";

export interface DossierScreenProps {
  pid: string;
  /** Stands around everything but the dossier itself. */
  frame: Pick<DetailScreenProps, "title" | "subtitle" | "fallback">;
  /** A dossier that was just loaded for another screen will do. */
  takesRecent?: boolean;
  placeholder: ReactNode;
  /** What is said of a player whom nobody knows. */
  emptyBody: string;
  children: (d: OpponentDossier, state: OetvDossierState) => ReactNode;
}

/** A screen about any ÖTV player: what it shows until there is a dossier, and in place of one. */
export function OetvDossierScreen(props: DossierScreenProps) {
  const { pid, frame } = props;
  const gate = useWeltTor("itn");
  if (!gate.bereit) {
    return (
      <DetailScreen {...frame}>
        <WeltGesperrt laedt={!gate.gesperrt} fallback="/(tabs)/people" />
      </DetailScreen>
    );
  }
  // Nothing of one player may reach the next.
  return <OpenedDossier key={pid} {...props} />;
}

function OpenedDossier({ pid, frame, takesRecent, placeholder, emptyBody, children }: DossierScreenProps) {
  const t = useT();
  const state = useOetvDossier(pid, { takesRecent });
  const { d, loading, fehler, nachziehenLaeuft } = state;
  useBackOnline(fehler, state.load);
  const isDrawn = useDrawn(d !== null);
  if (d && isDrawn) return children(d, state);
  // Whom the mirror does not know, the federation may.
  if (d || loading || nachziehenLaeuft) return <DetailScreen {...frame}>{placeholder}</DetailScreen>;
  return (
    <DetailScreen {...frame} scroll={false}>
      {fehler ? (
        <LoadError title={t("gw.playerErrorTitle")} body={t("va.gemeinsam.fehler")} onRetry={state.load} />
      ) : (
        <EmptyState icon="account-question-outline" title={t("va.dossier.nichtGefunden")} body={emptyBody} />
      )}
    </DetailScreen>
  );
}
