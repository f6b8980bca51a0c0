import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { gehoertZuDisziplin } from "@/federation/discipline";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { type DiscardHabit, habitFor } from "@/matches/history/discard-balance";

// A beaten opponent may take the loss out of the own rating. The winner's rating keeps the win.

/** Fewest wins with the opponent's row at hand for a rating of their share. */
export const MIN_SIEGE = 20;
const SELTEN_GEGNER = 0.0455;
/** What is typical among all players. */
export const MEDIAN_GEGNER = 0.091;
export const VIEL_GEGNER = 0.189;

export const einordnungGegner = (gestrichen: number, siege: number): DiscardHabit | null =>
  siege < MIN_SIEGE ? null : habitFor(gestrichen / siege, SELTEN_GEGNER, VIEL_GEGNER);

export type WinRow = Pick<
  OetvPlayerMatchRow,
  "match_key" | "played_on" | "opponent_id" | "opponent_name" | "won" | "result" | "single"
>;
export type OpponentRow = Pick<
  OetvPlayerMatchRow,
  "player_id" | "match_key" | "played_on" | "won" | "single" | "discarded"
>;

/** A win that the opponent has discarded, as the winner's row tells it. */
export interface OpponentDiscard extends Omit<WinRow, "won"> {
  /** Whose history the row is from. */
  historiePid: string;
}

export interface OpponentDiscards {
  /** Wins for which the opponent's own row is known. */
  siege: number;
  gestrichen: number;
  zeilen: OpponentDiscard[];
}

const meetingOf = (player: string | null, day: string | null) => `${player}|${day}`;

const newestFirst = (a: WinRow, b: WinRow) =>
  compareText(b.played_on ?? "", a.played_on ?? "") || compareText(b.match_key, a.match_key);

/** Finds each win in the history of the opponent, where it is a loss. Every row there belongs to one win at most. */
export function verknuepfe(
  wins: readonly WinRow[],
  opponentRows: readonly OpponentRow[],
  pid: string,
): OpponentDiscards {
  const open = groupBy(opponentRows, (row) => meetingOf(row.player_id, row.played_on));
  const zeilen: OpponentDiscard[] = [];
  let siege = 0;
  for (const win of [...wins].sort(newestFirst)) {
    if (!win.won || !win.opponent_id) continue;
    const rows = open.get(meetingOf(win.opponent_id, win.played_on)) ?? [];
    const same = rows.filter((row) => gehoertZuDisziplin(row, win.single === false ? "doppel" : "einzel"));
    const counterpart = same.find(({ won }) => won === false) ?? same[0] ?? rows[0];
    if (!counterpart) continue;
    rows.splice(rows.indexOf(counterpart), 1);
    siege += 1;
    if (counterpart.discarded !== true) continue;
    const { won: _, ...row } = win;
    zeilen.push({ ...row, historiePid: pid });
  }
  return { siege, gestrichen: zeilen.length, zeilen };
}
