import { gehoertZuDisziplin } from "@/federation/discipline";
import { istCoup } from "@/federation/rating/win-chance";
import type { ItnMove, MyMatch } from "@/matches/history/my-match";
import { resultKeyOf } from "../result-key";

/** What the federations say about the match on a result card. "autor" is the side of the post's author. */
export interface CardDuel {
  quelle: "oetv" | "glta";
  /** ITNs before the match; the GLTA has none. */
  autorItn: number | null;
  gegnerItn: number | null;
  autorPartner: string | null;
  gegnerPartner: string | null;
  autorPartnerItn: number | null;
  gegnerPartnerItn: number | null;
  /** How the match changed the author's ITN. */
  delta: number | null;
  /** The federation left the result out of the author's rating. */
  discarded: boolean;
  /** The author's chance before the match, from 0 to 1. */
  erwartung: number | null;
  /** Won although hardly anybody would have expected it. */
  coup: boolean;
}

export const mitCoup = (duel: Omit<CardDuel, "coup">, won: boolean | null): CardDuel => ({
  ...duel,
  coup: istCoup(won, duel.erwartung),
});

export interface NameAndPartner {
  name: string | null;
  partner: string | null;
}

/** The two names of a doubles pair as cards write it, "A / B". */
export function nameUndPartner(text: string | null): NameAndPartner {
  const [name = null, partner = null] = (text ?? "").split(" / ").flatMap((part) => part.trim() || []);
  return { name, partner };
}

/** A new match is not rated yet. */
const NOT_RATED: ItnMove = { before: null, delta: null, after: null, discarded: false };

function duelFrom(match: MyMatch): CardDuel {
  const { before, delta, discarded } = match.itn ?? NOT_RATED;
  const isDoubles = gehoertZuDisziplin(match, "doppel");
  const duel = {
    quelle: "oetv" as const,
    autorItn: before,
    gegnerItn: match.opponentItn ?? null,
    autorPartner: (isDoubles && match.partner) || null,
    gegnerPartner: (isDoubles && match.opponents[1]) || null,
    autorPartnerItn: isDoubles ? (match.partnerItn ?? null) : null,
    gegnerPartnerItn: isDoubles ? (match.opponentItns?.[1] ?? null) : null,
    delta,
    discarded,
    erwartung: match.erwartung ?? null,
  };
  return mitCoup(duel, match.won);
}

/** The duels of the user's own ÖTV matches, by the key of their result cards. */
export function duellJeKarte(matches: readonly MyMatch[]): Map<string, CardDuel> {
  const duels = new Map<string, CardDuel>();
  for (const match of matches) {
    const key = resultKeyOf(match);
    if (key && match.source === "oetv") duels.set(key, duelFrom(match));
  }
  return duels;
}
