import type { Href } from "expo-router";
import { einParam, type RouteParam } from "@/common/route-param";
import type { AppWorld } from "@/session/types";

export const ANALYSE_HREF = "/analyse";
export const STREICHUNGEN_HREF = "/streichungen";
export const RECHENWEG_HREF = "/analyse/rechenweg";

/** What "/analyse/[vertiefung]" shows, in the order of the overview. */
export const VERTIEFUNGEN = ["meta", "gegner", "wertung", "erfolge"] as const;
export type AnalysisDrillDown = (typeof VERTIEFUNGEN)[number];
/** In the GLTA world the page of the rating shows the ranking. */
export type DrillDownContent = AnalysisDrillDown | "rangliste";

/** The sections of each page from top to bottom, by the id that links use. */
export const ABSCHNITTE = {
  meta: ["meta"],
  gegner: ["gegner", "partner"],
  wertung: ["spieltWie", "karriere", "streichungen"],
  rangliste: ["rangliste"],
  erfolge: ["trophaeen", "medaillen", "lauf"],
} as const satisfies Record<DrillDownContent, readonly string[]>;
export type SectionId = (typeof ABSCHNITTE)[DrillDownContent][number];

const istVertiefung = (area: string | null): area is AnalysisDrillDown =>
  VERTIEFUNGEN.some((known) => known === area);

/** Old links still name areas that go by another name today. */
const VERTIEFUNG_ALT = new Map<string | null, AnalysisDrillDown>([["spielweise", "meta"]]);

export function vertiefungAusParam(value: RouteParam): AnalysisDrillDown | null {
  const area = einParam(value);
  return istVertiefung(area) ? area : (VERTIEFUNG_ALT.get(area) ?? null);
}

export const vertiefungsInhalt = (area: AnalysisDrillDown, world: AppWorld): DrillDownContent =>
  area === "wertung" && world === "glta" ? "rangliste" : area;

const sectionPath = <Area extends AnalysisDrillDown>(
  area: Area,
  section: (typeof ABSCHNITTE)[Area][number],
) => `/analyse/${area}?abschnitt=${section}` as const;

/** Where the areas of the former statistics are today. */
const BEREICH_ZU_VERTIEFUNG = new Map([
  ["titel", sectionPath("erfolge", "trophaeen")],
  ["gegner", sectionPath("gegner", "gegner")],
  ["karriere", sectionPath("wertung", "karriere")],
  ["wertung", sectionPath("wertung", "streichungen")],
  ["partner", sectionPath("gegner", "partner")],
  ["punkte", sectionPath("meta", "meta")],
  ["modell", RECHENWEG_HREF],
] satisfies [string, Href][]);

/** Areas that are gone, and unknown ones, lead to the overview. */
export const analysePfadFuerBereich = (value: RouteParam) =>
  BEREICH_ZU_VERTIEFUNG.get(einParam(value) ?? "") ?? ANALYSE_HREF;
