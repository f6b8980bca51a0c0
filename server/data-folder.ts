import { randomBytes } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { PGlite } from "@electric-sql/pglite";
import { createDatabase, openDatabase, schemaVersion } from "./database";
import { catchUpDemo, wakeDemo } from "./demo/seed";
import { lockFolder } from "./folder-lock";

/** What a backend keeps: its database, and the key that its sessions are signed with. */
export interface Data {
  db: PGlite;
  signingKey: Buffer;
  close(): Promise<void>;
}

export async function openMemory(demo: boolean): Promise<Data> {
  const db = await createDatabase({ demo });
  return { db, signingKey: randomBytes(32), close: () => db.close() };
}

/** Opens a data folder, or fills it when it is new. */
export async function openFolder(folder: string, demo: boolean): Promise<Data> {
  mkdirSync(folder, { recursive: true });
  const unlock = await lockFolder(folder);
  try {
    const keyFile = join(folder, "signing-key");
    const db = existsSync(keyFile) ? await openCurrent(folder) : await fill(folder, keyFile, demo);
    if (demo) {
      await catchUpDemo(db);
      await wakeDemo(db);
    }
    const close = () => db.close().finally(unlock);
    return { db, signingKey: readFileSync(keyFile), close };
  } catch (error) {
    unlock();
    throw error;
  }
}

/** The key is written last: without it, an earlier start was interrupted before there was anything to keep. */
async function fill(folder: string, keyFile: string, demo: boolean): Promise<PGlite> {
  const database = join(folder, "database");
  rmSync(database, { recursive: true, force: true });
  const db = await createDatabase({ folder: database, demo });
  writeFileSync(keyFile, randomBytes(32), { mode: 0o600 });
  return db;
}

/** Opens the database; if the tables have changed since, its rows first move into a new one. */
async function openCurrent(folder: string): Promise<PGlite> {
  const [current, next, last] = ["database", "database-next", "database-last"].map((name) =>
    join(folder, name),
  ) as [string, string, string];
  // An earlier move was interrupted between its two renames.
  if (!existsSync(current)) renameSync(last, current);
  rmSync(last, { recursive: true, force: true });
  rmSync(next, { recursive: true, force: true });

  const db = await openDatabase(current);
  const { rows } = await db.query<{ version: string }>(
    "select obj_description('public'::regnamespace, 'pg_namespace') as version",
  );
  if (rows[0]?.version === schemaVersion()) return db;

  const fresh = await createDatabase({ folder: next });
  await moveRows(db, fresh);
  await Promise.all([db.close(), fresh.close()]);
  renameSync(current, last);
  renameSync(next, current);
  rmSync(last, { recursive: true, force: true });
  return openDatabase(current);
}

const COLUMNS = `
  select format('%I.%I', n.nspname, c.relname) as name,
    json_agg(json_build_object('name', quote_ident(a.attname), 'type', format_type(a.atttypid, a.atttypmod))
      order by a.attnum) as columns
  from pg_class c join pg_namespace n on n.oid = c.relnamespace join pg_attribute a on a.attrelid = c.oid
  where n.nspname in ('auth', 'storage', 'public') and c.relkind = 'r'
    and a.attnum > 0 and not a.attisdropped and a.attgenerated = ''
  group by n.nspname, c.relname`;

interface Table {
  name: string;
  columns: { name: string; type: string }[];
}

// Backups and photos are large, and each batch is one text.
const rowsAtOnce = (table: string): number => (table === "storage.contents" ? 5 : 200);

/** Copies every table that both databases have, in the columns that both have. */
async function moveRows(from: PGlite, to: PGlite): Promise<void> {
  const old = new Map((await from.query<Table>(COLUMNS)).rows.map(({ name, columns }) => [name, columns]));
  const tables = (await to.query<Table>(COLUMNS)).rows;
  await to.transaction(async (tx) => {
    // Rows arrive as they were: in any order, and without triggers that would count or notify again.
    await tx.exec("set local session_replication_role = replica");
    for (const { name, columns } of tables) {
      const known = new Set(old.get(name)?.map((column) => column.name));
      const common = columns.filter((column) => known.has(column.name));
      if (!common.length) continue;
      await tx.exec(`delete from ${name}`);
      const names = common.map((column) => column.name).join(", ");
      const definition = common.map((column) => `${column.name} ${column.type}`).join(", ");
      const batch = rowsAtOnce(name);
      for (let offset = 0; ; offset += batch) {
        const { rows } = await from.query<{ count: number; body: string }>(
          `select count(*)::int as count, coalesce(json_agg(t), '[]')::text as body
            from (select ${names} from ${name} order by ctid limit ${batch} offset ${offset}) t`,
        );
        const { count = 0, body = "[]" } = rows[0] ?? {};
        await tx.query(
          `insert into ${name} (${names}) overriding system value
            select ${names} from json_to_recordset($1::json) as _(${definition})`,
          [body],
        );
        if (count < batch) break;
      }
    }
    await tx.exec(CONTINUE_NUMBERS);
  });
}

/** Numbered rows go on after the highest number in use. */
const CONTINUE_NUMBERS = `
  do $$ declare
    numbered record;
  begin
    for numbered in
      select format('%I.%I', table_schema, table_name) as name, column_name as key
      from information_schema.columns where is_identity = 'YES' and table_schema = 'public'
    loop
      execute format('select setval(pg_get_serial_sequence(%L, %L), (select coalesce(max(%I), 0) + 1 from %s), false)',
        numbered.name, numbered.key, numbered.key, numbered.name);
    end loop;
  end $$`;
