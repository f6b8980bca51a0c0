import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { lokalerKalendertag } from "@/i18n/dates";
import type { MatchRow, Side } from "./types";

/** Ended with a result: played out or given up. */
export const isFinished = ({ status }: Pick<MatchRow, "status">): boolean =>
  status === "finished" || status === "retired";

export const isDoubles = ({ discipline }: Pick<MatchRow, "discipline">): boolean => discipline === "doubles";

/** When the match was played, as ISO 8601 text; its first ten characters are the day. */
export const gespieltAm = (match: Pick<MatchRow, "finished_at" | "started_at" | "created_at">): string =>
  match.finished_at ?? match.started_at ?? match.created_at;

/** The day on this device's calendar that a time falls on; a day stays the day it is. */
export const lokalerTag = (time: string | null | undefined): string =>
  lokalerKalendertag(time) ?? (time ?? "").slice(0, 10);

/** The day on which the match was played. It stays the same when the phone travels on. */
export const playedDay = (match: Parameters<typeof gespieltAm>[0] & Pick<MatchRow, "played_on">): string =>
  match.played_on ?? lokalerTag(gespieltAm(match));

/** The second name must be folded already. */
export const istSelbePerson = (name: string, folded: string): boolean => foldName(name) === folded;

const hasPlayer = ({ players }: MatchRow, key: string, counts: (side: Side) => boolean = () => true) =>
  players.some(({ side, display_name }) => counts(side) && istSelbePerson(display_name, key));

// --- The user's own matches ---

export interface WinLossRecord {
  wins: number;
  losses: number;
  played: number;
}

export interface OpponentRecord extends WinLossRecord {
  name: string;
}

/** Everybody the user met in singles on this device, the most frequent first. */
export function opponents(matches: readonly MatchRow[]): OpponentRecord[] {
  const records = new Map<string, OpponentRecord>();
  for (const match of matches) {
    const { tracker_side: own, winner_side: winner, players } = match;
    if (!isFinished(match) || isDoubles(match) || !own || !winner) continue;
    const name = players.find(({ side }) => side !== own)?.display_name;
    if (name === undefined) continue;
    const key = foldName(name);
    const record = records.get(key) ?? { name, wins: 0, losses: 0, played: 0 };
    records.set(key, record);
    record[winner === own ? "wins" : "losses"] += 1;
    record.played += 1;
  }
  return [...records.values()].sort((a, b) => b.played - a.played);
}

/** The user's singles against one person, the last one begun first. */
export function headToHead(matches: readonly MatchRow[], name: string): MatchRow[] {
  const key = foldName(name);
  return matches
    .filter((match) => {
      const own = match.tracker_side;
      return isFinished(match) && !isDoubles(match) && !!own && hasPlayer(match, key, (side) => side !== own);
    })
    .sort((a, b) => compareText(b.created_at, a.created_at));
}

// --- Matches of anybody, also those recorded for others ---

const decidedWith = (matches: readonly MatchRow[], name: string, doubles: boolean): MatchRow[] => {
  const key = foldName(name);
  return matches
    .filter(
      (match) =>
        isFinished(match) && !!match.winner_side && isDoubles(match) === doubles && hasPlayer(match, key),
    )
    .sort((a, b) => compareText(gespieltAm(a), gespieltAm(b)));
};

/** The decided singles that a person played, oldest first. */
export const matchesOfPlayer = (matches: readonly MatchRow[], name: string): MatchRow[] =>
  decidedWith(matches, name, false);

export const matchesOfPlayerDoubles = (matches: readonly MatchRow[], name: string): MatchRow[] =>
  decidedWith(matches, name, true);

export interface TrackedPlayerRecord {
  name: string;
  wins: number;
  losses: number;
  played: number;
  dblWins: number;
  dblLosses: number;
  dblPlayed: number;
}

const NO_MATCHES = { wins: 0, losses: 0, played: 0, dblWins: 0, dblLosses: 0, dblPlayed: 0 };

function count(record: TrackedPlayerRecord, doubles: boolean, won: boolean): void {
  if (doubles) {
    record.dblPlayed += 1;
    record[won ? "dblWins" : "dblLosses"] += 1;
  } else {
    record.played += 1;
    record[won ? "wins" : "losses"] += 1;
  }
}

/** Everybody who played in a decided match on this device, the most frequent players first. */
export function trackedPlayers(matches: readonly MatchRow[]): TrackedPlayerRecord[] {
  const records = new Map<string, TrackedPlayerRecord>();
  for (const match of matches) {
    if (!isFinished(match) || !match.winner_side) continue;
    for (const { display_name: name, side } of match.players) {
      const key = foldName(name);
      const record = records.get(key) ?? { name, ...NO_MATCHES };
      records.set(key, record);
      count(record, isDoubles(match), side === match.winner_side);
    }
  }
  return [...records.values()].sort((a, b) => b.played + b.dblPlayed - (a.played + a.dblPlayed));
}

/**
 * Whether a list read between two states of the store replaces the one on screen. Screens reckon from the list, so
 * an unchanged one stays the same object.
 */
export const listeUebernehmen = (shown: number | null, before: number, after: number): boolean =>
  shown === null || shown !== before || before !== after;
