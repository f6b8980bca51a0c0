import { foldName } from "@/backend/fold-name";
import type { MatchRow } from "@/store/types";

/** Ended with a result: played out or given up. */
export const isFinished = ({ status }: Pick<MatchRow, "status">): boolean =>
  status === "finished" || status === "retired";

/** When the match was played, as ISO 8601 text; its first ten characters are the day. */
export const gespieltAm = (match: Pick<MatchRow, "finished_at" | "started_at" | "created_at">): string =>
  match.finished_at ?? match.started_at ?? match.created_at;

/** The second name must be folded already. */
export const istSelbePerson = (name: string, folded: string): boolean => foldName(name) === folded;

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
      count(record, match.discipline === "doubles", side === match.winner_side);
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
