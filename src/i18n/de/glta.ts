/**
 * Words the player's own tour page, its booked tournaments per discipline in {disc}, and the
 * postponed prompt to link a profile with details already entered during setup.
 */
export const glta = {
  title: "Mein GLTA",
  worldTourLink: "World Tour ansehen",
  booked: "Deine eingebuchten Turniere",
  bookedEmpty: "Für {disc} hast du noch kein Turnier eingebucht.",
  deferredPromptTitle: "Jetzt dein GLTA-Profil verknüpfen?",
  deferredPromptBody:
    "Du wolltest dein offizielles GLTA-Profil verknüpfen — deine Eingaben aus der Einrichtung sind vorbefüllt.",
  deferredPromptLater: "Später",
};
