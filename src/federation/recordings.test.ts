/*
 * Takes one match through the life of its recording against a test backend: written while live,
 * rewritten once finished, read back in each form, deleted, and refused after sign-out. The steps
 * build on each other, since both writes share one anchor and account and the later reads expect
 * the row as the second write left it. The last test checks how a payload is read.
 */
import { expect, test } from "vitest";
import { end, matchInput, play, someone } from "@/sync/test-match";
import { phonesWithBackend } from "@/sync/test-phone";
import { ankerSchluessel, payloadOf } from "./recordings";

const world = phonesWithBackend();

test("a recording is rewritten by its recorder, listed without statistics and found by its draw match", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const recordings = await import("./recordings");
  const { snapshotFor } = await import("@/store/stats-snapshot");
  const bindung = { tournament: "Knie hielt, Schläger 2" };
  const match = await phone.app.createMatch(matchInput(null, { trackerSide: "B", bindung }));
  await play(phone, match, 3);

  // The id holds a comma because `aufzeichnungenZu` sends ids in a comma-separated `in` filter,
  // where an unquoted one would split in two.
  const anchor = { tournamentId: "t,1", matchKey: '1 .R|"½ F"' };
  const publication = {
    ...anchor,
    recorderName: "Anna",
    scoreSummary: "0:0",
    winnerSide: null,
    payload: { match },
  };
  await recordings.upsertRecording({ ...publication, live: true });
  expect(await recordings.liveNow("t,1")).toMatchObject([{ payload: null, live: true }]);

  await end(phone, match);
  const stats = await snapshotFor(match, "A");
  await recordings.publishRecording({ ...publication, scoreSummary: "6:0 6:0", payload: { match, stats } });
  expect(await recordings.liveNow("t,1")).toEqual([]);
  // Still one after two writes: the upsert meets the same tournament, match key and recorder and
  // replaces the row.
  expect(await recordings.recordingCounts("t,1")).toEqual(new Map([[anchor.matchKey, 1]]));

  const [listed] = await recordings.recordingsFor("t,1", anchor.matchKey);
  expect(listed).toMatchObject({ score_summary: "6:0 6:0" });
  expect(Object.keys(payloadOf(listed!) ?? {})).toEqual(["match"]);
  const [full] = await recordings.recordingsFor("t,1", anchor.matchKey, "voll");
  expect(payloadOf(full!)?.match).toMatchObject({ id: match.id, players: [{ display_name: "Anna" }, {}] });
  // The note in `bindung` is not among the `PUBLISHED` fields, so it must not reach the backend.
  expect(JSON.stringify(full)).not.toContain("Knie");
  expect(payloadOf(full!)).toMatchObject({ stats: { a: { aces: 3 }, b: { aces: 0 }, nameA: "Anna" } });
  // Without a side the snapshot starts from the tracker's side, here B, so the aces swap places.
  expect(await snapshotFor(match)).toMatchObject({ a: { aces: 0 }, b: { aces: 3 }, nameA: "Berta" });

  // One anchor has a recording, one has none, and the blank one is dropped before the request.
  const anchors = [anchor, { tournamentId: "t2", matchKey: "x" }, { tournamentId: "", matchKey: "" }];
  const key = ankerSchluessel("t,1", anchor.matchKey);
  expect(await recordings.aufzeichnungenZu(anchors)).toEqual(new Set([key]));
  expect(await recordings.aufzeichnungenZu(anchors, crypto.randomUUID())).toEqual(new Set());

  await recordings.deleteRecording(listed?.id ?? "");
  expect(await recordings.recordingById(listed?.id ?? "")).toBeNull();
  await phone.app.backend.auth.signOut();
  await expect(recordings.publishRecording(publication)).rejects.toThrow("nicht angemeldet");
});

// Text is not parsed, even where it holds valid JSON.
test("a payload that is no object counts as none", () => {
  expect([payloadOf({ payload: '{"match":1}' }), payloadOf({ payload: null })]).toEqual([null, null]);
});
