/*
 * English texts for the step from a result notification to its card, including the reasons why no
 * card opens.
 */
import type { find as de } from "@/i18n/de/find";

/**
 * Each outcome has a Title and a Body that belong together, though noAccountTitle stands at the
 * end, away from its body. noCard tells the reader to try again later, while unclear means no card
 * could be matched with confidence, so the two must not be merged.
 */
export const find: typeof de = {
  title: "Result",
  loading: "Looking for the card…",
  guestTitle: "You need an account for this.",
  guestBody: "Only signed-in players can see result cards and their comments.",
  noAccountBody:
    "A result card only exists for players with an account. The result itself is in their federation profile.",
  noCardTitle: "There’s no card for this result yet.",
  noCardBody:
    "Cards are created on the player’s device, often hours later — and only if you’re allowed to see them. Tap the notification again later.",
  blockedTitle: "You blocked this player.",
  blockedBody: "Their result cards are hidden for you. The result itself is in their federation profile.",
  unclearTitle: "The matching card isn’t clear.",
  unclearBody:
    "No card clearly fits this notification on that day. Better none than the wrong one — the federation profile lists every match.",
  timeoutTitle: "This is taking too long.",
  timeoutBody: "The connection is probably struggling.",
  toPlayer: "Go to player",
  noAccountTitle: "This player isn’t on Lobbit.",
};
