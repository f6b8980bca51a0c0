/*
 * Labels the official counterpart of a match, found by date and opponent, and its effect on the
 * ITN.
 */
import type { link as de } from "@/i18n/de/link";

export const link: typeof de = {
  officialTitle: "Also counted officially",
  itnEffect: "ITN effect",
  itnAfter: "ITN after",
  opponentItn: "Opponent ITN",
  matchedBy: "Matched by date and opponent.",
};
