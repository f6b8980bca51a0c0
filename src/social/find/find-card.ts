/*
 * Finds the post about a federation result from a player number, a day and, if given, opponent and
 * result. The search goes from player number to account, then to that account's result posts of
 * the day, and then weighs these against the rest. Each step can end with its own outcome, and
 * whatever stays ambiguous or fails becomes "unklar".
 */
import { backend } from "@/backend/client";
import { foldName } from "@/backend/fold-name";
import { ergebnisSaetze, hasIdenticalSets } from "@/matches/history/set-text";
import { getBlockedIds } from "../blocks";

/** A federation result as somebody outside the app tells it. */
export interface WantedResult {
  /** The player's ÖTV number. */
  playerId: string;
  playedOn: string;
  result?: string;
  /** Doubles opponents are joined by "/". */
  opponent?: string;
}

export type CardFinderOutcome =
  { art: "treffer"; postId: string } | { art: "kein_konto" | "blockiert" | "keine_karte" | "unklar" };

export interface CandidateCard {
  id: string;
  result_line: string | null;
  opponent_name: string | null;
  source: string | null;
}

const MOST_CARDS = 20;

/** The card about a result, where only one can be meant. Never fails. */
export async function findeErgebnisKarte(wanted: WantedResult): Promise<CardFinderOutcome> {
  try {
    // The await matters: without it a rejected search would pass by the catch and reach the
    // caller.
    return await search(wanted);
  } catch {
    return { art: "unklar" };
  }
}

async function search({ playerId, playedOn, ...wanted }: WantedResult): Promise<CardFinderOutcome> {
  // Keeps the date of a longer timestamp: "2026-05-01T10:00" becomes "2026-05-01".
  const day = playedOn.slice(0, 10);
  if (!playerId || !day) return { art: "unklar" };
  // Two rows are enough to see that the number is not unique, and then no account is picked.
  const accounts = await backend.from("profiles").select("id").eq("oetv_player_id", playerId).limit(2);
  if (accounts.error || accounts.data.length > 1) return { art: "unklar" };
  const account: string | undefined = accounts.data[0]?.id;
  if (!account) return { art: "kein_konto" };
  const [cards, blocked] = await Promise.all([
    backend
      .from("posts")
      .select("id, result_line, opponent_name, source")
      .match({ author_id: account, kind: "result", played_on: day })
      .limit(MOST_CARDS),
    getBlockedIds(),
  ]);
  // Checked before the cards, so a blocked author gives the same answer whether or not there are
  // posts.
  if (blocked.has(account)) return { art: "blockiert" };
  if (cards.error) return { art: "unklar" };
  if (cards.data.length === 0) return { art: "keine_karte" };
  const postId = waehleKarte(cards.data, wanted);
  return postId ? { art: "treffer", postId } : { art: "unklar" };
}

type Verdict = "passt" | "widerspricht" | "unbekannt";

const words = (text: string): string[] => text.split(/[\s.,]+/).filter(Boolean);

/** Names are written in many ways, so a player is known by having all the words of one wanted name. */
function urteilGegner(card: CandidateCard, opponent: string | undefined): Verdict {
  // Empty names must go, because "every" holds for an empty list and a trailing "/" would then
  // match any card. The match runs one way: the wanted "Eva Huber" fits the held "Huber, Eva
  // Maria", but a wanted "Eva Maria Huber" does not fit a held "Eva Huber".
  const wanted = foldName(opponent)
    .split("/")
    .map(words)
    .filter((name) => name.length > 0);
  const named = foldName(card.opponent_name).split("/").map(words);
  if (!foldName(opponent) || !foldName(card.opponent_name)) return "unbekannt";
  const isNamed = named.some((held) => wanted.some((name) => name.every((word) => held.includes(word))));
  return isNamed ? "passt" : "widerspricht";
}

function urteilErgebnis(card: CandidateCard, result: string | undefined): Verdict {
  const wanted = ergebnisSaetze(result).saetze;
  const held = ergebnisSaetze(card.result_line).saetze;
  // A result without readable sets is no evidence either way, so it must not count as a
  // contradiction.
  if (wanted.length === 0 || held.length === 0) return "unbekannt";
  return hasIdenticalSets(wanted, held) ? "passt" : "widerspricht";
}

/** The one card that clearly fits. Better none than the wrong one. */
export function waehleKarte(
  cards: readonly CandidateCard[],
  { opponent, result }: Pick<WantedResult, "opponent" | "result">,
): string | null {
  // A different opponent rules a card out. A different result does so only if the opponent is not
  // confirmed, so "6:0 6:0" against Eva Huber still leaves her card with 6-4 6-3.
  const possible = cards
    .map((card) => ({
      card,
      gegner: urteilGegner(card, opponent),
      ergebnis: urteilErgebnis(card, result),
    }))
    .filter(
      ({ gegner, ergebnis }) =>
        gegner !== "widerspricht" && (ergebnis !== "widerspricht" || gegner === "passt"),
    );
  const only = (left: typeof possible): string | null => (left.length === 1 ? left[0]!.card.id : null);
  const supported = possible.filter(({ gegner, ergebnis }) => gegner === "passt" || ergebnis === "passt");
  // Nothing speaks for a card here, so only a single one that came from the federation will do.
  if (supported.length === 0) return possible[0]?.card.source === "oetv" ? only(possible) : null;
  // With two cards against the same opponent the first try gives null, and the second keeps those
  // whose result fits as well. If that again leaves none or several, the answer is null.
  return (
    only(supported) ??
    only(supported.filter(({ gegner, ergebnis }) => gegner === "passt" && ergebnis === "passt"))
  );
}
