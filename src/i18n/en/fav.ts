/*
 * English labels for the favorites list and its add and remove actions.
 */
import type { fav as de } from "@/i18n/de/fav";

export const fav: typeof de = {
  title: "Favorites",
  add: "Add to favorites",
  remove: "Remove from favorites",
};
