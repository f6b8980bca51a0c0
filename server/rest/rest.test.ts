/*
 * Tests the REST server from outside, mostly through the Supabase client and with plain `fetch`
 * where a request has to be malformed. All tests share one backend, one signed-in user and the
 * rows inserted at the start. Rows written by a test stay for those after it, so some expectations
 * hold only because earlier tests left certain tables as they did.
 */
import type { SupabaseClient } from "@supabase/supabase-js";
import { afterAll, beforeAll, describe, expect, test } from "vitest";
import { type Backend, startBackend } from "../backend";
import { newClient, signIn } from "../testing";

/**
 * Filled by `beforeAll`, so these can be read only inside tests and in functions that tests call,
 * not while the file is being collected.
 */
let backend: Backend;
let anna: SupabaseClient;
let id: string;

/**
 * Stored with one match and used again as a bound in a filter, where both the strict comparison
 * and the equality depend on it being the same instant.
 */
const DAY = "2026-05-02T10:00:00+00:00";

beforeAll(async () => {
  backend = await startBackend();
  ({ client: anna, id } = await signIn(backend, "anna@example.org", "Anna"));
  // Backslashes pass through three readers: four in this template become two in the SQL, and the
  // array literal turns them into one, so the name is `Back\slash`. The match of tournament `gone`
  // has no parent on purpose. Numbers are padded to five digits so that sorting the keys as text,
  // m00001 to m09000, is also sorting by number.
  await backend.db.exec(`
    insert into oetv_tournaments (tournament_id, name) values ('t1', 'Frühlingscup');
    insert into oetv_draw_matches (tournament_id, match_key, round_info, side1_names, side2_names, scheduled) values
      ('t1', 'A|½ F 1', '½ F', '{"Müller, Jan",""}', '{"O''Neil \\"Ace\\""}', '${DAY}'),
      ('t1', 'A|Finale (1)', 'Finale', '{Huber}', '{"Back\\\\slash"}', null),
      ('gone', 'B,1', '1 .R', '{Huber}', null, '2026-05-01T10:00:00Z');
    insert into oetv_player_matches (player_id, match_key, fed_rank)
      select 'NU1', 'm' || lpad(n::text, 5, '0'), 4.125 from generate_series(1, 9000) n`);
});
afterAll(() => backend.close());

/**
 * The error is checked first, so that a refused request shows its reason and not just a missing
 * list. Sorting makes the result independent of the row order, which these queries leave open.
 */
const keys = (result: { data: { match_key: string }[] | null; error: unknown }) => {
  expect(result.error).toBeNull();
  return result.data?.map((row) => row.match_key).sort();
};

describe("reading", () => {
  // Builds a new query for each case, because filters add up on the query they are called on.
  const draws = () => anna.from("oetv_draw_matches").select("match_key");

  // Queries are wrapped in functions because this table is built before `beforeAll` has set the
  // client. In the nested group, `B,1` is a day before the bound, `A|½ F 1` lies exactly on it and
  // has a key greater than `A`, and the final has no date and fails both branches. With two
  // groups, the first lets the final and `B,1` through, and the second drops `B,1`, which has
  // another tournament and a date. The escaped wildcard finds nothing since no key holds a real
  // percent sign.
  test.each<[string, () => PromiseLike<{ data: { match_key: string }[] | null; error: unknown }>, string[]]>([
    [
      "in, with characters of the notation itself",
      () => draws().in("match_key", ["A|½ F 1", "A|Finale (1)", "B,1", 'x"']),
      ["A|½ F 1", "A|Finale (1)", "B,1"],
    ],
    [
      "a list holds a name with comma and blank",
      () => draws().contains("side1_names", '{"Müller, Jan"}'),
      ["A|½ F 1"],
    ],
    [
      "a list shares a name",
      () => draws().overlaps("side1_names", ["Huber", "Maier"]),
      ["A|Finale (1)", "B,1"],
    ],
    ["not null", () => draws().not("side2_names", "is", null), ["A|½ F 1", "A|Finale (1)"]],
    [
      "lists and quotes inside a group",
      () => draws().or('side1_names.cs.{"Müller, Jan"},side2_names.cs."{\\"Back\\\\\\\\slash\\"}"'),
      ["A|½ F 1", "A|Finale (1)"],
    ],
    [
      "two groups hold both",
      () => draws().or("round_info.eq.Finale,round_info.eq.1 .R").or("tournament_id.eq.t1,scheduled.is.null"),
      ["A|Finale (1)"],
    ],
    [
      "a nested group",
      () => draws().or(`scheduled.lt.${DAY},and(scheduled.eq."${DAY}",match_key.gt.A)`),
      ["A|½ F 1", "B,1"],
    ],
    ["a star stands for any text", () => draws().ilike("match_key", "*finale*"), ["A|Finale (1)"]],
    ["but not in an expression", () => draws().regexIMatch("match_key", "\\*|finale \\("), ["A|Finale (1)"]],
    ["an escaped wildcard is one too", () => draws().ilike("match_key", "A|\\%"), []],
    ["any case", () => draws().ilike("match_key", "%FINALE%"), ["A|Finale (1)"]],
  ])("%s", async (_, ask, expected) => {
    // Sorted the same way as in `keys`, so the cases may list their matches in any order.
    expect(keys(await ask())).toEqual(expected.sort());
  });

  test("a parent is embedded under its alias, and null where it is missing", async () => {
    const { data } = await anna
      .from("oetv_draw_matches")
      .select("match_key, turnier:oetv_tournaments(name)")
      .order("scheduled", { ascending: false, nullsFirst: true });
    // The match without a date comes first, then 2 May, then 1 May. The last one keeps its row
    // although its tournament does not exist.
    expect(data).toEqual([
      { match_key: "A|Finale (1)", turnier: { name: "Frühlingscup" } },
      { match_key: "A|½ F 1", turnier: { name: "Frühlingscup" } },
      { match_key: "B,1", turnier: null },
    ]);
    // With `!inner` the filter on the parent also removes matches: the one without a tournament
    // drops out and two remain.
    const inner = anna.from("oetv_draw_matches").select("match_key, oetv_tournaments!inner(name)");
    expect(keys(await inner.eq("oetv_tournaments.name", "Frühlingscup"))).toHaveLength(2);
  });

  test("places inside JSON have names of their own, numbers stay numbers", async () => {
    const match = crypto.randomUUID();
    // Two sets with different values tell the ends apart: index 0 gives 6, and index -1, counted
    // from the end, gives 4.
    const payload = { match: { sets: [{ a: 6 }, { a: 4 }], name: "x" } };
    await anna.from("match_backups").upsert({ match_id: match, profile_id: id, payload });
    const { data } = await anna
      .from("match_backups")
      .select(
        "match:payload->match, first:payload->match->sets->0->a, last:payload->match->sets->-1->a, " +
          "payload->match->>name, profile_id",
      )
      .eq("match_id", match);
    // The path without an alias is named after its last step, `name`. The others carry the alias
    // from the select, and 6 and 4 must arrive as numbers, not as strings.
    expect(data).toEqual([{ match: payload.match, first: 6, last: 4, name: "x", profile_id: id }]);
  });

  test("pages end with an empty one, and thousands of rows come whole", async () => {
    const rows = () => anna.from("oetv_player_matches").select("match_key, fed_rank").order("match_key");
    expect((await rows()).data).toHaveLength(9000);
    // Ranges count from 0 and include both ends, so 1000 to 1999 ends with the 2000th row, m02000.
    expect((await rows().range(1000, 1999)).data?.at(-1)).toEqual({ match_key: "m02000", fed_rank: 4.125 });
    // This range starts right behind the last row. A client that reads page by page until one is
    // empty needs an empty list here, not an error.
    expect(await rows().range(9000, 9999)).toMatchObject({ data: [], error: null });
    const count = await anna.from("oetv_player_matches").select("*", { count: "exact", head: true });
    expect(count).toMatchObject({ count: 9000, data: null, error: null });
  });

  // Tournament `t1` has two matches and `nothing` has none. No row is acceptable to `maybeSingle`
  // but not to `single`, and too many rows give the same code as too few.
  test("at most one row: none is null, two are an error", async () => {
    const draw = (value: string) =>
      anna.from("oetv_draw_matches").select("match_key").eq("tournament_id", value);
    expect(await draw("nothing").maybeSingle()).toMatchObject({ data: null, error: null });
    expect((await draw("t1").maybeSingle()).error?.code).toBe("PGRST116");
    expect((await draw("nothing").single()).error?.code).toBe("PGRST116");
  });
});

describe("writing", () => {
  // Every call draws a new id, so guests of different tests do not collide. Fields in `more` come
  // last and replace the defaults.
  const player = (more: object) => ({
    id: crypto.randomUUID(),
    display_name: "Gast",
    created_by: id,
    ...more,
  });

  test("an upsert changes only what it sends, or nothing at all", async () => {
    const key = { fed: "TTV", club_nr: "1", bewerb: "herren:ak", zielsaison: "Sommer 2027" };
    await backend.db.exec(`
      insert into oetv_links (user_id, nu_intern_nr) values ('${id}', 'NU1');
      insert into mm_teams (team_id, fed, club_nr, name, leader_player_id) values ('1', 'TTV', '1', 'Herren 1', 'NU1')`);
    const plans = anna.from("mm_meldeplaene");
    await plans.upsert({ ...key, notiz: "bleibt", zuordnung: { NU1: "1" } });
    // The second upsert leaves `notiz` out, so the stored text has to survive. `zuordnung` is sent
    // and replaced, and the null inside its JSON must be kept as a value, not dropped.
    const { data } = await plans.upsert({ ...key, zuordnung: { NU1: null } }).select("notiz, zuordnung");
    expect(data).toEqual([{ notiz: "bleibt", zuordnung: { NU1: null } }]);

    const guest = player({});
    await anna.from("players").insert(guest);
    // Same id with another name: if the duplicate were written and not skipped, the name read back
    // would be `Anders`. The list also holds a new player, so one statement meets both a known and
    // an unknown id.
    const again = { ...guest, display_name: "Anders" };
    const options = { onConflict: "id", ignoreDuplicates: true };
    expect((await anna.from("players").upsert([again, player({})], options)).error).toBeNull();
    expect((await anna.from("players").select("display_name").eq("id", guest.id)).data).toEqual([
      { display_name: "Gast" },
    ]);
    // Without the upsert options the same id breaks the primary key, and PostgreSQL's own code
    // reaches the client.
    expect((await anna.from("players").insert(guest)).error?.code).toBe("23505");
  });

  // The count is known only after the rows are inserted, so the error alone proves little. Looking
  // for both ids afterwards shows that the insertion was undone as a whole.
  test("a write meant for one row is taken back when it hits more", async () => {
    const guests = [player({}), player({})];
    const insertion = anna.from("players").insert(guests).select("id").single();
    expect((await insertion).error?.code).toBe("PGRST116");
    const ids = guests.map((guest) => guest.id);
    expect((await anna.from("players").select("id").in("id", ids)).data).toEqual([]);
  });

  test("written rows come back only when asked for", async () => {
    expect(await anna.from("profiles").update({ bio: "x" }).eq("id", id)).toMatchObject({
      data: null,
      status: 204,
    });
    // The filter finds the row by the `x` written just before, while the answer shows the value
    // after the change, `y`.
    const { data } = await anna.from("profiles").update({ bio: "y" }).eq("bio", "x").select("bio");
    expect(data).toEqual([{ bio: "y" }]);
  });
});

test("hostile requests get an error of their own, and the server goes on", async () => {
  const { data } = await anna.auth.getSession();
  // Requests carry a valid session, so that they are not turned away merely for lacking one. The
  // `prefer` header asks writes to return their rows.
  const headers = { authorization: `Bearer ${data.session?.access_token}`, prefer: "return=representation" };
  const text = encodeURIComponent;
  // The cases mix SQL inside names and values, nesting thousands of levels deep, very long lists
  // and patterns, unknown operators, tables and columns, broken encoding and JSON, huge bodies,
  // and finally writes without a filter, which would touch every row they can reach.
  const requests: [method: string, path: string, body?: string][] = [
    ["GET", "profiles?select=id;drop table profiles"],
    ["GET", `profiles?select=${text('"id\\" from profiles--"')}`],
    ["GET", `profiles?select=${"players(".repeat(4000)}`],
    ["GET", `profiles?select=${"id,".repeat(3000)}id`],
    ["GET", "profiles?select=id::regclass"],
    ["GET", "profiles?order=id;select"],
    ["GET", "profiles?limit=-1"],
    ["GET", "profiles?id=eq.1' or '1'='1"],
    ["GET", "profiles?display_name=eq.%00"],
    ["GET", `profiles?display_name=ilike.${text("\\")}`],
    ["GET", `profiles?or=${"(and".repeat(9000)}`],
    ["GET", `posts?mentions=eq.${"[".repeat(8000)}`],
    ["GET", `posts?mentions->a=in.(${"[".repeat(8000)})`],
    ["GET", `posts?or=(mentions.cs.${"[".repeat(8000)})`],
    ["GET", `profiles?display_name=like.${"%25a".repeat(8000)}`],
    ["GET", `posts?select=mentions${"->a".repeat(8000)}`],
    [
      "GET",
      `posts?select=${"author:profiles!posts_author_id_fkey(posts!posts_author_id_fkey(".repeat(2)}id))))`,
    ],
    ["GET", "profiles?or=(id.eq.1"],
    ["GET", "profiles?display_name=sql.1"],
    ["GET", "profiles?display_name=constructor.1"],
    ["GET", "profiles?or=(display_name.constructor.1)"],
    ["GET", "posts?select=profiles(display_name)"],
    ["GET", "profiles?other.id=eq.1"],
    ["GET", "pg_authid"],
    ["GET", "auth.users"],
    ["GET", "%E0%A4%A"],
    ["POST", "rpc/pg_sleep", '{"seconds": 100}'],
    ["POST", "rpc/heartbeat", '{"p_version": null, "p_platform": null, "x) --": 1}'],
    ["POST", "crash_reports", "{"],
    ["POST", "crash_reports", "[1]"],
    ["POST", "crash_reports", '{"source": "a", "report": "b", "x\\") --": 1}'],
    ["POST", "crash_reports", `[${"{},".repeat(2_000_000)}{}]`],
    ["POST", "rpc/resolve_player_identity", `{"p_name": "${"ł ".repeat(1_000_000)}"}`],
    ["POST", "match_backups", `{"payload": ${"[".repeat(50_000)}${"]".repeat(50_000)}}`],
    ["PATCH", "profiles", '{"bio": "everybody"}'],
    ["DELETE", "match_backups"],
  ];
  for (const [method, path, body] of requests) {
    const response = await fetch(`${backend.url}/rest/v1/${path}`, { method, headers, body });
    const answer = (await response.json()) as Record<string, unknown>;
    // Paths can be many thousands of characters long, so only the start is kept. It is compared
    // along with the result so that a failure names its request.
    const request = `${method} ${path.slice(0, 60)}`;
    // Status 300 counts as a proper refusal because an embed with several possible relationships
    // is answered with it. A 500 would mean that the input got as far as an unexpected failure.
    expect([request, response.status >= 300 && response.status < 500]).toEqual([request, true]);
    expect(Object.keys(answer)).toEqual(expect.arrayContaining(["code", "details", "hint", "message"]));
  }
  // After all this the table still exists, the server still answers, and the user sees just her
  // own profile.
  expect((await anna.from("profiles").select("id")).data).toEqual([{ id }]);
});

test("tests can let anything fail, be slow or be missing", async () => {
  const { faults } = backend;
  const read = () => anna.from("oetv_player_matches").select("match_key").order("match_key");
  // The failure starts with the second page: the first thousand rows arrive, and the next read
  // gets exactly the status, code and message set here.
  faults.set("oetv_player_matches", { status: 500, code: "57014", message: "canceled", fromPage: 2 });
  expect((await read().range(0, 999)).error).toBeNull();
  expect(await read().range(1000, 1999)).toMatchObject({
    status: 500,
    error: { code: "57014", message: "canceled" },
  });

  // Keys name a function, a table or a single column, and each kind has its own error code when it
  // is missing. A missing column fails only when it is asked for by name; with `*` it is simply
  // absent from the rows.
  faults.set("mein_profil_links", { missing: true });
  faults.set("glta_draw_matches_aktuell", { missing: true });
  faults.set("oetv_draw_matches.superseded_at", { missing: true });
  expect((await anna.rpc("mein_profil_links")).error?.code).toBe("PGRST202");
  expect((await anna.from("glta_draw_matches_aktuell").select("*")).error?.code).toBe("PGRST205");
  expect((await anna.from("oetv_draw_matches").select("superseded_at")).error?.code).toBe("42703");
  expect((await anna.from("oetv_draw_matches").select("*")).data?.[0]).not.toHaveProperty("superseded_at");

  // The connection is cut after the work is done: the client sees an error although the row is
  // stored. The exact list of rows also shows that the crash reports refused in the test before
  // left nothing behind.
  faults.set("crash_reports", { cut: "after", times: 1 });
  const report = { source: "boot-js", report: "arrives" };
  expect((await newClient(backend).from("crash_reports").insert(report)).error).not.toBeNull();
  const { rows } = await backend.db.query("select report from crash_reports");
  expect(rows).toEqual([{ report: "arrives" }]);

  // Only the sign-in service is down, so a procedure call with the session already held must still
  // be answered.
  faults.set("auth", { status: 503 });
  expect((await anna.auth.getUser()).error?.name).toBe("AuthRetryableFetchError");
  expect((await anna.rpc("is_admin")).data).toBe(false);
  // Faults stay in force until they are removed, and the last check shows that the service
  // recovers without a restart.
  faults.clear();
  expect((await anna.auth.getUser()).data.user?.id).toBe(id);
});
