/**
 * Explains in German how the displayed numbers come about, one titel and kurz pair per number. A
 * lower ITN is better, so a win over a stronger player pulls it down and a loss to a weaker one
 * raises it. form is the app's own calculation, while grenze comes from counting wins and losses
 * per half ITN class. These sentences state calculation rules, so they have to change along with
 * them.
 */
export const rechenweg = {
  titel: "Wie wird das gerechnet",
  untertitel: "Ein Abschnitt je Zahl, die dir die App zeigt",
  wertung: {
    titel: "Die Wertung",
    kurz: "Deine ITN kommt vom Verband. Sie rechnet jedes gewertete Einzel mit: ein Sieg gegen einen Stärkeren zieht sie deutlich herunter, eine Niederlage gegen einen Schwächeren hebt sie. Kleiner ist besser.",
  },
  form: {
    titel: "Die Form",
    kurz: "Die Form misst, ob du zuletzt über oder unter deiner Wertung gespielt hast — gerechnet aus deinen Turnierpartien der letzten fünf Jahre, jüngere zählen mehr. Sie ist unsere Rechnung, keine Zahl des Verbands.",
  },
  grenze: {
    titel: "Die gemessene Grenze",
    kurz: "Für jede halbe ITN-Klasse zählen wir deine Siege und Niederlagen. Die Grenze ist die Wertung, ab der du seltener als die Hälfte gewinnst — sie entsteht aus reinem Auszählen, ohne jede Formel.",
  },
  streichungen: {
    titel: "Streichungen",
    kurz: "Jeder darf eine bestimmte Zahl seiner schlechtesten Ergebnisse aus der Wertung nehmen. Was du streichst, zählt für dich nicht mehr — was ein Gegner streicht, nimmt dir den Ertrag deines Siegs.",
  },
  guete: {
    titel: "Wie gut trifft die Einschätzung",
    kurz: "Die Gegenprobe an deinen eigenen Partien: Wie oft lag die vorhergesagte Richtung richtig, und wie weit lag sie daneben?",
  },
};
