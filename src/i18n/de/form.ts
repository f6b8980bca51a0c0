/**
 * Words the form display and its explanation. Keys ending in You address the player, those in Them
 * describe someone else, so a change of meaning belongs in both. Form is the sum of a lasting gap
 * to the rating and a recent part in which a match half a year old weighs half. The plain honest
 * texts suit parts pointing the same way, say 0.3 plus 0.1 giving 0.4; the Opposed ones suit 0.3
 * against 0.1, leaving 0.2. Too few matches and no data are worded apart, because missing data
 * says nothing about the player's tennis.
 */
export const form = {
  title: "Form",
  tooFew: "Zu wenige Partien für eine Formangabe",
  tooFewBody:
    "Für eine Formangabe braucht es mindestens {n}\u00a0verwertbare Einzelpartien. Bis dahin rechnen wir mit Form null, und nur die Wertung zählt, auch beim dauerhaften Teil. Die Form der Gegenseite zählt trotzdem: Topform dort (ein Vorsprung von {v}\u00a0Wertungspunkten) senkt die Siegchance bei gleicher Wertung von 50 auf {p} von\u00a0100. Lieber keine Zahl als eine erfundene.",
  unknownYou: "Zu deinen Partien liegt uns nichts vor",
  unknownThem: "Zu diesen Partien liegt uns nichts vor",
  unknownYouBody:
    "Deine Verbandspartien kennen wir noch nicht. Verknüpfe dein ÖTV-Konto, dann kommen sie täglich, und daraus ergibt sich deine Form. Bis dahin heißt das nur, dass uns Daten fehlen. Über dein Tennis sagt es nichts.",
  unknownThemBody:
    "Die Verbandspartien dieser Person kennen wir noch nicht. Der Verband gibt sie erst heraus, wenn jemand sie abruft, und das geschieht, sobald du die Chancen berechnest. Bis dahin heißt das nur, dass uns Daten fehlen. Über die Person sagt es nichts.",
  aheadYou: "Du spielst gerade um {v} Wertungspunkte besser, als deine Wertung erwarten lässt.",
  aheadThem: "Spielt gerade um {v} Wertungspunkte besser, als die Wertung erwarten lässt.",
  behindYou: "Du spielst gerade um {v} Wertungspunkte schwächer, als deine Wertung erwarten lässt.",
  behindThem: "Spielt gerade um {v} Wertungspunkte schwächer, als die Wertung erwarten lässt.",
  inlineYou: "Du spielst so, wie es deine Wertung erwarten lässt.",
  inlineThem: "Spielt so, wie es die Wertung erwarten lässt.",
  shiftBetter: "{v} besser als die Wertung",
  shiftWorse: "{v} schwächer als die Wertung",
  playsLikeLabel: "spielt wie",
  playsLike: "wie {v}",
  playsLikeCard: "spielt wie {v}",
  playsLikeShort: "wie {v}",
  basis: "beruht auf {n}\u00a0Einzelpartien seit {von}, jüngste vom {bis}",
  reliable: "nach Alter gewichtet zählt das wie {n}\u00a0frische Partien",
  thin: "nach Alter gewichtet zählt das wie {n}\u00a0frische Partien — mit Vorsicht lesen",
  lastingUpYou: "Das hält schon länger an: deine Wertung hinkt hinterher.",
  lastingUpThem: "Das hält schon länger an: die Wertung hinkt hinterher.",
  lastingDownYou: "Das hält schon länger an: deine Wertung steht zu gut da.",
  lastingDownThem: "Das hält schon länger an: die Wertung steht zu gut da.",
  recent: "Das kommt vor allem aus den letzten Wochen.",
  band: {
    topform: "in Topform",
    aufwind: "gut in Form",
    neutral: "im Rahmen der Wertung",
    abwaerts: "unter Form",
    formtief: "im Formtief",
  },
  explain: {
    ratingYou:
      "Deine Wertung zeigt, wie stark du in den letzten Jahren im Schnitt warst. Sie ändert sich langsam. Die Form zeigt, wie du zuletzt gespielt hast, gemessen an genau dieser Zahl. Dabei zählt nicht, ob du gewonnen hast, sondern wie deutlich: welchen Anteil der Spiele (Games) du geholt hast.",
    ratingThem:
      "Die Wertung zeigt, wie stark jemand in den letzten Jahren im Schnitt war. Sie ändert sich langsam. Die Form zeigt, wie jemand zuletzt gespielt hat, gemessen an genau dieser Zahl. Dabei zählt nicht der Sieg, sondern wie deutlich er war: der Anteil der gewonnenen Spiele (Games).",
    playsLikeTitle: "Was das in Wertungspunkten heißt",
    playsLikeYou:
      "Die Form rechnen wir in eigenen Punkten; einer ist {je}\u00a0Wertungspunkte wert. Dein Abstand zur Wertung beträgt damit {a}\u00a0Wertungspunkte. Deine Wertung {r}, um diesen Abstand verschoben, ist genau die Zahl, die oben als deine Form steht.",
    playsLikeThem:
      "Die Form rechnen wir in eigenen Punkten; einer ist {je}\u00a0Wertungspunkte wert. Der Abstand zur Wertung beträgt damit {a}\u00a0Wertungspunkte. Die Wertung {r}, um diesen Abstand verschoben, ist genau die Zahl, die oben als Form steht.",
    playsLikeNotRatingYou:
      "Das ist keine zweite Wertung: Offiziell gilt weiterhin {r}, in jedem Eintrag, jeder Statistik und jeder Rangliste. Es ist auch keine Prognose, sondern zeigt, wie stark du heute spielst.",
    playsLikeNotRatingThem:
      "Das ist keine zweite Wertung: Offiziell gilt weiterhin {r}, in jedem Eintrag, jeder Statistik und jeder Rangliste. Es ist auch keine Prognose, sondern zeigt die Spielstärke von heute.",
    playsLikeScale:
      "Ab einem Abstand von {span} Wertungspunkten steht hier „{wAufwind}“, ab {top} „{wTop}“. Eine Obergrenze gibt es nicht.",
    howTitle: "So wird gerechnet",
    how1: "Vor jeder Partie rechnen wir aus, welcher Anteil der Spiele zu erwarten ist. Mit {a} gegen {b} sind das {p} von\u00a0100. Wer dann {sieg} gewinnt, holt {ps}, also {q} mehr als erwartet: Das verbessert die Form. Gegen {c} sind {r} zu erwarten. Wer dann {niederlage} verliert, holt nur {pn}, also {u} weniger: Das kostet Form. Ein knapper Sieg gegen klar Schwächere bringt fast nichts, und 6:0 6:0 zählt mehr als 7:6 7:6.",
    how2: "Die Form ist der Mittelwert über alle Einzelpartien. Die jüngsten zählen am meisten; eine Partie, die ein halbes Jahr zurückliegt, zählt halb so viel wie eine von gestern. Doppel, kampflose Partien und Aufgaben zählen nicht.",
    how3: "Das ist der jüngste Teil. Der zweite kommt aus dem ganzen Verlauf: der dauerhafte Abstand zur Wertung. Jeder ganze Wertungspunkt davon zählt mit {st}\u00a0Wertungspunkten, genauso viel wie bei der Siegchance. Beide Teile zusammen ergeben die Form.",
    driversTitle: "Diese Partien treiben den Wert gerade",
    driverWin: "Sieg gegen {name} ({itn})",
    driverLoss: "Niederlage gegen {name} ({itn})",
    driverMeta: "{g} von 100 Spielen, erwartet {p} · zählt zu {w}\u00a0%",
    driverUnknown: "unbekannt",
    driversHint:
      "Rechts steht, was jede Partie zum Wert beiträgt: gewonnene minus erwartete Spiele je hundert, mal Gewicht der Partie, geteilt durch das Gewicht aller Partien (hier {neff}), umgerechnet in Wertungspunkte. Alle Partien zusammen ergeben den jüngsten Teil der Form.",
    effectTitle: "Was der Wert bewirkt",
    effect:
      "Zwischen zwei gleich bewerteten Spielern verschiebt ein Formvorsprung von {wAufwind} Wertungspunkten die Siegchance von 50 auf {pAufwind}, ein Vorsprung von {wTop} auf {pTop}.",
    effectNoCap:
      "Eine Obergrenze gibt es nicht: Ein Vorsprung von {wUeber}\u00a0Wertungspunkten, also mehr als Topform, hebt die Siegchance auf {pUeber}. Ein Formvorsprung gleicht einen ebenso großen Rückstand in der Wertung genau aus.",
    effectExample:
      "Zwischen {a} und {b} liegen {abstand}\u00a0Wertungspunkte, und nur ein ebenso großer Formvorsprung würde das ausgleichen. So groß ist ein Formvorsprung praktisch nie: Topform beginnt bei {top}.",
    emptyTitle: "Warum manchmal nichts dasteht",
    empty:
      "Solange der Abstand unter {v} Wertungspunkten bleibt, steht nur „im Rahmen der Wertung“ da und keine Zahl. In der Siegchance zählt der Wert trotzdem.",
    exactNote:
      "Wir ziehen nichts ab und begrenzen nichts: Die Siegchance rechnet genau mit der Zahl, die du als Form siehst. Unter {n}\u00a0verwertbaren Einzelpartien gibt es keine Zahl.",
    honestTitle: "Woraus die Zahl besteht",
    honestYou:
      "Der Abstand von {v} hat zwei Teile: {d} sind von Dauer, über deinen ganzen Verlauf gerechnet, {j} kommen aus den letzten Monaten. Zusammen ergeben sie genau die Zahl oben. Wir zeigen sie getrennt, weil fast die Hälfte von dem, was man Form nennt, eine Wertung ist, die hinterherhinkt.",
    honestThem:
      "Der Abstand von {v} hat zwei Teile: {d} sind von Dauer, über den ganzen Verlauf gerechnet, {j} kommen aus den letzten Monaten. Zusammen ergeben sie genau die Zahl oben. Wir zeigen sie getrennt, weil fast die Hälfte von dem, was man Form nennt, eine Wertung ist, die hinterherhinkt.",
    honestOpposedYou:
      "Der Abstand von {v} hat zwei Teile, die einander entgegenwirken: Über deinen ganzen Verlauf spielst du {d}\u00a0Wertungspunkte {dr} als deine Wertung, die letzten Monate ziehen um {j} in die andere Richtung. Die Zahl oben ist ihre Differenz, nicht ihre Summe.",
    honestOpposedThem:
      "Der Abstand von {v} hat zwei Teile, die einander entgegenwirken: Über den ganzen Verlauf ist das Spiel {d}\u00a0Wertungspunkte {dr} als die Wertung, die letzten Monate ziehen um {j} in die andere Richtung. Die Zahl oben ist ihre Differenz, nicht ihre Summe.",
    partBetter: "besser",
    partWorse: "schwächer",
    splitOpposed:
      "Die beiden Teile zeigen gerade gegeneinander: das Dauerhafte sagt das eine, die letzten Monate sagen das andere. Das ist kein Fehler, sondern die eigentliche Auskunft.",
    curveTitle: "Verlauf",
    curveHintItn: "als „spielt wie“ nach jeder Partie",
    curveHint: "Abstand zur Wertung nach jeder Partie",
  },
};
