import { erwarteterStand, itnChanges } from "@/federation/rating/itn";
import type { MatchRow, Side } from "@/store/types";

export interface ForecastPlayer {
  name: string;
  itn: number | null;
  secure: boolean;
}

export interface ForecastLine {
  name: string;
  change: number;
  itn: number;
}

/** What a win of one side does to everybody's ITN. */
export interface ForecastOutcome {
  winner: Side;
  /** The names of the winning side. */
  names: string;
  /** Side A's players first. */
  lines: ForecastLine[];
}

type Rated = ForecastPlayer & { itn: number };

const isRated = (player: ForecastPlayer): player is Rated => player.itn !== null;

/** Both outcomes, or null while an ITN is missing. Each side has one player or two. */
export function itnForecast(
  sides: Readonly<Record<Side, readonly ForecastPlayer[]>>,
  weight: number,
): Record<Side, ForecastOutcome> | null {
  const a = sides.A.filter(isRated);
  const b = sides.B.filter(isRated);
  if (a.length < sides.A.length || b.length < sides.B.length) return null;
  return { A: outcome("A", a, b, weight), B: outcome("B", a, b, weight) };
}

function outcome(winner: Side, a: Rated[], b: Rated[], weight: number): ForecastOutcome {
  const [winners, losers] = winner === "A" ? [a, b] : [b, a];
  const { winnerChange, loserChange } = itnChanges(winners, losers, weight);
  const line = (player: Rated): ForecastLine => {
    const change = winners.includes(player) ? winnerChange : loserChange;
    return { name: player.name, change, itn: erwarteterStand(player.itn, change) };
  };
  return { winner, names: winners.map(({ name }) => name).join(" / "), lines: [...a, ...b].map(line) };
}

/** The new values that belong to somebody: a place without a player goes by its letter. */
export const linesOfPeople = (
  { players }: Pick<MatchRow, "players">,
  { lines }: ForecastOutcome,
): ForecastLine[] => lines.filter(({ name }) => players.some((player) => player.display_name === name));
