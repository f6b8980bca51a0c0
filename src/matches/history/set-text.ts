import { spiegle } from "@/store/seen-from";

// Results as text: "6:4 3:6 [10:8]", "7:6(5) 2:1 aufg.", "6:4 3:0 ret."

export interface ParsedSet {
  own: number;
  opp: number;
  /** Written in square brackets: a match tiebreak. */
  mtb: boolean;
}

export interface ParsedResult {
  saetze: ParsedSet[];
  /** Somebody gave up. */
  aufgabe: boolean;
}

const RETIREMENT = /(^|[\s,])(ret|aufg|abgebr)/;
const TIEBREAK_POINTS = /\([^)]*\)/g;
const SET = /(\[?)\s*(\d{1,2})\s*[:/–-]\s*(\d{1,2})/g;

/** Whether somebody gave up. */
export const istAufgabe = (result: string | null | undefined): boolean =>
  RETIREMENT.test((result ?? "").toLowerCase());

export function ergebnisSaetze(result: string | null | undefined): ParsedResult {
  const text = (result ?? "").toLowerCase();
  const sets = text.replace(TIEBREAK_POINTS, "").matchAll(SET);
  return {
    saetze: [...sets].map(([, bracket, own, opp]) => ({
      own: Number(own),
      opp: Number(opp),
      mtb: bracket !== "",
    })),
    aufgabe: istAufgabe(text),
  };
}

/** The federations write a match tiebreak as its points or as 1:0. */
export const tiebreakArtig = ({ own, opp, mtb }: ParsedSet): boolean =>
  mtb || Math.max(own, opp) >= 10 || own + opp === 1;

const sameNumbers = (a: ParsedSet, b: ParsedSet) => a.own === b.own && a.opp === b.opp;

/** `lenient`: two ways to write one match tiebreak are equal when the same side won it. */
export function gleicherSatz(a: ParsedSet, b: ParsedSet, lenient: boolean): boolean {
  if (sameNumbers(a, b)) return true;
  if (!lenient || !(tiebreakArtig(a) || tiebreakArtig(b))) return false;
  return (a.own - a.opp) * (b.own - b.opp) > 0;
}

export const hasIdenticalSets = (a: readonly ParsedSet[], b: readonly ParsedSet[]): boolean =>
  a.length === b.length && a.every((set, i) => sameNumbers(set, b[i]!));

/** Only the last set can be a match tiebreak. */
export const gleicheSaetze = (a: readonly ParsedSet[], b: readonly ParsedSet[]): boolean =>
  a.length === b.length && a.every((set, i) => gleicherSatz(set, b[i]!, i === a.length - 1));

type Ids = readonly (string | null | undefined)[] | null | undefined;

const sauber = (ids: Ids) => (ids ?? []).flatMap((id) => id?.trim().toUpperCase() || []);

/** A recording's score as the draw writes it, which begins with side 1. Where that is not certain it stays. */
export function ausSichtDerAuslosung<Text extends string | null>(
  score: Text,
  recorded: { a: Ids },
  side1: Ids,
  side2: Ids,
): Text | string {
  const first = sauber(recorded.a);
  const one = sauber(side1);
  const two = sauber(side2);
  const turned = first.length > 0 && first.every((id) => two.includes(id) && !one.includes(id));
  return turned ? spiegle(score) : score;
}
