/**
 * Formats load measurements: messung sums up one screen, messungSpanne gives one named span in
 * milliseconds.
 */
export const dev = {
  messung: "{schirm}: {n} Rundreisen · {ms} ms · {kb} KB · Auth {auth}\u00a0%",
  messungSpanne: "{name} {ms} ms",
};
