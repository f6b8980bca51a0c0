/*
 * Turns a planned match into a card that opens the match when pressed. Title and subtitle are
 * built first, because the accessibility label repeats both.
 */
import { useRouter } from "expo-router";
import type { PlannedMatch } from "@/draw-matches/load-next-match";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { datumsTeile } from "@/ui/display";
import { NextMatchCard } from "@/ui/view-kit/next-match-card";

/** "3. Mai" or "May 3"; noon keeps the day in every time zone. */
export const dayText = (day: string, t: Translate): string => {
  const { tag, monat } = datumsTeile(new Date(`${day}T12:00`), t("va.gemeinsam.monateKurz"));
  return t("va.matches.naechstes.datum", { tag, monat });
};

/**
 * Copes with a plan that is still incomplete: without a day the title has no date, and without
 * `ich` the subtitle names the opponent alone.
 */
export function NaechstesMatchZeile({ match }: { match: PlannedMatch }) {
  const t = useT();
  const router = useRouter();
  const { tag, ich, partie } = match;
  const title = tag
    ? t("va.matches.naechstes.titel", { datum: dayText(tag, t) })
    : t("va.matches.naechstes.titelOhneDatum");
  // `||` and not `??`, so an empty name also reads as an opponent who is still open.
  const gegner = match.gegner || t("va.matches.naechstes.gegnerOffen");
  const subtitle = ich ? t("va.matches.naechstes.paarung", { a: ich, b: gegner }) : gegner;
  return (
    <NextMatchCard
      icon="calendar-blank-outline"
      title={title}
      subtitle={subtitle}
      accessibilityLabel={`${t("va.matches.naechstes.oeffnen")}: ${title}, ${subtitle}`}
      onPress={() => router.push(partie)}
    />
  );
}
