/*
 * Words a chart of results by opponent rating, where the limit is the rating from which the player
 * wins less than half the time.
 */
import type { itnKlassen as de } from "@/i18n/de/itn-klassen";

/**
 * A lower ITN is the better one, which is why unter carries the praise and ueber the sobering
 * text. keineKipp covers both ways of having no limit: at least half won everywhere, or less than
 * half everywhere.
 */
export const itnKlassen: typeof de = {
  titel: "Which ratings you beat",
  fenster: "last two years · singles only",
  fensterJahr: "{jahr} · singles only",
  fensterGeweitet: "{jahr} too thin · two years · singles only",
  alleJahre: "all years",
  messungDeckt: "The measurements agree — paper and results say the same.",
  messungSpanne: "They are {spanne} apart.",
  achse: "Opponent rating",
  kipp: "Your limit sits at {itn}",
  kippSub: "From here you win less than half the time.",
  keineKipp: "No limit in this range: you win at least half everywhere, or less than half everywhere.",
  messung: {
    amtlich: "official",
    form: "your form",
    grenze: "measured",
  },
  vergleich: {
    unter: "That is better than your {itn} would suggest.",
    ueber: "Your {itn} promises more than came out lately.",
    deckt: "That roughly matches your ITN of {itn}.",
  },
};
