import { sum } from "@/common/numbers";
import { totalUnforced, totalWinners } from "@/engine/stats";
import type { PersonStatCounters } from "@/engine/types";
import type { MatchEvaluation } from "@/matches/evaluation/types";
import { pct } from "@/matches/statistics/comparison";
import { istSelbePerson } from "@/store/local-matches";
import { sideToPlayer } from "@/store/match-config";
import type { MatchRow } from "@/store/types";
import { meanOf } from "./own-singles";

/** A decided doubles match on this device, seen from one of its players. */
export interface OwnDoublesRow {
  match: MatchRow;
  partner: string;
  opponents: string;
  won: boolean;
  /** The pair's part of all points in whole per cent; null without points. */
  teamShare: number | null;
  /** What the player did, as far as it is known who of the pair it was. */
  mine: PersonStatCounters;
  /** The pair's shots of which it is known whose they were, and all of them. */
  attributed: number;
  attributable: number;
}

/** Null where the log doesn't tell the members of a pair apart. The name must be folded already. */
export function ownDoublesRow(
  match: MatchRow,
  evaluation: Pick<MatchEvaluation, "stats" | "persons"> | undefined,
  folded: string,
): OwnDoublesRow | null {
  const side = match.players.find(({ display_name }) => istSelbePerson(display_name, folded))?.side;
  if (!side || !evaluation?.persons) return null;
  const pair = match.players.filter((player) => player.side === side);
  const place = pair.findIndex(({ display_name }) => istSelbePerson(display_name, folded));
  const { members, attributed, attributable } = evaluation.persons.perTeam[sideToPlayer(side)];
  const mine = members[place];
  if (!mine) return null;
  const { P1, P2 } = evaluation.stats.perPlayer;
  const points = P1.pointsWon + P2.pointsWon;
  const own = evaluation.stats.perPlayer[sideToPlayer(side)];
  return {
    match,
    partner: pair[1 - place]?.display_name || "—",
    opponents: match.players
      .filter((player) => player.side !== side)
      .map(({ display_name }) => display_name)
      .join(" / "),
    won: match.winner_side === side,
    teamShare: points > 0 ? pct(own.pointsWon, points) : null,
    mine,
    attributed,
    attributable,
  };
}

export interface DoublesFigures {
  played: number;
  wins: number;
  teamShare: number | null;
  /** Of the points on the player's own serve, in whole per cent; null where the player never served. */
  serveWon: number | null;
  winners: number;
  errors: number;
  /** Of how many shots in a hundred it is known whose they were; null without shots. */
  coverage: number | null;
}

export function doublesFigures(rows: readonly OwnDoublesRow[]): DoublesFigures {
  const total = (count: (row: OwnDoublesRow) => number) => sum(rows.map(count));
  const served = total(({ mine }) => mine.servicePointsTotal);
  const shots = total(({ attributable }) => attributable);
  return {
    played: rows.length,
    wins: rows.filter(({ won }) => won).length,
    teamShare: meanOf(rows.flatMap(({ teamShare }) => teamShare ?? [])),
    serveWon:
      served > 0
        ? pct(
            total(({ mine }) => mine.servicePointsWon),
            served,
          )
        : null,
    winners: total(({ mine }) => totalWinners(mine)),
    errors: total(({ mine }) => totalUnforced(mine)),
    coverage:
      shots > 0
        ? pct(
            total(({ attributed }) => attributed),
            shots,
          )
        : null,
  };
}
