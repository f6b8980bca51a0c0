import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import type { PGlite } from "@electric-sql/pglite";
import { addAccounts } from "./accounts";

/** Fills an empty database with invented people and their tennis. */
export async function seedDemo(db: PGlite): Promise<void> {
  await addAccounts(db);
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
