/*
 * Defines the views of the tournament tab and maps loose input to them. A stored value that is no
 * view falls back to the calendar, whereas a link that names none yields null, so that its caller
 * can leave the current view alone.
 */
import { einParam, type RouteParam, textParam } from "@/common/route-param";
import type { AppWorld } from "@/session/types";

export type TournamentTabView = "kalender" | "meine" | "gemerkt";

/** What a link to the tab asks for. */
export interface TournamentDeepLink {
  ansicht: TournamentTabView;
  neu: boolean;
}

/** The views of a world, in the order of their switch. Both worlds have the same. */
export const reiterDerWelt = (_world: AppWorld): readonly TournamentTabView[] => [
  "kalender",
  "meine",
  "gemerkt",
];

export const gueltigeAnsicht = (ansicht: string | null | undefined, welt: AppWorld): TournamentTabView =>
  reiterDerWelt(welt).find((view) => view === ansicht) ?? "kalender";

const NAMES: Record<string, TournamentTabView> = {
  kalender: "kalender",
  calendar: "kalender",
  meine: "meine",
  mine: "meine",
  gemerkt: "gemerkt",
  saved: "gemerkt",
};

export function ansichtAusParam(param: RouteParam): TournamentTabView | null {
  const name = textParam(param).toLowerCase();
  // A plain lookup would also find inherited keys such as "constructor", which are no views.
  return Object.hasOwn(NAMES, name) ? NAMES[name]! : null;
}

export function turniereDeeplink(view: RouteParam, neu: RouteParam): TournamentDeepLink | null {
  // Wins over the view: "gemerkt" together with "1" opens the calendar.
  if (einParam(neu) === "1") return { ansicht: "kalender", neu: true };
  const ansicht = ansichtAusParam(view);
  return ansicht && { ansicht, neu: false };
}
