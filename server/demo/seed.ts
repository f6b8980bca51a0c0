import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import type { PGlite } from "@electric-sql/pglite";
import { buildWorld } from "./world/world";

/** Fills an empty database with invented people and their tennis. */
export async function seedDemo(db: PGlite, today: string): Promise<void> {
  const world = buildWorld({ seed: "lobbit", today });
  await db.transaction(async (tx) => {
    // The rows belong together already: nothing has to be checked, counted or told to anybody.
    await tx.exec("set local session_replication_role = replica");
    for (const [table, rows] of Object.entries<object[]>(world)) {
      const columns = Object.keys(rows[0] ?? {}).join(", ");
      await tx.query(
        `insert into ${table} (${columns}) overriding system value
          select ${columns} from json_populate_recordset(null::${table}, $1::json)`,
        [JSON.stringify(rows)],
      );
    }
  });
  await addPrivacyText(db);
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
