/** Text colours offered on coloured backgrounds. */
export const SCHRIFT_AUF = { dunkel: "#0B1220", hell: "#FFFFFF" } as const;

const UNKNOWN_LUMINANCE = 0.5;

/** Relative luminance as WCAG 2.1 defines it, for a colour written as "#" and six digits. */
export function relativeLuminanz(farbe: string): number {
  const treffer = /^#([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})$/i.exec(farbe.trim());
  if (!treffer) return UNKNOWN_LUMINANCE;
  const [red = 0, green = 0, blue = 0] = treffer.slice(1).map((channel) => {
    const wert = Number.parseInt(channel, 16) / 255;
    return wert <= 0.03928 ? wert / 12.92 : ((wert + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

export function kontrastVerhaeltnis(a: string, b: string): number {
  const [hell, dunkel] = [relativeLuminanz(a), relativeLuminanz(b)].sort((x, y) => y - x) as [number, number];
  return (hell + 0.05) / (dunkel + 0.05);
}

/** The text colour that reads best on a background. */
export function schriftAuf(hintergrund: string): string {
  const dunkel = kontrastVerhaeltnis(SCHRIFT_AUF.dunkel, hintergrund);
  const hell = kontrastVerhaeltnis(SCHRIFT_AUF.hell, hintergrund);
  return dunkel >= hell ? SCHRIFT_AUF.dunkel : SCHRIFT_AUF.hell;
}
