import { einParam, type RouteParam } from "@/common/route-param";
export type PlayersView = "suchen" | "gemerkt";

/** The view that a link to the tab names. */
export function reiterAus(ansicht: RouteParam): PlayersView {
  const name = einParam(ansicht);
  return name === "gemerkt" || name === "aktivitaeten" ? "gemerkt" : "suchen";
}
