/*
 * Runs the league's queries against a test backend and feeds the rows they return to the pure
 * helpers of `meeting-view`. The data are set up once and shared: three teams in group "g", three
 * meetings, two boards and one long list of players. The tests only read them, so their order does
 * not matter.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { ausSicht, formReihe, naechsteBegegnung, ownSideOf } from "./meeting-view";
import type { MeetingRow } from "./rows";

let app: Awaited<ReturnType<typeof startSignedIn>>;
let league: typeof import("./meetings") & typeof import("./teams");

beforeAll(async () => {
  app = await startSignedIn();
  // Imported here and not at the top, so that these modules are first evaluated after
  // `startSignedIn` is done.
  league = { ...(await import("./meetings")), ...(await import("./teams")) };
  const team = (team_id: string, club_nr: string) => ({
    team_id,
    fed: "TTV",
    club_nr,
    name: "Herren 1",
    group_id: "g",
  });
  await app.insert("mm_teams", team("1", "a"), team("2", "b"), team("3", "c"));
  const meeting = (
    meeting_id: string,
    home: string,
    guest: string,
    scheduled: string | null,
    result = [0, 0],
  ) => ({
    meeting_id,
    group_id: "g",
    team_home_id: home,
    team_guest_id: guest,
    home: `Team ${home}`,
    guest: `Team ${guest}`,
    scheduled,
    matches_home: result[0],
    matches_guest: result[1],
  });
  // Put in against the order of dates, so the order expected below has to come from the query.
  // Only m1 has a result, and m3 has no date.
  await app.insert(
    "mm_meetings",
    meeting("m3", "3", "1", null),
    meeting("m2", "2", "1", "2026-05-09 08:00+00"),
    meeting("m1", "1", "2", "2026-05-02 08:00+00", [4, 5]),
  );
  await app.insert("mm_matches", { meeting_id: "m1", match_no: 2 }, { meeting_id: "m1", match_no: 1 });
  // The ranks run from 1 to 1100, so the last one shows that the end of the list was reached.
  const players = Array.from({ length: 1100 }, (_, n) => ({ team_id: "1", player_id: `P${n}`, rank: n + 1 }));
  await app.insert("mm_team_players", ...players);
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await app.server.close();
});

const ids = (rows: readonly MeetingRow[]) => rows.map(({ meeting_id }) => meeting_id);

test("meetings come in the order of their dates, and once for both teams", async () => {
  expect(ids(await league.spielplan("1"))).toEqual(["m1", "m2", "m3"]);
  // The second "1" collapses, "" and "x" are no team numbers, and m1 and m2 belong to both teams
  // yet come once. Dates do not order this result, hence the sort by id.
  expect(ids(await league.spielplanMehrere(["1", "2", "1", "", "x"])).sort()).toEqual(["m1", "m2", "m3"]);
  expect(await league.spielplanMehrere(["x"])).toEqual([]);
  expect((await league.matchesDerMannschaft("2")).matches.map(({ match_no }) => match_no)).toEqual([1, 2]);
  expect([await league.begegnung("?"), await league.mannschaft("?")]).toEqual([null, null]);
  // What an id holds can widen no filter.
  expect(await league.spielplan('9),team_home_id.neq.(9"')).toEqual([]);
});

test("a long list is read to its end", async () => {
  const players = await league.liste("1");
  expect([players.length, players.at(-1)?.rank]).toEqual([1100, 1100]);
});

test("a meeting as each side sees it", async () => {
  const meetings = await league.begegnungenDerGruppe("g");
  const [first] = meetings as [MeetingRow, ...MeetingRow[]];
  expect(ausSicht(first, "2")).toEqual({
    heim: false,
    gegner: "Team 1",
    gegnerId: "1",
    eigene: 5,
    fremde: 4,
  });
  // m1 ended 4 : 5, lost for team 1 at home and won for team 2. The other two stand at 0 : 0 and
  // are left out.
  expect([formReihe(meetings, "1"), formReihe(meetings, "2")]).toEqual([[false], [true]]);
  expect(naechsteBegegnung(meetings, "1", new Date("2026-05-03"))?.meeting_id).toBe("m2");
  // By June m2 is past its date and counts as played even without a result, so the undated m3 is
  // next.
  expect(naechsteBegegnung(meetings, "1", new Date("2026-06-01"))?.meeting_id).toBe("m3");

  // Team 1 is asked for and goes before the user's own team 2. With nobody asked for, team 2
  // decides, and team 7, which is on neither side, leaves the home team.
  const mine = [{ team_id: "2" }];
  expect(ownSideOf(first, "1", mine).heim).toBe(true);
  expect(ownSideOf(first, null, mine)).toEqual({ heim: false, teamId: "2", gegnerId: "1" });
  expect(ownSideOf(first, "7", []).heim).toBe(true);
});
