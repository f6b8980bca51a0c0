import { surname } from "@/common/surname";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import { NBSP, zusammen } from "@/i18n/formats";
import type { Translate } from "@/i18n/translate";
import { vorlese } from "@/ui/display";
import { SATZ_ABSTAND, satzKette } from "@/ui/result-display";
import { parseScoreSummary, type ScoreColumn } from "@/ui/score/score-summary";
import type { CardDuel } from "./card-duel";

const LONGEST_NAME = 13;

/** A name that fits under a small picture: "M. Oberhuber". */
export function kurzName(name: string): string {
  if (name.includes(" / ")) return name.split(" / ").map(kurzName).join(" / ");
  const words = name.trim().split(/\s+/);
  const isShort = name.trim().length <= LONGEST_NAME || words.length < 2;
  return isShort ? name.trim() : `${[...words[0]!][0]}. ${surname(name)}`;
}

/**
 * The names of a tile's sides, each in its lines: where one of them would be too small to read, both have the first name on
 * a line of its own.
 */
export function nameLines(...names: string[]): string[][] {
  const short = names.map(kurzName);
  if (short.every(({ length }) => length <= LONGEST_NAME)) return short.map((name) => [name]);
  return names.map((name) => {
    const [first = ""] = name.trim().split(/\s+/);
    const last = surname(name);
    return first === last ? [first, NBSP] : [first, last];
  });
}

function column({ a, b, supA, supB }: ScoreColumn): string {
  const tiebreak = [supA, supB].filter((points) => points !== null).join(":");
  return `${a}:${b}${tiebreak && `(${tiebreak})`}`;
}

/** The sets of a card on one line; null without a result. */
export function scoreZeile(summary: string | null): string | null {
  const { cols, retired } = parseScoreSummary(summary);
  if (cols.length === 0) return summary?.trim() || null;
  return satzKette([...cols.map(column), ...(retired ? ["ret."] : [])]);
}

const LONGEST_LINE = 13;

/** The score as the tile shows it: three sets with a tie-break would be too small to read on one line. */
export function scoreLines(score: string): string[] {
  const sets = score.split(SATZ_ABSTAND);
  return score.length > LONGEST_LINE && sets.length > 2
    ? [satzKette(sets.slice(0, 2)), satzKette(sets.slice(2))]
    : [score];
}

export interface DeltaText {
  before: string;
  /** The change itself, which has a colour of its own. */
  delta: string;
  after: string;
}

/** What the match did to the author's rating; null where the federation has none to change. */
export function duellDeltaText(duel: CardDuel | null, t: Translate): DeltaText | null {
  if (duel?.quelle !== "oetv") return null;
  if (duel.delta === null) return { before: t("favPulse.notRated"), delta: "", after: "" };
  const delta = fmtItnDelta(duel.delta);
  const change = `${t("oetv.itn")} ${delta}`;
  const text = duel.discarded ? t("oetvMatch.discardedDelta", { d: change }) : change;
  const [before = "", after = ""] = text.split(delta);
  return { before, delta, after };
}

/** One of the two sides as the tile shows it. */
export interface DuelSide {
  name: string;
  itn: number | null;
  partner: string | null;
  partnerItn: number | null;
}

export const itnText = (itn: number | null, t: Translate): string | null =>
  itn === null ? null : zusammen(t("oetv.itn"), fmtItn(itn));

/** What a screen reader says for the whole tile. */
export function spokenDuel(a: DuelSide, b: DuelSide, score: string, chance: string | null, t: Translate) {
  const withPartner = ({ name, partner }: DuelSide) =>
    partner && `${name} ${t("oetvMatch.withPartner", { name: partner })}`;
  const rated = (name: string | null, itn: number | null) => name && itn && `${name} ${itnText(itn, t)}`;
  const sides = [a, b];
  return vorlese(
    `${a.name} ${score} ${b.name}`,
    ...sides.map(withPartner),
    ...sides.map(({ name, itn }) => rated(name, itn)),
    ...sides.map(({ partner, partnerItn }) => rated(partner, partnerItn)),
    chance,
  );
}
