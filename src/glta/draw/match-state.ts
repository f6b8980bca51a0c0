/*
 * Reads a row of a draw and tells whether the match is over, how it ended, what the result looks
 * like and where the match belongs. `zustandGlta` makes the rough choice between planned and
 * finished, and `gltaStatus` gives the finer reason; the card's state asks the first and turns to
 * the second only for a finished match. Nothing is kept between calls, so each answer depends on
 * the row and arguments alone.
 */
import { hasWinner } from "@/federation/glta/draw-matches";
import { divisionAusDrawLabel, type GltaRoundName, istConsolationDraw } from "@/federation/glta/draws";
import { gltaDivisionInfo } from "@/federation/glta/points";
import { gltaRundenBeschriftung, type LabelRef } from "@/federation/rounds";
import type { GltaDrawMatchRow } from "@/federation/types";
import type { TextKey, Translate } from "@/i18n/translate";
import { zustandDerAkte } from "@/matches/file/status";
import { gltaNebenbewerb } from "@/matches/round-labels";
import type { ScoreRow } from "@/ui/display";
import type { MatchViewState } from "@/ui/match-header/types";

type Sides = Pick<GltaDrawMatchRow, "side_top" | "side_bottom">;
type Result = Sides & Pick<GltaDrawMatchRow, "sets" | "status">;

/**
 * Any single sign ends a match: a set, a winner, a flagged bye or a status that is not blank, even
 * one that no pattern below knows. A bottom side that is merely missing does not end it.
 */
export function zustandGlta(row: Result): "beendet" | "geplant" {
  const { side_top, side_bottom, sets, status } = row;
  const ended = sets.length > 0 || hasWinner(row) || side_top.bye || side_bottom?.bye || status?.trim();
  return ended ? "beendet" : "geplant";
}

export type GltaStatus = "freilos" | "kampflos" | "aufgegeben" | "abgeschlossen" | "ohneErgebnis";

/**
 * The long form may stand anywhere in the text, as "walkover", "walk-over" or "walk over". The
 * short form, such as "WO" or "W. O.", must be the whole text, or words that contain "wo" would
 * match.
 */
const WALKOVER = /walk\s*-?\s*over|^w\.?\s*o\.?$/i;
/**
 * "retir" may stand anywhere, while "ret" must be the whole text, with or without a full stop.
 */
const RETIRED = /retir|^ret\.?$/i;

/** The tour's staff type the status by hand. */
export function gltaStatus(row: Result): GltaStatus {
  const { side_top, side_bottom, sets } = row;
  const status = row.status?.trim() ?? "";
  // The order of these checks matters. A match without an opponent is a bye whatever was typed,
  // and a typed status goes before the sets, because a match that was given up can have sets as
  // well.
  if (side_top.bye || !side_bottom || side_bottom.bye) return "freilos";
  if (WALKOVER.test(status)) return "kampflos";
  if (RETIRED.test(status)) return "aufgegeben";
  return sets.length > 0 || hasWinner(row) ? "abgeschlossen" : "ohneErgebnis";
}

/** The state as the head of the page shows it. */
export const kartenZustandGlta = (row: Result): MatchViewState =>
  zustandGlta(row) === "geplant" ? "geplant" : zustandDerAkte(gltaStatus(row)).zustand;

export interface GltaResultView {
  /**
   * Each side holds one text per set, so the same index means the same set on both.
   */
  saetze: Record<ScoreRow, string[]>;
  /** Null after a walkover or a bye. */
  sieger: ScoreRow | null;
}

/** The result with the draw's bottom side as the upper one, or not. */
export function gltaBeendetSicht(row: Result, isTurned: boolean): GltaResultView {
  const [upper, lower] = isTurned ? (["bottom", "top"] as const) : (["top", "bottom"] as const);
  // A missing count becomes an empty text instead of being left out, which keeps both sides
  // equally long.
  const games = (side: "top" | "bottom") => row.sets.map((set) => String(set[side] ?? ""));
  const noContest = ["kampflos", "freilos"].includes(gltaStatus(row));
  // The winner is named by the row it is shown in, not by its side in the draw: turned, a win of
  // the bottom side is "oben". With no flag on either side it stays null.
  const hasWon = row[`side_${upper}`]?.won ? "oben" : row[`side_${lower}`]?.won ? "unten" : null;
  return { saetze: { oben: games(upper), unten: games(lower) }, sieger: noContest ? null : hasWon };
}

/** Where a match belongs in its tournament. */
export interface GltaPlacement {
  disziplin: "einzel" | "doppel" | null;
  division: string | null;
  nebenbewerb: LabelRef | null;
  runde: LabelRef;
}

/**
 * The discipline in the draw's label goes before the number of players, which is only asked when
 * the label names none.
 */
export function gltaEinordnung(
  row: Sides & Pick<GltaDrawMatchRow, "draw_label" | "draw_no" | "round">,
  runde: GltaRoundName | null,
): GltaPlacement {
  const { division, disziplin } = divisionAusDrawLabel(row.draw_label);
  // One side with two names is enough, since the other may be missing. A single name proves
  // nothing, so without a pair the discipline stays null rather than becoming singles.
  const isPair = [row.side_top, row.side_bottom].some((side) => (side?.names?.length ?? 0) > 1);
  const named = disziplin && (disziplin === "doubles" ? "doppel" : "einzel");
  return {
    disziplin: named ?? (isPair ? "doppel" : null),
    division: division && gltaDivisionInfo(division).label,
    nebenbewerb: gltaNebenbewerb(istConsolationDraw(row.draw_no)),
    runde: gltaRundenBeschriftung(runde) ?? { key: "gw.roundN", params: { n: String(row.round) } },
  };
}

/**
 * Keys must be in lower case and free of spaces, because the typed text is brought into that form
 * before the lookup. " Walk Over " becomes "walkover".
 */
const STATUS_WORDS = new Map<string, TextKey>([
  ["retired", "gw.statusRetired"],
  ["ret", "gw.statusRetired"],
  ["walkover", "gw.statusWalkover"],
  ["w.o.", "gw.statusWalkover"],
  ["wo", "gw.statusWalkover"],
]);

/** The status in the reader's language, or as it was typed. */
export function gltaStatusText(status: string | null, t: Translate): string | null {
  const typed = status?.trim();
  if (!typed) return null;
  const word = STATUS_WORDS.get(typed.toLowerCase().replace(/\s/g, ""));
  return word ? t(word) : typed;
}
