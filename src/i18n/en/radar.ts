/*
 * Labels a playing-style chart that sets recent values against the player's own average.
 */
import type { radar as de } from "@/i18n/de/radar";

/**
 * fewErrors is worded positively like the other axes, so that more reads as better on it too.
 */
export const radar: typeof de = {
  title: "Playing style",
  recent: "Last 5",
  overall: "Overall",
  single: "Your style",
  hint: "Compared with the player’s own average. A comparison with others at the same ITN level follows once enough players take part.",
  firstServe: "1st serve",
  serviceWon: "Serve pts",
  returnWon: "Return",
  breakConv: "Break pts",
  winnerRate: "Winners",
  fewErrors: "Few errors",
};
