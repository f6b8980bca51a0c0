/**
 * Holds the crash screen's wording, which reassures the player that their matches are saved.
 */
export const absturz = {
  titel: "Da ist etwas schiefgelaufen",
  text: "Dieser Bildschirm ließ sich nicht anzeigen. Deine Matches sind gespeichert.",
  neustart: "Nochmal versuchen",
  details: "Details",
};
