import { createHash } from "node:crypto";
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { PGlite, type PGliteOptions } from "@electric-sql/pglite";
import { pg_trgm } from "@electric-sql/pglite/contrib/pg_trgm";
import { unaccent } from "@electric-sql/pglite/contrib/unaccent";

const SERVER = fileURLToPath(new URL(".", import.meta.url));
const CACHE = join(SERVER, "..", ".lobbit", "cache");

const ONE_DAY_MS = 86_400_000;

const EXTENSIONS: PGliteOptions = { extensions: { pg_trgm, unaccent } };
// Small log segments: a fresh database is copied for every test run.
const NEW_DATABASE: PGliteOptions = {
  ...EXTENSIONS,
  initDbStartParams: ["--wal-segsize=1"],
  postgresqlconf: ["min_wal_size=2MB", "max_wal_size=64MB"],
};

const schemaFiles = (): string[] => [
  join(SERVER, "platform.sql"),
  ...readdirSync(join(SERVER, "schema"))
    .filter((name) => name.endsWith(".sql"))
    .sort()
    .map((name) => join(SERVER, "schema", name)),
];

/** Changes whenever a table or rule does. */
export function schemaVersion(): string {
  const hash = createHash("sha256").update(JSON.stringify(NEW_DATABASE));
  for (const file of schemaFiles()) hash.update(readFileSync(file));
  return hash.digest("hex").slice(0, 16);
}

/** A database with the current schema and no rows: in memory, or in a folder that is still empty. */
export async function createDatabase(folder?: string): Promise<PGlite> {
  const template = await readTemplate();
  return PGlite.create({ ...EXTENSIONS, dataDir: folder, loadDataDir: template });
}

export const openDatabase = (folder: string): Promise<PGlite> =>
  PGlite.create({ ...EXTENSIONS, dataDir: folder });

/** Running the schema files takes seconds, so it happens once for each version of them. */
async function readTemplate(): Promise<Blob> {
  const file = join(CACHE, `database-${schemaVersion()}.tar`);
  if (!existsSync(file)) await writeTemplate(file);
  return new Blob([readFileSync(file)]);
}

async function writeTemplate(file: string): Promise<void> {
  const db = await PGlite.create(NEW_DATABASE);
  for (const schema of schemaFiles()) {
    await db.exec(readFileSync(schema, "utf8")).catch((error: Error) => {
      throw new Error(`${schema}: ${error.message}`, { cause: error });
    });
  }
  // Two databases that nobody connects to are half of the copy.
  await db.exec("update pg_database set datistemplate = false");
  await db.exec("drop database template0");
  await db.exec("drop database template1");
  const dump = await db.dumpDataDir("none");
  await db.close();
  mkdirSync(CACHE, { recursive: true });
  for (const name of readdirSync(CACHE)) {
    const old = join(CACHE, name);
    if (Date.now() - statSync(old).mtimeMs > ONE_DAY_MS) rmSync(old, { force: true });
  }
  // Test files start side by side; each sees the whole file or none.
  const unfinished = `${file}.${process.pid}`;
  writeFileSync(unfinished, Buffer.from(await dump.arrayBuffer()));
  renameSync(unfinished, file);
}
