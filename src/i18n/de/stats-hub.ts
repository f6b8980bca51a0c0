/**
 * Gives the opponent count its noun; German Gegner is identical in singular and plural.
 */
export const statsHub = {
  gegner: "{n, Gegner, Gegner}",
};
