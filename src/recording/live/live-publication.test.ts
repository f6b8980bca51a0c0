/*
 * Checks the publishing of recordings against a test backend with its own database: where a free
 * match may be shown, in which order backup and display are written, and what is shown once a
 * match has ended. Writes can be made to fail for one table at a time, which reveals what depends
 * on what. A second signed-in user stands for anybody who reads a running match.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { aMatch, anEvent } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import { matchOf, signIn } from "../../../server/testing";

const { server, insert } = await startSignedIn();
/**
 * Imported only now, since static imports would be evaluated before startSignedIn has run.
 */
const { federation } = await import("./live-publication");
const { upsertRecording } = await import("@/federation/recordings");
const { saveMatch } = await import("@/store/matches");
const { schreibeRestoreBatch } = await import("@/store/restore-batch");
afterAll(() => server.close());

const DRAW_MATCH = { tournamentId: "t", matchKey: "m" };
/**
 * A fresh id separates this match from the ones that aMatch builds by default, which stand for
 * another match at the same place.
 */
const now = aMatch({ id: crypto.randomUUID() });

const found = () =>
  federation.findDrawMatch({
    enabled: false,
    finished: false,
    sideA: ["Anna"],
    sideB: ["Berta"],
    scoreSummary: null,
    winnerSide: null,
    payload: { match: now },
    tie: null,
  });

const record = (match: typeof now, live: boolean) =>
  upsertRecording({
    ...DRAW_MATCH,
    recorderName: null,
    scoreSummary: null,
    winnerSide: null,
    payload: { match },
    live,
  });

beforeEach(async () => {
  await server.db.exec("truncate oetv_draw_matches, oetv_match_recordings");
  const names = { side1_names: ["Anna"], side2_names: ["Berta"] };
  // The draw match begins without a result and with the same names as found asks for, so a case
  // that changes nothing finds it.
  await insert("oetv_draw_matches", { tournament_id: "t", match_key: "m", ...names });
});

test.each([
  ["can be shown at the draw match of its players", async () => {}, DRAW_MATCH],
  ["stays where it has been shown", () => record({ ...now, status: "finished" }, false), DRAW_MATCH],
  ["takes the place of one that was never ended", () => record(aMatch(), false), DRAW_MATCH],
  [
    "leaves the recording of another one that has ended",
    () => record(aMatch({ status: "retired" }), false),
    null,
  ],
  [
    "leaves a draw match that has a result",
    () => server.db.exec("update oetv_draw_matches set result = '6:1 6:1', winner_side = 1"),
    null,
  ],
])("a free match %s", async (_case, before, place) => {
  // Null means that no place is offered, either because another ended match is recorded there or
  // because the draw match has its result.
  await before();
  expect(await found()).toEqual(place);
});

const show = (match: typeof now, live = true) =>
  federation.publish({
    ...DRAW_MATCH,
    scoreSummary: "1:0",
    winnerSide: null,
    payload: { match },
    live,
  });

test("nobody who reads of a running match can take the place of its backup, or of its rows", async () => {
  await saveMatch(now);
  const stranger = await signIn(server, "stranger@example.org");
  const shown = async () => {
    const { data } = await stranger.client.from("oetv_recordings").select("id:payload->match->>id");
    return data?.map(({ id }) => id);
  };

  server.faults.set("match_backups", { on: "write", status: 500 });
  // When the backup cannot be written, publishing fails before anything is shown. Otherwise a
  // reader would learn the id of a match whose backup is not yet taken.
  await expect(show(now)).rejects.toThrow();
  expect(await shown()).toEqual([]);
  server.faults.clear();
  // The rows may follow later.
  server.faults.set("matches", { on: "write", status: 500 });
  await show(now);
  server.faults.clear();
  expect(await shown()).toEqual([now.id]);
  const backup = { match_id: now.id, profile_id: stranger.id, payload: {} };
  // The stranger knows the id by now, but the backup under it already belongs to somebody else.
  expect((await stranger.client.from("match_backups").insert(backup)).error?.hint).toBe("foreignMatch");
  const row = { ...matchOf(stranger.id), id: now.id };
  // 42501 is the PostgreSQL code for insufficient privilege. The row is refused although the
  // owner's own row could not be written above.
  expect((await stranger.client.from("matches").insert(row)).error?.code).toBe("42501");
});

test.each<[string, Partial<MatchRow>]>([
  ["was begun from the draw", { oetv_tournament_id: "t", oetv_match_key: "m" }],
  ["was put there by hand before it was corrected", { was_published: true }],
])("the end of a match that %s is shown with its statistics, however often", async (_case, fields) => {
  const ended = aMatch({ id: crypto.randomUUID(), status: "finished", ...fields });
  const shown = async () => {
    const sql = "select payload #>> '{stats,nameA}' as stats_of, live from oetv_match_recordings";
    return (await server.db.query(sql)).rows;
  };
  // It could not be backed up before.
  await schreibeRestoreBatch([{ match: ended, events: [anEvent(ended.id, 0), anEvent(ended.id, 1)] }]);
  await show(ended, false);
  expect(await shown()).toEqual([{ stats_of: "Anna", live: false }]);

  // Another device still had an earlier score on its screen.
  await show({ ...ended, status: "live" });
  // A live recording carries no statistics, so the late showing replaces the ended one together
  // with its statistics.
  expect(await shown()).toEqual([{ stats_of: null, live: true }]);
  await show(ended, false);
  // Ending it once more must bring the statistics back, even though this match was shown as ended
  // before.
  expect(await shown()).toEqual([{ stats_of: "Anna", live: false }]);
});
