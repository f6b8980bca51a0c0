import { unterzeile } from "@/i18n/dates";
import type { TextParams } from "@/i18n/translate";
import { settings } from "@/platform/settings";

const TEILEN_BEWERBE_MAX = 4;
const OETV_TURNIERSEITE = `${settings.federation.site}/turniere`;

/** A tournament's page at the federation. */
export const turnierUrl = (tournamentId: string): string =>
  `${OETV_TURNIERSEITE}/${encodeURIComponent(tournamentId)}`;

export interface TournamentShareText {
  name: string;
  /** The days and the deadline, ready to read. */
  termin: string | null;
  ort: string | null;
  bewerbe: readonly (string | null)[];
  meldeschluss: { art: "vorbei" } | { art: "offen"; datum: string } | null;
  url: string;
}

export type ShareWord = "weitere" | "meldeschluss" | "meldeschlussVorbei" | "frage" | "link";

/** The first few names, each once, and how many more there are. */
export function bewerbeZeile(
  namen: readonly (string | null)[],
  weitere: (n: number) => string,
  maximum = TEILEN_BEWERBE_MAX,
): string | null {
  const distinct = [...new Set(namen.flatMap((name) => name?.trim() || []))];
  const left = distinct.length - maximum;
  return unterzeile(...distinct.slice(0, maximum), left > 0 ? weitere(left) : null) || null;
}

/** What a player sends to somebody who might play too. */
export function turnierTeilenText(
  { name, termin, ort, bewerbe, meldeschluss, url }: TournamentShareText,
  text: (word: ShareWord, params?: TextParams) => string,
): string {
  const isClosed = meldeschluss?.art === "vorbei";
  const facts = [
    name,
    unterzeile(termin, ort),
    bewerbeZeile(bewerbe, (n) => text("weitere", { n })),
    isClosed
      ? text("meldeschlussVorbei")
      : meldeschluss && text("meldeschluss", { datum: meldeschluss.datum }),
  ];
  const ask = [isClosed ? null : text("frage"), text("link"), url];
  return [...facts.filter(Boolean), "", ...ask.filter(Boolean)].join("\n");
}
