/*
 * Runs validateConfig on the test rules with one or two fields changed. Each row pairs the changes
 * with the exact message expected, or with null where the rules have to pass.
 */
import { expect, test } from "vitest";
import { validateConfig } from "./config";
import { testRules } from "./test-log";
import type { EngineConfig } from "./types";

const timeMode = { endRule: "freeze" } as const;

// The messages naming 6 and 5 rely on testRules playing six games per set. A gamesStart of 5
// passes alone, but fails once tiebreakAt is 5 too.
test.each<[Partial<EngineConfig>, string | null]>([
  [{ gamesPerSet: 2 }, null],
  [{ gamesPerSet: 19 }, null],
  [{ gamesPerSet: 1 }, "gamesPerSet 1 außerhalb 2..19"],
  [{ gamesPerSet: 20 }, "gamesPerSet 20 außerhalb 2..19"],
  [{ gamesPerSet: Number.NaN }, "gamesPerSet NaN außerhalb 2..19"],
  [{ tiebreakAt: 5 }, null],
  [{ tiebreakAt: 4 }, "tiebreakAt 4 muss 6 oder 5 sein"],
  [{ tiebreakAt: 7 }, "tiebreakAt 7 muss 6 oder 5 sein"],
  [{ gamesStart: 5 }, null],
  [{ gamesStart: 2.5 }, "gamesStart 2.5 muss zwischen 0 und 5 liegen"],
  [{ gamesStart: -1 }, "gamesStart -1 muss zwischen 0 und 5 liegen"],
  [{ gamesStart: 5, tiebreakAt: 5 }, "gamesStart 5 muss unter der Tiebreak-Schwelle 5 liegen"],
  [{ tiebreakTo: 22 }, "tiebreakTo 22 außerhalb 2..21"],
  [{ finalSet: { kind: "match_tiebreak", to: 1 } }, "finalSet.to 1 außerhalb 2..21"],
  [{ timeMode }, null],
  [{ matchType: "itn", timeMode }, "ITN-Match + Zeitmodus ist nicht erlaubt"],
])("rules %j: %s", (changes, message) => {
  // Wrapped in a function because expect has to make the call itself to catch the error.
  const validate = () => validateConfig(testRules(changes));
  if (message === null) expect(validate).not.toThrow();
  else expect(validate).toThrow(expect.objectContaining({ code: "INVALID_CONFIG", message }));
});
