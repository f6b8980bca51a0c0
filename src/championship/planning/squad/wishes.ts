import type { RowOf } from "@/backend/row-of";
import { clamp } from "@/common/numbers";
import type { CompetitionKey, PlayerNr } from "../../league/rows";
import type { Role, Wish } from "./roles";

/** How players want to take part in a season, in the order in which they choose. */
export const WUENSCHE = ["stamm", "aushilfe", "ruhend"] as const satisfies readonly Wish[];

export type WishRow = RowOf<"mm_bereitschaft", { player_id: PlayerNr }>;

export interface WishState {
  wunsch: Wish;
  /** A captain entered it; the player has said nothing yet. */
  vomKapitaen: boolean;
}

/** How many of a team's listed players have told their wish. */
export interface WishTally {
  geantwortet: number;
  gemeldet: number;
}

/** The share that has answered, 0 to 1. */
export const antwortAnteil = (tally: WishTally | null | undefined): number =>
  tally && tally.gemeldet > 0 ? clamp(tally.geantwortet / tally.gemeldet, 0, 1) : 0;

/** Whether the captain plans with a player as the player wishes. */
export function abgleich(
  wish: Wish | null | undefined,
  role: Role | null | undefined,
): "offen" | "einig" | "auseinander" {
  if (!wish) return "offen";
  return wish === role ? "einig" : "auseinander";
}

type Said = Pick<WishRow, "player_id" | "wunsch">;

/** What holds for each player: the own word before the captain's. */
export function wunschStaende(own: readonly Said[], captains: readonly Said[]): Map<PlayerNr, WishState> {
  const entries = (rows: readonly Said[], vomKapitaen: boolean) =>
    rows.map(({ player_id, wunsch }) => [player_id, { wunsch, vomKapitaen }] as const);
  return new Map([...entries(captains, true), ...entries(own, false)]);
}

/**
 * What the players' roles are suggested by. Whoever is new in the team can't have played for it, and is there to do so
 * until something else is known.
 */
export const wishesForRoles = (
  known: ReadonlyMap<PlayerNr, WishState>,
  newcomers: ReadonlySet<PlayerNr>,
): Map<PlayerNr, Wish> =>
  new Map([
    ...[...newcomers].map((player) => [player, "stamm"] as const),
    ...[...known].map(([player, { wunsch }]) => [player, wunsch] as const),
  ]);

/** The other team of the same competition for which the player wants to play regularly; only one can be that. */
export function stammAnderswo(
  teamName: string,
  own: readonly Pick<WishRow, "mannschaft" | "wunsch">[],
  competitionOf: (teamName: string) => CompetitionKey | null,
): string | null {
  const competition = competitionOf(teamName);
  if (!competition) return null;
  const other = own.find(
    ({ mannschaft, wunsch }) =>
      wunsch === "stamm" && mannschaft !== teamName && competitionOf(mannschaft) === competition,
  );
  return other?.mannschaft ?? null;
}
