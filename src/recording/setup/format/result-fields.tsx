/*
 * Collects the score, the winner and a retirement for a match that is entered after it was played.
 * All values come from the caller and go back through the callbacks. Whether the score is valid or
 * points to short sets is decided outside too, and arrives here as flags.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { Side } from "@/store/types";
import { GRow } from "@/ui/glass/g-row";
import { GTxt } from "@/ui/glass/glass-text";
import { Input } from "@/ui/kit/input";
import { Toggle } from "@/ui/kit/toggle";
import type { Choice } from "@/ui/primitives/choice";
import { useSemantik } from "@/ui/theme/theme";
import { SectionRow } from "@/ui/view-kit/section-header";
import { SegmentsVA } from "@/ui/view-kit/switches";

export interface ResultFieldsProps {
  score: string;
  onScore: (score: string) => void;
  /**
   * Replaces the hint below the field with the error text and colours it.
   */
  scoreUngueltig: boolean;
  /**
   * Adds a line of its own below the hint, independent of scoreUngueltig.
   */
  kurzformat: boolean;
  winner: Side;
  onWinner: (side: Side) => void;
  seiten: readonly Choice<Side>[];
  /**
   * Kept apart from the score because SCORE_RX refuses 6:4 ret. as typed text; mitAufgabe appends
   * the suffix from such a flag.
   */
  retired: boolean;
  onRetired: (retired: boolean) => void;
}

/** How a match ended that was not recorded. */
export function NachtragFelder(props: ResultFieldsProps) {
  const { score, onScore, scoreUngueltig, kurzformat, winner, onWinner, seiten, retired, onRetired } = props;
  const t = useT();
  const { error } = useSemantik();
  // Correction and capitalisation are off because a score is notation, not words. The polite live
  // region lets a screen reader announce the change between hint and error without interrupting
  // the user.
  return (
    <View>
      <SectionRow title={t("va.vorbereitung.nachtrag.endstand")} />
      <Input
        value={score}
        onChangeText={onScore}
        placeholder={t("quick.scorePh")}
        accessibilityLabel={t("va.vorbereitung.nachtrag.endstand")}
        error={scoreUngueltig}
        tabular
        keyboardType="numbers-and-punctuation"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
      />
      <View className="gap-1 pt-2" accessibilityLiveRegion="polite">
        <GTxt variant="vaSub" style={scoreUngueltig && { color: error }}>
          {t(scoreUngueltig ? "quick.scoreInvalid" : "quick.scoreHint")}
        </GTxt>
        {kurzformat ? <GTxt variant="vaSub">{t("quick.shortFormat")}</GTxt> : null}
      </View>
      <SectionRow title={t("va.vorbereitung.nachtrag.sieger")} className="mt-2" />
      <SegmentsVA
        wraps
        options={seiten}
        value={winner}
        onChange={onWinner}
        accessibilityLabel={t("va.vorbereitung.nachtrag.sieger")}
      />
      <GRow divider={false}>
        <GTxt variant="vaRow" className="shrink">
          {t("va.vorbereitung.nachtrag.aufgabe")}
        </GTxt>
        <Toggle
          accessibilityLabel={t("va.vorbereitung.nachtrag.aufgabe")}
          value={retired}
          onChange={onRetired}
        />
      </GRow>
    </View>
  );
}
