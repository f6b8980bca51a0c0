/**
 * Captions a tournament record in German; pending marks someone still in it.
 */
export const tally = {
  title: "Bilanz im Turnier",
  pending: "noch dabei",
  more: "{n}\u00a0weitere anzeigen",
  less: "weniger anzeigen",
};
