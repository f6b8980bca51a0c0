/**
 * Names the federations' subtitles, each as country or reach plus rating system, under sub_ plus a
 * short code. The sentence in angebundenHeute lists the connected federations by name, so
 * connecting another one means editing that text too.
 */
export const verbaende = {
  titel: "Verbände",
  sub_oetv: "Österreich · ITN",
  sub_dtb: "Deutschland · LK",
  sub_fft: "Frankreich · Classement",
  sub_glta: "weltweit · Rankings und Meldungen",
  sub_itf: "weltweit · WTN",
  sub_lta: "Großbritannien · Rating",
  sub_pzt: "Polen · Ranking",
  sub_swiss: "Schweiz · Klassierung",
  sub_ta: "Australien · UTR",
  sub_usta: "USA · NTRP",
  sub_utr: "weltweit · Universal Tennis Rating",
  nochNicht: "Noch nicht angebunden. Wir merken uns das.",
  angebundenHeute:
    "Angebunden sind heute die Verbände mit offenen Daten: ÖTV und GLTA. Sobald ein weiterer dazukommt, siehst du es hier in der App.",
  verknuepft: "verknüpft",
};
