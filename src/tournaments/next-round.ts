import type { TournamentEvent } from "@/store/tournament";
import type { TournamentRoundCode } from "@/store/types";
import { koProgress, rrState } from "./event-progress";

/** The round that is played next in an own tournament's event; nobody is ever sent to a consolation. */
export function naechsteRunde(event: TournamentEvent): TournamentRoundCode | null {
  if (event.format === "knockout") return koProgress(event).nextRound;
  const { total, groupDone, sf, f, elimRounds } = rrState(event);
  const played = new Set(event.results.map(({ round }) => round));
  const groupRounds = Array.from({ length: total }, (_, i): TournamentRoundCode => `RR${i + 1}`);
  const open = groupRounds.find((round) => !played.has(round));
  if (open && !groupDone) return open;
  if (!event.rr_has_finals || event.rr_finals_out || f || (sf && !sf.won)) return null;
  return elimRounds === 2 && !sf ? "SF" : "F";
}
