/*
 * Takes one account through the `oetv-player` function on a running backend: search, lookup,
 * linking, refresh, unlinking and lockout. The seeded rows stand in for the federation's data, and
 * what a step stores is read back through the member's own client. The steps build on each other:
 * the refresh needs the link made just before it, and the failed tries come last because they
 * block further linking.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "../backend";
import { newClient, signIn } from "../testing";

let backend: Backend;
beforeAll(async () => {
  backend = await startBackend();
  await backend.db.exec(`
    insert into oetv_player_stats (player_id, firstname, lastname, club_name, fed_nickname, fed_rank, birthyear) values
      ('NU1', 'Jürgen', 'Moser', 'TC Nord', 'WTV', 4.125, 1988), ('NU2', 'Eva', 'Moserová', 'TC Süd', 'NÖTV', 5, 1990);
    insert into oetv_licences (player_id, licence_nr) values ('NU1', 'L-77');
    insert into oetv_player_matches
      (player_id, match_key, played_on, result, won, opponent_name, fed_rank, fed_rank_delta, discarded) values
      ('NU1', 'a', '2026-04-01', '6:4 3:6 10:8', true, 'Eva', 4.2, -0.075, false),
      ('NU1', 'b', '2026-04-01', '1:6 1:6', false, 'Eva', 4.125, 0.1, true)`);
});
afterAll(() => backend.close());

test("players are found, checked, and linked with their licence only", async () => {
  const { client, id } = await signIn(backend, "anna@example.org", "Anna");
  // Gives the answer, or the bare HTTP status when the call failed, so that both kinds compare in
  // one line.
  const ask = async (body: object, from = client) => {
    const { data, error } = await from.functions.invoke("oetv-player", { body });
    return data ?? (error.context as Response).status;
  };
  expect(await ask({ lastname: "moser", firstname: "ju" }, newClient(backend))).toBe(401);
  // Case and umlauts are folded, so "ju" finds Jürgen. Moserová begins with "moser" too, but Eva
  // fails the first name.
  expect(await ask({ lastname: "moser", firstname: "ju" })).toEqual({
    players: [
      {
        playerId: "NU1",
        firstname: "Jürgen",
        lastname: "Moser",
        club_name: "TC Nord",
        fed_nickname: "WTV",
        fed_rank: 4.125,
        birth_year: 1988,
      },
    ],
  });
  expect(await ask({ playerId: "NU1" })).toEqual({ source: "portal" });
  expect(await ask({ playerId: "NU2" })).toEqual({ source: "mirror" });
  expect(await ask({ playerId: "NU9" })).toBe(404);

  expect(await ask({ playerId: "NU9", licenceNr: "L-77" })).toBe(404);
  // NU2 exists, but the licence belongs to NU1: 403, where an unknown player gives 404.
  expect(await ask({ playerId: "NU2", licenceNr: "L-77" })).toBe(403);
  expect(await ask({ playerId: "NU1", licenceNr: " L-77 " })).toEqual({
    linked: true,
    name: "Jürgen Moser",
    club: "TC Nord",
    federation: "WTV",
  });
  expect(await ask({ refresh: true })).toEqual({ refreshed: true, matches: 2 });
  const { data: matches } = await client
    .from("oetv_matches")
    .select("sets_won, sets_lost, itn_after, has_won")
    .eq("discarded", false);
  // 6:4 3:6 10:8 makes 2:1 in sets, and 4.2 - 0.075 gives 4.125.
  expect(matches).toEqual([{ sets_won: 2, sets_lost: 1, itn_after: 4.125, has_won: true }]);
  const { data: standings } = await client
    .from("oetv_standings")
    .select("itn")
    .eq("captured_on", "2026-04-01");
  expect(standings).toEqual([{ itn: 4.125 }]);
  const own = () => client.from("profiles").select("oetv_player_id").eq("id", id);
  expect((await own()).data).toEqual([{ oetv_player_id: "NU1" }]);
  // Removing the link must also clear the player on the profile, whose row stays.
  await client.from("oetv_links").delete().not("user_id", "is", null);
  expect((await own()).data).toEqual([{ oetv_player_id: null }]);

  // After these tries even the pair that linked before is refused.
  for (let attempt = 1; attempt <= 30; attempt++) await ask({ playerId: "NU2", licenceNr: "0" });
  expect(await ask({ playerId: "NU1", licenceNr: "L-77" })).toBe(429);
});
