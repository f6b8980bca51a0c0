export const form = {
  title: "Form",
  tooFew: "Zu wenige Partien für eine Formangabe",
  tooFewBody:
    "Eine Form braucht mindestens {n}\u00a0verwertbare Einzelpartien. Bis dahin zählt sie hier als null, und die Wertung entscheidet allein, auch beim dauerhaften Teil. Auf der Gegenseite zählt die Form trotzdem: Topform dort (ein Vorsprung von {v} Wertungspunkten) senkt die Siegchance bei gleicher Wertung von 50 auf {p} von 100. Eine erfundene Zahl wäre schlechter als keine.",
  unknownYou: "Zu deinen Partien liegt uns nichts vor",
  unknownThem: "Zu seinen Partien liegt uns nichts vor",
  unknownYouBody:
    "Deine Verbandspartien sind hier noch nicht bekannt. Verknüpfe dein ÖTV-Konto, dann kommen sie täglich, und die Form ergibt sich daraus. Bis dahin sagt dieser Text etwas über die Daten, nicht über dich.",
  unknownThemBody:
    "Die Verbandspartien dieses Spielers sind hier noch nicht bekannt. Der Verband gibt sie erst heraus, wenn sie für ihn abgerufen werden, und das geschieht, sobald Chancen berechnet werden. Bis dahin sagt dieser Text etwas über die Daten, nicht über den Spieler.",
  aheadYou: "Du spielst gerade um {v} Wertungspunkte besser, als deine Wertung erwarten lässt.",
  aheadThem: "Spielt gerade um {v} Wertungspunkte besser, als seine Wertung erwarten lässt.",
  behindYou: "Du spielst gerade um {v} Wertungspunkte schwächer, als deine Wertung erwarten lässt.",
  behindThem: "Spielt gerade um {v} Wertungspunkte schwächer, als seine Wertung erwarten lässt.",
  inlineYou: "Du spielst so, wie es deine Wertung erwarten lässt.",
  inlineThem: "Spielt so, wie es seine Wertung erwarten lässt.",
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
  lastingUpThem: "Das hält schon länger an: seine Wertung hinkt hinterher.",
  lastingDownYou: "Das hält schon länger an: deine Wertung steht zu gut da.",
  lastingDownThem: "Das hält schon länger an: seine Wertung steht zu gut da.",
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
      "Deine Wertung sagt, wie stark du im Schnitt der letzten Jahre warst, und sie bewegt sich langsam. Die Form sagt, wie du zuletzt gespielt hast, gemessen an genau dieser Zahl: nicht, ob du gewonnen hast, sondern wie deutlich, am Anteil der Spiele.",
    ratingThem:
      "Die Wertung sagt, wie stark ein Spieler im Schnitt der letzten Jahre war, und sie bewegt sich langsam. Die Form sagt, wie er zuletzt gespielt hat, gemessen an genau dieser Zahl: nicht, ob er gewonnen hat, sondern wie deutlich, am Anteil der Spiele.",
    playsLikeTitle: "Was das in Wertungspunkten heisst",
    playsLikeYou:
      "Die Form wird in eigenen Punkten gerechnet; einer davon ist {je} Wertungspunkte wert. Umgerechnet ist dein Abstand {a} Wertungspunkte. Deine Wertung {r}, um diesen Abstand verschoben, ist genau die Zahl, die als deine Form dasteht.",
    playsLikeThem:
      "Die Form wird in eigenen Punkten gerechnet; einer davon ist {je} Wertungspunkte wert. Umgerechnet ist der Abstand {a} Wertungspunkte. Die Wertung {r}, um diesen Abstand verschoben, ist genau die Zahl, die als Form dasteht.",
    playsLikeNotRatingYou:
      "Das ist keine zweite Wertung: Offiziell steht weiterhin {r}, in jedem Eintrag, jeder Statistik und jeder Rangliste. Es ist auch keine Prognose. Es sagt, wie stark du heute spielst.",
    playsLikeNotRatingThem:
      "Das ist keine zweite Wertung: Offiziell steht weiterhin {r}, in jedem Eintrag, jeder Statistik und jeder Rangliste. Es ist auch keine Prognose. Es sagt, wie stark der Spieler heute spielt.",
    playsLikeScale:
      "Ab einem Abstand von {span} Wertungspunkten steht hier „{wAufwind}“, ab {top} „{wTop}“. Eine Obergrenze gibt es nicht.",
    howTitle: "So wird gerechnet",
    how1: "Vor jeder Partie steht fest, welcher Anteil der Spiele zu erwarten ist. Mit {a} gegen {b} sind es {p} von 100. Wer dann {sieg} gewinnt, kommt auf {ps}, also {q} über der Erwartung, und das wird gutgeschrieben. Gegen {c} sind es {r}. Wer dann {niederlage} verliert, kommt auf {pn}, also {u} darunter, und das kostet. Ein knapper Sieg gegen einen klar Schwächeren bringt fast nichts, und 6:0 6:0 zählt mehr als 7:6 7:6.",
    how2: "Die Form ist der Mittelwert über alle Einzelpartien. Die jüngsten zählen am meisten; eine Partie, die ein halbes Jahr zurückliegt, zählt halb so viel wie eine von gestern. Doppel, kampflose Partien und Aufgaben zählen nicht.",
    how3: "Das ist der jüngste Teil. Der zweite kommt aus dem ganzen Verlauf: der dauerhafte Abstand eines Spielers von seiner Wertung. Ein ganzer Wertungspunkt Abweichung schlägt mit {st} Wertungspunkten durch, genauso stark wie bei der Siegchance. Beide Teile zusammen ergeben die Form.",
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
      "Eine Obergrenze gibt es nicht: Ein Vorsprung von {wUeber} Wertungspunkten, also mehr als Topform, macht daraus {pUeber}. Ein Formvorsprung gleicht einen ebenso großen Rückstand in der Wertung genau aus.",
    effectExample:
      "Zwischen {a} und {b} liegen {abstand} Wertungspunkte, und nur ein ebenso großer Formvorsprung würde das ausgleichen. So weit liegen Spieler praktisch nie auseinander: Topform beginnt bei {top}.",
    emptyTitle: "Warum manchmal nichts dasteht",
    empty:
      "Solange der Abstand unter {v} Wertungspunkten bleibt, steht nur „im Rahmen der Wertung“ da und keine Zahl. In der Siegchance zählt der Wert trotzdem.",
    exactNote:
      "Es wird nichts abgezogen und nichts gekappt: Die Zahl auf der Kachel ist genau die, mit der die Siegchance rechnet. Unter {n}\u00a0verwertbaren Einzelpartien steht keine Zahl.",
    honestTitle: "Woraus die Zahl besteht",
    honestYou:
      "Der Abstand von {v} besteht aus zwei Teilen, die getrennt gerechnet werden: {d} sind dauerhaft, über deinen ganzen Verlauf, und {j} kommen aus den letzten Monaten. Zusammen ergeben sie genau die Zahl oben. Sie stehen getrennt da, weil fast die Hälfte von dem, was man Form nennt, eine Wertung ist, die hinterherhinkt.",
    honestThem:
      "Der Abstand von {v} besteht aus zwei Teilen, die getrennt gerechnet werden: {d} sind dauerhaft, über den ganzen Verlauf, und {j} kommen aus den letzten Monaten. Zusammen ergeben sie genau die Zahl oben. Sie stehen getrennt da, weil fast die Hälfte von dem, was man Form nennt, eine Wertung ist, die hinterherhinkt.",
    honestOpposedYou:
      "Der Abstand von {v} besteht aus zwei Teilen, die gegeneinander zeigen: Über deinen ganzen Verlauf stehst du {d} Wertungspunkte {dr} da als deine Wertung, die letzten Monate bringen {j} in die andere Richtung. Die Zahl oben ist ihre Differenz, nicht ihre Summe.",
    honestOpposedThem:
      "Der Abstand von {v} besteht aus zwei Teilen, die gegeneinander zeigen: Über den ganzen Verlauf steht der Spieler {d} Wertungspunkte {dr} da als seine Wertung, die letzten Monate bringen {j} in die andere Richtung. Die Zahl oben ist ihre Differenz, nicht ihre Summe.",
    partBetter: "besser",
    partWorse: "schwächer",
    splitOpposed:
      "Die beiden Teile zeigen gerade gegeneinander: das Dauerhafte sagt das eine, die letzten Monate sagen das andere. Das ist kein Fehler, sondern die eigentliche Auskunft.",
    curveTitle: "Verlauf",
    curveHintItn: "als „spielt wie“ nach jeder Partie",
    curveHint: "Abstand zur Wertung nach jeder Partie",
  },
};
