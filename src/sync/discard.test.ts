/*
 * Runs discards on simulated phones against a backend and compares what remains on each side. Most
 * tests start from one finished, pushed match, then discard it while the connection works, is
 * lost, hangs or changes accounts. discardMatch resolves once the device has let go of the match,
 * so the backend's state is checked after a further pushAll. Raw SQL reads the backend tables
 * directly, so the results do not depend on the app's own view of them.
 */
import { expect, test } from "vitest";
import { heuteLokal } from "@/i18n/formats";
import type { MatchRow } from "@/store/types";
import { end, matchInput, play, someone } from "./test-match";
import { type Connection, type Phone, phonesWithBackend } from "./test-phone";

const world = phonesWithBackend();

/**
 * Two points and the end give the match a log of three events. The row is read again after the
 * push, so that tests hand discardMatch what the device has stored by then, not the row from
 * before the first point.
 */
async function phoneWithMatch(): Promise<{ phone: Phone; account: string; match: MatchRow }> {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const match = await phone.app.createMatch(matchInput(account));
  await play(phone, match, 2);
  await end(phone, match);
  await phone.app.pushAll();
  return { phone, account, match: (await phone.app.getMatch(match.id)) ?? match };
}

/** Posts a result card and answers its id. */
async function card(account: string, fields: Record<string, unknown>): Promise<string> {
  const row = { id: crypto.randomUUID(), author_id: account, kind: "result", ...fields };
  const columns = Object.keys(row);
  // Numbers the placeholders by column: the three defaults plus two fields give $1 to $5.
  // Object.keys and Object.values run in the same order, so each value meets its column.
  const places = columns.map((_, index) => `$${index + 1}`);
  await world.rows(`insert into public.posts (${columns}) values (${places})`, ...Object.values(row));
  return row.id;
}

const cardsOf = async (account: string): Promise<unknown[]> =>
  (await world.rows("select id from public.posts where author_id = $1", account)).map((row) => row.id);

const marksOf = async (account: string): Promise<unknown[]> =>
  (await world.rows("select match_id from public.match_tombstones where profile_id = $1", account)).map(
    (row) => row.match_id,
  );

/**
 * Counts the match row and its backup together: 2 while both exist, 0 when both are gone. It has
 * to be union all, because a plain union would merge the two identical rows into one.
 */
async function leftInBackend({ id }: MatchRow): Promise<number> {
  const rows = await world.rows(
    `select 1 from public.matches where id = $1
     union all select 1 from public.match_backups where match_id = $1`,
    id,
  );
  return rows.length;
}

/** Discards a match and waits until the backend has heard of it, as every push does. */
async function discardEverywhere({ app }: Phone, match: MatchRow): Promise<void> {
  await app.discardMatch(match);
  await app.pushAll();
}

test("a match goes with its cards, and leaves its mark", async () => {
  const { phone, account, match } = await phoneWithMatch();
  await card(account, { match_id: match.id, result_key: "oetv:1" });
  // Found by its key alone, while the card before it carries another key and is found by match_id
  // alone. cardsOf asks for both.
  await card(account, { result_key: `match:${match.id}` });
  const other = await card(account, { result_key: "match:another" });
  await discardEverywhere(phone, match);

  expect(await cardsOf(account)).toEqual([other]);
  expect(await leftInBackend(match)).toBe(0);
  expect(await phone.app.getMatch(match.id)).toBeNull();
  expect(await phone.app.getEvents(match.id)).toEqual([]);
  const marks = await world.rows(
    "select match_id from public.match_tombstones where profile_id = $1",
    account,
  );
  expect(marks).toEqual([{ match_id: match.id }]);
});

test("a card that moved to the official result is known by day and opponent, if that is clear", async () => {
  const { phone, account, match: played } = await phoneWithMatch();
  // Half past midnight in Vienna.
  const match = { ...played, finished_at: "2025-05-02T22:30:00.000Z" };
  // In Vienna 22:30 UTC on 2 May is 00:30 on 3 May, hence this day. The name is split at the slash
  // and folded, and one part that equals an opponent is enough.
  const moved = { played_on: "2025-05-03", result_key: "oetv:7", opponent_name: "Uma / BERTA " };
  await card(account, moved);
  const strangers = [
    await card(account, { ...moved, result_key: "oetv:8", opponent_name: "Lea" }),
    await card(account, { ...moved, result_key: "match:another" }),
  ];
  await discardEverywhere(phone, match);
  expect(new Set(await cardsOf(account))).toEqual(new Set(strangers));

  // Two finished matches against the same opponent on one day. Once the first is discarded the
  // second is still on the device, so the card could belong to either and has to stay.
  const twins = [1, 2].map(() => phone.app.createMatch(matchInput(account)));
  const [first] = await Promise.all(twins.map(async (twin) => end(phone, await twin)));
  const unclear = await card(account, { ...moved, played_on: heuteLokal(), result_key: "oetv:9" });
  if (first) await discardEverywhere(phone, first);
  expect(await cardsOf(account)).toContain(unclear);
});

test.each<Connection>(["works", "lost"])(
  "what is published of a match at its draw match goes with it (%s)",
  async (connection) => {
    const phone = await world.phone(someone());
    const bindung = { oetv_tournament_id: "t1", oetv_match_key: "1|Finale" };
    const match = await phone.app.createMatch(matchInput(null, { bindung }));
    await end(phone, match);
    await phone.app.pushAll();
    // Reads the whole table, not just this match, so the final empty result also rules out a
    // recording left under another key.
    const published = () => world.rows("select 1 from public.oetv_match_recordings");
    expect(await published()).toHaveLength(1);
    phone.connection = () => connection;
    await phone.app.discardMatch((await phone.app.getMatch(match.id)) ?? match);
    await phone.app.pushAll();
    phone.connection = () => "works";
    await phone.app.pushAll();
    expect(await published()).toEqual([]);
  },
);

test("nobody waits for the backend, not even for a push of the match that hangs", async () => {
  const { phone, match } = await phoneWithMatch();
  await play(phone, match, 1);
  let answer = (_connection: Connection) => {};
  // The executor runs at once, so answer is the real resolve before any request is made. Until it
  // is called, every request of the phone hangs on this one promise.
  const silence = new Promise<Connection>((resolve) => {
    answer = resolve;
  });
  phone.connection = () => silence;
  const push = phone.app.pushAll();
  await phone.app.discardMatch(match);
  expect(await phone.app.getMatch(match.id)).toBeNull();

  answer("works");
  await push;
  await phone.app.pushAll();
  expect(await leftInBackend(match)).toBe(0);
  // The push that hung finishes after the local deletion and must not bring the match back to the
  // device.
  expect(await phone.app.lokaleMatchIds()).toEqual(new Set());
});

test("without a connection the match is gone here, and with the next push everywhere", async () => {
  const { phone, account, match } = await phoneWithMatch();
  await card(account, { match_id: match.id, result_key: `match:${match.id}` });
  phone.connection = () => "lost";
  await phone.app.discardMatch(match);
  expect(await phone.app.getMatch(match.id)).toBeNull();
  expect(await leftInBackend(match)).toBe(2);

  phone.connection = () => "works";
  await phone.app.pushAll();
  expect(await leftInBackend(match)).toBe(0);
  // The stored discard holds the match id and log but no cards, so on this later push they have to
  // go with the match in the backend.
  expect(await cardsOf(account)).toEqual([]);
  const marks = await world.rows(
    "select match_id from public.match_tombstones where profile_id = $1",
    account,
  );
  expect(marks).toEqual([{ match_id: match.id }]);
});

test("what an account has discarded without a connection goes with its own next push, whoever signs in before", async () => {
  const { phone, account, match } = await phoneWithMatch();
  await card(account, { result_key: `match:${match.id}` });
  // Only requests for the marks get through, so the deletion itself stays unfinished.
  phone.connection = (address) => (address.includes("match_tombstones") ? "works" : "lost");
  await phone.app.discardMatch(match);
  await phone.app.pushAll();
  phone.connection = () => "works";
  const [owner] = await world.rows<{ email: string }>("select email from auth.users where id = $1", account);
  // A stranger signs in first. The waiting discard carries the owner's profile_id, so sendDiscards
  // passes over it until the owner is back.
  for (const next of [someone(), owner?.email ?? ""]) {
    await phone.app.backend.auth.signOut();
    await phone.app.processPendingCloudDeletes();
    await phone.signIn(next);
    await phone.app.pushAll();
  }
  expect(await cardsOf(account)).toEqual([]);
  expect(await leftInBackend(match)).toBe(0);
});

test("a deletion during which the account signs out is finished when it is back", async () => {
  const { phone, account, match } = await phoneWithMatch();
  const [owner] = await world.rows<{ email: string }>("select email from auth.users where id = $1", account);
  let leaving: Promise<unknown> | null = null;
  phone.connection = async (address): Promise<Connection> => {
    if (address.includes("/posts")) {
      // Signs out once, at the first request for cards; later ones wait for the same promise.
      // sendDiscard then finds the account gone and throws before forgetDiscard, which keeps the
      // discard for the next push.
      leaving ??= phone.app.backend.auth.signOut();
      await leaving;
    }
    return "works";
  };
  await phone.app.discardMatch(match);
  // discardMatch does not wait for its backend work, so the test has to wait until the sign-out
  // has begun.
  await expect.poll(() => leaving).not.toBeNull();
  await phone.app.pushAll();
  await phone.signIn(owner?.email ?? "");
  await phone.app.pushAll();
  expect(await leftInBackend(match)).toBe(0);
});

test("a push that is under way writes nothing after the deletion", async () => {
  const { phone, match } = await phoneWithMatch();
  await play(phone, match, 1);
  await Promise.all([phone.app.pushAll(), phone.app.discardMatch(match), phone.app.finalizeMatch(match)]);
  await phone.app.pushAll();
  expect(await leftInBackend(match)).toBe(0);
  expect(await phone.app.lokaleMatchIds()).toEqual(new Set());
});

test("a deletion that the end of the app cut off is finished at the next start, or has not happened", async () => {
  // Cuts the app off after 0, 5, 10 and so on steps, until a discard gets through whole. Each
  // round uses a new match.
  for (let steps = 0, isOff = true; isOff; steps += 5) {
    const { phone, account, match } = await phoneWithMatch();
    phone.stepsLeft = steps;
    await discardEverywhere(phone, match).catch(() => {});
    isOff = phone.isOff;
    // Lifts the limit, so that the recovery is not cut off as well.
    phone.stepsLeft = Number.POSITIVE_INFINITY;
    if (isOff) await phone.restart();
    await phone.app.reconcileLocalData(account);
    await phone.app.pushAll();
    const isHere = (await phone.app.getMatch(match.id)) !== null;
    // Nothing in between is allowed: either both backend rows, no mark and three events, or no
    // rows, one mark and no events.
    expect(await leftInBackend(match)).toBe(isHere ? 2 : 0);
    expect(await marksOf(account)).toEqual(isHere ? [] : [match.id]);
    expect(await phone.app.getEvents(match.id)).toHaveLength(isHere ? 3 : 0);
  }
});

test("a guest's match is discarded without a request", async () => {
  const phone = await world.phone();
  const match = await phone.app.createMatch(matchInput(null));
  let requests = 0;
  // Without an account discardMatch builds no discard and skips the backend, so the counter has to
  // stay at 0.
  phone.connection = () => {
    requests += 1;
    return "lost";
  };
  await phone.app.discardMatch(match);
  expect([requests, await phone.app.getMatch(match.id)]).toEqual([0, null]);
});
