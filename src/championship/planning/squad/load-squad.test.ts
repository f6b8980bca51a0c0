/*
 * Runs the squad loader and the saving of a change against a demo backend with a real database,
 * signed in as different users. The tests share that one backend: the faults are cleared after
 * each test, but rows that a test has written stay for those after it. Some rows are therefore
 * inserted with SQL first, and several tests check their starting point before they rely on it.
 */
import { afterAll, afterEach, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";

const demo = await startDemo();
/**
 * Imported after the demo has started, so that these modules find its backend when they are first
 * evaluated.
 */
const squad = await import("./load-squad");
const changes = await import("./squad-changes");
const { rows } = await demo.server.db.query<{ team_id: string }>(
  "select team_id from mm_teams where name = 'Herren 2' and club_name = 'TC Lindenhof' order by season_name desc",
);
/**
 * The newest season's team, as the rows are sorted by season name in descending order.
 */
const teamId = rows[0]!.team_id;
afterEach(() => demo.server.faults.clear());
afterAll(() => demo.server.close());

test("notes and wishes are the captain's, and what can't be read is not there to be written over", async () => {
  await demo.signIn("felix");
  // Felix does not lead the team, so the decisions are not even requested for him.
  expect(await squad.loadSquad(teamId)).toMatchObject({ kapitaen: false, decisions: null });

  await demo.signIn("jakob");
  const { decisions, spieler } = (await squad.loadSquad(teamId))!;
  expect(decisions?.gesetzt.some(({ notiz }) => notiz)).toBe(true);
  expect([...decisions!.wuensche.values()].map(({ vomKapitaen }) => vomKapitaen)).toContain(true);
  expect(spieler.some(({ herkunft }) => herkunft.length > 0)).toBe(true);

  // The failed read costs the decisions alone: `kapitaen` comes from the user's teams and stays
  // true. Null instead of an empty list is what tells the screen not to write over stored roles.
  demo.server.faults.set("mm_kaderrollen", { on: "read", status: 500 });
  expect(await squad.loadSquad(teamId)).toMatchObject({ kapitaen: true, decisions: null });
});

test("whoever rests leaves the season's plan, and keeps the captain's note", async () => {
  await demo.signIn("jakob");
  const { team, decisions } = (await squad.loadSquad(teamId))!;
  const saison = decisions!.saison!;
  const { alsPlanMannschaft } = await import("../opponents/plan-keys");
  const { planDerMannschaft } = await import("../opponents/plan-store");
  const plannedRounds = async (player: string) =>
    (await planDerMannschaft(alsPlanMannschaft(team), saison)).filter(({ player_id }) => player_id === player)
      .length;

  // A player with a note, as the test also has to show that the note survives a change of role.
  const { player_id: playerId, notiz } = decisions!.gesetzt.find((row) => row.notiz)!;
  await demo.server.db.query(
    `insert into mm_saisonplan (fed, club_nr, mannschaft, saison, gegner_club_nr, gegner_mannschaft, player_id)
     values ($1, $2, $3, $4, '1', 'Herren 1', $5) on conflict do nothing`,
    [team.fed, team.club_nr, team.name, saison, playerId],
  );
  // Without a planned meeting beforehand, the 0 further down would prove nothing.
  expect(await plannedRounds(playerId)).toBeGreaterThan(0);
  // The change names the role and leaves the note out; leaving it out must not delete it.
  const rest = changes.saveChange({ team, saison, change: { playerId, rolle: "ruhend" } });
  await rest;
  expect(await plannedRounds(playerId)).toBe(0);
  const after = (await squad.loadSquad(teamId))!.decisions!.gesetzt;
  expect(after.find(({ player_id }) => player_id === playerId)).toMatchObject({ rolle: "ruhend", notiz });
});

test("last season suggests the roles until the new one tells who plays", async () => {
  const { rollenKarte } = await import("./roles");
  const { wishesForRoles } = await import("./wishes");
  const { rows } = await demo.server.db.query<{ team_id: string; season_name: string }>(
    "select team_id, season_name from mm_teams where name = 'Herren 35 1' and club_name = 'TC Lindenhof' order by season_name desc",
  );
  const [coming, last] = rows.map(({ season_name }) => season_name);
  const team = rows[0]!.team_id;
  await demo.signIn("review");
  const squadNow = async () => {
    const { spieler, neu } = (await squad.loadSquad(team))!;
    // No stored roles and no wishes go in, so whoever rests does so by appearances alone, with the
    // newcomers in `neu` taken into account.
    const roles = rollenKarte(spieler, [], wishesForRoles(new Map(), neu));
    const seasonOf = (name: string) => spieler.find((player) => player.name === name)?.saison;
    return {
      resting: spieler
        .filter(({ playerId }) => roles.get(playerId)?.rolle === "ruhend")
        .map(({ name }) => name),
      regular: seasonOf("Robin Ebner"),
      newcomer: seasonOf("Felix Moosleitner"),
    };
  };
  /** The next meeting, in which only the newcomer plays. */
  const play = () =>
    demo.server.db.query(
      `with played as (
        update mm_meetings set matches_home = 5, matches_guest = 2 where meeting_id = (select meeting_id from mm_meetings
          where $1 in (team_home_id, team_guest_id) and coalesce(matches_home, 0) = 0 order by scheduled limit 1)
        returning meeting_id, team_home_id = $1 as home)
      insert into mm_matches (meeting_id, match_no, game_type, side1_ids, side2_ids)
      select meeting_id, 1, 'single', case when home then newcomer else other end, case when home then other else newcomer end
      from played, (select array[player_id] as newcomer, array['X'] as other from mm_team_players
        where team_id = $1 and lastname = 'Moosleitner') _`,
      [team],
    );
  // The fixtures are known months before anybody has played, and a newcomer does not rest for that.
  expect(await squadNow()).toEqual({ resting: [], regular: last, newcomer: last });
  // After one or two results the season is still young. The newcomer, who is not on last season's
  // list, counts with the match just played, while the regular keeps last season's appearances.
  for (let played = 1; played <= 2; played += 1) {
    await play();
    expect(await squadNow()).toEqual({ resting: [], regular: last, newcomer: coming });
  }
  // The third result ends the fallback to last season. The regular has not played in the new one,
  // so he now stands there with none, under the new season's name.
  await play();
  expect(await squadNow()).toMatchObject({ regular: coming, newcomer: coming });
});

test("last season's page keeps roles and wishes under the name that the team has in the new one", async () => {
  await demo.signIn("jakob");
  const known = async () => {
    // The new team is inserted directly into the database, which the memos do not notice; without
    // emptying them the second load could repeat the first.
    (await import("@/backend/memo")).leereAlleMemos();
    const { team, gesetzt, wuensche, saison } = (await squad.loadSquad(teamId))!.decisions!;
    return { team, saison, roles: gesetzt.length, wishes: wuensche.size };
  };
  const before = await known();
  // Equal counts before and after would say little if there were no wishes at all.
  expect(before.wishes).toBeGreaterThan(0);
  // The same club's team appears in the planned season as "Herren 2 (4er)", under a new id.
  await demo.server.db.query(
    `insert into mm_teams (team_id, fed, club_nr, club_name, season_name, name, contest_category)
      select 'new', fed, club_nr, club_name, $2, name || ' (4er)', contest_category from mm_teams where team_id = $1`,
    [teamId, before.saison],
  );
  const after = await known();
  // The page is still opened with the old id, yet its decisions belong to the new team. Season and
  // the numbers of roles and wishes are unchanged, so the renaming has lost none.
  expect(after).toMatchObject({ ...before, team: { team_id: "new", name: "Herren 2 (4er)" } });
});
