/*
 * Checks two lists kept as JSON text in the meta table: the marks of deleted matches and the queue
 * of deletes still to be sent. Both are changed by reading, editing and writing back, so the tests
 * look at overlapping changes, size limits and unreadable text.
 */
import { beforeEach, expect, test } from "vitest";
import { getDb } from "./database";
import { setMeta } from "./meta";
import {
  queueCloudDelete,
  readPendingDeletes,
  removePendingDeletes,
  writePendingDeletes,
} from "./pending-deletes";
import { addTombstone, getTombstones } from "./tombstones";
import type { PendingCloudDelete } from "./types";

beforeEach(async () => {
  await (await getDb()).run("DELETE FROM meta");
});

const cloudDelete = (id: string, table: PendingCloudDelete["table"] = "matches") => ({
  id,
  table,
  key: "id",
});

test("deletions at the same time all leave their mark", async () => {
  // Each call must build on the list the one before it left; working from the same old list would
  // lose marks. The repeated "b" counts once.
  await Promise.all(["a", "b", "c", "b"].map(addTombstone));
  expect(await getTombstones()).toEqual(new Set(["a", "b", "c"]));
});

test("the oldest marks go when there are too many", async () => {
  // The list is full at 2000, so one more pushes out m0, the first in it.
  await setMeta("tombstones", JSON.stringify(Array.from({ length: 2000 }, (_, index) => `m${index}`)));
  await addTombstone("new");
  const ids = await getTombstones();
  expect([ids.size, ids.has("m0"), ids.has("m1"), ids.has("new")]).toEqual([2000, false, true, true]);
});

test("an unreadable list stops neither a deletion nor a restore", async () => {
  await setMeta("tombstones", "[");
  await setMeta("pending_cloud_deletes", "[");
  // Neither call may throw on the broken text, but the outcomes differ: the marks still read as
  // empty afterwards, while the queue starts afresh with the new delete.
  await addTombstone("a");
  expect(await getTombstones()).toEqual(new Set());
  expect(await readPendingDeletes()).toEqual([]);
  await queueCloudDelete(cloudDelete("a"));
  expect(await readPendingDeletes()).toEqual([cloudDelete("a")]);
});

test("a delete is queued once per row and table, and the newest 500 are kept", async () => {
  await queueCloudDelete(cloudDelete("a"));
  // Id and table alone identify an entry, so another key adds nothing and the first entry stays as
  // it was.
  await queueCloudDelete({ ...cloudDelete("a"), key: "match_id" });
  await queueCloudDelete(cloudDelete("a", "posts"));
  expect(await readPendingDeletes()).toEqual([cloudDelete("a"), cloudDelete("a", "posts")]);
  await writePendingDeletes(Array.from({ length: 500 }, (_, index) => cloudDelete(`m${index}`)));
  await queueCloudDelete(cloudDelete("new"));
  const queue = await readPendingDeletes();
  expect([queue.length, queue[0]?.id, queue.at(-1)?.id]).toEqual([500, "m1", "new"]);
});

test("a delete queued while the push works off the others stays", async () => {
  await queueCloudDelete(cloudDelete("a"));
  await queueCloudDelete(cloudDelete("b"));
  const done = (await readPendingDeletes()).slice(0, 1);
  // The removal must take only "a" out of the queue as it is then; writing back the rest of the
  // earlier reading would lose "late".
  await Promise.all([queueCloudDelete(cloudDelete("late")), removePendingDeletes(done)]);
  expect((await readPendingDeletes()).map((entry) => entry.id)).toEqual(["b", "late"]);
});
