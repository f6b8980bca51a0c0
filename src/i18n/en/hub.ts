/*
 * Provides the English hint for an empty feed and the text for finding friends.
 */
import type { hub as de } from "@/i18n/de/hub";

export const hub: typeof de = {
  feedEmpty: "Your friends’ matches will show up here.",
  findFriends: "Find friends",
};
