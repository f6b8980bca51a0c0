import type { Side } from "@/store/types";

/** One set or match tie-break of a score text; the counts stay as written. */
export interface ScoreColumn {
  a: string;
  b: string;
  /** Tie-break points, shown raised behind the games. */
  supA: string | null;
  supB: string | null;
  winner: Side | null;
}

export interface ParsedScoreSummary {
  cols: ScoreColumn[];
  retired: boolean;
}

const MATCHTIEBREAK = /^\[(\d+):(\d+)\]$/;
const SET = /^(\d+):(\d+)(?:\((\d+)(?::(\d+))?\))?$/;

/** Reads a score text such as "6:4 6:7(5) [10:8] ret." back into columns; unknown pieces are skipped. */
export function parseScoreSummary(text: string | null | undefined): ParsedScoreSummary {
  const trimmed = (text ?? "").trim();
  const teile = trimmed.replace(/\s*ret\.$/, "").split(/\s+/);
  return {
    cols: teile.map(column).filter((col) => col !== null),
    retired: /(?:^|\s)ret\.$/.test(trimmed),
  };
}

function column(part: string): ScoreColumn | null {
  // A set that the time limit stopped ends in "*" and has no winner.
  const offen = part.endsWith("*");
  const stand = offen ? part.slice(0, -1) : part;
  const [, a, b, erste, second] = MATCHTIEBREAK.exec(stand) ?? SET.exec(stand) ?? [];
  if (a === undefined || b === undefined) return null;
  const lead = Number(a) - Number(b);
  const winner = offen || lead === 0 ? null : lead > 0 ? "A" : "B";
  return { a, b, ...superscripts(lead, erste, second), winner };
}

// A single number is the loser's count of the tie-break.
function superscripts(lead: number, erste?: string, second?: string) {
  if (erste !== undefined && second !== undefined) return { supA: erste, supB: second };
  const punkte = erste ?? null;
  return lead > 0 ? { supA: null, supB: punkte } : { supA: punkte, supB: null };
}

/** The side that won more columns. */
export function winnerFromCols(cols: readonly ScoreColumn[]): Side | null {
  const lead = cols.reduce((summe, { winner }) => summe + (winner === "A" ? 1 : winner === "B" ? -1 : 0), 0);
  if (lead === 0) return null;
  return lead > 0 ? "A" : "B";
}

/** The winning side: what the caller knows for certain counts before the columns. */
export function siegerSeite(wonA: boolean | null | undefined, cols: readonly ScoreColumn[]): Side | null {
  if (wonA === null || wonA === undefined) return winnerFromCols(cols);
  return wonA ? "A" : "B";
}
