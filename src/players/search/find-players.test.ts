/*
 * Runs the ÖTV player search against a test backend holding two players, to pin down how typed
 * words are matched with surname and first name.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { zerlegeNamen } from "./player-hit";

/**
 * The backend must be up before the search module loads. A static import would run ahead of this
 * line, hence the dynamic one below.
 */
const { server, insert } = await startSignedIn();
const { findOetvPlayers } = await import("./find-players");
afterAll(() => server.close());

test("a player is found by either name, in either order", async () => {
  await insert(
    "oetv_player_stats",
    { player_id: "NU1", firstname: "Lena", lastname: "Brandauer" },
    { player_id: "NU2", firstname: "Brigitte", lastname: "Lenz" },
  );
  const found = async (text: string) =>
    (await findOetvPlayers(zerlegeNamen(text)))?.rows.map(({ playerId }) => playerId);
  // "lena" is tried as a surname first, finds nobody, and is then tried as a first name.
  for (const text of ["Lena Brandauer", "Brandauer Lena", "brandauer, lena", "lena"]) {
    expect(await found(text), text).toEqual(["NU1"]);
  }
  // "len" already matches the surname Lenz, so the swapped search does not run and Lena stays out.
  expect(await found("len")).toEqual(["NU2"]);
  // One fitting part is not enough: nobody is called both Brandauer and Eva.
  expect(await found("Brandauer Eva")).toEqual([]);
});
