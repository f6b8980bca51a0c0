/*
 * English texts for season and career badges: names, status lines, and for each badge an
 * explanation of what was achieved plus the exact criterion. The last two are paired by key,
 * erklaerung_ and kriterium_ followed by the same badge id, so a new badge needs both. Thresholds
 * are slots rather than fixed numbers, which lets the wording follow whatever limits are passed
 * in. Nothing is calculated here; the sentences describe rules applied elsewhere and have to
 * change when those rules do.
 */
import type { abzeichen as de } from "@/i18n/de/abzeichen";

/**
 * Slot names take their meaning from the sentence: {min} counts tournaments in blitzstart,
 * partners in partnerkreis and rating points in lauf, and {pct} is an upper limit in ueberraschung
 * but a lower one in tiebreaks. The per cent wording is already in the text, so pass bare numbers.
 * Conqueror, Giant killer and Upset are tiers of one family, described in three criteria that must
 * agree. In entscheidungen, a {ueberhang} of 2 is met by 5 deciders won and 3 lost, not by 4 and
 * 3. The partnerkreis criterion quotes "Well drilled", the label of eingespielt, so rename both
 * together.
 */
export const abzeichen: typeof de = {
  regalTitel: "Badges",
  blitzstart: "Fast starter",
  fuehrungGehalten: "Lead kept",
  favoritenrolle: "Safe favorite",
  langstrecke: "Long haul",
  doppelspezialist: "Doubles specialist",
  partnerkreis: "Partner circle",
  eingespielt: "Well drilled",
  titeltraeger: "Title holder",
  weitgereist: "Well travelled",
  lauf: "On a run",
  laufHinweis: "From the form curve of the last five years — it reaches no further back.",
  detailTitel: "Badge",
  verdientZeile: "Earned",
  offenZeile: "Still open",
  quelleSaison: "Season report card {jahr}",
  quelleGlta: "GLTA tour {jahr}",
  quelleKarriere: "Career",
  soBekommst: "How to earn it",
  standZeile: "Where you stand: {wert}",
  erklaerung_bezwinger: "This season you beat someone who was rated better than you before the match.",
  kriterium_bezwinger:
    "At least one played win over an opponent who was rated better than you before the match. The family has three tiers and only the highest is shown: Conqueror from a gap above {diff}\u00a0ITN, Giant killer from {riese}\u00a0ITN, Upset when the rating gave you at most {pct}\u00a0per cent.",
  erklaerung_riesentoeter:
    "Your biggest win of the season came against someone rated clearly better than you.",
  kriterium_riesentoeter:
    "A win over an opponent rated at least {riese}\u00a0ITN better than you before the match. Giant killer is the middle tier of the Conqueror family (from a {diff}\u00a0ITN gap); if the rating gave you at most {pct}\u00a0per cent for one of your wins, it is called Upset instead.",
  erklaerung_ueberraschung: "You won a match the rating hardly gave you a chance in.",
  kriterium_ueberraschung:
    "A win for which the rating gave you at most {pct}\u00a0per cent beforehand. This is the highest tier of the Conqueror family (Conqueror from a {diff}\u00a0ITN gap, Giant killer from {riese}\u00a0ITN) and replaces the other two.",
  erklaerung_serie: "You won several rated matches in a row this season.",
  kriterium_serie:
    "At least {n}\u00a0rated wins in a row. Counted in match days: a day with a rated loss ends the streak; walkovers and discarded matches count neither as a win nor as a break.",
  erklaerung_comeback: "You turned matches around after losing the first set.",
  kriterium_comeback:
    "At least {n}\u00a0wins after losing the first set, each in a match of at least two sets.",
  erklaerung_weitesFeld: "You played many different people this season.",
  kriterium_weitesFeld:
    "At least {n}\u00a0different opponents in the year — in doubles both players on the other side count.",
  erklaerung_dauerbrenner: "You were on court throughout the year, not just in one tournament week.",
  kriterium_dauerbrenner: "Rated matches in at least {n}\u00a0different months of the year.",
  erklaerung_vielspieler: "You played an unusually large number of matches this season.",
  kriterium_vielspieler:
    "At least {n}\u00a0matches in the year — walkovers and discarded results count here; the event was entered.",
  erklaerung_aufsteiger: "Your rating improved noticeably over the season.",
  kriterium_aufsteiger:
    "Your ITN improved by at least {itn} across the matches of the season. Computed from the rating changes of rated matches; discarded results and administrative regradings do not count.",
  erklaerung_mannschaft: "You played for your team and won more than you lost.",
  kriterium_mannschaft:
    "At least {n}\u00a0matches in team competitions (league, championship, team cup) with more wins than losses in them. The number shown is that record.",
  erklaerung_durchmarsch: "You went through a tournament without losing a match.",
  kriterium_durchmarsch:
    "At least {siege}\u00a0played wins without a single loss in a competition spanning at most {tage}\u00a0days. Team competitions do not count; a walkover win does not count but does not break the run either.",
  erklaerung_entscheidungen: "When it came down to the final set, it mostly went your way.",
  kriterium_entscheidungen:
    "At least {min}\u00a0matches decided in the final set (three or more sets, exactly one set apart at the end) — and at least {ueberhang}\u00a0more of them taken than given away.",
  erklaerung_tiebreaks: "You won most of your tiebreaks this season.",
  kriterium_tiebreaks:
    "At least {min}\u00a0sets decided in a tiebreak (7:6 or 6:7), and at least {pct}\u00a0per cent of them won.",
  erklaerung_blitzstart: "You mostly won your opening matches at tournaments.",
  kriterium_blitzstart:
    "Singles only, and only the first match of each tournament. At least {min}\u00a0tournaments in the year, and in those opening matches at least {ueberhang}\u00a0more wins than losses.",
  erklaerung_fuehrungGehalten: "When you took the first set, you almost always closed out the match.",
  kriterium_fuehrungGehalten:
    "At least {min}\u00a0singles in the year in which you won the first set — and at least {pct}\u00a0per cent of those won.",
  erklaerung_favoritenrolle: "As a clear favorite you almost never slipped.",
  kriterium_favoritenrolle:
    "At least {min}\u00a0singles in the year in which the rating gave you at least {p}\u00a0per cent beforehand — and at least {pct}\u00a0per cent of those won.",
  erklaerung_langstrecke: "You played many matches over the full distance this year.",
  kriterium_langstrecke:
    "At least {min}\u00a0matches of three or more sets in the year — singles and doubles, won or lost.",
  erklaerung_doppelspezialist: "Doubles is where things go particularly well for you.",
  kriterium_doppelspezialist:
    "At least {min}\u00a0doubles in the year and at least {pct}\u00a0per cent of them won.",
  erklaerung_partnerkreis: "You play doubles with many different partners.",
  kriterium_partnerkreis:
    'Doubles with at least {min}\u00a0different partners in the year — and no regular partner, otherwise "Well drilled" applies.',
  erklaerung_eingespielt: "You have a regular doubles partner you play most of your doubles with.",
  kriterium_eingespielt:
    "At least {min}\u00a0doubles with the same partner in the year, and those make up at least {pct}\u00a0per cent of all your doubles.",
  erklaerung_titeltraeger: "You won a tournament on the GLTA tour.",
  kriterium_titeltraeger: "{min} or more titles on the GLTA tour in the year — singles or doubles.",
  erklaerung_weitgereist: "Your tour took you to several countries.",
  kriterium_weitgereist: "Tournaments in at least {min}\u00a0different countries in the year.",
  erklaerung_lauf: "Your form curve was high enough at some point for the app to call it top form.",
  kriterium_lauf:
    'Your form curve stood at least {min}\u00a0rating points above your rating — the band from which it is called "top form". It runs across season boundaries, which is why this badge counts for your career.',
};
