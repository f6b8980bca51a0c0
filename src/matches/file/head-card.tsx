import type { OetvMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import type { MatchRow } from "@/store/types";
import { GTxt } from "@/ui/glass/glass-text";
import { PartieKopf } from "@/ui/match-header/match-header";
import { gespieltAm } from "../local-matches";
import type { FileFinding } from "./completeness";
import { formatText } from "./format-text";
import { useAkteTexte } from "./frame/texts";
import { kopfDerAkte } from "./head";
import type { OwnTournament } from "./match-file";
import { obenSeite } from "./sides";
import { quelleDerAkte, weltDerAkte } from "./status";

export interface HeadCardProps {
  match: MatchRow;
  befund: FileFinding;
  tournament: OwnTournament | null;
  verband: OetvMatchRow | null;
}

/** Who played, how it ended and where that is known from. */
export function HeadCard({ match, befund, tournament, verband }: HeadCardProps) {
  const t = useT();
  const texte = useAkteTexte();
  const head = kopfDerAkte(match, obenSeite(match), verband);
  const { zustand, status, prognose } = head;
  const quelle = quelleDerAkte({
    fuerAndere: !match.tracker_side,
    verband: verband && "oetv",
    eigenePunkte: befund.erfasstePunkte > 0,
  });
  const eigenesEnde = verband && befund.endStandEigen;
  return (
    <>
      <PartieKopf
        {...head}
        welt={weltDerAkte(match) ?? "itn"}
        zustand={zustand.zustand}
        kopf={texte.kopfZeile(verband?.played_on ?? gespieltAm(match), [
          zustand.wortImKopf ? texte.statusWort(status) : null,
          match.oetv_tournament_name ?? tournament?.name ?? match.tournament,
        ])}
        modus={formatText(match, t)}
        ort={match.location_name}
        gestrichen={zustand.gestrichen || verband?.discarded === true}
        fun={match.match_kind === "fun"}
        quelle={[texte.quelle(quelle), eigenesEnde && texte.endetMit(eigenesEnde)]
          .filter(Boolean)
          .join(" · ")}
        quellePill={prognose ? t("va.gemeinsam.partie.prognose") : null}
      />
      {prognose ? <GTxt variant="vaMeta">{t("va.matchakte.prognose")}</GTxt> : null}
    </>
  );
}
