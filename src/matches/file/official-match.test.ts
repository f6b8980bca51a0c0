/*
 * Ties one played match to the rows of a draw and checks which side the user gets. The table hands
 * waehleAuslosungsZeile different rows with the same opponent, day, discipline and user, so each
 * case varies the draw alone. The last test turns this round: it keeps one row and takes away the
 * user or the opponent.
 */
import { expect, test } from "vitest";
import type { OetvDrawMatchRow } from "@/federation/types";
import { waehleAuslosungsZeile } from "./official-match";

const draw = (side1: string, side2: string, fields: Partial<OetvDrawMatchRow> = {}) =>
  ({
    match_key: "d",
    side1_names: side1.split("/"),
    side2_names: side2.split("/"),
    side1_ids: [],
    side2_ids: [],
    scheduled: null,
    ...fields,
  }) as unknown as OetvDrawMatchRow;

/**
 * The rows write this name without diacritics, so the table also proves that names are compared in
 * folded form.
 */
const facts = { gegner: ["Zoë Müller", null], einzel: true, tag: "2025-05-03" };
const ANNA = { nu: "NU1", name: "Anna Gruber" };

test.each<[string, OetvDrawMatchRow[], 1 | 2 | null | "none"]>([
  ["the user by name", [draw("anna  gruber", "Zoe Muller")], 1],
  ["the user by number", [draw("Zoe Muller", "A. Gruber", { side2_ids: ["NU1"] })], 2],
  ["a day later", [draw("Anna Gruber", "Zoe Muller", { scheduled: "2025-05-04T08:00:00Z" })], 1],
  ["two days later", [draw("Anna Gruber", "Zoe Muller", { scheduled: "2025-05-05T08:00:00Z" })], "none"],
  ["somebody else", [draw("Eva", "Zoe Muller")], "none"],
  ["the opponent on both sides", [draw("Zoe Muller", "Zoe Muller")], "none"],
  ["a doubles match", [draw("Anna Gruber/Eva", "Zoe Muller/Ida")], "none"],
  ["two such matches", [draw("Anna Gruber", "Zoe Muller"), draw("Anna Gruber", "Zoe Muller")], "none"],
])("a draw with %s puts the user on side %s", (_, rows, side) => {
  const choice = waehleAuslosungsZeile(rows, facts, ANNA);
  // A found draw may come with a null side, so it is the missing draw that stands for "none".
  expect(choice.draw ? choice.meineSeite : "none").toBe(side);
});

test("whoever is not known to the ÖTV has a match but no side", () => {
  const row = draw("Eva", "Zoe Muller");
  expect(waehleAuslosungsZeile([row], facts, { nu: null, name: null })).toEqual({
    draw: row,
    meineSeite: null,
  });
  // Without an opponent's name neither side can be told from the other.
  expect(waehleAuslosungsZeile([row], { ...facts, gegner: [null] }, ANNA).draw).toBeNull();
});
