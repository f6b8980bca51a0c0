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
const SATZ = /^(\d+):(\d+)(?:\((\d+)(?::(\d+))?\))?$/;

/** Reads a score text such as "6:4 6:7(5) [10:8] ret." back into columns; unknown pieces are skipped. */
export function parseScoreSummary(text: string | null | undefined): ParsedScoreSummary {
  const getrimmt = (text ?? "").trim();
  const teile = getrimmt.replace(/\s*ret\.$/, "").split(/\s+/);
  return {
    cols: teile.map(spalte).filter((col) => col !== null),
    retired: /(?:^|\s)ret\.$/.test(getrimmt),
  };
}

function spalte(teil: string): ScoreColumn | null {
  // A set that the time limit stopped ends in "*" and has no winner.
  const offen = teil.endsWith("*");
  const stand = offen ? teil.slice(0, -1) : teil;
  const [, a, b, erste, zweite] = MATCHTIEBREAK.exec(stand) ?? SATZ.exec(stand) ?? [];
  if (a === undefined || b === undefined) return null;
  const vorsprung = Number(a) - Number(b);
  const winner = offen || vorsprung === 0 ? null : vorsprung > 0 ? "A" : "B";
  return { a, b, ...hochgestellt(vorsprung, erste, zweite), winner };
}

// A single number is the loser's count of the tie-break.
function hochgestellt(vorsprung: number, erste?: string, zweite?: string) {
  if (erste !== undefined && zweite !== undefined) return { supA: erste, supB: zweite };
  const punkte = erste ?? null;
  return vorsprung > 0 ? { supA: null, supB: punkte } : { supA: punkte, supB: null };
}

/** The side that won more columns. */
export function winnerFromCols(cols: readonly ScoreColumn[]): Side | null {
  const vorsprung = cols.reduce(
    (summe, { winner }) => summe + (winner === "A" ? 1 : winner === "B" ? -1 : 0),
    0,
  );
  if (vorsprung === 0) return null;
  return vorsprung > 0 ? "A" : "B";
}

/** The winning side: what the caller knows for certain counts before the columns. */
export function siegerSeite(wonA: boolean | null | undefined, cols: readonly ScoreColumn[]): Side | null {
  if (wonA === null || wonA === undefined) return winnerFromCols(cols);
  return wonA ? "A" : "B";
}
