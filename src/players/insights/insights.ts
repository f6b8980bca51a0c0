/*
 * Turns summed counters into short sentences about somebody's game, each with a tone and a score.
 * Every rule looks at one aspect and stays silent when there is too little data or nothing stands
 * out. buildInsights runs them all, adds a bright spot if no strength was found, and sorts by
 * score. The base numbers in the rules therefore only have meaning relative to each other: raising
 * one moves its sentence ahead of others and can push them out of a shortened list.
 */
import { sum } from "@/common/numbers";
import { totalUnforced, totalWinners } from "@/engine/stats";
import { type PlayerStatCounters, STROKES, type Stroke, WINGS } from "@/engine/types";
import { fmtDezimal } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { TextKey, Translate } from "@/i18n/translate";
import { pct } from "@/matches/statistics/comparison";

/** One sentence about how somebody plays. */
export interface Insight {
  tone: "strength" | "weakness";
  text: string;
  /** How much the sentence matters. */
  score: number;
}

export interface InsightOptions {
  /** How many matches the counters come from. */
  matches?: number;
  /**
   * Needed for the decimal number in one rule; the texts themselves come through t.
   */
  lang: Language;
  /** The reader is somebody else. */
  isOther?: boolean;
}

/**
 * The rules never see isOther, because the t they receive already picks the right wording.
 */
interface Given extends Required<Omit<InsightOptions, "isOther">> {
  stats: PlayerStatCounters;
  t: Translate;
}

/**
 * Null means there is nothing to say. A rule that judges several things, as wings does, may return
 * a list with gaps.
 */
type Rule = (given: Given) => Insight | null | (Insight | null)[];

const strength = (text: string, score: number): Insight => ({ tone: "strength", text, score });
const weakness = (text: string, score: number): Insight => ({ tone: "weakness", text, score });

/** The key that was counted most often; the first of several. */
const most = <Key extends string>(keys: readonly Key[], counts: Readonly<Record<Key, number>>): Key =>
  keys.reduce((best, key) => (counts[key] > counts[best] ? key : best));

/**
 * Counts as a strength, so after a single match the bright spot is not needed.
 */
const firstMatch: Rule = ({ matches, t }) =>
  matches === 1 ? strength(t("insights.milestoneFirst"), 22) : null;

const weaponStroke: Rule = ({ stats: { winnersByStroke }, t }) => {
  const all = sum(STROKES.map((stroke) => winnersByStroke[stroke]));
  const stroke = most(STROKES, winnersByStroke);
  const n = winnersByStroke[stroke];
  // A weapon needs 3 winners, at least 35 per cent of all: 3 of 8 pass and score 63, 3 of 9 don't,
  // as 3.15 would be needed.
  if (all < 4 || n < 3 || n < 0.35 * all) return null;
  return strength(t("insights.weaponStroke", { shot: t(`insights.stroke_${stroke}`), n }), 60 + n);
};

const wings: Rule = ({ stats, t }) =>
  WINGS.map((key) => {
    const wing = t(`insights.wing_${key}`);
    const win = stats.winnersByWing[key];
    const ue = stats.unforcedErrorsByWing[key];
    // Weakness and strength exclude each other, since neither count can be 1.6 times the other
    // both ways round. A wing with 4 errors and no winner is weak.
    if (ue >= 4 && ue >= 1.6 * win) return weakness(t("insights.wingWeak", { wing, ue, win }), 70 + ue);
    if (win >= 4 && win >= 1.6 * ue) return strength(t("insights.wingStrong", { wing, win, ue }), 55 + win);
    return null;
  });

const firstServe: Rule = ({ stats: { firstServeIn, firstServeTotal }, t }) => {
  const p = pct(firstServeIn, firstServeTotal);
  // Below 12 serves the percentage is thrown away, so its value for an empty total doesn't matter.
  // From 55 to 67 per cent nothing is said.
  if (firstServeTotal < 12) return null;
  if (p < 55) return weakness(t("insights.firstServeWeak", { pct: p }), 50 + (55 - p));
  return p >= 68 ? strength(t("insights.firstServeStrong", { pct: p }), 45 + (p - 68)) : null;
};

const secondServe: Rule = ({ stats: { firstServeIn, firstServeTotal, secondServeWon }, t }) => {
  // Every first serve that missed leads to a second one, so the misses are the total here.
  const played = firstServeTotal - firstServeIn;
  const p = pct(secondServeWon, played);
  if (played < 8) return null;
  if (p < 45) return weakness(t("insights.secondServeWeak", { pct: p }), 62 + (45 - p));
  return p >= 55 ? strength(t("insights.secondServeStrong", { pct: p }), 48 + (p - 55)) : null;
};

const acesAndDoubleFaults: Rule = ({ stats: { aces, doubleFaults: df }, t }) => {
  // With 4 double faults, 2 aces make a weakness scoring 56, but 3 aces don't, as 1.4 times 3 is
  // 4.2.
  if (df >= 4 && df > 1.4 * aces) return weakness(t("insights.dfWeak", { df, aces }), 52 + df);
  return aces >= 4 && aces > df ? strength(t("insights.acesStrong", { aces }), 46 + aces) : null;
};

const breakPoints: Rule = ({ stats: { breakPoints: total, breakPointsWon: won }, t }) => {
  const p = pct(won, total);
  if (total < 6) return null;
  if (p < 35) return weakness(t("insights.bpWeak", { pct: p, won, total }), 58);
  return p >= 55 ? strength(t("insights.bpStrong", { pct: p, won, total }), 56) : null;
};

/** From which share of all errors on a direction is worth a word. */
const DIRECTION_FROM = { net: 40, long: 35, wide: 35, frame: 20 };
/**
 * The order decides between equal counts, because most keeps the first.
 */
const DIRECTIONS = ["net", "long", "wide", "frame"] as const;

/** Strokes for which there is advice of their own. */
const NET_ADVICE = ["topspin", "slice", "volley"] as const;

const kindOfError: Rule = ({ stats, t }) => {
  // Double faults are part of this total though they have no direction, which lowers the share of
  // each direction.
  const errors = totalUnforced(stats);
  const direction = most(DIRECTIONS, stats.unforcedErrorsBySubtype);
  const count = stats.unforcedErrorsBySubtype[direction];
  const p = pct(count, errors);
  if (errors < 8 || count < 3 || p < DIRECTION_FROM[direction]) return null;

  const netErrors = (stroke: Stroke) => stats.unforcedErrorsByStrokeAndSubtype[stroke].net;
  const stroke = STROKES.reduce((best, next) => (netErrors(next) > netErrors(best) ? next : best));
  // Advice for one stroke needs 3 errors into the net and half of all such errors: of 9, 5 are
  // enough and 4 are not. Otherwise the general sentence for the direction is used.
  if (direction !== "net" || netErrors(stroke) < 3 || netErrors(stroke) < 0.5 * count) {
    return weakness(t(`insights.err_${direction}`, { pct: p }), 44 + p / 2);
  }
  // A stroke without a text of its own falls back to the general net advice, but keeps the higher
  // base score.
  const own = NET_ADVICE.find((known) => known === stroke);
  const advice = own ? (`insights.errNet_${own}` as const) : "insights.err_net";
  return weakness(t(advice, { shot: t(`insights.stroke_${stroke}`), pct: p }), 46 + p / 2);
};

const winnersAgainstErrors: Rule = ({ stats, t, lang }) => {
  const [errors, winners] = [totalUnforced(stats), totalWinners(stats)];
  if (errors + winners < 12) return null;
  if (winners >= 4 && errors >= 1.8 * winners) {
    // At least 4 winners are required above, so this never divides by zero. 11 errors to 5 winners
    // give 2.2.
    return weakness(t("insights.ratioWeak", { x: fmtDezimal(errors / winners, 1, lang) }), 44);
  }
  return winners > errors ? strength(t("insights.ratioStrong"), 42) : null;
};

const returns: Rule = ({ stats: { returnPointsWon, returnPointsTotal }, t }) => {
  const p = pct(returnPointsWon, returnPointsTotal);
  if (returnPointsTotal < 20 || p < 45) return null;
  return strength(t("insights.returnStrong", { pct: p }), 40 + (p - 45));
};

/** Something good to say about everybody. */
function brightSpot({ stats, t, matches }: Given): Insight | null {
  // Tries the most telling fact first: the serve from 10 points on, then winners, then the number
  // of matches. With no matches and fewer than two winners it can still be null.
  const { servicePointsWon, servicePointsTotal } = stats;
  const winners = totalWinners(stats);
  if (servicePointsTotal >= 10) {
    return strength(t("insights.brightServe", { pct: pct(servicePointsWon, servicePointsTotal) }), 30);
  }
  if (winners >= 2) return strength(t("insights.brightWinners", { n: winners }), 25);
  return matches >= 1 ? strength(t("insights.milestoneFew", { n: matches }), 10) : null;
}

/** A player is told what to train, and called "you"; of others it is only said how they play. */
const OF_OTHERS: Partial<Record<TextKey, TextKey>> = {
  "insights.weaponStroke": "insights.ofOthers.weaponStroke",
  "insights.firstServeWeak": "insights.ofOthers.firstServeWeak",
  "insights.err_net": "insights.ofOthers.err_net",
  "insights.errNet_topspin": "insights.ofOthers.errNet_topspin",
  "insights.errNet_slice": "insights.ofOthers.errNet_slice",
  "insights.errNet_volley": "insights.ofOthers.errNet_volley",
  "insights.err_long": "insights.ofOthers.err_long",
  "insights.err_wide": "insights.ofOthers.err_wide",
  "insights.err_frame": "insights.ofOthers.err_frame",
};

/**
 * The sort is stable, so insights with equal scores keep the order of this list.
 */
const RULES: readonly Rule[] = [
  firstMatch,
  weaponStroke,
  wings,
  firstServe,
  secondServe,
  acesAndDoubleFaults,
  breakPoints,
  kindOfError,
  winnersAgainstErrors,
  returns,
];

/** What the summed counters of somebody's matches say about their game, the most important first. */
export function buildInsights(
  stats: PlayerStatCounters,
  t: Translate,
  { matches = 0, lang, isOther = false }: InsightOptions,
): Insight[] {
  // Keys without an entry in OF_OTHERS keep their usual text. The params pass through unchanged,
  // so both wordings must get by with the same placeholders.
  const say: Translate = (key, params) => t((isOther && OF_OTHERS[key]) || key, params);
  const given: Given = { stats, t: say, matches, lang };
  const found = RULES.flatMap((rule) => rule(given)).filter((insight) => insight !== null);
  // Decided before sorting and on all findings, so a person with only weaknesses still gets one
  // strength, usually ranked below them by its low score.
  const bright = found.some(({ tone }) => tone === "strength") ? null : brightSpot(given);
  return [...found, ...(bright ? [bright] : [])].sort((a, b) => b.score - a.score);
}
