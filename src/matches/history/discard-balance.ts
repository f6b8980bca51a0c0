import type { OetvPlayerMatchRow } from "@/federation/types";

// Players may take single losses out of their rating. Some never do, some often.

export const MIN_NIEDERLAGEN = 20;
const SELTEN_QUOTE = 0.035;
/** What is typical among all players. */
export const MEDIAN_QUOTE = 0.07;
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

/** `selten` and `viel` are the shares below which somebody rarely, and from which somebody often discards. */
export function habitFor(quote: number, selten: number, viel: number): DiscardHabit {
  if (quote === 0) return "nie";
  if (quote < selten) return "selten";
  return quote < viel ? "ueblich" : "oft";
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
    einordnung: quote === null ? null : habitFor(quote, SELTEN_QUOTE, VIEL_QUOTE),
  };
}
