/** Measures of the bottom tab bar in px, the largest font scale apart. */
export const TAB_LEISTE = {
  polsterOben: 8,
  polsterUnten: 6,
  kachelPolster: 5,
  kachelMin: 48,
  iconHuelle: 24,
  iconGroesse: 21,
  abstand: 4,
  labelSchrift: 10,
  labelZeile: 13,
  maxSkalierung: 2,
} as const;

export interface TabBarMetrics {
  hoehe: number;
  polsterOben: number;
  polsterUnten: number;
  kachel: number;
}

/** Height of the tab bar for the safe area below it and the system's font scale. */
export function tabLeistenMasse(bottomInset: number, fontScale?: number): TabBarMetrics {
  const { polsterOben, kachelPolster, kachelMin, iconHuelle, abstand, labelZeile } = TAB_LEISTE;
  const inhalt = 2 * kachelPolster + iconHuelle + abstand + Math.ceil(labelZeile * countedScale(fontScale));
  const kachel = Math.max(kachelMin, inhalt);
  const polsterUnten = TAB_LEISTE.polsterUnten + Math.max(0, bottomInset);
  return { hoehe: polsterOben + kachel + polsterUnten, polsterOben, polsterUnten, kachel };
}

// Above the largest scale the bar stops scaling its labels, so they are back at their own height.
function countedScale(scale = 1): number {
  if (!Number.isFinite(scale) || scale > TAB_LEISTE.maxSkalierung) return 1;
  return Math.max(1, scale);
}
