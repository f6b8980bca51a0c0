import { lazily } from "@/common/lazily";
import type { Disziplin } from "@/federation/discipline";
import { type ItnSeries, itnVerlauf } from "@/federation/rating/itn-history";
import type { OetvMatchRow } from "@/federation/types";
import { isTextKey, type Translate } from "@/i18n/translate";
import { vergleichszustand } from "../report/comparison";
import { NOTEN } from "../report/grade";
import { notenleiste } from "../report/grade-bar";
import { saisonErzaehlung } from "../report/narrative";
import { SAISON_MIN_JAHR, saisonvergleich } from "../report/report";
import { ausOetvZeilen, letzteSaisonVor } from "../report/rows";
import type {
  GradeSpan,
  RatingSpan,
  SeasonComparison,
  SeasonNarrative,
  SeasonReport,
  SeasonRow,
} from "../report/types";

/** What the sections of one season are made from. */
export interface SeasonModel {
  jahr: number;
  heute: string;
  disziplin: Disziplin;
  /** All matches of the user, newest first, and those of the season. */
  partien: readonly OetvMatchRow[];
  imJahr: readonly OetvMatchRow[];
  /** All matches as the review reads them. */
  zeilen: readonly SeasonRow[];
  vergleich: SeasonComparison;
  erzaehlung: SeasonNarrative;
  /** Both disciplines feed the one rating. Null for a year without matches. */
  wertung: { jetzt: ItnSeries | null; vorjahr: ItnSeries | null };
}

const ofYear = (rows: readonly OetvMatchRow[], jahr: number) =>
  rows.filter(({ played_on }) => played_on?.startsWith(String(jahr)));

const seriesOf = (rows: OetvMatchRow[], jahr: number) =>
  rows.length > 0 ? itnVerlauf(rows, `${jahr}-01-01`) : null;

export function seasonModel(
  partien: readonly OetvMatchRow[],
  { jahr, heute, disziplin }: Pick<SeasonModel, "jahr" | "heute" | "disziplin">,
  t: Translate,
): SeasonModel {
  const zeilen = ausOetvZeilen(partien);
  const vergleich = saisonvergleich(zeilen, jahr, heute, disziplin);
  const { stichtag } = vergleich;
  const imJahr = ofYear(partien, jahr);
  const before = ofYear(partien, jahr - 1).filter(({ played_on }) => !stichtag || played_on! <= stichtag);
  // Not all at once, so that the phone can answer between one section and the next.
  const later = lazily<Pick<SeasonModel, "erzaehlung" | "wertung">>({
    erzaehlung: () => saisonErzaehlung(zeilen, vergleich, t),
    wertung: () => ({ jetzt: seriesOf(imJahr, jahr), vorjahr: seriesOf(before, jahr - 1) }),
  });
  return Object.assign(later, { jahr, heute, disziplin, partien, imJahr, zeilen, vergleich });
}

/** The rating before the first match of a series and after the last. */
export function wertungsspanne(series: ItnSeries | null): RatingSpan | null {
  const first = series?.punkte[0];
  if (!first || series.aktuell === null) return null;
  return { anfang: first.itn - (first.delta ?? 0), ende: series.aktuell };
}

// --- Words ---

/** Some texts speak of doubles in other words. */
export const inWordsOf = <Key extends string>(disziplin: Disziplin, key: Key): Key | `${Key}Doppel` =>
  disziplin === "doppel" ? `${key}Doppel` : key;

export const spanWords = ({ von, bis }: GradeSpan) => ({ von: NOTEN[von]!, bis: NOTEN[bis]! });

/** `monat` from 1 to 12. */
export function monthName(monat: number, t: Translate): string {
  const key = `saison.monat${monat}`;
  return isTextKey(key) ? t(key) : "";
}

export function dayWords(day: string, t: Translate) {
  const [, monat, tag] = day.split("-").map(Number);
  return { tag: tag!, monat: monthName(monat!, t) };
}

/** Why a season has no grade to compare with the one before; null when both have theirs. */
export function whyNotCompared(
  { jahr, disziplin, zeilen, vergleich }: SeasonModel,
  t: Translate,
): string | null {
  const { jetzt, vorjahr, stichtag } = vergleich;
  const before = String(jahr - 1);
  /** What is compared all the same, if both seasons have anything. */
  const butCounted = (reason: string) =>
    jetzt.partien > 0 && vorjahr?.partien ? `${reason} ${t("saison.vorjahrNurZaehlbares")}` : reason;
  switch (vergleichszustand(vergleich, zeilen)) {
    case "ja":
      return null;
    case "ersteSaison":
      return t("saison.vorjahrErste", { jahr: String(jahr) });
    case "luecke":
      return t("saison.vorjahrLuecke", {
        jahr: before,
        letzte: String(letzteSaisonVor(zeilen, jahr) ?? before),
      });
    case "vorjahrVor2019":
      return butCounted(t("saison.vorjahrVor2019", { jahr: before, abJahr: String(SAISON_MIN_JAHR) }));
    case "vorjahrOhneAchsen":
      return butCounted(t("saison.vorjahrOhneAchsen", { jahr: before }));
    case "ohneEigeneNote": {
      const { kuerzel, spanne } = vorjahr!.note!;
      const reason = jetzt.laufend ? "saison.vorjahrOhneEigene" : "saison.vorjahrOhneEigeneVorbei";
      return t(reason, { jahr: String(jahr), note: kuerzel, ...spanWords(spanne) });
    }
    case "vorjahrZuDuenn": {
      const { partien } = vorjahr!.achsen.einsatz.zaehler;
      if (!stichtag) {
        return butCounted(t(inWordsOf(disziplin, "saison.vorjahrOhneNoteKurz"), { jahr: before, partien }));
      }
      // Only its beginning has no grade; the whole year may well have one.
      const { tag, monat } = dayWords(stichtag, t);
      return t("saison.vorjahrPartienStichtag", { partien, stichtagTag: tag, stichtagMonat: monat });
    }
  }
}

/** Which grades the number of matches allows; null without a grade. */
export function windowText({ note, fenster, achsen }: SeasonReport, t: Translate): string | null {
  if (!note) return null;
  const { partien } = achsen.einsatz.zaehler;
  const { offen, vonKuerzel, bisKuerzel } = notenleiste(note, fenster);
  if (offen) return t("saison.skalaOffen");
  return t("saison.fenster", { partien, oben: bisKuerzel, unten: vonKuerzel, offenAb: fenster.offenAb });
}
