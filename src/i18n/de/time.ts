export const time = {
  justNow: "gerade eben",
  minutes: "{n} Min",
  hours: "{n} Std",
  yesterday: "gestern",
  days: "{n}\u00a0Tage",
};
