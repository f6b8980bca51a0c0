import { expect, test } from "vitest";
import type { MatchRow } from "@/store/types";
import { matchInput, play, someone } from "./test-match";
import { type Phone, phonesWithBackend } from "./test-phone";

const world = phonesWithBackend();

/** Two devices of one account, with a match that was begun on the phone and is known to both. */
async function twoDevices(points = 3) {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const match = await phone.app.createMatch(matchInput(account));
  await play(phone, match, points);
  await phone.app.pushAll();
  const tablet = await newDevice(email);
  return { email, phone, tablet, match, account };
}

async function newDevice(email: string): Promise<Phone> {
  const device = await world.phone(email);
  const account = await world.accountOf(email);
  await device.app.reconcileLocalData(account);
  await device.app.restoreLogs(account);
  return device;
}

const retire = ({ app }: Phone, match: MatchRow) =>
  app.appendValidated(match, () => ({ type: "retirement", retiree: "P2" }));

const change = ({ app }: Phone, { id }: MatchRow, fields: Partial<MatchRow>) =>
  app.updateMatch(id, (stored) => ({ ...stored, ...fields, synced: false }));

async function describeShot({ app }: Phone, match: MatchRow, point: number, value: "forehand" | "backhand") {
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
  await phone.app.pushAll();

  const both = { tournament: "Clubcup", itn_a: 5.2, location_name: "Wien", status: "retired", synced: true };
  for (const device of [phone, tablet, await newDevice(email)]) {
    expect(await device.app.getMatch(match.id)).toMatchObject(both);
    expect(await device.app.getEvents(match.id)).toHaveLength(7);
    expect(await device.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  }
  // A photo stays where it was taken.
  expect((await phone.app.getMatch(match.id))?.photo_uri).toBeUndefined();
  expect((await tablet.app.getMatch(match.id))?.photo_uri).toBe("tablet.jpg");
});

test("a match that is recorded on one device comes to the other without a new start", async () => {
  const { phone, tablet, account } = await twoDevices();
  const next = await phone.app.createMatch(matchInput(account));
  await play(phone, next, 2);
  await phone.app.pushAll();
  await tablet.app.pushAll();
  expect(await tablet.app.getMatch(next.id)).toMatchObject({ status: "live", synced: true });
  expect(await eventIds(tablet, next)).toEqual(await eventIds(phone, next));
});

test("a match that is discarded on one device leaves the other, unless it was recorded on there", async () => {
  const { email, phone, tablet, match, account } = await twoDevices();
  const goesOn = await phone.app.createMatch(matchInput(account));
  await phone.app.pushAll();
  await tablet.app.pushAll();

  await phone.app.discardMatch(match);
  await phone.app.discardMatch(goesOn);
  await phone.app.pushAll();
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
    expect(await device.app.getEvents(others[0]?.id ?? "")).toHaveLength(onTablet.length);
    expect(await device.app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  }
});

test("a damaged backup takes nothing from a device that has the match", async () => {
  const { phone, match } = await twoDevices();
  const damage = "payload = payload #- '{match,players}', updated_at = now()";
  await world.rows(`update match_backups set ${damage} where match_id = $1`, match.id);
  await phone.app.pushAll();
  expect(await phone.app.getMatch(match.id)).toMatchObject({ players: match.players, synced: true });
  await change(phone, match, { tournament: "Clubcup" });
  await phone.app.pushAll();
  const backup = "select payload->'match'->'players' as players from match_backups where match_id = $1";
  expect(await world.rows(backup, match.id)).toEqual([{ players: match.players }]);
});
