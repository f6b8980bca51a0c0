export const rechenweg = {
  titel: "",
  untertitel: "",
  wertung: {
    titel: "",
    kurz: "",
  },
  form: {
    titel: "",
    kurz: "",
  },
  grenze: {
    titel: "",
    kurz: "",
  },
  streichungen: {
    titel: "",
    kurz: "",
  },
  guete: {
    titel: "",
    kurz: "",
  },
};
