/*
 * Chooses what to show of a match's recorded points. Without points there is an explanation, with
 * points but no recording on this device there are bare statistics, and with a local recording the
 * statistics can also be opened point by point and corrected.
 */
import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { correctMatch } from "@/matches/file/correct-match";
import { Punktanalyse, PunktanalyseLeer } from "@/matches/file/frame/point-analysis";
import type { LocalRecordEvaluation } from "@/matches/file/resolve";
import { MitschriftKarte } from "../recording/recorded-statistics";
import type { RecordedOfMatch } from "./recorded-points";

export interface AnalysisTabProps {
  recorded: RecordedOfMatch;
  /** The recording on this device, which can be looked at point by point and corrected. */
  lokal: LocalRecordEvaluation | null;
  onPunktFuerPunkt: () => void;
}

/** What the recorded points of a federation match tell. */
export function AnalysisTab({ recorded, lokal, onPunktFuerPunkt }: AnalysisTabProps) {
  const t = useT();
  const router = useRouter();
  const { punkte: n, stats, befund, von } = recorded;
  if (n === 0 || !stats) {
    // A local recording whose points are still to follow gets its own text and no federation hint.
    const text = t(`va.matchakte.analyse.${lokal?.pointsFollow ? "folgt" : "keineEigene"}`);
    return <PunktanalyseLeer text={text} verbandHinweis={!lokal?.pointsFollow} />;
  }
  // Correcting needs the id of a local recording, so this view offers neither action and passes on
  // `von` instead.
  if (!lokal) {
    return (
      <Punktanalyse quelle={t("va.matchakte.analyse.quelleVeroeffentlicht", { n })} verbandHinweis>
        <MitschriftKarte stats={stats} von={von} />
      </Punktanalyse>
    );
  }
  return (
    <Punktanalyse
      stufe={befund?.stufe}
      quelle={t("va.matchakte.analyse.quelleEigene", { n })}
      verbandHinweis
      onPunktFuerPunkt={onPunktFuerPunkt}
      onBearbeiten={() => void correctMatch(lokal.zeile.id, { t, router })}
    >
      <MitschriftKarte stats={stats} />
    </Punktanalyse>
  );
}
