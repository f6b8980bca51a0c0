export const upNext = {
  fieldPending: "Meldeliste liegt noch nicht vor",
  more: "{n} weitere anzeigen",
  less: "weniger anzeigen",
};
