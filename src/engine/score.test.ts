/*
 * Checks the scoring rules by playing short scripts and comparing parts of the resulting state. In
 * the scripts, "1" and "2" are points, "a" and "b" whole games for P1 and P2, and other letters
 * stand for events such as a fault or an early end. The second half feeds in events that do not
 * fit the current score and expects a particular error for each.
 */
import { describe, expect, test } from "vitest";
import { reduce } from "./replay";
import { scoreAfter, shortLog, testLog, testRules } from "./test-log";
import type { EngineConfig, MatchEventBody, PointOutcome, ScoreState } from "./types";

/**
 * The values are `unknown` so that a row can put a matcher in place of a real value, as `set`
 * does.
 */
type Expected = { [K in keyof ScoreState]?: unknown };

const NO_AD = { scoring: "no_ad" } as const;
const FIVE_ALL = "ab".repeat(5);
const SIX_ALL = "ab".repeat(6);
/**
 * Fields of a set that are not named go unchecked, but the list around it must have the same
 * length. One `set(6, 5)` therefore also proves that no second set was opened.
 */
const set = (P1: number, P2: number, rest = {}) => expect.objectContaining({ games: { P1, P2 }, ...rest });

describe("score", () => {
  // Each row holds a name, a script, changes to the rules and the part of the state to check. The
  // count in `ballSituation` is the number of chances in a row: 40:0 gives 3, and 6:0 in a
  // tiebreak gives 6 set points. On a deciding point both sides have one. Ends change after an odd
  // number of games, so a set won 7:5, with 12 games, leaves `changeoverPending` false, while 7:6,
  // with 13, sets it. A corrected serve keeps the points but starts again with the first serve.
  test.each<[string, string, Partial<EngineConfig>, Expected]>([
    ["starts", "", {}, { phase: "in_game", lastEventSeq: 0, server: "P1", ballSituation: [] }],
    [
      "forty love",
      "111",
      {},
      { gameDisplay: { P1: "40", P2: "0" }, ballSituation: [{ player: "P1", kind: "game", count: 3 }] },
    ],
    ["three break points", "222", {}, { ballSituation: [{ player: "P2", kind: "break", count: 3 }] }],
    ["deuce", "111222", {}, { gameDisplay: { P1: "40", P2: "40" }, ballSituation: [], decidingPoint: false }],
    [
      "advantage",
      "1112221",
      {},
      { gameDisplay: { P1: "A", P2: "40" }, ballSituation: [{ player: "P1", kind: "game", count: 1 }] },
    ],
    ["game after advantage", "11122211", {}, { sets: [set(1, 0)], server: "P2", changeoverPending: true }],
    [
      "deciding point",
      "111222",
      NO_AD,
      {
        decidingPoint: true,
        ballSituation: [
          { player: "P1", kind: "game", count: 1 },
          { player: "P2", kind: "break", count: 1 },
        ],
      },
    ],
    ["game by deciding point", "1112222", NO_AD, { sets: [set(0, 1)], decidingPoint: false }],
    ["second serve", "f", {}, { serveNumber: 2 }],
    ["second serve played", "f1", {}, { serveNumber: 1 }],
    ["no change of ends after two games", "ab", {}, { changeoverPending: false, ends: { P1: "B", P2: "A" } }],
    ["six five goes on", `${FIVE_ALL}a`, {}, { sets: [set(6, 5)] }],
    [
      "seven five wins the set, even total",
      `${FIVE_ALL}aa`,
      {},
      {
        sets: [set(7, 5, { wonBy: "P1", endedBy: "play" }), set(0, 0)],
        setBreakPending: true,
        changeoverPending: false,
      },
    ],
    ["tiebreak at six all", SIX_ALL, {}, { phase: "in_tiebreak", server: "P1", tiebreakPointsPlayed: 0 }],
    ["tiebreak at three all", "ababab", { gamesPerSet: 4, tiebreakAt: 3 }, { phase: "in_tiebreak" }],
    ["short set", "abaaa", { gamesPerSet: 4, tiebreakAt: 3 }, { setsWon: { P1: 1, P2: 0 } }],
    ["tiebreak seven six goes on", `${SIX_ALL}1111112222221`, {}, { phase: "in_tiebreak" }],
    [
      "tiebreak eight six wins the set and changes ends",
      `${SIX_ALL}11111122222211`,
      {},
      {
        sets: [set(7, 6, { tiebreak: { P1: 8, P2: 6 } }), set(0, 0)],
        phase: "in_game",
        server: "P2",
        changeoverPending: true,
      },
    ],
    [
      "set point in a tiebreak",
      `${SIX_ALL}111111`,
      {},
      { ballSituation: [{ player: "P1", kind: "set", count: 6 }], changeoverPending: true },
    ],
    ["set points", "aaaaa111", {}, { ballSituation: [{ player: "P1", kind: "set", count: 3 }] }],
    [
      "match point on the deciding point",
      "aaaaa111222",
      { ...NO_AD, bestOf: 1 },
      {
        ballSituation: [
          { player: "P1", kind: "match", count: 1 },
          { player: "P2", kind: "game", count: 1 },
        ],
      },
    ],
    [
      "won match",
      "aaaaaaaaaaaa",
      {},
      {
        phase: "finished",
        finishedReason: "completed",
        winner: "P1",
        setBreakPending: false,
        ballSituation: [],
      },
    ],
    [
      "final set played out",
      `${SIX_ALL}a`,
      { bestOf: 1, finalSet: { kind: "advantage" } },
      {
        sets: [set(7, 6, { kind: "advantage" })],
        phase: "in_game",
      },
    ],
    [
      "final set won by two games",
      `${SIX_ALL}aa`,
      { bestOf: 1, finalSet: { kind: "advantage" } },
      { sets: [set(8, 6)], winner: "P1" },
    ],
    [
      "match tiebreak after one set all",
      "aaaaaa bbbbbb",
      { finalSet: { kind: "match_tiebreak", to: 10 } },
      { phase: "in_tiebreak", setBreakPending: true, gameDisplay: { P1: "0", P2: "0" } },
    ],
    [
      "match tiebreak only",
      "1111111111",
      { bestOf: 1, finalSet: { kind: "match_tiebreak", to: 10 } },
      { sets: [set(0, 0, { kind: "match_tiebreak", tiebreak: { P1: 10, P2: 0 } })], winner: "P1" },
    ],
    [
      "every set a tiebreak, to the match tiebreak's points",
      "1111111",
      { setsAsTiebreaks: true, finalSet: { kind: "match_tiebreak", to: 10 } },
      { setsWon: { P1: 0, P2: 0 } },
    ],
    [
      "every set a tiebreak, to the tiebreak's points",
      "1111111",
      { setsAsTiebreaks: true },
      { setsWon: { P1: 1, P2: 0 }, changeoverPending: false, server: "P2" },
    ],
    ["head start", "a", { gamesStart: 3 }, { sets: [set(4, 3)], changeoverPending: true }],
    [
      "retirement of the leader",
      "aar",
      {},
      { phase: "finished", finishedReason: "retirement", winner: "P2" },
    ],
    [
      "serve corrected at thirty fifteen",
      "112fC",
      {},
      { server: "P2", serveNumber: 1, gamePoints: { P1: 2, P2: 1 } },
    ],
    ["serve after a corrected game", "112C11", {}, { server: "P1" }],
  ])("%s", (_name, script, changes, expected) => {
    // Just the fields named in the row are compared, so a row stays valid when other parts of the
    // state change.
    expect(scoreAfter(script, changes)).toMatchObject(expected);
  });

  // The rows follow the order in which the criteria apply, each one level on those before it. In
  // the first, P2 leads the open set 0:1 but P1 has won a set, so P1 wins. In the second, sets are
  // level and the open games decide; in the third, one point is enough. With nothing between the
  // sides the result is a draw.
  test.each([
    ["more sets", "aaaaaa b", "P1"],
    ["more games in the open set", "aaaaaa bbbbbb b", "P2"],
    ["more points", "aaaaaa bbbbbb 1", "P1"],
    ["nothing", "aaaaaa bbbbbb", "draw"],
  ])("when time is up, %s decides", (_name, script, winner) => {
    // The whistle at the end of the script needs a time mode; without one it is refused with
    // TIME_MODE_OFF.
    const state = scoreAfter(`${script}w`, { timeMode: { endRule: "freeze" } });
    expect(state).toMatchObject({ phase: "finished", finishedReason: "time", winner });
    expect(state.sets.at(-1)?.endedBy).toBe("time");
  });

  test("an abandoned match has no winner", () => {
    const state = scoreAfter("aax");
    expect(state).toMatchObject({ phase: "finished", finishedReason: "abandon" });
    // P1 leads by two games here, yet the lead does not count, and the result is not a draw
    // either.
    expect(state.winner).toBeUndefined();
  });

  test("serve and ends in a tiebreak", () => {
    // Collects the state after 0 to 12 tiebreak points. The points alternate, so neither side gets
    // two ahead and the tiebreak is still open at 6:6.
    const states = Array.from({ length: 13 }, (_, played) =>
      scoreAfter(SIX_ALL + "12".repeat(7).slice(0, played)),
    );
    // Each digit is the server of the next point: P1 serves one, then the sides take two each.
    expect(states.map(({ server }) => server.slice(1)).join("")).toBe("1221122112211");
    // Yields the numbers of points played at which a change of ends is due, here each multiple of
    // six above zero.
    expect(states.flatMap(({ changeoverPending }, played) => (changeoverPending ? played : []))).toEqual([
      6, 12,
    ]);
  });
});

describe("refused", () => {
  // By default a winner by the serving P1 on the first serve. A row changes just the fields its
  // refusal depends on.
  const shot = (changes: Partial<PointOutcome>): PointOutcome => ({
    type: "point_outcome",
    actor: "P1",
    actorRole: "server",
    action: "winner",
    serveNumber: 1,
    ...changes,
  });
  const fault: MatchEventBody = { type: "fault" };
  // It names the first serve, so after a fault it no longer matches the state.
  const point: MatchEventBody = { type: "point_won", winner: "P1", serveNumber: 1 };

  // The flag sets `advancedStats`, and the bodies are played after a match start, which is why
  // another one is refused. Bodies before the last one are accepted and prepare the state: one
  // fault is fine, and the second raises FAULT_ALREADY. Where a row repeats the code as its
  // message, the error carries no wording of its own.
  test.each<[string, boolean, MatchEventBody[], string]>([
    ["FAULT_ALREADY", false, [fault, fault], "zweiter Fehler ist double_fault"],
    ["MATCH_ALREADY_STARTED", false, [{ type: "match_start" }], "MATCH_ALREADY_STARTED"],
    ["MATCH_FINISHED", false, [{ type: "abandon" }, point], "MATCH_FINISHED"],
    ["TIME_MODE_OFF", false, [{ type: "time_whistle" }], "TIME_MODE_OFF"],
    ["SERVE_NUMBER_MISMATCH", false, [fault, point], "SERVE_NUMBER_MISMATCH"],
    ["MODE_MISMATCH", true, [point], "point_won nur bei advancedStats=false"],
    ["MODE_MISMATCH", false, [shot({})], "winner erfordert advancedStats"],
    ["ROLE_MISMATCH", true, [shot({ actor: "P2" })], "actorRole server, tatsächlich returner"],
    [
      "ROLE_MISMATCH",
      true,
      [shot({ actor: "P2", actorRole: "returner", action: "ace" })],
      "ace nur für den Aufschläger gültig",
    ],
    ["DOUBLE_FAULT_WITHOUT_FAULT", true, [shot({ action: "double_fault" })], "DOUBLE_FAULT_WITHOUT_FAULT"],
    ["SERVE_NUMBER_MISMATCH", true, [shot({ serveNumber: 2 })], "Event serveNumber 2, State 1"],
    [
      "SUBTYPE_REQUIRED",
      true,
      [shot({ action: "unforced_error" })],
      "unforced_error braucht errorSubtype ('unspecified' erlaubt)",
    ],
  ])("%s (advanced: %s)", (code, advancedStats, bodies, message) => {
    // The replay is wrapped in a function so that the error is raised inside `expect`.
    const replay = () => reduce(testRules({ advancedStats }), testLog(...bodies));
    expect(replay).toThrow(expect.objectContaining({ name: "EngineError", code, message }));
  });

  test("a corrected serve in a tiebreak, anything before the start", () => {
    expect(() => scoreAfter(`${SIX_ALL}c`)).toThrow("Aufschlag-Korrektur nur im Game");
    // Dropping the first event removes the match start, so the point meets a match that has not
    // begun.
    expect(() => reduce(testRules(), shortLog("1").slice(1))).toThrow("MATCH_NOT_STARTED");
  });
});
