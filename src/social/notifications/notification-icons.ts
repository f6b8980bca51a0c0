/*
 * Gives a notification its icon by kind, and a bell where the kind has no icon of its own.
 */
import type { IconName } from "@/ui/kit/icon";

/**
 * A Map rather than a plain object, so that a kind such as "constructor" finds nothing instead of
 * an inherited member.
 */
const ICONS = new Map<string, IconName>([
  ["friend_request", "account-plus-outline"],
  ["friend_accepted", "account-check-outline"],
  ["claim_request", "account-arrow-right-outline"],
  ["claim_confirmed", "check-decagram-outline"],
  ["match_shared", "heart-outline"],
  ["participation_invite", "tag-outline"],
  ["mention", "at"],
  ["oetv_new_tournaments", "trophy-outline"],
  ["oetv_deadline", "clock-alert-outline"],
  ["glta_new_tournaments", "earth"],
  ["oetv_fav_entry", "star-outline"],
  ["oetv_draw_ready", "tournament"],
  ["favorite_soon", "clock-outline"],
  ["favorite_next", "arrow-right-circle-outline"],
  ["favorite_result", "scoreboard-outline"],
  ["own_schedule", "calendar-clock"],
  ["mm_antwort_fehlt", "comment-question-outline"],
  ["mm_aufgestellt", "clipboard-check-outline"],
  ["mm_ergebnis", "scoreboard-outline"],
  ["mm_absage", "account-cancel-outline"],
  ["mm_lagebericht", "clipboard-list-outline"],
  ["mm_kapitaen", "shield-account-outline"],
]);

/**
 * Kinds without an entry, such as "mm_planung_start", still get an icon, so a new kind can be sent
 * before it is listed here.
 */
export const notificationIcon = (kind: string): IconName => ICONS.get(kind) ?? "bell-outline";
