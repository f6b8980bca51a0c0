import type { AppWorld, WorldAvailability } from "@/session/types";
import { overviewWidgetInWorld } from "@/session/world/availability";

/** The blocks that a user can add below the overview. */
export const ZUSATZ_WIDGETS = ["naechste", "turnierTag", "freunde", "rueckblick"] as const;
export type ExtraWidget = (typeof ZUSATZ_WIDGETS)[number];

/** Stored lists may name more; those keep their place there, but nothing shows them. */
export const WIDGETS = [
  ...ZUSATZ_WIDGETS,
  "wertung",
  "glta",
  "letzteItn",
  "letzteGlta",
  "bilanz",
  "saison",
] as const;
export type HomeWidgetKey = (typeof WIDGETS)[number];

const isWidget = (value: unknown): value is HomeWidgetKey => WIDGETS.some((key) => key === value);

export const istZusatzWidget = (key: HomeWidgetKey): key is ExtraWidget =>
  ZUSATZ_WIDGETS.some((extra) => extra === key);

/** What a stored value says, each widget once. */
export const normalisiere = (value: unknown): HomeWidgetKey[] =>
  Array.isArray(value) ? [...new Set(value.filter(isWidget))] : [];

/** The list of a user who never chose one. */
export function vorgabe({ itn, glta }: WorldAvailability): HomeWidgetKey[] {
  if (itn && glta) return ["wertung", "glta", "letzteItn", "letzteGlta"];
  if (glta) return ["glta", "letzteGlta"];
  return itn ? ["wertung", "letzteItn"] : ["wertung", "bilanz"];
}

/** Removes the widget, or adds it at the end. */
export const schalte = <Key extends HomeWidgetKey>(list: readonly Key[], key: Key): Key[] =>
  list.includes(key) ? list.filter((other) => other !== key) : [...list, key];

/** Lets the widget change places with the one `delta` places away. */
export function schiebe<Key extends HomeWidgetKey>(list: readonly Key[], key: Key, delta: number): Key[] {
  const from = list.indexOf(key);
  const other = list[from + delta];
  const moved = [...list];
  if (from < 0 || !other) return moved;
  moved[from] = other;
  moved[from + delta] = key;
  return moved;
}

/** Puts some of the list's widgets into a new order; the others keep their places. */
export function einsetzen(
  list: readonly HomeWidgetKey[],
  ordered: readonly HomeWidgetKey[],
): HomeWidgetKey[] {
  const next = ordered.values();
  return list.map((key) => (ordered.includes(key) ? next.next().value! : key));
}

export const zusatzInWelt = (list: readonly HomeWidgetKey[], world: AppWorld): ExtraWidget[] =>
  list.filter(istZusatzWidget).filter((key) => overviewWidgetInWorld(key, world));

/** Whether any of the user's worlds has the widget. */
export function zusatzAngebot(key: HomeWidgetKey, { itn, glta }: WorldAvailability): key is ExtraWidget {
  const isIn = (world: AppWorld) => overviewWidgetInWorld(key, world);
  return istZusatzWidget(key) && ((glta && isIn("glta")) || ((itn || !glta) && isIn("itn")));
}
