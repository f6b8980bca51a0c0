/*
 * Holds pure rules over one selection: a change returns a new object, or the same one where it is
 * not allowed.
 */
import type { VerbandKey } from "@/session/federations";

/** Where someone plays, in the order of choosing. Who only records matches has no federation. */
export interface OnboardingSelection {
  verbaende: VerbandKey[];
  nurZaehlen: boolean;
}

/**
 * Removes a value that is there, otherwise appends it: a, b toggled with a gives b, and once more
 * gives b, a.
 */
export const toggled = <T>(chosen: readonly T[], value: T): T[] =>
  chosen.includes(value) ? chosen.filter((other) => other !== value) : [...chosen, value];

export const nurZaehlenWaehlen = ({ verbaende }: OnboardingSelection, on: boolean): OnboardingSelection => ({
  verbaende: on ? [] : verbaende,
  nurZaehlen: on,
});

export const verbaendeWaehlbar = ({ nurZaehlen }: OnboardingSelection): boolean => !nurZaehlen;

/**
 * Returns the same object while counting only is on.
 */
export const verbandUmschalten = (selection: OnboardingSelection, key: VerbandKey): OnboardingSelection =>
  verbaendeWaehlbar(selection) ? { ...selection, verbaende: toggled(selection.verbaende, key) } : selection;

export const funHinweisSichtbar = ({ verbaende, nurZaehlen }: OnboardingSelection): boolean =>
  !nurZaehlen && verbaende.length > 0;
