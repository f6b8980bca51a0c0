/*
 * Checks by table how a rating gap, form and past duels become one chance. Rows with a number are
 * also asked with the sides swapped, where the chances must add up to 1.
 */
import { expect, test } from "vitest";
import { pairingChance, type RatedSide } from "./pairing-chance";

const inForm = { itn: 5, form: { wert: 0.1, fg: 0.2 }, dform: 0.1 };

// In singles `wert` 0.1 adds 3.48 * 0.1 to the logit. In doubles the partner without form counts
// as 0, so the means halve: 2.77 * 0.05 + 0.63 * 0.1 = 0.2015, hence 0.55.
test.each<[string, RatedSide, RatedSide, number | null]>([
  ["the better rating is the likelier winner", [{ itn: 5 }], [{ itn: 6 }], 0.828],
  ["form decides between equals", [inForm], [{ itn: 5 }], 0.586],
  ["pairs count by their means", [{ itn: 4 }, { itn: 6 }], [{ itn: 5 }, { itn: 6 }], 0.683],
  ["one partner's form counts by half", [inForm, { itn: 5 }], [{ itn: 5 }, { itn: 5 }], 0.55],
  ["an unknown rating leaves it open", [{ itn: 5 }], [undefined], null],
  ["also that of a partner", [{ itn: 5 }, {}], [{ itn: 5 }, { itn: 5 }], null],
  ["nobody is no opponent", [{ itn: 5 }], [], null],
])("%s", (_, mine, theirs, expected) => {
  const chance = pairingChance(mine, theirs);
  if (expected === null) return expect(chance).toBeNull();
  expect(chance).toBeCloseTo(expected, 3);
  expect(pairingChance(theirs, mine)).toBeCloseTo(1 - expected, 3);
});

test("duels that were won raise the chance", () => {
  const equals = [[{ itn: 5 }], [{ itn: 5 }]] as const;
  // Two wins add 0.15 * 2 to a logit of 0, about 0.574.
  expect(pairingChance(...equals, { wins: 2, losses: 0 })).toBeGreaterThan(0.5);
});
