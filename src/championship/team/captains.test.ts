/*
 * Checks how captains are appointed, removed and recognised. The first test writes rows to a test
 * backend and reads them back; the second one passes hand-made rows to the pure functions and
 * needs no stored data.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { TeamRow } from "../league/teams";

let app: Awaited<ReturnType<typeof startSignedIn>>;
let captains: typeof import("./captains");

// ./captains is imported after startSignedIn, so that it loads when the test backend is already
// up.
beforeAll(async () => {
  app = await startSignedIn();
  captains = await import("./captains");
  await app.insert("oetv_links", { user_id: app.account, nu_intern_nr: "NU1" });
  await app.insert("mm_clubs", { fed: "TTV", club_nr: "1", name: "TC Nord" });
  await app.insert("mm_teams", {
    team_id: "10",
    fed: "TTV",
    club_nr: "1",
    name: "Damen 1",
    season_name: "Sommer 2027",
    leader_player_id: "NU1",
  });
  const players = ["NU1", "NU2", "NU3"].map((player_id, i) => ({ team_id: "10", player_id, rank: i + 1 }));
  await app.insert("mm_team_players", ...players);
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await app.server.close();
});

test("whoever was refused once, or still waits, can be appointed", async () => {
  const row = (player_id: string, status: string) => ({
    team_id: "10",
    player_id,
    quelle: "beantragt",
    status,
  });
  await app.insert("mm_captains", row("NU2", "abgelehnt"), row("NU3", "offen"));
  // The new "delegiert" row does not collide with the "beantragt" one, since quelle is part of the
  // conflict key. delegieren then deletes the rows that are not active, which leaves two rows and
  // not four.
  for (const player of ["NU2", "NU3"]) await captains.delegieren("10", player);
  const known = await captains.kapitaene("10");
  expect(known.map(({ player_id, quelle, status }) => [player_id, quelle, status]).sort()).toEqual([
    ["NU2", "delegiert", "aktiv"],
    ["NU3", "delegiert", "aktiv"],
  ]);
  // Only the row of NU2 is left, and naming team 10 twice does not return it twice.
  await captains.kapitaenEntziehen("10", "NU3");
  expect(await captains.kapitaeneMehrerer(["10", "10"])).toHaveLength(1);
});

test("a team is led by whom the federation names, and by whom its captains appoint", () => {
  const team = { team_id: "10", leader_player_id: "NU1", coleader_player_id: null } as TeamRow;
  const row = (player_id: string, status: "offen" | "aktiv" | "abgelehnt") =>
    ({ team_id: "10", player_id, quelle: "beantragt", status }) as const;
  // NU1 is named by the federation and has a row as well, so it is expected twice; the refused NU4
  // is dropped.
  const rows = [row("NU1", "aktiv"), row("NU2", "aktiv"), row("NU3", "offen"), row("NU4", "abgelehnt")];
  expect(
    captains.captainEntries(team, rows, String).map(({ playerId, quelle }) => [playerId, quelle]),
  ).toEqual([
    ["NU1", "verband"],
    ["NU1", "beantragt"],
    ["NU2", "beantragt"],
    ["NU3", "beantragt"],
  ]);
  const leads = (player: string | null) => captains.leadsTeam(team, [], rows, player);
  // NU3 is listed but still waits, so it does not lead.
  expect(["NU1", "NU2", "NU3", null].map(leads)).toEqual([true, true, false, false]);
  // For a team among the user's own, ist_kapitaen decides alone: false wins although NU1 is the
  // team's leader.
  const inOwnClub = (ist_kapitaen: boolean) =>
    captains.leadsTeam(team, [{ team_id: "10", ist_kapitaen }], rows, "NU1");
  expect([true, false].map(inOwnClub)).toEqual([true, false]);
  expect(captains.leadsTeam(null, [], rows, "NU1")).toBe(false);
});
