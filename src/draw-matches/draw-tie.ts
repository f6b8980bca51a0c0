import type { TournamentMatchFormat } from "@/federation/match-format";

export interface TieSide {
  ids: string[];
  names: string[];
}

/** One match of an ÖTV draw, ready to be recorded. Side A is the first side of the draw. */
export interface DrawTie {
  tournamentId: string;
  matchKey: string;
  tournamentName: string | null;
  competition: string | null;
  roundInfo: string | null;
  sideA: TieSide;
  sideB: TieSide;
  modus: TournamentMatchFormat;
}

export const istDoppel = ({ sideA, sideB }: Pick<DrawTie, "sideA" | "sideB">): boolean =>
  sideA.names.length > 1 || sideB.names.length > 1;
