import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { startDemo } from "@/backend/test-backend";
import { withAssignment, withNewcomer, withNewTeam } from "./entry-draft";

let demo: Awaited<ReturnType<typeof startDemo>>;
let entry: typeof import("./load-entry");

beforeAll(async () => {
  demo = await startDemo();
  entry = await import("./load-entry");
});
afterEach(() => demo.server.faults.clear());
afterAll(async () => {
  vi.unstubAllEnvs();
  await demo.server.close();
});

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
  for (const team of ["neu:1", null, mannschaften[1]!.teamId]) {
    void entry.saveDraft({ key: key!, draft: withAssignment(draft, player, team), since });
  }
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
  const others = { ...since };
  for (const changed of [one, withAssignment(one, b, null), one]) {
    await entry.saveDraft({ key: key!, draft: changed, since });
  }
  // Whoever takes a change back has the plan as it was.
  expect((await entry.loadEntry(team_id, null))!.draft.zuordnung[b]).toBe(draft.zuordnung[b]);
  await entry.saveDraft({ key: key!, draft: other, since: others });
  const { zuordnung, zugaenge, felder } = (await entry.loadEntry(team_id, null))!.draft;
  expect([zuordnung[a], zuordnung[b]]).toEqual([null, null]);
  expect(zugaenge).toContainEqual(newcomer);
  expect(felder).toEqual(one.felder);
});

test.each(["mm_meldeplaene_mit_name", "mm_meine_mannschaften", "mm_team_players"])(
  "without %s the preview is shown but not changed",
  async (table) => {
    await demo.signIn("jakob");
    const { team_id } = await teamNamed("Herren 2");
    expect((await entry.loadEntry(team_id, null))?.isIncomplete).toBe(false);
    demo.server.faults.set(table, { on: "read", status: 500 });
    expect((await entry.loadEntry(team_id, null))?.isIncomplete).toBe(true);
  },
);

test("a plan from before is held against the lists of the season that exists by now", async () => {
  await demo.signIn("review");
  const { team_id, season_name } = await teamNamed("Herren 35 1");
  const since = (await entry.loadEntry(team_id, season_name))!;
  const { key, draft, abgleich } = since;
  expect(abgleich).toBeNull();
  const { rows } = await demo.server.db.query<{ team_id: string }>(
    "select team_id from mm_teams where name = 'Herren 35 1' and club_name = 'TC Lindenhof' order by season_name",
  );
  const old = rows[0]!.team_id;
  expect(old).not.toBe(team_id);
  const asBefore = Object.fromEntries(Object.keys(draft.zuordnung).map((player) => [player, old]));
  await entry.saveDraft({ key: key!, draft: { ...draft, zuordnung: asBefore }, since });
  const after = (await entry.loadEntry(team_id, season_name))!;
  expect(after.draft.zuordnung).toEqual(draft.zuordnung);
  expect(after.abgleich).toEqual({ abweichungen: [], passend: Object.keys(asBefore).length });
});
