/*
 * Words a season report card built from federation matches: a grade with its range, five axes,
 * moments, badges, a monthly list and a comparison with last year. Many texts are variants of one
 * statement, split by direction, by singles or doubles, by whether the season is over, or by
 * whether there is enough data. Key endings such as Plus, Minus, Doppel and Vorbei mark these
 * cases. Where a key has an underscore, the part after it names the axis, badge or figure, so
 * achse_kaliber and einstieg_kaliber belong together.
 */
import type { saison as de } from "@/i18n/de/saison";

/**
 * The Plus and Minus texts state the direction in words, so {roh} must come without a sign: 0.3 in
 * achseFortMinus reads “worsened your rating by 0.3 ITN”. {partien} varies: achseFortPlus and the
 * vorjahrWertung_ keys need a word such as “singles”, while fenster and auftaktBalken need a
 * number. With partien 7 and noetig 10, auftaktBalken reads “7 of 10 matches until the grade”, and
 * auftakt needs fehlend 3. Months count from 1, so a JavaScript getMonth() value needs one added.
 * The 2.6 of 21 steps stands in both vorjahrWarumAchsen and vorjahrEineStufe; change them
 * together.
 */
export const saison: typeof de = {
  itnSchlechteste: "Worst ITN",
  itnBeste: "Best ITN",
  monat1: "January",
  monat2: "February",
  monat3: "March",
  monat4: "April",
  monat5: "May",
  monat6: "June",
  monat7: "July",
  monat8: "August",
  monat9: "September",
  monat10: "October",
  monat11: "November",
  monat12: "December",
  achse_siegqualitaet: "Win quality",
  achse_kaliber: "Calibre",
  achse_einsatz: "Commitment",
  achse_ausbeute: "Games won",
  achse_fortschritt: "Progress",
  einstiegSieg: "Best thing first: you beat {gegner}, rated {diff}\u00a0ITN better than you.",
  einstiegSiegDoppel:
    "Best thing first: you beat {gegner}. Of the two it is {gewertet} who carries the rating, {diff}\u00a0ITN better than yours.",
  einstieg_siegqualitaet:
    "Best thing first: you won {roh}\u00a0matches more than your rating promised against exactly these opponents.",
  einstieg_kaliber:
    "Best thing first: you played a stronger field, on average {roh}\u00a0ITN better rated than you.",
  einstieg_ausbeute: "Best thing first: of every game you played, {pct}\u00a0per cent went your way.",
  einstieg_fortschritt: "Best thing first: your {partien} improved your rating by {roh}\u00a0ITN.",
  einstiegLeer: "The {jahr} season has no rated match. The federation counts only what was played.",
  notePol: "{hoch} pulled the grade up, {tief} pulled it down.",
  noteEng: "None of your axes stands out. The grade comes from the mix, not from a single strength.",
  achseSqPlus:
    "Win quality: across {n, one rated match, #\u00a0rated matches} you took {roh}\u00a0wins more than your rating promised against exactly these opponents.",
  achseSqMinus:
    "Win quality: across {n, one rated match, #\u00a0rated matches} you took {roh}\u00a0wins fewer than your rating promised against exactly these opponents.",
  achseSqNull:
    "Win quality: across {n, one rated match, #\u00a0rated matches} you took exactly what your rating promised against these opponents.",
  achseKalStark: "Calibre: your field was on average {roh}\u00a0ITN better rated than you.",
  achseKalSchwach: "Calibre: your field was on average {roh}\u00a0ITN weaker rated than you.",
  achseKalGleich: "Calibre: your field was on average rated exactly as strong as you.",
  achseAusbeute: "Games won: {gewonnen} of {gesamt}, which is {pct}\u00a0per cent.",
  achseFortPlus: "Progress: your {partien} improved your rating by {roh}\u00a0ITN.",
  achseFortMinus: "Progress: your {partien} worsened your rating by {roh}\u00a0ITN.",
  achseFortGleich: "Progress: your {partien} barely moved your rating.",
  partien_einzel: "singles",
  partien_doppel: "doubles",
  achseFehlt:
    "{achse}: no data for it this season. Its weight went to the other axes, it was not counted as zero.",
  momentBesterSieg: "Best win: {gegner}, ITN\u00a0{itn}, {ergebnis}.",
  momentBesterSiegDoppel: "Best win: {gegner}, {ergebnis}. The ITN\u00a0{itn} belongs to {gewertet}.",
  momentWertvollsterSieg:
    "The win your rating backed least: against {gegner} it gave you {pct}\u00a0per cent, and it ended {ergebnis}.",
  momentWertvollsterSiegDoppel:
    "The win your rating backed least: against {gegner} it gave you {pct}\u00a0per cent — measured against {gewertet} — and it ended {ergebnis}.",
  momentSerieTag: "{n}\u00a0wins in a row, all on {vonMonat}\u00a0{vonTag}.",
  momentComeback: "Against {gegner} you dropped the first set and won anyway: {ergebnis}.",
  spannung:
    "Your strongest and your weakest axis are far apart. A season like that is not read off the grade alone.",
  disziplinDoppel:
    "This counts your doubles alone. The ratings in it are official, the path between them is not: your singles pull on the same ITN between two doubles.",
  fenster:
    "At {partien, one match, #\u00a0matches} the scale runs from {oben} to {unten}. From {offenAb}\u00a0matches it is fully open.",
  gedeckeltOben:
    "Without that cap this would read {roh}. Your number of matches does not carry it that far up.",
  gedeckeltUnten:
    "At {partien, one match, #\u00a0matches} the scale does not reach that far down. Which grade would stand below it cannot be shown on so few matches.",
  spanne:
    "{note} is the point, the range runs from {von} to {bis}. The letter is the best estimate, not the boundary.",
  duenn: "This grade stands on {partien, one match, #\u00a0matches}. With more of them it would wobble less.",
  vorjahrStichtag:
    "On the same day last year, {stichtagMonat}\u00a0{stichtagTag}, you had {partien}\u00a0matches and the grade {note}.",
  vorjahrVoll: "Across all of last year it was {partien}\u00a0matches and the grade {note}.",
  vorjahrGleich: "The same step as last year, {punkte}\u00a0points apart in value.",
  vorjahrPartienStichtag:
    "On the same day last year, {stichtagMonat}\u00a0{stichtagTag}, you had {partien, one match, #\u00a0matches}.",
  vorjahrPartien: "Across all of last year it was {partien, one match, #\u00a0matches}.",
  bezug: "Measured against the field you play in, not against all of Austria.",
  abzeichen_bezwinger: "Conqueror",
  abzeichenWert_bezwinger: "{n}\u00a0wins over better rated opponents",
  abzeichenWert_bezwinger1: "One win over a better rated opponent",
  abzeichen_riesentoeter: "Giant killer",
  abzeichenWert_riesentoeter: "{diff}\u00a0ITN gap against {gegner}",
  abzeichen_ueberraschung: "Upset",
  abzeichenWert_ueberraschung: "{pct}\u00a0per cent win chance against {gegner}",
  abzeichen_serie: "Streak",
  abzeichenWert_serie: "{n}\u00a0wins in a row",
  abzeichen_comeback: "Comeback",
  abzeichenWert_comeback: "{n}\u00a0wins after losing the first set",
  abzeichen_weitesFeld: "Wide field",
  abzeichenWert_weitesFeld: "{n}\u00a0different opponents",
  abzeichen_dauerbrenner: "All year round",
  abzeichenWert_dauerbrenner: "Matches in {n}\u00a0months",
  abzeichen_vielspieler: "High mileage",
  abzeichenWert_vielspieler: "{n}\u00a0matches",
  abzeichen_aufsteiger: "Climber",
  abzeichenWert_aufsteiger: "{itn}\u00a0ITN forward",
  abzeichen_mannschaft: "For the team",
  abzeichenWert_mannschaft: "{siege}–{niederlagen} in the league",
  abzeichen_durchmarsch: "Through the competition without a loss",
  abzeichenWert_durchmarsch: "{n}\u00a0wins at {bewerb}",
  abzeichen_entscheidungen: "Deciders",
  abzeichenWert_entscheidungen: "{geholt} of {n} taken",
  abzeichen_tiebreaks: "Tiebreaks",
  abzeichenWert_tiebreaks: "{gewonnen} of {n}\u00a0sets won",
  titel: "How your {jahr} season went",
  navTitel: "Season report card",
  keineDaten: "The federation lists no match for {jahr}. Once you play one, your season shows up here.",
  keineDatenVorbei: "The federation lists no match for {jahr}. That season is over, no more will be added.",
  nichtVerknuepft:
    "This page runs on your federation matches, and there are none yet. Link your ÖTV account — or fetch the matches there if it is already linked.",
  zumKonto: "Go to ÖTV account",
  noteLabel: "Season grade",
  noteWert: "Value {wert} of 100",
  spanneKurz: "Range {von} to {bis}",
  skalaOffen: "The scale is fully open for you: at your number of matches nothing caps it.",
  auftaktTitel: "Season opening",
  keineNoteTitel: "No grade",
  keineNoteVor:
    "There is no grade before {jahr}: the curve behind win quality does not hold for those years. Everything countable is still here.",
  keineNoteAchsen:
    "Too many axes are missing for this season to carry a grade. Everything countable is still here.",
  auftaktBalken: "{partien} of {noetig}\u00a0matches until the grade",
  auftaktBalkenDoppel: "{partien} of {noetig}\u00a0doubles until the grade",
  auftaktErklaerung:
    "Below {noetig}\u00a0counted matches any grade would be guesswork. Everything else is still here.",
  auftaktErklaerungDoppel:
    "Below {noetig}\u00a0counted doubles any grade would be guesswork. Everything else is still here.",
  jahrwahl: "Season",
  radarTitel: "The five axes",
  radarHinweis:
    "Further out means more. The number by each name runs from 0 to 100; at 50 it went exactly as expected.",
  vorjahrTitel: "Against last year",
  vorjahrBisKlein: "Last year through {monat}\u00a0{tag}",
  vorjahrVollKlein: "Full year {jahr}",
  vorjahrNoteKlein: "Last year {note} · range {von} to {bis}",
  vorjahrKopfZwei: "You {hoch} ({hochDiff}), but {tief} ({tiefDiff}).",
  vorjahrKopfEins: "You {achse} ({diff}).",
  vorjahrKopfGleich: "Your axes sit roughly where they sat last year.",
  vorjahrErste: "{jahr} is your first season. From the next one on, a comparison shows up here.",
  vorjahrVor2019: "There is no grade for {jahr}, grades start in {abJahr}.",
  vorjahrOhneAchsen: "Too many axes are missing for {jahr} to carry a grade.",
  vorjahrLuecke: "The federation lists no match for {jahr}. Your last season before this one was {letzte}.",
  vorjahrOhneEigene:
    "There is no grade for {jahr} yet, and a comparison needs two. Last year it was {note}, range {von} to {bis}.",
  vorjahrWarumAchsen:
    "The axes get compared, not the letters: from year to year a grade moves by 2.6 of 21\u00a0steps on average, and most of that is chance.",
  vorjahrAchse_siegqualitaet_plus: "got more out of your rating",
  vorjahrAchse_siegqualitaet_minus: "got less out of your rating",
  vorjahrAchse_kaliber_plus: "faced a stronger field",
  vorjahrAchse_kaliber_minus: "faced a weaker field",
  vorjahrAchse_einsatz_plus: "played more",
  vorjahrAchse_einsatz_minus: "played less",
  vorjahrAchse_ausbeute_plus: "won a larger share of your games",
  vorjahrAchse_ausbeute_minus: "won a smaller share of your games",
  zahlenTitel: "Counted, not computed",
  zahl_partien: "Matches",
  zahl_bilanz: "Record",
  zahl_wertungAnfang: "Rating at the start of the year",
  zahl_wertungEnde: "Rating, most recent",
  zahl_besterSieg: "Best win",
  zahl_bewerbe: "Events",
  zahl_gegner: "Opponents",
  momenteTitel: "Moments",
  auszeichnungenTitel: "Badges",
  berichtTitel: "The report",
  berichtMehr: "Read the full report",
  berichtWeniger: "Short version",
  chronikTitel: "Month by month",
  chronikZeile: "{siege} of {partien}",
  chronikErwartet: "expected {erwartet}",
  chronikErwartetTeil: "expected {erwartet} from {gewertet} rated",
  bilanzTitel: "Record",
  kontoTitel: "Expectation vs. result",
  kontoZeile: "Expected {erwartet}\u00a0wins — took {siege}",
  kontoUeber:
    "You played above your rating — measured across your {n, one ratable match, #\u00a0ratable matches}.",
  kontoUnter:
    "You stayed below expectation — measured across your {n, one ratable match, #\u00a0ratable matches}.",
  kontoGenau: "Almost exactly what the ratings suggested ({n, one ratable match, #\u00a0ratable matches}).",
  formTitel: "Your form, in rating points",
  formBewegung: "At the turn of the year {anfang}, now {ende}.",
  formNurEnde: "At the turn of the year your form sat in the neutral band — there was nothing to show.",
  formNurAnfang: "That is where it stood at the turn of the year. Right now it sits in the neutral band.",
  formHinweis:
    "A plus means you play better than your rating says. Form does NOT feed the grade — it stands beside it, not inside it.",
  wertungTitel: "Your rating this season",
  wertungBeide: "There is only one rating: singles and doubles both feed it.",
  nurEinzelSektionen:
    "Form, the expectation account and the season in numbers count singles only — in doubles they are not shown here.",
  teilen: "Share report card",
  teilkarteKopf: "Season report card {jahr}",
  teilkarteNote: "Grade {note} · range {von} to {bis}",
  teilkarteBilanz: "{siege}–{niederlagen}",
  bezugIch: "{disziplin} · Measured against the field I play in.",
  dezimaltrenner: ",",
  einstieg_einsatz:
    "Best thing first: {partien, one match, #\u00a0matches} on {spieltage, one match day, #\u00a0match days}. You showed up.",
  einstiegMonat: "Your best month was {monat}: {siege, one win, #\u00a0wins} from {partien}\u00a0matches.",
  einstiegAntritt:
    "{partien, One match, #\u00a0matches} across {monate, one month, #\u00a0months}. You were on court, and that is where everything starts.",
  einstiegDabei:
    "{partien, One match, #\u00a0matches} across {monate, one month, #\u00a0months}. You were on court.",
  achseEinsatz:
    "Commitment: {partien, one match, #\u00a0matches} on {spieltage, one match day, #\u00a0match days}, in {bewerbe, one competition, #\u00a0competitions}, against {gegner, one opponent, #\u00a0different opponents}, spread over {monate, one month, #\u00a0months}.",
  momentMonat: "Your best month was {monat}: {siege, one win, #\u00a0wins} from {partien}\u00a0matches.",
  momentSerie:
    "{n}\u00a0wins in a row across {tage, one match day, #\u00a0match days}, from {vonMonat}\u00a0{vonTag} to {bisMonat}\u00a0{bisTag}.",
  auftakt:
    "{fehlend, One match, #\u00a0matches} to go until the grade. It stands from {noetig}\u00a0rated matches of the season.",
  auftaktDoppel:
    "{fehlend, One doubles match, #\u00a0doubles matches} to go until the grade. It stands from {noetig}\u00a0rated doubles in the season.",
  vorjahrNah:
    "{stufen, That is one step, That is #\u00a0steps} apart, {punkte}\u00a0points in value. That sits within what the difference between two season values scatters by anyway.",
  vorjahrEineStufe:
    "{stufen, One step, #\u00a0steps} apart, {punkte}\u00a0points in value. A single step is little: from year to year a grade moves by 2.6 of 21\u00a0steps on average.",
  vorjahrHoeher:
    "{stufen, One step, #\u00a0steps} above last year, {punkte}\u00a0points in value. That is more than the scatter of a single season allows for.",
  vorjahrTiefer:
    "{stufen, One step, #\u00a0steps} below last year, {punkte}\u00a0points in value. That is more than the scatter of a single season allows for.",
  auftaktVorbei:
    "The {jahr} season is over. It came to {partien, one counted match, #\u00a0counted matches}; a grade needs {noetig}.",
  auftaktVorbeiDoppel:
    "The {jahr} season is over. It came to {partien, one counted doubles match, #\u00a0counted doubles matches}; a grade needs {noetig}.",
  vorjahrOhneNoteKurz: "There is no grade for {jahr} ({partien, one counted match, #\u00a0counted matches}).",
  vorjahrOhneNoteKurzDoppel:
    "There is no grade for {jahr} ({partien, one counted doubles match, #\u00a0counted doubles matches}).",
  vorjahrWertung_besser: "improved your rating in {partien}",
  vorjahrWertung_besser_mehr: "improved your rating more in {partien}",
  vorjahrWertung_besser_weniger: "improved your rating less in {partien}",
  vorjahrWertung_gleich: "barely moved your rating in {partien}",
  vorjahrWertung_schlechter: "worsened your rating in {partien}",
  vorjahrWertung_schlechter_mehr: "worsened your rating more in {partien}",
  vorjahrWertung_schlechter_weniger: "worsened your rating less in {partien}",
  vorjahrOhneEigeneVorbei:
    "There is no grade for {jahr}, and a comparison needs two. Last year it was {note}, range {von} to {bis}.",
  vorjahrNurZaehlbares: "So only what can be counted gets compared.",
  einstiegKampflos: "{partien, One match, #\u00a0matches} ended in a walkover. None was played.",
  formBewegungVorbei: "At the start of the year {anfang}, at the end {ende}.",
  formNurEndeVorbei:
    "That is where it stood at the end of the year. At the start it sat in the neutral band.",
  formNurAnfangVorbei:
    "That is where it stood at the start of the year. At the end it sat in the neutral band.",
};
