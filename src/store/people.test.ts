/*
 * Checks how people are found, changed and removed when their names are spelled differently. Where
 * the stored spelling matters, the tests read the table directly, because getPerson answers to
 * other spellings too.
 */
import { beforeEach, expect, test } from "vitest";
import { getDb } from "./database";
import { aPlayer } from "./match-builder";
import { deletePerson, getPerson, personenGefaltet, syncPeopleFromPatch, upsertPerson } from "./people";

beforeEach(async () => {
  await (await getDb()).run("DELETE FROM people");
});

const names = async () => {
  const rows = await (await getDb()).all<{ name: string }>("SELECT name FROM people ORDER BY name");
  return rows.map((row) => row.name);
};

test("a name in another spelling is the same person", async () => {
  await upsertPerson("Jörg  Müller", { itn: 5.1 });
  // This folds to the same name as the first call, so that row is changed and keeps its spelling,
  // with the double blank inside it.
  await upsertPerson(" jorg muller ", { itn_secure: false });
  expect(await names()).toEqual(["Jörg  Müller"]);
  expect(await getPerson("JÖRG MÜLLER")).toMatchObject({ name: "Jörg  Müller", itn: 5.1, itn_secure: false });
  expect(await getPerson("Jörg")).toBeNull();
});

test("of several spellings the exact one counts, else the last written", async () => {
  const db = await getDb();
  // Written straight into the table, since upsertPerson would take "René" for the known "Rene" and
  // change that row. It also fixes the times that decide which one is newer.
  const insert = "INSERT INTO people (name, itn, updated_at) VALUES (?, ?, ?)";
  await db.run(insert, ["Rene", 4, "2025-01-01T00:00:00.000Z"]);
  await db.run(insert, ["René", 5, "2025-01-02T00:00:00.000Z"]);
  expect((await getPerson("Rene"))?.itn).toBe(4);
  expect((await getPerson("rene"))?.itn).toBe(5);
  expect((await personenGefaltet("rene")).map((person) => person.name)).toEqual(["René", "Rene"]);
  await deletePerson("RENE");
  expect(await names()).toEqual([]);
});

// For the rating, undefined means keep and null means clear, so the two must not be treated alike.
test.each([
  ["a patch without a rating keeps it", {}, { itn: 5.1, itn_secure: false }],
  ["null clears it", { itn: null }, { itn: null, itn_secure: false }],
  ["the flag changes alone", { itn_secure: true }, { itn: 5.1, itn_secure: true }],
])("%s", async (_rule, patch, expected) => {
  await upsertPerson("Anna", { itn: 5.1, itn_secure: false });
  await upsertPerson("Anna", patch);
  expect(await getPerson("Anna")).toMatchObject(expected);
});

test("a new person counts as secure, and a blank name is nobody", async () => {
  await upsertPerson("Anna");
  await upsertPerson("  ", { itn: 3 });
  expect(await getPerson("Anna")).toMatchObject({ itn: null, itn_secure: true });
  expect(await getPerson(" ")).toBeNull();
  expect(await names()).toEqual(["Anna"]);
});

test("ratings changed in a match reach the player they belong to", async () => {
  const players = [aPlayer("A", "A1"), aPlayer("A", "A2"), aPlayer("B", "B1"), aPlayer("B", "B2")];
  await upsertPerson("B1", { itn: 6 });
  await syncPeopleFromPatch(players, { itn_a2: 4.2, itn_secure_b: false });
  // A2 was unknown and is added, secure by default. B1 gets the flag and keeps the 6. The patch
  // names no field of A1 or B2, so neither is added.
  expect(await names()).toEqual(["A2", "B1"]);
  expect(await getPerson("A2")).toMatchObject({ itn: 4.2, itn_secure: true });
  expect(await getPerson("B1")).toMatchObject({ itn: 6, itn_secure: false });
});
