import { foldName } from "@/backend/fold-name";
import type { SqlStatements } from "@/platform/sqlite";
import { getDb } from "./database";
import { ITN_SLOTS } from "./itn-slots";
import type { MatchItn, MatchPlayerRow, Person } from "./types";

type StoredPerson = Omit<Person, "itn_secure"> & { itn_secure: number };

export type PersonPatch = Partial<Pick<Person, "itn" | "itn_secure">>;

const person = (row: StoredPerson): Person => ({ ...row, itn_secure: row.itn_secure !== 0 });

/** Everybody whose name folds to the given one, last written first. The table only holds people met in matches. */
async function sameName(db: SqlStatements, folded: string): Promise<Person[]> {
  const rows = await db.all<StoredPerson>("SELECT * FROM people ORDER BY updated_at DESC");
  return rows.filter((row) => foldName(row.name) === folded).map(person);
}

async function find(db: SqlStatements, name: string): Promise<Person | null> {
  const exact = await db.first<StoredPerson>("SELECT * FROM people WHERE name = ?", [name]);
  if (exact) return person(exact);
  return (await sameName(db, foldName(name)))[0] ?? null;
}

/** Takes a name that is folded already. */
export const personenGefaltet = async (folded: string): Promise<Person[]> => sameName(await getDb(), folded);

/** The person of that name, or the last one written whose name differs only in capitals, accents or blanks. */
export async function getPerson(name: string): Promise<Person | null> {
  const trimmed = name.trim();
  return trimmed ? find(await getDb(), trimmed) : null;
}

/** Adds a person, or changes the fields that the patch names. A known person keeps the name as first written. */
export async function upsertPerson(name: string, patch: PersonPatch = {}): Promise<void> {
  const trimmed = name.trim();
  if (!trimmed) return;
  await (await getDb()).transaction(async (db) => {
    const known = await find(db, trimmed);
    const itn = patch.itn === undefined ? (known?.itn ?? null) : patch.itn;
    const secure = patch.itn_secure ?? known?.itn_secure ?? true;
    await db.run(
      `INSERT INTO people (name, itn, itn_secure, updated_at) VALUES (?, ?, ?, ?)
       ON CONFLICT (name) DO UPDATE SET
         itn = excluded.itn, itn_secure = excluded.itn_secure, updated_at = excluded.updated_at`,
      [known?.name ?? trimmed, itn, secure ? 1 : 0, new Date().toISOString()],
    );
  });
}

/** Removes the person under every spelling that folds to the same name. */
export async function deletePerson(name: string): Promise<void> {
  const trimmed = name.trim();
  if (!trimmed) return;
  await (await getDb()).transaction(async (db) => {
    const names = [trimmed, ...(await sameName(db, foldName(trimmed))).map((found) => found.name)];
    await db.run("DELETE FROM people WHERE name IN (SELECT value FROM json_each(?))", [
      JSON.stringify(names),
    ]);
  });
}

/** Carries ITN values that were changed in a match over to the people who played it. */
export async function syncPeopleFromPatch(players: MatchPlayerRow[], patch: MatchItn): Promise<void> {
  for (const slot of ITN_SLOTS) {
    const player = players.filter((one) => one.side === slot.side)[slot.index];
    if (!player || !(slot.itn in patch || slot.secure in patch)) continue;
    await upsertPerson(player.display_name, { itn: patch[slot.itn], itn_secure: patch[slot.secure] });
  }
}
