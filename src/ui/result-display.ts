import { NBSP } from "@/i18n/formats";
import type { SemanticColors } from "./theme/tokens";

/** An en space keeps the sets of a result apart. */
export const SATZ_ABSTAND = "\u2002";

export const satzKette = (saetze: readonly string[]): string => saetze.join(SATZ_ABSTAND);

/** A result with its sets spaced evenly. */
export function satzLuft(ergebnis: string | null | undefined): string | null {
  const saetze = (ergebnis ?? "").split(/\s+/).filter(Boolean);
  return saetze.length ? satzKette(saetze) : null;
}

/** A lower ITN is the better one. */
export function itnRichtung(delta: number | null | undefined): "besser" | "schlechter" | null {
  if (typeof delta !== "number" || !Number.isFinite(delta) || delta === 0) return null;
  return delta < 0 ? "besser" : "schlechter";
}

const CLASSES = { besser: "text-success", schlechter: "text-error" } as const;

export function itnDeltaKlasse(delta: number | null | undefined): "text-success" | "text-error" | "" {
  const richtung = itnRichtung(delta);
  return richtung ? CLASSES[richtung] : "";
}

/** The text colour of an ITN change; none leaves the text as it is. */
export function itnDeltaStil(
  delta: number | null | undefined,
  { success, error }: Pick<SemanticColors, "success" | "error">,
): { color: string } | undefined {
  const richtung = itnRichtung(delta);
  return richtung ? { color: richtung === "besser" ? success : error } : undefined;
}

/** The same within a sentence, where no line breaks between two sets. */
export const setsInText = (ergebnis: string | null | undefined): string | null =>
  satzLuft(ergebnis)?.replaceAll(SATZ_ABSTAND, NBSP) ?? null;

export const STREICH_SATZSTAND = { textDecorationLine: "line-through" } as const;

/** Strikes a discarded result out. */
export function satzstandStil<Style>(gestrichen: boolean, style?: Style) {
  return gestrichen ? [style, STREICH_SATZSTAND] : style;
}
