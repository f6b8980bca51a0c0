/*
 * Plays matches on simulated devices, pushes them, and compares what the backend tables and the
 * devices hold afterwards. Several devices can share one account by signing in with the same
 * email, which is how the tests create stale copies, competing writes and restored logs. Failures
 * come in two ways: the backend can be told to answer a table with an error, and the connection
 * callback of a device sees the address of each request and can lose it or do something else
 * first. The counts from pushAll tell how many items went out, while the SQL queries show what
 * really arrived.
 */
import { expect, test } from "vitest";
import type { MatchPlayerRow, MatchRow } from "@/store/types";
import { end, matchInput, play, someone } from "./test-match";
import { type Connection, phonesWithBackend } from "./test-phone";

const world = phonesWithBackend();

/**
 * The backup is one row whose payload holds the match together with its events. Without a row the
 * answer is undefined, which a test below relies on for a match that must not go out.
 */
async function backupOf({ id }: MatchRow) {
  const [row] = await world.rows<{ payload: { match: MatchRow; events: { id: string }[] } }>(
    "select payload from public.match_backups where match_id = $1",
    id,
  );
  return row?.payload;
}

const statusOf = async ({ id }: MatchRow): Promise<unknown> =>
  (await world.rows("select status, end_reason from public.matches where id = $1", id))[0];

test("a match arrives whole, and is over in the backend only when its points are there", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const { app } = phone;
  const match = await app.createMatch(matchInput(null));
  await play(phone, match, 3);
  await end(phone, match);

  // The backup and the table rows are separate writes. With point_events failing, the backup still
  // gets through and the push counts as done, but the row in matches must stay live, or it would
  // show a finished match without its points.
  world.backend.faults.set("point_events", { on: "write", status: 500 });
  expect(await app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  expect(await statusOf(match)).toEqual({ status: "live", end_reason: null });
  // The match_start and three points make four events; ending the match adds none.
  expect((await backupOf(match))?.events).toHaveLength(4);

  world.backend.faults.clear();
  // The written backup has settled the match, so no match is open here in spite of the failed
  // rows. The next point opens it again, and that push also brings the status to finished.
  expect(await app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  await play(phone, match, 1);
  expect(await app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  expect(await statusOf(match)).toEqual({ status: "finished", end_reason: "completed" });
  // The match was created without an owner; the push enters the account that carried it out.
  expect(await app.getMatch(match.id)).toMatchObject({
    synced: true,
    tracker_profile_id: await world.accountOf(email),
  });
});

test("a point played while the backup is written goes out with the next push", async () => {
  const phone = await world.phone(someone());
  const { app } = phone;
  const match = await app.createMatch(matchInput(null));
  let late: Promise<unknown> | null = null;
  phone.connection = (address) => {
    // The callback runs for every request, but the assignment starts the extra point just once. It
    // is not awaited here, so the backup request goes on with the log that was read before.
    if (address.includes("match_backups")) late ??= play(phone, match, 1);
    return "works";
  };
  expect(await app.finalizeMatch(match)).toBe(true);
  // The point has to be stored before the checks, or the match might not yet be marked as open
  // again.
  await late;
  expect((await backupOf(match))?.events).toHaveLength(1);
  // The backup took the match_start alone. A match that changed in the meantime must not be marked
  // as synced, or the new point would stay on the phone.
  expect(await app.getMatch(match.id)).toMatchObject({ synced: false });

  expect(await app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  expect((await backupOf(match))?.events).toHaveLength(2);
  expect(await app.offeneMatchIds()).toEqual(new Set());
});

// The tablet copies the match after two points and then changes only the tournament name. Its push
// has to merge that name into the newer backup, not replace the backup with its own state.
test("a note on an older copy shortens no backup and no published statistics, and updates the copy", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const bindung = { oetv_tournament_id: "t3", oetv_match_key: "1|Finale" };
  const match = await phone.app.createMatch(matchInput(await world.accountOf(email), { bindung }));
  const published = () =>
    world.rows(
      "select payload->'stats' as stats from public.oetv_match_recordings where tournament_id = 't3'",
    );
  await play(phone, match, 2);
  await phone.app.pushAll();

  const tablet = await world.phone(email);
  await tablet.app.reconcileLocalData(await world.accountOf(email));
  await play(phone, match, 5);
  await end(phone, match);
  await phone.app.pushAll();
  // The first push published nothing because the match was still live. This is the recording of
  // the finished match, with seven points: four aces for one side and three for the other.
  const whole = await published();
  expect(whole).toMatchObject([{ stats: { a: { aces: 4 }, b: { aces: 3 } } }]);

  await tablet.app.updateMatch(match.id, (stored) => ({ ...stored, tournament: "Clubcup", synced: false }));
  expect(await tablet.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  // What gets published is built from the merged record that the backup returns, so the short log
  // of the tablet does not reach the statistics.
  expect(await published()).toEqual(whole);
  const backup = await backupOf(match);
  expect(backup?.match).toMatchObject({
    status: "finished",
    score_summary: "6:0 6:0",
    tournament: "Clubcup",
  });
  expect(backup?.events.map((event) => event.id)).toEqual(
    (await phone.app.getEvents(match.id)).map((event) => event.id),
  );
  // Two points, five more and the match_start make eight: the push has also brought the missing
  // points to the tablet.
  expect(await tablet.app.getEvents(match.id)).toHaveLength(8);
  expect(await tablet.app.getMatch(match.id)).toMatchObject({ status: "finished", synced: true });
});

test("points that another device recorded after a swap of the serve can be played on everywhere", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const match = await phone.app.createMatch(matchInput(account));
  await phone.app.pushAll();
  // Both devices know the match from before the swap, but just the first of them restores its log
  // at this stage. They stand for the two ways in which a device can later learn of the new first
  // server.
  const [tablet, withoutLog] = [await world.phone(email), await world.phone(email)];
  for (const { app } of [tablet, withoutLog]) await app.reconcileLocalData(account);
  await tablet.app.restoreLogs(account);

  const swap = (stored: MatchRow): MatchRow => ({ ...stored, first_server: "B", synced: false });
  // The points are played with the row that updateMatch returns, since the older match object
  // still has the serve as it was.
  await play(phone, (await phone.app.updateMatch(match.id, swap))!, 2);
  await phone.app.pushAll();

  // The tablet sends a change of its own that says nothing of the serve. The merge must keep B as
  // first server and also give it to the tablet, or the next point there would not fit the log.
  await tablet.app.updateMatch(match.id, (stored) => ({ ...stored, tournament: "Clubcup", synced: false }));
  await tablet.app.pushAll();
  await withoutLog.app.restoreLogs(account);
  // Nothing is pushed inside the loop, so each device adds one point to the same three events and
  // ends up with four.
  for (const device of [tablet, withoutLog, phone]) {
    await play(device, (await device.app.getMatch(match.id))!, 1);
    expect(await device.app.getEvents(match.id)).toHaveLength(4);
  }
  expect((await backupOf(match))?.match).toMatchObject({ first_server: "B", tournament: "Clubcup" });
});

test("a recording that was withdrawn from its draw match does not come back with a later change", async () => {
  const phone = await world.phone(someone());
  const bindung = { oetv_tournament_id: "t4", oetv_match_key: "1|Finale" };
  const match = await phone.app.createMatch(matchInput(null, { bindung }));
  const recordings = () =>
    world.rows("select score_summary from public.oetv_match_recordings where tournament_id = 't4'");
  const correct = (score_summary: string) =>
    phone.app.updateMatch(match.id, (stored) => ({ ...stored, score_summary, synced: false }));
  await end(phone, match);
  await phone.app.pushAll();
  // While the own recording is still at the draw match, a correction replaces it.
  await correct("6:1 6:0");
  await phone.app.pushAll();
  expect(await recordings()).toEqual([{ score_summary: "6:1 6:0" }]);

  // Deleting the row is what a withdrawal looks like to the next push: the match remembers that it
  // was published, yet no recording of this account is found. Publishing is then skipped, but the
  // backup still goes out and counts as pushed.
  await world.rows("delete from public.oetv_match_recordings where tournament_id = 't4'");
  await correct("6:1 6:1");
  expect(await phone.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  expect(await recordings()).toEqual([]);
});

// The author played on side B, so the card has to show the result from that side: 6:4 2:2 ret.
// turns into 4:6 2:2 ret., and a win for B turns into a win on the card.
test("a corrected result is corrected on its author's card too, and on nobody else's", async () => {
  const [email, other] = [someone(), someone()];
  const phone = await world.phone(email);
  const match = await phone.app.createMatch(matchInput(null, { trackerSide: "B" }));
  await play(phone, match, 3);
  await end(phone, match);
  await phone.app.pushAll();
  await world.phone(other);
  // Both cards carry the same result_key and differ in their author, so a correction that went by
  // the key alone would change the wrong one too.
  for (const author of [email, other]) {
    await world.rows(
      `insert into public.posts (author_id, result_key, caption, result_line, won, hidden_at, created_at)
        values ($1, $2, 'Schade!', '0:6 0:6', false, '2025-01-02', '2025-01-01')`,
      await world.accountOf(author),
      `match:${match.id}`,
    );
  }
  const [before] = await world.rows(
    "select * from public.posts where author_id = $1",
    await world.accountOf(other),
  );

  const tablet = await world.phone(email);
  await tablet.app.reconcileLocalData(await world.accountOf(email));
  await tablet.app.restoreLogs(await world.accountOf(email));
  for (const [device, score_summary] of [
    [phone, "6:4 2:1 ret."],
    [tablet, "6:4 2:2 ret."],
  ] as const) {
    const correction = { winner_side: "B", score_summary, synced: false } as const;
    await device.app.updateMatch(match.id, (stored) => ({ ...stored, ...correction }));
    // Losing just the requests for posts leaves the backup intact. The push counts as done, but
    // the match stays marked as unsynced, so that the card gets another try.
    device.connection = (address) => (address.includes("/posts") ? "lost" : "works");
    expect(await device.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  }
  phone.connection = () => "works";
  // The phone last entered 2:1, but the tablet has corrected the result to 2:2 since. The repeated
  // push must carry the newer result to the card and not bring back the older one; after that
  // nothing is left to send.
  expect(await phone.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  expect(await phone.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  // The two cards were inserted alike apart from id and author, so the remaining columns of the
  // untouched one show what the corrected card must keep, such as its caption and hidden_at.
  const { id: _id, author_id: _author, ...said } = before!;
  // False sorts before true, so the untouched card of the other account comes first.
  expect(await world.rows("select * from public.posts order by won")).toEqual([
    before,
    expect.objectContaining({
      ...said,
      result_line: "4:6 2:2 ret.",
      won: true,
      has_stats: true,
      stats_snapshot: expect.objectContaining({ nameA: "Berta" }),
    }),
  ]);

  // A card that cannot be corrected never makes the push of the match fail, whether the request is
  // lost or answered with an error.
  world.backend.faults.set("posts", { status: 500 });
  await phone.app.updateMatch(match.id, (stored) => ({ ...stored, score_summary: "6:4", synced: false }));
  expect(await phone.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
});

test("a running match follows the device on which it goes on, to its end", async () => {
  const email = someone();
  const [phone, tablet] = [await world.phone(email), await world.phone(email)];
  const account = await world.accountOf(email);
  const match = await phone.app.createMatch(matchInput(account));
  await play(phone, match, 2);
  await phone.app.pushAll();
  await tablet.app.reconcileLocalData(account);
  await tablet.app.restoreLogs(account);

  await play(phone, match, 2);
  await phone.app.pushAll();
  // The tablet has nothing to send, hence the zeros, but a push also fetches what other devices
  // have done: two points, two more and the match_start are five events.
  expect(await tablet.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  expect(await tablet.app.getEvents(match.id)).toHaveLength(5);

  await end(phone, match);
  await phone.app.pushAll();
  await tablet.app.pushAll();
  expect(await tablet.app.getMatch(match.id)).toMatchObject({ status: "finished", synced: true });
});

// The tablet adds three notes to a log of two events, while the phone has reached four. After the
// push the notes must follow the points of the phone, with none of either lost.
test("notes on an older copy join the points that another device has recorded since", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const match = await phone.app.createMatch(matchInput(await world.accountOf(email)));
  await play(phone, match, 1);
  await phone.app.pushAll();
  const tablet = await world.phone(email);
  await tablet.app.reconcileLocalData(await world.accountOf(email));
  const log = await tablet.app.getEvents(match.id);

  await play(phone, match, 2);
  await phone.app.pushAll();
  // The first entry is the match_start, so the second is the point that the notes refer to.
  const [, point] = log;
  for (const value of ["forehand", "backhand", "forehand"] as const) {
    const note = { annotationKind: "wing", value, targetEventId: point?.id ?? "" } as const;
    await tablet.app.appendValidated(match, () => ({ type: "annotation", ...note }));
  }
  const notes = (await tablet.app.getEvents(match.id)).slice(-3);
  await tablet.app.pushAll();
  // The notes get new numbers behind the four events of the phone, 4, 5 and 6. The number stands
  // both in the row and in the event inside it, and the two must agree.
  const joined = [...(await phone.app.getEvents(match.id)), ...notes].map(({ id }, seq) =>
    expect.objectContaining({ id, seq, event: expect.objectContaining({ seq }) }),
  );
  expect((await backupOf(match))?.events).toEqual(joined);
  expect(await tablet.app.getEvents(match.id)).toEqual(joined);
});

test("of two devices that push at once neither overwrites what it has not seen", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const match = await phone.app.createMatch(matchInput(await world.accountOf(email)));
  await phone.app.pushAll();
  const tablet = await world.phone(email);
  await tablet.app.reconcileLocalData(await world.accountOf(email));

  await play(phone, match, 2);
  await phone.app.pushAll();
  // This point is held back on purpose, so that the phone has something to push in the middle of
  // the push from the tablet.
  await play(phone, match, 1);
  await tablet.app.updateMatch(match.id, (stored) => ({ ...stored, tournament: "Clubcup", synced: false }));
  let writes = 0;
  // A backup is written on condition that its updated_at is still the one that was read. The first
  // write fails because the phone pushed earlier, the second because the phone pushes again just
  // before it.
  tablet.connection = async (address): Promise<Connection> => {
    // What the tablet knew is out of date; it has read the backup anew and is about to write it.
    if (address.includes("updated_at=eq") && ++writes === 2) await phone.app.pushAll();
    return "works";
  };
  // After two conflicts the tablet gives up and reports a failure, and the four events of the
  // phone remain. The change stays on the tablet, so the next push can merge it with the newer
  // backup.
  expect(await tablet.app.pushAll()).toEqual({ pushed: 0, failed: 1 });
  expect((await backupOf(match))?.events).toHaveLength(4);

  expect(await tablet.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  expect(await backupOf(match)).toMatchObject({ match: { tournament: "Clubcup" }, events: { length: 4 } });
});

// The owner is a random id that differs from the account. The match is passed over before anything
// is counted, so it shows up neither as pushed nor as failed.
test("somebody else's match stays where it is", async () => {
  const phone = await world.phone(someone());
  const match = await phone.app.createMatch(matchInput(crypto.randomUUID()));
  expect(await phone.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  expect(await phone.app.finalizeMatch(match)).toBe(false);
  expect(await backupOf(match)).toBeUndefined();
});

test("both partners of a restored doubles match keep an id of their own", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const player = (side: "A" | "B", display_name: string): MatchPlayerRow => ({
    side,
    player_id: crypto.randomUUID(),
    display_name,
    is_guest: false,
  });
  // The first player on side A is the account itself and gets the id of its existing player row.
  // The partner must not be given that id too, and the other three keep the ids they came with.
  const players = [player("A", "Ida"), player("A", "Eva"), player("B", "Uma"), player("B", "Lea")];
  const match = await phone.app.createMatch(
    matchInput(account, { players, discipline: "doubles", firstServers: { A: 0, B: 1 } }),
  );
  await phone.app.pushAll();

  const [self] = await world.rows<{ id: string }>(
    "select id from public.players where profile_id = $1",
    account,
  );
  const pushed = await world.rows("select player_id from public.match_players where match_id = $1", match.id);
  expect(new Set(pushed.map((row) => row.player_id))).toEqual(
    new Set([self?.id, ...players.slice(1).map((one) => one.player_id)]),
  );
  const [row] = await world.rows("select doubles_first_servers from public.matches where id = $1", match.id);
  // The first servers are entered as places within each side and stored as player ids: place 0 on
  // side A is the account, place 1 on side B is the fourth player.
  expect(row?.doubles_first_servers).toEqual({ A: self?.id, B: players[3]?.player_id });
});

test("an opponent who has an account is found by ÖTV number, once", async () => {
  const opponentEmail = someone();
  await world.phone(opponentEmail);
  const opponent = await world.accountOf(opponentEmail);
  await world.rows("update public.profiles set oetv_player_id = 'NU7' where id = $1", opponent);
  const [claimed] = await world.rows("select id from public.players where profile_id = $1", opponent);

  const phone = await world.phone(someone());
  const input = matchInput(null, { bindung: { oetv_tournament_id: "t1", oetv_match_key: "1|½ F" } });
  // Two opponents carry the same number on purpose. Just one may take over the id of the account
  // that was found; the other keeps its own, so the match does not list one player twice.
  const twin = { side: "B", is_guest: true, oetv_player_id: "NU7" } as const;
  input.players = [
    { side: "A", player_id: crypto.randomUUID(), display_name: "Anna", is_guest: false },
    { ...twin, player_id: crypto.randomUUID(), display_name: "Berta" },
    { ...twin, player_id: crypto.randomUUID(), display_name: "Berta" },
  ];
  const match = await phone.app.createMatch(input);
  await end(phone, match);
  await phone.app.pushAll();
  const pushed = await world.rows(
    "select player_id from public.match_players where match_id = $1 and side = 'B'",
    match.id,
  );
  expect(new Set(pushed.map((row) => row.player_id))).toEqual(
    new Set([claimed?.id, input.players[2]?.player_id]),
  );

  const [recording] = await world.rows(
    "select * from public.oetv_match_recordings where tournament_id = 't1'",
  );
  // The match key must arrive exactly as it was entered, with its separator and fraction sign,
  // since the recording is found by it.
  expect(recording).toMatchObject({
    match_key: "1|½ F",
    score_summary: "6:0 6:0",
    winner_side: "A",
    live: false,
  });
  expect(recording?.payload).toMatchObject({ match: { id: match.id }, stats: { v: 1, nameA: "Anna" } });
});

test("an own tournament that changes while it is backed up goes out again", async () => {
  const phone = await world.phone(someone());
  const { app } = phone;
  const id = crypto.randomUUID();
  const created_at = new Date().toISOString();
  await app.saveTournament({
    id,
    name: "Cup",
    status: "active",
    events: [],
    owner_profile_id: null,
    created_at,
    synced: false,
  });
  // The callback resets the connection first, so the rename happens once. It is started without
  // waiting, while the backup with the old name is on its way.
  phone.connection = (address) => {
    if (address.includes("tournament_backups")) {
      phone.connection = () => "works";
      void app.updateTournament(id, (stored) => ({ ...stored, name: "Clubcup", synced: false }));
    }
    return "works";
  };
  expect(await app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  // The first backup must not mark the renamed tournament as synced. The second push carries the
  // new name, and the third finds nothing left.
  expect(await app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  expect(await app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  const [row] = await world.rows(
    "select payload from public.tournament_backups where tournament_id = $1",
    id,
  );
  expect(row?.payload).toMatchObject({ tournament: { name: "Clubcup" } });
});

test("without a connection or an account nothing is tried", async () => {
  const phone = await world.phone();
  await phone.app.createMatch(matchInput(null));
  // Without an account the push returns its zeros before it looks for open matches, so the waiting
  // match does not count as failed.
  expect(await phone.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
});
