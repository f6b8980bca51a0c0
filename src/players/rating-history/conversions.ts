/*
 * Turns an ITN into approximate NTRP, UTR and LK values and writes them as one line. NTRP and LK
 * are read directly from the ITN, but UTR is reached through NTRP, so a change to the NTRP table
 * also moves UTR. A missing or non-finite ITN gives null, which callers must rule out before
 * formatting.
 */
import { fmtDezimal } from "@/i18n/formats";
import type { Language } from "@/i18n/language";

/** An ITN in other rating systems, roughly. */
export interface Umrechnung {
  ntrp: number;
  utr: number;
  lk: number;
}

/** Pairs of values, the first ones rising. */
type Table = readonly (readonly [from: number, to: number])[];

const ITN_TO_NTRP: Table = [
  [1, 7],
  [2, 6.25],
  [3, 5.5],
  [4, 5],
  [5, 4.5],
  [6, 4],
  [7, 3.5],
  [8, 3],
  [9, 2.5],
  [10, 1.75],
];

const NTRP_TO_UTR: Table = [
  [2.5, 1.75],
  [3, 3.25],
  [3.5, 4.75],
  [4, 6.25],
  [4.5, 7.5],
  [5, 9],
  [5.5, 10.5],
  [6, 12],
  [7, 16],
];

const ITN_TO_LK: Table = [
  [1, 1],
  [2, 3],
  [3, 5],
  [4, 7.5],
  [5, 10],
  [6, 13],
  [7, 16],
  [8, 19],
  [9, 22],
  [10, 25],
];

/** Straight lines between the pairs; beyond the ends the value of the end. */
function readTable(table: Table, x: number): number {
  // The first entry not below x. For an ITN of 10.3 there is none, so at is -1 and the last entry
  // applies; for 0.5 it is 0 and the first one does.
  const at = table.findIndex(([from]) => from >= x);
  const above = table[at] ?? table.at(-1)!;
  const below = table[at - 1];
  if (at <= 0 || !below) return above[1];
  return below[1] + ((x - below[0]) / (above[0] - below[0])) * (above[1] - below[1]);
}

export function fromItn(itn: number | null | undefined): Umrechnung | null {
  if (typeof itn !== "number" || !Number.isFinite(itn)) return null;
  // Stays unrounded for the UTR step: 5.5 gives 4.25 and so UTR 6.875, shown as 6.9. Starting from
  // the rounded 4.5 would give 7.5.
  const ntrp = readTable(ITN_TO_NTRP, itn);
  return {
    ntrp: Math.round(ntrp * 2) / 2,
    utr: Math.round(readTable(NTRP_TO_UTR, ntrp) * 10) / 10,
    lk: Math.round(readTable(ITN_TO_LK, itn)),
  };
}

export const fmtUmrechnung = ({ ntrp, utr, lk }: Umrechnung, lang: Language): string =>
  `NTRP ${fmtDezimal(ntrp, 1, lang)} · UTR ${fmtDezimal(utr, 1, lang)} · LK ${lk}`;
