/*
 * Times the store and the scoring engine in Node. `longMatch` adds point after point to one match
 * and compares the first with the last, which shows whether a point gets dearer as the log grows;
 * then it replays the whole log. `manyMatches` fills the store with old matches and lists them
 * twice, first without the cache. It runs second, so the long match is measured before the store
 * is filled.
 */
import "./tools/node-twins";
import { performance } from "node:perf_hooks";
import { type ScoreLog, standAusLog } from "@/engine/score-log";
import type { MatchEventBody } from "@/engine/types";
import { getEvents } from "@/store/events";
import { aMatch, anEvent, aPlayer } from "@/store/match-builder";
import { configFromRow } from "@/store/match-config";
import { appendAufStand, createMatch } from "@/store/match-service";
import { invalidateMatchCache, listMatches } from "@/store/matches";
import { restoreBloecke, schreibeRestoreBatch } from "@/store/restore-batch";
import type { MatchRow } from "@/store/types";
import { report } from "./tools/report";

// What a point costs on court, early and late in a very long match, and how long old matches take to open.

const POINTS = 600;
const SAMPLE = 50;
const STORED = 5000;

/**
 * The elements of the array are evaluated in order, so the clock is read only after the work is
 * done.
 */
async function timed<T>(work: () => T | Promise<T>): Promise<[T, number]> {
  const start = performance.now();
  return [await work(), performance.now() - start];
}

const startMatch = (): Promise<MatchRow> =>
  createMatch({
    config: {
      match_kind: "fun",
      best_of: 5,
      games_per_set: 6,
      tiebreak_at: null,
      tiebreak_points: 7,
      // Played out by two games, so that evenly shared points never end it.
      final_set_mode: "no_tiebreak",
      match_tiebreak_points: null,
      scoring_mode: "ad",
      whistle_mode: false,
      whistle_countdown_min: null,
      advanced_stats: false,
      first_server: "A",
    },
    trackerProfileId: null,
    trackerSide: "A",
    players: [aPlayer("A", "Anna"), aPlayer("B", "Berta")],
  });

/** Everybody holds serve, so the match goes on and on. */
const pointForServer = ({ state }: ScoreLog): MatchEventBody => ({
  type: "point_won",
  winner: state.server,
  serveNumber: 1,
});

async function longMatch(): Promise<void> {
  const match = await startMatch();
  const config = configFromRow(match);
  let log = standAusLog(
    config,
    (await getEvents(match.id)).map(({ event }) => event),
  );
  const costs: number[] = [];
  while (costs.length < POINTS) {
    // Each point builds on the state the one before returned, as during a match, instead of
    // reading the log again.
    const [outcome, ms] = await timed(() => appendAufStand(match, log, () => pointForServer(log)));
    // Anything else than a stored point ends the run, because its time would say nothing about the
    // cost of storing.
    if (outcome.art !== "geschrieben")
      throw new Error(`Point ${costs.length} was not stored: ${outcome.art}`);
    log = outcome.stand;
    costs.push(ms);
  }
  report(`a point, the first ${SAMPLE}`, costs.slice(0, SAMPLE));
  // Points 551 to 600, against 1 to 50 above.
  report(`a point, the last ${SAMPLE} of ${POINTS}`, costs.slice(-SAMPLE));
  // Read before the clock starts, so that the replay is the engine's work alone.
  const stored = await getEvents(match.id);
  const [, replay] = await timed(() =>
    standAusLog(
      config,
      stored.map(({ event }) => event),
    ),
  );
  report(`replaying all ${POINTS} points`, replay);
}

async function manyMatches(): Promise<void> {
  const entries = Array.from({ length: STORED }, (_, i) => {
    const match = aMatch({ id: `old-${i}`, status: "finished", score_summary: "6:4 6:3" });
    return { match, events: [anEvent(match.id, 0)] };
  });
  // One block after another, each awaited before the next is written.
  for (const block of restoreBloecke(entries)) await schreibeRestoreBatch(block);
  // Forgets what the cache holds, so that the first listing has to read the store. The second one
  // follows without this call.
  invalidateMatchCache();
  const [first, cold] = await timed(listMatches);
  report(`listing ${first.length} stored matches, cold`, cold);
  report("listing them again", (await timed(listMatches))[1]);
}

async function main(): Promise<void> {
  await longMatch();
  await manyMatches();
}

void main();
