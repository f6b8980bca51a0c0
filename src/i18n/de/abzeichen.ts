/**
 * Supplies names, explanations and criteria for the badges, paired by suffix: erklaerung_x tells
 * the player what they did, kriterium_x states the rule. Thresholds stay in placeholders, so
 * rewording a rule must keep them. Bezwinger, Riesentöter and Überraschung are steps of one family
 * where only the highest shows, so their three criteria quote the same {diff}, {riese} and {pct}
 * and have to agree. Partnerkreis and Eingespielt also exclude each other. Unplayed matches differ
 * by badge: they neither extend nor break a Serie or Durchmarsch, yet count towards Vielspieler.
 * Lauf spans seasons, hence its career source.
 */
export const abzeichen = {
  regalTitel: "Abzeichen",
  blitzstart: "Blitzstart",
  fuehrungGehalten: "Führung gehalten",
  favoritenrolle: "Favoritenrolle",
  langstrecke: "Langstrecke",
  doppelspezialist: "Doppelspezialist",
  partnerkreis: "Partnerkreis",
  eingespielt: "Eingespielt",
  titeltraeger: "Titelträger",
  weitgereist: "Weit gereist",
  lauf: "Lauf",
  laufHinweis: "Aus der Formkurve der letzten fünf Jahre — weiter reicht sie nicht zurück.",
  detailTitel: "Abzeichen",
  verdientZeile: "Verdient",
  offenZeile: "Noch offen",
  quelleSaison: "Saisonzeugnis {jahr}",
  quelleGlta: "GLTA-Tour {jahr}",
  quelleKarriere: "Karriere",
  soBekommst: "So bekommst du es",
  standZeile: "Dein Stand: {wert}",
  erklaerung_bezwinger:
    "Du hast in dieser Saison jemanden geschlagen, der vor der Partie besser gewertet war als du.",
  kriterium_bezwinger:
    "Mindestens ein gespielter Sieg gegen einen Gegner, der vor der Partie besser gewertet war als du. Die Familie hat drei Stufen, gezeigt wird nur die höchste: Bezwinger ab einem Unterschied über {diff}\u00a0ITN, Riesentöter ab {riese}\u00a0ITN, Überraschung bei höchstens {pct}\u00a0Prozent Siegchance.",
  erklaerung_riesentoeter:
    "Dein größter Sieg der Saison ging gegen jemanden, der deutlich besser gewertet war als du.",
  kriterium_riesentoeter:
    "Ein Sieg gegen einen Gegner, der vor der Partie mindestens {riese}\u00a0ITN besser gewertet war als du. Riesentöter ist die mittlere Stufe der Bezwinger-Familie (ab {diff}\u00a0ITN Unterschied); gab dir die Wertung bei einem Sieg höchstens {pct}\u00a0Prozent, heißt es stattdessen Überraschung.",
  erklaerung_ueberraschung: "Du hast eine Partie gewonnen, die dir die Wertung vorher kaum zugetraut hat.",
  kriterium_ueberraschung:
    "Ein Sieg, bei dem dir die Wertung vorher höchstens {pct}\u00a0Prozent Siegchance gab. Das ist die höchste Stufe der Bezwinger-Familie (Bezwinger ab {diff}\u00a0ITN Unterschied, Riesentöter ab {riese}\u00a0ITN) — sie löst die beiden anderen ab.",
  erklaerung_serie: "Du hast in dieser Saison mehrere gewertete Partien hintereinander gewonnen.",
  kriterium_serie:
    "Mindestens {n}\u00a0gewertete Siege in Folge. Gezählt wird in Spieltagen: ein Tag mit einer gewerteten Niederlage beendet die Serie, kampflose und gestrichene Partien zählen weder als Sieg noch als Bruch.",
  erklaerung_comeback: "Du hast Partien gedreht, in denen du den ersten Satz verloren hattest.",
  kriterium_comeback:
    "Mindestens {n}\u00a0Siege nach verlorenem ersten Satz, jeweils in Partien über mindestens zwei Sätze.",
  erklaerung_weitesFeld: "Du hast in dieser Saison gegen viele verschiedene Leute gespielt.",
  kriterium_weitesFeld:
    "Mindestens {n}\u00a0verschiedene Gegner im Jahr — im Doppel zählen beide Gegenspieler.",
  erklaerung_dauerbrenner: "Du warst über das Jahr verteilt auf dem Platz, nicht nur in einer Turnierwoche.",
  kriterium_dauerbrenner: "Gewertete Partien in mindestens {n}\u00a0verschiedenen Monaten des Jahres.",
  erklaerung_vielspieler: "Du hast in dieser Saison besonders viele Partien gespielt.",
  kriterium_vielspieler:
    "Mindestens {n}\u00a0Partien im Jahr — kampflose und gestrichene zählen hier mit, der Bewerb wurde beschickt.",
  erklaerung_aufsteiger: "Deine Wertung hat sich über die Saison spürbar verbessert.",
  kriterium_aufsteiger:
    "Deine ITN hat sich über die Partien der Saison um mindestens {itn} verbessert. Gerechnet wird aus den Wertungsänderungen der gewerteten Partien; Streichresultate und Umstufungen am grünen Tisch fließen nicht ein.",
  erklaerung_mannschaft: "Du hast für deine Mannschaft gespielt und dabei mehr gewonnen als verloren.",
  kriterium_mannschaft:
    "Mindestens {n}\u00a0Partien in Mannschaftsbewerben (Liga, Meisterschaft, Teamcup) und in diesen Partien mehr Siege als Niederlagen. Die Zahl daneben ist die Bilanz.",
  erklaerung_durchmarsch: "Du bist durch ein Turnier gegangen, ohne eine Partie zu verlieren.",
  kriterium_durchmarsch:
    "Mindestens {siege}\u00a0gespielte Siege ohne eine einzige Niederlage in einem Bewerb, der höchstens {tage}\u00a0Tage umspannt. Mannschaftsbewerbe zählen nicht; ein kampfloser Sieg zählt nicht mit, bricht den Lauf aber auch nicht.",
  erklaerung_entscheidungen: "Wenn es im letzten Satz eng wurde, ging es meist an dich.",
  kriterium_entscheidungen:
    "Mindestens {min}\u00a0Partien, die im letzten Satz gefallen sind (drei oder mehr Sätze, am Ende genau ein Satz Unterschied) — und davon mindestens {ueberhang}\u00a0mehr geholt als abgegeben.",
  erklaerung_tiebreaks: "Deine Tiebreaks hast du in dieser Saison überwiegend gewonnen.",
  kriterium_tiebreaks:
    "Mindestens {min}\u00a0Sätze, die im Tiebreak gefallen sind (7:6 oder 6:7), und davon mindestens {pct}\u00a0Prozent gewonnen.",
  erklaerung_blitzstart: "Deine Auftaktpartien bei Turnieren hast du meist gewonnen.",
  kriterium_blitzstart:
    "Gezählt wird nur Einzel und nur die erste Partie je Turnier. Mindestens {min}\u00a0Turniere im Jahr, und in diesen Auftaktpartien mindestens {ueberhang}\u00a0Siege mehr als Niederlagen.",
  erklaerung_fuehrungGehalten:
    "Wenn du den ersten Satz gewonnen hast, hast du die Partie fast immer nach Hause gebracht.",
  kriterium_fuehrungGehalten:
    "Mindestens {min}\u00a0Einzel im Jahr, in denen du den ersten Satz gewonnen hast — und davon mindestens {pct}\u00a0Prozent auch gewonnen.",
  erklaerung_favoritenrolle: "Als klarer Favorit hast du fast nie gepatzt.",
  kriterium_favoritenrolle:
    "Mindestens {min}\u00a0Einzel im Jahr, in denen dir die Wertung vorher mindestens {p}\u00a0Prozent Siegchance gab — und davon mindestens {pct}\u00a0Prozent gewonnen.",
  erklaerung_langstrecke: "Du hast in diesem Jahr viele Partien über die volle Distanz gespielt.",
  kriterium_langstrecke:
    "Mindestens {min}\u00a0Partien über drei oder mehr Sätze im Jahr — Einzel und Doppel, gewonnen wie verloren.",
  erklaerung_doppelspezialist: "Im Doppel läuft es bei dir besonders gut.",
  kriterium_doppelspezialist:
    "Mindestens {min}\u00a0Doppel im Jahr und davon mindestens {pct}\u00a0Prozent gewonnen.",
  erklaerung_partnerkreis: "Du spielst Doppel mit vielen verschiedenen Partnern.",
  kriterium_partnerkreis:
    'Doppel mit mindestens {min}\u00a0verschiedenen Partnern im Jahr — und ohne festen Stammpartner, sonst gilt „Eingespielt".',
  erklaerung_eingespielt:
    "Du hast einen festen Doppelpartner, mit dem du den Großteil deiner Doppel spielst.",
  kriterium_eingespielt:
    "Mindestens {min}\u00a0Doppel mit demselben Partner im Jahr, und das sind mindestens {pct}\u00a0Prozent aller deiner Doppel.",
  erklaerung_titeltraeger: "Du hast auf der GLTA-Tour ein Turnier gewonnen.",
  kriterium_titeltraeger: "Mindestens {min}\u00a0Titel auf der GLTA-Tour im Jahr — Einzel oder Doppel.",
  erklaerung_weitgereist: "Deine Tour hat dich in mehrere Länder geführt.",
  kriterium_weitgereist: "Turniere in mindestens {min}\u00a0verschiedenen Ländern im Jahr.",
  erklaerung_lauf: "Deine Formkurve war irgendwann so hoch, dass die App von Topform spricht.",
  kriterium_lauf:
    'Deine Formkurve stand mindestens {min}\u00a0Wertungspunkte über deiner Wertung — das Band, ab dem sie „Topform" heißt. Sie läuft über Saisongrenzen hinweg, deshalb zählt das Abzeichen für die Karriere.',
};
