import { clamp } from "@/common/numbers";
import type { SemanticColors } from "@/ui/theme/tokens";
import { mitDeckkraft } from "@/ui/theme/translucent";

/** A shown win chance never reads 0 % or 100 %. */
export const SIEGCHANCE_MIN = 1;
export const SIEGCHANCE_MAX = 99;

/** One of the five named bands in which a win chance is shown. The bounds are inclusive whole percents. */
export interface WinChanceBand {
  id: "extrem" | "hart" | "offen" | "gut" | "favorit";
  von: number;
  bis: number;
  farbe: "error" | "tinte" | "success";
  deckkraft: number;
}

const OPEN: WinChanceBand = { id: "offen", von: 40, bis: 59, farbe: "tinte", deckkraft: 0.45 };

export const SIEGCHANCE_STUFEN: readonly WinChanceBand[] = [
  { id: "extrem", von: SIEGCHANCE_MIN, bis: 19, farbe: "error", deckkraft: 1 },
  { id: "hart", von: 20, bis: 39, farbe: "error", deckkraft: 0.55 },
  OPEN,
  { id: "gut", von: 60, bis: 79, farbe: "success", deckkraft: 0.55 },
  { id: "favorit", von: 80, bis: SIEGCHANCE_MAX, farbe: "success", deckkraft: 1 },
];

/** A probability as a whole percent, or null when there is none. */
export function siegchanceProzent(p: number | null | undefined): number | null {
  return typeof p === "number" && Number.isFinite(p) ? wholePercent(p * 100) : null;
}

export function siegchanceStufe(prozent: number): WinChanceBand {
  const rounded = wholePercent(prozent);
  return SIEGCHANCE_STUFEN.find(({ von, bis }) => von <= rounded && rounded <= bis) ?? OPEN;
}

export function siegchanceAnzeige(p: number | null | undefined) {
  const prozent = siegchanceProzent(p);
  return prozent === null ? null : { prozent, stufe: siegchanceStufe(prozent) };
}

/** Text key of a band's name. */
export function stufenSchluessel<Id extends WinChanceBand["id"]>(id: Id) {
  return `va.gemeinsam.siegchance.stufen.${id}` as const;
}

interface BandColors extends Pick<SemanticColors, "error" | "success"> {
  tinte: (deckkraft: number) => string;
}

export function stufenFarbe(stufe: WinChanceBand, farben: BandColors, factor = 1): string {
  const deckkraft = clamp(stufe.deckkraft * factor, 0, 1);
  if (stufe.farbe === "tinte") return farben.tinte(deckkraft);
  return mitDeckkraft(farben[stufe.farbe], deckkraft);
}

/** How far a chance fills one band's segment of the bar. The top band is measured up to 100. */
export function segmentFuellung({ von, bis }: WinChanceBand, prozent: number): number {
  const unten = von - 1;
  const oben = bis === SIEGCHANCE_MAX ? 100 : bis;
  return clamp((prozent - unten) / (oben - unten), 0, 1);
}

function wholePercent(wert: number): number {
  return clamp(Math.round(wert), SIEGCHANCE_MIN, SIEGCHANCE_MAX);
}
