/*
 * Turns the numbers of a plan into the words and percentages shown for it, in the reader's
 * language. Chances go through siegchanceAnzeige first, and where that gives nothing to show, the
 * texts are null, so a caller can leave them out.
 */
import { fmtProzent } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { siegchanceAnzeige, stufenSchluessel } from "@/ui/view-kit/win-chance";
import { wertungUndForm } from "../squad/squad-lines";
import type { PlanOverviewRow, PlayerWithForm } from "./season-plan";

type Chance = number | null | undefined;

export function percentText(chance: Chance, lang: Language): string | null {
  const shown = siegchanceAnzeige(chance);
  return shown && fmtProzent(shown.prozent, lang);
}

/** "Gute Chancen" */
export function chanceWord(chance: Chance, t: Translate): string | null {
  const shown = siegchanceAnzeige(chance);
  return shown && t(stufenSchluessel(shown.stufe.id));
}

/** "62 % Gute Chancen" */
export const chanceText = (chance: Chance, t: Translate, lang: Language): string | null =>
  [percentText(chance, lang), chanceWord(chance, t)].filter(Boolean).join(" ") || null;

/** The ITN, and the one that the player's form speaks for. */
export const ratingText = (player: PlayerWithForm, t: Translate): string =>
  wertungUndForm(player, t("mm.kader.formLabel"));

export function freePlacesText(
  { frei }: Pick<PlanOverviewRow, "frei">,
  places: number,
  t: Translate,
): string {
  // Comes first, so that zero free out of zero places reads as none free, not as all free. With 6
  // places, 6 free gives the text for all and 2 free the one with the number.
  if (frei === 0) return t("mm.plan.keinerFrei");
  return frei === places ? t("mm.plan.alleFrei") : t("mm.plan.frei", { n: frei });
}
