/*
 * Runs the lineup queries against a demo backend that both tests share. The modules are imported
 * inside the tests, once the demo has started.
 */
import { afterAll, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";

const demo = await startDemo();
afterAll(() => demo.server.close());

test("places in the lineups that cannot be read are not none", async () => {
  const { meineAufstellungen } = await import("./lineups");
  await demo.signIn("lena");
  expect(await meineAufstellungen()).not.toHaveLength(0);
  // Without this, something remembered from the first call could answer the second, and the fault
  // would never be met.
  (await import("@/backend/memo")).leereAlleMemos();
  demo.server.faults.set("oetv_links", { status: 500 });
  await expect(meineAufstellungen()).rejects.toBeTruthy();
  // The server is shared, so a fault left in place would reach the next test.
  demo.server.faults.clear();
});

test("a lineup that is refused leaves the old one in place", async () => {
  const [{ backend }, { aufstellung, aufstellungSetzen }, { meineSpieltage }] = await Promise.all([
    import("@/backend/client"),
    import("./lineups"),
    import("../../days/match-days"),
  ]);
  // A captain of her team.
  await demo.signIn("lena");
  const [day] = await meineSpieltage();
  const meeting = day?.meeting_ids[0] ?? "";
  const team = day?.team_ids[0] ?? "";
  const place = (player_id: string, position: number) =>
    ({ player_id, rolle: "einzel", position, doppel_brett: null }) as const;

  const listed = await backend.from("mm_team_players").select("player_id").eq("team_id", team).order("rank");
  const [a = "", b = "", c = ""] = (listed.data ?? []).map(({ player_id }) => player_id);

  await aufstellungSetzen(meeting, team, [place(a, 1), place(b, 2)]);
  // One player on two boards breaks a unique key, which Postgres reports as 23505. Reading the
  // lineup afterwards shows that a and b were not removed before the refusal.
  const twice = [place(c, 1), place(c, 2)];
  await expect(aufstellungSetzen(meeting, team, twice)).rejects.toMatchObject({ code: "23505" });
  const own = (await aufstellung(meeting)).filter(({ team_id }) => team_id === team);
  expect(own.map(({ player_id }) => player_id)).toEqual([a, b]);
});
