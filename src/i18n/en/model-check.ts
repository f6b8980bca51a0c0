/*
 * Explains how well the estimate matched the outcomes of the player's rated singles.
 */
import type { modelCheck as de } from "@/i18n/de/model-check";

/**
 * 0.250 is the Brier score of a constant 50% forecast: (0.5 − 1)² and (0.5 − 0)² both give 0.25.
 */
export const modelCheck: typeof de = {
  title: "How good is the estimate?",
  line: "It called the outcome correctly in {k} of your {n} rated singles.",
  brier: "Brier score {v} — lower is better, 0.250 would be a coin flip.",
  kontoTitel: "Expectation account over time",
  kontoHint:
    "After each match: actual wins minus expected. Above zero means above expectation — the curve shows when.",
};
