/*
 * Builds rows with a set number of losses and discards, then checks the counts and the habit that
 * follows from their share.
 */
import { expect, test } from "vitest";
import { bilanzAusZeilen } from "./discard-balance";

test.each([
  [19, 0, null],
  [20, 0, "nie"],
  [40, 1, "selten"],
  [40, 2, "ueblich"],
  [40, 6, "oft"],
])("of %d losses %d discarded: %s", (losses, discarded, habit) => {
  const rows = Array.from({ length: losses }, (_, i) => ({ won: false, discarded: i < discarded }));
  const others = [
    { won: true, discarded: null },
    { won: null, discarded: false },
  ];
  expect(bilanzAusZeilen([...rows, ...others])).toMatchObject({
    partien: losses + 2,
    niederlagen: losses,
    gestrichen: discarded,
    einordnung: habit,
  });
});
