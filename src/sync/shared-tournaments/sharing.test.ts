/*
 * Plays the sharing of a tournament through with several phones against one backend: sharing,
 * joining by code, pushing and pulling rows, and leaving. Each member carries a phone, an account
 * and the functions under test. Results are first entered locally and reach the others only after
 * one side has pushed and the other has pulled, so the order of these calls matters in each test.
 * Failures are staged by replacing the phone's connection, and some tests look into the database
 * to see what really arrived.
 */
import { expect, test } from "vitest";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import { someone } from "../test-match";
import { type Phone, phonesWithBackend } from "../test-phone";

const world = phonesWithBackend();

type Member = { phone: Phone; account: string } & typeof import("./sharing") &
  typeof import("./shared-cache");

/**
 * Given an address, it signs the same person in on a further phone, which is how the tests get a
 * second device. The modules are imported once the phone exists.
 */
async function member(email = someone()): Promise<Member> {
  const phone = await world.phone(email);
  return {
    phone,
    account: await world.accountOf(email),
    ...(await import("./sharing")),
    ...(await import("./shared-cache")),
  };
}

const anEvent = (fields: Partial<TournamentEvent>): TournamentEvent => ({
  id: crypto.randomUUID(),
  label: "Singles",
  discipline: "singles",
  format: "knockout",
  rating_system: "itn",
  results: [],
  ...fields,
});

/**
 * Complete enough to be pushed: it has an id and a time. Tests blank or replace a field to get a
 * result that is held back.
 */
const aResult = (fields: Partial<TournamentResult> = {}): TournamentResult => ({
  id: crypto.randomUUID(),
  round: "QF",
  won: true,
  recorded_at: "2025-05-03T08:00:00.000Z",
  ...fields,
});

/** Anna's tournament, with a singles and a doubles event. */
async function ownCup(anna: Member): Promise<Tournament> {
  // The R16 result deliberately lacks id and time. Later tests find "Lea" among the shared rows,
  // so sharing must have completed it.
  const cup: Tournament = {
    id: crypto.randomUUID(),
    name: "Cup",
    status: "active",
    events: [
      anEvent({ results: [{ round: "R16", won: true, opponent: "Lea" }] }),
      anEvent({ label: "Doubles", discipline: "doubles" }),
    ],
    owner_profile_id: null,
    created_at: "2025-05-03T08:00:00.000Z",
    synced: false,
  };
  await anna.phone.app.saveTournament(cup);
  return cup;
}

/** Anna shares it, and Ben joins. */
async function sharedCup() {
  const anna = await member();
  const cup = await ownCup(anna);
  const shared = (await anna.shareTournament(cup)) as Tournament;
  // The code is then typed in lower case with blanks around it, so each test that starts here also
  // checks that joining accepts this.
  const code = (await anna.rotateInvite(shared)) ?? "";
  const ben = await member();
  const joined = (await ben.joinSharedTournament(` ${code.toLowerCase()} `)) as Tournament;
  return { anna, ben, shared, joined, code };
}

/**
 * Adds the result to the stored record, not to the object passed in, so several calls with the
 * same tournament add up. Nothing is sent yet.
 */
const enter = ({ phone }: Member, { id }: Tournament, eventId: string, result: TournamentResult) =>
  phone.app.updateTournament(id, (stored) => ({
    ...stored,
    events: stored.events.map((event) =>
      event.id === eventId ? { ...event, results: [...event.results, result] } : event,
    ),
    synced: false,
  })) as Promise<Tournament>;

test("members see each other's results, and each keeps the events that concern them", async () => {
  const { anna, ben, shared, joined, code } = await sharedCup();
  expect(shared.shared).toEqual({ id: expect.any(String), role: "owner" });
  // The singles event is Anna's own and does not reach Ben.
  expect(joined.events.map((event) => event.label)).toEqual(["Doubles"]);
  // Joining twice gives the same record and no second one.
  expect(await ben.joinSharedTournament(code)).toMatchObject({ id: joined.id });
  expect(await ben.joinSharedTournament("WRONG123")).toBeNull();

  const doubles = joined.events[0]?.id ?? "";
  // Three results, of which only the first may be sent: the second names Anna as its author, the
  // third has no time.
  await enter(ben, joined, doubles, aResult({ opponent: "Uma / Ida" }));
  await enter(ben, joined, doubles, aResult({ recorded_by: anna.account }));
  await enter(ben, joined, doubles, aResult({ recorded_at: undefined }));
  expect(await ben.pushAllSharedRows()).toEqual({ ok: 1, failed: 0 });
  const stored = await ben.phone.app.getTournament(joined.id);
  // The two held back stay on the device, unmarked.
  expect(stored?.events[0]?.results.map((result) => result.synced ?? false)).toEqual([true, false, false]);

  expect(await anna.pullShared(shared)).toBe("ok");
  const cache = await anna.getSharedCache(shared.id);
  // Anna's own row came with the sharing, Ben's with his push. Either of his held back results
  // would add an entry without an opponent here.
  expect(cache?.rows.map((row) => row.opponent).sort()).toEqual(["Lea", "Uma / Ida"]);
  expect(new Set(cache?.members.map((one) => one.profile_id))).toEqual(new Set([anna.account, ben.account]));
});

test("a tournament whose sharing got no answer is shared once, whether or not anybody tries again", async () => {
  const anna = await member();
  // One is shared again below, the other is left alone, so that both ways of recovering are seen.
  const cups = [await ownCup(anna), await ownCup(anna)] as const;
  const shares = async () =>
    (await anna.phone.app.listTournaments()).map(({ id, shared }) => [id, shared?.id, shared?.role]);
  // Who she is can still be asked.
  anna.phone.connection = (address) => (address.includes("/rpc/") ? "unanswered" : "works");
  // The calls fail for Anna, yet the backend has done its part, as the second cup shows at the
  // end.
  for (const cup of cups) await expect(anna.shareTournament(cup)).rejects.toBeTruthy();
  // On the device neither cup may count as shared before an answer has come.
  expect((await shares()).every(([, shared]) => shared === undefined)).toBe(true);
  anna.phone.connection = () => "works";

  await anna.shareTournament(cups[0]);
  // Zero, because no tournament had to be created: the second cup is already here and is only
  // linked to its sharing.
  expect(await anna.restoreSharedMemberships(anna.account)).toBe(0);
  // Sets make the order of the list irrelevant. A doubled tournament would still show, since equal
  // arrays remain separate entries.
  expect(new Set(await shares())).toEqual(new Set(cups.map(({ id }) => [id, id, "owner"])));
});

test("whoever plays along stays known when only they cannot be read", async () => {
  const { anna, shared } = await sharedCup();
  const members = async () => (await anna.getSharedCache(shared.id))?.members.length;
  // The first pull fills the cache with both members, which the second one has to fall back on.
  await anna.pullShared(shared);
  expect(await members()).toBe(2);
  // Only requests for the members get lost. The pull still succeeds and must not replace the known
  // members with an empty list.
  anna.phone.connection = (address) => (address.includes("_members") ? "lost" : "works");
  expect(await anna.pullShared(shared)).toBe("ok");
  expect(await members()).toBe(2);
});

test("a result whose confirmation was lost is written once", async () => {
  const { ben, joined } = await sharedCup();
  await enter(ben, joined, joined.events[0]?.id ?? "", aResult());
  // The row is written but Ben's phone does not learn of it, so the push counts as failed and the
  // result stays unsent.
  ben.phone.connection = () => "unanswered";
  expect(await ben.pushAllSharedRows()).toEqual({ ok: 0, failed: 1 });
  ben.phone.connection = () => "works";
  // Sends the same result under the same id, which has to pass as a success although the row
  // exists.
  expect(await ben.pushAllSharedRows()).toEqual({ ok: 1, failed: 0 });
  // Nothing is left to send, so neither count rises.
  expect(await ben.pushAllSharedRows()).toEqual({ ok: 0, failed: 0 });
  const rows = await world.rows(
    "select * from public.shared_tournament_results where recorded_by = $1",
    ben.account,
  );
  expect(rows).toHaveLength(1);
});

test("a result taken back offline goes with the next push", async () => {
  const { ben, joined } = await sharedCup();
  const result = aResult();
  const entered = await enter(ben, joined, joined.events[0]?.id ?? "", result);
  // Pushed and pulled first, so that the row is both in the backend and in the cache before it is
  // taken back.
  await ben.pushSharedRows(entered);
  await ben.pullShared(entered);
  ben.phone.connection = () => "lost";
  await ben.deleteSharedRow(entered, result.id ?? "");
  // The row leaves the cache at once, even without a connection, so it is no longer shown.
  expect((await ben.getSharedCache(joined.id))?.rows.map((row) => row.id)).not.toContain(result.id);
  ben.phone.connection = () => "works";
  // Carries out the deletion that had to wait while offline.
  await ben.phone.app.processPendingCloudDeletes();
  const rows = await world.rows("select * from public.shared_tournament_results where id = $1", result.id);
  expect(rows).toEqual([]);
});

test("the rounds of somebody who deletes their account stay in the others' tournament", async () => {
  const { anna, ben, shared, joined } = await sharedCup();
  await ben.pushSharedRows(
    await enter(ben, joined, joined.events[0]?.id ?? "", aResult({ opponent: "Uma" })),
  );
  // Done directly in the database, so Ben's phone takes no part in it.
  await world.rows("select delete_account($1)", ben.account);
  expect(await anna.pullShared(shared)).toBe("ok");
  const cache = await anna.getSharedCache(shared.id);
  expect(cache?.rows.map(({ opponent }) => opponent).sort()).toEqual(["Lea", "Uma"]);
  // Ben is gone from the members while his row remains. The array must match in length, so a
  // second member would fail here.
  expect(cache?.members).toMatchObject([{ profile_id: anna.account }]);
});

test("when the owner ends the sharing, every member keeps a record of their own", async () => {
  const { anna, ben, shared, joined } = await sharedCup();
  // Anna is the owner, so her leaving ends the sharing for Ben too.
  expect(await anna.leaveShared(shared)).toBe("ok");
  ben.phone.connection = () => "lost";
  // A lost connection must not be taken for the end of the sharing, or Ben's record would be cut
  // loose too early.
  expect(await ben.pullShared(joined)).toBe("offline");
  ben.phone.connection = () => "works";
  // Now the backend answers, and the record becomes Ben's own.
  expect(await ben.pullShared(joined)).toBe("detached");
  expect(await ben.phone.app.getTournament(joined.id)).toMatchObject({ shared: null, name: "Cup" });
});

test("after the sharing everybody keeps what was shown, and what is shared again is complete", async () => {
  const { anna, ben, shared, joined } = await sharedCup();
  const doubles = joined.events[0]?.id ?? "";
  // Takes hours of one digit only, as the zero before them is fixed.
  const at = (hour: number) => ({ recorded_at: `2025-05-03T0${hour}:00:00.000Z` });
  // Reads what a member would see of the doubles, as texts like "QF+Uma". Once the sharing has
  // ended, the stored record is returned without the cached rows, so the same texts then prove
  // that the results were saved into it.
  const shownTo = async ({ phone, getSharedCache, account }: Member, { id }: Tournament) => {
    const { effectiveTournament } = await import("./shared-results");
    const stored = (await phone.app.getTournament(id)) as Tournament;
    const { events } = effectiveTournament(stored, (await getSharedCache(id))?.rows ?? [], account);
    const event = events.find((one) => one.id === doubles);
    return event?.results.map(({ round, won, opponent }) => `${round}${won ? "+" : "-"}${opponent ?? ""}`);
  };

  // They remember one match otherwise, and settle it. Ben has a second phone.
  await enter(anna, shared, doubles, aResult({ ...at(1), round: "QF", won: false }));
  // Ben's win at two is newer than Anna's loss at one, so the quarter-final ends up as won against
  // Uma.
  await enter(ben, joined, doubles, aResult({ ...at(2), round: "QF", opponent: "Uma" }));
  await enter(anna, shared, doubles, aResult({ ...at(3), round: "R16" }));
  const [user] = await world.rows<{ email: string }>(
    "select email from auth.users where id = $1",
    ben.account,
  );
  // Has to come before the tablet is set up, which gets Ben's record from the backend.
  await ben.phone.app.pushAll();
  const tablet = await member(user?.email);
  // Brings the record onto the tablet under the same id. Without it the next line would have
  // nothing to add the result to.
  await tablet.phone.app.reconcileLocalData(ben.account);
  await enter(tablet, joined, doubles, aResult({ ...at(4), round: "SF" }));
  // Both must have pushed before Ben pulls, otherwise the R16 or the SF would be missing for him.
  for (const { phone } of [tablet, anna]) await phone.app.pushAll();
  await ben.pullShared(joined);
  // Ordered by round and not by time: the R16 was entered after the QF.
  const all = ["R16+", "QF+Uma", "SF+"];
  expect(await shownTo(ben, joined)).toEqual(all);

  expect(await anna.leaveShared(shared)).toBe("ok");
  expect(await ben.pullShared(joined)).toBe("detached");
  expect(await shownTo(anna, shared)).toEqual(all);
  // Ben's phone entered only the QF itself. The other two were taken over from the shared rows
  // when the sharing ended.
  expect(await shownTo(ben, joined)).toEqual(all);

  // Shares the stored record and not the older object, which lacks the results taken over at the
  // end.
  const again = (await anna.shareTournament((await anna.phone.app.getTournament(shared.id))!)) as Tournament;
  const eva = await member();
  const hers = await eva.joinSharedTournament((await anna.rotateInvite(again)) ?? "");
  // Eva entered nothing, so all she sees must have come with the second sharing.
  expect(await shownTo(eva, hers!)).toEqual(all);
  // Whoever joins again goes on with the record of the first time.
  expect(await ben.joinSharedTournament((await anna.rotateInvite(again)) ?? "")).toMatchObject({
    id: joined.id,
  });
  // His saved results and the newly shared rows cover the same rounds, and each must still appear
  // once.
  expect(await shownTo(ben, joined)).toEqual(all);
});

test("somebody else on the device cannot cut the owner's sharing", async () => {
  const { anna, shared } = await sharedCup();
  // The record stays on the phone while the account changes, so the next calls run for somebody
  // who is not a member.
  await anna.phone.app.backend.auth.signOut();
  await anna.phone.signIn(someone());
  const cup = (await anna.phone.app.getTournament(shared.id)) as Tournament;
  // Seeing nothing of the sharing is not proof that it ended, so the record is not detached.
  expect(await anna.pullShared(cup)).toBe("offline");
  expect(await anna.leaveShared(cup)).toBe("failed");
  // Neither call may have altered the stored record.
  expect(await anna.phone.app.getTournament(shared.id)).toEqual(cup);
});

test("a new device finds the shared tournaments, but not the deleted ones", async () => {
  const { anna, shared } = await sharedCup();
  // Without the backups the tablet can find the tournament only through the membership.
  await world.rows("delete from public.tournament_backups where profile_id = $1", anna.account);
  const [user] = await world.rows<{ email: string }>(
    "select email from auth.users where id = $1",
    anna.account,
  );
  const tablet = await member(user?.email);
  expect(await tablet.restoreSharedMemberships(anna.account)).toBe(1);
  // The second call finds the record already there and creates nothing.
  expect(await tablet.restoreSharedMemberships(anna.account)).toBe(0);
  const [copy] = await tablet.phone.app.listTournaments();
  // The two empty objects only demand that both events are there: the doubles for the team and the
  // singles, whose participant is Anna.
  expect(copy).toMatchObject({ shared: { id: shared.shared?.id, role: "owner" }, events: [{}, {}] });

  await tablet.phone.app.discardTournament(copy?.id ?? "");
  // The membership alone must not bring back what was deleted on purpose.
  expect(await tablet.restoreSharedMemberships(anna.account)).toBe(0);
});
