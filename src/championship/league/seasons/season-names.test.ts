/*
 * Checks how season names are moved by a year and shown, and which season counts as the running
 * one. The last two tests share three teams, one for each season.
 */
import { expect, test } from "vitest";
import { laufendeSaison, naechsteSaison, saisonAnzeige, vorigeSaison } from "./season-names";

// Only the last year moves, so "2025/2026" becomes "2025/2027". In "Sommer2025" the year is not a
// word of its own, and the name stays as it is.
test.each([
  ["Sommer 2026", "Sommer 2027", "Sommer 2025"],
  [" Winter 2025/2026 ", "Winter 2025/2027", "Winter 2025/2025"],
  ["Sommer2025", "Sommer2025", "Sommer2025"],
  [null, "", ""],
])("the seasons around %s", (season, next, last) => {
  expect([naechsteSaison(season), vorigeSaison(season)]).toEqual([next, last]);
});

test("a summer season is called championship", () => {
  expect(saisonAnzeige("Sommer 2026")).toEqual({ titel: "Meisterschaft 2026", verband: "Sommer 2026" });
  expect(saisonAnzeige("S 2026").titel).toBe("Meisterschaft 2026");
  expect(saisonAnzeige("Winter 2026")).toEqual({ titel: "Winter 2026", verband: null });
  expect(saisonAnzeige(" ")).toEqual({ titel: "", verband: null });
});

const TEAMS = [
  { team_id: "1", season_name: "Sommer 2025" },
  { team_id: "2", season_name: "Sommer 2026" },
  { team_id: "3", season_name: "Winter 2026" },
];
const meeting = (team_home_id: string, scheduled: string | null) => ({
  team_home_id,
  team_guest_id: "99",
  scheduled,
});
/**
 * "soon" is no date and must be skipped without spoiling the span of team "2", 2 May to 20 June
 * 2026.
 */
const MEETINGS = [
  meeting("1", "2025-05-03T10:00:00"),
  meeting("2", "2026-05-02T10:00:00"),
  meeting("2", "2026-06-20T10:00:00"),
  meeting("2", "soon"),
  meeting("3", "2026-11-07T10:00:00"),
];

// Between two seasons the next one counts, as on 24 December; after the last one, that one stays.
test.each([
  ["2026-06-01", "Sommer 2026"],
  // On its last day a season runs until midnight.
  ["2026-06-20T21:00:00", "Sommer 2026"],
  ["2026-06-21T00:00:01", "Winter 2026"],
  ["2025-12-24", "Sommer 2026"],
  ["2027-01-01", "Winter 2026"],
])("on %s the season is %s", (now, season) => {
  expect(laufendeSaison(TEAMS, MEETINGS, new Date(now))).toBe(season);
});

// Two names share the year 2026, and the tie goes to the one later in the alphabet.
test("without meetings the newest season counts", () => {
  expect(laufendeSaison(TEAMS)).toBe("Winter 2026");
  expect(laufendeSaison(TEAMS.slice(0, 1))).toBe("Sommer 2025");
  expect(laufendeSaison([])).toBeNull();
});
