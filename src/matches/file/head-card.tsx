/*
 * Renders the head of a recorded match. headOfFile settles sides, winner, sets, chance and
 * forecast from the stored row and the optional federation row, and its result is spread into
 * PartieKopf. What is added here is wording: the title line, the format, the source line and the
 * forecast note, all derived anew from the props on each render.
 */
import { dotted } from "@/common/dotted";
import type { OetvMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { playedDay } from "@/store/local-matches";
import type { MatchRow } from "@/store/types";
import { GTxt } from "@/ui/glass/glass-text";
import { PartieKopf } from "@/ui/match-header/match-header";
import type { FileFinding } from "./completeness";
import { formatText } from "./format-text";
import { useAkteTexte } from "./frame/use-akte-texte";
import { headOfFile } from "./head";
import type { OwnTournament } from "./match-file";
import type { LocalRecordEvaluation } from "./resolve";
import { obenSeite } from "./sides";
import { quelleDerAkte, weltDerAkte } from "./status";

export interface HeadCardProps {
  match: MatchRow;
  record: LocalRecordEvaluation;
  finding: FileFinding;
  tournament: OwnTournament | null;
  /**
   * Null without a federation result. When set, its result goes ahead of the recorded score, and
   * its day ahead of the recorded one in the title line.
   */
  verband: OetvMatchRow | null;
}

/** Who played, how it ended and where that is known from. */
export function HeadCard({ match, record, finding, tournament, verband }: HeadCardProps) {
  const t = useT();
  const texts = useAkteTexte();
  const head = headOfFile(match, obenSeite(match), verband);
  const { zustand, status, prognose } = head;
  // Points that are still to be fetched count like points already there, so the source line does
  // not wait for the log to arrive.
  const quelle = quelleDerAkte({
    fuerAndere: !match.tracker_side,
    verband: verband && "oetv",
    eigenePunkte: record.pointsFollow || finding.erfasstePunkte > 0,
  });
  const source =
    quelle === "eigene" && match.recorder_name
      ? t("va.matchakte.ueberblick.aufzeichnungVon", { name: match.recorder_name })
      : texts.quelle(quelle);
  // Without a federation row the head already shows the recorded score, so the own final score is
  // only worth adding beside a federation result.
  const ownFinalScore = verband && finding.endStandEigen;
  // The spread of head has to come first: it carries zustand as an object, which the prop after it
  // replaces with the inner value.
  return (
    <>
      <PartieKopf
        {...head}
        welt={weltDerAkte(match) ?? "itn"}
        zustand={zustand.zustand}
        kopf={texts.kopfZeile(verband?.played_on ?? playedDay(match), [
          zustand.wortImKopf ? texts.statusWort(status) : null,
          match.oetv_tournament_name ?? tournament?.name ?? match.tournament,
        ])}
        modus={formatText(match, t)}
        ort={match.location_name}
        gestrichen={zustand.gestrichen || verband?.discarded === true}
        fun={match.match_kind === "fun"}
        quelle={dotted(source, ownFinalScore && texts.endetMit(ownFinalScore))}
        quellePill={prognose ? t("va.gemeinsam.partie.prognose") : null}
      />
      {prognose ? <GTxt variant="vaMeta">{t("va.matchakte.prognose")}</GTxt> : null}
    </>
  );
}
