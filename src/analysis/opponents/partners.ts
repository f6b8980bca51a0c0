/*
 * Counts wins and losses for each doubles partner. Federation rows, recordings and tour matches
 * are first brought into one common shape, and that step decides by the rules of its source
 * whether a match counts. `balances` then groups, counts and sorts without knowing where a match
 * came from. `partienMit` goes the other way, from a partner's name back to the matches, and
 * relies on the same folding of names.
 */
import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { gehoertZuDisziplin, istSicherEinzel } from "@/federation/discipline";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { zaehlt } from "@/matches/history/counting";
import type { MyMatch } from "@/matches/history/my-match";
import type { TourMatch } from "@/matches/tour-stats/types";
import { isDoubles, isFinished, type OpponentRecord, playedDay } from "@/store/local-matches";
import type { MatchRow } from "@/store/types";

export interface PartnerBalance extends OpponentRecord {
  /** Share of wins from 0 to 1. */
  rate: number | null;
  /** The last day that both played together. */
  zuletzt: string | null;
}

interface Together {
  name: string | null | undefined;
  won: boolean | null | undefined;
  day: string | null;
  /** It was played, and the federation counts it. */
  counts: boolean;
}

function balances(matches: readonly Together[]): PartnerBalance[] {
  // Keyed by the folded name, so that different spellings of one person share an entry.
  const known = new Map<string, PartnerBalance>();
  for (const { name: given, won, day, counts } of matches) {
    const name = given?.trim();
    // `won == null` catches null and undefined but lets false through, since a loss has to be
    // counted.
    if (!name || won == null || !counts) continue;
    const key = foldName(name);
    // Only the first match with a partner creates the entry, so its trimmed spelling is the one
    // shown.
    const partner = known.get(key) ?? { name, wins: 0, losses: 0, played: 0, rate: null, zuletzt: null };
    known.set(key, partner);
    partner[won ? "wins" : "losses"] += 1;
    partner.played += 1;
    // Needs both counters raised first; `played` is then at least 1, so there is no division by
    // zero. A win and a loss give 1 / 2 = 0.5.
    partner.rate = partner.wins / partner.played;
    // Days are written year first, so comparing the text compares the dates, and the matches may
    // come in any order. A match without a day still counts but leaves `zuletzt` alone.
    if (day && day > (partner.zuletzt ?? "")) partner.zuletzt = day;
  }
  return [...known.values()].sort(
    (a, b) =>
      b.played - a.played || compareText(b.zuletzt ?? "", a.zuletzt ?? "") || a.name.localeCompare(b.name),
  );
}

/**
 * Only a certain singles match is ruled out, so a row whose `single` is unknown still counts if it
 * names a partner.
 */
const official = (row: OetvMatchRow): Together => ({
  name: row.double_partner,
  won: row.has_won,
  day: row.played_on?.slice(0, 10) ?? null,
  counts: !istSicherEinzel(row) && !row.discarded && !istKampflos(row.result),
});

function recorded(match: MatchRow): Together {
  const { tracker_side: own, winner_side: winner, players, score_summary } = match;
  // Both sides must be known: if both were missing, `winner === own` below would hold and read as
  // a win.
  const isDecided = isFinished(match) && isDoubles(match) && !!own && !!winner;
  return {
    // The user comes first on the own side.
    name: players.filter(({ side }) => side === own)[1]?.display_name,
    won: winner === own,
    day: playedDay(match),
    counts: isDecided && !istKampflos(score_summary),
  };
}

/**
 * Stricter than for federation rows: `single` must be false, and an unknown one does not count. An
 * empty date becomes null.
 */
const ofTour = ({ source, partner, won, date, single, walkover, discarded }: TourMatch): Together => ({
  name: partner,
  won,
  day: date.slice(0, 10) || null,
  counts: source === "glta" && single === false && !walkover && !discarded,
});

/** The record with each doubles partner, the most frequent first. `lokale` must not hold a match of `rows` again. */
export const partnerBilanz = (
  rows: readonly OetvMatchRow[],
  lokale: readonly MatchRow[] = [],
): PartnerBalance[] => balances([...rows.map(official), ...lokale.map(recorded)]);

/** The matches that such a record was counted from. */
export function partienMit(partner: string, matches: readonly MyMatch[]): MyMatch[] {
  // The name passed in is the spelling on display, so it is folded again, as is the partner of
  // each match.
  const key = foldName(partner);
  const doubles = matches.filter((match) => gehoertZuDisziplin(match, "doppel") && zaehlt(match));
  return doubles.filter((match) => foldName(match.partner) === key);
}

export const gltaPartnerBilanz = (matches: readonly TourMatch[]): PartnerBalance[] =>
  balances(matches.map(ofTour));
