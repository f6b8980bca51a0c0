import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { isDeepStrictEqual } from "node:util";
import type { PGlite, Transaction } from "@electric-sql/pglite";
import { viennaDay } from "@/i18n/dates";
import { OETV_LINKS } from "./world/players";
import { buildWorld } from "./world/world";

const SEED = "lobbit";

/** What import jobs fill every night; everything else belongs to the accounts. */
const IMPORTED = [
  ...["oetv_tournaments", "oetv_competitions", "oetv_draw_matches", "oetv_tournament_registrations"],
  ...["oetv_player_matches", "oetv_player_stats", "oetv_licences", "pro_matches"],
  ...[
    "glta_tournaments",
    "glta_events",
    "glta_entries",
    "glta_winners",
    "glta_draw_matches",
    "glta_rankings",
  ],
  ...["mm_clubs", "mm_teams", "mm_team_players", "mm_meetings", "mm_matches", "mm_standings"],
  ...["mm_verlegungen", "mm_saisontermine", "mm_importlaeufe"],
];

/** Fills an empty database with invented people and their tennis, dated around a day. */
export async function seedDemo(db: PGlite, today: string): Promise<void> {
  await insertWorld(db, today);
  for (const { account, player } of OETV_LINKS) {
    await db.query("select private.link_oetv($1, $2)", [account, player]);
  }
  // An entry that was taken back; only the federation tells of those.
  await db.exec(`
    insert into oetv_registrations (user_id, request_nr, tournament, competition, city, start_date, end_date, active)
    select user_id, 'withdrawn', tournament, competition, city, start_date, end_date, false
    from oetv_registrations order by user_id, start_date desc limit 1`);
  await addPrivacyText(db);
}

/** Brings demo data of an earlier day up to today, as the nightly import does. What accounts have entered stays. */
export async function catchUpDemo(db: PGlite): Promise<void> {
  const { rows } = await db.query<{ today: string; before: string | null }>(`
    select private.today()::text as today, (max(private.vienna_day(gestartet)) + 1)::text as before
    from mm_importlaeufe`);
  const [run] = rows;
  if (!run?.before || run.before >= run.today) return;
  await insertWorld(db, run.today, run.before);
  await db.exec(
    "select private.link_oetv(user_id, nu_intern_nr) from oetv_links where nu_intern_nr is not null",
  );
}

/** A match that is being recorded counts as live for some minutes, which begin when the backend does. */
export async function wakeDemo(db: PGlite): Promise<void> {
  await db.exec("update oetv_match_recordings set updated_at = now() where live");
}

/** `before` is the day that the database stands at; without one it is empty. */
async function insertWorld(db: PGlite, today: string, before?: string): Promise<void> {
  const world = buildWorld({ seed: SEED, today });
  await db.transaction(async (tx) => {
    // The rows belong together already: nothing has to be checked, counted or told to anybody.
    await tx.exec("set local session_replication_role = replica");
    const summer = await firstSummer(tx);
    for (const [table, rows] of Object.entries<object[]>(world)) {
      if (before && !IMPORTED.includes(table)) continue;
      if (before) await tx.exec(`delete from ${table}`);
      await insertRows(tx, table, rows);
    }
    if (!before) return;
    await moveSeasons(tx, summer, await firstSummer(tx));
    await moveAccounts(tx, buildWorld({ seed: SEED, today: before, year: Number(today.slice(0, 4)) }), world);
    await renewDeadlines(tx, world.mm_fristen);
  });
}

async function firstSummer(tx: Transaction): Promise<number | null> {
  const { rows } = await tx.query<{ year: number | null }>(
    "select min(substring(season_name from 'Sommer (\\d{4})'))::int as year from mm_teams",
  );
  return rows[0]?.year ?? null;
}

/** Where accounts have written down for which season they plan. */
const SEASON_COLUMNS = {
  mm_interesse: "zielsaison",
  mm_meldeplaene: "zielsaison",
  mm_saisonplan: "saison",
  mm_bereitschaft: "saison",
  mm_bereitschaft_kapitaen: "saison",
  mm_fristen: "saison",
};
/** Nobody plans further ahead. */
const PLANNED_YEARS = 3;

/** Teams keep their seasons when a new year gives those other names, so plans have to go with them. */
async function moveSeasons(tx: Transaction, from: number | null, to: number | null): Promise<void> {
  if (from === null || to === null || from === to) return;
  // The latest season makes room for the one before.
  for (let year = from + PLANNED_YEARS; year >= from; year--) {
    const names = [`Sommer ${year}`, `Sommer ${year + to - from}`];
    for (const [table, column] of Object.entries(SEASON_COLUMNS)) {
      await tx.query(`update ${table} set ${column} = $2 where ${column} = $1`, names);
    }
    await tx.query(
      `update notifications set title = replace(title, $1, $2), body = replace(body, $1, $2),
        data = replace(data::text, $1, $2)::jsonb where kind like 'mm%' and (title, body, data)::text like '%' || $1 || '%'`,
      names,
    );
  }
}

type World = Record<string, object[]>;

/** Who has answered for a day, and may have only one answer for it. */
const ANSWERS = { mm_availability: "user_id", mm_availability_kapitaen: "player_id" };
/** Phones look for backups that were written since they last asked. */
const BACKUPS = ["match_backups", "tournament_backups"];

/** What the accounts had from the beginning, and nobody has changed, goes on to the world's new day. */
async function moveAccounts(tx: Transaction, was: World, is: World): Promise<void> {
  for (const [table, rows] of Object.entries(was)) {
    if (IMPORTED.includes(table) || table in ANSWERS) continue;
    const written = BACKUPS.includes(table) ? { updated_at: new Date() } : {};
    const pairs = rows.map((row, i) => ({ was: row, is: { ...is[table]?.[i], ...written } }));
    const moved = pairs.filter((pair) => !isDeepStrictEqual(pair.was, pair.is));
    if (moved.length > 0) await replaceRows(tx, table, moved);
  }
  await moveAnswers(tx, was.mm_meetings as Meeting[], is.mm_meetings as Meeting[]);
}

/** Puts the second row of a pair where the first still stands. */
async function replaceRows(tx: Transaction, table: string, pairs: { was: object; is: object }[]) {
  const columns = [...new Set(pairs.flatMap((pair) => Object.keys(pair.was)))];
  const row = (of: string, names = columns) => `row(${names.map((name) => `${of}.${name}`).join(", ")})`;
  const content = columns.filter((name) => name !== "updated_at");
  await tx.query(
    `update ${table} t set (${columns.join(", ")}) = ${row("new")}
      from json_array_elements($1::json) pair, json_populate_record(null::${table}, pair -> 'was') old,
        json_populate_record(null::${table}, pair -> 'is') new
      where ${row("t", content)}::text = ${row("old", content)}::text`,
    [JSON.stringify(pairs)],
  );
}

interface Meeting {
  scheduled: string | null;
}

/** An answer is for the day of a meeting, and goes with it. */
async function moveAnswers(tx: Transaction, was: Meeting[], is: Meeting[]): Promise<void> {
  const days = new Map(was.map(({ scheduled }, i) => [viennaDay(scheduled), viennaDay(is[i]?.scheduled)]));
  // The latest day makes room for the one before.
  for (const [from, to] of [...days].sort().reverse()) {
    if (!from || !to) continue;
    for (const [table, person] of Object.entries(ANSWERS)) {
      await tx.query(
        `update ${table} t set spieltag = $2 where spieltag = $1
          and not exists (select from ${table} where ${person} = t.${person} and spieltag = $2)`,
        [from, to],
      );
    }
  }
}

/** A deadline that has passed comes again; otherwise there would be nothing left to plan for. */
async function renewDeadlines(tx: Transaction, deadlines: object[]): Promise<void> {
  await tx.query(
    `update mm_fristen f set meldeschluss = d.meldeschluss, nachmeldefrist = d.nachmeldefrist
      from json_populate_recordset(null::mm_fristen, $1::json) d
      where (f.fed, f.saison) = (d.fed, d.saison) and f.meldeschluss < private.today()`,
    [JSON.stringify(deadlines)],
  );
}

async function insertRows(tx: Transaction, table: string, rows: object[]): Promise<void> {
  const columns = [...new Set(rows.flatMap(Object.keys))].join(", ");
  await tx.query(
    `insert into ${table} (${columns}) overriding system value
      select ${columns} from json_populate_recordset(null::${table}, $1::json)`,
    [JSON.stringify(rows)],
  );
}

async function addPrivacyText(db: PGlite): Promise<void> {
  const text = readFileSync(fileURLToPath(new URL("privacy.txt", import.meta.url)));
  await db.query(
    `with stored as (
      insert into storage.objects (bucket_id, name, metadata)
      values ('site', 'privacy.txt', '{"mimetype": "text/plain; charset=utf-8"}') returning id)
    insert into storage.contents select id, decode($1, 'hex') from stored`,
    [text.toString("hex")],
  );
}
