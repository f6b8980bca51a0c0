/*
 * Checks which rating systems and setup steps follow from the chosen kinds.
 */
import { expect, test } from "vitest";
import { stepsFor, withRatingSystems } from "./kinds";

test("the chosen ratings join those shown already, and none goes", () => {
  // `lk` comes before `glta` whatever the order of choosing; `fun` adds no rating.
  expect(withRatingSystems(["itn"], ["glta", "fun", "lk"])).toEqual(["itn", "lk", "glta"]);
  expect(withRatingSystems(["swiss"], ["fun"])).toEqual(["swiss"]);
});

test("only players of the tour are asked for their profile there", () => {
  expect(stepsFor(["fun", "glta"])).toHaveLength(3);
  expect(stepsFor(["fun"])).toEqual(["kind", "location"]);
});
