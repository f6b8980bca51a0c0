import { completeSides } from "@/draw-matches/glta-fixture";
import type { OetvDrawMatchRow } from "@/federation/types";
import { viennaDay } from "@/i18n/dates";
import { satzSpalten, siegerZeile } from "@/matches/card/card-model";
import { statusVerband, zustandDerAkte } from "@/matches/file/status";
import { spiegle } from "@/store/seen-from";
import type { ScoreRow } from "@/ui/display";
import type { MatchViewState } from "@/ui/match-header/types";

/** A side of the draw match, as the draw counts them. */
export type DrawSide = 1 | 2;

type Result = Pick<OetvDrawMatchRow, "winner_side" | "result">;
type Names = readonly (string | null)[] | null;

export const otherSide = (side: DrawSide): DrawSide => (side === 1 ? 2 : 1);

export const idsOf = (row: OetvDrawMatchRow, side: DrawSide) =>
  (side === 1 ? row.side1_ids : row.side2_ids) ?? [];

export const namesOf = (row: OetvDrawMatchRow, side: DrawSide) =>
  (side === 1 ? row.side1_names : row.side2_names) ?? [];

export const personenZahl = (names: Names): number => (names ?? []).filter((name) => name?.trim()).length;

export const isDoublesMatch = (row: OetvDrawMatchRow): boolean =>
  personenZahl(row.side1_names) > 1 || personenZahl(row.side2_names) > 1;

export function eigeneSeiteItn(row: OetvDrawMatchRow, playerId: string | null): DrawSide | null {
  const own = playerId?.trim();
  if (!own) return null;
  return ([1, 2] as const).find((side) => idsOf(row, side).includes(own)) ?? null;
}

/** The federation's result counts more than a recording that is still marked as running. */
export function zustandItn({ winner_side, result }: Result, isLive: boolean): "beendet" | "live" | "geplant" {
  if (winner_side != null || result?.trim()) return "beendet";
  return isLive ? "live" : "geplant";
}

/** The state as the head of the page shows it. */
export function kartenZustandItn(row: Result, isLive: boolean): MatchViewState {
  const zustand = zustandItn(row, isLive);
  if (zustand !== "beendet") return zustand === "live" ? "laufend" : "geplant";
  const has_won = row.winner_side == null ? null : true;
  return zustandDerAkte(statusVerband({ has_won, result: row.result })).zustand;
}

/** Whether it can still be recorded. A match whose day has passed was put off, as long as the tournament goes on. */
export function itnStartbar(row: OetvDrawMatchRow, today: string, tournamentEnd?: string | null): boolean {
  if (zustandItn(row, false) === "beendet") return false;
  const day = viennaDay(row.scheduled) ?? today;
  const isPast = day < today && (tournamentEnd ?? day).slice(0, 10) < today;
  return !isPast && completeSides(row.side1_names, row.side2_names);
}

export interface FinishedMatchView {
  /** Games per set of the upper and the lower side. */
  saetze: Record<ScoreRow, string[]>;
  /** Null after a walkover. */
  sieger: ScoreRow | null;
}

/** The federation's result with one side on top. */
export function itnBeendetSicht({ winner_side, result }: Result, top: DrawSide): FinishedMatchView {
  const { oben, unten } = satzSpalten(top === 1 ? result : spiegle(result));
  const won = winner_side == null ? null : winner_side === top;
  return { saetze: { oben, unten }, sieger: siegerZeile(won, result) };
}
