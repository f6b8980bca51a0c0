/*
 * Checks how matches and their event logs travel between two devices of one account through the
 * real backend. Most tests start from twoDevices, let the phone and the tablet drift apart, and
 * then push from each in a chosen order. Connection hooks lose an answer or slip in a step in the
 * middle of a push, which is how the races are made repeatable. The expected log lengths rest on
 * one rule: creating a match leaves one event, and each point, annotation or end adds another.
 */
import { expect, test } from "vitest";
import type { MatchRow } from "@/store/types";
import { matchInput, play, someone } from "./test-match";
import { type Phone, phonesWithBackend } from "./test-phone";

/**
 * The backend is shared by the whole file while the phones are thrown away after each test, so
 * twoDevices takes a new address to keep the accounts apart.
 */
const world = phonesWithBackend();

/** Two devices of one account, with a match that was begun on the phone and is known to both. */
async function twoDevices(points = 3) {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  // With the default of three points, both devices start from a log of four events: the one from
  // creating the match, and the points.
  const match = await phone.app.createMatch(matchInput(account));
  await play(phone, match, points);
  await phone.app.pushAll();
  const tablet = await newDevice(email);
  return { email, phone, tablet, match, account };
}

async function newDevice(email: string): Promise<Phone> {
  const device = await world.phone(email);
  // Looked up after the sign-in, because an address whose account was deleted gets a new account
  // with another id.
  const account = await world.accountOf(email);
  await device.app.reconcileLocalData(account);
  await device.app.restoreLogs(account);
  return device;
}

/**
 * P2 gives up, so side A wins, whatever the score.
 */
const retire = ({ app }: Phone, match: MatchRow) =>
  app.appendValidated(match, () => ({ type: "retirement", retiree: "P2" }));

/**
 * Edits the row and leaves the log alone. This matters where a match is discarded: points recorded
 * elsewhere can keep it, an edited field does not.
 */
const change = ({ app }: Phone, { id }: MatchRow, fields: Partial<MatchRow>) =>
  app.updateMatch(id, (stored) => ({ ...stored, ...fields, synced: false }));

async function describeShot({ app }: Phone, match: MatchRow, point: number, value: "forehand" | "backhand") {
  // Index 0 holds the event from creating the match, so point 1 is the first point played.
  const targetEventId = (await app.getEvents(match.id))[point]?.id ?? "";
  await app.appendValidated(match, () => ({
    type: "annotation",
    annotationKind: "wing",
    value,
    targetEventId,
  }));
}

const eventIds = async ({ app }: Phone, { id }: MatchRow) => (await app.getEvents(id)).map((row) => row.id);

test("what is corrected on one device reaches the other, and nothing is overwritten there", async () => {
  const { email, phone, tablet, match } = await twoDevices();
  await retire(phone, match);
  await phone.app.pushAll();
  await tablet.app.pushAll();
  expect(await tablet.app.getMatch(match.id)).toMatchObject({ status: "retired", winner_side: "A" });

  // The match is over on both, and each corrects something else before it hears of the other.
  await change(phone, match, { tournament: "Clubcup", itn_a: 5.2 });
  await describeShot(phone, match, 1, "forehand");
  await phone.app.pushAll();
  await change(tablet, match, { location_name: "Wien", photo_uri: "tablet.jpg" });
  await describeShot(tablet, match, 2, "backhand");
  await tablet.app.pushAll();
  // The phone pushed before the tablet had sent its correction, so it takes another push to fetch
  // that.
  await phone.app.pushAll();

  const both = { tournament: "Clubcup", itn_a: 5.2, location_name: "Wien", status: "retired", synced: true };
  for (const device of [phone, tablet, await newDevice(email)]) {
    expect(await device.app.getMatch(match.id)).toMatchObject(both);
    // One event from the start, three points, the retirement and one annotation from each device
    // make seven.
    expect(await device.app.getEvents(match.id)).toHaveLength(7);
    expect(await device.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  }
  // A photo stays where it was taken.
  expect((await phone.app.getMatch(match.id))?.photo_uri).toBeUndefined();
  expect((await tablet.app.getMatch(match.id))?.photo_uri).toBe("tablet.jpg");
});

test.each([0, -1, 1])(
  "a match that is recorded on one device comes to the other, with a clock %i days off",
  async (days) => {
    const { phone, tablet, account, match } = await twoDevices();
    // The two clocks are set off in opposite directions: with 1 the phone is a day ahead and the
    // tablet a day behind, so they are two days apart. What arrives must not depend on whose clock
    // is ahead.
    phone.clockOffset = days * 86_400_000;
    tablet.clockOffset = -days * 86_400_000;
    const next = await phone.app.createMatch(matchInput(account));
    await play(phone, next, 2);
    await phone.app.pushAll();
    await tablet.app.pushAll();
    expect(await tablet.app.getMatch(next.id)).toMatchObject({ status: "live", synced: true });
    expect(await eventIds(tablet, next)).toEqual(await eventIds(phone, next));

    await change(phone, match, { tournament: "Clubcup" });
    await phone.app.pushAll();
    await tablet.app.pushAll();
    expect(await tablet.app.getMatch(match.id)).toMatchObject({ tournament: "Clubcup" });
  },
);

test("a first server chosen while another device's first point arrives does not spoil that point", async () => {
  const { phone, tablet, match } = await twoDevices(0);
  await play(tablet, match, 1);
  await tablet.app.pushAll();
  let swap: Promise<unknown> | null = null;
  // The hook runs before the request goes out. The first request that asks for a payload therefore
  // waits until the first server has been changed, which puts the change in the middle of the
  // phone's push. Thanks to ??= it happens once, and later requests wait for the same promise.
  phone.connection = async (address) => {
    if (address.includes("payload")) {
      swap ??= change(phone, match, { first_server: "B" });
      await swap;
    }
    return "works" as const;
  };
  for (const device of [phone, phone, tablet]) await device.app.pushAll();
  // Without this check the test would pass unnoticed if no address contained "payload" and the
  // change never ran.
  expect(swap).not.toBeNull();
  for (const device of [phone, tablet]) {
    // The row is read again, since the one from the start may still name the old first server.
    // Three events are the start, the tablet's point and the one just played on this device.
    await play(device, (await device.app.getMatch(match.id))!, 1);
    expect(await device.app.getEvents(match.id)).toHaveLength(3);
  }
});

test("a match that is discarded on one device leaves the other, unless it was recorded on there", async () => {
  const { email, phone, tablet, match, account } = await twoDevices();
  const goesOn = await phone.app.createMatch(matchInput(account));
  await phone.app.pushAll();
  await tablet.app.pushAll();

  await phone.app.discardMatch(match);
  await phone.app.discardMatch(goesOn);
  await phone.app.pushAll();
  // The discarded match gets an edited field on the tablet, the other one gets two points. Only
  // the points count as recording on, so only goesOn survives, with its start and two points.
  await change(tablet, match, { tournament: "Clubcup" });
  await play(tablet, goesOn, 2);
  for (const _push of [1, 2]) await tablet.app.pushAll();
  expect(await tablet.app.lokaleMatchIds()).toEqual(new Set([goesOn.id]));
  const other = await newDevice(email);
  expect(await other.app.lokaleMatchIds()).toEqual(new Set([goesOn.id]));
  expect(await other.app.getEvents(goesOn.id)).toHaveLength(3);
  expect(await world.rows("select match_id from match_backups where match_id = $1", match.id)).toEqual([]);
});

test("of two recordings that went different ways the longer one stays, and the other is a match beside it", async () => {
  const { email, phone, tablet, match } = await twoDevices();
  await play(phone, match, 4);
  await play(tablet, match, 2);
  await retire(tablet, match);
  // The phone now has eight events and the tablet seven, with the first four in common. The
  // phone's log is the longer one and keeps the match id.
  const [onPhone, onTablet] = [await eventIds(phone, match), await eventIds(tablet, match)];
  expect(onPhone.slice(0, 4)).toEqual(onTablet.slice(0, 4));
  await phone.app.pushAll();
  // Nothing is exchanged under the finger of somebody who records.
  const leave = tablet.app.holdRecording(match.id, () => {});
  expect(await tablet.app.pushAll()).toEqual({ pushed: 0, failed: 1 });
  expect(await eventIds(tablet, match)).toEqual(onTablet);
  leave();
  await tablet.app.pushAll();
  await phone.app.pushAll();

  for (const device of [phone, tablet, await newDevice(email)]) {
    expect(await eventIds(device, match)).toEqual(onPhone);
    expect(await device.app.getMatch(match.id)).toMatchObject({ status: "live" });
    const others = (await device.app.listAllMatches()).filter(({ id }) => id !== match.id);
    expect(others).toMatchObject([{ status: "retired", players: match.players }]);
    // The tablet's whole log moves to the new match, including the four events that both
    // recordings share.
    expect(await device.app.getEvents(others[0]?.id ?? "")).toHaveLength(onTablet.length);
    expect(await device.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  }
});

/** Lets both devices hear of each other, and gives what each then holds. */
async function settle(...devices: Phone[]) {
  // Several rounds are needed, because what the last device sends in one round reaches the first
  // in the next, and a merge there may have to be sent back. The maps come in the order of the
  // devices given.
  for (const _round of [1, 2, 3]) for (const device of devices) await device.app.pushAll();
  return Promise.all(
    devices.map(async ({ app }) => {
      const matches = await app.listAllMatches();
      const logs = await app.getEventsVieler(matches.map(({ id }) => id));
      return new Map([...logs].map(([id, events]) => [id, events.map((row) => row.id)]));
    }),
  );
}

test.each([
  ["at the same score", 0, "retired", 1],
  ["at a score that the other has left behind", 2, "retired", 1],
  // An end that the longer recording has not come to is kept beside it.
  ["while the other goes on", 2, "live", 2],
  ["while the other is abandoned", 2, "aborted", 2],
])("a match that is ended on two devices counts once: %s", async (_, more, onPhoneThen, matches) => {
  // Both orders are tried, as the device that pushes second is the one that finds the other's log
  // in the backup.
  for (const tabletFirst of [false, true]) {
    const { phone, tablet, match } = await twoDevices();
    await play(phone, match, more);
    if (onPhoneThen === "retired") await retire(phone, match);
    if (onPhoneThen === "aborted") await phone.app.appendValidated(match, () => ({ type: "abandon" }));
    await retire(tablet, match);
    const onPhone = await eventIds(phone, match);
    const [one, other] = await settle(...(tabletFirst ? [tablet, phone] : [phone, tablet]));
    expect(other).toEqual(one);
    // With two more points the phone's log is the longer one, six or seven events against the
    // tablet's five, and must stay under the match's id. With none, both logs have five events,
    // and the test does not say which end is kept.
    if (more > 0) expect(one?.get(match.id)).toEqual(onPhone);
    const ended = (await phone.app.listAllMatches()).filter(({ status }) => status === "retired");
    expect([one?.size, ended.length]).toEqual([matches, 1]);
  }
});

test("a typed result has no points that could keep it", async () => {
  const { phone, tablet, match, account } = await twoDevices();
  const typed = { ...matchInput(account), winnerSide: "A", retired: true, scoreText: "3:1" } as const;
  const result = await phone.app.createQuickMatch(typed);
  await settle(phone, tablet);
  // The tablet changes a field after the result has reached it. A result without points is kept by
  // no such change, so the discard on the phone still removes it from both.
  await change(tablet, result, { tournament: "Clubcup" });
  await tablet.app.pushAll();
  await phone.app.discardMatch(result);
  for (const held of await settle(phone, tablet)) expect([...held.keys()]).toEqual([match.id]);
});

test("points that got no answer keep no match that was discarded with them", async () => {
  const { phone, tablet, match } = await twoDevices();
  await play(phone, match, 2);
  // The backend stores the phone's two points, but the phone goes on taking them for unsent.
  phone.connection = (address) => (address.includes("match_backups") ? "unanswered" : "works");
  await phone.app.pushAll();
  phone.connection = () => "works";
  await tablet.app.pushAll();
  // The tablet has seen all six events when it discards the match. The phone's seemingly unsent
  // points are therefore not new, and must not bring the match back.
  expect(await eventIds(tablet, match)).toHaveLength(6);
  await tablet.app.discardMatch(match);
  expect(await settle(tablet, phone)).toEqual([new Map(), new Map()]);
});

test("a match whose backup got no answer stays discarded, also while it is sent again", async () => {
  const { phone, tablet, account } = await twoDevices();
  const match = await phone.app.createMatch(matchInput(account));
  // This ending fits the insert of a new backup. An update or a read of one match carries a filter
  // in its address and is answered as usual.
  phone.connection = (address) =>
    address.endsWith("match_backups?select=updated_at") ? "unanswered" : "works";
  await phone.app.pushAll();
  await tablet.app.pushAll();
  phone.connection = async (address) => {
    const isSending = address.includes(`match_id=eq.${match.id}`);
    // While the phone sends the match again, the tablet discards it and pushes before that request
    // goes out. Afterwards the tablet no longer has the match, so the condition fails and the step
    // is not repeated.
    if (isSending && (await tablet.app.lokaleMatchIds()).has(match.id)) {
      await tablet.app.discardMatch(match);
      await tablet.app.pushAll();
    }
    return "works" as const;
  };
  await phone.app.pushAll();
  for (const held of await settle(phone, tablet)) expect(held.has(match.id)).toBe(false);
});

// Offline, the nine points are played after the discard, which the backend has not heard of.
// Online, they are played before it, but the phone does not know them. Either way the discard was
// made without them, and the match stays.
test.each(["offline", "online"])("a match discarded %s stays with points that came later", async (how) => {
  const { email, phone, tablet, match } = await twoDevices();
  if (how === "offline") phone.connection = () => "lost";
  else await play(tablet, match, 9);
  // Holding the recording keeps the tablet from exchanging this match, so its push below leaves
  // the points unsent until leave is called.
  const leave = tablet.app.holdRecording(match.id, () => {});
  await phone.app.discardMatch(match);
  if (how === "offline") await play(tablet, match, 9);
  else await phone.app.pushAll();
  await tablet.app.pushAll();
  await phone.app.pushAll();
  leave();
  phone.connection = () => "works";

  const [onPhone, onTablet] = await settle(phone, tablet);
  // One event from the start, the three points both knew and the nine later ones make thirteen.
  expect(onPhone?.get(match.id)).toHaveLength(13);
  expect(onTablet).toEqual(onPhone);
  // After a restart the phone has nothing but its stored data, so this shows that no leftover of
  // the discard removes the match again.
  await phone.restart();
  await phone.app.reconcileLocalData(await world.accountOf(email));
  expect(await phone.app.lokaleMatchIds()).toEqual(new Set([match.id]));

  // Known as it is now, it can be discarded.
  await phone.app.discardMatch(match);
  expect(await settle(phone, tablet)).toEqual([new Map(), new Map()]);
});

test("two recordings of equal length become two matches, whichever device comes first and whatever gets no answer", async () => {
  for (const unanswered of [0, 1, 2, 3]) {
    const { phone, tablet, match } = await twoDevices();
    for (const device of [phone, tablet]) await play(device, match, 2);
    await phone.app.pushAll();
    let writes = 0;
    // Counts the tablet's requests to the match backups, reads included, and leaves one
    // unanswered: the second with 0, the fifth with 3. The first is answered each time.
    tablet.connection = (address) =>
      address.includes("match_backups") && ++writes === unanswered + 2 ? "unanswered" : "works";
    await tablet.app.pushAll();
    tablet.connection = () => "works";
    // Somebody goes on in the match that was split off.
    await phone.app.pushAll();
    const beside = (await phone.app.listAllMatches()).find(({ id }) => id !== match.id);
    if (beside) await play(phone, beside, 1);

    const [onPhone, onTablet] = await settle(phone, tablet);
    expect(onTablet).toEqual(onPhone);
    // Both logs had six events. The one beside has seven if the phone knew it in time to play a
    // point in it, and otherwise still six.
    expect([...(onPhone?.values() ?? [])].map((log) => log.length).sort()).toEqual([6, beside ? 7 : 6]);
  }
});

test("a recording that was split off is no match of its own any more once it is the longer one", async () => {
  const { phone, tablet, match } = await twoDevices();
  await play(phone, match, 2);
  await play(tablet, match, 1);
  await phone.app.pushAll();
  const onTablet = await eventIds(tablet, match);
  // The shorter one is split off, and goes on before the tablet hears of it.
  let writes = 0;
  // The tablet's second conditional update is carried out without an answer, so it goes on
  // recording in the match as if nothing had been split off.
  tablet.connection = (address) =>
    address.includes("updated_at=eq") && ++writes === 2 ? "unanswered" : "works";
  await tablet.app.pushAll();
  await play(tablet, match, 3);
  tablet.connection = () => "works";

  const [phoneNow, tabletNow] = await settle(phone, tablet);
  expect(tabletNow).toEqual(phoneNow);
  expect(phoneNow?.get(match.id)?.slice(0, onTablet.length)).toEqual(onTablet);
  // The tablet's log has grown from five events to eight and takes the match back, while the
  // phone's six move beside it. A third entry would be the old split-off copy of five.
  expect([...(phoneNow?.values() ?? [])].map((log) => log.length).sort()).toEqual([6, 8]);
});

test("a damaged backup takes nothing from a device that has the match", async () => {
  const { phone, match } = await twoDevices();
  // Removes the players from the stored match. The new updated_at makes the row look changed, so
  // that the phone has a reason to read it.
  const damage = "payload = payload #- '{match,players}', updated_at = now()";
  await world.rows(`update match_backups set ${damage} where match_id = $1`, match.id);
  await phone.app.pushAll();
  expect(await phone.app.getMatch(match.id)).toMatchObject({ players: match.players, synced: true });
  await change(phone, match, { tournament: "Clubcup" });
  await phone.app.pushAll();
  const backup = "select payload->'match'->'players' as players from match_backups where match_id = $1";
  // The next change writes the phone's complete match over the damaged one, which brings the
  // players back.
  expect(await world.rows(backup, match.id)).toEqual([{ players: match.players }]);
});

test("the matches of an account that was deleted on another device stay, for whoever signs in next", async () => {
  const { email, tablet, match, account } = await twoDevices();
  const changeAccount = async (next: string) => {
    await tablet.app.backend.auth.signOut({ scope: "local" });
    // The sign-in comes first because its user id decides for whom the local data is reconciled,
    // and the push then runs under that account.
    await tablet.app.reconcileLocalData(await tablet.signIn(next));
    await tablet.app.pushAll();
  };
  tablet.connection = () => "lost";
  const unsent = await tablet.app.createMatch(matchInput(account));
  await play(tablet, unsent, 2);
  // Runs directly in the database, so the tablet is still signed in to an account that no longer
  // exists.
  await world.rows("select delete_account($1)", account);
  tablet.connection = () => "works";
  await tablet.app.pushAll();

  await changeAccount(email);
  for (const device of [tablet, await newDevice(email)]) {
    // The same address now has a new account. The fresh device finds both matches as well, which
    // shows that they were backed up again under it.
    expect(await device.app.lokaleMatchIds()).toEqual(new Set([match.id, unsent.id]));
    expect(await eventIds(device, match)).toHaveLength(4);
    expect(await eventIds(device, unsent)).toHaveLength(3);
  }

  // Somebody who has used the device since then does not get them.
  const again = await world.accountOf(email);
  // This point is not pushed before the account changes, so the match still holds something unsent
  // when somebody else signs in.
  await play(tablet, unsent, 1);
  await changeAccount(someone());
  await world.rows("select delete_account($1)", again);
  const { session } = (await tablet.app.backend.auth.getSession()).data;
  await tablet.app.reconcileLocalData(session?.user.id ?? "");
  // Only the match with the unsent point is left on the tablet. It still carries the id of the
  // deleted account and has not passed to the one now signed in.
  expect(await tablet.app.listAllMatches()).toMatchObject([{ id: unsent.id, tracker_profile_id: again }]);
});
