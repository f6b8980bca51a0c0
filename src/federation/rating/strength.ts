import { compareText } from "@/common/compare-text";
import { tagIndex } from "@/common/days";
import { type FormMatch, isMeaningful, type RatedFormMatch } from "./form-match";

/** Slope of the expected result per ITN point. */
const STAERKE_Q = 1.536;
/** Uncertainty of an unknown player, and the largest there is. */
const VARIANCE_MAX = 1;
const VARIANCE_MIN = 0.05 * 0.05;
const VARIANCE_PER_REST_DAY = 0.0001;

export interface StrengthEstimate {
  /** ITN points by which the player is better than the ITN says. */
  d: number;
  rd: number;
  n: number;
}

export interface StrengthPoint {
  tag: number;
  d: number;
}

interface State {
  d: number;
  variance: number;
  tag: number | null;
}

type DatedMatch = { row: RatedFormMatch; tag: number };

function usable(rows: readonly FormMatch[], before = Number.POSITIVE_INFINITY): DatedMatch[] {
  const used: DatedMatch[] = [];
  for (const row of rows) {
    const tag = tagIndex(row.played_on);
    if (tag !== null && tag < before && isMeaningful(row, "einzel")) used.push({ row, tag });
  }
  return used.sort((a, b) => a.tag - b.tag || compareText(a.row.match_key ?? "", b.row.match_key ?? ""));
}

const START: State = { d: 0, variance: VARIANCE_MAX, tag: null };

function idle(state: State, tag: number): number {
  if (state.tag === null) return state.variance;
  return Math.min(VARIANCE_MAX, state.variance + VARIANCE_PER_REST_DAY * (tag - state.tag));
}

/** One Glicko step: the strength acts as a shift of the own ITN. */
function nach(state: State, { row, tag }: DatedMatch): State {
  const variance = idle(state, tag);
  const expected = 1 / (1 + Math.exp(-STAERKE_Q * (row.opponentItn - row.itn + state.d)));
  const precision = 1 / variance + STAERKE_Q ** 2 * expected * (1 - expected);
  return {
    d: state.d + (STAERKE_Q / precision) * ((row.won ? 1 : 0) - expected),
    variance: Math.max(VARIANCE_MIN, 1 / precision),
    tag,
  };
}

/** The estimate on the morning of `stichtag`. */
export function staerke(rows: readonly FormMatch[], stichtag: string): StrengthEstimate {
  const today = tagIndex(stichtag);
  const used = today === null ? [] : usable(rows, today);
  if (today === null || used.length === 0) return { d: 0, rd: Math.sqrt(VARIANCE_MAX), n: 0 };
  const state = used.reduce(nach, START);
  return { d: state.d, rd: Math.sqrt(idle(state, today)), n: used.length };
}

/** The estimate after each match, oldest first. */
export function staerkeVerlauf(rows: readonly FormMatch[]): StrengthPoint[] {
  let state = START;
  return usable(rows).map((match) => {
    state = nach(state, match);
    return { tag: match.tag, d: state.d };
  });
}
