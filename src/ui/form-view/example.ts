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
import { fmtDezimal } from "@/i18n/formats";
import { satzLuft } from "../result-display";

export const toPercent = (anteil: number): number => Math.round(anteil * 100);

/** Decimals on the sheet follow the federation's notation in every language. */
export const federationNumber = (wert: number, decimals: number): string => fmtDezimal(wert, decimals, "de");

export const gapText = (anzeige: number): string => abstandInWertungspunkten(formAlsItnPunkte(anzeige));

const spielanteil = (ergebnis: string): number => {
  const { gMe, gOpp } = parseSpiele(ergebnis);
  return toPercent(gMe / (gMe + gOpp));
};

const chance = (lead: number): number => toPercent(formVorsprungChance(lead));

/** The numbers of the explanation, worked out by the model itself so that the text always fits it. */
export function exampleValues() {
  const { ich, gegnerStaerker, gegnerSchwaecher, ergebnisSieg, ergebnisNiederlage } = FORM_BEISPIEL;
  const p = toPercent(spielanteilErwartung(ich, gegnerStaerker));
  const r = toPercent(spielanteilErwartung(ich, gegnerSchwaecher));
  const ps = spielanteil(ergebnisSieg);
  const pn = spielanteil(ergebnisNiederlage);
  const aboveTopForm = FORM_BAND_DEUTLICH + FORM_BAND_STARK;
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
    je: federationNumber(formAlsItnPunkte(1), 3),
    st: federationNumber(formAlsItnPunkte(STAERKE_IN_FORM * 100), 2),
    /** Where the words for a good form begin. */
    span: gapText(FORM_BAND_DEUTLICH),
    top: gapText(FORM_BAND_STARK),
    wirkung: {
      wAufwind: gapText(FORM_BAND_DEUTLICH),
      pAufwind: chance(FORM_BAND_DEUTLICH),
      wTop: gapText(FORM_BAND_STARK),
      pTop: chance(FORM_BAND_STARK),
    },
    ohneObergrenze: { wUeber: gapText(aboveTopForm), pUeber: chance(aboveTopForm) },
    gegenTopform: chance(-FORM_BAND_STARK),
    abstand: federationNumber(ich - gegnerStaerker, 2),
  };
}
