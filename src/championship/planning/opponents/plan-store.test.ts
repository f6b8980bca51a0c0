/*
 * Runs the plan, wish and role stores against one test backend and checks what happens to stored
 * rows when teams are renamed, renumbered or entered for a new season. The database is shared by
 * the tests and is not emptied between them, so later ones use team names and ids of their own, or
 * reckon with rows that earlier ones left. Most steps write through a store, change mm_teams
 * directly as an import would, and then read through the store under the new and the old name. The
 * signed-in account is linked to player NU1, who leads the teams entered here.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { PlanTeamRef } from "../../league/rows";

let app: Awaited<ReturnType<typeof startSignedIn>>;
/**
 * Only the types are taken here. The modules themselves are loaded in beforeAll, once the backend
 * has been started.
 */
let plans: typeof import("./plan-store");
let wishes: typeof import("../squad/wish-store");

/**
 * One year after the seeded teams' season, so the first tests plan for a season in which these
 * teams have no row yet.
 */
const SEASON = "Sommer 2083";
const teamOf = (clubNr: string, mannschaft: string): PlanTeamRef => ({ fed: "TTV", clubNr, mannschaft });
const us = teamOf("1", "Damen 1");

beforeAll(async () => {
  app = await startSignedIn();
  plans = await import("./plan-store");
  wishes = await import("../squad/wish-store");
  // Ties the account to NU1, the leader_player_id of the teams below. Saving a plan for a team
  // that NU1 does not lead is refused, as the end of the first test shows.
  await app.insert("oetv_links", { user_id: app.account, nu_intern_nr: "NU1" });
  await app.insert("mm_clubs", { fed: "TTV", club_nr: "1", name: "TC Nord" });
  const team = { fed: "TTV", club_nr: "1", season_name: "Sommer 2082", leader_player_id: "NU1" };
  await app.insert("mm_teams", { ...team, team_id: "10", name: "Damen 1" });
  await app.insert("mm_teams", { ...team, team_id: "11", name: "Damen 2" });
  // These two entries are the list of Damen 1, from which the wish test gets its count of two.
  await app.insert(
    "mm_team_players",
    { team_id: "10", player_id: "NU1", rank: 1 },
    { team_id: "10", player_id: "NU2", rank: 2 },
  );
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await app.server.close();
});

test("each opponent has a plan of its own, in the order in which players were put in", async () => {
  const [west, east] = [teamOf("8", "Damen 1"), teamOf("9", "Damen 1")];
  // Beside the first plan, the others differ from it in the opponent, the own team or the season,
  // so a save that replaced too much would wipe one of them. NU2 comes before NU1, against their
  // rank, to tell the order of entry from the order of the list.
  await Promise.all([
    plans.aufstellungSetzen(us, SEASON, west, ["NU2", "NU1"]),
    plans.aufstellungSetzen(us, SEASON, east, ["NU1"]),
    plans.aufstellungSetzen(teamOf("1", "Damen 2"), SEASON, east, ["NU1"]),
    plans.aufstellungSetzen(us, "Sommer 2082", east, ["NU1"]),
  ]);
  // The saves run side by side, so either opponent may be stored first. Sorting by the first
  // character, the club number, evens that out, and as the sort is stable, the players of one
  // opponent stay in the order the store gave them.
  const planned = async () =>
    (await plans.planDerMannschaft(us, SEASON))
      .map((row) => `${row.gegner_club_nr} ${row.player_id}`)
      .sort((a, b) => a[0]!.localeCompare(b[0]!));
  expect(await planned()).toEqual(["8 NU2", "8 NU1", "9 NU1"]);
  // Two players against west, one against east and one of Damen 2 make four. The plan for Sommer
  // 2082 is not counted.
  expect(await plans.plaeneDesVereins("TTV", "1", SEASON)).toHaveLength(4);

  // Names no opponent, so NU1 leaves the plans against both clubs while NU2 stays.
  await plans.ausPlanNehmen(us, SEASON, "NU1");
  expect(await planned()).toEqual(["8 NU2"]);
  await plans.aufstellungLeeren(us, SEASON, west);
  expect(await planned()).toEqual([]);
  // What is left is the plan of Damen 2, which neither the removal nor the clearing for Damen 1
  // may touch.
  expect(await plans.plaeneDesVereins("TTV", "1", SEASON)).toHaveLength(1);
  expect(await plans.planDerMannschaft(us, "Sommer 2082")).toHaveLength(1);
  // 42501 is PostgreSQL's code for insufficient privilege. Even an empty lineup has to be refused
  // for another club's team, not passed over as nothing to do.
  await expect(plans.aufstellungLeeren(teamOf("8", "Damen 1"), SEASON, us)).rejects.toMatchObject({
    code: "42501",
  });
});

test("a player's own wish and the captain's word for another player are kept apart", async () => {
  await wishes.wunschSetzen(us, SEASON, "NU1", "stamm", " Gern samstags ");
  // Setting the wish again without a note replaces only the wish: the earlier note stays, stored
  // without its outer spaces.
  await wishes.wunschSetzen(us, SEASON, "NU1", "aushilfe");
  await wishes.wunschFuerSpielerSetzen(us, SEASON, "NU2", "ruhend");
  expect(await wishes.bereitschaften(us, SEASON)).toMatchObject([
    { player_id: "NU1", wunsch: "aushilfe", notiz: "Gern samstags" },
  ]);
  expect(await wishes.bereitschaftenKapitaen(us, SEASON)).toMatchObject([
    { player_id: "NU2", wunsch: "ruhend" },
  ]);
  // Both players on the list count as gemeldet, but only NU1 has answered. The captain's word for
  // NU2 is no answer.
  expect(await wishes.stand(us, SEASON)).toEqual({ gemeldet: 2, geantwortet: 1 });
  // A team that is not known gives null, which differs from a known team with no answers.
  expect(await wishes.stand(teamOf("1", "Damen 7"), SEASON)).toBe(null);
  // The other player has no account.
  expect(await wishes.bereitschaftEinholen(us, SEASON)).toBe(0);

  await wishes.wunschSetzen(teamOf("1", "Damen 2"), SEASON, "NU1", "stamm");
  const own = await wishes.meineBereitschaftenImVerein("TTV", "1", SEASON, ["NU1"]);
  expect(own.map(({ mannschaft }) => mannschaft)).toEqual(["Damen 1", "Damen 2"]);
  expect(await wishes.meineBereitschaftenImVerein("TTV", "1", SEASON, [])).toEqual([]);
});

test("plans, wishes and roles follow a team that the federation calls something else", async () => {
  const { rolleSetzen, kaderrollen } = await import("../squad/role-store");
  const rival = teamOf("8", "Damen 2");
  const season = { fed: "TTV", leader_player_id: "NU1", season_name: "Sommer 2082" };
  await app.insert(
    "mm_teams",
    { ...season, team_id: "12", club_nr: "1", name: "Damen 35" },
    { ...season, team_id: "80", club_nr: "8", name: "Damen 2" },
  );
  // Each team gets one player of its own, both in a plan and in a role, so an id shows where a row
  // came from.
  for (const [name, player] of [
    ["Damen 1", "first"],
    ["Damen 2", "second"],
    ["Damen 35", "old"],
  ] as const) {
    await plans.aufstellungSetzen(teamOf("1", name), SEASON, rival, [player]);
    await rolleSetzen(teamOf("1", name), player, "stamm");
  }
  // Gives the planned players first and then those with a role, so a team that kept both reads as
  // the same id twice. The filter on club 8 drops the plan against club 9 that the first test left
  // with Damen 2.
  const known = async (name: string, opponent = "Damen 2") => {
    const planned = await plans.planDerMannschaft(teamOf("1", name), SEASON);
    const roles = await kaderrollen(teamOf("1", name));
    return [
      ...planned.filter((row) => row.gegner_club_nr === "8" && row.gegner_mannschaft === opponent),
      ...roles,
    ].map(({ player_id }) => player_id);
  };

  // Two teams swap their names; the rival moves up.
  await app.server.db.query(
    `update mm_teams set name = case team_id when '10' then 'Damen 2' else 'Damen 1' end
      where team_id in ('10', '11', '80')`,
  );
  // "first" was stored under Damen 1, which was team 10 and is now Damen 2. The opponent's name in
  // the plan has changed too, from Damen 2 to Damen 1.
  expect(await known("Damen 2", "Damen 1")).toEqual(["first", "first"]);
  expect(await known("Damen 1", "Damen 1")).toEqual(["second", "second"]);

  // The new season has a second team, so the only one gets a number.
  const next = { ...season, season_name: SEASON, club_nr: "1" };
  await app.insert(
    "mm_teams",
    { ...next, team_id: "20", name: "Damen 35 1" },
    { ...next, team_id: "21", name: "Damen 35 2" },
  );
  expect(await known("Damen 35 1", "Damen 1")).toEqual(["old", "old"]);
  // Nothing stays behind under the old name, and the second team does not get a copy.
  expect([await known("Damen 35", "Damen 1"), await known("Damen 35 2", "Damen 1")]).toEqual([[], []]);
});

test("a team that has kept last season's name keeps its plans, whatever it was called before", async () => {
  const { rolleSetzen, kaderrollen } = await import("../squad/role-store");
  const wishes = await import("../squad/wish-store");
  const team = (team_id: string, name: string, year: number) => ({
    ...{ team_id, name, season_name: `Sommer ${year}` },
    ...{ fed: "TTV", club_nr: "1", leader_player_id: "NU1" },
  });
  // The names in order of time: the first for 2081, the second for 2082 and 2083, the third for
  // 2084.
  const [old, now, next] = [
    teamOf("1", "Damen 45"),
    teamOf("1", "Damen 45 1"),
    teamOf("1", "Damen 45 1 (4er)"),
  ];
  await app.insert("mm_teams", team("50", old.mannschaft, 2081), team("51", now.mannschaft, 2082));
  const known = async (ref: typeof now, season: string) => [
    (await plans.planDerMannschaft(ref, season)).length,
    (await wishes.bereitschaften(ref, season)).map(({ wunsch }) => wunsch),
    (await kaderrollen(ref)).length,
  ];
  await rolleSetzen(now, "NU1", "stamm");
  // Both seasons are filled before their teams are entered. The two wishes of NU1 contradict each
  // other, so the result tells which name's row was taken.
  for (const season of ["Sommer 2083", "Sommer 2084"]) {
    await plans.aufstellungSetzen(now, season, us, ["NU1"]);
    await wishes.wunschSetzen(now, season, "NU1", "stamm");
    // From the page of a season long ago.
    await wishes.wunschSetzen(old, season, "NU1", "ruhend");
  }
  await app.insert("mm_teams", team("52", now.mannschaft, 2083));
  // Team 52 has the same name as team 51 the year before, so its own "stamm" counts and the
  // "ruhend" under the name of 2081 stays out.
  expect(await known(now, "Sommer 2083")).toEqual([1, ["stamm"], 1]);
  await app.insert("mm_teams", team("53", next.mannschaft, 2084));
  expect(await known(next, "Sommer 2084")).toEqual([1, ["stamm"], 1]);

  // The archive takes over today's name.
  await plans.aufstellungSetzen(next, "Sommer 2085", us, ["NU1"]);
  await app.server.db.query("update mm_teams set name = $1 where team_id = '50'", [next.mannschaft]);
  // Renaming the team of 2081 must not disturb the plan for 2085. The wishes are empty because
  // none was set for that season.
  expect(await known(next, "Sommer 2085")).toEqual([1, [], 1]);
});

test("a summer team's new name takes nothing from the winter's team of that name", async () => {
  const { rolleSetzen, kaderrollen } = await import("../squad/role-store");
  const [old, taken] = [teamOf("1", "Herren 35"), teamOf("1", "Herren 45")];
  const lead = { fed: "TTV", club_nr: "1", leader_player_id: "NU1" };
  await app.insert(
    "mm_teams",
    { ...lead, team_id: "30", name: old.mannschaft, season_name: "Sommer 2082" },
    { ...lead, team_id: "31", name: taken.mannschaft, season_name: "Winter 2082" },
  );
  // Summer and winter each get a player of their own, for a season whose teams are not entered
  // yet.
  for (const [team, season, player] of [
    [old, SEASON, "summer"],
    [taken, "Winter 2083", "winter"],
  ] as const) {
    await plans.aufstellungSetzen(team, season, us, [player]);
    await rolleSetzen(team, player, "stamm");
  }
  await app.server.db.query("update mm_teams set name = $1 where team_id = '30'", [taken.mannschaft]);
  const players = (rows: { player_id: string }[]) => rows.map(({ player_id }) => player_id);
  // Plans carry a season, so both teams can have theirs under one name.
  expect(players(await plans.planDerMannschaft(taken, SEASON))).toEqual(["summer"]);
  expect(players(await plans.planDerMannschaft(taken, "Winter 2083"))).toEqual(["winter"]);
  // Roles are set and read without a season. The summer's player would therefore land among the
  // winter's if the role moved along with the name.
  expect(players(await kaderrollen(taken))).toEqual(["winter"]);
});

test("roles that summer and winter share go with each of them, and where they meet the later one counts", async () => {
  const { rolleSetzen, kaderrollenMitNotiz } = await import("../squad/role-store");
  const [old, now, next] = [
    teamOf("1", "Herren 60"),
    teamOf("1", "Herren 60 1"),
    teamOf("1", "Herren 60 1 (4er)"),
  ];
  const club = { fed: "TTV", club_nr: "1", leader_player_id: "NU1" };
  const enter = async (team_id: string, { mannschaft: name }: typeof now, season_name: string) => {
    await app.insert("mm_teams", { ...club, team_id, name, season_name });
    await app.insert("mm_team_players", { team_id, player_id: "NU1" });
  };
  const known = async (team: typeof now) => {
    const rows = (await kaderrollenMitNotiz(team)).map((row) => `${row.player_id} ${row.rolle} ${row.notiz}`);
    return rows.sort();
  };
  // Both teams of 2082 have the same name and so share one set of roles.
  await enter("40", old, "Sommer 2082");
  await enter("41", old, "Winter 2082");
  await rolleSetzen(old, "NU1", "stamm", "Samstags");
  await rolleSetzen(old, "NU2", "stamm");
  await enter("42", now, "Sommer 2083");
  expect(await known(now)).toEqual(["NU1 stamm Samstags", "NU2 stamm null"]);
  // The winter's team still has the old name, so the roles are now found under both.
  expect(await known(old)).toEqual(await known(now));

  // From here the two sets differ: NU1 is changed under the new name only, NU2 under the old one
  // only.
  await rolleSetzen(now, "NU1", "ruhend");
  await rolleSetzen(old, "NU2", "aushilfe");
  // Nobody has chosen these roles anew.
  await app.server.db.query("update mm_teams set name = $1 where team_id = '42'", [next.mannschaft]);
  await enter("43", next, "Winter 2083");
  // For each player the role set last wins: "ruhend" from the summer's set for NU1, "aushilfe"
  // from the winter's for NU2. The note survives, as the later call gave none.
  expect(await known(next)).toEqual(["NU1 ruhend Samstags", "NU2 aushilfe null"]);
  expect([await known(now), await known(old)]).toEqual([[], []]);

  // The summer's team loses its number again, and the winter's keeps it.
  await enter("44", old, "Sommer 2084");
  // Set later than "ruhend", so it has to win when the summer's team returns to the longer name.
  await rolleSetzen(old, "NU1", "stamm");
  await enter("45", next, "Sommer 2085");
  expect(await known(next)).toEqual(["NU1 stamm Samstags", "NU2 aushilfe null"]);
});

test("teams that swap their names for a while get none of each other's roles, whichever name the winter has", async () => {
  const { rolleSetzen, kaderrollen } = await import("../squad/role-store");
  const names = ["Herren 65 1", "Herren 65 2"] as const;
  const team = { fed: "TTV", club_nr: "1", leader_player_id: "NU1" };
  await app.insert(
    "mm_teams",
    { ...team, team_id: "32", name: names[0], season_name: "Sommer 2083" },
    { ...team, team_id: "33", name: names[1], season_name: "Sommer 2083" },
    { ...team, team_id: "34", name: names[0], season_name: "Winter 2083" },
  );
  await rolleSetzen(teamOf("1", names[0]), "first", "stamm");
  await rolleSetzen(teamOf("1", names[1]), "second", "stamm");
  // The first round swaps the names of teams 32 and 33, the second swaps them back. Team 34 keeps
  // the first name throughout, so that name is in use by the winter while the summer's teams trade
  // places.
  for (const order of [names, names.toReversed()]) {
    await app.server.db.query(
      "update mm_teams set name = case team_id when '32' then $2 else $1 end where team_id in ('32', '33')",
      [...order],
    );
  }
  expect(await kaderrollen(teamOf("1", names[0]))).toMatchObject([{ player_id: "first" }]);
  expect(await kaderrollen(teamOf("1", names[1]))).toMatchObject([{ player_id: "second" }]);
});

test("an import that gives two teams one name is taken, though a player has a role in both", async () => {
  const { rolleSetzen, kaderrollen } = await import("../squad/role-store");
  const names = ["Herren 70 1", "Herren 70 2", "Herren 70 3"];
  const lead = { fed: "TTV", club_nr: "1", leader_player_id: "NU1" };
  await app.insert(
    "mm_teams",
    { ...lead, team_id: "60", name: names[0]!, season_name: "Sommer 2083" },
    { ...lead, team_id: "61", name: names[1]!, season_name: "Winter 2083" },
    { ...lead, team_id: "62", name: "Damen 70 1", season_name: "Sommer 2083" },
    { ...lead, team_id: "63", name: "Damen 70 2", season_name: "Sommer 2083" },
  );
  await app.insert(
    "mm_team_players",
    { team_id: "60", player_id: "NU1" },
    { team_id: "61", player_id: "NU1" },
  );
  await rolleSetzen(teamOf("1", names[0]!), "NU1", "stamm");
  await rolleSetzen(teamOf("1", names[1]!), "NU1", "stamm");
  await rolleSetzen(teamOf("1", "Damen 70 1"), "first", "stamm");
  await rolleSetzen(teamOf("1", "Damen 70 2"), "second", "stamm");
  // One statement gives teams 60 and 61 the same name and swaps those of 62 and 63. NU1 has a role
  // in both of the first two, and the update must still go through.
  await app.server.db.query(
    `update mm_teams set name = case team_id when '62' then 'Damen 70 2' when '63' then 'Damen 70 1' else $1 end
      where team_id in ('60', '61', '62', '63')`,
    [names[2]!],
  );
  expect(await kaderrollen(teamOf("1", "Damen 70 1"))).toMatchObject([{ player_id: "second" }]);
  expect(await kaderrollen(teamOf("1", "Damen 70 2"))).toMatchObject([{ player_id: "first" }]);
  // The two roles of NU1 become one under the shared name.
  expect(await kaderrollen(teamOf("1", names[2]!))).toHaveLength(1);
});

test("a correction of last season's name takes nothing from the new season's team, which comes with it", async () => {
  const { rolleSetzen, kaderrollen } = await import("../squad/role-store");
  const team = teamOf("1", "Herren 75");
  // Several rows go in as one statement, so a renamed old team and a new one arrive together.
  const upsert = (values: string) =>
    app.server.db.exec(`insert into mm_teams (team_id, fed, club_nr, leader_player_id, name, season_name) values ${values}
      on conflict (team_id) do update set name = excluded.name`);
  await upsert("('70', 'TTV', '1', 'NU1', 'Herren 75', 'Sommer 2082')");
  await rolleSetzen(team, "NU1", "stamm");
  await plans.aufstellungSetzen(team, SEASON, us, ["NU1"]);
  // Team 70 gives up the name Herren 75 in the same statement in which team 71 takes it for the
  // new season. The role and the plan have to stay with that name.
  await upsert(`('70', 'TTV', '1', 'NU1', 'Herren 75 (4er)', 'Sommer 2082'),
    ('71', 'TTV', '1', 'NU1', 'Herren 75', '${SEASON}')`);
  expect(await kaderrollen(team)).toHaveLength(1);
  expect(await plans.planDerMannschaft(team, SEASON)).toHaveLength(1);
});

test("a team that joins another club takes nothing from the one that has its old name there", async () => {
  const { rolleSetzen, kaderrollen } = await import("../squad/role-store");
  const team = teamOf("1", "Herren 80");
  const row = { fed: "TTV", leader_player_id: "NU1", name: "Herren 80", season_name: SEASON };
  await app.insert(
    "mm_teams",
    { ...row, team_id: "90", club_nr: "1" },
    { ...row, team_id: "91", club_nr: "9" },
  );
  await rolleSetzen(team, "NU1", "stamm");
  await plans.aufstellungSetzen(team, SEASON, us, ["NU1"]);
  // Team 91 was also called Herren 80, but in club 9. Going by its old name within the new club
  // would find the rows of team 90.
  await app.server.db.exec("update mm_teams set club_nr = '1', name = 'Herren 80 2' where team_id = '91'");
  expect(await kaderrollen(team)).toHaveLength(1);
  expect(await plans.planDerMannschaft(team, SEASON)).toHaveLength(1);
});
