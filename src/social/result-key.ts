import type { MyMatch } from "@/matches/history/my-match";
import { lokalerResultKey } from "@/store/result-key";

/**
 * Old ÖTV matches and those of the GLTA have no key of their own; day and opponents stand in for it. On the tour it is
 * the tournament's first day: that of the match may be published later, or corrected.
 */
function federationKey({ source, matchKey, eventFrom, playedOn, opponents }: MyMatch): string | null {
  if (matchKey) return `oetv:${matchKey}`;
  if (!opponents.some((name) => name.trim())) return null;
  return `${source}:${(eventFrom || playedOn).slice(0, 10)}:${opponents.join("/")}`.trim().toLowerCase();
}

const localKey = (id: string | null | undefined): string | null => (id ? lokalerResultKey(id) : null);

/** What a match's result card is known by. Each author has one card for it. */
export const schluesselFuer = (match: MyMatch): string | null =>
  match.source === "local" ? localKey(match.akteId) : federationKey(match);

/** The same, but a recorded match has a key only once the backend has the match. */
export const resultKeyOf = (match: MyMatch): string | null =>
  match.source === "local" ? localKey(match.localId) : federationKey(match);
