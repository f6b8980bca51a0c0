import type { navA as de } from "@/i18n/de/nav-a";

export const navA: typeof de = {
  overview: "",
  players: "",
  tournaments: "",
  matches: "",
  fixtureUnavailable: "",
  entriesError: "",
};
