/**
 * Words elapsed time in German; ago holds full phrases, since "vor" needs the dative: "3 Tage" but
 * "vor 3 Tagen".
 */
export const time = {
  justNow: "gerade eben",
  minutes: "{n} Min",
  hours: "{n} Std",
  today: "heute",
  yesterday: "gestern",
  days: "{n}\u00a0Tage",
  ago: {
    minutes: "vor {n} Min",
    hours: "vor {n} Std",
    days: "vor {n}\u00a0Tagen",
    date: "am {day}",
  },
};
