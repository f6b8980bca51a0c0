/*
 * Works out the rules a tournament's matches are played by and puts them into words.
 * `modusFuerTurnier` tries the announcement, the series name and the played results in that order;
 * the first one with a finding wins, and `STANDARD` applies when none has any. Each source settles
 * some fields and takes the others from `STANDARD`, so a format is complete whichever source it
 * came from. `kurzform` and `langform` need nothing but that format.
 */
import { dotted } from "@/common/dotted";
import { singleSpaced } from "@/common/single-spaced";
import type { MatchRules } from "@/store/types";

/** The rules of a match as far as a tournament decides them. */
export type MatchFormat = Pick<
  MatchRules,
  "best_of" | "games_per_set" | "tiebreak_at" | "final_set_mode" | "scoring_mode"
> & {
  match_tiebreak_points: number;
  /** Every set starts at n:n. */
  games_start: number;
  /**
   * Goes with `games_per_set` 0 and `tiebreak_at` null. Both text functions check it first and
   * ignore the other fields when it is set.
   */
  nur_tiebreaks: boolean;
};

export interface TournamentMatchFormat {
  modus: MatchFormat;
  herkunft: "ausschreibung" | "serie" | "ergebnisse" | "standard";
  /** The sentence the format was read from. */
  beleg: string | null;
}

/**
 * What a single source returns; `modusFuerTurnier` and `withoutProspectus` add the `herkunft`,
 * because they know which source answered.
 */
type Finding = Pick<TournamentMatchFormat, "modus" | "beleg">;

/**
 * Both the fallback and the base that partial findings are spread over. It is shared, so results
 * are built as copies and never handed out as this object.
 */
export const STANDARD: Readonly<MatchFormat> = {
  best_of: 3,
  games_per_set: 6,
  tiebreak_at: 6,
  final_set_mode: "match_tiebreak",
  match_tiebreak_points: 10,
  scoring_mode: "ad",
  games_start: 0,
  nur_tiebreaks: false,
};

const TIEBREAKS_ONLY: Readonly<MatchFormat> = {
  ...STANDARD,
  games_per_set: 0,
  tiebreak_at: null,
  nur_tiebreaks: true,
};

export interface FormatSources {
  turniername: string;
  ausschreibung?: string | null;
  /** Results of matches already played there. */
  ergebnisse?: readonly (string | null)[];
  doppel: boolean;
}

/** The federation publishes no format as data; the best source that says anything decides. */
export function modusFuerTurnier(sources: FormatSources): TournamentMatchFormat {
  const { turniername, ausschreibung, ergebnisse, doppel } = sources;
  const announced = ausAusschreibung(ausschreibung, doppel);
  // An announcement is taken as read. The doubles rule below, no advantage, applies only to
  // formats from the other sources.
  if (announced) return { ...announced, herkunft: "ausschreibung" };
  const format = withoutProspectus(turniername, ergebnisse ?? []);
  return doppel ? { ...format, modus: { ...format.modus, scoring_mode: "no_ad" } } : format;
}

function withoutProspectus(
  turniername: string,
  ergebnisse: readonly (string | null)[],
): TournamentMatchFormat {
  const series = ausSerie(turniername);
  if (series) return { ...series, herkunft: "serie" };
  const played = ausErgebnissen(ergebnisse);
  if (played) return { ...played, herkunft: "ergebnisse" };
  return { modus: { ...STANDARD }, herkunft: "standard", beleg: null };
}

// --- Announcement ---

const SET = "s[äa]tze?";
const TIEBREAK = "tie-?\\s*break";
const MATCH_TIEBREAK = `match-?\\s*${TIEBREAK}`;
/**
 * Without the "g" flag a regex keeps no position between calls, so the same one can go through
 * `test` and then `exec`, as `SET_TO` does.
 */
const pattern = (source: string) => new RegExp(source, "i");

const TWO_TIEBREAKS = pattern(`(?:\\d|zwei)\\s*gewonnenen?\\s*${MATCH_TIEBREAK}s?`);
const BEST_OF_THREE = pattern(`(?:2|zwei)\\s*(?:gewonnene?n?|gewinn-?)\\s*${SET}`);
const BEST_OF_FIVE = pattern(`(?:3|drei)\\s*gewinn-?\\s*${SET}`);
const ONE_SET = /\b(?:1|ein|einen|einem|einer)\s*(?:gewinn)?satz\b/i;
/**
 * The `\b` after the single digit keeps "bis 10" from being read as 1.
 */
const SET_TO = pattern(`${SET}\\s*(?:bis|auf)\\s*(\\d)\\b`);
const TO_GAMES = /\bbis\s*(\d)\s*games?\b/i;
/**
 * `\1` demands the same number on both sides: "3:3" gives 3, "5:6" gives nothing.
 */
const TIEBREAK_AT = pattern(`${TIEBREAK}\\s*(?:bei|ab)\\s*(\\d)\\s*[:/]\\s*\\1`);
const DECIDER = pattern(`champions?[\\s-]*${TIEBREAK}|${MATCH_TIEBREAK}|\\bMTB\\b`);
const DECIDER_TO = pattern(`(?:champions?|match)[\\s-]*${TIEBREAK}\\s*(?:bis|auf)\\s*(\\d{1,2})`);
const NO_AD = /\bno[\s-]?ad\b|ohne\s*vorteil/i;
const START_SCORE = /(?:startet?|beginnt)\s*(?:jeder\s*satz\s*)?(?:bei|mit)\s*(\d)\s*:\s*\1/i;
const EVIDENCE = pattern(
  `gewinn-?\\s*${SET}|gewonnene\\s*(?:${SET}|match-?\\s*tie)|${SET}\\s*(?:bis|auf)\\s*\\d|champions?[\\s-]*tie|match-?\\s*tie`,
);
const EVIDENCE_MAX = 180;

export function ausAusschreibung(text: string | null | undefined, doppel = false): Finding | null {
  const normal = singleSpaced(text);
  // Has to come before `readFormat`, which would see just the match tiebreak in "2 gewonnene
  // Match-Tiebreaks" and report normal sets to 6.
  if (TWO_TIEBREAKS.test(normal)) return { modus: { ...TIEBREAKS_ONLY }, beleg: belegsatz(normal) };
  const found = readFormat(normal, doppel);
  // An empty object means the text settled nothing, and null lets the next source have its turn.
  if (Object.keys(found).length === 0) return null;
  return { modus: { ...STANDARD, ...found }, beleg: belegsatz(normal) };
}

/** Only what the text settles. */
function readFormat(text: string, doppel: boolean): Partial<MatchFormat> {
  // A missing number becomes NaN, which fails every comparison below and is falsy, so the field
  // concerned is left out or takes its default.
  const digit = (regex: RegExp) => Number(regex.exec(text)?.[1] ?? Number.NaN);
  const games = SET_TO.test(text) ? digit(SET_TO) : digit(TO_GAMES);
  // With no length stated, a tiebreak score is measured against sets to 6.
  const longest = games >= 0 ? games : STANDARD.games_per_set;
  // Other scores are no end of a set: "Match-Tiebreak bei 1:1" speaks of the sets won.
  const tiebreakAt = [longest, longest - 1].find((score) => score === digit(TIEBREAK_AT));
  const start = digit(START_SCORE);
  // Later spreads override earlier ones. "Zwei Gewinnsätze bis 4, Tiebreak bei 3:3" first sets
  // `tiebreak_at` to 4, then to 3; a match tiebreak likewise replaces the "tiebreak" that
  // `numberOfSets` gives a single set.
  return {
    ...numberOfSets(text),
    ...(games >= 0 && { games_per_set: games, tiebreak_at: games }),
    ...(tiebreakAt !== undefined && { tiebreak_at: tiebreakAt }),
    ...(DECIDER.test(text) && {
      final_set_mode: "match_tiebreak" as const,
      match_tiebreak_points: digit(DECIDER_TO) || STANDARD.match_tiebreak_points,
    }),
    ...(ohneVorteil(text, doppel) && { scoring_mode: "no_ad" as const }),
    ...(start >= 0 && { games_start: start }),
  };
}

function numberOfSets(text: string): Partial<MatchFormat> {
  // The patterns for several sets go first, so a text that also mentions "ein Satz" somewhere is
  // not taken for a one-set format.
  if (BEST_OF_THREE.test(text)) return { best_of: 3 };
  if (BEST_OF_FIVE.test(text)) return { best_of: 5 };
  return ONE_SET.test(text) ? { best_of: 1, final_set_mode: "tiebreak" } : {};
}

/** Many announcements say "no-ad" only of doubles; the words around it tell. */
function ohneVorteil(text: string, doppel: boolean): boolean {
  const match = NO_AD.exec(text);
  if (!match) return false;
  // Looks at 40 characters before the match and 20 after it. For singles, "Im Doppel wird ohne
  // Vorteil gezählt" does not count, unless "Einzel" stands within that window too.
  const context = text.slice(Math.max(match.index - 40, 0), match.index + match[0].length + 20);
  return doppel || !/doppel|mixed/i.test(context) || /einzel/i.test(context);
}

function belegsatz(text: string): string | null {
  // Relies on single spaces: a sentence ends at ".", "!" or "?" followed by one space, so "w.o."
  // is not cut in the middle.
  const sentences = text.replace(/([.!?]) /g, "$1\n").split("\n");
  // Null when no sentence speaks of sets or match tiebreaks, for instance when the text settles no
  // more than no-ad. The format still counts then.
  return sentences.find((sentence) => EVIDENCE.test(sentence))?.slice(0, EVIDENCE_MAX) ?? null;
}

// --- Series ---

const SERIES: [title: RegExp, Readonly<Finding>][] = [
  [
    /kids\s*tour\s*mini/i,
    { modus: TIEBREAKS_ONLY, beleg: "HEAD Kidstour MINI: zwei gewonnene Match-Tiebreaks bis 10." },
  ],
  [
    /head\s*(?:kids\s*tour|junior\s*tour)|jugendtour|sommercircuit/i,
    {
      modus: { ...STANDARD, games_per_set: 4, tiebreak_at: 3, scoring_mode: "no_ad" },
      beleg:
        "HEAD Kids- und Junior Tour: zwei Sätze bis 4, Tiebreak bei 3:3, ohne Vorteil, Match-Tiebreak bis 10.",
    },
  ],
];

export function ausSerie(turniername: string): Finding | null {
  // The first matching title wins, so a narrow pattern must stand above a wider one that fits the
  // same names.
  const series = SERIES.find(([title]) => title.test(turniername))?.[1];
  return series ? { modus: { ...series.modus }, beleg: series.beleg } : null;
}

// --- Results ---

/** Marks a result of a match that was given up or not played. */
export const NOT_PLAYED_OUT = /(?:^|\s)(?:ret\.|w\.?o\.?|aufg)/i;
const RESULTS_MIN = 4;
const MATCH_TIEBREAK_SHARE = 0.6;

/**
 * Guesses the format from scores. Results given up, not played or without any score are dropped
 * before counting, and fewer than `RESULTS_MIN` usable ones give null.
 */
export function ausErgebnissen(ergebnisse: readonly (string | null)[]): Finding | null {
  const results = ergebnisse
    .filter((text): text is string => !!text && !NOT_PLAYED_OUT.test(text.trim()))
    .map(highestScores)
    .filter((sets) => sets.length > 0);
  // Numbers from 10 up are taken as match tiebreak points and must not count towards the set
  // length.
  const gameSets = results.flat().filter((highest) => highest < 10);
  if (results.length < RESULTS_MIN || gameSets.length === 0) return null;
  // Sets that never go beyond 4 games mean sets to 4; one 5 or more, as in 5:4 or 7:5, means sets
  // to 6.
  const games = Math.max(...gameSets) >= 5 ? 6 : 4;
  const threeSets = results.filter((sets) => sets.length === 3);
  const matchTiebreaks = threeSets.filter((sets) => sets[2]! >= 10).length;
  const bestOf = results.some((sets) => sets.length >= 2) ? 3 : 1;
  // The share leaves room for a few odd results: 2 of 3 third sets reaching 10 are enough, 1 of 2
  // are not.
  const third = threeSets.length > 0 && matchTiebreaks / threeSets.length >= MATCH_TIEBREAK_SHARE;
  return {
    modus: {
      ...STANDARD,
      best_of: bestOf,
      games_per_set: games,
      tiebreak_at: games,
      final_set_mode: bestOf === 1 ? "tiebreak" : third ? "match_tiebreak" : "no_tiebreak",
    },
    beleg: `Aus ${results.length} bereits gespielten Partien dieses Turniers gelesen.`,
  };
}

/** The higher number of each set. */
function highestScores(result: string): number[] {
  // "7:5 4:6 10:8" gives [7, 6, 10]. Text without a score gives an empty list.
  const sets = result.matchAll(/(\d{1,2})\s*[:/]\s*(\d{1,2})/g);
  return Array.from(sets, ([, a, b]) => Math.max(Number(a), Number(b)));
}

// --- Texts ---

type NumberWord = "ein" | "zwei" | "drei";

/** Sets to win, as a digit and as a word. */
function gewinnsaetze(bestOf: number): [ziffer: string, wort: NumberWord] {
  if (bestOf === 1) return ["1", "ein"];
  return bestOf === 5 ? ["3", "drei"] : ["2", "zwei"];
}

/** 2 × 6 · MTB */
export function kurzform(modus: MatchFormat): string {
  if (modus.nur_tiebreaks) return "nur Tiebreaks";
  return dotted(
    `${gewinnsaetze(modus.best_of)[0]} × ${modus.games_per_set}`,
    modus.games_start > 0 && `ab ${modus.games_start}:${modus.games_start}`,
    modus.final_set_mode === "match_tiebreak" && "MTB",
    modus.scoring_mode === "no_ad" && "No-Ad",
  );
}

/** The sentences `langform` is made of, in the caller's language. */
export interface MatchFormatWords {
  nurTiebreaks: string;
  saetze: (zahl: NumberWord, games: number) => string;
  startstand: (n: number) => string;
  tiebreakBei: (n: number) => string;
  entscheidung: (points: number) => string;
  entscheidungEinsatz: (tiebreakAt: number, points: number) => string;
  dritterVoll: string;
  ohneVorteil: string;
}

/**
 * Parts that do not apply are false or null and fall out before joining. The tiebreak is mentioned
 * only when it differs from the set length, so 6 at sets to 6 stays unsaid while 3 at sets to 4 is
 * told.
 */
export function langform(modus: MatchFormat, words: MatchFormatWords): string {
  if (modus.nur_tiebreaks) return words.nurTiebreaks;
  const { tiebreak_at, games_per_set, games_start } = modus;
  return [
    words.saetze(gewinnsaetze(modus.best_of)[1], games_per_set),
    games_start > 0 && words.startstand(games_start),
    tiebreak_at !== null && tiebreak_at !== games_per_set && words.tiebreakBei(tiebreak_at),
    decidingSet(modus, words),
    modus.scoring_mode === "no_ad" && words.ohneVorteil,
  ]
    .filter(Boolean)
    .join(" ");
}

function decidingSet(modus: MatchFormat, words: MatchFormatWords): string | null {
  const points = modus.match_tiebreak_points;
  const oneSet = modus.best_of === 1;
  if (modus.final_set_mode === "no_tiebreak" && !oneSet) return words.dritterVoll;
  if (modus.final_set_mode !== "match_tiebreak") return null;
  if (!oneSet) return words.entscheidung(points);
  // In a single set the match tiebreak replaces the ordinary tiebreak, so the sentence names the
  // score at which it starts, such as 6:6.
  return words.entscheidungEinsatz(modus.tiebreak_at ?? modus.games_per_set, points);
}
