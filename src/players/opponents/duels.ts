import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import type { Disziplin } from "@/federation/discipline";
import { isPlayer } from "@/federation/oetv/head-to-head";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { ergebnisSaetze, tiebreakArtig } from "@/matches/history/set-text";

type Rows = readonly OetvPlayerMatchRow[];

interface WinsAndLosses {
  wins: number;
  losses: number;
}

/** The matches that somebody played and won in one discipline, newest first. */
const decided = (rows: Rows, disziplin: Disziplin): OetvPlayerMatchRow[] =>
  rows
    .filter(
      ({ single, won, result }) =>
        single === (disziplin === "einzel") && won !== null && !istKampflos(result),
    )
    .sort((a, b) => compareText(b.played_on ?? "", a.played_on ?? ""));

function tally(rows: Rows): WinsAndLosses {
  const wins = rows.filter(({ won }) => won).length;
  return { wins, losses: rows.length - wins };
}

// --- Two players against each other ---

export interface DuelRecord extends WinsAndLosses {
  /** Newest first. */
  alle: OetvPlayerMatchRow[];
}

/** One player's matches against another; null where there is none. */
export function direkteDuelle(
  history: Rows,
  otherId: string | null,
  otherName: string,
  disziplin: Disziplin = "einzel",
): DuelRecord | null {
  const isOther = isPlayer(otherName, otherId);
  const alle = decided(history, disziplin).filter(
    (row) =>
      isOther(row.opponent_id, row.opponent_name) ||
      (disziplin === "doppel" && isOther(row.opponent_partner_id, row.opponent_partner_name)),
  );
  return alle.length > 0 ? { ...tally(alle), alle } : null;
}

// --- One player ---

/** How a player does in singles. */
export interface ShortProfile {
  letzte10: WinsAndLosses;
  /** Wins in a row, or losses as a negative number. */
  serie: number;
  gegenStaerkere: WinsAndLosses;
  gegenSchwaechere: WinsAndLosses;
  /** After a lost first set. */
  comeback: WinsAndLosses;
  /** Matches that a match tiebreak decided. */
  ctb: WinsAndLosses;
}

export function kurzProfil(history: Rows): ShortProfile | null {
  const played = decided(history, "einzel");
  if (played.length === 0) return null;
  const rated = (isSo: (gap: number) => boolean) =>
    tally(
      played.filter(
        ({ fed_rank: own, opponent_rank: other }) => own !== null && other !== null && isSo(other - own),
      ),
    );
  return {
    letzte10: tally(played.slice(0, 10)),
    serie: serie(played),
    // A lower ITN is the stronger one.
    gegenStaerkere: rated((gap) => gap < 0),
    gegenSchwaechere: rated((gap) => gap > 0),
    comeback: tally(played.filter(lostFirstSet)),
    ctb: tally(played.filter(endedInMatchTiebreak)),
  };
}

/** Nobody knows the order of a day's matches: a day with a win and a loss ends the streak. */
function serie(played: Rows): number {
  const won = played[0]?.won;
  let length = 0;
  for (const day of groupBy(played, ({ played_on }) => played_on).values()) {
    if (day.some((row) => row.won !== won)) break;
    length += day.length;
  }
  return length === 0 || won ? length : -length;
}

function lostFirstSet({ result }: OetvPlayerMatchRow): boolean {
  const [first, second] = ergebnisSaetze(result).saetze;
  return !!first && !!second && first.own < first.opp;
}

function endedInMatchTiebreak({ result }: OetvPlayerMatchRow): boolean {
  const { saetze, aufgabe } = ergebnisSaetze(result);
  const last = saetze.at(-1);
  return saetze.length >= 3 && !aufgabe && !!last && tiebreakArtig(last);
}
