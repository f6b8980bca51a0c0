/*
 * Explains in plain words how the numbers in the app come about, with one section each for rating,
 * form, limit, discards and the fit of the estimate.
 */
import type { rechenweg as de } from "@/i18n/de/rechenweg";

/**
 * Each section pairs a titel with a kurz text. The texts state fixed rules, such as five years of
 * tournament matches for form and half ITN classes for the limit, so a changed rule needs a
 * changed text. form also says that it is not a federation number, which sets it apart from
 * wertung.
 */
export const rechenweg: typeof de = {
  titel: "How this is calculated",
  untertitel: "One section per number the app shows you",
  wertung: {
    titel: "The rating",
    kurz: "Your ITN comes from the federation. Every counted singles match feeds it: a win over a stronger player pulls it down markedly, a loss to a weaker one pushes it up. Lower is better.",
  },
  form: {
    titel: "Form",
    kurz: "Form measures whether you have lately played above or below your rating — computed from your tournament matches of the last five years, recent ones weighing more. It is our calculation, not a federation number.",
  },
  grenze: {
    titel: "The measured limit",
    kurz: "For every half ITN class we count your wins and losses. The limit is the rating from which you win less than half the time — pure counting, no formula.",
  },
  streichungen: {
    titel: "Discards",
    kurz: "Everyone may take a set number of their worst results out of the rating. What you discard no longer counts for you — what an opponent discards takes away the yield of your win.",
  },
  guete: {
    titel: "How well the estimate fits",
    kurz: "The check against your own matches: how often the predicted direction was right, and how far off it was.",
  },
};
