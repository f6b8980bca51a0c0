import type { TournamentEvent, TournamentResult } from "@/store/tournament";
import type { TournamentRoundCode } from "@/store/types";

// For tests: events of which only what a case is about has to be named.

/** "RR1+ SF-": won the first group match, lost the semi-final. */
const results = (played: string): TournamentResult[] =>
  played
    .split(" ")
    .filter(Boolean)
    .map((result) => ({ round: result.slice(0, -1) as TournamentRoundCode, won: result.endsWith("+") }));

export const aKnockout = (played: string, fields: Partial<TournamentEvent> = {}): TournamentEvent => ({
  id: "e",
  label: "Singles C",
  discipline: "singles",
  format: "knockout",
  rating_system: "glta",
  glta_division: "c",
  results: results(played),
  ...fields,
});

export const aGroup = (played: string, fields: Partial<TournamentEvent> = {}): TournamentEvent =>
  aKnockout(played, { format: "round_robin", ...fields });
