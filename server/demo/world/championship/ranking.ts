/*
 * Counts what each side won in a meeting and adds the counts up into a group table. rankingOf
 * takes its board wins from countWins, turns them into points by the league's rule and sorts by
 * points, then by board lead.
 */
import { tirolerPunkte } from "@/championship/league/strength/meeting-score";
import { CHAMPIONSHIP } from "../clubs";
import type { Championship, Meeting } from "./championship";
import type { Team } from "./leagues";

/** Boards and sets that each side of a meeting won, the home team's first. */
export function countWins({ boards }: Meeting): Record<"boards" | "sets", [number, number]> {
  const points: ReturnType<typeof countWins> = { boards: [0, 0], sets: [0, 0] };
  for (const { outcome } of boards) {
    points.boards[outcome.winner] += 1;
    for (const { games } of outcome.sets) points.sets[games[0] > games[1] ? 0 : 1] += 1;
  }
  return points;
}

export interface Rank {
  team: Team;
  points: number;
  /** Boards won more than lost. */
  lead: number;
  played: number;
}

/** The table of a group, best team first. */
export function rankingOf({ meetings }: Pick<Championship, "meetings">, teams: readonly Team[]): Rank[] {
  const table = new Map(teams.map((team) => [team, { team, points: 0, lead: 0, played: 0 }]));
  for (const meeting of meetings) {
    // Without boards a meeting has no result yet, and counting it would raise `played` for both
    // teams.
    if (meeting.boards.length === 0) continue;
    const [home, guest] = countWins(meeting).boards;
    for (const [team, own, theirs] of [
      [meeting.home, home, guest],
      [meeting.guest, guest, home],
    ] as const) {
      // Meetings of other groups pass through here too; teams outside the requested list are
      // skipped.
      const rank = table.get(team);
      if (!rank) continue;
      rank.points += tirolerPunkte(CHAMPIONSHIP, own, theirs)?.eigene ?? 0;
      rank.lead += own - theirs;
      rank.played += 1;
    }
  }
  return [...table.values()].sort((a, b) => b.points - a.points || b.lead - a.lead);
}
