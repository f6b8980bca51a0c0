/** A value inside an `or(…)` group or a list; commas, brackets and quotes in it stay text. */
export const quoteValue = (value: string): string => `"${value.replace(/["\\]/g, "\\$&")}"`;

/** For `.filter(column, "in", inList(values))`; the client's own `.in` breaks on a quote in a value. */
export const inList = (values: readonly string[]): string => `(${values.map(quoteValue).join(",")})`;

/** For `.contains(column, arrayOf(values))` and `.overlaps(…)`; inside an `or(…)` group wrap it in `quoteValue`. */
export const arrayOf = (values: readonly string[]): string => `{${values.map(quoteValue).join(",")}}`;

/** Text from a search field as a pattern for `ilike` that matches the text itself and nothing else. */
export const escapePattern = (text: string): string => text.replace(/[%_\\]/g, "\\$&");

/** Pattern for `ilike`: the text anywhere in the column. */
export const containsPattern = (text: string): string => `%${escapePattern(text)}%`;
