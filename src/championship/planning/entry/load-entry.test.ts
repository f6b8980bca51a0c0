/*
 * Runs loading and saving of entry plans against a demo backend with a real database. The tests
 * play captains who save in turn or from an outdated plan, and check what the merged plan holds
 * afterwards. Others make single tables fail or add a new season to the database. They share one
 * backend and run in order, so plans stored by one test are still there in the next.
 */
import { afterAll, afterEach, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";
import { withAssignment, withNewcomer, withNewTeam } from "./entry-draft";

/**
 * The backend has to be up before load-entry is evaluated. A static import would run ahead of this
 * line, hence the dynamic one below.
 */
const demo = await startDemo();
const entry = await import("./load-entry");
// A fault left in place would make the reads of later tests fail too.
afterEach(() => demo.server.faults.clear());
afterAll(() => demo.server.close());

/**
 * Takes the latest season when a team name exists in several. The name has to exist, as an empty
 * result is not caught here.
 */
async function teamNamed(name: string): Promise<{ team_id: string; season_name: string }> {
  const { rows } = await demo.server.db.query<{ team_id: string; season_name: string }>(
    "select team_id, season_name from mm_teams where name = $1 and club_name = 'TC Lindenhof' order by season_name desc",
    [name],
  );
  return rows[0]!;
}

test("of several saves the last one holds, and a load waits for it", async () => {
  await demo.signIn("jakob");
  const { team_id } = await teamNamed("Herren 2");
  const since = (await entry.loadEntry(team_id, null))!;
  const { key, draft, mannschaften, spieler } = since;
  expect(mannschaften.map(({ name }) => name)).toEqual(["Herren 1", "Herren 2"]);
  const player = spieler[0]!.playerId;
  // The saves are not awaited, so they overlap. The last team differs from the first two, which
  // shows that neither of those wins.
  for (const team of ["neu:1", null, mannschaften[1]!.teamId]) {
    void entry.saveDraft({ key: key!, draft: withAssignment(draft, player, team), since });
  }
  // Nothing here waits for the saves. loadEntry does so itself, by finding the pending draft under
  // the same key.
  const after = (await entry.loadEntry(team_id, null))!;
  expect(after.draft).toEqual(withAssignment(draft, player, mannschaften[1]!.teamId));
  expect(after.stored?.geaendert_name).toBe("Jakob Steindl");
});

test("what two captains change on two phones is in the plan, whoever saves last", async () => {
  await demo.signIn("jakob");
  const { team_id } = await teamNamed("Herren 2");
  const since = (await entry.loadEntry(team_id, null))!;
  const { key, draft, spieler, mannschaften } = since;
  const [a = "", b = ""] = spieler.map(({ playerId }) => playerId);
  const newcomer = { player_id: "NEU", name: "Neu", itn: null, herkunft: null };
  // Both began with the same plan.
  const one = withNewTeam(withAssignment(draft, a, null), mannschaften);
  const other = withNewcomer(withAssignment(draft, b, null), newcomer);
  // Drafts are remembered by the identity of their origin. The copy has no history yet and so
  // stands for the second phone.
  const others = { ...since };
  // The second draft takes b out and the third puts b back. Each is compared with the one stored
  // before it, so the return of b counts as a change too.
  for (const changed of [one, withAssignment(one, b, null), one]) {
    await entry.saveDraft({ key: key!, draft: changed, since });
  }
  // Whoever takes a change back has the plan as it was.
  expect((await entry.loadEntry(team_id, null))!.draft.zuordnung[b]).toBe(draft.zuordnung[b]);
  // This draft still has a in the old team, but its captain never touched a. So only b and the
  // newcomer are taken from it, and a stays out.
  await entry.saveDraft({ key: key!, draft: other, since: others });
  const { zuordnung, zugaenge, felder } = (await entry.loadEntry(team_id, null))!.draft;
  expect([zuordnung[a], zuordnung[b]]).toEqual([null, null]);
  expect(zugaenge).toContainEqual(newcomer);
  expect(felder).toEqual(one.felder);
});

test("what another captain decides later about a player stays", async () => {
  const { team_id } = await teamNamed("Herren 2");
  const plan = async () => (await entry.loadEntry(team_id, null))!;
  await demo.signIn("jakob");
  const jakob = await plan();
  const { key, spieler, mannschaften } = jakob;
  const [anton = "", samuel = ""] = spieler.map(({ playerId }) => playerId);
  const first = withAssignment(jakob.draft, anton, mannschaften[1]!.teamId);
  await entry.saveDraft({ key: key!, draft: first, since: jakob });

  // The other captain reads the plan afresh before deciding, then the first one is signed in
  // again.
  const decide = async (team: string | null) => {
    await demo.signIn("review");
    const robin = await plan();
    await entry.saveDraft({ key: key!, draft: withAssignment(robin.draft, anton, team), since: robin });
    await demo.signIn("jakob");
  };
  await decide(null);
  // The origin is still the first plan, but its history now starts at the draft stored last.
  // Compared with that, only samuel has changed, so the other captain's null for anton stays.
  const shown = await entry.saveDraft({
    ...{ key: key!, since: jakob },
    draft: withAssignment(first, samuel, null),
  });
  expect(shown.draft).toEqual((await plan()).draft);
  expect([shown.draft.zuordnung[anton], shown.draft.zuordnung[samuel]]).toEqual([null, null]);

  // What was taken over from them is not this captain's own decision.
  await decide(mannschaften[1]!.teamId);
  // Here the origin is the returned plan, in which anton is already null. With the old origin that
  // null would look like this captain's own change and would undo the decision just made.
  const next = withAssignment(shown.draft, samuel, mannschaften[1]!.teamId);
  const { zuordnung } = (await entry.saveDraft({ key: key!, draft: next, since: shown })).draft;
  expect([zuordnung[anton], zuordnung[samuel]]).toEqual([mannschaften[1]!.teamId, mannschaften[1]!.teamId]);
});

test("a plan is never stored over one that was not read", async () => {
  await demo.signIn("jakob");
  const { team_id } = await teamNamed("Herren 2");
  const { meldeplanLaden, meldeplanSichern } = await import("./entry-store");
  const { fed, clubNr, bewerb } = (await entry.loadEntry(team_id, null))!.key!;
  const stored = () => meldeplanLaden(fed, clubNr, bewerb, "Sommer 2099");
  // Uses a season far ahead, so that no plan exists at first and the first save has to insert one.
  const save = (team: string, over: Awaited<ReturnType<typeof stored>>) =>
    meldeplanSichern(fed, clubNr, bewerb, "Sommer 2099", { NU1: team }, {}, over);
  // Both claim that there was no plan. The first inserts a row, the second meets it, is ignored
  // and gets no row back.
  expect([await save("a", null), await save("b", null)]).toEqual([true, false]);
  const first = await stored();
  // Storing "c" changes the time of the last change, so "d", which still refers to the old time,
  // matches no row.
  expect([await save("c", first), await save("d", first)]).toEqual([true, false]);
  expect((await stored())!.zuordnung).toEqual({ NU1: "c" });
});

// The flag says whether a failed read locks the plan. Sign-ups are not part of it, so their
// failure leaves it open for changes.
test.each([
  ["mm_meldeplaene_mit_name", true],
  ["mm_meine_mannschaften", true],
  ["mm_team_players", true],
  ["mm_interesse_bewerb", false],
])("without %s the preview is shown, but not in place of a whole one", async (table, isIncomplete) => {
  await demo.signIn("jakob");
  const { team_id } = await teamNamed("Herren 2");
  expect((await entry.loadEntry(team_id, null, true))?.isIncomplete).toBe(false);
  const { leereAlleMemos } = await import("@/backend/memo");
  // Remembered answers would hide the fault, so they are dropped before each read that should meet
  // it.
  leereAlleMemos();
  demo.server.faults.set(table, { on: "read", status: 500 });
  expect((await entry.loadEntry(team_id, null))?.isIncomplete).toBe(isIncomplete);
  leereAlleMemos();
  await expect(entry.loadEntry(team_id, null, true)).rejects.toBeDefined();
});

test("a plan from before is held against the lists of the season that exists by now", async () => {
  await demo.signIn("review");
  const { team_id, season_name } = await teamNamed("Herren 35 1");
  // Plans for the team's own season, so its present lists are also the ones to compare with.
  const since = (await entry.loadEntry(team_id, season_name))!;
  const { key, draft, abgleich } = since;
  // The lists alone give no comparison: no plan is stored yet.
  expect(abgleich).toBeNull();
  const { rows } = await demo.server.db.query<{ team_id: string }>(
    "select team_id from mm_teams where name = 'Herren 35 1' and club_name = 'TC Lindenhof' order by season_name",
  );
  const old = rows[0]!.team_id;
  expect(old).not.toBe(team_id);
  // Puts everybody in the team's id from the oldest season, as a plan would have it that was made
  // before the new teams existed.
  const asBefore = Object.fromEntries(Object.keys(draft.zuordnung).map((player) => [player, old]));
  await entry.saveDraft({ key: key!, draft: { ...draft, zuordnung: asBefore }, since });
  const after = (await entry.loadEntry(team_id, season_name))!;
  expect(after.draft.zuordnung).toEqual(draft.zuordnung);
  expect(after.abgleich).toEqual({ abweichungen: [], passend: Object.keys(asBefore).length });
});

test("a season's teams without lists have last season's players, and nobody is missed on a list to come", async () => {
  await demo.signIn("jakob");
  const { team_id, season_name } = await teamNamed("Herren 2");
  const before = (await entry.loadEntry(team_id, null))!;
  const next = before.key!.zielsaison;
  const run = (sql: string, ...values: unknown[]) => demo.server.db.query(sql, values);
  // Copies both teams into the next season under new ids, but without any players.
  await run(
    `insert into mm_teams (team_id, fed, club_nr, club_name, name, season_name, contest_category)
      select '9' || team_id, fed, club_nr, club_name, name, $1, contest_category from mm_teams
      where club_name = 'TC Lindenhof' and season_name = $2 and name in ('Herren 1', 'Herren 2')`,
    next,
    season_name,
  );
  // The club's teams may be remembered from the load above, without the new rows.
  (await import("@/backend/memo")).leereAlleMemos();
  const created = async () => (await entry.loadEntry(`9${team_id}`, next))!;
  const { spieler, draft, abgleich } = await created();
  expect(spieler.map(({ playerId }) => playerId)).toEqual(before.spieler.map(({ playerId }) => playerId));
  expect(Object.keys(draft.zuordnung)).toEqual(Object.keys(before.draft.zuordnung));
  // The tests above have stored a plan for this season, so null can only come from the empty
  // lists.
  expect(abgleich).toBeNull();

  // One list is out, without a player who has left it: a name, though no list has it.
  await run(
    `insert into mm_team_players (team_id, player_id, firstname, lastname, rank)
      select '9' || team_id, player_id, firstname, lastname, rank from mm_team_players where team_id = $1 and rank > 1`,
    team_id,
  );
  const { abweichungen } = (await created()).abgleich!;
  // A player without a known name would appear under the bare id, which this pattern finds.
  expect(abweichungen.some(({ name }) => /NU\d/.test(name))).toBe(false);
  // Only the list of Herren 2 is out. Players planned for Herren 1 are still awaited and must not
  // be reported as missing.
  expect(new Set(abweichungen.flatMap(({ art, geplant }) => (art === "fehlt" ? geplant : [])))).toEqual(
    new Set(["Herren 2"]),
  );
});
