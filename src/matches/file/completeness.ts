/*
 * Judges how completely a match was recorded and gives the reasons why it falls short.
 * `befundDerAkte` turns the federation's result to side A, lets `bewerteVollstaendigkeit` compare
 * it with the replayed and stored scores, and turns the resulting score back for the user. A
 * recording without points gets no grade at all. Otherwise a single reason is enough to make it
 * partial.
 */
import { singleSpaced } from "@/common/single-spaced";
import { laeuftNoch } from "@/draw-matches/own-recording";
import type { MatchStats } from "@/engine/types";
import { seenFrom } from "@/store/seen-from";
import type { MatchRow } from "@/store/types";
import { ergebnisSaetze, gleicheSaetze } from "../history/set-text";
import type { CompletenessFinding, CompletenessReason } from "./types";

type Text = string | null | undefined;

export const erfasstePunkte = (stats: Pick<MatchStats, "perPlayer"> | null | undefined): number =>
  stats ? stats.perPlayer.P1.pointsWon + stats.perPlayer.P2.pointsWon : 0;

/**
 * The word must stand alone between blanks, commas or the ends of the text, with or without a full
 * stop. "6:4 2:1 ret." matches, and a longer word that merely contains "ret" does not.
 */
const ABANDONED = /(^|[\s,])(ret|aufg|retired|abgebr)\.?($|[\s,])/i;

interface RecordedScores {
  status: MatchRow["status"];
  erfasstePunkte: number;
  /** The score that the recorded points lead to. */
  nachgespielterStand: Text;
  gespeicherterStand: Text;
  /** The federation's result, seen from the same side as the others. */
  verbandsStand: Text;
}

/** A recording that ended early lacks what the federation decided about the last set, or has begun a set more. */
function isSameResult(own: string, official: Text, endedEarly: boolean): boolean {
  const ownSets = ergebnisSaetze(own).saetze;
  const officialSets = ergebnisSaetze(official).saetze;
  if (gleicheSaetze(ownSets, officialSets)) return true;
  // An own score of "6:4 2:1" matches an official "6:4" once its last set is cut off. A single set
  // is never cut, as nothing would be left to compare.
  return endedEarly && ownSets.length > 1 && gleicheSaetze(ownSets.slice(0, -1), officialSets);
}

export function bewerteVollstaendigkeit(match: RecordedScores): CompletenessFinding {
  const { status, verbandsStand } = match;
  // NaN, infinite and negative counts become 0 and so end in the empty finding below.
  const points = Number.isFinite(match.erfasstePunkte) ? Math.max(match.erfasstePunkte, 0) : 0;
  if (points === 0) return { stufe: null, gruende: [], erfasstePunkte: 0, endStand: null };

  const replayed = singleSpaced(match.nachgespielterStand);
  const stored = singleSpaced(match.gespeicherterStand);
  // The score from the recorded points goes first, and the stored one only fills in when that is
  // empty.
  const own = replayed || stored;
  const endedEarly = status === "retired" || ABANDONED.test(own);
  const official = ergebnisSaetze(verbandsStand).saetze.length > 0;
  // A difference needs two sides: at least one official set that could be read and an own score
  // that is not empty.
  const differs = official && own !== "" && !isSameResult(own, verbandsStand, endedEarly);

  // The order of this list is the order in which the reasons are returned. Several can apply at
  // once, such as "abbruch" with "abweichungVerband".
  const reasons: [CompletenessReason, boolean][] = [
    ["laufend", laeuftNoch(status)],
    ["aufgabe", status === "retired"],
    ["abbruch", status === "aborted"],
    ["abweichungMitschrift", replayed !== "" && stored !== "" && replayed !== stored],
    ["abweichungVerband", differs],
  ];
  const gruende = reasons.flatMap(([reason, applies]) => (applies ? [reason] : []));
  return {
    stufe: gruende.length > 0 ? "teilweise" : "vollstaendig",
    gruende,
    erfasstePunkte: points,
    endStand: differs ? own : null,
  };
}

export interface FileFinding extends CompletenessFinding {
  /** `endStand` from the user's side. */
  endStandEigen: string | null;
}

/** How complete a recording is. Scores are stored from side A, the federation's result is the user's. */
export function befundDerAkte({
  m,
  stats,
  nachgespielterStand,
  verbandsErgebnisEigen,
}: {
  m: Pick<MatchRow, "status" | "score_summary" | "tracker_side">;
  stats: MatchStats;
  nachgespielterStand: string | null;
  verbandsErgebnisEigen: string | null;
}): FileFinding {
  // The same turn serves both ways, since swapping the sides twice gives the first score back.
  const turned = (score: string | null) => seenFrom(m.tracker_side, score);
  const finding = bewerteVollstaendigkeit({
    status: m.status,
    erfasstePunkte: erfasstePunkte(stats),
    nachgespielterStand,
    gespeicherterStand: m.score_summary,
    verbandsStand: turned(verbandsErgebnisEigen),
  });
  return { ...finding, endStandEigen: turned(finding.endStand) };
}
