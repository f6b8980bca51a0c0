/*
 * Sorts a match into the categories that its file displays: what became of it, which federation it
 * belongs to, where its data comes from and which tab opens first. These are pure functions
 * without shared state. The status is worked out first, from the local recording or the
 * federation's result, and is then mapped to what the header shows. Where several rules fit, the
 * order of the checks decides.
 */
import { einParam, type RouteParam } from "@/common/route-param";
import { laeuftNoch } from "@/draw-matches/own-recording";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import type { AppWorld } from "@/session/types";
import { isItnMatch } from "@/store/rating-systems";
import type { MatchRow } from "@/store/types";
import type { MatchFileSource, MatchFileState, MatchFileStatus, MatchFileTab } from "./types";

// --- What became of a match ---

export function statusLokal({
  status,
  score_summary,
}: Pick<MatchRow, "status" | "score_summary">): MatchFileStatus {
  if (laeuftNoch(status)) return "laeuft";
  // Comes before the retirement check, so "retired" with the score "wo" is a walkover.
  if (istKampflos(score_summary)) return "kampflos";
  if (status === "retired") return "aufgegeben";
  return status === "aborted" ? "abgebrochen" : "abgeschlossen";
}

/**
 * The mark must stand alone between spaces, commas or the ends of the text, with an optional full
 * stop. "6:4 2:0 ret." matches, "6:4 retour" does not.
 */
const RETIRED = /(^|[\s,])(ret|aufg|retired)\.?($|[\s,])/i;

type FederationResult = Pick<OetvMatchRow, "result" | "has_won"> & { discarded?: boolean | null };

export function statusVerband({ result, has_won, discarded }: FederationResult): MatchFileStatus {
  if (istKampflos(result)) return "kampflos";
  // A blank text with a known winner or loser is still a completed match.
  if (has_won == null && !result?.trim()) return "ohneErgebnis";
  if (RETIRED.test(result ?? "")) return "aufgegeben";
  // Reached only by results that are neither a walkover nor a retirement, so those never appear as
  // discarded.
  return discarded ? "streichresultat" : "abgeschlossen";
}

/**
 * Several statuses share "beendet". What gets lost there is brought back by the word or the
 * strike-through in zustandDerAkte.
 */
const STATES: Record<MatchFileStatus, MatchFileState["zustand"]> = {
  laeuft: "laufend",
  kampflos: "wo",
  aufgegeben: "retired",
  abgebrochen: "beendet",
  abgeschlossen: "beendet",
  ohneErgebnis: "beendet",
  streichresultat: "beendet",
  freilos: "beendet",
};

const WITH_WORD: readonly MatchFileStatus[] = ["abgebrochen", "freilos", "ohneErgebnis"];

export const zustandDerAkte = (status: MatchFileStatus): MatchFileState => ({
  zustand: STATES[status],
  wortImKopf: WITH_WORD.includes(status),
  gestrichen: status === "streichresultat",
});

export function pillDerAkte({
  fuerAndere,
  kampflos,
  won,
}: {
  fuerAndere: boolean;
  kampflos: boolean;
  won: boolean | null | undefined;
}): "sieg" | "niederlage" | null {
  // The loose comparison also covers undefined. A plain falsy check would swallow false, which is
  // a loss.
  if (fuerAndere || kampflos || won == null) return null;
  return won ? "sieg" : "niederlage";
}

// --- Where it belongs and what is known of it ---

type Rated = Pick<MatchRow, "glta_fixture" | "rating_system" | "oetv_match_key" | "match_kind">;

/** The federation whose match it is; null for a match of no federation. */
export function weltDerAkte(match: Rated): AppWorld | null {
  if (match.glta_fixture || match.rating_system === "glta") return "glta";
  // The match key is enough for the federation, even when the match itself is not rated by it.
  return match.oetv_match_key || isItnMatch(match) ? "itn" : null;
}

export function quelleDerAkte({
  fuerAndere,
  verband,
  eigenePunkte,
}: {
  fuerAndere: boolean;
  /** The federation that has a result of the match. */
  verband: "oetv" | "glta" | null;
  eigenePunkte: boolean;
}): MatchFileSource {
  if (fuerAndere) return "fuerAndere";
  // For example, "oetv" with own points becomes "oetvMitEigener". The names in MatchFileSource
  // have to follow this pattern.
  if (verband) return eigenePunkte ? `${verband}MitEigener` : verband;
  return eigenePunkte ? "eigene" : "nachgetragen";
}

// --- Which tab opens ---

/** How links name the tabs. */
export const REITER_PARAM: Record<MatchFileTab, string> = {
  overview: "ueberblick",
  stats: "analyse",
  timeline: "verlauf",
};

const TABS = Object.keys(REITER_PARAM) as MatchFileTab[];

/** The tab that a link asks for; older links use the tabs' own names. */
export function reiterAusParams({
  reiter,
  tab,
}: {
  reiter?: RouteParam;
  tab?: RouteParam;
}): MatchFileTab | null {
  const named = (param: RouteParam) => {
    const value = einParam(param);
    // Searching the list of known tabs, instead of looking the value up in the object, keeps
    // inherited names such as "constructor" out.
    return TABS.find((known) => value === known || value === REITER_PARAM[known]);
  };
  // An unknown value in the first parameter does not end the search; the second one still gets its
  // turn.
  return named(reiter) ?? named(tab) ?? null;
}

/**
 * A single point is enough for the analysis; with 0 it would open empty.
 */
export const standardReiter = (points: number): MatchFileTab => (points > 0 ? "stats" : "overview");
