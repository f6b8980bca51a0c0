import type { OetvPlayerMatchRow } from "@/federation/types";

// Players may take single losses out of their rating. Some never do, some often.

export const MIN_NIEDERLAGEN = 20;
const SELTEN_QUOTE = 0.035;
export const VIEL_QUOTE = 0.142;

export type DiscardHabit = "nie" | "selten" | "ueblich" | "oft";

export interface DiscardBalance {
  partien: number;
  niederlagen: number;
  gestrichen: number;
  /** Discarded results for each loss; null with too few losses to tell. */
  quote: number | null;
  einordnung: DiscardHabit | null;
}

type Row = Pick<OetvPlayerMatchRow, "won" | "discarded">;

export const istGestrichen = ({ discarded }: { discarded?: boolean | null }): boolean => !!discarded;

function habitFor(gestrichen: number, quote: number): DiscardHabit {
  if (gestrichen === 0) return "nie";
  if (quote < SELTEN_QUOTE) return "selten";
  return quote < VIEL_QUOTE ? "ueblich" : "oft";
}

export function bilanzAusZeilen(rows: readonly Row[]): DiscardBalance {
  const niederlagen = rows.filter(({ won }) => won === false).length;
  const gestrichen = rows.filter(istGestrichen).length;
  const quote = niederlagen < MIN_NIEDERLAGEN ? null : gestrichen / niederlagen;
  return {
    partien: rows.length,
    niederlagen,
    gestrichen,
    quote,
    einordnung: quote === null ? null : habitFor(gestrichen, quote),
  };
}
