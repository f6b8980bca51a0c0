/*
 * Checks the pure rules of the setup form on plain objects: which mode it opens in, who serves
 * first, when the main button locks, what a match is bound to and where going back leads. No
 * component is rendered and nothing is mocked. Several tables vary one field of an otherwise ready
 * input to show which one decides.
 */
import { expect, test } from "vitest";
import type { DrawTie } from "@/draw-matches/draw-tie";
import { bindungFuer, rueckZiel } from "./match-binding";
import {
  aufschlagAusWahl,
  type ButtonInput,
  ersterAufschlaegerName,
  knopfGesperrt,
  modusBeimEinstieg,
  nachtragNurFun,
} from "./setup-form";

// A result can be entered only if that mode is asked for by its exact name and there is neither a
// fixed pairing nor a `vorlage`. Anything else, such as "x", falls back to live.
test.each([
  [{ modus: "ergebnis", festePaarung: false }, "ergebnis"],
  [{ modus: "ergebnis", festePaarung: true }, "live"],
  [{ modus: "ergebnis", festePaarung: false, vorlage: "m" }, "live"],
  [{ modus: "x", festePaarung: false }, "live"],
])("opened with %j the setup is for %s", (entry, mode) => expect(modusBeimEinstieg(entry)).toBe(mode));

test("only free results are always fun", () => {
  expect(nachtragNurFun({ modus: "ergebnis", quelle: "frei" })).toBe(true);
  expect(nachtragNurFun({ modus: "ergebnis", quelle: "turnier" })).toBe(false);
  expect(nachtragNurFun({ modus: "live", quelle: "frei" })).toBe(false);
});

test("the first server is named", () => {
  const names = { a: " Anna ", a2: "Berta", b: "Carla", b2: "" };
  // Both indexes are 1, yet singles ignores them and names field a, trimmed to "Anna". Doubles
  // takes the partner, "Berta"; on side B that is b2, whose empty name comes back as "".
  const choice = { firstServer: "A", firstA: 1, firstB: 1 } as const;
  expect(ersterAufschlaegerName(choice, "singles", names)).toBe("Anna");
  expect(ersterAufschlaegerName(choice, "doubles", names)).toBe("Berta");
  expect(ersterAufschlaegerName({ ...choice, firstServer: "B" }, "doubles", names)).toBe("");
  // toEqual skips undefined keys, so the singles result may still carry `first_servers:
  // undefined`.
  expect(aufschlagAusWahl(choice, "singles")).toEqual({ first_server: "A" });
  expect(aufschlagAusWahl(choice, "doubles")).toEqual({ first_server: "A", first_servers: { A: 1, B: 1 } });
});

// Case, accents and repeated spaces do not make two names different, and a single space counts as
// unnamed.
test.each<[Partial<ButtonInput>, boolean]>([
  [{}, false],
  [{ bereit: false }, true],
  [{ namen: ["Anna", " "] }, true],
  [{ namen: ["Ána  Huber", "ana huber"] }, true],
  [{ modus: "ergebnis" }, true],
  [{ modus: "ergebnis", score: "6:4 6:3" }, false],
])("with %j the button is locked: %s", (changes, locked) => {
  const ready = { bereit: true, modus: "live", score: "" } as const;
  expect(knopfGesperrt({ ...ready, namen: ["Anna", "Berta"], ...changes })).toBe(locked);
});

test("a match is bound to what its source has loaded", () => {
  const tie = {
    tournamentId: "t",
    matchKey: "m",
    tournamentName: null,
    competition: "Damen",
    roundInfo: "Finale",
  } as DrawTie;
  const ref = { tournamentGuid: "g", drawNo: 1, round: 1, matchIdx: 0 };
  // All three sources are filled at once, so `quelle` alone decides which one is used.
  const loaded = {
    tie,
    glta: { ref, turnierTitel: "Open" },
    bewerb: { tournamentId: "own", turnierName: "Klubcup", eventId: "e", round: "SF" },
  } as const;
  expect(bindungFuer({ quelle: "oetv", ...loaded })).toEqual({
    oetv_tournament_id: "t",
    oetv_match_key: "m",
    oetv_tournament_name: null,
    oetv_competition: "Damen",
    oetv_round: "Finale",
    tournament: null,
  });
  expect(bindungFuer({ quelle: "glta", ...loaded })).toEqual({ glta_fixture: ref, tournament: "Open" });
  expect(bindungFuer({ quelle: "turnier", ...loaded })).toMatchObject({
    tournament_round: "SF",
    tournament: "Klubcup",
  });
  expect(bindungFuer({ quelle: "frei", ...loaded })).toEqual({});
  expect(bindungFuer({ quelle: "oetv", tie: null, glta: null, bewerb: null })).toEqual({});
});

test("back leads to what the match belongs to", () => {
  const glta = { tournamentGuid: "g", drawNo: 1, round: 2, matchIdx: 0 };
  const draw = { pathname: "/oetv/draw/[key]", params: { key: "k", tid: "t" } };
  // The order is oetv, glta, own tournament. An `oetvTid` without its key does not count, and the
  // own tournament is reached only with the second argument true.
  expect(rueckZiel({ oetvTid: " t ", oetvKey: "k", glta, bewerbId: "own" })).toEqual(draw);
  expect(rueckZiel({ oetvTid: "t", glta })).toMatchObject({ pathname: "/gltaworld/fixture" });
  expect(rueckZiel({ glta: null, bewerbId: "own" }, true)).toMatchObject({ params: { id: "own" } });
  expect(rueckZiel({ glta: null, bewerbId: "own" })).toBe("/(tabs)/match-center");
});
