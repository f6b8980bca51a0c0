/*
 * Advances a tennis score by one event at a time. The event is checked against the match phase,
 * then played on a copy of the previous state, so the state passed in stays as it was. A point
 * runs through a chain of functions from game or tiebreak to set to match, and goes up a level
 * only when the lower one is won. The display and the ball situation are derived from the counts
 * after the event. Callers start from `initialState`, then feed the match start, then the rest in
 * log order; the phase is checked here, the sequence numbers are not.
 */
import { tiebreakAtOf, validateConfig } from "./config";
import { EngineError } from "./errors";
import { other } from "./player-slot";
import type {
  BallSituation,
  BySlot,
  EngineConfig,
  MatchEvent,
  MatchEventOf,
  PlayerSlot,
  ScoreState,
  SetScore,
} from "./types";

export type PointEvent = MatchEventOf<"point_outcome"> | MatchEventOf<"point_won">;

export const isPoint = (event: MatchEvent): event is PointEvent =>
  event.type === "point_outcome" || event.type === "point_won";

const SLOTS: readonly PlayerSlot[] = ["P1", "P2"];
const POINT_NAMES = ["0", "15", "30", "40"] as const;

const both = <T>(value: T): BySlot<T> => ({ P1: value, P2: value });
const isOdd = (count: number): boolean => count % 2 === 1;
/**
 * Negative when `player` is behind, so a test for a positive lead also rules out the trailing
 * side.
 */
const leadOf = (counts: BySlot<number>, player: PlayerSlot): number => counts[player] - counts[other(player)];

/** The state before the match start. */
export function initialState(config: EngineConfig): ScoreState {
  validateConfig(config);
  // No set exists yet: the match start opens the first one. `lastEventSeq` is -1 because the match
  // start itself has 0.
  return {
    phase: "not_started",
    sets: [],
    setsWon: both(0),
    gamePoints: both(0),
    gameDisplay: both("0"),
    server: config.firstServer,
    serveNumber: 1,
    ends: { ...(config.startingEnds ?? { P1: "A", P2: "B" }) },
    changeoverPending: false,
    setBreakPending: false,
    decidingPoint: false,
    ballSituation: [],
    pointsWon: both(0),
    lastEventSeq: -1,
    gameStartServer: config.firstServer,
  };
}

/** The state after one more event. A refused event raises an `EngineError`. */
export function applyEvent(config: EngineConfig, state: ScoreState, event: MatchEvent): ScoreState {
  refuseOutOfPhase(state, event);
  const next = copyState(state);
  // Both flags describe a single event, so they are cleared before it is played; `swapEnds` and
  // `winSet` raise them again when needed.
  next.changeoverPending = false;
  next.setBreakPending = false;
  // A refusal thrown from here leaves at most the copy half changed, and the caller still holds
  // the old state intact.
  play(config, next, event);
  next.lastEventSeq = event.seq;
  next.ballSituation = ballSituationOf(config, next);
  next.gameDisplay = gameDisplayFor(next);
  return next;
}

function refuseOutOfPhase({ phase }: ScoreState, event: MatchEvent): void {
  if (event.type === "match_start") {
    if (phase !== "not_started") throw new EngineError("MATCH_ALREADY_STARTED");
    return;
  }
  if (phase === "not_started") throw new EngineError("MATCH_NOT_STARTED");
  if (phase === "finished") throw new EngineError("MATCH_FINISHED");
}

/** Copies what an event may change. Sets already over are shared, so a late point costs no more than an early one. */
function copyState(state: ScoreState): ScoreState {
  // The array is duplicated before `pop`, otherwise the earlier state would lose its current set.
  // Only that last set needs a deep copy, since sets already over are not written to.
  const sets = state.sets.slice();
  const current = sets.pop();
  if (current) sets.push(copySet(current));
  return {
    ...state,
    sets,
    setsWon: { ...state.setsWon },
    gamePoints: { ...state.gamePoints },
    ends: { ...state.ends },
    pointsWon: { ...state.pointsWon },
  };
}

function copySet(set: SetScore): SetScore {
  const copy = { ...set, games: { ...set.games } };
  // Tiebreak points are incremented in place, so they need their own object just as the games do.
  if (set.tiebreak) copy.tiebreak = { ...set.tiebreak };
  return copy;
}

// From here to `gameDisplayFor`, every function changes the copy that `applyEvent` has made.

function play(config: EngineConfig, state: ScoreState, event: MatchEvent): void {
  // An "undo" or "annotation" matches no case and leaves the score alone.
  switch (event.type) {
    case "match_start":
      openSet(config, state);
      break;
    case "fault":
      if (state.serveNumber !== 1) throw new EngineError("FAULT_ALREADY", "zweiter Fehler ist double_fault");
      state.serveNumber = 2;
      break;
    case "point_outcome":
      validateOutcome(config, state, event);
      applyPoint(config, state, pointWinner(event));
      break;
    case "point_won":
      if (config.advancedStats) {
        throw new EngineError("MODE_MISMATCH", "point_won nur bei advancedStats=false");
      }
      // The recorded serve must agree with the one derived from the faults so far, which reveals a
      // log with a fault missing or one too many.
      if (event.serveNumber !== state.serveNumber) throw new EngineError("SERVE_NUMBER_MISMATCH");
      applyPoint(config, state, event.winner);
      break;
    case "time_whistle":
      if (!config.timeMode) throw new EngineError("TIME_MODE_OFF");
      endEarly(state, "time");
      state.winner = timeWinner(state);
      break;
    case "retirement":
      endEarly(state, "retirement");
      state.winner = other(event.retiree);
      break;
    case "abandon":
      // `winner` stays undefined here, unlike after a whistle at level score, which yields "draw".
      endEarly(state, "abandon");
      break;
    case "server_correction":
      // A tiebreak hands on the serve from `tiebreakFirstServer`, which `passServeTo` does not
      // touch, so a correction is limited to ordinary games. The points of the game stay, but a
      // fault already recorded is dropped.
      if (state.phase !== "in_game") throw new EngineError("NOT_IN_GAME", "Aufschlag-Korrektur nur im Game");
      passServeTo(state, event.server);
      state.serveNumber = 1;
  }
}

function validateOutcome(
  config: EngineConfig,
  state: ScoreState,
  event: MatchEventOf<"point_outcome">,
): void {
  const { action, actorRole, serveNumber } = event;
  const role = event.actor === state.server ? "server" : "returner";
  const isServe = action === "ace" || action === "double_fault";

  if (actorRole !== role) {
    throw new EngineError("ROLE_MISMATCH", `actorRole ${actorRole}, tatsächlich ${role}`);
  }
  if (isServe && role !== "server") {
    throw new EngineError("ROLE_MISMATCH", `${action} nur für den Aufschläger gültig`);
  }
  // Tested against the state and before the general comparison below, so a double fault without a
  // preceding fault gets its own error code.
  if (action === "double_fault" && state.serveNumber !== 2) {
    throw new EngineError("DOUBLE_FAULT_WITHOUT_FAULT");
  }
  if (serveNumber !== state.serveNumber) {
    throw new EngineError(
      "SERVE_NUMBER_MISMATCH",
      `Event serveNumber ${serveNumber}, State ${state.serveNumber}`,
    );
  }
  if (action === "unforced_error" && !event.errorSubtype) {
    throw new EngineError("SUBTYPE_REQUIRED", "unforced_error braucht errorSubtype ('unspecified' erlaubt)");
  }
  // Without advanced stats, only aces and double faults are accepted as outcomes; other points
  // must arrive as "point_won".
  if (!config.advancedStats && !isServe) {
    throw new EngineError("MODE_MISMATCH", `${action} erfordert advancedStats`);
  }
}

/** Who wins the point. An error gives it to the other side. */
export function pointWinner(event: PointEvent): PlayerSlot {
  if (event.type === "point_won") return event.winner;
  return event.action === "ace" || event.action === "winner" ? event.actor : other(event.actor);
}

function applyPoint(config: EngineConfig, state: ScoreState, winner: PlayerSlot): void {
  state.pointsWon[winner] += 1;
  // The next point starts on a first serve, whether it belongs to this game or the next.
  state.serveNumber = 1;
  if (state.phase === "in_tiebreak") winTiebreakPoint(config, state, winner);
  else winGamePoint(config, state, winner);
}

function winGamePoint(config: EngineConfig, state: ScoreState, winner: PlayerSlot): void {
  const points = state.gamePoints;
  points[winner] += 1;
  // With "ad", 4:3 goes on and 5:3 wins; with "no_ad", 4:3 is enough. The minimum of 4 points
  // applies to both.
  const margin = config.scoring === "ad" ? 2 : 1;
  // Recomputed on each game point, so the point that makes it 4:3 also clears the flag.
  state.decidingPoint = config.scoring === "no_ad" && points.P1 === 3 && points.P2 === 3;
  if (points[winner] >= 4 && leadOf(points, winner) >= margin) winGame(config, state, winner);
}

function winGame(config: EngineConfig, state: ScoreState, winner: PlayerSlot): void {
  const set = currentSet(state);
  set.games[winner] += 1;
  state.gamePoints = both(0);
  // The serve must pass before a set or tiebreak begins, because `openSet` and `startTiebreak`
  // take their first server from `state.server`.
  passServeTo(state, other(state.gameStartServer));
  // With six games per set, 6:4 wins, 6:5 goes on and 7:5 wins. An advantage set has no tiebreak
  // and continues until this holds.
  if (set.games[winner] >= config.gamesPerSet && leadOf(set.games, winner) >= 2) {
    winSet(config, state, winner);
    return;
  }

  const threshold = tiebreakAtOf(config);
  if (set.kind === "standard" && set.games.P1 === threshold && set.games.P2 === threshold) {
    startTiebreak(state, set);
  }
  // Ends change after an odd number of games: at 2:1 they do, at 6:6 they stay for the start of
  // the tiebreak.
  if (isOdd(set.games.P1 + set.games.P2)) swapEnds(state);
}

function startTiebreak(state: ScoreState, set: SetScore): void {
  set.tiebreak = both(0);
  state.phase = "in_tiebreak";
  state.tiebreakPointsPlayed = 0;
  state.tiebreakFirstServer = state.server;
}

function leaveTiebreak(state: ScoreState): void {
  delete state.tiebreakPointsPlayed;
  delete state.tiebreakFirstServer;
}

function winTiebreakPoint(config: EngineConfig, state: ScoreState, winner: PlayerSlot): void {
  const set = currentSet(state);
  const played = (state.tiebreakPointsPlayed ?? 0) + 1;
  state.tiebreakPointsPlayed = played;
  set.tiebreak ??= both(0);
  set.tiebreak[winner] += 1;

  if (set.tiebreak[winner] >= tiebreakTarget(config, set) && leadOf(set.tiebreak, winner) >= 2) {
    // Whoever served second in the tiebreak serves next, however many points it took. This reads
    // `tiebreakFirstServer`, so it has to precede `leaveTiebreak`.
    passServeTo(state, other(state.tiebreakFirstServer ?? state.gameStartServer));
    // Must run before `winSet`: if the next set is itself a tiebreak, `openSet` fills these fields
    // afresh, and clearing them later would erase its values.
    leaveTiebreak(state);
    // A tiebreak at 6:6 is recorded as 7:6; a match tiebreak keeps its games at 0:0.
    if (set.kind === "standard") set.games[winner] += 1;
    winSet(config, state, winner);
    return;
  }
  // The serve changes after points 1, 3, 5 and so on: the first server has one point, then each
  // side has two in turn. `gameStartServer` is left alone.
  if (isOdd(played)) state.server = other(state.server);
  if (played % 6 === 0) swapEnds(state);
}

function winSet(config: EngineConfig, state: ScoreState, winner: PlayerSlot): void {
  const set = currentSet(state);
  set.wonBy = winner;
  set.endedBy = "play";
  state.setsWon[winner] += 1;
  // Best of three needs ceil(3 / 2) = 2 sets. Returning here keeps the deciding set last in the
  // list and opens no further one.
  if (state.setsWon[winner] >= setsToWinMatch(config)) {
    state.phase = "finished";
    state.finishedReason = "completed";
    state.winner = winner;
    return;
  }
  state.setBreakPending = true;
  // The changeover follows the games of the set just ended: 6:3 makes 9 and swaps, 6:4 makes 10
  // and does not.
  if (isOdd(set.games.P1 + set.games.P2)) swapEnds(state);
  openSet(config, state);
}

function openSet(config: EngineConfig, state: ScoreState): void {
  const set = newSet(config, state.sets.length + 1);
  state.sets = [...state.sets, set];
  state.gameStartServer = state.server;
  if (set.kind === "match_tiebreak") startTiebreak(state, set);
  else state.phase = "in_game";
}

function newSet(config: EngineConfig, setNo: number): SetScore {
  const finalKind = isFinalSetNo(config, setNo) ? config.finalSet.kind : "tiebreak";
  // `setsAsTiebreaks` turns every set into a match tiebreak, whatever the final set rule says.
  // Such a set ignores `gamesStart`.
  if (config.setsAsTiebreaks || finalKind === "match_tiebreak") {
    return { kind: "match_tiebreak", games: both(0) };
  }
  return { kind: finalKind === "advantage" ? "advantage" : "standard", games: both(config.gamesStart ?? 0) };
}

/**
 * The running set gets an end reason but no `wonBy`, and `setsWon` stays. The "finished" phase
 * makes `applyEvent` refuse whatever follows.
 */
function endEarly(state: ScoreState, reason: "time" | "retirement" | "abandon"): void {
  currentSet(state).endedBy = reason;
  state.phase = "finished";
  state.finishedReason = reason;
}

/**
 * Keeps the current server and the server of the game in step, since `winGame` derives the next
 * server from `gameStartServer`.
 */
function passServeTo(state: ScoreState, server: PlayerSlot): void {
  state.server = server;
  state.gameStartServer = server;
}

function swapEnds(state: ScoreState): void {
  state.ends = { P1: state.ends.P2, P2: state.ends.P1 };
  state.changeoverPending = true;
}

function gameDisplayFor(state: ScoreState): BySlot<string> {
  if (state.phase === "in_tiebreak") {
    const points = tiebreakOf(currentSet(state));
    return { P1: String(points.P1), P2: String(points.P2) };
  }
  // Once the match is over the display reads 0:0, even if it ended in mid-game with points in
  // `gamePoints`.
  if (state.phase !== "in_game") return both("0");
  return { P1: pointName(state.gamePoints, "P1"), P2: pointName(state.gamePoints, "P2") };
}

function pointName(points: BySlot<number>, player: PlayerSlot): string {
  // At 4:3 the leader shows "A" and the other side "40". At 4:4 nobody leads, the name table has
  // no entry for 4, and both fall back to "40".
  const beyondForty = points.P1 >= 3 && points.P2 >= 3;
  if (beyondForty && leadOf(points, player) > 0) return "A";
  return POINT_NAMES[points[player]] ?? "40";
}

function ballSituationOf(config: EngineConfig, state: ScoreState): BallSituation[] {
  if (state.phase !== "in_game" && state.phase !== "in_tiebreak") return [];
  // The lead is the number of chances in a row: 40:0 gives 3, a tiebreak to 7 at 6:4 gives 2. At a
  // no-ad 3:3 both sides are listed with a lead of 0, which is raised to 1.
  return SLOTS.filter((player) => wouldWinGame(config, state, player)).map((player) => ({
    player,
    kind: chanceKind(config, state, player),
    count: Math.max(1, leadOf(pointsInPlay(state), player)),
  }));
}

function wouldWinGame(config: EngineConfig, state: ScoreState, player: PlayerSlot): boolean {
  const points = pointsInPlay(state);
  const inTiebreak = state.phase === "in_tiebreak";
  // One point short of the tests in `winGamePoint` and `winTiebreakPoint`; a change there must be
  // repeated here. At 3:2 with "ad" the next point makes 4:2 and wins, at 3:3 it does not; "no_ad"
  // needs no lead.
  const needed = inTiebreak ? tiebreakTarget(config, currentSet(state)) - 1 : 3;
  const neededLead = inTiebreak || config.scoring === "ad" ? 1 : 0;
  return points[player] >= needed && leadOf(points, player) >= neededLead;
}

function chanceKind(config: EngineConfig, state: ScoreState, player: PlayerSlot): BallSituation["kind"] {
  // The greater prize wins: a break point that would also take the set is reported as "set" or
  // "match". In a tiebreak the game decides the set, so "break" and "game" cannot occur there.
  if (gameWinWouldWinSet(config, state, player)) {
    return state.setsWon[player] + 1 === setsToWinMatch(config) ? "match" : "set";
  }
  return state.server === player ? "game" : "break";
}

function gameWinWouldWinSet(config: EngineConfig, state: ScoreState, player: PlayerSlot): boolean {
  if (state.phase === "in_tiebreak") return true;
  const { games } = currentSet(state);
  // The set test of `winGame`, one game ahead: 5:4 would become 6:4 and qualifies, 5:5 would
  // become 6:5 and does not.
  return games[player] + 1 >= config.gamesPerSet && leadOf(games, player) + 1 >= 2;
}

/** When time is up, the first difference decides. */
function timeWinner(state: ScoreState): PlayerSlot | "draw" {
  // Sets come first, then games of the running set, then points of the whole match. At 1:1 in sets
  // and 3:2 in games, P1 wins even with fewer points.
  const decisive = [state.setsWon, currentSet(state).games, state.pointsWon].find(({ P1, P2 }) => P1 !== P2);
  if (!decisive) return "draw";
  return decisive.P1 > decisive.P2 ? "P1" : "P2";
}

function currentSet(state: ScoreState): SetScore {
  const set = state.sets.at(-1);
  if (!set) throw new EngineError("MATCH_NOT_STARTED");
  return set;
}

const pointsInPlay = (state: ScoreState): BySlot<number> =>
  state.phase === "in_tiebreak" ? tiebreakOf(currentSet(state)) : state.gamePoints;

const tiebreakOf = (set: SetScore): BySlot<number> => set.tiebreak ?? both(0);

const setsToWinMatch = (config: EngineConfig): number => Math.ceil(config.bestOf / 2);

const isFinalSetNo = (config: EngineConfig, setNo: number): boolean => setNo === config.bestOf;

/**
 * With `setsAsTiebreaks`, the final set's target applies to every set if the final set is a match
 * tiebreak; otherwise they are played to `tiebreakTo`.
 */
const tiebreakTarget = (config: EngineConfig, set: SetScore): number =>
  set.kind === "match_tiebreak" && config.finalSet.kind === "match_tiebreak"
    ? config.finalSet.to
    : config.tiebreakTo;
