/*
 * Gives the opposing side for either side of a match.
 */
import type { PlayerSlot } from "./types";

export const other = (player: PlayerSlot): PlayerSlot => (player === "P1" ? "P2" : "P1");
