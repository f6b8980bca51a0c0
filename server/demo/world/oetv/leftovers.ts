import type { OetvDrawMatchRow, OetvTournamentRegistrationRow } from "@/federation/types";
import { atClock, inDays } from "../days";

/** The id of a tournament that has left the calendar. */
export const GONE_TOURNAMENT = "69999";

/** A draw that was made a second time: what had been played of the first stays, the rest is out of date. */
export function replacedDraw(matches: readonly OetvDrawMatchRow[]): OetvDrawMatchRow[] {
  const yesterday = matches.filter(({ scheduled, result }) => result && scheduled?.startsWith(inDays(-1)));
  const superseded_at = atClock(inDays(-1), "12:00");
  const [played, ...others] = yesterday
    .filter(({ competition }) => competition === yesterday[0]?.competition)
    .slice(0, 4)
    .map((row) => ({ ...row, match_key: `${row.match_key}|1`, superseded_at }));
  if (!played) return [];
  const open = others.map((row, index) => {
    const { side2_ids, side2_names } = others[(index + 1) % others.length] ?? row;
    return { ...row, side2_ids, side2_names, winner_side: null, result: null };
  });
  return [played, ...open];
}

/** Draws and entries may outlive their tournament. */
export const withoutTournament = <Row extends OetvDrawMatchRow | OetvTournamentRegistrationRow>(
  row: Row,
): Row => ({
  ...row,
  tournament_id: GONE_TOURNAMENT,
});
