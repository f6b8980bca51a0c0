/*
 * Groups the singles that count towards the record by event and year, and sums up each group as
 * wins, losses and the day of its last match.
 */
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { zaehltInBilanz } from "@/matches/dossier/oetv-figures";
import { jahresSchluessel } from "@/matches/tour-stats/by-month";
import { OHNE_WERT } from "@/ui/display";

/** A player's singles at one event in one year. */
export interface OetvLeague {
  key: string;
  name: string;
  jahr: string | null;
  /** The last match's day. */
  datum: string | null;
  wins: number;
  losses: number;
  partien: OetvPlayerMatchRow[];
}

/** The newest year first, and in it where the player played most. */
export function leaguesFrom(history: readonly OetvPlayerMatchRow[]): OetvLeague[] {
  const counted = history.filter((row) => zaehltInBilanz(row, "einzel"));
  // The year is part of the key, so the same event played in 2025 and 2026 gives two entries. Rows
  // without a day share one with an empty year.
  const keyOf = ({ event, played_on }: OetvPlayerMatchRow) =>
    `${event || OHNE_WERT} ${jahresSchluessel(played_on) ?? ""}`;
  return [...groupBy(counted, keyOf)]
    .map(([key, partien]): OetvLeague => {
      // Missing days are dropped before sorting; a group with none left gets null, and so no year.
      const datum =
        partien
          .flatMap(({ played_on }) => played_on || [])
          .sort()
          .at(-1) ?? null;
      const wins = partien.filter(({ won }) => won).length;
      return {
        key,
        name: partien[0]?.event || OHNE_WERT,
        jahr: jahresSchluessel(datum),
        datum,
        wins,
        losses: partien.length - wins,
        partien,
      };
    })
    .sort((a, b) => compareText(b.jahr ?? "", a.jahr ?? "") || b.partien.length - a.partien.length);
}
