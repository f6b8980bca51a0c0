/*
 * Combines the results stored on the device with the cached rows of other members into what is
 * shown. Own results are first brought into the shape of shared rows, then rows are grouped by
 * round, sorted by time, and the last of each group counts. Decisions take the same path but are
 * grouped by kind and laid over the event's fields. Nothing here writes to storage or changes the
 * tournament passed in; callers get new objects, or the same one if it is not shared.
 */
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import type { Tournament, TournamentDecision, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { SharedResultRow } from "./shared-cache";

/** A result as it is compared: the account's own or another member's. */
export type ComparedResult = Omit<SharedResultRow, "recorded_by" | "won"> & {
  won: boolean | null;
  match_id?: string | null;
  /**
   * Null when the result names nobody and no account is known.
   */
  recorded_by: string | null;
};

/** Two members entered different outcomes of one round; the newer one counts. */
export interface ResultConflict {
  round: TournamentResult["round"];
  winner: ComparedResult;
  loser: ComparedResult;
}

/**
 * A missing key means that no valid decision was found, and the event's own value then stays.
 */
export type SharedDecisions = Partial<Pick<TournamentEvent, "rr_winner" | "rr_finals_out" | "consolation">>;

export interface SharedResultMerge {
  results: TournamentResult[];
  meta: SharedDecisions;
  conflicts: ResultConflict[];
}

/**
 * Stands in for a missing time, so that a result without one loses to any dated later.
 */
const TIME_ZERO = "1970-01-01T00:00:00.000Z";
/**
 * The position in this list is the order shown; see rank.
 */
const LATER_ROUNDS = ["R32", "R16", "QF", "SF", "F", "CONS"];

const isDecision = ({ round }: { round: string }): boolean => round.startsWith("META");

/**
 * A result without an id gets one from its position, such as "own-0". It holds for this merge
 * only, since positions shift when results are removed.
 */
const ownRow = (
  event: TournamentEvent,
  result: TournamentResult,
  index: number,
  account: string | null,
): ComparedResult => ({
  id: result.id ?? `own-${index}`,
  event_id: event.id,
  round: result.round,
  won: result.won,
  opponent: result.opponent ?? null,
  score: result.score ?? null,
  payload: result.payload ?? null,
  match_id: result.match_id ?? null,
  recorded_by: result.recorded_by ?? account,
  recorded_at: result.recorded_at ?? TIME_ZERO,
});

/**
 * ISO times of one format sort correctly as text. Equal times are settled by id, so that the order
 * of the input does not decide who wins.
 */
const oldestFirst = (a: ComparedResult, b: ComparedResult) =>
  compareText(a.recorded_at, b.recorded_at) || compareText(a.id, b.id);

/**
 * Each group ends with its newest row, which the callers take as the one that counts.
 */
const groups = (
  rows: readonly ComparedResult[],
  keyOf: (row: ComparedResult) => string,
): ComparedResult[][] => [...groupBy(rows, keyOf).values()].map((group) => group.sort(oldestFirst));

const merged = ({ id, round, won, opponent, score, match_id, recorded_by, recorded_at }: ComparedResult) => ({
  id,
  round,
  won: won === true,
  opponent,
  score,
  match_id: match_id ?? null,
  recorded_by,
  recorded_at,
});

/**
 * Gives at most one conflict for a round: the newest row against the oldest differing one by
 * somebody else. Earlier entries by the winner's own author are corrections and do not count.
 */
function conflictIn(group: readonly ComparedResult[]): ResultConflict[] {
  const winner = group.at(-1);
  const loser = group.find(
    (row) =>
      row.recorded_by !== winner?.recorded_by &&
      (row.won !== winner?.won || (row.score ?? null) !== (winner?.score ?? null)),
  );
  return winner && loser ? [{ round: winner.round, winner, loser }] : [];
}

/**
 * Group rounds rank by their number, the others from 100 on: RR3 gives 3, QF gives 102. A round
 * missing from the list gets 99, just before R32.
 */
function rank(round: string): number {
  if (round.startsWith("RR")) return Number(round.slice(2));
  return 100 + LATER_ROUNDS.indexOf(round);
}

export const byRound = (a: { round: string }, b: { round: string }): number => rank(a.round) - rank(b.round);

const OUTCOMES = ["won", "lost", "none"];

/**
 * Expects rows that have a payload, since the newest one of each kind is read without a check.
 */
function decisionsOf(rows: readonly ComparedResult[]): SharedDecisions {
  const meta: SharedDecisions = {};
  for (const group of groups(rows, ({ payload }) => payload?.kind ?? "")) {
    const decision = group.at(-1)?.payload as TournamentDecision;
    if (decision.kind === "rr_winner") meta.rr_winner = decision.value === true;
    if (decision.kind === "rr_finals_out") meta.rr_finals_out = decision.value === true;
    // The value may come from another device, so an unknown outcome is ignored and the key stays
    // unset.
    if (decision.kind === "consolation" && OUTCOMES.includes(decision.value))
      meta.consolation = decision.value;
  }
  return meta;
}

/** One event's results as all its members entered them: the newest of each round counts. */
export function mergeSharedResults(
  event: TournamentEvent,
  rows: readonly SharedResultRow[],
  account: string | null,
): SharedResultMerge {
  const isTeam = event.scope === "team";
  const own = event.results.map((result, index) => ownRow(event, result, index, account));
  const ownIds = new Set(own.map(({ id }) => id));
  const isOthers = ({ id, event_id, recorded_by }: SharedResultRow) => {
    // A row with the id of a local result is its shared copy. The local one is used, so a change
    // not yet sent stays visible.
    if (event_id !== event.id || ownIds.has(id)) return false;
    // What the account entered on another device. Taken out, it stays out, whenever its row goes.
    return recorded_by && recorded_by === account ? !event.removed?.includes(id) : isTeam;
  };
  const others = rows.filter(isOthers);
  const all = [...own, ...others];
  // In a team event all entries of a round compete. In a personal one they compete only within the
  // same author.
  const played = groups(
    all.filter((row) => !isDecision(row)),
    ({ round, recorded_by }) => (isTeam ? round : `${round}:${recorded_by ?? "self"}`),
  );
  return {
    results: played.flatMap((group) => group.slice(-1).map(merged)).sort(byRound),
    meta: isTeam ? decisionsOf(all.filter(({ round, payload }) => round === "META" && payload)) : {},
    conflicts: isTeam ? played.flatMap(conflictIn) : [],
  };
}

/** The event with everybody's results. Only to be shown: it is never saved. */
export function effectiveEvent(
  event: TournamentEvent,
  rows: readonly SharedResultRow[],
  account: string | null,
): TournamentEvent {
  const { results, meta } = mergeSharedResults(event, rows, account);
  // The decisions come after the event's fields so that they win, but only for the keys that were
  // set.
  return { ...event, ...meta, results };
}

export const effectiveTournament = (
  tournament: Tournament,
  rows: readonly SharedResultRow[],
  account: string | null,
): Tournament =>
  tournament.shared
    ? { ...tournament, events: tournament.events.map((event) => effectiveEvent(event, rows, account)) }
    : tournament;

/** The tournament once its sharing has ended: the account's own, with everything that was shown of it. */
export const asShown = (
  tournament: Tournament,
  rows: readonly SharedResultRow[],
  account: string | null,
): Tournament => ({ ...effectiveTournament(tournament, rows, account), shared: null, synced: false });
