export const fed = {
  linkOetvTitle: "",
  linkGltaTitle: "",
  divisionUnknown: "Division unbekannt",
  divisionTop: "Höher geht es nicht.",
};
