import type { itnKlassen as de } from "@/i18n/de/itn-klassen";

export const itnKlassen: typeof de = {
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
