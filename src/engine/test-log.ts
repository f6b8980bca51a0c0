import { reduce } from "./replay";
import type { EngineConfig, MatchEvent, MatchEventBody, ScoreState } from "./types";

/** Best of three ordinary sets, points without shots: the rules that tests start from. */
export const testRules = (changes: Partial<EngineConfig> = {}): EngineConfig => ({
  matchType: "fun",
  bestOf: 3,
  gamesPerSet: 6,
  tiebreakTo: 7,
  scoring: "ad",
  finalSet: { kind: "tiebreak" },
  timeMode: null,
  advancedStats: false,
  firstServer: "P1",
  ...changes,
});

/** An event with its place in the log; its id is "e" and that place. */
export const testEvent = (seq: number, body: MatchEventBody): MatchEvent => ({
  id: `e${seq}`,
  matchId: "m",
  seq,
  tOffsetMs: seq * 1000,
  schemaVersion: 1,
  ...body,
});

export const testLog = (...bodies: MatchEventBody[]): MatchEvent[] =>
  [{ type: "match_start" } as const, ...bodies].map((body, seq) => testEvent(seq, body));

const STEPS: Record<string, MatchEventBody> = {
  f: { type: "fault" },
  w: { type: "time_whistle" },
  x: { type: "abandon" },
  r: { type: "retirement", retiree: "P1" },
  R: { type: "retirement", retiree: "P2" },
  c: { type: "server_correction", server: "P1" },
  C: { type: "server_correction", server: "P2" },
};

/**
 * A log in short: "1" and "2" are points, "a" and "b" whole games of P1 and P2, "f" a fault, "w" the whistle, "x" an
 * abandon, "r" and "R" a retirement of P1 and P2, "c" and "C" the serve given to P1 and P2.
 */
export function shortLog(script: string): MatchEvent[] {
  const steps = script.replaceAll("a", "1111").replaceAll("b", "2222").replaceAll(" ", "");
  let serveNumber: 1 | 2 = 1;
  return testLog(
    ...[...steps].map((step): MatchEventBody => {
      const played = serveNumber;
      serveNumber = step === "f" ? 2 : 1;
      if (step === "1" || step === "2") return { type: "point_won", winner: `P${step}`, serveNumber: played };
      const body = STEPS[step];
      if (!body) throw new Error(`unknown step ${step}`);
      return body;
    }),
  );
}

export const scoreAfter = (script: string, changes: Partial<EngineConfig> = {}): ScoreState =>
  reduce(testRules(changes), shortLog(script));
