/** A colour written as "#" and six digits, made translucent; any other form comes back unchanged. */
export function mitDeckkraft(farbe: string, deckkraft: number): string {
  const treffer = /^#([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})$/i.exec(farbe.trim());
  if (!treffer || deckkraft >= 1) return farbe;
  const channels = treffer.slice(1).map((channel) => Number.parseInt(channel, 16));
  return `rgba(${[...channels, Math.max(0, deckkraft)].join(",")})`;
}
