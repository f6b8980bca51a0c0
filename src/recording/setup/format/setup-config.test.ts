/*
 * Pins down how rules are recognised as a format and how dependent fields follow when one of them
 * changes. Each case names just the fields that differ from DEFAULT_CFG, so a new default changes
 * what the cases test.
 */
import { describe, expect, test } from "vitest";
import {
  DEFAULT_CFG,
  FORMAT_PRESETS,
  formatBeschriftung,
  gamesPatch,
  presetFuer,
  presetPatch,
  type SetupConfig,
  schwelleFuer,
  withPlayableStart,
} from "./setup-config";

const config = (fields: Partial<SetupConfig>): SetupConfig => ({ ...DEFAULT_CFG, ...fields });

describe("a format is recognised", () => {
  test.each(FORMAT_PRESETS)("%s, whatever the number of sets", (preset) => {
    for (const sets of [1, 3, 5]) expect(presetFuer(config(presetPatch(preset, sets)))).toBe(preset);
  });

  // Gewinnsaetze counts the sets needed to win, so best of 5 reads 3. Values that change nothing
  // must not make a format eigen: a start at 0, or match tiebreak points while the final set has a
  // normal tiebreak.
  test.each([
    [{}, { art: "matchtb", bestOf: null }],
    [{ best_of: 5 }, { art: "matchtb", bestOf: 5 }],
    [presetPatch("short", 1), { art: "kurz", bestOf: 1 }],
    [presetPatch("standard", 5), { art: "gewinnsaetze", n: 3 }],
    [presetPatch("standard", 1), { art: "gewinnsaetze", n: 1 }],
    [
      {
        tiebreak_at: 6,
        final_set_mode: "tiebreak",
        match_tiebreak_points: 3,
        games_start: 0,
        nur_tiebreaks: false,
      },
      { art: "gewinnsaetze", n: 2 },
    ],
    [{ match_tiebreak_points: null }, { art: "matchtb", bestOf: null }],
    [{ match_tiebreak_points: 7 }, { art: "eigen" }],
    [{ tiebreak_at: 5 }, { art: "eigen" }],
    [{ games_start: 2 }, { art: "eigen" }],
    [{ nur_tiebreaks: true }, { art: "eigen" }],
  ] as const)("%j reads %j", (fields, label) => expect(formatBeschriftung(config(fields))).toEqual(label));
});

test("a preset ends the timed mode and special starts, and keeps everything else", () => {
  const before = config({
    whistle_mode: true,
    games_start: 2,
    nur_tiebreaks: true,
    whistle_countdown_min: 45,
  });
  const after = { ...before, ...presetPatch("short", before.best_of) };
  expect(after).toMatchObject({ whistle_mode: false, whistle_countdown_min: 45, games_per_set: 4 });
  // The patch has to carry undefined for these fields; if it left the keys out, the spread would
  // keep 2 and true from before.
  expect(after.games_start ?? after.nur_tiebreaks).toBeUndefined();
});

// A threshold equal to the games stays, as 8 does; 4 in sets of 6 becomes 5. Null stays null at 7
// games but turns into 4 at 5.
test.each([
  [5, null, 4],
  [4, 6, 3],
  [6, 4, 5],
  [7, 5, 6],
  [7, 6, 6],
  [7, null, null],
  [8, 8, 8],
])("sets of %i games after a tiebreak at %s have it at %s", (games, before, after) =>
  expect(schwelleFuer(games, before)).toBe(after),
);

test("shorter sets start earlier", () => {
  // A tiebreak at 4 leaves 3 as the highest start, so 5 is lowered to 3.
  expect(gamesPatch(config({ games_start: 5 }), 5)).toMatchObject({ tiebreak_at: 4, games_start: 3 });
  expect(gamesPatch(config({ games_start: 2 }), 2).games_start).toBe(0);
  // Without a start the key is missing, so merging the patch adds none.
  expect(gamesPatch(config({}), 5)).not.toHaveProperty("games_start");
});

// The start is held between 0 and one game below the tiebreak: with a tiebreak at 5, a start of 5
// becomes 4. Null passes through.
test.each([
  [{ games_start: 5, tiebreak_at: 5 }, 4],
  [{ games_start: 5 }, 5],
  [{ games_start: -1 }, 0],
  [{ games_start: null }, null],
])("a match with %j starts its sets at %s", (fields, start) =>
  expect(withPlayableStart(config(fields)).games_start).toBe(start),
);
