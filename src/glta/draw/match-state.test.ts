/*
 * Checks how a draw row is read: its status and the state on the card, the result seen from either
 * side, its place in the tournament and the wording of a typed status. Each case starts from the
 * same bare planned match and changes only the columns it is about.
 */
import { expect, test } from "vitest";
import type { GltaDrawMatchRow } from "@/federation/types";
import { translate } from "@/i18n/translate";
import {
  gltaBeendetSicht,
  gltaEinordnung,
  gltaStatus,
  gltaStatusText,
  kartenZustandGlta,
} from "./match-state";

const row = (more: Partial<GltaDrawMatchRow> = {}) =>
  ({
    draw_no: 1,
    draw_label: null,
    round: 3,
    side_top: { names: ["Eva Huber"] },
    side_bottom: { names: ["Ida Egger"] },
    sets: [],
    status: null,
    ...more,
  }) as GltaDrawMatchRow;

/**
 * One set for each side, so the sets alone name no winner; that has to come from the `won` flag.
 */
const sets = [
  { top: 6, bottom: 3 },
  { top: 4, bottom: 6 },
];

// A missing bottom side is a bye by status but still shown as planned, while a side flagged as a
// bye ends the match. The odd spellings cover trimming, inner spaces and upper case.
test.each([
  [{}, "ohneErgebnis", "geplant"],
  [{ side_bottom: null }, "freilos", "geplant"],
  [{ side_top: { bye: true } }, "freilos", "beendet"],
  [{ status: "Walk-over" }, "kampflos", "wo"],
  [{ status: " W. O. " }, "kampflos", "wo"],
  [{ status: "Retired", sets }, "aufgegeben", "retired"],
  [{ status: "ret.", sets }, "aufgegeben", "retired"],
  [{ sets }, "abgeschlossen", "beendet"],
] as const)("a match with %j is %s and shown as %s", (result, status, state) => {
  const match = row(result as Partial<GltaDrawMatchRow>);
  expect([gltaStatus(match), kartenZustandGlta(match)]).toEqual([status, state]);
});

test("the result is told from the upper side", () => {
  const match = row({ sets, side_bottom: { names: ["Ida Egger"], won: true } });
  // Turned, the bottom side is told first: its 3 and 6 games become the upper row, and its win is
  // "oben".
  expect(gltaBeendetSicht(match, true)).toEqual({
    saetze: { oben: ["3", "6"], unten: ["6", "4"] },
    sieger: "oben",
  });
  expect(gltaBeendetSicht(match, false).sieger).toBe("unten");
  // The `won` flag is still set here, yet a walkover names no winner.
  expect(gltaBeendetSicht({ ...match, status: "W.O." }, false).sieger).toBeNull();
});

test("a match is placed by its draw's label, and by its players where that says nothing", () => {
  expect(gltaEinordnung(row({ draw_no: 100_001, draw_label: "Men's Singles B" }), { art: "finale" })).toEqual(
    {
      disziplin: "einzel",
      division: "B",
      nebenbewerb: { key: "tournament.consolationGlta" },
      runde: { key: "draw.runde_finale" },
    },
  );
  // Without a label, two names on one side are enough for doubles. Without a round name, the row's
  // round number 3 is used.
  const pair = row({ side_top: { names: ["Eva", "Ida"] } });
  expect(gltaEinordnung(pair, null)).toMatchObject({
    disziplin: "doppel",
    division: null,
    runde: { key: "gw.roundN", params: { n: "3" } },
  });
});

// "Ret" is found whatever its case, " ret. " comes back trimmed but otherwise as typed, and a
// blank status is null.
test.each([
  [" Walk Over ", "kampflos"],
  ["Ret", "aufgegeben"],
  [" ret. ", "ret."],
  [" ", null],
])("the status %j reads %s", (status, text) => {
  expect(gltaStatusText(status, (key) => translate("de", key))).toBe(text);
});
