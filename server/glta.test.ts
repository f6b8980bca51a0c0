/*
 * Checks how draw matches are counted after a draw was made again, and what a visitor without an
 * account can read. Both tests only read the rows seeded once at the start, so their order is
 * free.
 */
import type { SupabaseClient } from "@supabase/supabase-js";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "./backend";
import { newClient, signIn } from "./testing";

let backend: Backend;
let member: SupabaseClient;

beforeAll(async () => {
  backend = await startBackend();
  member = (await signIn(backend, "anna@example.org", "Anna")).client;
  // A draw of three matches was made again: one moved to another place, one was played anew, one is open.
  await backend.db.exec(`
    insert into glta_tournaments (guid, title) values ('t', 'Open');
    insert into glta_rankings (pub, category, name, profile_guid) values (1, 1, 'Ann', 'g1');
    insert into glta_draw_matches (tournament_guid, draw_no, round, match_idx, side_top, side_bottom, sets, superseded_at)
    select 't', 1, 1, idx, jsonb_build_object('names', array[top]), jsonb_build_object('names', array[bottom]),
      sets::jsonb, case when replaced then now() end
    from (values
      (0, 'Ann', 'Bea', '[{"top": 6, "bottom": 0}]', true), (1, 'Bea', 'ANN', '[{"top": 0, "bottom": 6}]', false),
      (2, 'Ann', 'Cat', '[{"top": 6, "bottom": 1}]', true), (2, 'Ann', 'Dee', '[]', false),
      (3, 'Ann', 'Eve', '[]', true)) _ (idx, top, bottom, sets, replaced)`);
});
afterAll(() => backend.close());

test("a played match that a new draw took over counts once", async () => {
  const { data: matches } = await member.rpc("glta_matches_for_name", { p_name: "Ann" });
  const opponents = matches.map((row: { namen_gefaltet: string[] }) => row.namen_gefaltet);
  // Bea stands once, since the replaced 6:0 is the same match as the current 0:6 with the sides
  // swapped. Cat stays because that match was played before Dee took its place. Eve is gone:
  // replaced and without sets.
  expect(opponents).toEqual([
    ["bea", "ann"],
    ["ann", "cat"],
    ["ann", "dee"],
  ]);
  expect((await member.rpc("glta_h2h", { p_a: "Ann", p_b: "Bea" })).data).toHaveLength(1);
});

test("signed out there is a calendar, and nobody's name", async () => {
  const guest = newClient(backend);
  const rows = async (client: SupabaseClient, table: string) =>
    (await client.from(table).select("*")).data?.length;
  expect(await rows(guest, "glta_tournaments")).toBe(1);
  for (const table of ["glta_draw_matches", "glta_draw_matches_aktuell", "glta_rankings"]) {
    // The table's name is compared along with the count, so a failure tells which table it was.
    expect([table, await rows(guest, table)]).toEqual([table, 0]);
    // The member's rows prove that the guest's zero comes from access and not from an empty table.
    expect([table, await rows(member, table)]).not.toEqual([table, 0]);
  }
  expect((await guest.rpc("glta_search_players", { p_q: "ann" })).data).toEqual([]);
});
