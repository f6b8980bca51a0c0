/*
 * Runs favoritenSeiten against a test backend filled with federation rows and checks the keys and
 * details it gives back. The fixtures are shared by both tests, and the second still reads rows
 * that the first inserted, so the two must run in the order written. The first covers doubles,
 * singles, missing numbers and an ambiguous pairing, the second a table that answers with an
 * error.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { FavoriteResult, FavoriteUpcoming } from "@/federation/favorite-groups";

const { server, insert } = await startSignedIn();
/**
 * Loaded after the backend has started: a static import would be evaluated before the await above,
 * and sides pulls in the backend client.
 */
const { favoritenSeiten } = await import("./sides");
afterAll(() => server.close());

const result = (more: Partial<FavoriteResult>) =>
  ({ source: "oetv", refKey: "NU1", playedOn: "2026-05-01", drawNo: null, ...more }) as FavoriteResult;
const upcoming = (more: Partial<FavoriteUpcoming>) =>
  ({ source: "oetv", refKey: "NU1", matchKey: null, roundInfo: null, ...more }) as FavoriteUpcoming;

const played = result({ matchRef: "d", opponents: ["Eva Huber", "Ida Egger"] });
const planned = upcoming({ matchKey: "next", tournamentRef: "t1", opponents: ["Eva Huber"] });
const tour = { source: "glta", refKey: "g1", playerName: "Mira Kovač", tournamentRef: "g" } as const;
const onTour = result({ ...tour, drawNo: 3, matchRef: "3/1/0", opponents: ["Ana Novak", "Eva Huber"] });
/**
 * The same matchRef as onTour in another tournament, so a lookup by matchRef alone would mix up
 * the two.
 */
const nextStop = { ...onTour, tournamentRef: "h", opponents: ["Ana Novak"] };
const round = (roundInfo: string, ...opponents: string[]) => upcoming({ ...tour, roundInfo, opponents });

test("the federations' rows tell who played beside the favourite, and against whom", async () => {
  await insert("oetv_player_matches", {
    ...{ player_id: "NU1", match_key: "d", played_on: "2026-05-01", partner_name: " Nora Thal " },
    ...{ opponent_id: "NU7", opponent_name: "Eva Huber", opponent_partner_name: "Ida Egger" },
  });
  await insert("oetv_tournaments", { tournament_id: "t1", name: "Open" });
  // The favourite NU1 stands second on side 2, which makes that side the own one, NU3 the partner
  // and NU7 the opponent.
  await insert("oetv_draw_matches", {
    ...{ tournament_id: "t1", match_key: "next" },
    ...{ side1_ids: ["NU7"], side1_names: ["Eva Huber"] },
    ...{ side2_ids: ["NU3", "NU1"], side2_names: ["Nora Thal", "Lena Brand"] },
  });
  await insert("glta_tournaments", { guid: "g", title: "Spring Open" }, { guid: "h", title: "Lake Open" });
  const match = { tournament_guid: "g", draw_no: 3, draw_label: "WD", sets: [] };
  const side = (...names: string[]) => ({ names });
  // The first row spells the favourite Kovac, without the accent of the fixtures, and must still
  // be found.
  await insert(
    "glta_draw_matches",
    {
      ...{ ...match, round: 1, match_idx: 0 },
      ...{ side_top: side("Ana Novak", "Eva Huber"), side_bottom: side("Mira Kovac", "Zoe Lang") },
    },
    {
      ...{ ...match, tournament_guid: "h", draw_label: "WS", round: 1, match_idx: 0 },
      ...{ side_top: side("Ana Novak"), side_bottom: side("Mira Kovač") },
    },
    { ...match, round: 2, match_idx: 0, side_top: side("Mira Kovač"), side_bottom: side("Ana Novak") },
    { ...match, round: 3, match_idx: 0, side_top: side("Mira Kovač"), side_bottom: side("Ana Novak") },
    { ...match, round: 3, match_idx: 1, side_top: side("Ana Novak"), side_bottom: side("Mira Kovač") },
  );

  const found = await favoritenSeiten(
    [played, onTour, nextStop],
    [planned, round("R2", "Ana Novak"), round("R3", "Ana Novak"), round("Final", "Ana Novak")],
  );
  // The inserted row has no number for Ida Egger, hence the null in second place after NU7. The
  // round called Final yields no entry either.
  expect(Object.fromEntries(found)).toEqual({
    "ergebnis|NU1||d": { partner: ["Nora Thal"], gegnerIds: ["NU7", null] },
    "ansetzung|NU1|t1|next": { partner: ["Nora Thal"], partnerIds: ["NU3"], gegnerIds: ["NU7"] },
    "ergebnis|g1|g|3/1/0": { partner: ["Zoe Lang"], bewerb: "WD" },
    "ergebnis|g1|h|3/1/0": { partner: [], bewerb: "WS" },
    // Of round 3 nobody can say which match is meant.
    "ansetzung|g1|g|R2": { partner: [], bewerb: "WD" },
  });
});

test("what cannot be read is left out", async () => {
  server.faults.set("oetv_player_matches", { status: 500 });
  // The failing table costs the ÖTV result alone; the GLTA result asked for in the same call is
  // still there.
  expect([...(await favoritenSeiten([played, onTour], [])).keys()]).toEqual(["ergebnis|g1|g|3/1/0"]);
});
