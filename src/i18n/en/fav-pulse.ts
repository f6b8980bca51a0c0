/*
 * English texts for the favorites widget, covering coming matches, results and its empty states.
 */
import type { favPulse as de } from "@/i18n/de/fav-pulse";

/**
 * The quiet states differ: leerKeine means nobody is starred, leerRuhig that the starred players
 * have nothing new. Likewise noMatches reports an empty record, whereas notLoaded reports results
 * that are unavailable for now.
 */
export const favPulse: typeof de = {
  leerKeine: "Nobody starred yet — the star on a player profile fills this widget.",
  leerRuhig: "Nothing new from your players — results and scheduled matches will show here.",
  walkover: "walkover",
  upcoming: "Coming up",
  results: "Results",
  win: "Win",
  loss: "Loss",
  notRated: "not rated yet",
  others: "Without federation data",
  kindLocal: "tracked by you",
  emptyTitle: "Nobody on your list yet",
  emptyBody: "Tap the star on a player’s profile and you’ll see how they’re doing here.",
  title: "Favorites",
  more: "+{n}\u00a0more",
  noMatches: "no match on record yet",
  notLoaded: "Results unavailable right now",
  noTime: "coming up",
  vs: "vs {name}",
  alle: "All results",
  kindUser: "Lobbit",
};
