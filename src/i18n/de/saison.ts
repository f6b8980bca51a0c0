/**
 * Words a German season report: grade, axes, moments, badges, previous-year comparison. Keys such
 * as achse_, einstieg_, abzeichen_ and abzeichenWert_ share suffixes, so a suffix is renamed
 * across its whole family. Slots with two forms put the singular first, and # marks the number.
 * {partien} is a count in some sentences but a noun in others: with partien_doppel, achseFortPlus
 * reads "Deine Doppel haben…". Doppel variants name the rated opponent or count doubles; Vorbei
 * variants drop the promise of further matches. A missing axis passes its weight to the others
 * instead of counting as zero. The 2,6 of 21 steps is literal text in vorjahrWarumAchsen and
 * vorjahrEineStufe.
 */
export const saison = {
  itnSchlechteste: "Schlechteste ITN",
  itnBeste: "Beste ITN",
  monat1: "Jänner",
  monat2: "Februar",
  monat3: "März",
  monat4: "April",
  monat5: "Mai",
  monat6: "Juni",
  monat7: "Juli",
  monat8: "August",
  monat9: "September",
  monat10: "Oktober",
  monat11: "November",
  monat12: "Dezember",
  achse_siegqualitaet: "Siegqualität",
  achse_kaliber: "Kaliber",
  achse_einsatz: "Einsatz",
  achse_ausbeute: "Ausbeute",
  achse_fortschritt: "Fortschritt",
  einstiegSieg: "Das Beste zuerst: Du hast {gegner} geschlagen, {diff}\u00a0ITN besser gewertet als du.",
  einstiegSiegDoppel:
    "Das Beste zuerst: Du hast {gegner} geschlagen. Gewertet ist davon {gewertet}, {diff}\u00a0ITN besser als du.",
  einstieg_siegqualitaet:
    "Das Beste zuerst: Du hast {roh}\u00a0Partien mehr gewonnen, als deine Wertung gegen genau diese Gegner hergab.",
  einstieg_kaliber:
    "Das Beste zuerst: Du hast gegen ein stärkeres Feld gespielt, im Schnitt {roh}\u00a0ITN besser gewertet als du.",
  einstieg_ausbeute:
    "Das Beste zuerst: Von allen Spielen, die du gespielt hast, gingen {pct}\u00a0Prozent an dich.",
  einstieg_fortschritt: "Das Beste zuerst: Deine {partien} haben deine Wertung um {roh}\u00a0ITN verbessert.",
  einstiegLeer:
    "Für die Saison {jahr} steht keine gewertete Partie. Der Verband zählt nur, was gespielt wurde.",
  notePol: "{hoch} hat die Note nach oben gezogen, {tief} nach unten.",
  noteEng:
    "Keine deiner Achsen sticht heraus. Die Note kommt aus dem Zusammenspiel, nicht aus einer einzelnen Stärke.",
  achseSqPlus:
    "Siegqualität: In {n, einer gewerteten Partie, #\u00a0gewerteten Partien} hast du {roh}\u00a0Siege mehr geholt, als deine Wertung gegen genau diese Gegner hergab.",
  achseSqMinus:
    "Siegqualität: In {n, einer gewerteten Partie, #\u00a0gewerteten Partien} hast du {roh}\u00a0Siege weniger geholt, als deine Wertung gegen genau diese Gegner hergab.",
  achseSqNull:
    "Siegqualität: Über {n, eine gewertete Partie, #\u00a0gewertete Partien} hast du genau so viel geholt, wie deine Wertung gegen diese Gegner hergab.",
  achseKalStark: "Kaliber: Dein Feld war im Schnitt {roh}\u00a0ITN besser gewertet als du.",
  achseKalSchwach: "Kaliber: Dein Feld war im Schnitt {roh}\u00a0ITN schwächer gewertet als du.",
  achseKalGleich: "Kaliber: Dein Feld war im Schnitt genau so stark gewertet wie du selbst.",
  achseAusbeute: "Ausbeute: {gewonnen} von {gesamt} Spielen geholt, also {pct}\u00a0Prozent.",
  achseFortPlus: "Fortschritt: Deine {partien} haben deine Wertung um {roh}\u00a0ITN verbessert.",
  achseFortMinus: "Fortschritt: Deine {partien} haben deine Wertung um {roh}\u00a0ITN verschlechtert.",
  achseFortGleich: "Fortschritt: Deine {partien} haben deine Wertung kaum verändert.",
  partien_einzel: "Einzel",
  partien_doppel: "Doppel",
  achseFehlt:
    "{achse}: Dafür fehlen in dieser Saison die Daten. Das Gewicht ist auf die anderen Achsen verteilt, nicht als Null gewertet.",
  momentBesterSieg: "Bester Sieg: {gegner}, ITN\u00a0{itn}, {ergebnis}.",
  momentBesterSiegDoppel: "Bester Sieg: {gegner}, {ergebnis}. Die ITN\u00a0{itn} ist die von {gewertet}.",
  momentWertvollsterSieg:
    "Der Sieg, dem die Wertung am wenigsten zugetraut hat: Gegen {gegner} gab sie dir {pct}\u00a0Prozent, geworden ist es {ergebnis}.",
  momentWertvollsterSiegDoppel:
    "Der Sieg, dem die Wertung am wenigsten zugetraut hat: Gegen {gegner} gab sie dir {pct}\u00a0Prozent — gerechnet gegen {gewertet} —, geworden ist es {ergebnis}.",
  momentSerieTag: "{n}\u00a0Siege in Folge, alle am {vonTag}.\u00a0{vonMonat}.",
  momentComeback: "Gegen {gegner} hast du den ersten Satz abgegeben und trotzdem gewonnen: {ergebnis}.",
  spannung:
    "Deine stärkste und deine schwächste Achse liegen weit auseinander. So eine Saison liest man nicht an der Note allein ab.",
  disziplinDoppel:
    "Gerechnet sind hier deine Doppel allein. Die Wertungen darin sind amtlich, der Weg dazwischen fehlt: zwischen zwei Doppeln zieht auch dein Einzel an deiner ITN.",
  fenster:
    "Bei {partien, einer Partie, #\u00a0Partien} reicht die Skala von {oben} bis {unten}. Ab {offenAb}\u00a0Partien ist sie offen.",
  gedeckeltOben: "Ohne diesen Deckel stünde hier {roh}. So weit nach oben trägt deine Partienzahl nicht.",
  gedeckeltUnten:
    "So weit nach unten reicht die Skala bei {partien, einer Partie, #\u00a0Partien} nicht. Welche Note darunter stünde, ist mit so wenigen Partien nicht zu belegen.",
  spanne:
    "{note} ist der Punkt, die Spanne reicht von {von} bis {bis}. Der Buchstabe ist die beste Schätzung, nicht die Grenze.",
  duenn:
    "Diese Note steht auf {partien, einer Partie, #\u00a0Partien}. Mit mehr Partien würde sie weniger wackeln.",
  vorjahrStichtag:
    "Zum selben Tag im Vorjahr, dem {stichtagTag}.\u00a0{stichtagMonat}, standen {partien}\u00a0Partien und die Note {note}.",
  vorjahrVoll: "Im ganzen Vorjahr waren es {partien}\u00a0Partien und die Note {note}.",
  vorjahrGleich: "Dieselbe Stufe wie im Vorjahr, {punkte}\u00a0Punkte Unterschied im Wert.",
  vorjahrPartienStichtag:
    "Zum selben Tag im Vorjahr, dem {stichtagTag}.\u00a0{stichtagMonat}, {partien, stand eine Partie, standen #\u00a0Partien}.",
  vorjahrPartien: "Im ganzen Vorjahr {partien, war es eine Partie, waren es #\u00a0Partien}.",
  bezug: "Gemessen am Feld, in dem du spielst, nicht gegen ganz Österreich.",
  abzeichen_bezwinger: "Bezwinger",
  abzeichenWert_bezwinger: "{n}\u00a0Siege gegen besser Gewertete",
  abzeichenWert_bezwinger1: "Ein Sieg gegen einen besser Gewerteten",
  abzeichen_riesentoeter: "Riesentöter",
  abzeichenWert_riesentoeter: "{diff}\u00a0ITN Unterschied gegen {gegner}",
  abzeichen_ueberraschung: "Überraschung",
  abzeichenWert_ueberraschung: "{pct}\u00a0Prozent Siegchance gegen {gegner}",
  abzeichen_serie: "Serie",
  abzeichenWert_serie: "{n}\u00a0Siege in Folge",
  abzeichen_comeback: "Comeback",
  abzeichenWert_comeback: "{n}\u00a0Siege nach verlorenem ersten Satz",
  abzeichen_weitesFeld: "Weites Feld",
  abzeichenWert_weitesFeld: "{n}\u00a0verschiedene Gegner",
  abzeichen_dauerbrenner: "Dauerbrenner",
  abzeichenWert_dauerbrenner: "Partien in {n}\u00a0Monaten",
  abzeichen_vielspieler: "Vielspieler",
  abzeichenWert_vielspieler: "{n}\u00a0Partien",
  abzeichen_aufsteiger: "Aufsteiger",
  abzeichenWert_aufsteiger: "{itn}\u00a0ITN nach vorne",
  abzeichen_mannschaft: "Für die Mannschaft",
  abzeichenWert_mannschaft: "{siege}:{niederlagen} in der Meisterschaft",
  abzeichen_durchmarsch: "Ohne Niederlage durch den Bewerb",
  abzeichenWert_durchmarsch: "{n}\u00a0Siege bei {bewerb}",
  abzeichen_entscheidungen: "Entscheidungen",
  abzeichenWert_entscheidungen: "{geholt} von {n} geholt",
  abzeichen_tiebreaks: "Tiebreaks",
  abzeichenWert_tiebreaks: "{gewonnen} von {n}\u00a0Sätzen gewonnen",
  titel: "So lief deine Saison {jahr}",
  navTitel: "Saisonzeugnis",
  keineDaten: "Für {jahr} führt der Verband keine Partie. Sobald eine gespielt ist, steht hier deine Saison.",
  keineDatenVorbei:
    "Für {jahr} führt der Verband keine Partie. Die Saison ist vorbei, es kommt keine mehr dazu.",
  nichtVerknuepft:
    "Diese Seite rechnet aus deinen Verbandspartien, und noch steht keine da. Verknüpfe dein ÖTV-Konto — oder hol die Partien dort ab, wenn es schon verknüpft ist.",
  zumKonto: "Zum ÖTV-Konto",
  noteLabel: "Saisonnote",
  noteWert: "Wert {wert} von 100",
  spanneKurz: "Spanne {von} bis {bis}",
  skalaOffen: "Die Skala steht dir ganz offen: bei deiner Partienzahl deckelt sie nichts ab.",
  auftaktTitel: "Saison-Auftakt",
  keineNoteTitel: "Keine Note",
  keineNoteVor:
    "Vor {jahr} gibt es keine Note: die Kurve hinter der Siegqualität stimmt für diese Jahre nicht. Gezählt wird trotzdem alles.",
  keineNoteAchsen:
    "Für diese Saison fehlen zu viele Achsen, um eine Note zu tragen. Gezählt wird trotzdem alles.",
  auftaktBalken: "{partien} von {noetig}\u00a0Partien bis zur Note",
  auftaktBalkenDoppel: "{partien} von {noetig}\u00a0Doppeln bis zur Note",
  auftaktErklaerung:
    "Unter {noetig}\u00a0gewerteten Partien wäre jede Note geraten. Alles andere steht trotzdem hier.",
  auftaktErklaerungDoppel:
    "Unter {noetig}\u00a0gewerteten Doppeln wäre jede Note geraten. Alles andere steht trotzdem hier.",
  jahrwahl: "Saison",
  radarTitel: "Die fünf Achsen",
  radarHinweis:
    "Weiter außen heißt mehr. Die Zahl beim Namen geht von 0 bis 100, bei 50 war es genau wie erwartet.",
  vorjahrTitel: "Gegen das Vorjahr",
  vorjahrBisKlein: "Vorjahr bis {tag}.\u00a0{monat}",
  vorjahrVollKlein: "Volles Jahr {jahr}",
  vorjahrNoteKlein: "Vorjahr {note} · Spanne {von} bis {bis}",
  vorjahrKopfZwei: "Du hast {hoch} ({hochDiff}), aber {tief} ({tiefDiff}).",
  vorjahrKopfEins: "Du hast {achse} ({diff}).",
  vorjahrKopfGleich: "Deine Achsen stehen ungefähr dort, wo sie im Vorjahr standen.",
  vorjahrErste: "{jahr} ist deine erste Saison. Ab der nächsten steht hier ein Vergleich.",
  vorjahrVor2019: "Für {jahr} gibt es keine Note, sie beginnt erst mit {abJahr}.",
  vorjahrOhneAchsen: "Für {jahr} fehlen zu viele Achsen, um eine Note zu tragen.",
  vorjahrLuecke: "Für {jahr} führt der Verband keine Partie. Deine letzte Saison davor war {letzte}.",
  vorjahrOhneEigene:
    "Für {jahr} steht noch keine Note, und ein Vergleich braucht zwei. Im Vorjahr war es {note}, Spanne {von} bis {bis}.",
  vorjahrWarumAchsen:
    "Verglichen werden die Achsen, nicht die Buchstaben: von Jahr zu Jahr springt eine Note im Mittel um 2,6 von 21\u00a0Stufen, und das meiste davon ist Zufall.",
  vorjahrAchse_siegqualitaet_plus: "mehr aus deiner Wertung geholt",
  vorjahrAchse_siegqualitaet_minus: "weniger aus deiner Wertung geholt",
  vorjahrAchse_kaliber_plus: "ein stärkeres Feld gehabt",
  vorjahrAchse_kaliber_minus: "ein schwächeres Feld gehabt",
  vorjahrAchse_einsatz_plus: "mehr gespielt",
  vorjahrAchse_einsatz_minus: "weniger gespielt",
  vorjahrAchse_ausbeute_plus: "einen größeren Teil der Spiele gewonnen",
  vorjahrAchse_ausbeute_minus: "einen kleineren Teil der Spiele gewonnen",
  zahlenTitel: "Gezählt, nicht gerechnet",
  zahl_partien: "Partien",
  zahl_bilanz: "Bilanz",
  zahl_wertungAnfang: "Wertung am Jahresanfang",
  zahl_wertungEnde: "Wertung zuletzt",
  zahl_besterSieg: "Bester Sieg",
  zahl_bewerbe: "Bewerbe",
  zahl_gegner: "Gegner",
  momenteTitel: "Momente",
  auszeichnungenTitel: "Auszeichnungen",
  berichtTitel: "Der Bericht",
  berichtMehr: "Ganzen Bericht lesen",
  berichtWeniger: "Kurzfassung",
  chronikTitel: "Monat für Monat",
  chronikZeile: "{siege} von {partien}",
  chronikErwartet: "erwartbar {erwartet}",
  chronikErwartetTeil: "erwartbar {erwartet} aus {gewertet}\u00a0gewerteten",
  bilanzTitel: "Bilanz",
  kontoTitel: "Erwartung gegen Ergebnis",
  kontoZeile: "Erwartet {erwartet}\u00a0Siege — geholt {siege}",
  kontoUeber:
    "Du hast über Wert gespielt — gemessen an den Wertungen deiner {n, einen bewertbaren Partie, #\u00a0bewertbaren Partien}.",
  kontoUnter:
    "Du bist unter der Erwartung geblieben — gemessen an den Wertungen deiner {n, einen bewertbaren Partie, #\u00a0bewertbaren Partien}.",
  kontoGenau:
    "Fast auf den Punkt das, was die Wertungen erwarten ließen ({n, eine bewertbare Partie, #\u00a0bewertbare Partien}).",
  formTitel: "Deine Form, in Wertungspunkten",
  formBewegung: "Zum Jahreswechsel {anfang}, jetzt {ende}.",
  formNurEnde: "Zum Jahreswechsel lag deine Form im neutralen Band — es gab nichts zu zeigen.",
  formNurAnfang: "So stand sie zum Jahreswechsel. Aktuell liegt sie im neutralen Band.",
  formHinweis:
    "Ein Plus heißt: du spielst besser, als deine Wertung sagt. Die Form geht in die Note NICHT ein — sie steht daneben, nicht darin.",
  wertungTitel: "Deine Wertung in dieser Saison",
  wertungBeide: "Die Wertung ist eine: in sie zahlen Einzel und Doppel ein.",
  nurEinzelSektionen:
    "Form, Erwartungskonto und die Saison in Zahlen rechnen nur mit Einzeln — im Doppel stehen sie deshalb nicht hier.",
  teilen: "Zeugnis teilen",
  teilkarteKopf: "Saisonzeugnis {jahr}",
  teilkarteNote: "Note {note} · Spanne {von} bis {bis}",
  teilkarteBilanz: "{siege}–{niederlagen}",
  bezugIch: "{disziplin} · Gemessen am Feld, in dem ich spiele.",
  dezimaltrenner: ",",
  einstieg_einsatz:
    "Das Beste zuerst: {partien, eine Partie, #\u00a0Partien} an {spieltage, einem Spieltag, #\u00a0Spieltagen}. Du warst da.",
  einstiegMonat:
    "Dein bester Monat war der {monat}: {siege, ein Sieg, #\u00a0Siege} aus {partien}\u00a0Partien.",
  einstiegAntritt:
    "{partien, Eine Partie, #\u00a0Partien}, verteilt auf {monate, einen Monat, #\u00a0Monate}. Du warst auf dem Platz, und da fängt alles an.",
  einstiegDabei:
    "{partien, Eine Partie, #\u00a0Partien}, verteilt auf {monate, einen Monat, #\u00a0Monate}. Du warst auf dem Platz.",
  achseEinsatz:
    "Einsatz: {partien, eine Partie, #\u00a0Partien} an {spieltage, einem Spieltag, #\u00a0Spieltagen}, in {bewerbe, einem Bewerb, #\u00a0Bewerben}, gegen {gegner, einen Gegner, #\u00a0verschiedene Gegner}, verteilt auf {monate, einen Monat, #\u00a0Monate}.",
  momentMonat:
    "Dein bester Monat war der {monat}: {siege, ein Sieg, #\u00a0Siege} aus {partien}\u00a0Partien.",
  momentSerie:
    "{n}\u00a0Siege in Folge an {tage, einem Spieltag, #\u00a0Spieltagen}, vom {vonTag}.\u00a0{vonMonat} bis zum {bisTag}.\u00a0{bisMonat}.",
  auftakt:
    "Noch {fehlend, eine Partie, #\u00a0Partien} bis zur Note. Ab {noetig}\u00a0gewerteten Partien der Saison steht sie.",
  auftaktDoppel:
    "Noch {fehlend, ein Doppel, #\u00a0Doppel} bis zur Note. Ab {noetig}\u00a0gewerteten Doppeln der Saison steht sie.",
  vorjahrNah:
    "{stufen, Das ist eine Stufe, Das sind #\u00a0Stufen} Unterschied, im Wert {punkte}\u00a0Punkte. Das liegt im Bereich dessen, was der Unterschied zweier Saisonwerte ohnehin streut.",
  vorjahrEineStufe:
    "{stufen, Eine Stufe, #\u00a0Stufen} Unterschied, im Wert {punkte}\u00a0Punkte. Eine einzelne Stufe ist wenig: von Jahr zu Jahr springt eine Note im Mittel um 2,6 von 21\u00a0Stufen.",
  vorjahrHoeher:
    "{stufen, Eine Stufe, #\u00a0Stufen} über dem Vorjahr, im Wert {punkte}\u00a0Punkte. Das ist mehr, als die Streuung einer einzelnen Saison hergibt.",
  vorjahrTiefer:
    "{stufen, Eine Stufe, #\u00a0Stufen} unter dem Vorjahr, im Wert {punkte}\u00a0Punkte. Das ist mehr, als die Streuung einer einzelnen Saison hergibt.",
  auftaktVorbei:
    "Die Saison {jahr} ist vorbei. Es blieb bei {partien, einer gewerteten Partie, #\u00a0gewerteten Partien}; für eine Note braucht es {noetig}.",
  auftaktVorbeiDoppel:
    "Die Saison {jahr} ist vorbei. Es blieb bei {partien, einem gewerteten Doppel, #\u00a0gewerteten Doppeln}; für eine Note braucht es {noetig}.",
  vorjahrOhneNoteKurz:
    "Für {jahr} gibt es keine Note ({partien, eine gewertete Partie, #\u00a0gewertete Partien}).",
  vorjahrOhneNoteKurzDoppel:
    "Für {jahr} gibt es keine Note ({partien, ein gewertetes Doppel, #\u00a0gewertete Doppel}).",
  vorjahrWertung_besser: "im {partien} deine Wertung verbessert",
  vorjahrWertung_besser_mehr: "im {partien} deine Wertung stärker verbessert",
  vorjahrWertung_besser_weniger: "im {partien} deine Wertung weniger verbessert",
  vorjahrWertung_gleich: "im {partien} deine Wertung kaum verändert",
  vorjahrWertung_schlechter: "im {partien} deine Wertung verschlechtert",
  vorjahrWertung_schlechter_mehr: "im {partien} deine Wertung stärker verschlechtert",
  vorjahrWertung_schlechter_weniger: "im {partien} deine Wertung weniger verschlechtert",
  vorjahrOhneEigeneVorbei:
    "Für {jahr} gibt es keine Note, und ein Vergleich braucht zwei. Im Vorjahr war es {note}, Spanne {von} bis {bis}.",
  vorjahrNurZaehlbares: "Verglichen wird deshalb nur, was sich zählen lässt.",
  einstiegKampflos: "{partien, Eine Partie endete, #\u00a0Partien endeten} kampflos. Gespielt wurde keine.",
  formBewegungVorbei: "Am Anfang des Jahres {anfang}, am Ende {ende}.",
  formNurEndeVorbei: "So stand sie am Ende des Jahres. Am Anfang lag sie im neutralen Band.",
  formNurAnfangVorbei: "So stand sie am Anfang des Jahres. Am Ende lag sie im neutralen Band.",
};
