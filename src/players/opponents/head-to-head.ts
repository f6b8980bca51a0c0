import { foldName } from "@/backend/fold-name";
import { compareText } from "@/federation/compare-text";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";

/** The user's federation matches against one opponent. */
export interface HeadToHeadRecord {
  /** Walkovers are listed, but nobody won or lost them. */
  matches: number;
  wins: number;
  losses: number;
  /** Newest first. */
  list: OetvMatchRow[];
}

/** The singles against one opponent. Where a match names its opponent's number, the number decides. */
export function headToHead(
  rows: readonly OetvMatchRow[],
  name: string,
  id?: string | null,
): HeadToHeadRecord {
  const key = foldName(name);
  const number = id?.trim() ?? "";
  const isOpponent = ({ opponent_id, opponent_name }: OetvMatchRow) =>
    number && opponent_id ? opponent_id === number : key !== "" && foldName(opponent_name) === key;
  const list = rows
    .filter((row) => row.single === true && isOpponent(row))
    .sort((a, b) => compareText(b.played_on ?? "", a.played_on ?? ""));
  const counted = list.filter(({ result }) => !istKampflos(result));
  const ended = (won: boolean) => counted.filter(({ has_won }) => has_won === won).length;
  return { matches: list.length, wins: ended(true), losses: ended(false), list };
}
