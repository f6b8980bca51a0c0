/*
 * Plays random matches from fixed seeds and checks the engine against itself at each step. A seed
 * determines the rules and then the events; the match runs until its state is finished. On the
 * way, the offered actions are compared with those the score accepts, the latest step is taken
 * back on a side branch, and the running score is compared with a full replay. Completed matches
 * must also read correctly as text.
 */
import { isDeepStrictEqual } from "node:util";
import { expect, test } from "vitest";
import { other } from "./player-slot";
import { legalActions, reduce } from "./replay";
import { applyEvent } from "./score";
import { type ScoreLog, standAusLog, standFortschreiben, standUndoFaehig } from "./score-log";
import { formatScore } from "./score-text";
import { testEvent, testRules } from "./test-log";
import type { EngineConfig, LegalAction, MatchEventBody, PointAction, ScoreState } from "./types";

// Whole matches under every kind of rules, with wrong entries taken back, serves corrected and early ends.

const MATCHES = 120;
const ACTIONS: PointAction[] = [
  "ace",
  "fault",
  "double_fault",
  "winner",
  "forced_error",
  "unforced_error",
  "point_won",
];
/**
 * Seven actions for two sides make 14 entries, including ones that are not legal at the moment
 * they are tried.
 */
const ENTRIES = ACTIONS.flatMap((action): LegalAction[] => [
  { actor: "P1", action },
  { actor: "P2", action },
]);

type Random = { chance: (share: number) => boolean; pick: <T>(from: readonly T[]) => T };

function seeded(seed: number): Random {
  let state = seed;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    // The unsigned 32-bit value divided by 2 ** 32 stays below 1, so the index in `pick` never
    // reaches the length of the list.
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  return { chance: (share) => next() < share, pick: (from) => from[Math.floor(next() * from.length)]! };
}

function randomRules({ chance, pick }: Random): EngineConfig {
  const gamesPerSet = pick([2, 3, 4, 6, 6, 6, 8, 9]);
  const tiebreakAt = pick([undefined, gamesPerSet, gamesPerSet - 1]);
  // The fields draw from the generator in the order written, so moving one changes the match
  // behind a seed. A head start stays below the tiebreak: with `tiebreakAt` 5 it is at most 4.
  return testRules({
    bestOf: pick([1, 3, 5]),
    gamesPerSet,
    tiebreakAt,
    tiebreakTo: pick([5, 7, 10]),
    gamesStart: pick([undefined, undefined, 0, (tiebreakAt ?? gamesPerSet) - 1]),
    setsAsTiebreaks: chance(0.15),
    scoring: pick(["ad", "no_ad"]),
    finalSet: pick([{ kind: "tiebreak" }, { kind: "advantage" }, { kind: "match_tiebreak", to: 10 }]),
    timeMode: pick([null, { endRule: "freeze" }]),
    advancedStats: chance(0.5),
    firstServer: pick(["P1", "P2"]),
    doubles: pick([undefined, { firstServers: { P1: 0, P2: 1 } }]),
  });
}

/** The event that a recorder makes of an entry. */
function entered({ actor, action }: LegalAction, { server, serveNumber }: ScoreState): MatchEventBody {
  if (action === "fault") return { type: "fault" };
  if (action === "point_won") return { type: "point_won", winner: actor, serveNumber };
  const actorRole = actor === server ? "server" : "returner";
  // The score refuses an unforced error without a subtype, so the entry has to name one.
  const errorSubtype = action === "unforced_error" ? "unspecified" : undefined;
  return { type: "point_outcome", actor, actorRole, action, serveNumber, errorSubtype };
}

function nextBody(log: ScoreLog, { chance, pick }: Random): MatchEventBody {
  const { config, state, eff } = log;
  // There is a latest event at all times: the log begins with the match start, and an undo is
  // drawn just when something follows it.
  const latest = eff.tracking.at(-1)!;
  if (standUndoFaehig(log) && chance(0.05)) return { type: "undo", targetEventId: latest.id };
  if (chance(0.02)) {
    return { type: "annotation", targetEventId: latest.id, annotationKind: "wing", value: "forehand" };
  }
  // A correction is refused in a tiebreak, hence the check of the phase.
  if (state.phase === "in_game" && chance(0.01)) {
    return { type: "server_correction", server: other(state.server) };
  }
  if (chance(0.001)) {
    return pick([
      { type: "retirement", retiree: pick(["P1", "P2"]) },
      { type: config.timeMode ? "time_whistle" : "abandon" },
    ]);
  }
  return entered(pick(legalActions(config, state)), state);
}

function isAccepted({ config, state }: ScoreLog, entry: LegalAction): boolean {
  try {
    // The resulting state is dropped; what counts is whether the call throws.
    applyEvent(config, state, testEvent(state.lastEventSeq + 1, entered(entry, state)));
    return true;
  } catch {
    return false;
  }
}

function expectOnlyLegalActionsAccepted(log: ScoreLog): void {
  const legal = legalActions(log.config, log.state);
  for (const entry of ENTRIES) {
    // A fault is always the server's, whoever's button was pressed.
    if (entry.action === "fault" && entry.actor !== log.state.server) continue;
    const offered = legal.some(({ actor, action }) => actor === entry.actor && action === entry.action);
    // Fails in both directions, for an offered entry that is refused and for an accepted one that
    // was not offered.
    if (isAccepted(log, entry) !== offered) throw new Error(`${entry.actor} ${entry.action}: ${offered}`);
  }
}

/** Sets won by each side, as a reader of the text would count them. */
function setsRead(text: string): [number, number] {
  const sets = text.replace(" ret.", "").split(" ");
  const ahead = sets.map((set) => {
    // Just the first two numbers count, so "7:6(5)" is read as 7 and 6 and gives the sign 1.
    const [left, right] = set.match(/\d+/g)!.map(Number);
    return Math.sign(left! - right!);
  });
  return [ahead.filter((side) => side > 0).length, ahead.filter((side) => side < 0).length];
}

function playMatch(seed: number): ScoreLog {
  const random = seeded(seed);
  const config = randomRules(random);
  let log = standAusLog(config, [testEvent(0, { type: "match_start" })]);
  while (log.state.phase !== "finished") {
    expectOnlyLegalActionsAccepted(log);
    const before = log;
    const body = nextBody(before, random);
    log = standFortschreiben(before, testEvent(before.maxSeq + 1, body));

    if (body.type !== "undo" && body.type !== "annotation") {
      const undo = testEvent(log.maxSeq + 1, { type: "undo", targetEventId: log.eff.tracking.at(-1)!.id });
      // This asks for the same object, not an equal one: the undo must hand back the kept state.
      // The shortened log is dropped and the match goes on from `log`.
      expect(standFortschreiben(log, undo).state).toBe(before.state);
    }
    // A replay walks the whole log, so it runs after an undo, at every sixteenth sequence number
    // and at the end.
    if (body.type === "undo" || log.maxSeq % 16 === 0 || log.state.phase === "finished") {
      const sameScore = isDeepStrictEqual(reduce(config, log.events), log.state);
      expect(sameScore, `replay of match ${seed} up to event ${log.maxSeq}`).toBe(true);
    }
  }
  return log;
}

test("any match replays to its score, can be taken back and accepts just its legal actions", () => {
  const reasons = new Set<string | undefined>();
  for (let seed = 1; seed <= MATCHES; seed += 1) {
    const { config, state } = playMatch(seed);
    reasons.add(state.finishedReason);
    // Other endings can leave an open set that would be read as won: "6:0 2:1 ret." reads as two
    // sets, though one was won.
    if (state.finishedReason !== "completed") continue;
    expect(setsRead(formatScore(config, state))).toEqual([state.setsWon.P1, state.setsWon.P2]);
  }
  // Shows that the seeds reach all four endings. Changing the odds, the draws or the number of
  // matches can make a rare one disappear.
  expect([...reasons].sort()).toEqual(["abandon", "completed", "retirement", "time"]);
});
