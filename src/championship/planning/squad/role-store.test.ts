/*
 * Exercises the role store through a backend that is started once for the file, with an account
 * linked to NU1, who leads the same team in two seasons under the ids 10 and 20. One test follows
 * a player's role and note through three writes, the other races accepted suggestions against a
 * captain's decision. Rows are not cleared in between, so each test keeps to player numbers of its
 * own.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

let app: Awaited<ReturnType<typeof startSignedIn>>;
let store: typeof import("./role-store");

beforeAll(async () => {
  app = await startSignedIn();
  // The import at the top level is of types alone. A static one would load the backend client
  // before startSignedIn has run.
  store = await import("./role-store");
  await app.insert("oetv_links", { user_id: app.account, nu_intern_nr: "NU1" });
  await app.insert("mm_clubs", { fed: "TTV", club_nr: "1", name: "TC Nord" });
  const team = { fed: "TTV", club_nr: "1", name: "Damen 1", leader_player_id: "NU1" };
  await app.insert(
    "mm_teams",
    { ...team, team_id: "10", season_name: "Sommer 2082" },
    { ...team, team_id: "20", season_name: "Sommer 2083" },
  );
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await app.server.close();
});

test("a role goes on into the next season, and its note stays until it is cleared", async () => {
  const team = { fed: "TTV", clubNr: "1", mannschaft: "Damen 1" };
  const known = async () =>
    (await store.kaderrollenMitNotiz(team)).map(({ player_id, rolle, notiz }) => [player_id, rolle, notiz]);

  await store.rolleSetzen(team, "NU2", "stamm", " Knie ", "10");
  // The conflict key has no team_id, so this hits the row written for team 10. The undefined note
  // is left out of the upsert, and "Knie" stays.
  await store.rolleSetzen(team, "NU2", "aushilfe", undefined, "20");
  expect(await known()).toEqual([["NU2", "aushilfe", "Knie"]]);
  // A blank note is trimmed to nothing and written as null, unlike undefined.
  await store.rolleSetzen(team, "NU2", "ruhend", " ");
  expect(await known()).toEqual([["NU2", "ruhend", null]]);
  expect(await store.kaderrollen(team)).toMatchObject([{ player_id: "NU2", rolle: "ruhend" }]);
  expect(await store.kaderrollen({ ...team, mannschaft: "Damen 2" })).toEqual([]);
});

test("accepted suggestions leave what a captain has decided meanwhile", async () => {
  const { saveSuggestions } = await import("./squad-changes");
  const { mannschaft } = await import("../../league/teams");
  const team = { fed: "TTV", clubNr: "1", mannschaft: "Damen 1" };
  await store.rolleSetzen(team, "NU3", "ruhend");
  const suggested = ["NU3", "NU4", "NU5"].map((playerId) => ({ playerId, rolle: "stamm" as const }));
  const accepted = saveSuggestions((await mannschaft("20"))!, suggested);
  // Either order ends in "aushilfe" for NU5: rolleSetzen overwrites a suggestion that came first,
  // and the suggestions skip a row that is already there.
  await Promise.all([accepted, store.rolleSetzen(team, "NU5", "aushilfe")]);
  const roles = new Map((await store.kaderrollen(team)).map(({ player_id, rolle }) => [player_id, rolle]));
  expect(["NU3", "NU4", "NU5"].map((player) => roles.get(player))).toEqual(["ruhend", "stamm", "aushilfe"]);
});
