import { clamp, sum } from "@/common/numbers";
import type { Discipline, GltaDivision } from "@/store/types";

/** From the highest division to the lowest. */
const DIVISIONS = ["open", "a", "b", "c", "d"] as const satisfies readonly GltaDivision[];

export const GLTA_BASE_POINTS: Record<GltaDivision, number> = {
  open: 100_000,
  a: 10_000,
  b: 1_000,
  c: 100,
  d: 10,
};

/** A rating above this belongs to the next division. */
export const GLTA_MOVE_UP_AT: Record<GltaDivision, number | null> = {
  open: null,
  a: 42_500,
  b: 4_250,
  c: 425,
  d: 35,
};

const LABELS: Record<GltaDivision, [label: string, levelHint: string]> = {
  open: ["Open", "NTRP 4.5+ · UTR 7.0+"],
  a: ["A", "NTRP 4.0 · UTR 5.5–7.0"],
  b: ["B", "NTRP 3.5 · UTR 4.0–5.5"],
  c: ["C", "NTRP 3.0 · UTR 2.5–4.0"],
  d: ["D", "NTRP <3.0 · UTR 1.0–2.5"],
};

export interface GltaDivisionInfo {
  label: string;
  levelHint: string;
  moveUpAt: number | null;
  basePoints: number;
}

export interface GltaProgress {
  division: GltaDivision;
  naechste: GltaDivision | null;
  /** The division's band of ratings; the highest one has no end. */
  von: number;
  bis: number | null;
  /** Share of the band behind the player, from 0 to 1. */
  fortschritt: number;
  /** Points still missing. */
  fehlt: number | null;
}

export function gltaDivisionInfo(division: GltaDivision): GltaDivisionInfo {
  const [label, levelHint] = LABELS[division];
  return {
    label,
    levelHint,
    moveUpAt: GLTA_MOVE_UP_AT[division],
    basePoints: GLTA_BASE_POINTS[division],
  };
}

export function gltaMinDivision(points: number): GltaDivision {
  return DIVISIONS.find((division) => points > lowerBound(division)) ?? "d";
}

export function gltaNextDivision(division: GltaDivision): GltaDivision | null {
  return DIVISIONS[DIVISIONS.indexOf(division) - 1] ?? null;
}

function lowerBound(division: GltaDivision): number {
  const below = DIVISIONS[DIVISIONS.indexOf(division) + 1];
  return below ? (GLTA_MOVE_UP_AT[below] ?? 0) : 0;
}

/** The way to the next division. The published division may differ from the one the rating stands for. */
export function gltaAufstieg(rating: number, division = gltaMinDivision(rating)): GltaProgress {
  const von = lowerBound(division);
  const bis = GLTA_MOVE_UP_AT[division];
  const naechste = gltaNextDivision(division);
  if (bis === null) return { division, naechste, von, bis, fortschritt: 1, fehlt: null };
  const fortschritt = clamp((rating - von) / (bis - von), 0, 1);
  return { division, naechste, von, bis, fortschritt, fehlt: Math.max(bis - rating, 0) };
}

export function gltaDivisionAusLevel(level: string | null | undefined): GltaDivision | null {
  const code = level?.trim().toLowerCase();
  return DIVISIONS.find((division) => division === code) ?? null;
}

/** The mean of the four newest results; a single one counts less than in full. */
export function gltaRating(results: readonly number[]): number {
  const counted = results.slice(0, 4);
  if (counted.length === 0) return 0;
  return sum(counted) / (counted.length === 1 ? 1.75 : counted.length);
}

const FINISHES = ["winner", "finalist", "sf", "qf", "r16", "r32"] as const;
export type GltaFinish = (typeof FINISHES)[number];

/** Factors of the base points per finish, from the given draw size up. */
const FACTORS: [fromSize: number, ...factors: number[]][] = [
  [33, 11, 8, 5, 3, 2, 1],
  [17, 10, 7, 4, 2, 1],
  [13, 9, 6, 3, 1],
  [9, 7, 5, 2, 1],
  [6, 5, 3, 1],
  [5, 4, 2, 1],
  [3, 3, 1],
  [2, 2],
];

export function gltaTournamentPoints(division: GltaDivision, drawSize: number, finish: GltaFinish): number {
  const [, ...factors] = FACTORS.find(([fromSize]) => drawSize >= fromSize) ?? [0];
  return GLTA_BASE_POINTS[division] * (factors[FINISHES.indexOf(finish)] ?? 0);
}

/** Points are whole numbers, so a point or comma can only separate thousands. */
export function parseGltaSeedPoints(text: string): number | null {
  const typed = text.trim();
  if (!/^(\d+|\d{1,3}([.,\s]\d{3})+)$/.test(typed)) return null;
  const points = Number(typed.replace(/\D/g, ""));
  return Number.isSafeInteger(points) ? points : null;
}

/** The discipline of a ranking; mixed has one of its own. */
export function gltaDisziplinAusKategorie(label: string | null | undefined): Discipline | null {
  const category = (label ?? "").toLowerCase();
  if (category.includes("mixed")) return null;
  if (category.includes("single")) return "singles";
  return category.includes("double") ? "doubles" : null;
}
