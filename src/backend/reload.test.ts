/*
 * Checks as a table when loaded data is due again: never loaded, too old, forced, from the future
 * or from another day.
 */
import { expect, test } from "vitest";
import { sollNeuLaden } from "./reload";

/**
 * Two minutes apart in local time but on different days; with an endless interval, age alone could
 * not make the data due.
 */
const AROUND_MIDNIGHT = [new Date(2026, 11, 31, 23, 59), new Date(2027, 0, 1, 0, 1)].map(Number) as [
  number,
  number,
];

test.each([
  { zuletzt: null, jetzt: 0, erzwingen: false, faellig: true },
  { zuletzt: 0, jetzt: 59_999, erzwingen: false, faellig: false },
  { zuletzt: 0, jetzt: 60_000, erzwingen: false, faellig: true },
  { zuletzt: 0, jetzt: 1, erzwingen: true, faellig: true },
  { zuletzt: 0, jetzt: 299_999, erzwingen: false, abstand: 300_000, faellig: false },
  { zuletzt: 3_600_000, jetzt: 0, erzwingen: false, faellig: true },
  {
    zuletzt: AROUND_MIDNIGHT[0],
    jetzt: AROUND_MIDNIGHT[1],
    erzwingen: false,
    abstand: Number.POSITIVE_INFINITY,
    faellig: true,
  },
])("$zuletzt at $jetzt: $faellig", ({ zuletzt, jetzt, erzwingen, abstand, faellig }) => {
  expect(sollNeuLaden(zuletzt, jetzt, erzwingen, abstand)).toBe(faellig);
});
