import { clamp, sum } from "@/common/numbers";
import type { GradeTone } from "@/ui/theme/tokens";
import { ACHSEN, GEWICHTE } from "./axes";
import type { GradeWindow, SeasonAxes, SeasonGrade } from "./types";

/** From the lowest to the highest. */
export const NOTEN: readonly string[] = ["F", "E", "D", "C", "B", "A", "S"].flatMap((letter) => [
  `${letter}-`,
  letter,
  `${letter}+`,
]);

/** From which value on a grade is given, in the order of `NOTEN`. */
export const NOTEN_SCHWELLEN: readonly number[] = [
  ...[Number.NEGATIVE_INFINITY, 24.6, 26.1],
  ...[27.6, 29.1, 30.6],
  ...[32.1, 36.4, 38.4],
  ...[41.4, 44.4, 47.3],
  ...[50.4, 57.2, 61.9],
  ...[68, 71.3, 73.9],
  ...[77.8, 79.3, 80.8],
];

export const MITTE_INDEX = 10;
export const MIN_BELEGT = 0.5;
export const NOTEN_DECKKRAFT = { plus: 1, mitte: 0.88, minus: 0.76 };

const LAST_INDEX = NOTEN.length - 1;
/** How many grades a grade may be off to either side. */
const SPREAD = 2;
const OPEN_FROM = 50;

export const rund1 = (value: number) => Math.round(value * 10) / 10;

export const notenIndex = (wert: number): number =>
  Math.max(
    0,
    NOTEN_SCHWELLEN.findLastIndex((bound) => bound <= wert),
  );

/** Few matches say little, so they reach only the grades around the middle. */
export function skalenfenster(n: number): GradeWindow {
  const share = Math.min(1, Math.sqrt(Math.max(0, n) / OPEN_FROM));
  const h = Math.max(2, Math.round(MITTE_INDEX * share));
  return {
    h,
    von: Math.max(0, MITTE_INDEX - h),
    bis: Math.min(LAST_INDEX, MITTE_INDEX + h),
    offenAb: OPEN_FROM,
  };
}

/** The grade of a season with `n` matches; null when too little is known about it. */
export function noteAus(achsen: SeasonAxes, n: number): SeasonGrade | null {
  const present = ACHSEN.flatMap((key) => {
    const axis = achsen[key];
    return axis ? { weight: GEWICHTE[key], score: axis.score } : [];
  });
  const weights = sum(present.map(({ weight }) => weight));
  const belegt = weights / 100;
  if (belegt < MIN_BELEGT) return null;
  const wert = rund1(sum(present.map(({ weight, score }) => weight * score)) / weights);
  const indexRoh = notenIndex(wert);
  const { von, bis } = skalenfenster(n);
  const index = clamp(indexRoh, von, bis);
  return {
    wert,
    index,
    kuerzel: NOTEN[index]!,
    indexRoh,
    gedeckelt: index !== indexRoh,
    spanne: { von: Math.max(von, index - SPREAD), bis: Math.min(bis, index + SPREAD) },
    belegt,
    fehlend: ACHSEN.filter((key) => achsen[key] === null),
  };
}

const TONES: Readonly<Record<string, GradeTone>> = {
  S: "platin",
  A: "teal",
  B: "violett",
  C: "neutral",
  D: "schiefer",
};

export const notenfarbe = (kuerzel: string): GradeTone => TONES[kuerzel.charAt(0)] ?? "gedaempft";

export function notendeckkraft(kuerzel: string): number {
  if (kuerzel.endsWith("+")) return NOTEN_DECKKRAFT.plus;
  return kuerzel.endsWith("-") ? NOTEN_DECKKRAFT.minus : NOTEN_DECKKRAFT.mitte;
}
