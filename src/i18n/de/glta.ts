export const glta = {
  title: "",
  worldTourLink: "",
  booked: "",
  bookedEmpty: "",
  deferredPromptTitle: "Jetzt dein GLTA-Profil verknüpfen?",
  deferredPromptBody: "Du wolltest dein offizielles GLTA-Profil verknüpfen — deine Eingaben aus der Einrichtung sind vorbefüllt.",
  deferredPromptLater: "Später",
};
