/*
 * Checks what the loaders of professional matches return and in which order, against a test server
 * with a database. The single test fills the table once and puts its questions to the same six
 * rows.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, insert } = await startSignedIn();
const { ladeProPartien, ladeProTurnier, ladeProTurniere } = await import("./load-pro-matches");
afterAll(() => server.close());

/** Written as "tour tournament status hour"; the id is all of it. */
async function played(...lines: string[]): Promise<void> {
  for (const id of lines) {
    // Split at spaces, so a tournament's name must be one word. "atp Lakeside upcoming 12" starts
    // at 12:00 UTC.
    const [tour, tournament, status, hour] = id.split(" ");
    const scheduled_at = `2026-05-01T${hour}:00:00Z`;
    await insert("pro_matches", { id, tour, tournament, status, scheduled_at });
  }
}

test("what is played now comes first, whatever the size of its tournament", async () => {
  await played(
    "atp Lakeside upcoming 12",
    "atp Lakeside finished 08",
    "atp Lakeside finished 10",
    "wta Lakeside upcoming 11",
    "wta Harbour live 15",
  );
  // Has no tournament, so the list of tournaments must leave it out.
  await insert("pro_matches", { id: "nowhere", status: "upcoming", scheduled_at: "2026-05-02T08:00:00Z" });

  const ids = (rows: { id: string }[]) => rows.map(({ id }) => id);
  expect(ids(await ladeProPartien(3))).toEqual([
    "wta Harbour live 15",
    "wta Lakeside upcoming 11",
    "atp Lakeside upcoming 12",
  ]);
  // Harbour leads with one match because it is live. Lakeside appears once for each tour, with 3
  // matches and 1.
  expect(await ladeProTurniere()).toEqual([
    { tour: "wta", name: "Harbour", partien: 1, live: true },
    { tour: "atp", name: "Lakeside", partien: 3, live: false },
    { tour: "wta", name: "Lakeside", partien: 1, live: false },
  ]);
  // Asked by name alone, so both tours come back mixed, by time.
  expect(ids(await ladeProTurnier("Lakeside"))).toEqual([
    "atp Lakeside upcoming 12",
    "wta Lakeside upcoming 11",
    "atp Lakeside finished 10",
    "atp Lakeside finished 08",
  ]);
  expect((await ladeProTurnier("Harbour"))[0]).toMatchObject({
    isDoubles: false,
    setsP1: null,
    stale: false,
  });
});
