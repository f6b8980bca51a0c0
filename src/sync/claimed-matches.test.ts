/*
 * Runs several phones against one backend to check what follows when an account claims a guest in
 * a recorded match: the claimer gets a record of their own, seen from their side, which takes over
 * later corrections under certain conditions. The helpers build on each other: a person with a
 * phone and an account, a claim between two phones, and a finished match that is already claimed.
 * For a correction to arrive, the recorder has to push before the claimer does, so the order of
 * the pushAll calls is part of what each test says.
 */
import { expect, test } from "vitest";
import type { MatchEventBody } from "@/engine/types";
import { newId } from "@/platform/ids";
import type { NewMatchInput } from "@/store/match-service";
import type { MatchPlayerRow, MatchRow, Side } from "@/store/types";
import { end, matchInput, play, someone } from "./test-match";
import { type Phone, phonesWithBackend } from "./test-phone";

const world = phonesWithBackend();

/**
 * Each call makes a new player id, so two players of the same name are still two different
 * players. Tests that need the same guest in a second match pass on the player row instead.
 */
const player = (side: Side, display_name: string, is_guest = true): MatchPlayerRow => ({
  side,
  player_id: newId(),
  display_name,
  is_guest,
});
const ANNA = player("A", "Anna", false);

/** Somebody with a phone, who is known by this name. */
async function person(name: string) {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  await phone.app.backend.from("profiles").update({ display_name: name }).eq("id", account).throwOnError();
  // A name that is younger than a code proves nothing.
  await world.rows("update profiles set named_at = now() - interval '1 day' where id = $1", account);
  // The account id is returned too, because the tests use it as the recorder of a match and in
  // direct queries on the backend.
  return { phone, account };
}

/** Hands over all that was recorded of a guest with this name. */
async function claim(recorder: Phone, match: MatchRow, name: string, claimer: Phone) {
  // The recorder pushes first, so that the match is backed up before a code is made for one of its
  // players.
  await recorder.app.pushAll();
  // The guest is looked up in the row as passed in, not in the stored one. A name that the backend
  // has changed since is therefore still found under the old one.
  const guest = match.players.find(({ display_name }) => display_name === name);
  const code = await recorder.app.inviteFrom(match, guest?.player_id ?? "");
  const { data } = await claimer.app.backend.rpc("request_claim", { p_token: code }).throwOnError();
  expect(data).toEqual([{ status: "confirmed" }]);
  // Confirming the claim is not the last step: this push of the claimer comes before the tests
  // look for the new record on their phone.
  await claimer.app.pushAll();
}

/** A match of so many points that Anna has recorded and Berta has claimed, whose record of it is `own`. */
async function claimed(points: number) {
  // Here `match` is the row as it was created and `own` is Berta's row right after the claim.
  // Neither follows later changes, so tests read the current state from the phones again.
  const [anna, berta] = [await person("Anna"), await person("Berta")];
  const match = await anna.phone.app.createMatch(matchInput(anna.account));
  await play(anna.phone, match, points);
  await end(anna.phone, match);
  await claim(anna.phone, match, "Berta", berta.phone);
  const [own] = await berta.phone.app.listMatches();
  return { anna, berta, match, own: own! };
}

test("whoever claims a guest has the matches with their points, as records of their own", async () => {
  const anna = await person("Anna");
  const match = await anna.phone.app.createMatch(matchInput(anna.account));
  await play(anna.phone, match, 5);
  await end(anna.phone, match);
  // The photo and the free tournament text are set so that the test can show below that neither
  // gets into Berta's record.
  await anna.phone.app.updateMatch(match.id, (stored) => ({
    ...stored,
    photo_uri: "a.jpg",
    tournament: "?",
  }));
  const berta = await person("Berta");
  await claim(anna.phone, match, "Berta", berta.phone);

  const [own, ...more] = await berta.phone.app.listMatches();
  expect(more).toEqual([]);
  // The sides are not turned for Berta: the score still begins with side A, and only
  // `tracker_side` says that she is on the other one.
  expect(own).toMatchObject({ tracker_side: "B", winner_side: "A", score_summary: "6:0 6:0", synced: true });
  expect(own).not.toHaveProperty("photo_uri");
  expect(own).not.toHaveProperty("tournament");
  const log = await berta.phone.app.getEvents(own!.id);
  expect(log.map(({ event }) => event.type)).toEqual(
    (await anna.phone.app.getEvents(match.id)).map(({ event }) => event.type),
  );

  // The copied log must be one that can be continued. Its first entry comes before any point, so
  // `log[1]` is the first point, and the note refers to it by the id it has in Berta's log.
  const note = { type: "annotation", annotationKind: "wing", value: "backhand" } as const;
  await berta.phone.app.appendValidated(own!, () => ({ ...note, targetEventId: log[1]!.id }));
  expect(await berta.phone.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  const stored =
    "select p.display_name from match_players m join players p on p.id = player_id where match_id = $1";
  // Sorting by the name makes the order of the two rows certain. Both players must be there by
  // name in the backup of Berta's record, not just Berta herself.
  expect(await world.rows(`${stored} order by 1`, own!.id)).toMatchObject([
    { display_name: "Anna" },
    { display_name: "Berta" },
  ]);

  // Discarding goes one way: once both phones have pushed, Berta's list is empty, while Anna's
  // match is still there with its photo.
  await berta.phone.app.discardMatch(own!);
  await berta.phone.app.pushAll();
  await anna.phone.app.pushAll();
  expect(await berta.phone.app.listMatches()).toEqual([]);
  expect(await anna.phone.app.getMatch(match.id)).toMatchObject({ photo_uri: "a.jpg", synced: true });
});

test("the second player of a pair comes first in the own record, with the own shots", async () => {
  const anna = await person("Anna");
  const players = [ANNA, player("A", "Dora"), player("B", "Carl"), player("B", "Emil")];
  // The indexes count within a side: Anna, at 0, serves first for side A, and Emil, at 1, for side
  // B.
  const input = matchInput(anna.account, { players, discipline: "doubles", firstServers: { A: 0, B: 1 } });
  const match = await anna.phone.app.createMatch(input);
  const point = { type: "point_outcome", actorRole: "server", action: "ace", serveNumber: 1 } as const;
  const by = (body: MatchEventBody) => anna.phone.app.appendValidated(match, () => body);
  // The ace is first noted for Anna, at index 0, and the annotation after it gives it to Dora, at
  // index 1. So both places that hold a player index are put to the test.
  const annas = await by({ ...point, actor: "P1", actorPlayerRef: 0 });
  const target = { type: "annotation", targetEventId: annas?.id ?? "" } as const;
  await by({ ...target, annotationKind: "actor_player", value: 1 });
  await by({ ...target, annotationKind: "stroke", value: "slice" });
  await end(anna.phone, match);
  const dora = await person("Dora");
  await claim(anna.phone, match, "Dora", dora.phone);

  const [own] = await dora.phone.app.listMatches();
  expect(own?.players.map(({ display_name }) => display_name)).toEqual(["Dora", "Anna", "Carl", "Emil"]);
  // Dora moves from index 1 to 0 and Anna from 0 to 1, so Anna's first serve becomes A: 1. Side B
  // keeps its order, and with it B: 1.
  expect(own).toMatchObject({ tracker_side: "A", first_servers: { A: 1, B: 1 } });
  // The indexes are swapped in the log as well: the ace goes from 0 to 1 and the correction from 1
  // to 0, which still means Dora. The stroke is no index and stays, and both annotations point to
  // the ace in Dora's own log.
  const [, ace, whose, stroke] = (await dora.phone.app.getEvents(own!.id)).map(({ event }) => event);
  expect(ace).toMatchObject({ actorPlayerRef: 1 });
  expect(whose).toMatchObject({ targetEventId: ace?.id, value: 0 });
  expect(stroke).toMatchObject({ targetEventId: ace?.id, value: "slice" });
});

/**
 * A result entered as text, without a log. The score begins with side A, who wins here unless the
 * caller overrides `winnerSide` after spreading this.
 */
const typed = (scoreText: string, fields: Partial<NewMatchInput> = {}) => ({
  ...matchInput(null, fields),
  scoreText,
  winnerSide: "A" as const,
  retired: false,
});

test("whoever has claimed a typed doubles result can invite the next player to it", async () => {
  const [anna, dora, emil] = [await person("Anna"), await person("Dora"), await person("Emil")];
  const players = [ANNA, player("A", "Dora"), player("B", "Carl"), player("B", "Emil")];
  const match = await anna.phone.app.createQuickMatch(typed("6:1 6:1", { players, discipline: "doubles" }));
  await claim(anna.phone, match, "Dora", dora.phone);
  const [doras] = await dora.phone.app.listMatches();
  // The code comes from Dora's record, not from Anna's. Dora and Anna therefore keep the order
  // they have there, and only Emil moves ahead of Carl.
  await claim(dora.phone, doras!, "Emil", emil.phone);
  const [emils] = await emil.phone.app.listMatches();
  expect(emils?.players.map(({ display_name }) => display_name)).toEqual(["Dora", "Anna", "Emil", "Carl"]);
});

test("a match that several have recorded is claimed once", async () => {
  const [anna, carl, berta] = [await person("Anna"), await person("Carl"), await person("Berta")];
  const match = await anna.phone.app.createQuickMatch(typed("6:4 3:6 7:6(5)"));
  await anna.phone.app.createQuickMatch(typed("6:1 6:1"));
  // Carl only watched, so his recording has no side of its own. It also lacks the tiebreak number,
  // and must still count as the same match as Anna's.
  const fromTheStand = await carl.phone.app.createQuickMatch(typed("6:4 3:6 7:6", { trackerSide: null }));
  const players = [player("A", "Berta", false), player("B", "Anna")];
  // Berta's recording has the sides the other way round: 6:4 3:6 7:6 as Anna has it is 4:6 6:3 6:7
  // here, and the winner is on side B.
  await berta.phone.app.createQuickMatch({ ...typed("4:6 6:3 6:7", { players }), winnerSide: "B" });
  await berta.phone.app.pushAll();
  await claim(anna.phone, match, "Berta", berta.phone);
  await claim(carl.phone, fromTheStand, "Berta", berta.phone);
  // After this correction Anna's score no longer fits Berta's recording. The match must not turn
  // up as a further one because of that.
  const corrected = { score_summary: "6:4 3:6 7:5", synced: false };
  await anna.phone.app.updateMatch(match.id, (stored) => ({ ...stored, ...corrected }));
  for (const { phone } of [anna, berta]) await phone.app.pushAll();
  const results = (await berta.phone.app.listMatches()).map(({ score_summary }) => score_summary);
  expect(results.sort()).toEqual(["4:6 6:3 6:7", "6:1 6:1"]);
});

test("a match that is still on is handed over at its end, and only then", async () => {
  const anna = await person("Anna");
  const match = await anna.phone.app.createMatch(matchInput(anna.account));
  await play(anna.phone, match, 2);
  const berta = await person("Berta");
  // The claim itself is confirmed while the match is live, but the list stays empty until the
  // match has ended and both phones have pushed.
  await claim(anna.phone, match, "Berta", berta.phone);
  expect(await berta.phone.app.listMatches()).toEqual([]);
  // Another match of the two, which is typed in meanwhile.
  const other = await anna.phone.app.createQuickMatch(typed("6:1 6:1"));
  await claim(anna.phone, other, "Berta", berta.phone);
  await end(anna.phone, match);
  await anna.phone.app.pushAll();
  await berta.phone.app.pushAll();
  expect(await berta.phone.app.listMatches()).toMatchObject([
    { score_summary: "6:1 6:1" },
    { score_summary: "6:0 6:0", status: "finished", tracker_side: "B" },
  ]);
});

test("a match whose players got lost on the way is handed over once they have arrived", async () => {
  const [anna, berta] = [await person("Anna"), await person("Berta")];
  const match = await anna.phone.app.createQuickMatch(typed("6:1 6:1"));
  // Only the requests for the players of a match fail. The match itself can arrive, which leaves
  // it on the backend without them.
  anna.phone.connection = (address) => (address.includes("/match_players") ? "lost" : "works");
  await claim(anna.phone, match, "Berta", berta.phone);
  expect(await berta.phone.app.listMatches()).toEqual([]);
  anna.phone.connection = () => "works";
  // No match counts as pushed here, yet Berta has hers afterwards: the players are made up for
  // without the match being sent as a change again.
  expect(await anna.phone.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  await berta.phone.app.pushAll();
  expect(await berta.phone.app.listMatches()).toMatchObject([{ score_summary: "6:1 6:1" }]);
});

test("a stranger puts nothing into the account of whoever has claimed a guest", async () => {
  const [anna, berta, stranger] = [await person("Anna"), await person("Berta"), await person("Sven")];
  const match = await anna.phone.app.createMatch(matchInput(anna.account));
  await end(anna.phone, match);
  await claim(anna.phone, match, "Berta", berta.phone);

  const [, guest] = match.players;
  const { backend } = stranger.phone.app;
  // An empty answer without an error: Sven cannot even look up the guest's player row. The rest of
  // the test assumes that he knows the id all the same.
  const seen = await backend.from("players").select("id").eq("id", guest!.player_id).throwOnError();
  expect(seen.data).toEqual([]);
  const players = [player("A", "Sven", false), guest!];
  const invented = await stranger.phone.app.createMatch(matchInput(stranger.account, { players }));
  // Pushed once while live and once after its end, since a match is handed over at its end. Sven's
  // own backup succeeds both ways; what counts is that Berta still has one match.
  await stranger.phone.app.pushAll();
  await end(stranger.phone, invented);
  expect(await stranger.phone.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  await berta.phone.app.pushAll();
  expect(await berta.phone.app.listMatches()).toHaveLength(1);
});

test("a recorder whom the guest has blocked since puts nothing more into their account", async () => {
  const [anna, berta] = [await person("Anna"), await person("Berta")];
  const match = await anna.phone.app.createQuickMatch(typed("6:1 6:1"));
  await claim(anna.phone, match, "Berta", berta.phone);
  const block = { blocker_id: berta.account, blocked_id: anna.account };
  await berta.phone.app.backend.from("user_blocks").insert(block).throwOnError();

  const insult = { location_name: "Verliererclub", synced: false };
  await anna.phone.app.updateMatch(match.id, (stored) => ({ ...stored, ...insult }));
  // Reusing the player rows keeps the id of the guest whom Berta has claimed, so without the block
  // this match would be one for her account.
  await anna.phone.app.createQuickMatch(typed("6:0 6:0", { players: match.players }));
  // Both of Anna's changes are still backed up for herself. The block shows only on Berta's phone,
  // where neither the new place nor the new match arrives.
  expect(await anna.phone.app.pushAll()).toEqual({ pushed: 2, failed: 0 });
  await berta.phone.app.pushAll();
  const matches = await berta.phone.app.listMatches();
  expect(matches.map((own) => [own.score_summary, own.location_name])).toEqual([["6:1 6:1", undefined]]);
});

/**
 * Changes a match and sends it at once. Exactly one match may be waiting on that phone, or the
 * count does not fit; points played just before go along with the same push.
 */
async function correct({ phone }: { phone: Phone }, id: string, fields: Partial<MatchRow>): Promise<void> {
  await phone.app.updateMatch(id, (stored) => ({ ...stored, ...fields, synced: false }));
  expect(await phone.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
}

test("a claimed match follows its recorder's corrections until whoever claimed it changes it", async () => {
  const { anna, berta, match } = await claimed(2);
  // Whoever is called otherwise since is still the same recorder.
  await anna.phone.app.backend.from("profiles").update({ display_name: "Anni" }).eq("id", anna.account);
  // The match is taken up again before more points are played, and Berta pushes only after it has
  // ended anew.
  await correct(anna, match.id, { status: "live", winner_side: null });
  await play(anna.phone, match, 3);
  await correct(anna, match.id, { status: "finished", winner_side: "B", score_summary: "4:6 4:6" });
  await berta.phone.app.pushAll();
  const [own, ...more] = await berta.phone.app.listMatches();
  expect(more).toEqual([]);
  expect(own).toMatchObject({ winner_side: "B", score_summary: "4:6 4:6", synced: true });
  // One opening entry, the two points from before the claim and the three played since make six.
  expect(await berta.phone.app.getEvents(own!.id)).toHaveLength(6);

  // Berta's own change, though it is only the place, ends the following: Anna's next score stays
  // away from the whole record, not just from the field that Berta has changed.
  await correct(berta, own!.id, { location_name: "Graz" });
  await correct(anna, match.id, { status: "live" });
  await correct(anna, match.id, { status: "finished", score_summary: "6:0 6:0" });
  await berta.phone.app.pushAll();
  expect(await berta.phone.app.listMatches()).toMatchObject([
    { score_summary: "4:6 4:6", location_name: "Graz" },
  ]);
});

test("the card of a claimed match follows its recorder's corrections, also after a lost request", async () => {
  const { anna, berta, match, own } = await claimed(2);
  // The key holds the id of Berta's record, not of Anna's. The line is written from Berta's side,
  // so 6:0 6:0 for side A reads 0:6 0:6 here.
  const card = { result_key: `match:${own.id}`, caption: "Schade!", result_line: "0:6 0:6", won: false };
  await berta.phone.app.backend
    .from("posts")
    .insert({ author_id: berta.account, ...card })
    .throwOnError();

  await correct(anna, match.id, { winner_side: "B", score_summary: "4:6 4:6" });
  berta.phone.connection = (address) => (address.includes("/posts") ? "lost" : "works");
  // The lost request for the card counts as a failure, so that the next push tries again. After
  // that one, the match and the card both have the new result.
  expect(await berta.phone.app.pushAll()).toEqual({ pushed: 0, failed: 1 });
  berta.phone.connection = () => "works";
  expect(await berta.phone.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  expect(await berta.phone.app.getMatch(own.id)).toMatchObject({ score_summary: "4:6 4:6" });
  // From side B, 4:6 4:6 is 6:4 6:4 and a win. The caption is Berta's own text and stays, even
  // where it no longer suits the result.
  expect(await world.rows("select * from posts where author_id = $1", berta.account)).toMatchObject([
    { ...card, result_line: "6:4 6:4", won: true, stats_snapshot: { nameA: "Berta" } },
  ]);

  // What else is corrected is no news for the card.
  await correct(anna, match.id, { location_name: "Graz" });
  // The connection for cards is cut on purpose: a push that touched the card would count a
  // failure, so zero failures show that it was left alone.
  berta.phone.connection = (address) => (address.includes("/posts") ? "lost" : "works");
  expect(await berta.phone.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  expect(await berta.phone.app.getMatch(own.id)).toMatchObject({ location_name: "Graz", synced: true });
});

test.each(["points", "end"])(
  "whoever claimed a match and corrects its %s while its recorder does has it once",
  async (what) => {
    const { anna, berta, match, own } = await claimed(4);
    // Takes back the last tracked entry, plays so many points instead and ends the match again.
    // From four points, one new point gives four again, none gives three, and Anna's three give
    // six.
    const replay = async ({ phone }: typeof anna, row: MatchRow, points: number) => {
      await phone.app.appendValidated(row, (_, { tracking }) => ({
        type: "undo",
        targetEventId: tracking.at(-1)!.id,
      }));
      await play(phone, row, points);
      await end(phone, row);
    };
    await replay(berta, own, what === "points" ? 1 : 0);
    // In this case the logs differ in how they end: Berta's gets a retirement of side A after its
    // three points, where Anna's gets further points.
    if (what === "end")
      await berta.phone.app.appendValidated(own, () => ({ type: "retirement", retiree: "P1" }));
    // Read before the pushes, so that the comparison of ids below shows whether Anna's log has
    // replaced Berta's.
    const corrected = await berta.phone.app.getEvents(own.id);
    await replay(anna, match, 3);
    // Anna pushes first, so her correction is already on the backend when Berta sends her own.
    for (const { phone } of [anna, berta])
      expect(await phone.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
    expect(await berta.phone.app.listMatches()).toMatchObject([{ id: own.id, synced: true }]);
    expect((await berta.phone.app.getEvents(own.id)).map(({ id }) => id)).toEqual(
      corrected.map(({ id }) => id),
    );
  },
);

test("a claimed match can be discarded, also when its recorder has just corrected its points", async () => {
  const { anna, berta, match, own } = await claimed(2);
  await play(anna.phone, match, 1);
  await end(anna.phone, match);
  await anna.phone.app.pushAll();
  // Berta has not pushed since Anna's correction, so she discards the record in its older state.
  await berta.phone.app.discardMatch(own);
  // Berta pushes twice: first to send the deletion, then, after Anna's push, to see that the match
  // does not come back.
  for (const { phone } of [berta, anna, berta]) await phone.app.pushAll();
  expect(await berta.phone.app.listMatches()).toEqual([]);
});

test("an invite for somebody whose account is gone covers nobody else who has left", async () => {
  const [anna, berta, carla] = [await person("Anna"), await person("Berta"), await person("Carla")];
  const match = await anna.phone.app.createQuickMatch(typed("6:1 6:1"));
  const players = [ANNA, player("B", "Carla")];
  // A second guest in a second match: if the two were mixed up later, the 6:2 6:2 would turn up in
  // the wrong account.
  const other = await anna.phone.app.createQuickMatch(typed("6:2 6:2", { players }));
  await claim(anna.phone, match, "Berta", berta.phone);
  await claim(anna.phone, other, "Carla", carla.phone);
  for (const { account } of [berta, carla]) await world.rows("select delete_account($1)", account);

  // Their guests are called so by now.
  const next = await person("Spieler");
  // The new account bears the name that both guests now have, so the name alone would fit either.
  // The code is for Berta's place, and only that match may come.
  await claim(anna.phone, match, "Berta", next.phone);
  expect(await next.phone.app.listMatches()).toMatchObject([{ score_summary: "6:1 6:1" }]);
});
