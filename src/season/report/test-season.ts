import { tagPlus } from "@/common/days";
import type { SeasonRow } from "./types";

/** A singles match that was won. */
export const played = (datum: string, more: Partial<SeasonRow> = {}): SeasonRow => ({
  datum,
  bewerb: "Sommercup",
  gegner: ["Ida Egger"],
  ergebnis: "6:4 6:4",
  gewonnen: true,
  einzel: true,
  itnVor: null,
  itnNach: null,
  gegnerItn: null,
  gestrichen: false,
  ...more,
});

/** One match a day. */
export const daily = (from: string, matches: readonly Partial<SeasonRow>[]): SeasonRow[] =>
  matches.map((more, i) => played(tagPlus(from, i)!, more));

export const lost = { gewonnen: false, ergebnis: "4:6 4:6" };
export const walkover = { ergebnis: "w.o." };

export const times = <Value>(n: number, value: Value): Value[] => Array(n).fill(value);

/** A match between players with these ratings; a win lifts the ITN by a hundredth. */
export const rated = (itnVor: number, gegnerItn: number, gewonnen = true): Partial<SeasonRow> => ({
  itnVor,
  gegnerItn,
  itnNach: itnVor + (gewonnen ? -0.01 : 0.01),
  ...(gewonnen ? {} : lost),
});
