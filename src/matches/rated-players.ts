import type { ItnHolder } from "@/federation/rating/itn";
import { ITN_SLOTS } from "@/store/itn-slots";
import { isDoubles } from "@/store/local-matches";
import type { MatchRow, Side } from "@/store/types";

/** A side's players with the ITN they had in the match; null while one of them has none. */
export function ratedPlayers(match: MatchRow, side: Side): ItnHolder[] | null {
  const slots = ITN_SLOTS.filter((slot) => slot.side === side).slice(0, isDoubles(match) ? 2 : 1);
  const players = slots.flatMap((slot) => {
    const itn = match[slot.itn];
    return itn == null ? [] : { itn, secure: match[slot.secure] ?? true };
  });
  return players.length < slots.length ? null : players;
}
