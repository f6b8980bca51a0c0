/*
 * Checks how joinEntries pairs portal registrations with published entries by name and date, and
 * how it separates what is over. The helpers build just the fields the join reads, and the clock
 * is fixed so that the split between current and past does not depend on the day of the run.
 */
import { expect, test } from "vitest";
import type { PlayerEntry } from "@/federation/oetv/entries";
import type { OetvRegistrationRow } from "@/federation/types";
import { joinEntries } from "./my-entries";

/**
 * Start and end are the same day unless a test needs more, so one date decides both the pairing
 * and whether it is over.
 */
const registration = (tournament: string | null, end_date = "2026-06-07") =>
  ({ request_nr: `${tournament}`, tournament, start_date: end_date, end_date }) as OetvRegistrationRow;
const entry = (tournament_id: string, name: string | null, competition = "Damen", start_date?: string) =>
  ({ tournament_id, competition, tournament: name === null ? null : { name, start_date } }) as PlayerEntry;

const join = (registrations: OetvRegistrationRow[], entries: PlayerEntry[]) =>
  joinEntries(registrations, entries, new Date("2026-06-01T12:00:00Z"));

// Case and outer spaces do not matter for the pairing. Entries without a start date are paired by
// name alone.
test("the portal's entries find their tournament by its name, the lists' others stand by themselves", () => {
  const { registrations, listed } = join(
    [registration(" Moosgrund OPEN "), registration("Rabensteg Open"), registration(null)],
    [
      entry("t1", "Moosgrund Open"),
      entry("t2", "Hall Open"),
      entry("t2", "Hall Open", "Mixed"),
      entry("t3", null),
    ],
  );
  expect(registrations.map(({ tournamentId }) => tournamentId)).toEqual(["t1", null, null]);
  // A nameless entry may be the one of the nameless registration.
  expect(listed.map(({ tournament_id, competition }) => `${tournament_id} ${competition}`)).toEqual([
    "t2 Damen",
    "t2 Mixed",
  ]);
});

test("last year's tournament of the same name is another one", () => {
  // The two Hall Opens are 364 days apart, beyond the three days allowed. For Weekly on 2 June,
  // the entry of 9 June is seven days off and that of 1 June only one, so the later list position
  // still wins.
  const { past, registrations, listed } = join(
    [registration("Hall Open", "2025-06-08"), registration("Weekly", "2026-06-02")],
    [
      entry("hall", "Hall Open", "Damen", "2026-06-07"),
      entry("next", "Weekly", "Damen", "2026-06-09"),
      entry("this", "Weekly", "Damen", "2026-06-01"),
    ],
  );
  expect([...past, ...registrations].map(({ tournamentId }) => tournamentId)).toEqual([null, "this"]);
  expect(listed.map(({ tournament_id }) => tournament_id)).toEqual(["hall", "next"]);
});

// With 1 June as today, a tournament ending that day is still current. The input runs from oldest
// to latest, because joinEntries reverses the past rows and does not sort them.
test("what is over stands apart, the latest first", () => {
  const rows = [
    registration("a", "2026-05-01"),
    registration("b", "2026-05-31"),
    registration("c", "2026-06-01"),
  ];
  const { registrations, past } = join(rows, []);
  expect(registrations.map(({ tournament }) => tournament)).toEqual(["c"]);
  expect(past.map(({ tournament }) => tournament)).toEqual(["b", "a"]);
});
