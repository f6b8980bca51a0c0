/**
 * Holds the single heading for the month-by-month view.
 */
export const cockpit = {
  monate: "Monat für Monat",
};
