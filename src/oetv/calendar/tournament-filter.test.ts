/*
 * Checks the rules that hide club-internal tournaments and mark new ones, first each rule by
 * itself and then the filter that joins them. The tables give the German wordings that the
 * patterns must tell apart.
 */
import { expect, it, test } from "vitest";
import type { OetvTournamentRow } from "@/federation/types";
import {
  filtereTurnierListe,
  gehoertZumEigenenClub,
  istClubTurnier,
  istNeuesTurnier,
  massenSpiegelungsTage,
} from "./tournament-filter";

// The admission text outweighs the name in both directions: "offen für alle" opens a
// Vereinsmeisterschaft, and "nur für Mitglieder" closes an open Stadtmeisterschaft. Where there is
// none, the name decides.
test.each([
  ["Vereinsmeisterschaft", "offen für alle", false],
  ["Offene Stadtmeisterschaft", "nur für Mitglieder", true],
  ["Herbstcup", "Mitglieder eines österreichischen Tennisvereins", false],
  ["Herbstcup", "Nur Mitglieder des TC Lindenhof", true],
  ["Herbstcup", "Mitglieder des TC Lindenhof; Nichtmitglieder zahlen mehr", false],
  ["Herbstcup", "Gemeindebürger", false],
  ["Klub-Meisterschaft", null, true],
  ["VM 2025", "", true],
  ["CMS Open", null, false],
  ["Offene Vereinsmeisterschaft", null, false],
  ["Herbstcup", null, false],
])("%s (%s) is for one club only: %s", (name, zulassung, expected) => {
  expect(istClubTurnier(name, zulassung)).toBe(expected);
});

// "TC Mödling" is compared as "modling" alone. For Bad Ischl, "bad" is found in Bad Aussee but
// "ischl" is not. "TC Au" has no word of three letters, so it matches nothing, not even Au.
test.each([
  ["TC Mödling", { location_city: "Modling" }, true],
  ["TC Mödling", { location_city: "Wien", host_name: "Sportverein Mödling" }, true],
  ["Tennisclub Bad Ischl", { host_name: "TC Bad Aussee" }, false],
  ["TC Au", { location_city: "Au" }, false],
  [null, { location_city: "Au" }, false],
])("the club %s plays at %o: %s", (club, place, expected) => {
  const row = { host_name: null, location_name: null, location_city: null, ...place };
  expect(gehoertZumEigenenClub(row, club)).toBe(expected);
});

const now = Date.parse("2025-05-10T12:00:00Z");

test("a tournament is new for seven days, unless the whole calendar was", () => {
  const isNew = (first_seen_at: string | null, days?: Set<string>) =>
    istNeuesTurnier({ first_seen_at }, days, now);
  // The window reaches back to 3 May, 12:00: an hour later is still new, exactly seven days is
  // not.
  expect(isNew("2025-05-03T13:00:00Z")).toBe(true);
  expect(isNew("2025-05-03T12:00:00Z")).toBe(false);
  expect(isNew("2025-05-09T12:00:00Z", new Set(["2025-05-09"]))).toBe(false);
  expect(isNew(null)).toBe(false);
});

// A quarter of 400 is 100, which 120 exceeds and 100 does not; 99 misses the minimum. Without a
// total, the 150 dated sightings count, and 120 is more than 37.5.
test.each([
  [120, 400, true],
  [100, 400, false],
  [99, 99, false],
  [120, null, true],
])("%i first sightings on one day of %s tournaments are a bulk import: %s", (n, total, expected) => {
  // The 30 sightings of the day before stay under the minimum, and the null belongs to no day.
  const times = [...Array(n).fill("2025-05-09T04:30:00Z"), ...Array(30).fill("2025-05-08T04:30:00Z"), null];
  expect(massenSpiegelungsTage(times, total)).toEqual(new Set(expected ? ["2025-05-09"] : []));
});

it("hides other clubs' tournaments, but none that the user watches", () => {
  const row = (tournament_id: string, name: string, first_seen_at: string | null = null) =>
    ({ tournament_id, name, first_seen_at }) as OetvTournamentRow;
  const rows = [
    row("b", "Vereinsmeisterschaft B", "2025-05-09T04:30:00Z"),
    row("open", "Herbstcup"),
    row("a", "Vereinsmeisterschaft A", "2025-05-09T04:30:00Z"),
  ];
  // Both club tournaments were first seen at the same time, so "a" differs from "b" just by being
  // watched.
  const ausnahmen = new Set(["a"]);
  const all = filtereTurnierListe(rows, { ausnahmen, jetzt: now });
  expect(all.sichtbar.map((r) => r.tournament_id)).toEqual(["open", "a"]);
  expect(all).toMatchObject({ newIds: new Set(["a"]), clubAusgeblendet: 1 });
  const onlyNew = filtereTurnierListe(rows, { ausnahmen, jetzt: now, isNewOnly: true });
  expect(onlyNew.sichtbar.map((r) => r.tournament_id)).toEqual(["a"]);
  // "open" is missing from this list because it is not new, and that does not add to the count of
  // hidden club tournaments.
  expect(onlyNew.clubAusgeblendet).toBe(1);
});
