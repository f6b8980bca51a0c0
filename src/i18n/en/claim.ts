/*
 * English texts for taking over stats recorded for a guest, by code or by request.
 */
import type { claim as de } from "@/i18n/de/claim";

/**
 * In confirmTracker, {name} is the person claiming and {guest} the recorded guest; swapping them
 * reverses the request.
 */
export const claim: typeof de = {
  title: "Claim your stats",
  sectionRedeem: "Redeem a code",
  sectionRequests: "Requests for you",
  introTitle: "Your stats are waiting for you.",
  getStats: "Get your stats",
  confirmTracker: "{name} wants to claim the stats of “{guest}”.",
  accept: "Hand over",
  reject: "Decline",
  checkCode: "Check code",
  invalidCode: "This invite code is invalid or expired. Check the code and try again.",
};
