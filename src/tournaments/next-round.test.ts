/*
 * Checks naechsteRunde with a table of results played so far and event fields, each with the round
 * expected next or null when there is none.
 */
import { expect, test } from "vitest";
import { aGroup } from "./event-builder";
import { naechsteRunde } from "./next-round";

const finals = { rr_has_finals: true };
const three = { rr_has_finals: true, group_size: 3 };

// Group rounds may come in another order: after "RR2- RR3+" the gap RR1 is next. A group of three
// goes on to the final without semifinals.
test.each([
  ["", { format: "knockout", draw_size: 16 }, "R16"],
  ["R16+", { format: "knockout", draw_size: 16 }, "QF"],
  ["R16+ QF-", { format: "knockout", draw_size: 16 }, null],
  ["", { format: "knockout", draw_size: 2 }, "F"],
  ["R16+ SF+", { format: "knockout", draw_size: 16 }, "QF"],
  ["RR1+ RR2-", finals, "RR3"],
  ["RR2- RR3+", finals, "RR1"],
  ["RR1+ RR2- RR3+", finals, "SF"],
  ["RR1+ RR2- RR3+", { ...finals, rr_finals_out: true }, null],
  ["RR1+ RR2- RR3+ SF+", finals, "F"],
  ["RR1+ RR2- RR3+ SF-", finals, null],
  ["RR1+ RR2- RR3+ SF+ F-", finals, null],
  ["RR1+ RR2+", three, "F"],
  ["RR1+ RR2- RR3+", {}, null],
] as const)("after %j in %j comes %s", (played, fields, round) =>
  expect(naechsteRunde(aGroup(played, fields))).toBe(round),
);
