import { totalUnforced, totalWinners } from "@/engine/stats";
import {
  ERROR_SUBTYPES,
  type ErrorSubtype,
  type PlayerStatCounters,
  STROKES,
  type StrokeKey,
  WINGS,
  type WingKey,
} from "@/engine/types";
import type { TextKey } from "@/i18n/translate";
import { directionLabel, shotLabel } from "../shot-labels";
import { pct } from "./comparison";

export type ShotCategory = ErrorSubtype | StrokeKey | WingKey;

/** One kind of shot and how often it came. */
export interface ShotShare<Key extends ShotCategory = ShotCategory> {
  key: Key;
  label: TextKey;
  count: number;
}

export interface ShotRow extends ShotShare {
  /** What the shots of this kind were in detail. */
  parts: ShotShare[];
}

export type ShotKind = "ue" | "winner";
export type ShotView = "direction" | "wing" | "stroke";

interface Group<K extends ShotCategory> {
  /** In the order in which they are listed. */
  keys: readonly K[];
  label: (key: K) => TextKey;
}

const DIRECTIONS: Group<ErrorSubtype> = {
  keys: ["long", "net", "wide", "frame", "other", "unspecified"],
  label: directionLabel,
};
const STROKE_GROUP: Group<StrokeKey> = {
  keys: [...STROKES, "unspecified"],
  label: (key) => (key === "unspecified" ? "stats.noStroke" : shotLabel(key)),
};
const WING_GROUP: Group<WingKey> = {
  keys: [...WINGS, "unspecified"],
  label: (key) => (key === "unspecified" ? "stats.noWing" : shotLabel(key)),
};

/** Statistics from other devices may lack a counter. */
type Counts<K extends ShotCategory> = Partial<Record<K, number>> | undefined;

const sharesOf = <K extends ShotCategory>({ keys, label }: Group<K>, counts: Counts<K>): ShotShare<K>[] =>
  keys.flatMap((key) => {
    const count = counts?.[key] ?? 0;
    return count > 0 ? [{ key, label: label(key), count }] : [];
  });

export const sumOf = (shares: readonly ShotShare[]): number =>
  shares.reduce((sum, { count }) => sum + count, 0);

export const shotTotal = (kind: ShotKind, stats: PlayerStatCounters): number =>
  kind === "ue" ? totalUnforced(stats) : totalWinners(stats);

/** Where a player's unforced errors went. */
export const errorDirections = (stats: PlayerStatCounters): ShotShare[] =>
  sharesOf(DIRECTIONS, stats.unforcedErrorsBySubtype);

/** With which wing a player made unforced errors, where that was recorded. */
export const errorWings = (stats: PlayerStatCounters): ShotShare[] =>
  sharesOf(WING_GROUP, stats.unforcedErrorsByWing).filter(({ key }) => key !== "unspecified");

function strokeRows(kind: ShotKind, stats: PlayerStatCounters): ShotRow[] {
  const counts = kind === "ue" ? stats.unforcedErrorsByStroke : stats.winnersByStroke;
  return sharesOf(STROKE_GROUP, counts).map((share) => ({
    ...share,
    parts: partsOfStroke(kind, stats, share.key),
  }));
}

function partsOfStroke(kind: ShotKind, stats: PlayerStatCounters, stroke: StrokeKey): ShotShare[] {
  if (kind === "ue") return sharesOf(DIRECTIONS, stats.unforcedErrorsByStrokeAndSubtype?.[stroke]);
  if (stroke === "smash") return [];
  const byWing = WING_GROUP.keys.map((wing) => [wing, stats.winnersByWingAndStroke?.[wing]?.[stroke] ?? 0]);
  return sharesOf(WING_GROUP, Object.fromEntries(byWing));
}

function wingRows(kind: ShotKind, stats: PlayerStatCounters): ShotRow[] {
  const counts = kind === "ue" ? stats.unforcedErrorsByWing : stats.winnersByWing;
  const partsOf = (wing: WingKey) =>
    kind === "ue"
      ? sharesOf(DIRECTIONS, stats.unforcedErrorsByWingAndSubtype?.[wing])
      : sharesOf(STROKE_GROUP, stats.winnersByWingAndStroke?.[wing]);
  const wings = sharesOf(WING_GROUP, counts).map((share) => ({
    ...share,
    parts: partsOf(share.key),
  }));
  // A smash has no wing, and would be missing here.
  const smash = strokeRows(kind, stats).filter(({ key }) => key === "smash");
  return [...wings, ...smash];
}

/** A player's errors or winners by wing or by stroke: the most frequent first, those without that detail last. */
export function shotRows(
  kind: ShotKind,
  view: Exclude<ShotView, "direction">,
  stats: PlayerStatCounters,
): ShotRow[] {
  const rows = view === "wing" ? wingRows(kind, stats) : strokeRows(kind, stats);
  const isLast = ({ key }: ShotRow) => Number(key === "unspecified" || (view === "wing" && key === "smash"));
  return rows.sort((a, b) => isLast(a) - isLast(b) || b.count - a.count);
}

/** How a player's unforced errors of each stroke went. */
export const errorsByStroke = (stats: PlayerStatCounters): ShotRow[] =>
  STROKE_GROUP.keys.flatMap((key) => {
    const parts = sharesOf(
      { ...DIRECTIONS, keys: ERROR_SUBTYPES },
      stats.unforcedErrorsByStrokeAndSubtype?.[key],
    );
    return parts.length > 0 ? [{ key, label: STROKE_GROUP.label(key), count: sumOf(parts), parts }] : [];
  });

// --- Winners against errors ---

export interface ShotBalance {
  key: ShotCategory;
  label: TextKey;
  winners: number;
  errors: number;
}

export interface ShotMapFigures {
  wings: ShotBalance[];
  /** The most frequent first. */
  strokes: ShotBalance[];
  /** Of how many shots in a hundred the stroke is known. */
  coverage: number;
}

function balances<K extends ShotCategory>(
  { keys, label }: Group<K>,
  winners: Counts<K>,
  errors: Counts<K>,
): ShotBalance[] {
  return keys
    .map((key) => ({ key, label: label(key), winners: winners?.[key] ?? 0, errors: errors?.[key] ?? 0 }))
    .filter((balance) => balance.winners + balance.errors > 0);
}

const played = ({ winners, errors }: ShotBalance) => winners + errors;

/** Which shots win a player points and which ones lose them. */
export function shotMap(stats: PlayerStatCounters): ShotMapFigures {
  const isKnown = ({ key }: ShotBalance) => key !== "unspecified";
  const strokes = balances(STROKE_GROUP, stats.winnersByStroke, stats.unforcedErrorsByStroke);
  const known = strokes.filter(isKnown).sort((a, b) => played(b) - played(a));
  const sum = (rows: ShotBalance[]) => rows.reduce((total, row) => total + played(row), 0);
  return {
    wings: balances(WING_GROUP, stats.winnersByWing, stats.unforcedErrorsByWing).filter(isKnown),
    strokes: known,
    coverage: pct(sum(known), sum(strokes)),
  };
}
