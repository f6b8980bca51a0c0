export const itnKlassen = {
  titel: "",
  fenster: "",
  fensterJahr: "",
  fensterGeweitet: "",
  alleJahre: "",
  messungDeckt: "",
  messungSpanne: "",
  achse: "",
  kipp: "",
  kippSub: "",
  keineKipp: "",
  messung: {
    amtlich: "",
    form: "",
    grenze: "",
  },
  vergleich: {
    unter: "",
    ueber: "",
    deckt: "",
  },
};
