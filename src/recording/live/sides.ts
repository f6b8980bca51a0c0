import type { PlayerSlot } from "@/engine/types";
import { playerToSide } from "@/store/match-config";
import type { MatchRow, Side } from "@/store/types";

export const namesOfSide = ({ players }: Pick<MatchRow, "players">, side: Side): string[] =>
  players.filter((player) => player.side === side).map((player) => player.display_name);

/** A side as it is called on the court: its players, or its letter while nobody is entered. */
export function sideName(match: Pick<MatchRow, "players">, player: PlayerSlot): string {
  const side = playerToSide(player);
  return namesOfSide(match, side).join(" / ") || side;
}
