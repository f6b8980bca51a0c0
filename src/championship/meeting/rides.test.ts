/*
 * Checks how typed seat numbers are cut to the allowed range, and that overfull rides have none
 * free.
 */
import { expect, test } from "vitest";
import { freeSeats, typedSeats } from "./rides";

test("a ride has from none to eight seats, whatever is typed", () => {
  expect(["12", "-2", "4.7", "3", "", "drei"].map(typedSeats)).toEqual([8, 0, 4, 3, 0, 0]);
  expect([freeSeats({ plaetze: 3, belegt: 1 }), freeSeats({ plaetze: 1, belegt: 2 })]).toEqual([2, 0]);
});
