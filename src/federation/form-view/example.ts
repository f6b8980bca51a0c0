import {
  abstandInWertungspunkten,
  FORM_BAND_DEUTLICH,
  FORM_BAND_STARK,
  FORM_BEISPIEL,
  formAlsItnPunkte,
  parseSpiele,
  spielanteilErwartung,
} from "@/federation/rating/form";
import { fmtItn } from "@/federation/rating/itn";
import { formVorsprungChance, STAERKE_IN_FORM } from "@/federation/rating/win-chance";
import { satzLuft } from "@/federation/result-display";
import { fmtDezimal } from "@/i18n/formats";

export const hundertstel = (anteil: number): number => Math.round(anteil * 100);

/** Decimals on the sheet follow the federation's notation in every language. */
export const verbandszahl = (wert: number, nachkommastellen: number): string =>
  fmtDezimal(wert, nachkommastellen, "de");

export const alsAbstand = (anzeige: number): string => abstandInWertungspunkten(formAlsItnPunkte(anzeige));

const spielanteil = (ergebnis: string): number => {
  const { gMe, gOpp } = parseSpiele(ergebnis);
  return hundertstel(gMe / (gMe + gOpp));
};

const chance = (vorsprung: number): number => hundertstel(formVorsprungChance(vorsprung));

/** The numbers of the explanation, worked out by the model itself so that the text always fits it. */
export function beispielwerte() {
  const { ich, gegnerStaerker, gegnerSchwaecher, ergebnisSieg, ergebnisNiederlage } = FORM_BEISPIEL;
  const p = hundertstel(spielanteilErwartung(ich, gegnerStaerker));
  const r = hundertstel(spielanteilErwartung(ich, gegnerSchwaecher));
  const ps = spielanteil(ergebnisSieg);
  const pn = spielanteil(ergebnisNiederlage);
  const ueberTopform = FORM_BAND_DEUTLICH + FORM_BAND_STARK;
  return {
    /** The worked example. */
    rechnung: {
      a: fmtItn(ich),
      b: fmtItn(gegnerStaerker),
      c: fmtItn(gegnerSchwaecher),
      p,
      ps,
      q: ps - p,
      r,
      pn,
      u: r - pn,
      sieg: satzLuft(ergebnisSieg) ?? "",
      niederlage: satzLuft(ergebnisNiederlage) ?? "",
    },
    /** Worth of one form point, and of a lasting deviation of one rating point. */
    je: verbandszahl(formAlsItnPunkte(1), 3),
    st: verbandszahl(formAlsItnPunkte(STAERKE_IN_FORM * 100), 2),
    /** Where the words for a good form begin. */
    span: alsAbstand(FORM_BAND_DEUTLICH),
    top: alsAbstand(FORM_BAND_STARK),
    wirkung: {
      wAufwind: alsAbstand(FORM_BAND_DEUTLICH),
      pAufwind: chance(FORM_BAND_DEUTLICH),
      wTop: alsAbstand(FORM_BAND_STARK),
      pTop: chance(FORM_BAND_STARK),
    },
    ohneObergrenze: { wUeber: alsAbstand(ueberTopform), pUeber: chance(ueberTopform) },
    gegenTopform: chance(-FORM_BAND_STARK),
    abstand: verbandszahl(ich - gegnerStaerker, 2),
  };
}
