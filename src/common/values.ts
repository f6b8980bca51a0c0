/** Values of records that others wrote: other people's devices, older versions, the backend's notes. What is not of
 * the kind asked for counts as missing. */
export const text = (value: unknown): string | null => (typeof value === "string" && value ? value : null);

export const number = (value: unknown): number | null =>
  typeof value === "number" && Number.isFinite(value) ? value : null;

export const record = (value: unknown): Readonly<Record<string, unknown>> =>
  value !== null && typeof value === "object" && !Array.isArray(value)
    ? (value as Record<string, unknown>)
    : {};

export const list = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);
