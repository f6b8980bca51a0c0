/** The parts that say something, as one line: "Wien · Halle 2 · Sand". */
export const dotted = (...parts: (string | 0 | false | null | undefined)[]): string =>
  parts.filter(Boolean).join(" · ");
