/*
 * Turns a found player of either federation into the same plain row of name, place, figure and
 * link, so the search page can list both alike. Each function first builds the common search hit
 * and then formats it; the link comes from that hit too.
 */
import type { Href } from "expo-router";
import { dotted } from "@/common/dotted";
import type { OetvPlayerHit } from "@/federation/oetv/player-service";
import { fmtItn } from "@/federation/rating/itn";
import type { GltaRankingRow } from "@/federation/types";
import { zusammen } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { fmtPts } from "@/ui/charts/glta-ranking";
import { spielerZiel } from "../open-player";
import { ausGltaZeile, ausOetvTreffer, untertitel } from "./player-hit";

/** A result of the player search on its own page. */
export interface PlayerSearchRow {
  /**
   * The list tells rows apart by this: the player number, the profile, or the name where there is
   * no profile.
   */
  key: string;
  name: string;
  ort: string | null;
  /**
   * Null when the federation gave no figure.
   */
  wert: string | null;
  ziel: Href;
}

export function oetvSearchRow(found: OetvPlayerHit): PlayerSearchRow {
  const hit = ausOetvTreffer(found);
  // Just null means unrated; a 0 would still be shown.
  const wert = hit.itn === null ? null : zusammen("ITN", fmtItn(hit.itn));
  return { key: hit.key, name: hit.name, ort: untertitel(hit), wert, ziel: spielerZiel(hit) };
}

export function gltaSearchRow(row: GltaRankingRow, t: Translate, lang: Language): PlayerSearchRow {
  const hit = ausGltaZeile(row);
  // The category is named here because the points belong to that one ranking. Points of 0 are
  // shown, and null leaves the figure out.
  return {
    key: hit.key,
    name: hit.name,
    ort: dotted(hit.land, row.category_label) || null,
    wert: row.points === null ? null : t("gw.pointsN", { n: fmtPts(row.points, lang) }),
    ziel: spielerZiel(hit),
  };
}
