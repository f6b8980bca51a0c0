/*
 * Checks the app's figures against counts that SQL makes from the same demo data. One demo backend
 * serves the whole run; each case signs in, loads matches through the app's own code and compares
 * the results with queries on the server's database. The app's modules are imported inside the
 * functions, so they load after the backend address has been set.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../server/backend";
import { DEMO_ACCOUNTS, type DemoName } from "../../server/demo/accounts";

/**
 * Filled by beforeAll and used by the helpers, which therefore work only inside a running test.
 */
let server: Backend;

beforeAll(async () => {
  // The backend has to run first, since its address is known only then.
  server = await startBackend({ demo: true });
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await server.close();
});

/**
 * The order matters: asking for the code is what puts it into server.codes, where the next step
 * reads it instead of from a mail.
 */
async function signIn(name: DemoName) {
  const { backend } = await import("@/backend/client");
  const { email } = DEMO_ACCOUNTS[name];
  await backend.auth.signInWithOtp({ email });
  await backend.auth.verifyOtp({ email, token: server.codes.get(email) ?? "", type: "email" });
}

/**
 * A missing discarded flag counts as not discarded. A missing result drops the row, because a
 * pattern test on null is not true in SQL.
 */
const PLAYED = "has_won is not null and not coalesce(discarded, false) and result !~* 'w\\.o|o\\.k|walk|^wo'";

/**
 * The query is appended to a definition of played, so it should read from that name to stay within
 * the account's rows; $1 is already taken by the user id.
 */
async function counted<Row>(account: DemoName, query: string): Promise<Row[]> {
  const { rows } = await server.db.query<Row>(
    `with played as (select * from oetv_matches where user_id = $1 and ${PLAYED}) ${query}`,
    [DEMO_ACCOUNTS[account].id],
  );
  return rows;
}

test.each(["viktor", "jakob"] as const)(
  "the figures of %s are those that the database counts",
  async (name) => {
    await signIn(name);
    const [
      { loadAllMyMatches },
      { listOetvMatches },
      { opponentsOf },
      years,
      { partnerBilanz, partienMit },
      { partienZu },
    ] = await Promise.all([
      import("@/matches/history/load-history"),
      import("@/federation/oetv/mirror"),
      import("@/matches/history/scope"),
      import("./years"),
      import("./opponents/partners"),
      import("@/matches/history/counting"),
    ]);
    const { matches } = await loadAllMyMatches();

    // "single is not false" keeps rows where single is null, so they count as singles here. The
    // int casts turn the bigint of count into an ordinary integer for the comparison.
    const byYear = await counted<{ jahr: string; siege: number; niederlagen: number }>(
      name,
      `select left(played_on::text, 4) as jahr, count(*) filter (where has_won)::int as siege,
      count(*) filter (where not has_won)::int as niederlagen
      from played where single is not false group by 1 order by 1 desc`,
    );
    const record = (jahr: string) =>
      years.analyseBilanz(years.analyseAuswahl(matches, { jahr, disziplin: "einzel" }));
    // Without a lower bound an empty answer would skip the loop below and pass.
    expect(byYear.length).toBeGreaterThan(name === "viktor" ? 25 : 1);
    for (const { jahr, ...sums } of byYear) expect(record(jahr), jahr).toMatchObject(sums);

    // Ties on matches played are settled by wins, so the app's first opponent has to follow the
    // same order.
    const [most] = await counted<{ played: number; wins: number }>(
      name,
      `select count(*)::int as played, count(*) filter (where has_won)::int as wins from played
      where single is not false group by opponent_id order by 1 desc, 2 desc limit 1`,
    );
    expect(opponentsOf(years.analyseAuswahl(matches, { jahr: "alle", disziplin: "alle" }))[0]).toMatchObject(
      most!,
    );

    // Here single must be exactly false. Ties go to the partner of the latest match.
    const partners = await counted<{ played: number; wins: number }>(
      name,
      `select count(*)::int as played, count(*) filter (where has_won)::int as wins from played
      where single is false group by partner_id order by 1 desc, max(played_on) desc limit 3`,
    );
    const rows = await listOetvMatches();
    const balances = partnerBilanz(rows);
    // toMatchObject also compares the length of arrays, so a missing partner fails.
    expect(balances.slice(0, 3)).toMatchObject(partners);

    // What unfolds below a figure is what it was counted from.
    expect(partienZu(matches, rows)).toHaveLength(rows.length);
    // Checks each partner, not just the three compared above.
    for (const { name: partner, played } of balances)
      expect(partienMit(partner, matches), partner).toHaveLength(played);
  },
);
