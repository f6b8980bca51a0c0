/*
 * Times the list of matches and its statistics in Node, without a browser or a network. Made-up
 * federation matches are served by a replaced `fetch`, made-up recordings are written to the
 * store, and `run` then measures loading, merging and evaluating them. The recordings are built to
 * agree with federation matches, so that merging has pairs to find. The order in `run` matters:
 * the store has to be filled before the first list is loaded.
 */
import "./tools/node-twins";
import { performance } from "node:perf_hooks";
import { shortLog } from "@/engine/test-log";
import type { OetvMatchRow } from "@/federation/types";
import { auswertungen } from "@/matches/evaluation/evaluations";
import { loadAllMyMatches } from "@/matches/history/load-history";
import { mergeAll } from "@/matches/history/merge";
import { fromLocalRow, fromTour } from "@/matches/history/my-match";
import { oetvToTourMatch } from "@/matches/tour-stats/tour-match";
import { aMatch, aPlayer } from "@/store/match-builder";
import { listMatches } from "@/store/matches";
import { type RestoreEntry, schreibeRestoreBatch } from "@/store/restore-batch";
import type { MatchRow } from "@/store/types";
import { report } from "./tools/report";

// How long the list of a player's matches takes for somebody who has played and recorded for decades.

const FEDERATION = 3000;
/**
 * A third of FEDERATION at most, because recording `i` belongs to federation match `3 * i`: the
 * last, `r999`, goes with `m2997`.
 */
const RECORDINGS = 1000;
/**
 * Fewer than matches, so that each opponent comes back seven or eight times.
 */
const OPPONENTS = 400;

/**
 * Every other day from 2005-01-01 on; `Date.UTC` carries days beyond the month over. Match 6 falls
 * on 2005-01-13, match 2999 on 2021-06-04.
 */
const dayOf = (i: number) => new Date(Date.UTC(2005, 0, 1 + i * 2)).toISOString().slice(0, 10);
const opponentOf = (i: number) => `Gegner ${i % OPPONENTS}`;

/**
 * Every third match has the result `7:6(5) 6:3` and even ones are won. `recording` follows the
 * same two rules, so a pair agrees in score and winner as well as in day and opponent.
 */
const official = (i: number): Partial<OetvMatchRow> => ({
  match_key: `m${i}`,
  played_on: dayOf(i),
  tournament: `Turnier ${Math.floor(i / 3)}`,
  result: i % 3 ? "6:4 3:6 6:2" : "7:6(5) 6:3",
  has_won: i % 2 === 0,
  single: true,
  opponent_name: opponentOf(i),
  opponent_itn: 4 + (i % 30) / 10,
  itn_before: 5.5,
  itn_after: 5.49,
  itn_delta: -0.01,
});

/** Every third federation match was recorded. */
function recording(i: number): MatchRow {
  const played = `${dayOf(i * 3)}T10:00:00.000Z`;
  return aMatch({
    id: `r${i}`,
    status: "finished",
    winner_side: (i * 3) % 2 === 0 ? "A" : "B",
    match_kind: "itn",
    score_summary: "7:6(5) 6:3",
    players: [aPlayer("A", "Ich"), aPlayer("B", opponentOf(i * 3))],
    started_at: played,
    finished_at: played,
    created_at: played,
  });
}

/**
 * Built once and shared; `withLog` copies each event under an id made of match and `seq`, so that
 * no two matches share one.
 */
const points = shortLog("abababababab aabbaabba abababababa");

const withLog = (match: MatchRow): RestoreEntry => ({
  match,
  events: points.map((event) => {
    const id = `${match.id}-${event.seq}`;
    const stored = { ...event, id, matchId: match.id };
    return {
      id,
      match_id: match.id,
      seq: event.seq,
      event: stored,
      occurred_at: match.started_at,
      synced: true,
    };
  }),
});

const several = <T>(count: number, build: (i: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => build(i));

/**
 * Hands the result on, so that a measured step can supply the next one.
 */
async function measure<T>(what: string, work: () => T | Promise<T>): Promise<T> {
  const start = performance.now();
  const result = await work();
  report(what, performance.now() - start);
  return result;
}

/** Answers as the backend does, a page at a time and without a network. */
function answerFor(address: string): unknown {
  const { pathname, searchParams } = new URL(address);
  if (!pathname.endsWith("/oetv_matches")) return [];
  // Follows `offset` and `limit` of the address, so that loading page by page comes to an end as
  // it would with the backend.
  const from = Number(searchParams.get("offset") ?? 0);
  return rows.slice(from, from + Number(searchParams.get("limit") ?? rows.length));
}

const rows = several(FEDERATION, official);
globalThis.fetch = async (address) =>
  new Response(JSON.stringify(answerFor(String(address))), {
    headers: { "content-type": "application/json" },
  });

/**
 * Prepares both lists beforehand and returns only the merging, so that converting the rows is not
 * timed. A share of 0.25 gives 750 and 250.
 */
function mergeOf(share: number) {
  const federation = rows
    .slice(0, FEDERATION * share)
    .map((row) => fromTour(oetvToTourMatch(row as OetvMatchRow)));
  const local = several(RECORDINGS * share, recording).flatMap((row) => fromLocalRow(row) ?? []);
  return () => mergeAll(federation, local);
}

async function run(): Promise<void> {
  await schreibeRestoreBatch(several(RECORDINGS, recording).map(withLog));
  const what = `${FEDERATION} federation matches, ${RECORDINGS} recordings`;
  const { matches } = await measure(`${what}: first list`, () => loadAllMyMatches());
  // Once without a clock, so that the smallest size does not also pay for code the engine has not
  // yet optimised.
  mergeOf(0.25)();
  for (const share of [0.25, 0.5, 1]) {
    await measure(`merging ${FEDERATION * share} and ${RECORDINGS * share}`, mergeOf(share));
  }
  const recorded = await listMatches();
  await measure(`${recorded.length} recordings of ${points.length} events: statistics`, () =>
    auswertungen(recorded),
  );
  await measure(`${recorded.length} recordings: statistics again`, () => auswertungen(recorded));
  console.log(`${matches.length} matches in the list`);
}

// Ends the process even if something, such as the store, would keep it alive.
void run().then(() => process.exit());
