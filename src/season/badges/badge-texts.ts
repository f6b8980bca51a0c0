/*
 * Supplies the text keys for a badge's title, explanation and criterion, and the numbers that the
 * criterion names. The keys are put together from the badge key, so a new badge needs texts under
 * the matching names. The numbers come from imported thresholds instead of being written into the
 * texts, so a changed threshold shows up in the wording as well. `kriteriumSchluessel` and
 * `kriteriumWerte` belong in one translation call with the same badge, as the placeholders must
 * match the returned names.
 */
import { FORM_BAND_STARK, formAlsItnPunkte } from "@/federation/rating/form";
import type { TextKey, TextParams } from "@/i18n/translate";
import {
  AUFSTEIGER_ITN,
  BEZWINGER_DIFF,
  COMEBACK_AUSZEICHNUNG,
  DAUERBRENNER_MONATE,
  DURCHMARSCH_SIEGE,
  ENTSCHEIDUNGEN_MIN,
  ENTSCHEIDUNGEN_UEBERHANG,
  MANNSCHAFT_PARTIEN,
  RIESE_DIFF,
  SELTENHEIT,
  SERIE_AUSZEICHNUNG,
  TABLEAU_FENSTER_TAGE,
  TIEBREAK_MIN,
  TIEBREAK_QUOTE,
  UEBERRASCHUNG_ERWARTUNG,
  VIELSPIELER_PARTIEN,
  WEITES_FELD,
} from "../report/awards";
import type { AwardKey } from "../report/types";
import { zahl } from "../report/words";
import {
  type BadgeKey,
  BLITZSTART_MIN_TURNIERE,
  BLITZSTART_UEBERHANG,
  DOPPEL_MIN,
  DOPPEL_QUOTE,
  EINGESPIELT_ANTEIL,
  EINGESPIELT_MIN,
  FAVORIT_MIN,
  FAVORIT_P,
  FAVORIT_QUOTE,
  FUEHRUNG_MIN,
  FUEHRUNG_QUOTE,
  LANGSTRECKE_MIN,
  PARTNERKREIS_MIN,
  TITEL_MIN,
  WEITGEREIST_MIN_LAENDER,
} from "./badges";

/**
 * The rarity table doubles as the list of season awards: a key found there takes its title from
 * the season texts.
 */
const isAward = (key: BadgeKey): key is AwardKey => Object.hasOwn(SELTENHEIT, key);

/**
 * "serie" gives "saison.abzeichen_serie", while "lauf" gives "abzeichen.lauf".
 */
export const titelSchluessel = (key: BadgeKey): TextKey =>
  isAward(key) ? `saison.abzeichen_${key}` : `abzeichen.${key}`;

export const erklaerungSchluessel = (key: BadgeKey): TextKey => `abzeichen.erklaerung_${key}`;

export const kriteriumSchluessel = (key: BadgeKey): TextKey => `abzeichen.kriterium_${key}`;

/** What a badge takes, as its criterion text names it. */
export function kriteriumWerte(key: BadgeKey, separator: string): TextParams {
  const itn = (value: number) => zahl(value, 1, separator);
  const percent = (share: number) => {
    // Multiplying a fraction by 100 can leave a tiny rounding error, so a value within 1e-9 of a
    // whole number is printed without decimals. 0.92 becomes "92", and 2 / 3 becomes "66,7" with a
    // comma as separator.
    const value = 100 * share;
    const whole = Math.round(value);
    return Math.abs(value - whole) < 1e-9 ? String(whole) : zahl(value, 1, separator);
  };
  // There is no default on purpose of the type check: a badge key without a case would let the
  // function end without a return value.
  switch (key) {
    // These three share one set of values, so each of their texts can name any of the three
    // numbers.
    case "bezwinger":
    case "riesentoeter":
    case "ueberraschung":
      return { diff: itn(BEZWINGER_DIFF), riese: itn(RIESE_DIFF), pct: percent(UEBERRASCHUNG_ERWARTUNG) };
    case "serie":
      return { n: SERIE_AUSZEICHNUNG };
    case "comeback":
      return { n: COMEBACK_AUSZEICHNUNG };
    case "weitesFeld":
      return { n: WEITES_FELD };
    case "dauerbrenner":
      return { n: DAUERBRENNER_MONATE };
    case "vielspieler":
      return { n: VIELSPIELER_PARTIEN };
    case "aufsteiger":
      return { itn: itn(AUFSTEIGER_ITN) };
    case "mannschaft":
      return { n: MANNSCHAFT_PARTIEN };
    case "durchmarsch":
      return { siege: DURCHMARSCH_SIEGE, tage: TABLEAU_FENSTER_TAGE };
    case "entscheidungen":
      return { min: ENTSCHEIDUNGEN_MIN, ueberhang: ENTSCHEIDUNGEN_UEBERHANG };
    case "tiebreaks":
      return { min: TIEBREAK_MIN, pct: percent(TIEBREAK_QUOTE) };
    case "blitzstart":
      return { min: BLITZSTART_MIN_TURNIERE, ueberhang: BLITZSTART_UEBERHANG };
    case "fuehrungGehalten":
      return { min: FUEHRUNG_MIN, pct: percent(FUEHRUNG_QUOTE) };
    case "favoritenrolle":
      return { min: FAVORIT_MIN, p: percent(FAVORIT_P), pct: percent(FAVORIT_QUOTE) };
    case "langstrecke":
      return { min: LANGSTRECKE_MIN };
    case "doppelspezialist":
      return { min: DOPPEL_MIN, pct: percent(DOPPEL_QUOTE) };
    case "partnerkreis":
      return { min: PARTNERKREIS_MIN };
    case "eingespielt":
      return { min: EINGESPIELT_MIN, pct: percent(EINGESPIELT_ANTEIL) };
    case "titeltraeger":
      return { min: TITEL_MIN };
    case "weitgereist":
      return { min: WEITGEREIST_MIN_LAENDER };
    // The threshold lies on the form scale and is converted to ITN points, as `laufAbzeichen` does
    // for the player's own value. Two decimals are needed here: 0,44 would shrink to 0,4 with one.
    case "lauf":
      return { min: zahl(formAlsItnPunkte(FORM_BAND_STARK), 2, separator) };
  }
}
