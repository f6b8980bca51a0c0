/*
 * Draws the season month by month, each with its wins and a bar. The length of the bar compares
 * the month with the busiest one, its filling shows the share of matches won, and a thin mark
 * shows how many wins were expected. Months finds the largest count once and hands it to every
 * row, so that all bars share one scale.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { GTxt } from "@/ui/glass/glass-text";
import { useGlas } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import type { SeasonMonth } from "../report/types";
import { zahl } from "../report/words";
import { SectionHead } from "../section-head";
import { monthName } from "./season-model";

/** Even a single match beside a month with many has a bar to see. */
const SHORTEST = 0.08;

/**
 * Takes a fraction, not a number out of 100: 0.08 becomes "8%".
 */
const percent = (share: number) => `${100 * share}%` as const;

export function Months({ months }: { months: readonly SeasonMonth[] }) {
  const t = useT();
  if (months.length === 0) return null;
  // Must come after the check for an empty list, for which Math.max would return -Infinity.
  const most = Math.max(...months.map(({ partien }) => partien));
  return (
    <View className="gap-2">
      <SectionHead title={t("saison.chronikTitel")} />
      <Panel className="py-1">
        {months.map((month, i) => (
          <View key={month.monat} className={`gap-2 py-3 ${i > 0 ? "border-gline-hair border-t" : ""}`}>
            <Month month={month} most={most} />
          </View>
        ))}
      </Panel>
    </View>
  );
}

function expectedText({ partien, gewertet, erwartet }: SeasonMonth, t: Translate): string | null {
  if (erwartet === null) return null;
  const value = zahl(erwartet, 1, t("saison.dezimaltrenner"));
  // If only some matches were rated, the text says how many the expectation covers: with 5 played
  // and 3 rated it names the 3.
  if (gewertet === partien) return t("saison.chronikErwartet", { erwartet: value });
  return t("saison.chronikErwartetTeil", { erwartet: value, gewertet });
}

function Month({ month, most }: { month: SeasonMonth; most: number }) {
  const t = useT();
  const { ink, tinte } = useGlas();
  const { monat, partien, siege, erwartet } = month;
  const expected = expectedText(month, t);
  // With 8 matches in the busiest month, a month with 4 gets a bar of 50%. 3 wins fill 75% of it,
  // and 2.4 expected wins put the mark at 60%. A single match beside 20 would be 5% and is raised
  // to 8%. The mark lies outside the clipped track so that it can stand taller than the bar, and
  // it is capped at the right end.
  return (
    <>
      <View className="flex-row items-baseline justify-between gap-3" accessible>
        <GTxt variant="vaRow">{monthName(monat, t)}</GTxt>
        <View className="shrink flex-row flex-wrap items-baseline justify-end gap-x-2">
          <GTxt variant="scoreSm">{t("saison.chronikZeile", { siege, partien })}</GTxt>
          {expected ? <GTxt variant="caption">{expected}</GTxt> : null}
        </View>
      </View>
      <View className="h-3.5 justify-center" style={{ width: percent(Math.max(SHORTEST, partien / most)) }}>
        <View className="h-2 overflow-hidden rounded-full bg-gtrack">
          <View
            className="h-full"
            style={{ width: percent(siege / Math.max(1, partien)), backgroundColor: tinte(0.85) }}
          />
        </View>
        {erwartet === null ? null : (
          <View
            className="absolute inset-y-0 w-0.5"
            style={{ left: percent(Math.min(1, erwartet / Math.max(1, partien))), backgroundColor: ink }}
          />
        )}
      </View>
    </>
  );
}
