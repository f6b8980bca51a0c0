import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../../server/backend";

let server: Backend;

/** Opens the page of a club's newest team of that name. */
async function openAs(account: string, name: string, club = "TC Lindenhof") {
  vi.resetModules();
  const { backend } = await import("@/backend/client");
  // A failed read is repeated for seconds; here it simply fails.
  // biome-ignore lint/complexity/useLiteralKeys: the client keeps this setting to itself.
  backend["rest"].retry = false;
  const email = `${account}@lobbit.example`;
  await backend.auth.signInWithOtp({ email });
  await backend.auth.verifyOtp({ email, token: server.codes.get(email) ?? "", type: "email" });
  const { rows } = await server.db.query<{ team_id: string }>(
    "select team_id from mm_teams where club_name = $1 and name = $2 order by season_name desc",
    [club, name],
  );
  const { loadTeam } = await import("./load-team");
  return loadTeam(rows[0]!.team_id);
}

beforeAll(async () => {
  server = await startBackend({ demo: true });
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await server.close();
});

test("who is on no list of a team sees where they would stand, unless they cannot play there", async () => {
  const damen = await openAs("lena", "Damen 2");
  expect(damen).toMatchObject({ aufListe: false, fremd: false, meinPlan: null });
  expect(damen?.einstieg?.platz).toBeGreaterThan(0);
  expect(damen?.fristLage).not.toBeNull();
  expect((await openAs("lena", "Herren 2"))?.einstieg).toBeNull();
});

test("a club that the user only follows is never the own side", async () => {
  expect((await openAs("lena", "Damen 1"))?.chance).toBeNull();
  expect(await openAs("lena", "Damen 1", "TC Rabensteg")).toMatchObject({
    gegenUns: { club_name: "TC Lindenhof" },
    chance: { geschaetzt: false },
  });
});

test("a listed player sees the plan with its opponents' clubs before the season exists", async () => {
  const team = await openAs("paul", "Herren 2");
  expect(team).toMatchObject({ aufListe: true, einstieg: null, fristLage: null });
  expect(team?.meinPlan?.eingeplant).toBeGreaterThan(0);
  expect(team?.meinPlan?.gegner.map(({ vereinName }) => vereinName)).not.toContain(null);

  // A plan that cannot be read is not an empty one.
  server.faults.set("mm_saisonplan", { on: "read", status: 500 });
  expect((await openAs("paul", "Herren 2"))?.meinPlan).toBeNull();
});
