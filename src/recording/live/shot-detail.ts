/*
 * Holds the rules for the shot that is asked for before an outcome is logged. asksForDetail opens
 * the question, choose merges each answer into the pending detail, isComplete says when nothing is
 * missing, and outcomeOf turns the result into an outcome. Nothing here keeps state or changes its
 * arguments, so the caller has to hold on to what choose returns.
 */
import { type ErrorSubtype, type Member, STROKES, type Stroke, WINGS, type Wing } from "@/engine/types";
import type { Outcome } from "./live-entries";

/** The actions whose shot is asked for before they are logged. */
export type DetailedAction = "winner" | "forced_error" | "unforced_error";

/** What has been chosen in the detail sheet so far. */
export interface DetailChoice {
  person?: Member;
  wing?: Wing;
  stroke?: Stroke;
  dir?: ErrorSubtype;
}

export interface PendingDetail extends DetailChoice {
  actor: Outcome["actor"];
  action: DetailedAction;
}

export const DIRECTIONS = [
  "net",
  "long",
  "wide",
  "frame",
  "other",
] as const satisfies readonly ErrorSubtype[];

/** What the sheet asks for; a smash has no wing. */
export const wingsFor = ({ action, stroke }: PendingDetail) =>
  action === "forced_error" || stroke === "smash" ? [] : WINGS;
export const strokesFor = ({ action }: PendingDetail) => (action === "forced_error" ? [] : STROKES);
export const directionsFor = ({ action }: PendingDetail) => (action === "unforced_error" ? DIRECTIONS : []);

/**
 * A forced error is asked about just in doubles, because the person is the one thing isComplete
 * wants for it.
 */
export function asksForDetail(action: Outcome["action"], isDoubles: boolean): action is DetailedAction {
  return action === "winner" || action === "unforced_error" || (action === "forced_error" && isDoubles);
}

/**
 * Later answers overwrite earlier ones. A smash clears a wing chosen before it, so going from a
 * smash back to another stroke leaves the wing to be asked for again.
 */
export function choose(detail: PendingDetail, choice: DetailChoice): PendingDetail {
  const chosen = { ...detail, ...choice };
  return chosen.stroke === "smash" ? { ...chosen, wing: undefined } : chosen;
}

export function isComplete(detail: PendingDetail, isDoubles: boolean): boolean {
  const { action, person, wing, stroke, dir } = detail;
  if (isDoubles && person === undefined) return false;
  if (action === "forced_error") return true;
  if (!stroke || (stroke !== "smash" && !wing)) return false;
  return action === "winner" || dir !== undefined;
}

export const outcomeOf = ({ actor, action, person, wing, stroke, dir }: PendingDetail): Outcome => ({
  actor,
  action,
  errorSubtype: dir,
  wing,
  stroke,
  actorPlayerRef: person,
});
