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
import { seedDemo, wakeDemo } from "./demo/seed";

const SERVER = fileURLToPath(new URL(".", import.meta.url));
const CACHE = join(SERVER, "..", ".lobbit", "cache");
const ONE_DAY_MS = 86_400_000;

const EXTENSIONS: PGliteOptions = { extensions: { pg_trgm } };
// Small log segments: a fresh database is copied for every test run.
const NEW_DATABASE: PGliteOptions = {
  ...EXTENSIONS,
  initDbStartParams: ["--wal-segsize=1"],
  postgresqlconf: ["min_wal_size=2MB", "max_wal_size=64MB"],
};

const filesIn = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .map((name) => join(folder, name))
    .filter((file) => statSync(file).isFile())
    .sort();

const schemaFiles = (): string[] => [join(SERVER, "platform.sql"), ...filesIn(join(SERVER, "schema"))];

function fingerprint(files: string[], extra: string): string {
  const hash = createHash("sha256").update(extra);
  for (const file of files) hash.update(file.slice(SERVER.length)).update(readFileSync(file));
  return hash.digest("hex").slice(0, 16);
}

/** Changes whenever a table or rule does. */
export const schemaVersion = (): string => fingerprint(schemaFiles(), JSON.stringify(NEW_DATABASE));

export interface NewDatabase {
  /** A folder that does not exist yet; without one the database lives in memory. */
  folder?: string;
  /** With invented people and their tennis, instead of empty. */
  demo?: boolean;
}

export async function createDatabase({ folder, demo = false }: NewDatabase): Promise<PGlite> {
  const template = demo ? await demoTemplate() : await emptyTemplate();
  const db = await PGlite.create({ ...EXTENSIONS, dataDir: folder, loadDataDir: template });
  if (demo) await wakeDemo(db);
  return db;
}

export const openDatabase = (folder: string): Promise<PGlite> =>
  PGlite.create({ ...EXTENSIONS, dataDir: folder });

const emptyTemplate = (): Promise<Blob> =>
  cached(`empty-${schemaVersion()}`, async () => {
    const db = await PGlite.create(NEW_DATABASE);
    for (const file of schemaFiles()) {
      await db.exec(readFileSync(file, "utf8")).catch((error: Error) => {
        throw new Error(`${file}: ${error.message}`, { cause: error });
      });
    }
    await db.exec(`comment on schema public is '${schemaVersion()}'`);
    // Two databases that nobody connects to are half of the copy.
    await db.exec("update pg_database set datistemplate = false");
    await db.exec("drop database template0");
    await db.exec("drop database template1");
    return db;
  });

/** What makes the demo world: its own files and the app's folders that they import from. */
function demoSources(): string[] {
  const own = filesIn(join(SERVER, "demo"));
  const imports = own.flatMap((file) => [...readFileSync(file, "utf8").matchAll(/from "@\/([\w-]+)\//g)]);
  const folders = new Set(imports.map(([, folder = ""]) => join(SERVER, "..", "src", folder)));
  return [...own, ...[...folders].flatMap(filesIn)];
}

/** Demo data are dated relative to today, so yesterday's copy is no longer good. */
function demoTemplate(): Promise<Blob> {
  const today = new Date().toLocaleDateString("sv", { timeZone: "Europe/Vienna" });
  const version = fingerprint(demoSources(), schemaVersion() + today);
  return cached(`demo-${version}`, async () => {
    const db = await createDatabase({});
    await seedDemo(db, today);
    return db;
  });
}

/** Making a database takes seconds and copying one does not, so each kind is made once and kept. */
async function cached(name: string, make: () => Promise<PGlite>): Promise<Blob> {
  const file = join(CACHE, `${name}.tar`);
  if (existsSync(file)) return new Blob([readFileSync(file)]);
  const db = await make();
  const bytes = Buffer.from(await (await db.dumpDataDir("none")).arrayBuffer());
  await db.close();
  mkdirSync(CACHE, { recursive: true });
  for (const other of readdirSync(CACHE).map((entry) => join(CACHE, entry))) {
    // Another process may be tidying up as well.
    const changedAt = statSync(other, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    if (Date.now() - changedAt > ONE_DAY_MS) rmSync(other, { force: true });
  }
  // Test files start side by side; each sees the whole file or none.
  const unfinished = `${file}.${process.pid}`;
  writeFileSync(unfinished, bytes);
  renameSync(unfinished, file);
  return new Blob([bytes]);
}
