import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { istKampflos } from "../rating/itn";
import type { OetvMatchRow } from "../types";

/** The user's federation matches against one opponent. */
export interface HeadToHeadRecord {
  /** Walkovers are listed, but nobody won or lost them. */
  matches: number;
  wins: number;
  losses: number;
  /** Newest first. */
  list: OetvMatchRow[];
}

function recordOf(rows: readonly OetvMatchRow[]): HeadToHeadRecord {
  const list = [...rows].sort((a, b) => compareText(b.played_on ?? "", a.played_on ?? ""));
  const counted = list.filter(({ result }) => !istKampflos(result));
  const ended = (won: boolean) => counted.filter(({ has_won }) => has_won === won).length;
  return { matches: list.length, wins: ended(true), losses: ended(false), list };
}

/** Where a match names its opponent's number, the number decides. */
export function isPlayer(name: string, id: string | null | undefined) {
  const key = foldName(name);
  const number = id?.trim() ?? "";
  return (playerId: string | null, playerName: string | null) =>
    number && playerId ? playerId === number : key !== "" && foldName(playerName) === key;
}

/** The singles against one opponent. */
export function headToHead(
  rows: readonly OetvMatchRow[],
  name: string,
  id?: string | null,
): HeadToHeadRecord {
  const isOpponent = isPlayer(name, id);
  return recordOf(
    rows.filter((row) => row.single === true && isOpponent(row.opponent_id, row.opponent_name)),
  );
}

/** The doubles in which one player stood on the other side. */
export function doppelGegen(
  rows: readonly OetvMatchRow[],
  name: string,
  id?: string | null,
): HeadToHeadRecord {
  const isOpponent = isPlayer(name, id);
  return recordOf(
    rows.filter(
      (row) =>
        row.single === false &&
        (isOpponent(row.opponent_id, row.opponent_name) ||
          isOpponent(row.opponent_double_partner_id, row.opponent_double_partner)),
    ),
  );
}
