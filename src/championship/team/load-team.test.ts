/*
 * Runs loadTeam and loadCaptainTeams against a demo backend, signed in as different demo accounts.
 * All tests share one database and nothing undoes their writes, so a team inserted or renamed by
 * one test is there for the later ones. Injected faults are cleared after each test.
 */
import { afterAll, afterEach, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";
import type { DemoName } from "../../../server/demo/accounts";

const demo = await startDemo();
afterEach(() => demo.server.faults.clear());
afterAll(() => demo.server.close());

/** Opens the page of a club's newest team of that name. */
async function openAs(account: DemoName, name: string, club = "TC Lindenhof") {
  // Signing in comes first, because what loadTeam returns depends on the account. season_name is
  // sorted as text, so "Sommer 2028" comes before "Sommer 2027".
  await demo.signIn(account);
  const { rows } = await demo.server.db.query<{ team_id: string }>(
    "select team_id from mm_teams where club_name = $1 and name = $2 order by season_name desc",
    [club, name],
  );
  const { loadTeam } = await import("./load-team");
  return loadTeam(rows[0]!.team_id);
}

test("who is on no list of a team sees where they would stand, unless they cannot play there", async () => {
  const damen = await openAs("lena", "Damen 2");
  expect(damen).toMatchObject({ aufListe: false, leadsInClub: true, meinPlan: null });
  expect(damen?.einstieg?.platz).toBeGreaterThan(0);
  expect(damen?.fristLage).not.toBeNull();
  // The same player gets no place in a team that she cannot play in.
  expect((await openAs("lena", "Herren 2"))?.einstieg).toBeNull();
});

test("a club that the user only follows is never the own side", async () => {
  // Seen from TC Lindenhof there is no rival, although the followed TC Rabensteg has a team in the
  // group. Seen from TC Rabensteg, TC Lindenhof is "us".
  expect((await openAs("lena", "Damen 1"))?.chance).toBeNull();
  expect(await openAs("lena", "Damen 1", "TC Rabensteg")).toMatchObject({
    gegenUns: { club_name: "TC Lindenhof" },
    chance: { geschaetzt: false },
  });
});

test("a listed player sees the plan with its opponents' clubs before the season exists", async () => {
  const team = await openAs("paul", "Herren 2");
  expect(team).toMatchObject({ aufListe: true, leadsInClub: false, einstieg: null, fristLage: null });
  expect(team?.meinPlan?.eingeplant).toBeGreaterThan(0);
  expect(team?.meinPlan?.gegner.map(({ vereinName }) => vereinName)).not.toContain(null);

  // Two of the planned opponents were drawn into another group.
  expect((await openAs("paul", "Herren 35 1"))?.meinPlan?.geplant).toBe(3);

  // A plan that cannot be read is not an empty one.
  demo.server.faults.set("mm_saisonplan", { on: "read", status: 500 });
  // The failed read gives null and does not make the whole page fail.
  expect((await openAs("paul", "Herren 2"))?.meinPlan).toBeNull();
});

test("until a new season has lists, last season's players belong to the team, whatever it is called now", async () => {
  await demo.server.db.exec(`
    insert into mm_teams (team_id, fed, club_nr, club_name, name, contest_category, season_name)
    select '9' || team_id, fed, club_nr, club_name, name, contest_category, 'Sommer ' || right(season_name, 4)::int + 1
    from mm_teams where club_name = 'TC Lindenhof' and name = 'Herren 2' order by season_name desc limit 1`);
  const { leereAlleMemos } = await import("@/backend/memo");
  // The insert went straight to the database, so memoised reads would still lack the new team.
  leereAlleMemos();
  const team = await openAs("felix", "Herren 2");
  // The new season's own list stays empty, while aufListe already follows last season's.
  expect(team).toMatchObject({ liste: [], aufListe: true, einstieg: null });
  expect(team?.meinPlan?.gegner.some(({ platz }) => platz !== null)).toBe(true);

  await demo.server.db.exec(
    "update mm_teams set name = 'Herren 2 (4er)' where club_name = 'TC Lindenhof' and team_id like '9%'",
  );
  leereAlleMemos();
  // After the renaming, the name "Herren 2" finds last season's team, which has a list. Its plan
  // must hold as many planned places as the one reached through the new season.
  const last = await openAs("felix", "Herren 2");
  expect(last?.liste).not.toEqual([]);
  expect(last?.meinPlan?.eingeplant).toBe(team?.meinPlan?.eingeplant);
});

test("captains are called by their names, on whichever list they stand", async () => {
  await demo.signIn("sophie");
  await demo.server.db.exec(
    "update mm_teams set coleader_player_id = 'NU200009' where leader_player_id = 'NU200005'",
  );
  const { loadCaptainTeams } = await import("./load-captains");
  // The second captain was set by number alone, so a name here proves that the number was looked
  // up.
  const names = (await loadCaptainTeams()).flatMap(({ eintraege }) => eintraege.map(({ name }) => name));
  expect(names).toEqual(["Sophie Waldner", "Viktor Langthaler"]);

  await demo.signIn("review");
  const teams = (await loadCaptainTeams()).map(({ name }) => name);
  expect(teams).toContain("Damen 1");
  // Comparing with its own set shows that no team name comes twice.
  expect(teams).toEqual([...new Set(teams)]);
});
