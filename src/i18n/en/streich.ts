/*
 * Words in English how often losses are taken out of the rating, seen from both sides. The eigene
 * texts measure the player's own losses, the gegner texts the player's wins, since a win here is
 * the opponent's loss.
 */
import type { streich as de } from "@/i18n/de/streich";

/**
 * Both groups use the suffixes nie, selten, ueblich and oft, so a new level needs a text in each.
 * The nie texts leave out {p} and give only the typical rate {s}. Rates are per hundred: 12 and 7
 * read "12 in 100 against 7 on average".
 */
export const streich: typeof de = {
  abschnitt: "Discarded results",
  schnitt: "average {p}%",
  zuDuenn: "Too few for a comparison with the field — an assessment appears from {n}\u00a0losses on.",
  zuDuennSiege: "Verifiable means we hold the opponent’s row. An assessment appears from {n}\u00a0on.",
  eigeneTitel: "Discarded by you",
  eigeneVon: "of {n, #\u00a0loss, #\u00a0losses}",
  eigene_nie: "You have never taken a loss out of your rating. {s}\u00a0in 100 is typical.",
  eigene_selten:
    "You almost never take a loss out of your rating — {p}\u00a0in 100 against {s}\u00a0on average.",
  eigene_ueblich: "That matches the field: {p}\u00a0in 100 against {s}\u00a0on average.",
  eigene_oft: "You discard more often than most — {p}\u00a0in 100 against {s}\u00a0on average.",
  gegnerTitel: "Discarded by opponents",
  gegnerVon: "of {n, #\u00a0verifiable win, #\u00a0verifiable wins}",
  gegner_nie: "No opponent has taken a loss against you out of their rating yet. {s}\u00a0in 100 is typical.",
  gegner_selten:
    "Your wins are discarded less often than most — {p}\u00a0in 100 against {s}\u00a0on average.",
  gegner_ueblich: "That matches the field: {p}\u00a0in 100 against {s}\u00a0on average.",
  gegner_oft: "Your wins are discarded more often than most — {p}\u00a0in 100 against {s}\u00a0on average.",
  listeEigene: "Discarded by you",
  listeGegner: "Discarded by opponents",
  fussEigene: "The struck-through score no longer counts for you. It still counts for your opponent.",
  fussGegner: "The struck-through score no longer counts for your opponent. It still counts for you.",
  kosten: "would have cost {v}",
};
