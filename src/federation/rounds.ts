/*
 * Turns the round texts of a draw into typed labels, and labels into keys for translated text.
 * `rundeLesbar` parses, `rundeBeschriftung` picks the key, and `rundenName` runs one after the
 * other. GLTA rounds arrive already parsed and only need their key. Null means "no round" and
 * passes through every step, so an unknown text ends as null instead of an error.
 */
import type { TextKey } from "@/i18n/translate";
import type { GltaRoundName } from "./glta/draws";

/** A round of an ÖTV draw. */
export type RoundLabel =
  | { art: "gruppe" | "runde"; n: number }
  | { art: "achtelfinale" | "viertelfinale" | "halbfinale" | "kleines_finale" | "finale" }
  | { art: "playoff"; text: string };

/** A text to look up, with the values of its placeholders. */
export interface LabelRef {
  key: TextKey;
  params?: Record<string, string>;
}

const NUMBERED = [
  ["gruppe", /^G\s*(\d+)$/i],
  ["runde", /^(\d+)\s*\.?\s*R$/i],
] as const;

/**
 * The fractions need a capital F; only the last two patterns ignore case.
 */
const NAMED = [
  ["achtelfinale", /^⅛\s*F$/],
  ["viertelfinale", /^¼\s*F$/],
  ["halbfinale", /^½\s*F$/],
  ["kleines_finale", /^klF$/i],
  ["finale", /^finale$/i],
] as const;

/** The import leaves the quotes around some round texts. */
export const withoutQuotes = (text: string | null | undefined) =>
  (text ?? "")
    .trim()
    .replace(/^["']+|["']+$/g, "")
    .trim();

/**
 * The patterns cover the whole text, so "Runde 1" matches none of them and gives null, while "2.
 * R" gives `runde` with n = 2.
 */
export function rundeLesbar(roundInfo: string | null | undefined): RoundLabel | null {
  const text = withoutQuotes(roundInfo);
  for (const [art, pattern] of NUMBERED) {
    const match = pattern.exec(text);
    if (match) return { art, n: Number(match[1]) };
  }
  const named = NAMED.find(([, pattern]) => pattern.test(text));
  if (named) return { art: named[0] };
  // Whatever follows the word is kept as it stands: "Playoff 5-8" gives "5-8", a bare "Playoff" an
  // empty text.
  const playoff = /^playoff\s*(.*)$/is.exec(text);
  return playoff ? { art: "playoff", text: playoff[1]! } : null;
}

export function rundeBeschriftung(runde: RoundLabel | null | undefined): LabelRef | null {
  if (!runde) return null;
  switch (runde.art) {
    case "gruppe":
      return { key: "draw.rundeGruppe", params: { n: String(runde.n) } };
    case "runde":
      return { key: "draw.rundeNr", params: { n: String(runde.n) } };
    case "playoff":
      return { key: "draw.rundePlayoff", params: { n: runde.text } };
    default:
      // `art` becomes part of the key, so a new named round also needs a text under `draw.runde_`.
      return { key: `draw.runde_${runde.art}` };
  }
}

export const rundenName = (roundInfo: string | null | undefined) => rundeBeschriftung(rundeLesbar(roundInfo));

export function gltaRundenBeschriftung(runde: GltaRoundName | null | undefined): LabelRef | null {
  if (!runde) return null;
  switch (runde.art) {
    case "runde":
      return { key: "gw.roundN", params: { n: String(runde.n) } };
    case "letzte":
      return runde.n === 16
        ? { key: "draw.runde_achtelfinale" }
        : { key: "gw.roundOfN", params: { n: String(runde.n) } };
    default:
      return { key: `draw.runde_${runde.art}` };
  }
}
