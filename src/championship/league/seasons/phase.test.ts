/*
 * Checks the captain's phases and the sorting of seasons that they rest on, with small built
 * seasons and chosen days. `phaseOn` gives one `now` to both `zeitzonen` and `phaseErkennen`, and
 * its result goes on to `schrittZiel`, so the first table covers the way from rows to screen.
 * Later tests call the functions around it directly. The last ones share a club whose teams stand
 * at different points of their year.
 */
import { expect, test } from "vitest";
import type { MeetingRow, SeasonDate } from "../rows";
import { aMeeting } from "../strength/test-season";
import type { TeamRow } from "../teams";
import { lineupSeason, phaseErkennen, schrittZiel } from "./phase";
import { akteZustand, jeMannschaft, saisonsDerMannschaft, teamZones, zeitzonen } from "./zones";

/**
 * The cast lets a row carry only these fields. Federation and club number are the same for all
 * rows here, so that only name and season tell teams apart.
 */
const aTeam = (team_id: string, season_name: string, name = "Herren 1") =>
  ({ team_id, season_name, name, fed: "TTV", club_nr: "1" }) as TeamRow;

const OLD = aTeam("1", "Sommer 2025");
const NEW = aTeam("2", "Sommer 2026");
/**
 * A meeting at home for team "1" unless another id is given; the guests "9" have no row in these
 * tests.
 */
const on = (scheduled: string, home = "1", more: Partial<MeetingRow> = {}) =>
  aMeeting("1", home, "9", { scheduled, ...more });
/**
 * `tage` can stay 0, since `phaseErkennen` counts the days from `datum` and its own `now`.
 */
const deadline = (datum: string, art: SeasonDate["art"] = "meldeschluss"): SeasonDate => ({
  saison: "Sommer 2026",
  art,
  datum,
  tage: 0,
});

/**
 * The zones and the phase have to see the same moment, or a season could count as running in one
 * and as over in the other.
 */
const phaseOn = (
  day: string,
  teams: readonly TeamRow[],
  meetings: readonly MeetingRow[],
  dates: SeasonDate[] = [],
) => {
  const now = new Date(day);
  return phaseErkennen(teams, meetings, zeitzonen(teams, meetings, now), dates, now);
};

const SEASON = [on("2025-05-03T10:00:00"), on("2025-06-21T10:00:00")];

// The deadline rows sit on the limit: from 1 December to 12 January are 42 days, which is
// "meldung", and one day earlier it is still "raster". On 13 January the missed deadline gives
// "raster" although it is January, because a known deadline switches off the guess by month. With
// a late entry until 1 February, 19 days ahead, it is "meldung" again.
test.each([
  ["a meeting today", "2025-06-21T18:00:00", [OLD], SEASON, [], "spieltag", "/mm/live/[meetingId]"],
  [
    "the first one this afternoon",
    "2025-05-03T07:00:00",
    [OLD],
    SEASON,
    [],
    "spieltag",
    "/mm/live/[meetingId]",
  ],
  ["one ahead", "2025-05-04", [OLD], SEASON, [], "abwaegen", "/mm/begegnung/[meetingId]"],
  ["a season that is over", "2025-06-22", [OLD], SEASON, [], "raster", "/mm/kader/[teamId]"],
  ["January", "2026-01-10", [OLD], SEASON, [], "meldung", "/mm/meldung/[teamId]"],
  ["March", "2026-03-01", [OLD], SEASON, [], "raster", "/mm/kader/[teamId]"],
  ["42 days to go", "2025-12-01", [OLD], SEASON, [deadline("2026-01-12")], "meldung", "/mm/meldung/[teamId]"],
  ["43 days to go", "2025-11-30", [OLD], SEASON, [deadline("2026-01-12")], "raster", "/mm/kader/[teamId]"],
  [
    "a deadline missed",
    "2026-01-13",
    [OLD],
    SEASON,
    [deadline("2026-01-12")],
    "raster",
    "/mm/kader/[teamId]",
  ],
  [
    "a late entry",
    "2026-01-13",
    [OLD],
    SEASON,
    [deadline("2026-01-12"), deadline("2026-02-01", "nachmeldung")],
    "meldung",
    "/mm/meldung/[teamId]",
  ],
  ["a new season", "2026-02-20", [OLD, NEW], SEASON, [], "zusammenfuehren", "/mm/plan/[teamId]"],
  [
    "its first meeting known",
    "2026-02-20",
    [OLD, NEW],
    [...SEASON, on("2026-05-02T10:00:00", "2")],
    [],
    "zusammenfuehren",
    "/mm/matrix/[teamId]",
  ],
] as const)("%s: the captain's phase", (_, day, teams, meetings, dates, phase, pathname) => {
  const state = phaseOn(day, teams, meetings, [...dates]);
  // Only the pathname is compared; the route's params are left open.
  expect([state?.phase, state && schrittZiel(state)]).toMatchObject([phase, { pathname }]);
  // While matches are due the state names the season being played, in the other phases the one
  // being planned, even if it has no row yet.
  expect(state?.saison).toBe(phase === "spieltag" || phase === "abwaegen" ? "Sommer 2025" : "Sommer 2026");
});

test("a club's first season is planned, not called over, until it has dates", () => {
  // Without meetings the season of 2026 is still the planned one and has a row, hence
  // "zusammenfuehren". A year later the planned season is 2027, which has none.
  expect(phaseOn("2026-03-01", [NEW], [])).toMatchObject({ phase: "zusammenfuehren", saison: "Sommer 2026" });
  expect(phaseOn("2027-03-01", [NEW], [])).toMatchObject({ phase: "raster", saison: "Sommer 2027" });
});

test.each([
  ["2026-04-30", "Sommer 2026"],
  ["2026-05-03", "Sommer 2026"],
  // On the last match day it is still looked up who plays.
  ["2026-06-20T20:00:00", "Sommer 2026"],
  ["2026-06-21", "Sommer 2027"],
])("on %s a team plans its lineups of %s", (day, season) => {
  // The newer season runs from 2 May to 20 June 2026, so the days above lie before it, inside it,
  // on its last evening and just after it.
  const [teams, meetings] = [
    [OLD, NEW],
    [...SEASON, on("2026-05-02T10:00:00", "2"), on("2026-06-20T10:00:00", "2")],
  ];
  const now = new Date(day);
  expect(lineupSeason(teams, meetings, zeitzonen(teams, meetings, now), now)).toBe(season);
});

test("without a team there is no phase, and no step without an id", () => {
  expect(phaseOn("2026-01-01", [], [])).toBeNull();
  // The phase alone is no step: the first check has no team, the second has a team but no meeting
  // and falls back on the list of match days.
  const state = { phase: "spieltag", saison: null, teamId: null, begegnung: null, termin: null } as const;
  expect(schrittZiel(state)).toBeNull();
  expect(schrittZiel({ ...state, teamId: "1" })).toBe("/mm/spieltage");
});

test("seasons are past, running or coming, and the next one is planned before it exists", () => {
  const after = zeitzonen([OLD], SEASON, new Date("2025-06-22"));
  expect(after.archiv.map(({ saison }) => saison)).toEqual(["Sommer 2025"]);
  // The coming season is made up from the last one's name: it has no dates, and `angelegt` is
  // false because no row stands for it.
  expect(after.naechste).toEqual([{ saison: "Sommer 2026", von: null, bis: null, angelegt: false }]);
  expect(after.planungsSaison).toBe("Sommer 2026");
  expect(akteZustand("Sommer 2025", after)).toBe("vorbei");

  // With no meetings at all the year decides: in March 2026 the season of 2026 counts as running
  // and that of 2025 as past.
  const unplayed = zeitzonen([OLD, NEW], [], new Date("2026-03-01"));
  expect([akteZustand("Sommer 2026", unplayed), akteZustand("Sommer 2025", unplayed)]).toEqual([
    "laeuft",
    "vorbei",
  ]);
  // A name without a year cannot be moved on to a next season, so there is nothing to plan.
  expect(zeitzonen([aTeam("1", "Hallenrunde")], []).planungsSaison).toBeNull();
  expect(zeitzonen([], [])).toEqual({ laeuft: [], naechste: [], archiv: [], planungsSaison: null });
});

test("a team is known by its club and name through its summers, or winters", () => {
  const other = aTeam("3", "Sommer 2026", "Herren 2");
  const indoors = aTeam("4", "Winter 2026");
  const renamed = aTeam("5", "Sommer 2027", "Herren 1 (4er)");
  expect(jeMannschaft([NEW, OLD, other, indoors])).toEqual([NEW, other, indoors]);
  // In one season "Herren 1" and "Herren 1 (4er)" stand side by side, so they are two teams and
  // each keeps its newest row. In the last check no season has both names, and the suffix is taken
  // for a mere renaming.
  const small = aTeam("6", "Sommer 2026", "Herren 1 (4er)");
  expect(jeMannschaft([OLD, NEW, small, other, renamed])).toEqual([renamed, NEW, other]);
  expect(saisonsDerMannschaft([OLD, other, NEW, indoors, renamed], NEW)).toEqual([OLD, NEW, renamed]);
});

// A club whose first team has begun its summer of 2026 while others wait, pause or are new.
const CLUB = [
  ...[OLD, NEW, aTeam("3", "Sommer 2025", "Herren 2"), aTeam("4", "Sommer 2025", "Herren 3")],
  ...[aTeam("5", "Sommer 2026", "Herren 3"), aTeam("6", "Sommer 2026", "Damen 1"), aTeam("7", "Winter 2025")],
];
/**
 * Team "3" gets a copy of the season of 2025, team "2" plays from 2 May 2026, team "5" not before
 * 6 June. Teams "4" and "6" have no meetings.
 */
const CLUBS_MEETINGS = [
  ...[SEASON, SEASON.map((meeting) => ({ ...meeting, team_home_id: "3" }))].flat(),
  ...[on("2026-05-02T10:00:00", "2"), on("2026-06-20T10:00:00", "2"), on("2026-06-06T10:00:00", "5")],
  on("2025-01-11T10:00:00", "7"),
];

// On 10 May 2026 team "2" has begun and plans 2027, while "5" and "6" still have 2026 ahead of
// them. Team "3" has no row for 2026: in March it can still join that season, in May it plans 2027
// with the club. The winter team goes from 2025 to 2026, whatever the summers do.
test.each([
  ["has a season ahead", "2026-03-01", "2", "Sommer 2026", true],
  ["is in its season", "2026-05-10", "2", "Sommer 2027", false],
  ["begins later than the others", "2026-05-10", "5", "Sommer 2026", true],
  ["is new", "2026-05-10", "6", "Sommer 2026", true],
  ["has no row for the coming season yet", "2026-03-01", "3", "Sommer 2026", false],
  ["pauses a year", "2026-05-10", "3", "Sommer 2027", false],
  ["plays in winter", "2026-05-10", "7", "Winter 2026", false],
] as const)("a team that %s plans that season", (_, day, id, season, isCreated) => {
  const team = CLUB.find(({ team_id }) => team_id === id)!;
  const zones = teamZones(team, CLUB, CLUBS_MEETINGS, new Date(day));
  expect(zones.planungsSaison).toBe(season);
  // A season that is not among the coming ones would give undefined here, so even the false cases
  // prove that it is listed.
  expect(zones.naechste.find(({ saison }) => saison === season)?.angelegt).toBe(isCreated);
});

// 21 June is the day after team "2" played its last meeting of 2026.
test("a club plans the season after its newest, however many teams played before", () => {
  expect(zeitzonen(CLUB, CLUBS_MEETINGS, new Date("2026-06-21")).planungsSaison).toBe("Sommer 2027");
});
