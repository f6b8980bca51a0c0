import { unterzeile } from "@/i18n/dates";
import type { CompetitionBrief } from "@/oetv/calendar/competition-briefs";
import { istDoppelName } from "@/tournaments/competition-names";

type Text = string | null | undefined;

/** Several short texts in one line; the missing ones leave no gap. */
export const zeile = (texts: readonly Text[]): string => unterzeile(...texts);

const REGIONS = {
  WTV: "wtv",
  NÖTV: "noetv",
  NOETV: "noetv",
  NOTV: "noetv",
  BTV: "btv",
  STTV: "sttv",
  KTV: "ktv",
  OÖTV: "ooetv",
  OOETV: "ooetv",
  OOTV: "ooetv",
  STV: "stv",
  TTV: "ttv",
  VTV: "vtv",
} as const;

export type RegionKey = (typeof REGIONS)[keyof typeof REGIONS];

/** The region of a regional federation, as the end of its text's key. */
export function verbandSchluessel(kurz: Text): RegionKey | null {
  const name = (kurz ?? "").trim().toUpperCase();
  return Object.hasOwn(REGIONS, name) ? REGIONS[name as keyof typeof REGIONS] : null;
}

// --- Days ---

interface Day {
  jahr: number;
  tag: number;
  monat: string;
}

const monthName = (monate: string, monat: number): string => monate.split(",")[monat - 1]?.trim() ?? "";

/** Reads the day alone: what follows it is a time of day. */
function readDay(text: Text, monate: string): Day | null {
  const [, jahr, monat, tag] = (/^(\d{4})-(\d\d)-(\d\d)/.exec(text ?? "") ?? []).map(Number);
  if (jahr === undefined || !monat || !tag || monat > 12 || tag > 31) return null;
  return { jahr, tag, monat: monthName(monate, monat) };
}

/** "3. Mai", "3.–5. Mai", "30. April – 2. Mai"; `monate` are the names of the months, separated by commas. */
export function datumsKopf(von: Text, bis: Text, monate: string): string | null {
  const first = readDay(von, monate);
  const last = readDay(bis, monate) ?? first;
  if (!first || !last) return null;
  const dayMonth = ({ tag, monat }: Day) => `${tag}. ${monat}`;
  if (first.jahr !== last.jahr) return `${dayMonth(first)} ${first.jahr} – ${dayMonth(last)} ${last.jahr}`;
  if (first.monat !== last.monat) return `${dayMonth(first)} – ${dayMonth(last)}`;
  return first.tag === last.tag ? dayMonth(first) : `${first.tag}.–${dayMonth(last)}`;
}

/** "Mai 2025" for "2025-05". */
export function monatsKopf(schluessel: Text, monate: string): string | null {
  const [, jahr, monat] = /^(\d{4})-(\d\d)$/.exec(schluessel ?? "") ?? [];
  const name = monthName(monate, Number(monat));
  return name ? `${name} ${jahr}` : null;
}

// --- Competitions ---

export interface CompetitionWords {
  einzel: string;
  doppel: string;
  beide: string;
  band: (von: string, bis: string) => string;
}

/** What is played, and for which ITN where that is one range: "Einzel · ITN 3,5–8,5". */
export function bewerbsZusammenfassung(
  bewerbe: readonly CompetitionBrief[],
  words: CompetitionWords,
  zahl: (value: number) => string,
): string | null {
  if (bewerbe.length === 0) return null;
  const doubles = bewerbe.filter(({ name }) => istDoppelName(name)).length;
  if (doubles > 0 && doubles < bewerbe.length) return words.beide;
  const bounds = bewerbe.flatMap(({ fed_rank_from: from, fed_rank_to: to }) =>
    from == null || to == null ? [] : [from, to],
  );
  const band = bounds.length > 0 && words.band(zahl(Math.min(...bounds)), zahl(Math.max(...bounds)));
  return zeile([doubles > 0 ? words.doppel : words.einzel, band || null]);
}
