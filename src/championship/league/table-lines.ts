export type LineKind = "aufstieg" | "abstieg";

/** What the federation's mark on a table row says: "rise", "fall_possible", "Abstieg" and more. */
export function linienArt(state: string | null | undefined): LineKind | null {
  const mark = state?.trim().toLowerCase() ?? "";
  if (/(^|_)rise|aufstieg|promot/.test(mark)) return "aufstieg";
  return /(^|_)fall|abstieg|relegat/.test(mark) ? "abstieg" : null;
}

/** The line between two rows of a table: below the last that goes up, above the first that goes down. */
export function linieZwischen(
  above: string | null | undefined,
  below: string | null | undefined,
): LineKind | null {
  const [upper, lower] = [linienArt(above), linienArt(below)];
  if (upper === "aufstieg" && lower !== "aufstieg") return "aufstieg";
  return lower === "abstieg" && upper !== "abstieg" ? "abstieg" : null;
}
