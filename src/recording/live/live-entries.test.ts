/*
 * Checks which details of a shot survive when a tapped outcome becomes a log entry. Each row names
 * a rule and gives an outcome, a discipline and the detail fields that should be left over; one
 * shared body builds the entry and compares it whole.
 */
import { expect, test } from "vitest";
import { scoreAfter } from "@/engine/test-log";
import type { ShotDetail } from "@/engine/types";
import type { Discipline } from "@/store/types";
import { type Outcome, outcomeEntry } from "./live-entries";

const ALL: ShotDetail = { errorSubtype: "long", wing: "forehand", stroke: "slice", actorPlayerRef: 0 };
const SHOT: ShotDetail = { wing: "forehand", stroke: "slice" };

const cases: [string, Outcome, Discipline, ShotDetail][] = [
  ["a winner has its shot", { actor: "P1", action: "winner", ...ALL }, "singles", SHOT],
  [
    "in doubles also its player",
    { actor: "P1", action: "winner", ...ALL },
    "doubles",
    { ...SHOT, actorPlayerRef: 0 },
  ],
  [
    "an error has its kind",
    { actor: "P1", action: "unforced_error", ...ALL },
    "singles",
    { errorSubtype: "long", ...SHOT },
  ],
  [
    "or none that is known",
    { actor: "P1", action: "unforced_error" },
    "singles",
    { errorSubtype: "unspecified" },
  ],
  [
    "a forced error has only its player",
    { actor: "P2", action: "forced_error", ...ALL },
    "doubles",
    { actorPlayerRef: 0 },
  ],
  ["an ace has nothing", { actor: "P1", action: "ace", ...ALL }, "doubles", {}],
];

test.each(cases)("%s", (_rule, outcome, discipline, detail) => {
  const { actor, action } = outcome;
  // With an empty log P1 serves and the first serve is due, hence the fixed serveNumber 1 and the
  // simple mapping of actor to role below.
  const body = outcomeEntry(outcome, discipline)(scoreAfter(""), { tracking: [], annotations: [] });
  const actorRole = actor === "P1" ? "server" : "returner";
  // A surplus field with a value fails the comparison, so the empty detail of the ace row shows
  // that all four fields of ALL were dropped.
  expect(body).toEqual({ type: "point_outcome", actor, actorRole, action, serveNumber: 1, ...detail });
});
