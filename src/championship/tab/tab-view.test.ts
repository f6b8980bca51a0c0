/*
 * Checks what the championship tab shows for a given set of teams, meetings and a fixed current
 * time. Each test builds rows with small helpers, sends them through `viewOf` and compares ids,
 * seasons or phases of the result. The cases cover the order of cards, the change between summer
 * and winter, the choice of club, and what is left when teams or meetings are lacking.
 */
import { expect, test } from "vitest";
import type { MeetingRow } from "../league/rows";
import { aMeeting } from "../league/strength/test-season";
import type { MyTeamRow } from "../league/teams";
import type { ChampionshipTabData } from "./load-tab";
import { tabView } from "./tab-view";

/**
 * Falls between the meetings of 9 May, which are over, and those of 30 May and 13 June, which are
 * ahead.
 */
const NOW = new Date("2026-05-20T12:00:00");
const [LAST, THIS, NEXT] = ["Sommer 2025", "Sommer 2026", "Sommer 2027"] as const;

/**
 * By default a team of this season in one and the same club, with the user neither on its list nor
 * its captain. `more` is spread last and so wins. The cast hides fields that are not set here:
 * code that reads another one gets undefined.
 */
const aTeam = (team_id: string, name: string, more: Partial<MyTeamRow> = {}) =>
  ({
    ...{ team_id, name, season_name: THIS, fed: "TTV", club_nr: "1", club_name: "TC Grün", group_id: "g" },
    ...{ auf_liste: false, ist_kapitaen: false, ...more },
  }) as MyTeamRow;

const PROFILE = { nu: "P1", name: "Jakob", geschlecht: "herren", geburtsjahr: 1990 } as const;

/**
 * Null for the meetings means that they are lacking, an empty array that there are none; the last
 * test depends on the difference. Standings are empty, so no card has a rank or points.
 */
function viewOf(teams: MyTeamRow[], meetings: MeetingRow[] | null, chosen: string | null = null, now = NOW) {
  const data: ChampionshipTabData = { teams, meetings, standings: [], dates: new Map(), profile: PROFILE };
  return tabView(data, chosen, now);
}
/**
 * The team is always at home against "99". Without a result the score is 0:0, not null.
 */
const on = (id: string, team: string, scheduled: string, result: [number, number] | [] = []) =>
  aMeeting(id, team, "99", { scheduled, matches_home: result[0] ?? 0, matches_guest: result[1] ?? 0 });

test("teams whose season runs come by their next meeting; the last season waits in the archive", () => {
  const teams = [
    aTeam("1", "Herren 1", { auf_liste: true }),
    aTeam("2", "Herren 1", { auf_liste: true, season_name: LAST }),
    aTeam("3", "Herren 2", { ist_kapitaen: true }),
    aTeam("4", "Damen 1", { ist_kapitaen: true }),
    aTeam("5", "Herren 3"),
  ];
  const view = viewOf(teams, [
    on("1", "2", "2025-05-10T10:00:00", [5, 4]),
    on("2", "1", "2026-05-09T10:00:00", [5, 4]),
    on("3", "1", "2026-06-13T10:00:00"),
    on("4", "3", "2026-05-09T10:00:00", [1, 8]),
    on("5", "3", "2026-05-30T10:00:00"),
  ]);
  // Team 3 plays next on 30 May and team 1 on 13 June, so the order is not that of the input. Team
  // 2 belongs to last season, team 5 has no tie to the user, and team 4 gets no card although its
  // captain flag is set.
  expect(view.cards.map(({ team }) => team.team_id)).toEqual(["3", "1"]);
  // The 5:4 at home is the one win in the form. `letzte` is null because a meeting is still ahead.
  expect(view.cards[1]).toMatchObject({ form: [true], letzte: null, zustand: "laeuft" });
  expect(view.archive.map(({ saison }) => saison)).toEqual([LAST]);
  expect(view.cockpits.map(({ team, lage }) => [team.name, lage.phase])).toEqual([["Herren 2", "abwaegen"]]);
  // "Herren 3" is not suggested, because the user already has a team.
  expect(view.possible).toEqual([]);
  // The user is on lists of 2025 and 2026 but on none for 2027, so the competition is open for
  // sign-up. The men's teams fall into one group.
  expect([view.planned, view.competitions.map(({ schluessel }) => schluessel)]).toEqual([
    NEXT,
    ["herren:ak"],
  ]);
});

test("when all is over, the last season's cards stay and leave the archive", () => {
  const teams = [
    aTeam("1", "Herren 1", { auf_liste: true, season_name: LAST }),
    aTeam("2", "Herren 1", { auf_liste: true, season_name: "Sommer 2024" }),
  ];
  // Both meetings are before `NOW`, and no team plays in 2026, so the cards fall back to the
  // latest season that is over.
  const view = viewOf(teams, [on("1", "1", "2025-05-10T10:00:00"), on("2", "2", "2024-05-10T10:00:00")]);
  expect(view.cards.map(({ team }) => team.team_id)).toEqual(["1"]);
  expect(view.archive.map(({ saison }) => saison)).toEqual(["Sommer 2024"]);
});

test("after the winter, those who play in summer still have their team and its next season", () => {
  const teams = [
    aTeam("1", "Herren 1", { auf_liste: true, ist_kapitaen: true, season_name: LAST }),
    aTeam("2", "Damen 1", { season_name: LAST }),
    aTeam("3", "Herren 50 1", { season_name: "Winter 2026" }),
  ];
  const meetings = [on("1", "1", "2025-05-10T10:00:00"), on("2", "3", "2026-01-10T10:00:00")];
  // The day of the winter's only meeting and a day well after it must give the same result.
  for (const day of ["2026-01-10", "2026-01-20"]) {
    const view = viewOf(teams, meetings, null, new Date(day));
    expect(view.cards.map(({ team }) => team.team_id)).toEqual(["1"]);
    // The team is last summer's, but the captain's work is already for the summer to come.
    expect(view.cockpits.map(({ lage }) => [lage.phase, lage.saison])).toEqual([["meldung", THIS]]);
    expect(view.planned).toBe(THIS);
    // The list of all teams shows the winter's.
    expect(view.archive.map(({ saison }) => saison)).toContain(LAST);
  }
});

test("a winter of years ago does not come back when the summer is over", () => {
  const teams = [
    aTeam("1", "Herren 1", { auf_liste: true, season_name: LAST }),
    aTeam("2", "Herren 1", { auf_liste: true, ist_kapitaen: true, season_name: "Winter 2022" }),
  ];
  const meetings = [on("1", "1", "2025-06-14T10:00:00"), on("2", "2", "2022-01-15T10:00:00")];
  // Only weeks after the summer's meeting, and with a captain's team in the old winter: it must
  // bring neither a card nor a cockpit.
  const view = viewOf(teams, meetings, null, new Date("2025-08-01"));
  expect([view.cards.map(({ team }) => team.team_id), view.cockpits]).toEqual([["1"], []]);
  expect(view.archive.map(({ saison }) => saison)).toEqual(["Winter 2022"]);
});

test("clubs of two federations may have the same number, and the user's own one comes first", () => {
  const teams = [
    aTeam("1", "Herren 1", { fed: "OÖTV", club_name: "TC Blau" }),
    aTeam("2", "Herren 1", { auf_liste: true }),
  ];
  // Both clubs have the number 1 and differ by federation only. The list keeps the order of the
  // teams; the user's own club comes first as the selection, not in this list.
  expect(viewOf(teams, []).clubs.map(({ name }) => name)).toEqual(["TC Blau", "TC Grün"]);
  expect(viewOf(teams, []).club?.name).toBe("TC Grün");
  expect(viewOf(teams, [], "OÖTV:1").club?.name).toBe("TC Blau");
  // A key that fits no club falls back to the user's own one.
  expect(viewOf(teams, [], "gone").club?.name).toBe("TC Grün");
});

test("who has no team sees each one to play for once", () => {
  const teams = [
    aTeam("1", "Herren 1"),
    aTeam("2", "Herren 1", { season_name: LAST }),
    aTeam("3", "Damen 1"),
  ];
  // Teams 1 and 2 are one team in two seasons, and the newer row stands for both. "Damen 1" is not
  // offered to this profile.
  expect(viewOf(teams, []).possible.map(({ team }) => team.team_id)).toEqual(["1"]);
});

test("without the meetings no captain is sent to work", () => {
  const teams = [aTeam("1", "Herren 1", { auf_liste: true, ist_kapitaen: true })];
  // An empty list still counts as loaded, so the captain keeps the cockpit; only null takes it
  // away.
  expect(viewOf(teams, []).cockpits).toHaveLength(1);
  expect(viewOf(teams, null).cockpits).toEqual([]);
});
