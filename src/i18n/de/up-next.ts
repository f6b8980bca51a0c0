/**
 * Labels for an expandable list, where {n} is the number of further entries.
 */
export const upNext = {
  fieldPending: "Meldeliste liegt noch nicht vor",
  more: "{n}\u00a0weitere anzeigen",
  less: "weniger anzeigen",
};
