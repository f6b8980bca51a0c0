/*
 * Checks that the demo world is consistent, holds the special cases that the app has to cope with,
 * and can be moved to another day. Most tests are tables of SQL fragments that `count` runs
 * against one backend shared by the whole file. The tests about a change of day seed a database of
 * their own for a fixed date, alter rows as an account would, and then call `catchUpDemo`. The
 * last block signs in as the demo accounts and asks through the client; it changes the shared
 * backend, so its order matters.
 */
import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../backend";
import { createDatabase } from "../database";
import { signIn } from "../testing";
import { DEMO_ACCOUNTS, type DemoName, PROOFS } from "./accounts";
import { catchUpDemo, seedDemo } from "./seed";

let backend: Backend;
beforeAll(async () => {
  backend = await startBackend({ demo: true });
});
// Puts the real clock back even when a test with a faked one fails halfway.
afterEach(() => {
  vi.useRealTimers();
});
afterAll(() => backend.close());

/**
 * Counts the rows of any query. Postgres allows `select from x` without columns, so the fragments
 * below need none. The cast to int makes the result a plain number.
 */
const count = async (query: string) =>
  (await backend.db.query<{ n: number }>(`select count(*)::int as n from (${query}) found`)).rows[0]?.n;

test("nothing refers to something that does not exist", async () => {
  // Reads the foreign keys from the catalog and writes one query for each, which finds rows whose
  // target is missing. Postgres enforces these keys with triggers, so rows loaded while triggers
  // are off would go unnoticed. A key of two columns becomes `(a.x, a.y) = (b.x, b.y)`; both lists
  // are ordered by `n`, or the columns would be paired wrongly. Rows with a null in the key are
  // skipped, as the constraint itself does.
  const { rows } = await backend.db.query<{ query: string; name: string }>(`
    select format('select from %s a where num_nulls(%s) = 0 and not exists (select from %s b where (%s) = (%s))',
        conrelid::regclass, string_agg('a.' || quote_ident(own.attname), ', '), confrelid::regclass,
        string_agg('a.' || quote_ident(own.attname), ', ' order by n),
        string_agg('b.' || quote_ident(other.attname), ', ' order by n)) as query,
      conname as name
    from pg_constraint, unnest(conkey, confkey) with ordinality keys (own_no, other_no, n)
      join pg_attribute own on true join pg_attribute other on true
    where contype = 'f' and own.attrelid = conrelid and own.attnum = own_no
      and other.attrelid = confrelid and other.attnum = other_no
    group by conname, conrelid, confrelid`);
  // Without this, a catalog query that finds nothing would let the loop pass with no check made.
  expect(rows.length).toBeGreaterThan(60);
  // The constraint's name is the message of a failure, as the generated query is hard to read.
  for (const { query, name } of rows) expect(await count(query), name).toBe(0);
});

// The last value is the exact number of rows without a counterpart. It is 1 for the three tables
// that point at `oetv_tournaments`, so the test fails when that orphan disappears as well as when
// a second one joins it. Unlike in the test above, a null key counts as an orphan, because it
// equals nothing.
test.each([
  ["draw matches", "oetv_draw_matches", "tournament_id", "oetv_tournaments", "tournament_id", 1],
  ["entries", "oetv_tournament_registrations", "tournament_id", "oetv_tournaments", "tournament_id", 1],
  [
    "watched tournaments",
    "oetv_tournament_favorites",
    "tournament_id",
    "oetv_tournaments",
    "tournament_id",
    1,
  ],
  ["squads", "mm_team_players", "player_id", "oetv_player_stats", "player_id", 0],
  ["home teams", "mm_meetings", "team_home_id", "mm_teams", "team_id", 0],
  ["guest teams", "mm_meetings", "team_guest_id", "mm_teams", "team_id", 0],
  ["captains", "mm_captains", "team_id", "mm_teams", "team_id", 0],
  ["wishes of players", "mm_bereitschaft", "player_id", "oetv_links", "nu_intern_nr", 0],
  ["ranked players", "glta_rankings", "profile_guid", "glta_members", "profile_guid", 0],
  ["GLTA draws", "glta_draw_matches", "tournament_guid", "glta_tournaments", "guid", 0],
])("%s without the row they name: %s.%s", async (_what, from, key, to, otherKey, orphans) => {
  expect(
    await count(
      `select from ${from} a where not exists (select from ${to} b where b.${otherKey} = a.${key})`,
    ),
  ).toBe(orphans);
});

// Each text continues `select from`, so it can be a table with a condition, a join or a whole
// subquery in parentheses, and one row is enough. `opponent_name` has to occur in three forms:
// plain text, a JSON object, and an object written inside a JSON string. For the last, `#>> '{}'`
// unwraps the string, and the result begins with a brace although `jsonb_typeof` says "string".
test.each([
  [
    "a replaced draw match that was played",
    "oetv_draw_matches where superseded_at is not null and result <> ''",
  ],
  ["one that was not", "oetv_draw_matches where superseded_at is not null and result is null"],
  [
    "a day without a time",
    "oetv_draw_matches where to_char(scheduled at time zone 'Europe/Vienna', 'HH24:MI') = '23:59'",
  ],
  [
    "a pair as two entries",
    `oetv_tournament_registrations a join oetv_tournament_registrations b using (tournament_id, competition_id)
      where a.partner_id = b.player_id and b.partner_id = a.player_id`,
  ],
  [
    "two competitions of one name",
    "(select from oetv_competitions group by tournament_id, name having count(*) > 1)",
  ],
  ["a consolation draw of the ÖTV", "oetv_draw_matches where field = 'B-Bewerb'"],
  ["a qualifying round", "oetv_draw_matches where field = 'Qualifikation'"],
  ["a group", "oetv_draw_matches where round_info = 'G2'"],
  ["a final in quotes", `oetv_draw_matches where round_info = '"Finale"'`],
  ["a consolation draw of the GLTA", "glta_draw_matches where draw_no > 100000"],
  ["a label with an HTML entity", "glta_draw_matches where draw_label like '%&#39;%'"],
  ["a bye", "glta_draw_matches where (side_bottom ->> 'bye')::boolean"],
  [
    "a player without a page",
    "oetv_player_matches m left join oetv_player_stats s using (player_id) where s.player_id is null",
  ],
  ["a walkover", "oetv_player_matches where result = 'w.o.'"],
  ["a retirement", "oetv_player_matches where result like '% ret.'"],
  ["a discarded result", "oetv_player_matches where discarded"],
  ["a result that is not rated yet", "oetv_player_matches where fed_rank is null"],
  ["a withdrawn entry", "oetv_registrations where not active"],
  ["names as text", "oetv_matches where opponent_name::text !~ '[{]'"],
  ["names as an object", "oetv_matches where jsonb_typeof(opponent_name) = 'object'"],
  [
    "names as an object in a text",
    "oetv_matches where opponent_name #>> '{}' like '{%' and jsonb_typeof(opponent_name) = 'string'",
  ],
  ["a refused captain", "mm_captains where status = 'abgelehnt'"],
  ["a moved meeting", "mm_verlegungen where alt <> neu"],
  ["a meeting today", "mm_meetings where private.vienna_day(scheduled) = private.today()"],
  ["a name that two players share", "(select from glta_members group by name having count(*) > 1)"],
  ["rankings with other categories", "(select from glta_rankings group by pub having min(category) > 5)"],
  ["3,000 matches of one player", "(select from oetv_matches group by user_id having count(*) >= 3000)"],
])("there is %s", async (_case, where) => {
  expect(await count(`select from ${where}`)).toBeGreaterThan(0);
});

/**
 * A piece of SQL, not a value: it is pasted into the queries unquoted. Postgres adds before it
 * joins texts, so in 2026 this gives "Sommer 2027".
 */
const next = "'Sommer ' || date_part('year', private.today()) + 1";

// A team is recognised across seasons by federation, club number and name together, since club
// numbers repeat between federations. A new opponent is thus one whose three values occur in no
// other season. A `having` without `group by` treats the whole table as one group: the query for
// all nine federations gives one row or none. Titles such as "one without a place" continue the
// one before.
test.each([
  [
    "a new opponent",
    `mm_teams t where season_name = ${next} and not exists (
    select from mm_teams where (fed, club_nr, name) = (t.fed, t.club_nr, t.name) and season_name <> ${next})`,
  ],
  [
    "a planned opponent who is not in the new group",
    `mm_saisonplan p where mannschaft = 'Herren 35 1' and not exists (
    select from mm_teams where (fed, club_nr, name, season_name)
      = (p.fed, p.gegner_club_nr, p.gegner_mannschaft, ${next}))`,
  ],
  ["a club number of two federations", "(select from mm_clubs group by club_nr having count(*) > 1)"],
  ["a captain elsewhere", "mm_teams join oetv_links on nu_intern_nr = leader_player_id where fed = 'OÖTV'"],
  ["a club of every federation", "(select from mm_clubs having count(distinct fed) = 9)"],
  [
    "a player nominated twice on one day",
    `(select from mm_aufstellungen_tag
    group by player_id, spieltag having count(*) > 1)`,
  ],
  [
    "an answer by the captain of another team",
    `mm_availability_kapitaen a join mm_team_players p using (player_id)
    where p.team_id <> a.team_id`,
  ],
  [
    "an account on a list it does not lead",
    `mm_team_players p join oetv_links on nu_intern_nr = player_id
    join mm_teams t using (team_id) where t.name = 'Herren 2'
      and player_id not in (t.leader_player_id, t.coleader_player_id)`,
  ],
  ["a resting player", "mm_kaderrollen where mannschaft = 'Damen 1' and rolle = 'ruhend'"],
  ["a listed player without an ITN", "mm_team_players where fed_rank is null"],
  ["one without a place", "mm_team_players where rank is null"],
  ["a meeting without a day", "mm_meetings where scheduled is null"],
  ["a past one without a result", "mm_meetings where scheduled < private.today() and matches_home is null"],
  ["a drawn one", "mm_meetings where matches_home = matches_guest"],
  ["a penalty", "mm_matches where home_penalty"],
  ["a walkover of a board", "mm_matches where home_wo or guest_wo"],
  ["a meeting of doubles only", "mm_teams where format_singles = 0"],
  ["a smaller team", "mm_teams where name like '%(4er)'"],
  ["a youth team", "mm_teams where contest_category = 'youth'"],
  ["a winter season", "mm_teams where season_name like 'Winter%'"],
  ["a place in the second team", "mm_interesse where antwort = 'zweier'"],
  ["a refused sign-up", "mm_interesse where antwort = 'abgesagt'"],
  ["one who signs off", "mm_interesse where status = 'nicht_dabei'"],
  [
    "one who is on no list",
    `mm_interesse i where not exists (
    select from mm_team_players where player_id = i.player_id)`,
  ],
  ["a newcomer in an entry plan", "mm_meldeplaene where jsonb_array_length(zugaenge) > 0"],
  ["a withdrawn team", `mm_meldeplaene where felder @> '[{"zurueckgezogen": true}]'`],
  ["a refused club role", "mm_vereinsrollen where status = 'abgelehnt'"],
  [
    "a message about planning for a captain",
    `notifications n join mm_teams t on t.team_id = data ->> 'team_id' join oetv_links l on l.user_id = profile_id
      where kind = 'mm_planung_start' and nu_intern_nr = leader_player_id`,
  ],
  ["a distant deadline", "mm_fristen where fed = 'OÖTV' and meldeschluss > private.today() + 42"],
  ["a full car", "mm_fahrten f where plaetze = (select count(*) from mm_mitfahrer where fahrt_id = f.id)"],
])("the championship has %s", async (_case, where) => {
  expect(await count(`select from ${where}`)).toBeGreaterThan(0);
});

/**
 * Ends inside an open `where`, so callers can go on with `and` or with `having`. With `having` and
 * no grouping, all matches of the player form one group, and `count` gives 1 or 0. The player is
 * found by first and last name, which must equal the account's name exactly.
 */
const ofPlayer = (name: DemoName) =>
  `oetv_player_matches join oetv_player_stats using (player_id)
    where concat_ws(' ', firstname, lastname) = '${DEMO_ACCOUNTS[name].name}'`;
/**
 * In the path, `@` is the recorded match. The operator `@?` asks whether the path finds anything
 * at all.
 */
const backups = (path: string) => `match_backups where payload @? '$.match ? (${path})'`;
/**
 * Here `@` is one event at a time. A backup counts once, however many of its events fit.
 */
const events = (path: string) => `tournament_backups where payload @? '$.tournament.events[*] ? (${path})'`;

// A lower `fed_rank` is better: Jakob improves because a match of the last 200 days carries a
// value more than 0.3 above his present one, and for Nora it is the other way round. A draw of 16
// has four rounds, so one single won result leaves three to play. Its first round has 8 matches,
// so match number 9 needs a larger draw. Tobias must have exactly six matches within 730 days and
// at least one older.
test.each([
  [
    "a defeat of the tour's star",
    `glta_draw_matches where side_top -> 'names' ? '${DEMO_ACCOUNTS.mira.name}' and (side_bottom ->> 'won')::boolean`,
  ],
  ["her lost final", `glta_winners where '${DEMO_ACCOUNTS.mira.name}' = any (players) and row_idx % 2 = 1`],
  [
    "five recorded singles against one person",
    `(select from match_backups, jsonb_array_elements(payload -> 'match' -> 'players') p
      where (p ->> 'is_guest')::boolean group by p ->> 'display_name' having count(*) = 5)`,
  ],
  ["a recording for the tour's ranking", backups('@.rating_system == "glta"')],
  ["a recorded match that was given up", "matches where end_reason = 'retired'"],
  ["one that was abandoned", "matches where end_reason = 'abandoned'"],
  [
    "somebody else's recording of Jakob's match",
    `oetv_match_recordings where not live and payload -> 'stats' is not null and recorder_name <> 'Lena Brandauer'
      and payload -> 'match' -> 'players' @> '[{"display_name": "Jakob Steindl"}]'`,
  ],
  [
    "an opponent of Lena's in both federations",
    `oetv_matches m join glta_members on name = m.opponent_name #>> '{}'
      where user_id = '${DEMO_ACCOUNTS.lena.id}' and single
        and not exists (select from profiles where display_name = name)`,
  ],
  [
    "a player who never discards",
    `(select from ${ofPlayer("sophie")} having count(*) > 50 and not bool_or(discarded))`,
  ],
  ["one who often does", `(select from ${ofPlayer("carla")} having count(*) filter (where discarded) > 5)`],
  [
    "an opponent who discards what Lena won",
    "oetv_player_matches where discarded and opponent_id = 'NU200001'",
  ],
  [
    "a player who gets better",
    `${ofPlayer("jakob")} and played_on > private.today() - 200 and oetv_player_matches.fed_rank > oetv_player_stats.fed_rank + 0.3`,
  ],
  [
    "one who gets worse",
    `${ofPlayer("nora")} and played_on > private.today() - 200 and oetv_player_matches.fed_rank < oetv_player_stats.fed_rank - 0.3`,
  ],
  [
    "six singles after two years without any",
    `(select from ${ofPlayer("tobias")} having count(*) filter (where played_on > private.today() - 730) = 6
      and min(played_on) < private.today() - 730)`,
  ],
  [
    "a regular doubles partner",
    "(select from oetv_matches group by user_id, double_partner having count(*) > 9)",
  ],
  ["a booked win of an own tournament", events("@.booked == true")],
  [
    "an own knock-out that goes on",
    events("@.draw_size == 16 && @.results.size() == 1 && @.results[0].won == true"),
  ],
  [
    "an event of another member",
    `shared_tournaments where structure -> 'events' @> '[{"participant_profile_id": "${DEMO_ACCOUNTS.jakob.id}"}]'`,
  ],
  [
    "members who contradict each other",
    "(select from shared_tournament_results group by event_id, round having count(distinct won) = 2)",
  ],
  ["a recording for an own tournament", backups("exists(@.tournament_event_id)")],
  ["an expired licence", "oetv_licences where licence_expiry < private.today()"],
  ["a professional qualifying match", "pro_matches where is_qualifying"],
  ["one without a tournament", "pro_matches where tournament is null"],
  [
    "a tournament of both tours",
    "(select from pro_matches group by tournament having count(distinct tour) = 2)",
  ],
  ["a children's tournament", "oetv_tournaments where class_kids"],
  ["a main draw above 16", "oetv_draw_matches where round_info = '1 .R' and match_nr > 8"],
  ["a match for the third place", "oetv_draw_matches where round_info = 'klF'"],
  [
    "a drawn competition beside the first with its PDF",
    "oetv_competitions where competition_id like '%2' and draw_pdf_url <> ''",
  ],
  [
    "a message about a favourite's result that leads to it",
    `notifications join oetv_player_matches m
      on (player_id, match_key) = (data ->> 'player_id', data ->> 'match_key') where kind = 'favorite_result'`,
  ],
])("players and results: there is %s", async (_case, where) => {
  expect(await count(`select from ${where}`)).toBeGreaterThan(0);
});

// Needs a database of its own, because the shared one is already dated today.
test("data of an earlier day catch up, and keep what accounts have entered", async () => {
  const db = await createDatabase({});
  await seedDemo(db, "2026-03-03");
  // Stands for something an account has typed in. If catching up wrote the recording anew, this
  // text would be gone.
  await db.exec("update oetv_match_recordings set score_summary = 'mine' where live");
  await catchUpDemo(db);
  const { rows } = await db.query(`
    select r.score_summary, private.vienna_day(d.scheduled) = private.today() as today
    from oetv_match_recordings r join oetv_draw_matches d using (tournament_id, match_key) where live`);
  // Also says that there is exactly one live recording, and that its draw match has moved to
  // today.
  expect(rows).toEqual([{ score_summary: "mine", today: true }]);
  await db.close();
});

test("on another day recorded matches and answers still lie on the days of the federation's", async () => {
  const db = await createDatabase({});
  await seedDemo(db, "2026-03-03");
  const all = async (query: string) => (await db.query<{ id: string; day: string }>(query)).rows;
  // Gives the day of a recording only if `played_on` and the Vienna day of `finished_at` agree.
  // Otherwise the day is null and cannot equal the federation's, so one comparison covers both
  // fields.
  const recorded = () =>
    all(`select match_id as id, case payload #>> '{match,played_on}' when finished then finished end as day
      from match_backups, lateral (select
        private.vienna_day((payload #>> '{match,finished_at}')::timestamptz)::text as finished) where payload -> 'match' ? 'oetv_match_key' order by match_id`);
  // The same matches with the day on which the federation has them. Both lists are sorted by
  // `match_id`, so they can be compared place by place. `distinct` folds rows that agree; a match
  // with two different days would appear twice and fail.
  const official = () =>
    all(`select distinct match_id as id, private.vienna_day(scheduled)::text as day from match_backups
      join oetv_draw_matches on match_key = payload #>> '{match,oetv_match_key}'
        and tournament_id = payload #>> '{match,oetv_tournament_id}' order by match_id`);
  const before = await recorded();
  expect(before).toEqual(await official());
  const [changed] = before;
  // Any difference in the payload will do here: it makes the first recording one that an account
  // has edited.
  await db.query(
    "update match_backups set payload = jsonb_set(payload, '{match,notes}', '1') where match_id = $1",
    [changed?.id],
  );
  // Changes every answer, so that an answer written anew while catching up could be told by its
  // status.
  await db.exec("update mm_availability set status = 'nein'");

  await catchUpDemo(db);
  const after = await recorded();
  // The edited recording keeps its old day, while all the others follow the federation's matches.
  expect(after[0]).toEqual(changed);
  expect(after.slice(1)).toEqual((await official()).slice(1));
  // Without this the test would also pass if nothing had moved, neither recordings nor draw
  // matches.
  expect(after[1]?.day).not.toBe(before[1]?.day);
  // Each row found here would be an answer that was lost or that lies on a day without a meeting.
  // The inner condition on null is needed: `not in` over a list with a null is never true, and the
  // wrong days would go unseen.
  expect(
    await all(`select from mm_availability where status <> 'nein' or spieltag not in
      (select private.vienna_day(scheduled) from mm_meetings where scheduled is not null)`),
  ).toEqual([]);
  await db.close();
});

test("at New Year plans, wishes, sign-ups and deadlines stay with their season", async () => {
  // Only `Date` is faked. Timers stay real, so asynchronous work goes on as usual.
  vi.useFakeTimers({ toFake: ["Date"], now: new Date("2026-12-29T18:00:00+01:00") });
  const db = await createDatabase({});
  await seedDemo(db, "2026-12-29");
  /** How many rows of each kind there are for the season that is planned. */
  const planned = async () => {
    // The greatest name is the latest summer, because the years all have four digits and sort as
    // text like numbers.
    const { rows } = await db.query<{ next: string }>(
      "select max(season_name) as next from mm_teams where season_name like 'Sommer%'",
    );
    const tables = ["mm_bereitschaft", "mm_bereitschaft_kapitaen", "mm_saisonplan", "mm_fristen"];
    // Builds a single select with one subquery for each kind, so the answer is one row of named
    // counts. The season is stored as `saison`, as `zielsaison` or inside `data`, depending on the
    // table.
    const counts = await db.query(
      `select ${[
        ...tables.map((table) => `(select count(*) from ${table} where saison = $1) as ${table}`),
        "(select count(*) from mm_interesse where zielsaison = $1) as mm_interesse",
        "(select count(*) from mm_meldeplaene where zielsaison = $1) as mm_meldeplaene",
        "(select count(*) from notifications where data ->> 'saison' = $1) as notifications",
      ]}`,
      [rows[0]?.next],
    );
    return counts.rows[0] as Record<string, number>;
  };
  const before = await planned();
  // Every kind must have rows to begin with, or equal counts of zero would prove nothing.
  expect(Math.min(...Object.values(before))).toBeGreaterThan(0);
  await db.exec("update mm_bereitschaft set notiz = 'mine'");

  // Four days later, but in a new year: the season after the current one is now "Sommer 2028"
  // instead of "Sommer 2027".
  vi.setSystemTime(new Date("2027-01-02T09:00:00+01:00"));
  await catchUpDemo(db);
  // `planned` looks up the latest summer again, so equal counts mean that all these rows still
  // carry the same season name as the teams.
  expect(await planned()).toEqual(before);
  // The birth year is kept in two tables, which must still agree after the move. `distinct` leaves
  // one row for each season; a single wish without the note "mine" would add another and fail the
  // test.
  const { rows } = await db.query(`
    select distinct notiz, saison, (select date_part('year', birthdate) from oetv_links where nu_intern_nr = 'NU200001')
      = (select birthyear from oetv_player_stats where player_id = 'NU200001') as same_age
      from mm_bereitschaft order by saison`);
  const seasons = ["Sommer 2027", "Sommer 2028"];
  expect(rows).toEqual(seasons.map((saison) => ({ notiz: "mine", saison, same_age: true })));
  await db.close();
});

describe("the accounts are in the middle of it", () => {
  const { lena, jakob, mira, tobias, viktor } = DEMO_ACCOUNTS;

  // Has to run before the test that links Tobias: the backend is shared, and here he must still
  // have neither federation.
  test("each knows its federations", async () => {
    const { client } = await signIn(backend, lena.email);
    const ids = [lena, jakob, mira, tobias].map(({ id }) => id);
    const { data } = await client
      .from("profiles")
      .select("oetv_player_id, glta_player_name")
      .in("id", ids)
      .order("id");
    // The ids end in the account's number, so ordering by id gives Lena, Jakob, Mira and Tobias.
    // Only whether a link exists matters, hence the double negation.
    expect(data?.map((row) => [!!row.oetv_player_id, !!row.glta_player_name])).toEqual([
      [true, true],
      [true, false],
      [false, true],
      [false, false],
    ]);
  });

  test("Lena has a match to record today, a team to lead, and played on this day a year ago", async () => {
    const { client } = await signIn(backend, lena.email);
    const { data: link } = await client.from("oetv_links").select("nu_intern_nr").single();
    // Written as a Postgres array with one element, for `@>` below. Both sides are joined there,
    // so she is found on either.
    const mine = `{${link?.nu_intern_nr}}`;
    const { data: today } = await client.from("favorite_upcoming").select("tournament").limit(1);
    expect(today).toHaveLength(1);
    // Open means no winner yet and no "N.N." among the names, so both sides are known. There must
    // be exactly one such match today.
    const open = await count(`select from oetv_draw_matches where side1_ids || side2_ids @> '${mine}'
      and winner_side is null and private.vienna_day(scheduled) = private.today() and 'N.N.' <> all (side1_names || side2_names)`);
    expect(open).toBe(1);
    const { data: teams } = await client
      .from("mm_meine_mannschaften")
      .select("name")
      .is("ist_kapitaen", true);
    expect(teams).toContainEqual({ name: "Damen 1" });
    const { data: days } = await client.from("mm_meine_spieltage").select("kollision").is("kollision", true);
    expect(days).toHaveLength(1);
    // Subtracting an interval gives a timestamp, hence the cast back to a date. On 29 February
    // 2028 the day looked for is 28 February 2027.
    expect(
      await count(`select from oetv_matches where user_id = '${lena.id}'
        and played_on = (private.today() - interval '1 year')::date`),
    ).toBeGreaterThan(0);
  });

  test("their doubles tell the partner's number, and of all losses a handful can be set aside", async () => {
    expect(await count("select from oetv_matches where not single and partner_id is null")).toBe(0);
    // Looks up each double in the partner's own list, under the same match key and with the same
    // result. A double that is missing there, or that ended differently, drops out of the join and
    // makes the first number smaller.
    expect(
      await count(`select from oetv_matches m join oetv_player_matches p
        on p.player_id = m.partner_id and p.match_key = m.match_key and p.won = m.has_won where not m.single`),
    ).toBe(await count("select from oetv_matches where not single"));
    expect(await count(`select from oetv_matches where user_id = '${lena.id}' and allowed_to_discard`)).toBe(
      4,
    );
  });

  test("Mira plays on the tour today", async () => {
    const { client } = await signIn(backend, mira.email);
    // Asks in small letters and without accents, and must still find "Mira Kovačić".
    const { data } = await client.rpc("glta_matches_for_name", { p_name: "mira kovacic" });
    const today = await count("select from glta_draw_matches where played_on = private.today()");
    expect(today).toBeGreaterThan(0);
    // A match without sets has no score yet, so at least one of hers is still to be played.
    expect(
      data.filter((row: { played_on: string; sets: unknown[] }) => row.sets.length === 0).length,
    ).toBeGreaterThan(0);
  });

  test("Tobias can link himself with both federations, and nobody else", async () => {
    const { client } = await signIn(backend, tobias.email);
    // A refused call leaves `data` null, with the reason in `error`, which is not looked at here.
    const ask = async (body: object) => (await client.functions.invoke("oetv-player", { body })).data;
    const { playerId, licenceNr } = PROOFS.oetv;
    // Goes from the weakest request to the strongest: a search by name tells the number but links
    // nothing.
    const { players } = await ask({ lastname: "wallner", firstname: "tobias" });
    expect(players).toMatchObject([{ playerId }]);
    // His licence number does not fit another player. Without a licence number the same player
    // gets an answer, but it only names its source. The right pair comes last, because it changes
    // the account.
    expect(await ask({ playerId: PROOFS.mirrorOnly, licenceNr })).toBeNull();
    expect(await ask({ playerId: PROOFS.mirrorOnly })).toEqual({ source: "mirror" });
    expect(await ask({ playerId, licenceNr })).toMatchObject({ linked: true, name: tobias.name });

    // Renamed to the parameter names of the database function, so that they can be passed on in
    // short form.
    const { name: p_name, memberId: p_member_id } = PROOFS.glta;
    const link = async (proof: object) => (await client.rpc("glta_verknuepfen", proof)).data;
    // A valid number with somebody else's name gives an empty list, not an error.
    expect(await link({ p_name: mira.name, p_member_id })).toEqual([]);
    expect(await link({ p_name, p_member_id })).toHaveLength(1);
    // Beginnings of both names are enough, in either order. More than one hit shows that the
    // search is wider than the proof above.
    const { data: found } = await client.rpc("glta_search_players", { p_q: "wall tob" });
    expect(found.length).toBeGreaterThan(1);
    expect(
      (await client.rpc("glta_titles_for_name", { p_name: "MIRA KOVACIC" })).data.length,
    ).toBeGreaterThan(0);
  });

  test("Viktor has more matches than one answer holds", async () => {
    const { client } = await signIn(backend, viktor.email);
    // With `head` only the number comes back and no rows, so a limit on the rows of one answer
    // does not cut it. Inside this test the name hides the helper `count`.
    const { count } = await client.from("oetv_matches").select("*", { count: "exact", head: true });
    expect(count).toBeGreaterThan(3000);
  });
});
