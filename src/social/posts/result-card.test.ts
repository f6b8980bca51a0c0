/*
 * Posts a recorded doubles match through posteErgebniskarte against a test backend and checks with
 * SQL what ends up in the tables. The cases cover a first card, a second posting of the same
 * match, a failing backend and the list of matches not yet posted. They share one stored match,
 * which is put back before each test.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { aMatch, anEvent, aPlayer } from "@/store/match-builder";
import { signIn } from "../../../server/testing";
import type { PostContent } from "./types";

const { server, account, insert } = await startSignedIn();
/**
 * These modules are imported only now because static imports would be evaluated before the test
 * backend above has started.
 */
const { posteErgebniskarte } = await import("./result-card");
const { gepostetSchluessel, ungepostete } = await import("./unposted");
const { fromLocalRow } = await import("@/matches/history/my-match");
const { saveMatch, getMatch } = await import("@/store/matches");
const { appendEventRow } = await import("@/store/events");
const { id: lisa } = await signIn(server, "lisa@example.org", "Lisa Mayr");
const { id: max } = await signIn(server, "max@example.org", "Max Huber");

const SAID: PostContent = {
  caption: " @Lisa Mayr war gut ",
  mentions: [{ i: 1, n: 10, p: lisa }],
  imagePath: "anna/1.jpg",
  courtId: null,
  visibility: "friends",
  tagProfileIds: [max],
};
const SILENT: PostContent = { ...SAID, caption: null, mentions: [], imagePath: null, tagProfileIds: [] };

/**
 * The partner is written in lower case, so she is found only if names are folded before they are
 * compared. Max is a friend too, but on side B, and must not become a side member.
 */
const doubles = aMatch({
  status: "finished",
  discipline: "doubles",
  winner_side: "A",
  score_summary: "6:4 6:4",
  finished_at: new Date().toISOString(),
  players: [aPlayer("A", "Anna"), aPlayer("A", "lisa mayr"), aPlayer("B", "Max Huber"), aPlayer("B", "Ina")],
});

// One friendship was asked for by the account and the other by the friend.
await insert(
  "friendships",
  { requester_id: account, addressee_id: lisa, status: "accepted", created_at: "2025-01-01" },
  { requester_id: max, addressee_id: account, status: "accepted", created_at: "2025-01-01" },
);

// Faults outlast the test that set them, and one test saves the match with another result, so both
// are reset here.
beforeEach(async () => {
  server.faults.clear();
  await server.db.exec("delete from posts");
  await saveMatch(doubles);
});
afterAll(() => server.close());

/**
 * Reads the match from the store each time, so a test that saves a changed one posts the change.
 */
const post = async (content = SAID) =>
  posteErgebniskarte(fromLocalRow((await getMatch(doubles.id))!)!, content);

const rows = async (sql: string) => (await server.db.query<Record<string, unknown>>(sql)).rows;

test("a recorded match becomes a card with its statistics, the partner and what the author says", async () => {
  await appendEventRow(anEvent(doubles.id, 0));
  await appendEventRow(anEvent(doubles.id, 1));
  const id = await post();
  expect(await rows("select * from posts")).toMatchObject([
    {
      id,
      kind: "result",
      result_key: "match:match",
      opponent_name: "Max Huber / Ina",
      result_line: "6:4 6:4",
      won: true,
      match_id: null,
      caption: "@Lisa Mayr war gut",
      mentions: [{ i: 0, n: 10, p: lisa }],
      image_path: "anna/1.jpg",
      stats_snapshot: { v: 1, nameA: "Anna / lisa mayr", a: { pointsWon: 1 } },
    },
  ]);
  const members = await rows("select profile_id from post_side_members");
  // The query promises no order, so both sides are sorted.
  expect(members.map(({ profile_id }) => profile_id).sort()).toEqual([account, lisa].sort());
  expect(await rows("select profile_id from post_tags")).toEqual([{ profile_id: max }]);
});

test("posting again corrects the one card, shows it to everybody and keeps its picture", async () => {
  const id = await post();
  // Ages and hides the card behind the app's back; only posting again can then make it fresh and
  // visible.
  await server.db.exec("update posts set created_at = '2025-01-01', hidden_at = '2025-01-02'");
  await saveMatch({ ...doubles, score_summary: "4:6 4:6", winner_side: "B" });
  expect(await post(SILENT)).toBe(id);
  const [card, ...others] = await rows("select *, created_at > now() - interval '1 day' as fresh from posts");
  expect(others).toEqual([]);
  expect(card).toMatchObject({
    result_line: "4:6 4:6",
    won: false,
    caption: null,
    mentions: [],
    image_path: "anna/1.jpg",
    hidden_at: null,
    fresh: true,
  });
});

test("a card that could not be written is not reported as posted", async () => {
  await post();
  // The look-up for a stored card already fails, so writeCard gives up before it writes, and the
  // old caption must still be there.
  server.faults.set("posts", { status: 500 });
  expect(await post(SILENT)).toBeNull();
  server.faults.clear();
  expect(await rows("select caption from posts")).toEqual([{ caption: "@Lisa Mayr war gut" }]);
});

test("a match counts as not posted until it has a card", async () => {
  const keys = async () => (await ungepostete()).map(({ akteId }) => akteId);
  expect(await keys()).toEqual(["match"]);
  await post();
  expect(await gepostetSchluessel()).toEqual(new Set(["match:match"]));
  expect(await keys()).toEqual([]);
  // An unreadable list of cards has to fail, or the match would wrongly count as not posted.
  server.faults.set("posts", { status: 500 });
  await expect(keys()).rejects.toThrow();
});
