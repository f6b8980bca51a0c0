/*
 * Names the rating regions and states that under LK the loser's value stays unchanged.
 */
import type { rating as de } from "@/i18n/de/rating";

export const rating: typeof de = {
  lkLoserSame: "The loser stays unchanged (DTB model).",
  regionItn: "Austria (ÖTV)",
  regionLk: "Germany (DTB)",
  regionGlta: "GLTA World Tour",
  regionSwiss: "Switzerland (Swiss Tennis)",
  placeholderLk: "e.g. 18.4",
};
