/*
 * Runs the creating and appending functions against the database behind getDb and reads the rows
 * back through the store's own readers. The first group covers live matches, stored with their
 * start event, and the exchange of ITN values with the people. One test covers typed results. The
 * last group holds a log in memory beside the stored one and checks what happens when both agree
 * and when the stored one has moved on.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { standAusLog } from "@/engine/score-log";
import type { MatchEventBody } from "@/engine/types";
import { getDb } from "./database";
import { appendEventRow, getEvents } from "./events";
import { aMatch, anEvent, aPlayer } from "./match-builder";
import { configFromRow } from "./match-config";
import {
  appendAufStand,
  appendValidated,
  computeState,
  createMatch,
  createQuickMatch,
  type NewMatchInput,
} from "./match-service";
import { getMatch, listMatches, saveMatch } from "./matches";
import { getPerson, upsertPerson } from "./people";
import type { MatchRules } from "./types";

const POINT: MatchEventBody = { type: "point_won", winner: "P2", serveNumber: 1 };

const RATED: MatchRules = {
  match_kind: "itn",
  best_of: 3,
  games_per_set: 6,
  tiebreak_at: null,
  tiebreak_points: 7,
  final_set_mode: "match_tiebreak",
  match_tiebreak_points: 10,
  scoring_mode: "ad",
  whistle_mode: false,
  whistle_countdown_min: null,
  advanced_stats: true,
  first_server: "B",
};

const input = (fields: Partial<NewMatchInput> = {}): NewMatchInput => ({
  config: RATED,
  trackerProfileId: null,
  trackerSide: "A",
  players: [aPlayer("A", "Anna"), aPlayer("B", "Berta")],
  ...fields,
});

const TABLES = ["matches", "events", "people"];

beforeEach(async () => {
  const db = await getDb();
  for (const table of TABLES) await db.run(`DELETE FROM ${table}`);
});

describe("a new match", () => {
  test("is stored with its start event and can be replayed", async () => {
    const match = await createMatch(input({ bindung: { tournament: "Stadtmeisterschaft" } }));
    expect(await getMatch(match.id)).toEqual(match);
    expect(match).toMatchObject({
      ...RATED,
      status: "live",
      synced: false,
      tournament: "Stadtmeisterschaft",
    });
    expect(await getEvents(match.id)).toMatchObject([
      { seq: 0, occurred_at: match.started_at, synced: false, event: { type: "match_start", tOffsetMs: 0 } },
    ]);
    expect(await computeState(match.id, configFromRow(match))).toMatchObject({
      phase: "in_game",
      server: "P2",
    });
  });

  test("takes known ITN values, and hands entered ones on to the people", async () => {
    await upsertPerson("Anna", { itn: 6, itn_secure: false });
    await upsertPerson("Dora", { itn: 4.5 });
    // The insertion gives Anna, Cilli, Berta, Dora. Slots count within a side, so Cilli is the
    // second of A and Dora the second of B.
    const players = [...input().players.toSpliced(1, 0, aPlayer("A", "Cilli")), aPlayer("B", "Dora")];
    const match = await createMatch(
      input({
        players,
        discipline: "doubles",
        itnOverrides: { itn_a: 5.2, itn_secure_a: true, itn_a2: null },
      }),
    );
    // Anna's entered 5.2 wins over her known 6, and the entered null for itn_a2 survives the
    // merge. Dora's 4.5 comes from the people, marked secure although the upsert did not say so.
    expect(match).toMatchObject({
      itn_a: 5.2,
      itn_secure_a: true,
      itn_a2: null,
      itn_b2: 4.5,
      itn_secure_b2: true,
    });
    // Berta is known by name only; addKnownItn skips her, so the key is absent rather than null.
    expect(match).not.toHaveProperty("itn_b");
    expect(await getPerson("Anna")).toMatchObject({ itn: 5.2, itn_secure: true });
    expect(await getPerson("Berta")).toMatchObject({ itn: null });
  });

  // Either condition alone switches ITN off. The known 6 is then not looked up, and the entered 3
  // reaches neither the match nor Berta.
  test.each<Partial<NewMatchInput>>([{ ratingSystem: "lk" }, { config: { ...RATED, match_kind: "fun" } }])(
    "has no ITN values with %j",
    async (fields) => {
      await upsertPerson("Anna", { itn: 6 });
      const match = await createMatch(input({ ...fields, itnOverrides: { itn_b: 3 } }));
      expect(match).not.toHaveProperty("itn_a");
      expect(match).not.toHaveProperty("itn_b");
      expect(await getPerson("Berta")).toMatchObject({ itn: null });
    },
  );

  test("is created although the people cannot be read", async () => {
    const db = await getDb();
    // Reading and writing people now both fail. itnOfPlayers swallows both failures and still
    // merges the entered 5. The finally restores the name even when creating fails, since later
    // tests need the table.
    await db.run("ALTER TABLE people RENAME TO lost");
    const match = await createMatch(input({ itnOverrides: { itn_a: 5 } })).finally(() =>
      db.run("ALTER TABLE lost RENAME TO people"),
    );
    expect(match.itn_a).toBe(5);
  });

  test("does not stay without its start event", async () => {
    const db = await getDb();
    // RAISE(IGNORE) skips the insert without an SQL error. Only the check of insertEvent's result
    // turns that into a throw, which rolls back the match row written just before in the same
    // transaction.
    await db.run("CREATE TRIGGER full BEFORE INSERT ON events BEGIN SELECT RAISE(IGNORE); END");
    const created = createMatch(input()).finally(() => db.run("DROP TRIGGER full"));
    await expect(created).rejects.toThrow("match_start nicht geschrieben");
    expect(await listMatches()).toEqual([]);
  });
});

test("a typed result is a finished match without a log", async () => {
  const match = await createQuickMatch({
    ...input({ itnOverrides: { itn_a: 5.2 } }),
    winnerSide: "B",
    retired: true,
    scoreText: " 6:4 2:1  ",
  });
  // The text is trimmed before " ret." is added, one timestamp serves start, creation and end, and
  // advanced_stats overrides the true in RATED.
  expect(match).toMatchObject({
    status: "retired",
    winner_side: "B",
    score_summary: "6:4 2:1 ret.",
    finished_at: match.started_at,
    created_at: match.started_at,
    advanced_stats: false,
    itn_a: 5.2,
  });
  expect(await getMatch(match.id)).toEqual(match);
  expect(await getEvents(match.id)).toEqual([]);
  // Unlike createMatch, a typed result remembers only the names; the 5.2 stays with the match.
  expect(await getPerson("Anna")).toMatchObject({ itn: null });
});

describe("appending", () => {
  // A start in the future makes the elapsed time negative. appendAufStand raises it to 0, so the
  // tests can expect an exact tOffsetMs.
  const match = aMatch({ started_at: "2999-01-01T00:00:00.000Z" });
  // Built once for the whole group, so appending must leave it untouched: it stays at seq 0 and an
  // append on it aims at seq 1.
  const log = standAusLog(configFromRow(match), [anEvent("match", 0).event]);

  beforeEach(async () => {
    await saveMatch(match);
    await appendEventRow(anEvent("match", 0));
  });

  test("stores the event behind the log and gives the log advanced by it", async () => {
    const outcome = await appendAufStand(match, log, () => POINT);
    if (outcome.art !== "geschrieben") throw new Error(outcome.art);
    expect(outcome.stored).toMatchObject({
      seq: 1,
      synced: false,
      event: { ...POINT, seq: 1, tOffsetMs: 0 },
    });
    expect(outcome.stand.state).toEqual(await computeState("match", configFromRow(match)));
    expect(await getEvents("match")).toEqual([anEvent("match", 0), outcome.stored]);
  });

  test("of two events for one place, only the first is stored", async () => {
    // Both calls hold the same log and aim at seq 1. The second insert finds the place taken,
    // which leaves the start and one point.
    const outcomes = await Promise.all([1, 2].map(() => appendAufStand(match, log, () => POINT)));
    expect(outcomes.map(({ art }) => art)).toEqual(["geschrieben", "stelle_belegt"]);
    expect(await getEvents("match")).toHaveLength(2);
  });

  test("stores nothing without an event, or when the engine refuses it", async () => {
    const undo = { type: "undo", targetEventId: "elsewhere" } as const;
    expect(await appendAufStand(match, log, () => null)).toEqual({ art: "kein_ereignis" });
    // The engine refuses inside standFortschreiben, before the entry is noted or stored.
    await expect(appendAufStand(match, log, () => undo)).rejects.toMatchObject({
      code: "UNDO_TARGET_NOT_LATEST",
    });
    expect(await getEvents("match")).toHaveLength(1);
  });

  test("goes on behind the stored log", async () => {
    await appendAufStand(match, log, () => POINT);
    // appendValidated reads the stored log anew, so it sees the point at seq 1 and gives the undo
    // seq 2; the held log would have led to 1 again.
    const stored = await appendValidated(match, (_, { tracking }) => ({
      type: "undo",
      targetEventId: tracking.at(-1)!.id,
    }));
    expect(stored?.seq).toBe(2);
    expect(await computeState("match", configFromRow(match))).toEqual(log.state);
    expect(await appendValidated(match, () => undefined)).toBeNull();
  });
});
