/*
 * Tests how entry lists, draws and matches find their competition, what is said about the state of
 * a draw, and how a player compares with a field. The fixtures share one set of competitions in
 * which two have the same name apart from case and spacing. These twins run through the tests to
 * pin down one rule: where a name is not unique, nothing is assigned by it.
 */
import { expect, test } from "vitest";
import type { CompetitionEntries, TournamentEntry } from "@/federation/oetv/entries";
import {
  auslosungsName,
  blockFuerBewerb,
  meineMeldungenItn,
  unzugeordneteAuslosungen,
  unzugeordneteBloecke,
} from "./competition-matching";
import { auslosungsStandJeBewerb, meinNaechstesMatch, zeigeAuslosungsHinweis } from "./draw-publication";
import { fieldComparison } from "./field";

const bewerb = (competition_id: string, name: string, draw_pdf_url: string | null = null) => ({
  competition_id,
  name,
  draw_pdf_url,
});
const entry = (player_id: string, fed_rank: number | null = null, more: Partial<TournamentEntry> = {}) =>
  ({ player_id, firstname: player_id, lastname: "X", fed_rank, ...more }) as TournamentEntry;
/**
 * The competition id comes second and may be null, which stands for a list that can only be
 * matched by name.
 */
const block = (competition: string, competitionId: string | null, ...entries: TournamentEntry[]) =>
  ({ competition, competitionId, unterschied: null, entries }) as CompetitionEntries;

const herren = bewerb("1", "Herren Einzel");
const twinA = bewerb("2", "Damen Einzel");
/**
 * The double space and the small letter are deliberate: names are compared in a folded form, so
 * this one is a twin of the one above.
 */
const twinB = bewerb("3", "Damen  einzel");
const mixed = bewerb("4", "Mixed");
const bewerbe = [herren, twinA, twinB, mixed];

test("an entry list goes to its competition by id, and by name only where the name is unique", () => {
  const byName = block("HERREN EINZEL", null, entry("NU1"));
  const byId = block("Damen Einzel", "2");
  const lost = block("Damen Einzel", null);
  const foreign = block("Mixed", "99", entry("NU2", null, { partner_id: "NU1", partner_name: "Me" }));
  const blocks = [byId, lost, byName, foreign];
  // The second twin gets null, since the list without an id could belong to either. The id 99 is
  // none of this tournament's, so that list may still go to Mixed by name.
  expect(bewerbe.map((one) => blockFuerBewerb(one, blocks, bewerbe))).toEqual([byName, byId, null, foreign]);
  expect(unzugeordneteBloecke(blocks, bewerbe)).toEqual([lost]);
  // A list that has an id of this tournament is not taken by its name.
  expect(blockFuerBewerb(mixed, [block("Mixed", "1")], bewerbe)).toBeNull();

  // In the Mixed list the user is only the partner of NU2. The entry still counts as the user's,
  // and the partner named is then the player who heads it, not the partner_name "Me".
  expect(meineMeldungenItn(bewerbe, blocks, "NU1")).toEqual([
    { schluessel: "1", competitionId: "1", name: "Herren Einzel", partner: null },
    { schluessel: "4", competitionId: "4", name: "Mixed", partner: "NU2 X" },
  ]);
  expect(meineMeldungenItn(bewerbe, blocks, null)).toEqual([]);
});

test("a draw goes to its competition by a unique name", () => {
  const namen = ["herren einzel", "Damen Einzel", "B-Bewerb"];
  // The result keeps the spelling of the draw list, not that of the competition.
  expect(bewerbe.map((one) => auslosungsName(one, bewerbe, namen))).toEqual([
    "herren einzel",
    null,
    null,
    null,
  ]);
  expect(unzugeordneteAuslosungen(bewerbe, namen)).toEqual(["Damen Einzel", "B-Bewerb"]);
});

const row = (match_key: string, competition = "Herren Einzel") => ({ match_key, competition });

test("whether a competition is drawn is only said where it is known", () => {
  const rows = [row("a"), row("b", "Damen Einzel")];
  const states = (zeilen: ReturnType<typeof row>[] | null) => [
    ...auslosungsStandJeBewerb(bewerbe, zeilen).values(),
  ];
  // Both twins stay unknown although the rows contain their name, while Mixed is open because the
  // loaded rows do not mention it.
  expect(states(rows)).toEqual(["liegtVor", "unbekannt", "unbekannt", "offen"]);
  expect(states(null)).toEqual(Array(4).fill("unbekannt"));
  // A published document settles the state even when no rows were loaded.
  expect(auslosungsStandJeBewerb([bewerb("5", "Herren", "x.pdf")], null).get("5")).toBe("liegtVor");

  const hint = (more: object) => zeigeAuslosungsHinweis({ status: "laeuft", bewerbe, zeilen: [], ...more });
  expect([hint({}), hint({ zeilen: null }), hint({ status: "beendet" }), hint({ zeilen: rows })]).toEqual([
    true,
    false,
    false,
    false,
  ]);
});

test("each competition names the first of the user's matches that is surely its own", () => {
  const next = [row("twins", "Damen Einzel"), row("mixed", "MIXED"), row("final"), row("later")];
  const keys = bewerbe.map((one) => meinNaechstesMatch(next, one, bewerbe)?.match_key);
  // Herren Einzel has two matches, and the earlier one in the list wins. The twins' match is given
  // to neither of them.
  expect(keys).toEqual(["final", undefined, undefined, "mixed"]);
});

test("the user's place in a field, entered or not", () => {
  const singles = [entry("a", 6.3), entry("b", 3.1), entry("c", 5), entry("d", 4.2), entry("e")];
  // The rated entries are 3.1, 4.2, 5 and 6.3. A 4.5 from outside comes after two of them and is
  // counted in, hence place 3 of 5; the entry without a rating is ignored.
  expect(fieldComparison(singles, "NU1", 4.5)).toMatchObject({
    spanne: { from: 3.1, to: 6.3 },
    isInField: false,
    platz: { platz: 3, von: 5 },
    chance: { median: 5 },
  });
  // For somebody in the field the rating of the entry counts, not the 9 passed in: 4.2 is second
  // of the four rated.
  expect(fieldComparison(singles, "d", 9)).toMatchObject({ isInField: true, platz: { platz: 2, von: 4 } });
  expect(fieldComparison(singles.slice(0, 3), null, 4.5).chance).toBeNull();
  // Entries with a partner give neither a place nor a chance, even though all ratings of the
  // partners are there.
  const pairs = singles.map((one) => ({ ...one, partner_id: "p", partner_fed_rank: 5 }));
  expect(fieldComparison(pairs, null, 4.5)).toMatchObject({ platz: null, chance: null });
  expect(fieldComparison([entry("a")], null, 4.5)).toMatchObject({ spanne: null, platz: null });
});
