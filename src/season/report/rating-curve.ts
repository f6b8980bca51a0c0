/*
 * Turns a rating history into a curve with its best, worst and current value and the next whole
 * ITN to reach. Points without a finite rating are left out before the minimum of two is checked.
 */
import { lowest } from "@/common/lowest";
import { round3 } from "@/federation/rating/itn";
import type { ItnSeries } from "@/federation/rating/itn-history";
import type { SeasonRatingCurve } from "./types";

/** The season's official ratings as a curve; null while there are fewer than two. */
export function saisonWertung(verlauf: Pick<ItnSeries, "punkte"> | null): SeasonRatingCurve | null {
  const punkte = (verlauf?.punkte ?? [])
    .filter(({ itn }) => Number.isFinite(itn))
    .map(({ date, itn }) => ({ datum: date.slice(0, 10), itn }));
  const beste = lowest(punkte, ({ itn }) => itn);
  const schlechteste = lowest(punkte, ({ itn }) => -itn);
  const aktuell = punkte.at(-1)?.itn;
  if (punkte.length < 2 || !beste || !schlechteste || aktuell === undefined) return null;
  const whole = Math.floor(aktuell);
  // A current 4.3 with a best of 3.9 gives zone 3 and a distance of 0.3, and `zurueck` is true
  // because the curve has been below 4 already.
  const meilenstein = { zone: whole - 1, abstand: round3(aktuell - whole), zurueck: beste.itn < whole };
  const chart = { punkte, best: beste, aktuell, zonen: [] as [], aktiveJahre: 1 as const, meilenstein };
  return { chart, beste, schlechteste };
}
