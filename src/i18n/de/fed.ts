/**
 * Titles the account-linking prompts and covers an unknown or already highest division.
 */
export const fed = {
  linkOetvTitle: "ÖTV-Konto verknüpfen",
  linkGltaTitle: "GLTA-Konto verknüpfen",
  divisionUnknown: "Division unbekannt",
  divisionTop: "Höher geht es nicht.",
};
