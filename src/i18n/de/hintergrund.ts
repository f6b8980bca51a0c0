/**
 * Holds the single title for the background setting.
 */
export const hintergrund = {
  titel: "Hintergrund",
};
