import type { PlayerSlot } from "@/engine/types";
import { playerToSide } from "./match-config";
import type { MatchPlayerRow, Side } from "./types";

interface Named {
  players: readonly Pick<MatchPlayerRow, "side" | "display_name">[];
}

export const namenDerSeite = ({ players }: Named, side: Side): string[] =>
  players.flatMap((player) => (player.side === side && player.display_name ? [player.display_name] : []));

/** A side as it is called on the court: its players, or its letter while nobody is entered. */
export function sideName(match: Named, player: PlayerSlot): string {
  const side = playerToSide(player);
  return namenDerSeite(match, side).join(" / ") || side;
}
