/** How long a second tap on the same notification is taken for a slip of the finger. */
export const DOPPELTIPP_MS = 800;

/** Whether a tap counts. Remembers it if so. */
export function tippDurchlassen(
  taps: Map<string, number>,
  id: string,
  now: number,
  windowMs = DOPPELTIPP_MS,
): boolean {
  const last = taps.get(id);
  if (last !== undefined && now - last < windowMs) return false;
  taps.set(id, now);
  return true;
}
