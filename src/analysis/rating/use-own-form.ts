import type { FormCurvePoint, FormValue } from "@/federation/rating/form";
import { useLoad } from "@/loading/use-load";
import { tourStatsOf } from "../use-analysis-data";

export type OwnForm =
  | { art: "laedt" | "fehler" }
  | { art: "da"; form: FormValue | null; kurve: FormCurvePoint[]; ownItn: number | null };

/** The user's own form, brought up to date whenever the screen gains the focus. */
export function useEigeneForm(laden: boolean): OwnForm {
  const { data, failed } = useLoad(laden ? "ownForm" : null, () => tourStatsOf("itn"), "focus");
  if (data) {
    const { stats, ownItn } = data;
    return { art: "da", form: stats.formAktuell, kurve: stats.form, ownItn };
  }
  return { art: failed ? "fehler" : "laedt" };
}
