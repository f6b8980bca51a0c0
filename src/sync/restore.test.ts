/*
 * Plays through restoring with several simulated phones that share one backend. A test usually
 * records on one phone, pushes, and then lets a second phone of the same account catch up and
 * compares the two. The push has to come before the second phone restores, as the backend is all
 * they have in common. Replacing a phone's `connection` function decides for each address whether
 * a request works or is lost, and `world.rows` changes or reads the database directly to set up
 * states the app would not produce itself.
 */
import { expect, test } from "vitest";
import { end, matchInput, play, someone } from "./test-match";
import { type Phone, phonesWithBackend } from "./test-phone";

/**
 * Shared by all tests here, so each takes its own addresses from `someone()` and the queries are
 * limited to an account or a match.
 */
const world = phonesWithBackend();

/** A device on which the account has just signed in. */
async function newDevice(email: string): Promise<Phone> {
  // The order matters: `reconcileLocalData` creates the matches, and `restoreLogs` can only fetch
  // logs for matches that are on the device.
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  await phone.app.reconcileLocalData(account);
  await phone.app.restoreLogs(account);
  return phone;
}

const idsOn = async ({ app }: Phone): Promise<Set<string>> => app.lokaleMatchIds();

test("a guest's matches belong to whoever signs in, and come back on a new device with their points", async () => {
  const email = someone();
  const phone = await world.phone();
  const match = await phone.app.createMatch(matchInput(null));
  await play(phone, match, 3);
  // The first event comes with the match itself, so the annotation is tied to the second, the
  // first one played.
  const [, point] = await phone.app.getEvents(match.id);
  const note = { annotationKind: "wing", value: "forehand", targetEventId: point?.id ?? "" } as const;
  await phone.app.appendValidated(match, () => ({ type: "annotation", ...note }));
  await phone.signIn(email);
  const account = await world.accountOf(email);
  // The sign-in alone adopts nothing. Adopting marks the match as not synced, which lets the
  // following push take it along.
  expect(await phone.app.uebernimmGastMatches(account)).toBe(1);
  await phone.app.pushAll();

  const other = await newDevice(email);
  expect(await other.app.getMatch(match.id)).toMatchObject({ tracker_profile_id: account, synced: true });
  expect(await other.app.getEvents(match.id)).toEqual(await phone.app.getEvents(match.id));
  // Restored matches count as synced, so the new device has nothing to send back.
  expect(await other.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
});

test("the points of restored matches follow, and until then no match passes for one without", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const [opened, edited, continued] = [
    await phone.app.createMatch(matchInput(account)),
    await phone.app.createMatch(matchInput(account)),
    await phone.app.createMatch(matchInput(account)),
  ];
  const matches = [opened, edited, continued];
  for (const match of matches) await play(phone, match, 3);
  await phone.app.pushAll();

  const other = await world.phone(email);
  const fetched: string[] = [];
  // Keeps only the requests that mention events, decoded so that ids can be looked for in them.
  const online = (address: string) => {
    if (address.includes("events")) fetched.push(decodeURIComponent(address));
    return "works" as const;
  };
  // `restoreLogs` is left out on purpose: the matches are here now and their logs are not.
  await other.app.reconcileLocalData(account);
  expect(await idsOn(other)).toEqual(new Set(matches.map(({ id }) => id)));
  // A match whose log is still to come must count as one with events, or it would pass for an
  // empty one.
  expect(await other.app.hatEvents(matches.map(({ id }) => id))).toEqual(await idsOn(other));

  other.connection = () => "lost";
  // Without a connection, reading the log and playing on both have to fail. An empty answer would
  // look like a match without points.
  await expect(other.app.getEvents(opened.id)).rejects.toThrow();
  await expect(play(other, opened, 1)).rejects.toThrow();
  // The match itself can be changed without its log. `synced: false` makes it the one match that
  // the push below tries and fails to send.
  await other.app.updateMatch(edited.id, (stored) => ({ ...stored, tournament: "Clubcup", synced: false }));
  expect(await other.app.restoreLogs(account)).toBe(false);
  expect(await other.app.pushAll()).toEqual({ pushed: 0, failed: 1 });

  other.connection = online;
  expect(await other.app.getEvents(opened.id)).toEqual(await phone.app.getEvents(opened.id));
  // Opening a match fetches its own log on demand, in a single request that does not name the
  // other matches.
  expect(fetched).toHaveLength(1);
  expect(fetched[0]).not.toContain(edited.id);
  // The edited match can go out now that its log is within reach. The four events checked at the
  // end, the first one and three points, show that its backup was not overwritten with an empty
  // log.
  expect(await other.app.pushAll()).toEqual({ pushed: 1, failed: 0 });

  // Meanwhile the third match has gone on where it was begun.
  await play(phone, continued, 2);
  await end(phone, continued);
  await phone.app.pushAll();
  expect(await other.app.restoreLogs(account)).toBe(true);
  // Fetching the log also brings the newer state of the match, here its end.
  expect(await other.app.getMatch(continued.id)).toMatchObject({ status: "finished", synced: true });

  // Offline again, so every log compared below has to come from the device's own store.
  other.connection = () => "lost";
  for (const { id } of matches) {
    expect(await other.app.getEvents(id)).toEqual(await phone.app.getEvents(id));
  }
  const last = await newDevice(email);
  expect(await last.app.getMatch(edited.id)).toMatchObject({ tournament: "Clubcup" });
  expect(await last.app.getEvents(edited.id)).toHaveLength(4);
});

test("a match that is deleted elsewhere before its points came leaves again", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const [kept, gone] = [
    await phone.app.createMatch(matchInput(account)),
    await phone.app.createMatch(matchInput(account)),
  ];
  await phone.app.pushAll();
  const other = await world.phone(email);
  await other.app.reconcileLocalData(account);
  // The other phone already has this match without its log. `restoreLogs` finds the log still
  // missing and the tombstone present, deletes the match and answers true, as nothing is left to
  // wait for.
  await phone.app.discardMatch(gone);
  await phone.app.pushAll();
  expect(await other.app.restoreLogs(account)).toBe(true);
  expect(await idsOn(other)).toEqual(new Set([kept.id]));
});

test("a damaged backup is left out alone, and one with a damaged log comes without it", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const match = await phone.app.createMatch(matchInput(account));
  await phone.app.pushAll();
  const { players: _players, ...withoutPlayers } = match;
  // In these the match record itself will do; only the players or the log are unusable. The checks
  // below refer to them by position.
  const usable = [
    { match: withoutPlayers, events: [] },
    { match, events: "none" },
    { match, events: [null] },
    { match, events: [{ id: "e", match_id: "another", seq: 0, occurred_at: "x", event: {} }] },
  ];
  // These hold no match that could be stored: none at all, one with a numeric id, or one without a
  // status.
  const damaged = [
    "text",
    {},
    { match: null },
    { match: { id: 7 } },
    { match: { ...match, status: null }, events: [] },
  ];
  const ids: string[] = [];
  for (const payload of [...usable, ...damaged]) {
    const id = crypto.randomUUID();
    ids.push(id);
    // Gives each copy the id of its own row. `entryFrom` drops a backup whose match id was not
    // asked for, so with the old id even the usable ones would be missing.
    const own = JSON.stringify(payload).replaceAll(match.id, id);
    await world.rows("insert into public.match_backups values ($1, $2, $3::jsonb, now())", id, account, own);
  }
  const other = await newDevice(email);
  // Of ten backups five arrive: the original and the four usable ones.
  expect(await idsOn(other)).toEqual(new Set([match.id, ...ids.slice(0, usable.length)]));
  expect((await other.app.getMatch(ids[0] ?? ""))?.players).toEqual([]);
  expect(await other.app.getEvents(match.id)).toHaveLength(1);
  // The log's only event names another match, so reading it throws instead of passing for an empty
  // log.
  await expect(other.app.getEvents(ids[3] ?? "")).rejects.toThrow("damaged log");
});

test("without a backup, a match comes back from its rows and gets a backup", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const full = await phone.app.createMatch(matchInput(account));
  // Tracked from side B, to show that the account's own name goes to the tracker's side and not
  // simply to the first.
  const bare = await phone.app.createMatch(matchInput(account, { trackerSide: "B" }));
  const live = await phone.app.createMatch(matchInput(account));
  await end(phone, full);
  await end(phone, bare);
  await phone.app.pushAll();
  // Leaves only the rows to restore from. The second match loses its participants as well, and the
  // blanks around the name check that it is trimmed.
  await world.rows("delete from public.match_backups where profile_id = $1", account);
  await world.rows("delete from public.match_players where match_id = $1", bare.id);
  await world.rows("update public.profiles set display_name = ' Anna ' where id = $1", account);

  const other = await newDevice(email);
  expect(await idsOn(other)).toEqual(new Set([full.id, bare.id]));
  // This match was never ended, so its status is not among those that are restored from rows.
  expect(await idsOn(other)).not.toContain(live.id);
  expect(await other.app.getMatch(full.id)).toMatchObject({
    status: "finished",
    score_summary: "6:0 6:0",
    tracker_profile_id: account,
    synced: true,
  });
  const names = (await other.app.getMatch(full.id))?.players.map((player) => player.display_name);
  // Participants are read in the order of their player ids, which says nothing about sides, hence
  // the sorting.
  expect(names?.sort()).toEqual(["Anna", "Berta"]);
  expect((await other.app.getMatch(bare.id))?.players).toMatchObject([
    { side: "A", display_name: "?", is_guest: true },
    { side: "B", display_name: "Anna", is_guest: false },
  ]);
  const backups = await world.rows("select payload from public.match_backups where profile_id = $1", account);
  // One each for the two restored matches, written by the restore itself. The running match has
  // none, as its phone has not pushed again yet.
  expect(backups).toHaveLength(2);

  // The phone that recorded the match still has its points.
  await phone.app.pushAll();
  const [kept] = await world.rows("select payload from public.match_backups where match_id = $1", full.id);
  // The backup made by the restore had an empty log and must not stand in the way of the phone
  // that holds the real one.
  expect(kept?.payload).toMatchObject({ match: { players: full.players }, events: [{ seq: 0 }] });
  await play(phone, full, 1);
  await phone.app.pushAll();
  const [backup] = await world.rows("select payload from public.match_backups where match_id = $1", full.id);
  // Points added later reach the backup too: one event before, two now.
  expect(backup?.payload).toMatchObject({ events: [{ seq: 0 }, { seq: 1 }] });
});

test("what another device has deleted stays deleted, though its rows are still there", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const match = await phone.app.createMatch(matchInput(account));
  await end(phone, match);
  await phone.app.pushAll();
  // Earlier versions of the app delete them one by one.
  await world.rows("insert into public.match_tombstones values ($1, $2)", account, match.id);
  expect(await idsOn(await newDevice(email))).toEqual(new Set());

  // With the tombstones out of reach nothing is brought back either.
  const other = await world.phone(email);
  // Only the tombstones fail. `grabsteineFuer` then throws instead of falling back on the local
  // ones, so neither backups nor rows create a match.
  other.connection = (address) => (address.includes("match_tombstones") ? "lost" : "works");
  expect(await other.app.restoreFromCloud(account)).toBe(false);
  expect(await idsOn(other)).toEqual(new Set());
});

test.each(["match_backups", "matches", "tournament_backups", "shared_tournament_members"])(
  "a restore that could not read %s says so, and the next one makes it complete",
  async (table) => {
    const email = someone();
    const phone = await world.phone(email);
    const account = await world.accountOf(email);
    const match = await phone.app.createMatch(matchInput(account));
    await phone.app.pushAll();

    const other = await world.phone(email);
    // The slash and the question mark limit the failure to requests for exactly this table.
    other.connection = (address) => (address.includes(`/${table}?`) ? "lost" : "works");
    // For the two tournament tables the matches do arrive, yet the answer is false, because it
    // covers tournaments and memberships as well.
    expect(await other.app.reconcileLocalData(account)).toBe(false);
    other.connection = () => "works";
    expect(await other.app.reconcileLocalData(account)).toBe(true);
    expect(await idsOn(other)).toEqual(new Set([match.id]));
  },
);

test("another account's match leaves the device only when all its points are backed up", async () => {
  const [anna, ben] = [someone(), someone()];
  const phone = await world.phone(anna);
  const match = await phone.app.createMatch(matchInput(await world.accountOf(anna)));
  await phone.app.pushAll();
  // Played after the push, so these two points exist on this phone alone.
  await play(phone, match, 2);
  await phone.app.backend.auth.signOut();
  await phone.signIn(ben);
  await phone.app.reconcileLocalData(await world.accountOf(ben));
  // The first event and the two points that were not backed up: clearing the match away now would
  // lose them.
  expect(await phone.app.getEvents(match.id)).toHaveLength(3);

  await phone.app.backend.auth.signOut();
  await phone.signIn(anna);
  // Once the owner has pushed, the backend holds everything, and the next reconciliation for the
  // other account may remove the match.
  await phone.app.pushAll();
  await phone.app.backend.auth.signOut();
  await phone.signIn(ben);
  await phone.app.reconcileLocalData(await world.accountOf(ben));
  expect(await idsOn(phone)).toEqual(new Set());
});

test("whoever comes back after somebody else waits for the matches anew", async () => {
  const [anna, ben] = [someone(), someone()];
  const phone = await world.phone();
  const { firstRestoreEnded } = await import("./first-restore");
  const steps: string[] = [];
  // The first account comes back in the third round, after the second one's reconciliation has
  // forgotten its earlier restore.
  for (const email of [anna, ben, anna]) {
    await phone.app.backend.auth.signOut();
    const account = await phone.signIn(email);
    const ended = firstRestoreEnded("matches").then(() => steps.push("ended"));
    // Lets waiting callbacks run first. A promise still settled from an earlier round would then
    // put "ended" before "restore" and fail the comparison.
    await new Promise((next) => setTimeout(next));
    steps.push("restore");
    await phone.app.reconcileLocalData(account);
    await ended;
  }
  expect(steps).toEqual(["restore", "ended", "restore", "ended", "restore", "ended"]);
});

test("after a lost connection it is known that matches are still to come", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const { firstRestoreEnded } = await import("./first-restore");
  phone.connection = () => "lost";
  await phone.app.reconcileLocalData(account);
  // The wait ends even though nothing could be read, and false tells that matches may still be
  // missing.
  expect(await firstRestoreEnded("matches")).toBe(false);
  phone.connection = () => "works";
  await phone.app.reconcileLocalData(account);
  // A later restore replaces the earlier answer.
  expect(await firstRestoreEnded("matches")).toBe(true);
});

test("own tournaments come back once, and never after they were deleted", async () => {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  // Two tournaments below carry this same shared id, as if one had been joined twice.
  const shared = { id: crypto.randomUUID(), role: "member" } as const;
  const cup = (name: string, fields = {}) => ({
    id: crypto.randomUUID(),
    name,
    status: "active" as const,
    events: [],
    owner_profile_id: account,
    created_at: new Date().toISOString(),
    synced: false,
    ...fields,
  });
  const kept = cup("Cup");
  const gone = cup("Old cup");
  for (const tournament of [kept, gone, cup("Shared", { shared }), cup("Shared again", { shared })]) {
    await phone.app.saveTournament(tournament);
  }
  await phone.app.pushAll();
  // A tournament with nothing but an id, which must be left out without holding up the others.
  const damaged = JSON.stringify({ tournament: { id: "x" } });
  await world.rows(
    "insert into public.tournament_backups values (gen_random_uuid(), $1, $2::jsonb, now())",
    account,
    damaged,
  );

  const other = await newDevice(email);
  // Four were saved; the two with the same shared id come back as one, and the damaged one not at
  // all.
  expect(await other.app.listTournaments()).toHaveLength(3);
  expect(await other.app.getTournament(kept.id)).toMatchObject({ name: "Cup", synced: true });

  // Deleted offline, so at first only this device knows of it.
  other.connection = () => "lost";
  await other.app.discardTournament(gone.id);
  other.connection = () => "works";
  // Asked before the deletion is pushed: the device's own record of it has to be enough to keep
  // the tournament from returning.
  expect(await other.app.followTournaments(account)).toBe(0);
  await other.app.pushAll();
  // After the push a device that never saw the deletion has to respect it too.
  expect(await (await newDevice(email)).app.getTournament(gone.id)).toBeNull();
});
