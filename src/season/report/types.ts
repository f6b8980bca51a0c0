import type { Disziplin } from "@/federation/discipline";
import type { OetvMatchRow } from "@/federation/types";
import type { TextKey, TextParams } from "@/i18n/translate";
import type { WinLossRecord } from "@/store/local-matches";

/** One ÖTV match of the user as the season review reads it. */
export interface SeasonRow {
  /** YYYY-MM-DD */
  datum: string;
  bewerb: string | null;
  /** Names the tournament where several of one name were played in a year. */
  turnier?: string;
  /** Two names are a doubles pair; the ITN belongs to the first. */
  gegner: string[];
  ergebnis: string | null;
  gewonnen: boolean | null;
  /** Null on old rows, which are singles. */
  einzel: boolean | null;
  itnVor: number | null;
  itnNach: number | null;
  gegnerItn: number | null;
  gestrichen: boolean | null;
}

// --- The grade ---

export type AxisKey = "siegqualitaet" | "kaliber" | "einsatz" | "ausbeute" | "fortschritt";

/** What one axis of the grade says about a season. */
export interface SeasonAxis {
  /** 0 to 100; 50 is what the ratings would expect. */
  score: number;
  /** The figure behind the score, in the axis's own unit. */
  roh: number;
  /** How many matches (games, for the games won) it rests on. */
  n: number;
}

export interface WinQualityAxis extends SeasonAxis {
  /** How many of them are in the record too. A lost walkover isn't, though the ratings promised something there. */
  gewertet: number;
}

export type Commitment = Record<"partien" | "spieltage" | "bewerbe" | "gegner" | "monate", number>;

export interface CommitmentAxis extends SeasonAxis {
  /** Each count as a score from 0 to 100. */
  teile: Commitment;
  /** What is told beside the record: it leaves out the same matches, but no tournament. */
  zaehler: Commitment;
}

/** Null: the season has no data for the axis. */
export interface SeasonAxes {
  siegqualitaet: WinQualityAxis | null;
  kaliber: SeasonAxis | null;
  einsatz: CommitmentAxis;
  ausbeute: SeasonAxis | null;
  fortschritt: SeasonAxis | null;
}

/** Grades by their index, both ends included. */
export interface GradeSpan {
  von: number;
  bis: number;
}

/** Which grades a season can reach with so many matches. */
export interface GradeWindow extends GradeSpan {
  /** How many grades it reaches to either side of the middle. */
  h: number;
  /** The number of matches from which the texts call the scale open. */
  offenAb: number;
}

export interface SeasonGrade {
  /** 0 to 100, one decimal. */
  wert: number;
  index: number;
  /** "F-" to "S+" */
  kuerzel: string;
  /** The index without the limits of the window. */
  indexRoh: number;
  gedeckelt: boolean;
  /** How far the grade may be off. */
  spanne: GradeSpan;
  /** Share of the axis weights that the season has data for. */
  belegt: number;
  fehlend: AxisKey[];
}

// --- The report of one season ---

export interface SeasonMonth {
  /** 1 to 12 */
  monat: number;
  partien: number;
  siege: number;
  niederlagen: number;
  /** Matches with a win chance, and the wins to be expected from them. */
  gewertet: number;
  erwartet: number | null;
}

export interface WinStreak {
  laenge: number;
  von: string;
  bis: string;
  /** Match days with wins. */
  tage: number;
}

export type NoGradeReason = "vor_2019" | "zu_wenige_partien" | "zu_wenige_achsen";

/** A season on its way to a grade. */
export interface SeasonStart {
  partien: number;
  noetig: number;
}

export interface SeasonReport {
  jahr: number;
  disziplin: Disziplin;
  /** The last day that is counted; null for the whole year. */
  bis: string | null;
  laufend: boolean;
  partien: number;
  siege: number;
  niederlagen: number;
  kampflos: number;
  gestrichen: number;
  achsen: SeasonAxes;
  note: SeasonGrade | null;
  ohneNote: NoGradeReason | null;
  /** Only with too few matches for a grade. */
  auftakt: SeasonStart | null;
  fenster: GradeWindow;
  chronik: SeasonMonth[];
}

export interface SeasonComparison {
  jetzt: SeasonReport;
  vorjahr: SeasonReport | null;
  /** Up to which day the previous year is counted while this one is running. */
  stichtag: string | null;
  /** Between both grades, in points and in steps; null unless both years have one. */
  differenz: number | null;
  stufen: number | null;
}

// --- Moments and awards ---

export interface RatedWin {
  partie: SeasonRow;
  /** By how much the opponent was rated better. */
  diff: number;
  /** The win chance that the ratings gave, 0 to 1. */
  erwartung: number;
}

export interface SeasonMoments {
  besterMonat: SeasonMonth | null;
  besterSieg: RatedWin | null;
  /** The win that the ratings backed least. */
  wertvollsterSieg: RatedWin | null;
  serie: WinStreak | null;
  comeback: RatedWin | null;
}

export type MomentKey = keyof SeasonMoments;

export interface CompetitionRun {
  bewerb: string;
  partien: number;
  siege: number;
  niederlagen: number;
  /** Days from the first to the last match. */
  spanne: number;
  mannschaft: boolean;
}

export type AwardKey =
  | "tiebreaks"
  | "entscheidungen"
  | "ueberraschung"
  | "comeback"
  | "aufsteiger"
  | "vielspieler"
  | "durchmarsch"
  | "dauerbrenner"
  | "mannschaft"
  | "serie"
  | "weitesFeld"
  | "riesentoeter"
  | "bezwinger";

/** An award that was earned, without its texts. */
export interface EarnedAward {
  key: AwardKey;
  werte: TextParams;
  /** Another wording of the value. */
  variante?: "1";
}

export interface SeasonAward {
  key: AwardKey;
  titel: string;
  wert: string;
  /** How often the award is earned; a lower number is rarer. */
  seltenheit: number;
}

// --- The season in sentences ---

export type ReportBlock = "einstieg" | "note" | "momente" | "einordnung";

export interface SeasonSentence {
  block: ReportBlock;
  schluessel: TextKey;
  werte: TextParams;
  /** Higher is more important. */
  gewicht: number;
  /** The axis that the sentence is about. */
  achse?: AxisKey;
  text: string;
}

export interface SeasonMoment {
  key: MomentKey;
  schluessel: TextKey;
  /** `gegner` and `ergebnis` among them, when the moment is one match. */
  werte: TextParams;
  gewicht: number;
  datum: string | null;
  text: string;
}

export interface SeasonNarrative {
  /** The heaviest first. */
  momente: SeasonMoment[];
  /** The rarest first. */
  auszeichnungen: SeasonAward[];
  /** Everything there is to say, and the sentences chosen from it, both in reading order. */
  saetze: SeasonSentence[];
  auswahl: SeasonSentence[];
}

export interface RatingPoint {
  datum: string;
  itn: number;
}

/** The way to the next whole ITN. */
export interface RatingMilestone {
  zone: number;
  abstand: number;
  /** The player has been there before in this season. */
  zurueck: boolean;
}

export interface SeasonRatingCurve {
  /** As `ZonenChart` draws it. */
  chart: {
    punkte: RatingPoint[];
    best: RatingPoint;
    aktuell: number;
    zonen: [];
    aktiveJahre: 1;
    meilenstein: RatingMilestone;
  };
  beste: RatingPoint;
  schlechteste: RatingPoint;
}

// --- What the screens show ---

export interface SeasonEvidence {
  bilanz: WinLossRecord;
  /** All matches of the part, also those that the record leaves out. */
  partien: OetvMatchRow[];
}

export interface SeasonGroup {
  gesamt: SeasonEvidence;
  einzel: SeasonEvidence | null;
  doppel: SeasonEvidence | null;
  /** Different competitions. */
  anzahl: number;
}

/** Null: no match of that part counts. */
export interface SeasonContents {
  einzel: SeasonEvidence | null;
  doppel: SeasonEvidence | null;
  mannschaft: SeasonGroup | null;
  turniere: SeasonGroup | null;
}

export interface RadarSpoke {
  key: AxisKey;
  score: number;
  vorjahr: number | null;
  /** Lengths of the spoke, for this season and for the year before. */
  a: number;
  b: number;
}

export interface SeasonRadar {
  speichen: RadarSpoke[];
  /** Every spoke has a value of the year before. */
  mitVorjahr: boolean;
}

export interface AxisDiff {
  key: AxisKey;
  jetzt: number;
  vorjahr: number;
  /** A whole number. */
  diff: number;
}

/** What leads the comparison with the year before. */
export interface ComparisonLead {
  hoch: AxisDiff | null;
  tief: AxisDiff | null;
}

export type ComparisonState =
  | "luecke"
  | "ersteSaison"
  | "ja"
  | "ohneEigeneNote"
  | "vorjahrVor2019"
  | "vorjahrOhneAchsen"
  | "vorjahrZuDuenn";

export interface RatingSpan {
  anfang: number | null;
  ende: number | null;
}

export type HardNumberKey = "partien" | "bilanz" | "wertungAnfang" | "wertungEnde" | "besterSieg" | "bewerbe";

export interface HardNumberRow {
  key: HardNumberKey;
  jetzt: string | null;
  vorjahr: string | null;
}

export interface SeasonShareCard {
  jahr: number;
  momente: SeasonMoment[];
  note: SeasonGrade | null;
  bilanz: { siege: number; niederlagen: number };
}

export interface GradeBar {
  index: number;
  min: number;
  max: number;
  erlaubt: GradeSpan;
  spanne: GradeSpan;
  vonKuerzel: string;
  bisKuerzel: string;
  /** The season can reach every grade. */
  offen: boolean;
}

/** What stands beside the grade. */
export type SeasonCompanion =
  { art: "auszeichnung"; auszeichnung: SeasonAward } | { art: "moment"; moment: SeasonMoment };

// --- The season in numbers ---

export interface SetRecord {
  anzahl: number;
  von: number;
}

export type ExtrasEvidence = Record<
  "besiegte" | "eng" | "glatt" | "chancenlos" | "bagels" | "ctb",
  OetvMatchRow[]
>;

/** Null: too few matches for the figure. */
export interface SeasonExtras {
  itnBesiegter: number | null;
  besiegteMitItn: number;
  bagelsFuer: number;
  bagelsGegen: number;
  /** Wins without a set lost, and losses without a set won, among those whose sets are known. */
  ohneSatzverlust: SetRecord | null;
  ohneSatzgewinn: SetRecord | null;
  eng: { wins: number; losses: number } | null;
  /** Match tiebreaks. */
  ctb: { gewonnen: number; verloren: number };
  belege: ExtrasEvidence;
}
