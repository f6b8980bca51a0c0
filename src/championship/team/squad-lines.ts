import type { Translate } from "@/i18n/translate";
import type { SquadPlayer } from "../league/strength/squad-analysis";

/** How often a player was used, and mostly where. */
export function appearanceText(
  { einsaetze: n, inGruppe, haeufigstePosition }: SquadPlayer,
  t: Translate,
): string {
  if (n > 0 && inGruppe === 0) return t("mm.gegner.nurPlayoff", { n });
  if (haeufigstePosition === null) return t("mm.gegner.einsatzOhnePos", { n });
  return t("mm.gegner.einsatz", { n, pos: t("mm.gegner.position", { n: haeufigstePosition }) });
}

/** Two columns, the first one longer when they cannot be equal. */
export function halves<Place>(places: readonly Place[]): [Place[], Place[]] {
  const half = Math.ceil(places.length / 2);
  return [places.slice(0, half), places.slice(half)];
}
