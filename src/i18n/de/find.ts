/**
 * Covers the outcomes of looking up the result card behind a notification. Each dead end has its
 * own title and body because the reader can do something different about it: sign in, try again
 * later, or turn to the federation profile. The unclear case deliberately opens no card when
 * several could fit, since a wrong card is worse than none.
 */
export const find = {
  title: "Ergebnis",
  loading: "Karte wird gesucht …",
  guestTitle: "Dafür brauchst du ein Konto.",
  guestBody: "Ergebniskarten und ihre Kommentare sieht nur, wer angemeldet ist.",
  noAccountBody:
    "Eine Ergebniskarte gibt es nur für Spieler mit Konto. Das Ergebnis selbst steht im Verbandsprofil.",
  noCardTitle: "Zu diesem Ergebnis gibt es noch keine Karte.",
  noCardBody:
    "Karten entstehen auf dem Gerät des Spielers, oft erst Stunden später — und du musst sie sehen dürfen. Tipp später noch einmal auf die Mitteilung.",
  blockedTitle: "Du hast diese Person blockiert.",
  blockedBody: "Ihre Ergebniskarten sind für dich ausgeblendet. Das Ergebnis selbst steht im Verbandsprofil.",
  unclearTitle: "Nicht klar, welche Karte gemeint ist.",
  unclearBody:
    "An diesem Tag passt keine Karte eindeutig zur Mitteilung. Lieber keine als die falsche — im Verbandsprofil steht jedes Match.",
  timeoutTitle: "Das dauert zu lange.",
  timeoutBody: "Wahrscheinlich ist die Verbindung schwach.",
  toPlayer: "Zum Spieler",
  noAccountTitle: "Diese Person ist nicht bei Lobbit.",
};
