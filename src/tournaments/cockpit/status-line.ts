/*
 * Turns an event's progress into one translated line: group wins against the group's matches, or
 * for a knock-out the round it was lost in, the next open round or the title.
 */
import type { Translate } from "@/i18n/translate";
import { consolationKey, rundeText } from "@/matches/round-labels";
import type { TournamentEvent } from "@/store/tournament";
import { koProgress, rrState } from "../event-progress";

/** How far the user has come in an event. */
export function statusLine(event: TournamentEvent, t: Translate): string {
  if (event.format === "round_robin") {
    const { groupWins: wins, total } = rrState(event);
    return t("tournament.rrStatus", { wins, total });
  }
  const { rating_system: system, consolation } = event;
  const { lostIn, nextRound } = koProgress(event);
  if (lostIn) {
    const out = t("tournament.outIn", { round: rundeText(lostIn, system, t) });
    return consolation === "won" ? `${out} · ${t(consolationKey("consWon", system))}` : out;
  }
  // A null `nextRound` means that every round was won, since a loss has already returned above.
  return nextRound
    ? t("tournament.nextRound", { round: rundeText(nextRound, system, t) })
    : t("tournament.champion");
}
