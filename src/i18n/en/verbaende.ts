import type { verbaende as de } from "@/i18n/de/verbaende";

export const verbaende: typeof de = {
  titel: "",
  sub_oetv: "",
  sub_dtb: "",
  sub_fft: "",
  sub_glta: "",
  sub_itf: "",
  sub_lta: "",
  sub_pzt: "",
  sub_swiss: "",
  sub_ta: "",
  sub_usta: "",
  sub_utr: "",
  nochNicht: "",
  angebundenHeute: "",
  verknuepft: "",
};
