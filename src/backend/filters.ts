/** A value inside an `or(…)` group or a list; commas, brackets and quotes in it stay text. */
export const quoteValue = (value: string): string => `"${value.replace(/["\\]/g, "\\$&")}"`;

/** For `.filter(column, "in", inList(values))`; the client's own `.in` breaks on a quote in a value. */
export const inList = (values: readonly string[]): string => `(${values.map(quoteValue).join(",")})`;

/** For `.contains(column, arrayOf(values))` and `.overlaps(…)`; inside an `or(…)` group wrap it in `quoteValue`. */
export const arrayOf = (values: readonly string[]): string => `{${values.map(quoteValue).join(",")}}`;

/**
 * Text from a search field as a pattern for `imatch`, which finds it anywhere in the column and finds nothing else.
 * `ilike` has no way to ask for an asterisk.
 */
export const searchPattern = (text: string): string => text.replace(/[\\^$.*+?()[\]{}|]/g, "\\$&");
