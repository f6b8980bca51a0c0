/*
 * Loads cockpits from a demo backend that the tests share, and checks the caption of a bridge team
 * on hand-made values. The database tests sign in first, because `ownTeam` sees the teams of the
 * current account, then call `loadCockpit` and often compare it with a second load after rows were
 * changed or reads made to fail. Rows live on from one test to the next. Whoever changes
 * `mm_teams` by SQL therefore empties the memos before loading again.
 */
import { afterAll, afterEach, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";
import { translate } from "@/i18n/translate";
import { naechsteSaison } from "../../league/seasons/season-names";
import type { MyTeamRow } from "../../league/teams";

const demo = await startDemo();
/**
 * Imported only once the demo is running, so that whatever these modules set up on loading finds
 * it there. A static import would be evaluated before `startDemo`.
 */
const cockpit = await import("./load-cockpit");
const lines = await import("./cockpit-lines");
// The server is shared, so a fault left over from one test would break the reads of the next.
afterEach(() => demo.server.faults.clear());
afterAll(() => demo.server.close());

/** The account's team of this name, in its first or last season. */
async function ownTeam(name: string, which: 0 | -1 = -1): Promise<MyTeamRow> {
  const { meineMannschaften } = await import("../../league/teams");
  const seasons = (await meineMannschaften()).filter((team) => team.name === name && team.ist_kapitaen);
  // Names are sorted as text, which follows the years as long as nothing but the year differs:
  // "Sommer 2025" comes before "Sommer 2026". When no team matches, `at` gives undefined and the
  // test fails at its first use of the team.
  return seasons.sort((a, b) => a.season_name!.localeCompare(b.season_name!)).at(which)!;
}

const t = (...args: [Parameters<typeof translate>[1], Parameters<typeof translate>[2]?]) =>
  translate("de", ...args);

test("a new group takes over what was planned against those who stay", async () => {
  await demo.signIn("review");
  const old = await ownTeam("Herren 35 1", 0);
  const state = (await cockpit.loadCockpit(old.team_id))!;
  expect(state.lage.phase).toBe("zusammenfuehren");
  // Whichever season was asked for, the figures are the new one's.
  expect(state.bezug.season_name).toBe(state.lage.saison);
  const { uebernahme, gegner, geplant } = state.plan!;
  // Each opponent of the new group was either planned against before or is new, and each planned
  // one either stays or lapses. With 5 opponents and 4 planned, 3 staying means 2 new and 1
  // lapsed.
  expect(uebernahme!.bleibt.length + uebernahme!.neu.length).toBe(gegner);
  expect(uebernahme!.bleibt.length + uebernahme!.verfallen.length).toBe(geplant);
  expect(uebernahme!.verfallen.length).toBeGreaterThan(0);
});

test("figures that could not be read are missing, and a deadline is not taken for none", async () => {
  await demo.signIn("jakob");
  const team = await ownTeam("Herren 2");
  const whole = (await cockpit.loadCockpit(team.team_id))!;
  expect(whole.frist?.meldeschluss).toBeTruthy();
  expect(whole.bruecke.map(({ name }) => name)).toEqual(["Herren 1"]);
  expect(whole.interessenten?.map(({ lastname }) => lastname)).toEqual(["Oberhuber"]);
  // Every listed player falls into exactly one role, so the roles add up to the list.
  expect(Object.values(whole.kader!.jeSchicht).reduce((a, b) => a + b)).toBe(whole.kader!.gemeldet);

  // Each of these reads belongs to a different part of the cockpit, and each part has its own
  // catch: one failure must not take the others or `lage` with it.
  for (const table of ["mm_kaderrollen_sicht", "mm_saisonplan", "mm_interesse_bewerb", "mm_fristen"]) {
    demo.server.faults.set(table, { on: "read", status: 500 });
  }
  const { kader, plan, interessenten, frist, lage } = (await cockpit.loadCockpit(team.team_id))!;
  // `toEqual` tells undefined from null. A `frist` of null would mean that nobody has entered a
  // deadline, and somebody could then write over the one that was merely unreadable.
  expect({ kader, plan, interessenten, frist, lage }).toEqual({
    ...{ kader: null, plan: null, interessenten: null, frist: undefined },
    lage: whole.lage,
  });
});

test("a season that is still to come is planned under the team's latest name, whichever season was asked for", async () => {
  await demo.signIn("jakob");
  const { team_id, season_name } = await ownTeam("Herren 2");
  // Gives the team an earlier season under its old name and renames the latest one. In Postgres
  // the minus binds tighter than `||`, so "Sommer 2026" becomes "Sommer 2025". The leader is
  // copied too, as `loadCockpit` returns null for a team that the account does not lead.
  await demo.server.db.exec(`
    insert into mm_teams (team_id, fed, club_nr, club_name, name, season_name, contest_category, leader_player_id)
      select 'old', fed, club_nr, club_name, name, 'Sommer ' || right(season_name, 4)::int - 1, contest_category, leader_player_id from mm_teams where team_id = '${team_id}';
    update mm_teams set name = 'Herren 2 (4er)' where team_id = '${team_id}'`);
  (await import("@/backend/memo")).leereAlleMemos();
  const { lage, planTeam, plan } = (await cockpit.loadCockpit("old"))!;
  expect(lage.saison).toBe(naechsteSaison(season_name));
  // The plan's five opponents are still found although the team's name now carries its size.
  expect([planTeam.mannschaft, plan?.geplant]).toEqual(["Herren 2 (4er)", 5]);
  // Undone because later tests look for "Herren 2" by its plain name.
  await demo.server.db.exec(`
    update mm_teams set name = 'Herren 2' where team_id = '${team_id}'; delete from mm_teams where team_id = 'old'`);
  (await import("@/backend/memo")).leereAlleMemos();
});

test("while a season is played, its lineups are planned and the next one's entries", async () => {
  await demo.signIn("jakob");
  const team = await ownTeam("Herren 1");
  const answers = async () => (await cockpit.loadCockpit(team.team_id))!;
  const before = await answers();
  expect([before.lage.phase, before.lage.saison]).toEqual(["spieltag", team.season_name]);
  expect(before.planungsSaison).toBe(naechsteSaison(team.season_name));
  expect(before.frist?.saison).toBe(before.planungsSaison);
  // One more player answers for the season being played, not for `planungsSaison`: readiness is
  // counted for the season of `lage`.
  await demo.server.db.query(
    `insert into mm_bereitschaft (fed, club_nr, mannschaft, saison, player_id, wunsch)
      select $1, $2, 'Herren 1', $3, player_id, 'stamm' from mm_team_players where team_id = $4 limit 1`,
    [team.fed, team.club_nr, team.season_name, team.team_id],
  );
  expect((await answers()).kader?.bereitschaft?.geantwortet).toBe(
    before.kader!.bereitschaft!.geantwortet + 1,
  );
});

test("a season without lists and groups goes by the last one, and its captain still leads", async () => {
  await demo.signIn("jakob");
  const team = await ownTeam("Herren 2");
  const before = (await cockpit.loadCockpit(team.team_id))!;
  // The copies get neither `group_id` nor `leader_player_id`, since the insert leaves both out.
  // Group and captain can then only come from the season before.
  await demo.server.db.query(
    `insert into mm_teams (team_id, fed, club_nr, club_name, name, season_name, contest_category)
      select '9' || team_id, fed, club_nr, club_name, name, $1, contest_category from mm_teams
      where club_name = 'TC Lindenhof' and name in ('Herren 1', 'Herren 2') and season_name = $2`,
    [before.planungsSaison, team.season_name],
  );
  (await import("@/backend/memo")).leereAlleMemos();
  const { lage, kader, plan, bruecke } = (await cockpit.loadCockpit(`9${team.team_id}`))!;
  expect(lage.phase).toBe("zusammenfuehren");
  expect([kader?.gemeldet, kader?.gespielt]).toEqual([before.kader?.gemeldet, before.kader?.gespielt]);
  expect([kader?.gespieltIn, plan?.gruppeAus]).toEqual([team.season_name, team.season_name]);
  expect(plan?.gegner).toBe(before.plan?.gegner);
  // The copied "Herren 1" names no leader, so `ist_kapitaen` has to be carried over from last
  // season's row.
  expect(bruecke.map(({ name, ist_kapitaen }) => [name, ist_kapitaen])).toEqual([["Herren 1", true]]);
});

test("only a team's captain has its cockpit", async () => {
  await demo.signIn("jakob");
  // Looked up before felix signs in, because `ownTeam` finds only teams that the current account
  // leads.
  const { team_id } = await ownTeam("Herren 2");
  await demo.signIn("felix");
  expect(await cockpit.loadCockpit(team_id)).toBeNull();
  expect(await cockpit.loadCockpit("999999")).toBeNull();
});

test("a booking names three players and counts all", () => {
  // The rounds run 4, 3, 2, 1, so D is counted among the four but not named. Only A has an entry
  // in the map of names; B and C appear by their ids.
  const spieler = ["A", "B", "C", "D"].map((playerId, i) => ({ playerId, runden: 4 - i, gegner: [] }));
  const caption = (name: string, sticht = true) =>
    lines.brueckenCaption(
      { name, ist_kapitaen: true },
      [{ mannschaft: "Herren 1", spieler, sticht }],
      new Map([["A", "Anton"]]),
      t,
    );
  expect(caption("Herren 1")).toBe("plant mit 4 deiner Leute: Anton (4), B (3), C (2) — für dich weg");
  expect(caption("Herren 1", false)).toMatch(/dein Plan hat Vorrang$/);
  expect(caption("Herren 3")).toBe("führst du auch");
});
