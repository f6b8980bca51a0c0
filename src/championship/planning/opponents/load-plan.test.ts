/*
 * Runs the loader of the season plan against a demo backend with a real database, from signing in
 * to the finished data. Each test signs in first, which also fills the shared list of teams that
 * the loader is given. Many then change rows or set faults and load again to compare. The server
 * and its database are shared by all tests in the file, so changed rows stay for the later ones
 * unless they are taken back.
 */
import { afterAll, afterEach, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";
import { placesOf } from "../../league/competition";
import { naechsteSaison } from "../../league/seasons/season-names";
import type { MyTeamRow } from "../../league/teams";
import { mannschaftsSchluessel } from "./plan-keys";

/**
 * Filled by signInTo and read at each load. After a change to the account's teams, sign in again,
 * or the loader is given the old rows.
 */
let mine: MyTeamRow[];

const demo = await startDemo();
/**
 * Imported only once the demo backend is up. A static import would be evaluated before the line
 * above has run.
 */
const plans = await import("./load-plan");
// Runs after a failed test too, so a fault that was set cannot reach the next one.
afterEach(() => demo.server.faults.clear());
afterAll(() => demo.server.close());

/** The latest team of this name that the account leads. */
async function signInTo(account: Parameters<typeof demo.signIn>[0], name: string): Promise<MyTeamRow> {
  await demo.signIn(account);
  const { meineMannschaften } = await import("../../league/teams");
  mine = await meineMannschaften();
  // The first match counts. The exclamation mark only quiets the compiler: with no such team the
  // test fails when it first reads a field.
  return mine.find((team) => team.name === name && team.ist_kapitaen)!;
}

test("while a season runs, the next one is planned against the same opponents", async () => {
  const team = await signInTo("jakob", "Herren 2");
  const next = naechsteSaison(team.season_name);
  const data = (await plans.planDatenLaden(team.team_id, next, mine))!;
  expect(data).toMatchObject({ kapitaen: true, uebernahme: null, vorsaison: null });
  expect(data.gegner).toHaveLength(5);
  const places = placesOf(data.format);
  for (const { kader, namen, vorjahr, reihung, doppelPaare } of data.gegner) {
    // One tuple per opponent, so a failure shows all four values at once. The squad and the names
    // must both fill exactly the places of the format.
    expect([kader.length, namen.size, reihung?.runden, doppelPaare.length > 0]).toEqual([
      places,
      places,
      5,
      true,
    ]);
    // Only the sum is fixed: nine boards were played, however they were shared out.
    expect(vorjahr!.eigene + vorjahr!.fremde).toBe(9);
  }
  expect(data.kader.some(({ form, einsaetze }) => form && einsaetze > 0)).toBe(true);
  expect(data.plan.size).toBe(5);

  // Without form there are chances; without the plan itself there is nothing that could be written over it.
  (await import("@/backend/memo")).leereAlleMemos();
  // The memos were emptied just before, so the load has to read this table again and meets the
  // fault.
  demo.server.faults.set("oetv_player_matches", { on: "read", status: 500 });
  const withoutForm = await plans.planDatenLaden(team.team_id, next, mine);
  // A failed read of the matches costs only the form; the squad itself still arrives.
  expect(withoutForm?.kader.every(({ form }) => !form)).toBe(true);
  for (const table of ["mm_saisonplan", "mm_kaderrollen_sicht"]) {
    // Drops the fault of the round before, so that one table alone is to blame for each rejection.
    demo.server.faults.clear();
    demo.server.faults.set(table, { on: "read", status: 500 });
    await expect(plans.planDatenLaden(team.team_id, next, mine)).rejects.toThrow();
  }
  // An unknown team gives null and no error, which is why the other loads carry an exclamation
  // mark.
  expect(await plans.planDatenLaden("999999", next, mine)).toBe(null);
});

test("the plan against an opponent stays in sight when the next season's team is called otherwise", async () => {
  const team = await signInTo("jakob", "Herren 2");
  const next = naechsteSaison(team.season_name)!;
  // Copies each opponent of the group into the next season under a longer name, such as "X (4er)"
  // for "X". The own team is left out, and the prefix on the ids lets the end of the test find the
  // copies.
  await demo.server.db.query(
    `insert into mm_teams (team_id, fed, club_nr, name, season_name)
      select 'next' || team_id, fed, club_nr, name || ' (4er)', $1 from mm_teams where group_id = $2 and team_id <> $3`,
    [next, team.group_id, team.team_id],
  );
  const { gegner, plan } = (await plans.planDatenLaden(team.team_id, next, mine))!;
  // Compared as keys: if an opponent took on the new name, its stored plan would no longer be
  // found under it.
  expect(gegner.map(({ mannschaft }) => mannschaftsSchluessel(mannschaft)).sort()).toEqual(
    [...plan.keys()].sort(),
  );
  // The later tests use the same database and must not find these teams.
  await demo.server.db.exec("delete from mm_teams where team_id like 'next%'");
});

test("in its first weeks a season says nothing yet, so the one before it does", async () => {
  const team = await signInTo("review", "Herren 35 1");
  // Round 1 moves to a week ago, round 2 to now and round 3 to a week ahead. With the stored roles
  // deleted, the loader has to work the roles out itself.
  await demo.server.db.exec(`
    delete from mm_kaderrollen where mannschaft = 'Herren 35 1';
    update mm_meetings set scheduled = now() + (round_no - 2) * interval '7 days' where group_id = '${team.group_id}'`);
  (await import("@/backend/memo")).leereAlleMemos();
  const next = naechsteSaison(team.season_name);
  const load = async () => (await plans.planDatenLaden(team.team_id, next, mine))!;
  // Names those the loader lets rest, so a failure shows who it was.
  const restingIn = ({ kader }: Awaited<ReturnType<typeof load>>) =>
    kader.flatMap(({ rolle, name }) => (rolle === "ruhend" ? name : []));
  const whole = await load();
  const { gegner, uebernahme } = whole;
  expect(restingIn(whole)).toEqual([]);
  // A newcomer plays unless he says otherwise.
  await demo.server.db.query(
    `insert into mm_bereitschaft (fed, club_nr, mannschaft, saison, player_id, wunsch)
      select fed, club_nr, name, $2, player_id, 'ruhend' from mm_teams join mm_team_players using (team_id)
      where team_id = $1 and lastname = 'Moosleitner'`,
    [team.team_id, next],
  );
  expect(restingIn(await load())).toEqual(["Felix Moosleitner"]);
  // Of the two who were in another group nothing is known.
  expect(gegner.map((one) => one.kader.length > 0).sort()).toEqual([false, false, true, true, true]);
  expect(uebernahme).toBe(null);
});

test("in its season a team plans with those who play in it, on both sides, and against whom it has yet to meet", async () => {
  const team = await signInTo("jakob", "Herren 1");
  await demo.server.db.exec("delete from mm_kaderrollen where mannschaft = 'Herren 1'");
  const { kader, gegner, vorsaison } = (await plans.planDatenLaden(team.team_id, team.season_name!, mine))!;
  // A player is ours when the side and the home team agree: as guests we are not at home and not
  // on side 1, so side 2 is ours. The check that we took part is needed as well, or side 2 of a
  // meeting between two other teams would count too.
  const { rows } = await demo.server.db.query<{ player: string; is_ours: boolean }>(
    `select distinct player, (team_home_id = $1) = (side = 1) and $1 in (team_home_id, team_guest_id) as is_ours
      from mm_matches join mm_meetings using (meeting_id), lateral (
        select 1 as side, unnest(side1_ids) as player union all select 2, unnest(side2_ids)) _ where group_id = $2`,
    [team.team_id, team.group_id],
  );
  const planned = kader.filter(({ rolle }) => rolle !== "ruhend").map(({ playerId }) => playerId);
  const ours = rows.flatMap(({ player, is_ours }) => (is_ours ? player : []));
  // Both lists are sorted because neither query nor loader promises the same order.
  expect(planned.sort()).toEqual(ours.sort());
  const played = new Set(rows.map(({ player }) => player));
  // Goes one way only: whoever is in an opponent's squad must have played in this group.
  expect(gegner.flatMap((one) => one.kader).filter(({ playerId }) => !played.has(playerId))).toEqual([]);
  expect(gegner.some(({ vorjahr }) => vorjahr)).toBe(true);
  expect(vorsaison).toBeNull();
  // One of the meetings ahead is today's.
  expect(gegner.map(({ isMet }) => isMet).sort()).toEqual([false, false, false, false, true, true, true]);
});

test("who was planned for one team and is entered for another belongs to that one alone", async () => {
  const { loadWishes } = await import("./load-wishes");
  const first = await signInTo("jakob", "Herren 1");
  const second = await signInTo("jakob", "Herren 2");
  // He stands on the list of the second team, yet has a wish for the first and is planned there
  // against each opponent. PostgreSQL carries out both inserts although the final select reads
  // neither of them.
  const { rows } = await demo.server.db.query<{ player: string }>(
    `with felix as (
      select player_id as player from mm_team_players where team_id = $1 and lastname = 'Moosleitner'
    ), wished as (
      insert into mm_bereitschaft (fed, club_nr, mannschaft, saison, player_id, wunsch)
      select 'TTV', club_nr, name, season_name, player, 'stamm' from mm_teams, felix where team_id = $2
    ), planned as (
      insert into mm_saisonplan (fed, club_nr, mannschaft, saison, gegner_club_nr, gegner_mannschaft, player_id)
      select us.fed, us.club_nr, us.name, us.season_name, them.club_nr, them.name, player
      from mm_teams us join mm_teams them using (group_id), felix where us.team_id = $2 and them.team_id <> $2
    ) select player from felix`,
    [second.team_id, first.team_id],
  );
  const felix = rows[0]!.player;
  // Tells whether he is in the plan and in the plan as it was read. The two differ when the loader
  // leaves somebody out.
  const plannedFor = async (team: MyTeamRow) => {
    const data = (await plans.planDatenLaden(team.team_id, team.season_name!, mine))!;
    return {
      data,
      by: [data.plan, data.planAsRead].map((plan) => [...plan.values()].flat().includes(felix)),
    };
  };
  // Returns four things in order: in the first team's plan, in the plan as read, the rounds booked
  // in the second team's data, and the team he is a regular of. The wishes are loaded last, since
  // they need him to be signed in and the plans need the captain.
  const stories = async () => {
    await signInTo("jakob", "Herren 1");
    const { by } = await plannedFor(first);
    const { data } = await plannedFor(second);
    await demo.signIn("felix");
    const bookings = data.vormerkungen.get(felix)?.map(({ runden }) => runden);
    return [...by, bookings, (await loadWishes(data)).stammBei];
  };
  // Entered for the second team alone, he is gone from the first one's plan but still in what was
  // read, and no booking or regular place is left.
  expect(await stories()).toEqual([false, true, undefined, null]);
  // Now he is on both lists, so the plan and the wish for the first team count again.
  await demo.server.db.query("insert into mm_team_players (team_id, player_id) values ($1, $2)", [
    first.team_id,
    felix,
  ]);
  // Three of the seven opponents have been met.
  expect(await stories()).toEqual([true, true, [4], "Herren 1"]);
  // While a list has only come in part, the captain's next save must not leave out the rest.
  await demo.server.db.query("delete from mm_team_players where player_id = $1", [felix]);
  await signInTo("jakob", "Herren 1");
  // He is on no list at all now. That must not look like being entered elsewhere, so he stays in
  // both plans.
  expect((await plannedFor(first)).by).toEqual([true, true]);
});

test("a new season goes by the last one, with the new group as soon as it is drawn", async () => {
  const team = await signInTo("review", "Herren 35 1");
  const load = async () => (await plans.planDatenLaden(team.team_id, team.season_name!, mine))!;
  const drawn = await load();
  const { bleibt, verfallen, neu } = drawn.uebernahme!;
  // Three opponents stay and two are new, which makes the five of the new group; the two dropped
  // ones complete last season's five.
  expect([bleibt.length, verfallen.length, neu.length, drawn.gegner.length]).toEqual([3, 2, 2, 5]);
  expect(verfallen.every(({ gegner }) => gegner.vereinName)).toBe(true);
  expect(naechsteSaison(drawn.vorsaison)).toBe(team.season_name);
  expect(drawn.kader.some(({ einsaetze }) => einsaetze > 0)).toBe(true);
  // Compared by identity, so the entries that stay must be the very objects the opponents carry.
  const stays = drawn.gegner.find(({ mannschaft }) => mannschaft === bleibt[0])!;
  expect([stays.kader.length > 0, stays.vorjahr !== null]).toEqual([true, true]);

  // Elsewhere an opponent may play under another name.
  const change = (sql: string, ...values: unknown[]) => demo.server.db.query(sql, values);
  // Gives a dropped opponent a team in the new season under a changed name and without a group.
  // Its club name must still be found afterwards.
  await change(
    "insert into mm_teams (team_id, fed, club_nr, name, season_name) values ('else', 'TTV', $1, $2, $3)",
    verfallen[0]!.gegner.clubNr,
    `${verfallen[0]!.gegner.mannschaft} (4er)`,
    team.season_name,
  );
  expect((await load()).uebernahme?.verfallen.every(({ gegner }) => gegner.vereinName)).toBe(true);

  // An opponent who had no team last season.
  await change(
    "delete from mm_teams where club_nr = $1 and season_name = $2",
    neu[0]!.clubNr,
    drawn.vorsaison,
  );
  // Searched by club, because another load builds new objects and identity would find nothing.
  const unknown = (await load()).gegner.find(({ mannschaft }) => mannschaft.clubNr === neu[0]!.clubNr);
  // The opponent stays in the list with empty values, so the new group remains complete.
  expect(unknown).toMatchObject({ kader: [], vorjahr: null, reihung: null });

  // Without a group the draw is open again. Signing in once more puts the changed row into the
  // shared list before the next load.
  await change("update mm_teams set group_id = null where team_id = $1", team.team_id);
  await signInTo("review", "Herren 35 1");
  const open = await load();
  expect(open.uebernahme).toBe(null);
  // With no new group the opponents come from last season, so one that had been dropped is back,
  // and there is nothing to carry over.
  expect(open.gegner.map(({ mannschaft }) => mannschaft.clubNr)).toContain(verfallen[0]!.gegner.clubNr);
});
