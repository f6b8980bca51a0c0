/*
 * Finds the federation's row for each ÖTV result card and turns it into a duel with ratings,
 * partners, rating change and win chance. ladeOetvDuellDaten reads all candidate rows at once,
 * zeileFuerKarte picks the one belonging to a card, and duellAusZeile converts it. Cards and rows
 * share no key here, so they are matched by player, opponent, day, outcome and sets. A card with
 * no fitting row is missing from the result.
 */
import { backend } from "@/backend/client";
import { foldName } from "@/backend/fold-name";
import { gehoertZuDisziplin } from "@/federation/discipline";
import { ratedChange } from "@/federation/rating/pending-itn";
import { doppelChance, itnChance, mannschaftsStaerke } from "@/federation/rating/win-chance";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { ergebnisSaetze, hasIdenticalSets } from "@/matches/history/set-text";
import type { FeedPost } from "../posts/types";
import { type CardDuel, mitCoup, nameUndPartner } from "./card-duel";

/**
 * The select list and the DuelRow type both come from this array, so a column added here is read
 * and typed together.
 */
const COLUMNS = [
  "player_id",
  "played_on",
  "fed_rank",
  "fed_rank_delta",
  "opponent_rank",
  "opponent_name",
  "partner_name",
  "opponent_partner_name",
  "partner_rank",
  "opponent_partner_rank",
  "result",
  "won",
  "discarded",
  "single",
] as const;

export type DuelRow = Pick<OetvPlayerMatchRow, (typeof COLUMNS)[number]>;

type Card = Pick<
  FeedPost,
  "id" | "kind" | "resultKey" | "playedOn" | "opponentName" | "scoreSummary" | "won" | "authorOetvPlayerId"
>;

/**
 * Cuts a timestamp down to its day, so "2025-06-14T10:00" and "2025-06-14" compare equal. Empty
 * and missing dates become null.
 */
const dayOf = (date: string | null): string | null => date?.slice(0, 10) || null;

/** Unknown on either side fits. */
const fits = <T>(a: T | null, b: T | null): boolean => a === null || b === null || a === b;

/**
 * Sets that are missing or can't be read on either side don't rule a row out; only two known,
 * different results do.
 */
function sameSets(a: string | null, b: string | null): boolean {
  const [one, other] = [ergebnisSaetze(a).saetze, ergebnisSaetze(b).saetze];
  return one.length === 0 || other.length === 0 || hasIdenticalSets(one, other);
}

/** The author's own federation row of the match on their card. */
export function zeileFuerKarte(rows: readonly DuelRow[], card: Card): DuelRow | null {
  // Only the first opponent is compared. For "Pichler Jan / Ott Kim" the row must name Pichler Jan
  // as opponent_name, and the partner is not checked.
  const opponent = foldName(nameUndPartner(card.opponentName).name);
  if (!opponent || !card.authorOetvPlayerId) return null;
  const isIt = (row: DuelRow) =>
    row.player_id === card.authorOetvPlayerId &&
    foldName(row.opponent_name) === opponent &&
    (!card.playedOn || dayOf(row.played_on) === dayOf(card.playedOn)) &&
    fits(row.won, card.won) &&
    sameSets(row.result, card.scoreSummary);
  // If several rows fit, the first wins. The loader sorts by match_key, which keeps that choice
  // the same from one read to the next.
  return rows.find(isIt) ?? null;
}

export function duellAusZeile(row: DuelRow, won: boolean | null): CardDuel {
  // Decides whether partner fields count: for singles they become null whatever the row holds. A
  // partner name of only spaces becomes null too, while that partner's rating is kept.
  const isDoubles = gehoertZuDisziplin(row, "doppel");
  const duel = {
    quelle: "oetv" as const,
    autorItn: row.fed_rank,
    gegnerItn: row.opponent_rank,
    autorPartner: (isDoubles && row.partner_name?.trim()) || null,
    gegnerPartner: (isDoubles && row.opponent_partner_name?.trim()) || null,
    autorPartnerItn: isDoubles ? row.partner_rank : null,
    gegnerPartnerItn: isDoubles ? row.opponent_partner_rank : null,
    delta: ratedChange(row),
    discarded: row.discarded === true,
    erwartung: isDoubles ? doublesChance(row) : singlesChance(row),
  };
  // Uses the outcome on the card, not row.won, which may be unknown.
  return mitCoup(duel, won);
}

const singlesChance = ({ fed_rank, opponent_rank }: DuelRow): number | null =>
  fed_rank === null || opponent_rank === null ? null : itnChance(fed_rank, opponent_rank);

/**
 * Each pair is first reduced to one strength. If either strength is unknown there is no chance,
 * though the known ratings still reach the duel.
 */
function doublesChance(row: DuelRow): number | null {
  const meanMine = mannschaftsStaerke(row.fed_rank, row.partner_rank);
  const meanTheirs = mannschaftsStaerke(row.opponent_rank, row.opponent_partner_rank);
  return meanMine === null || meanTheirs === null ? null : doppelChance({ meanMine, meanTheirs });
}

/** The duels on the cards of ÖTV matches, all in one read. Fails when it does. */
export async function ladeOetvDuellDaten(posts: readonly Card[]): Promise<Map<string, CardDuel>> {
  const cards = posts.filter(
    ({ kind, resultKey, playedOn, authorOetvPlayerId }) =>
      kind === "result" && resultKey?.startsWith("oetv:") && playedOn && authorOetvPlayerId,
  );
  const authors = new Set(cards.flatMap((card) => card.authorOetvPlayerId ?? []));
  if (cards.length === 0) return new Map();
  // The two lists are independent conditions, so two authors and two days ask for all four
  // combinations. The surplus rows do no harm, because zeileFuerKarte checks player and day again
  // for each card.
  const { data, error } = await backend
    .from("oetv_player_matches")
    .select(COLUMNS.join())
    .in("player_id", [...authors])
    .in("played_on", [...new Set(cards.map((card) => dayOf(card.playedOn)))])
    .order("match_key")
    .overrideTypes<DuelRow[], { merge: false }>();
  if (error) throw error;
  return new Map(
    cards.flatMap((card) => {
      const row = zeileFuerKarte(data, card);
      return row ? [[card.id, duellAusZeile(row, card.won)] as const] : [];
    }),
  );
}
