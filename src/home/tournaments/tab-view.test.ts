/*
 * Checks the reading of links: aliases, untidy lists of values, a "1" in neu that overrides the
 * view, and unknown names that yield null.
 */
import { expect, test } from "vitest";
import { turniereDeeplink } from "./tab-view";

test.each([
  ["saved", undefined, { ansicht: "gemerkt", neu: false }],
  [["mine ", "saved"], "0", { ansicht: "meine", neu: false }],
  ["gemerkt", "1", { ansicht: "kalender", neu: true }],
  ["constructor", undefined, null],
  [undefined, undefined, null],
])("a link with view %s and neu %s", (view, neu, expected) => {
  expect(turniereDeeplink(view, neu)).toEqual(expected);
});
