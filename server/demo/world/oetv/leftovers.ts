import type { OetvDrawMatchRow, OetvTournamentRegistrationRow } from "@/federation/types";
import { atClock, inDays } from "../days";

/** The id of a tournament that has left the calendar. */
export const GONE_TOURNAMENT = "69999";

/** A draw that was made a second time: what had been played of the first stays, the rest is out of date. */
export function replacedDraw(matches: readonly OetvDrawMatchRow[]): OetvDrawMatchRow[] {
  const begun = matches.filter(({ scheduled, result }) => result && scheduled?.startsWith(inDays(-1)));
  const superseded_at = atClock(inDays(-2), "20:30");
  return begun.slice(0, 4).map((row, index) => {
    const opponent = begun[(index + 1) % 4] ?? row;
    return {
      ...row,
      match_key: `${row.match_key}|1`,
      side2_ids: opponent.side2_ids,
      side2_names: opponent.side2_names,
      superseded_at,
      ...(index > 0 && { winner_side: null, result: null }),
    };
  });
}

/** Draws and entries may outlive their tournament. */
export const withoutTournament = <Row extends OetvDrawMatchRow | OetvTournamentRegistrationRow>(
  row: Row,
): Row => ({
  ...row,
  tournament_id: GONE_TOURNAMENT,
});
