/**
 * Names tennis strokes in German; several keep their English term.
 */
export const shot = {
  forehand: "Vorhand",
  backhand: "Rückhand",
  topspin: "Topspin",
  volley: "Volley",
  smash: "Smash",
  dropshot: "Stopp",
  lob: "Lob",
  slice: "Slice",
};
