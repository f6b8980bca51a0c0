import type { Href } from "expo-router";
import type { RouteParam } from "@/common/route-param";
import type { Translate } from "@/i18n/translate";
import type { WorldAvailability } from "@/session/types";
import { gepruefteWelt } from "@/session/world/world-access";
import { OHNE_WERT } from "@/ui/display";
import { titelSchluessel } from "./badge-texts";
import { type BadgeFamily, istAbzeichenKey } from "./badges";

export type BadgeParams = Partial<
  Record<"key" | "titel" | "wert" | "verdient" | "familie" | "jahr" | "welt", string | string[]>
>;

/** A badge as the link to its page describes it. */
export interface LinkedBadge {
  key: string;
  titel: string;
  wert: string;
  verdient: boolean;
  familie: BadgeFamily;
  jahr: string;
  isGlta: boolean;
}

/** What a link gives twice is as good as missing. */
const textOf = (param: RouteParam): string => (typeof param === "string" ? param.trim() : "");

export function badgeFromLink(params: BadgeParams, available: WorldAvailability, t: Translate): LinkedBadge {
  const { familie } = params;
  const key = textOf(params.key);
  return {
    key,
    titel: textOf(params.titel) || (istAbzeichenKey(key) ? t(titelSchluessel(key)) : key),
    wert: textOf(params.wert),
    verdient: params.verdient === "1",
    familie: familie === "saison" || familie === "lauf" ? familie : "neu",
    jahr: textOf(params.jahr),
    isGlta: gepruefteWelt(params.welt, available) === "glta",
  };
}

/** Where the badge was earned; null where the link doesn't tell. */
export function badgeSource({ familie, jahr, isGlta }: LinkedBadge, t: Translate): string | null {
  if (familie === "lauf") return t("abzeichen.quelleKarriere");
  if (!jahr) return null;
  return t(isGlta ? "abzeichen.quelleGlta" : "abzeichen.quelleSaison", { jahr });
}

/** How far the player is with a badge that is still open. */
export const openStanding = ({ verdient, wert }: LinkedBadge): string | null =>
  verdient || wert === OHNE_WERT ? null : wert || null;

/** The page that the badge's shelf stands on. */
export function shelfOf({ familie, jahr, isGlta }: LinkedBadge): Href {
  if (familie !== "lauf" && jahr) {
    return { pathname: isGlta ? "/glta-season/[jahr]" : "/season/[jahr]", params: { jahr } };
  }
  const abschnitt = familie === "lauf" ? "lauf" : "medaillen";
  return { pathname: "/analyse/[vertiefung]", params: { vertiefung: "erfolge", abschnitt } };
}
