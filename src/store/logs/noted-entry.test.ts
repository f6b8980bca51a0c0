/*
 * Runs the note of an entry against the store itself: what is noted while a point is being stored,
 * and what the next start makes of a note that was left behind. Each test begins with a saved
 * match whose log holds just the start at seq 0, so the point with seq 1 is the next that fits.
 * The match id and the one note are shared by the tests, so both are reset before each.
 */
import { beforeEach, expect, test } from "vitest";
import { standAusLog } from "@/engine/score-log";
import { pageNote } from "@/platform/page-note";
import { getDb } from "../database";
import { appendEventRow, getEvents } from "../events";
import { aMatch, anEvent } from "../match-builder";
import { configFromRow } from "../match-config";
import { appendAufStand } from "../match-service";
import { deleteMatch, getMatch, saveMatch } from "../matches";
import { forgetNotedEntry, noteEntry, storeNotedEntry } from "./noted-entry";

const start = anEvent("match", 0);
const point = anEvent("match", 1);
const storedIds = async () => (await getEvents("match")).map((row) => row.id);

beforeEach(async () => {
  forgetNotedEntry();
  await deleteMatch("match");
  await saveMatch(aMatch());
  await appendEventRow(start);
});

test("a point is noted from before it shows until it is stored", async () => {
  const match = aMatch();
  const log = standAusLog(configFromRow(match), [start.event]);
  const body = { type: "point_won", winner: "P1", serveNumber: 1 } as const;
  let noted: string | null = null;
  const outcome = await appendAufStand(
    match,
    log,
    () => body,
    () => {
      // Read here, while the point shows, because the note is erased again by the time the call
      // returns.
      noted = pageNote("entry").read();
    },
  );
  expect(outcome).toMatchObject({ stored: JSON.parse(noted ?? "").row });
  expect(pageNote("entry").read()).toBeNull();
});

// An entry goes in only if its seq is one above the last in the log. In the first case that is 0,
// so seq 1 fits; in the second and fourth seq 1 is already there, and in the third no match is
// found.
test.each([
  ["that was not stored any more", async () => {}, [start.id, point.id]],
  ["that was stored after all", () => appendEventRow(point), [start.id, point.id]],
  ["of a match that is gone", () => deleteMatch("match"), []],
  ["whose place another one has taken", () => appendEventRow({ ...point, id: "other" }), [start.id, "other"]],
])("the next start finds a point %s", async (_case, meanwhile, ids) => {
  noteEntry({ row: point, end: null });
  await meanwhile();
  await storeNotedEntry(await getDb());
  expect(await storedIds()).toEqual(ids);
});

test("a noted last point brings the match's end with it", async () => {
  const end = { status: "finished", winner_side: "A", score_summary: "1:0" } as const;
  // The end has to travel in the note: insertEntry writes it over the match row and does not work
  // it out from the log.
  noteEntry({ row: point, end: { ...end, finished_at: point.occurred_at } });
  await storeNotedEntry(await getDb());
  expect(await getMatch("match")).toMatchObject(end);
});
