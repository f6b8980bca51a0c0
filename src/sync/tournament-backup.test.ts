/*
 * Checks that a tournament edited or discarded on two devices of one account ends up the same on
 * both. Each test starts from twoDevices, where a phone has backed up a cup and a tablet has
 * fetched it. Edits stay on a device until its pushAll, so the order of the pushes decides who has
 * to merge with whom. A fresh device or a last push then shows what the backend really holds.
 */
import { expect, test } from "vitest";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import { someone } from "./test-match";
import { type Phone, phonesWithBackend } from "./test-phone";

const world = phonesWithBackend();

const EVENT = "11111111-1111-4111-8111-111111111111";

async function twoDevices() {
  const email = someone();
  const phone = await world.phone(email);
  const account = await world.accountOf(email);
  const cup: Tournament = {
    id: crypto.randomUUID(),
    name: "Cup",
    status: "active",
    events: [
      {
        id: EVENT,
        label: "Singles",
        discipline: "singles",
        format: "knockout",
        rating_system: "itn",
        results: [aResult("R32")],
      },
    ],
    owner_profile_id: account,
    created_at: "2025-05-03T08:00:00.000Z",
    synced: false,
  };
  // The cup must be pushed before the tablet signs in, as the tablet gets it from the backup
  // alone.
  await phone.app.saveTournament(cup);
  await phone.app.pushAll();
  const tablet = await world.phone(email);
  await tablet.app.reconcileLocalData(account);
  return { email, account, phone, tablet, cup };
}

const aResult = (round: TournamentResult["round"], fields: Partial<TournamentResult> = {}) => ({
  id: crypto.randomUUID(),
  round,
  won: true,
  recorded_at: new Date().toISOString(),
  ...fields,
});

/**
 * Applies the same edit to each event of the tournament, and clears synced so that the next push
 * sends it.
 */
const change = (
  { app }: Phone,
  { id }: Tournament,
  how: (event: TournamentEvent) => Partial<TournamentEvent>,
) =>
  app.updateTournament(id, (stored) => ({
    ...stored,
    events: stored.events.map((event) => ({ ...event, ...how(event) })),
    synced: false,
  }));

const enter = (phone: Phone, cup: Tournament, result: TournamentResult) =>
  change(phone, cup, ({ results }) => ({ results: [...results, result] }));

test("two devices enter, take out and answer without a connection, and both have it all", async () => {
  const { account, email, phone, tablet, cup } = await twoDevices();
  await enter(phone, cup, aResult("R16"));
  await phone.app.updateTournament(cup.id, (stored) => ({ ...stored, name: "Clubcup", synced: false }));
  const slip = aResult("QF");
  await enter(tablet, cup, slip);
  // The backend stores the slip, but the tablet hears nothing and still knows the backup by its
  // old time. When the slip is taken out below, the removal must win over the copy already in the
  // backup.
  tablet.connection = () => "unanswered";
  await tablet.app.pushAll();
  tablet.connection = () => "works";
  await change(tablet, cup, ({ results }) => ({
    results: results.filter(({ round }) => round === "R32"),
    booked: true,
  }));
  // Both enter the same round: the later entry counts.
  await enter(phone, cup, aResult("SF", { won: false, recorded_at: "2025-05-04T08:00:00.000Z" }));
  await enter(tablet, cup, aResult("SF", { recorded_at: "2025-05-05T08:00:00.000Z" }));
  // The phone goes first and cannot have the tablet's entries yet, so it needs a second turn to
  // fetch them.
  for (const device of [phone, tablet, phone]) await device.app.pushAll();

  const other = await world.phone(email);
  await other.app.reconcileLocalData(account);
  for (const { app } of [phone, tablet, other]) {
    const stored = await app.getTournament(cup.id);
    expect(stored).toMatchObject({ name: "Clubcup", synced: true, events: [{ booked: true }] });
    const results = stored?.events[0]?.results.map(({ round, won }) => `${round}${won ? "+" : "-"}`);
    // QF was taken out again, and SF is won because the tablet's entry is a day later than the
    // phone's lost one.
    expect(results?.sort()).toEqual(["R16+", "R32+", "SF+"]);
    expect(await app.pushAll()).toEqual({ pushed: 0, failed: 0 });
  }
});

test.each(["online", "offline", "offline, before somebody else signed in"])(
  "a discarded tournament leaves the other device too (%s)",
  async (how) => {
    const { email, account, phone, tablet, cup } = await twoDevices();
    phone.connection = () => (how === "online" ? "works" : "lost");
    await phone.app.discardTournament(cup.id);
    phone.connection = () => "works";
    // Only the last case runs this loop: a stranger signs in and pushes, then the owner comes
    // back. The discard that could not be sent has to outlast that.
    for (const next of how.endsWith("signed in") ? [someone(), email] : []) {
      await phone.app.backend.auth.signOut({ scope: "local" });
      await phone.signIn(next);
      await phone.app.pushAll();
    }
    await phone.app.pushAll();
    // The tablet now has an unsent result in a cup that is already discarded, and this must not
    // bring it back.
    await enter(tablet, cup, aResult("R16"));
    for (const { app } of [tablet, phone, tablet]) {
      await app.pushAll();
      await app.reconcileLocalData(account);
      expect(await app.listTournaments()).toEqual([]);
    }
  },
);
