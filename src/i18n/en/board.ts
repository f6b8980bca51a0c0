/*
 * English heading and sorting note for the friends ranking by official ITN.
 */
import type { board as de } from "@/i18n/de/board";

export const board: typeof de = {
  title: "Among friends",
  hint: "Sorted by official ITN. Anyone who has not linked their ÖTV account is not listed.",
};
