/*
 * Turns a season's report, axes, moments and comparison into sentence drafts, each a text key with
 * its values, a block and a weight. The opening is a single draft, picked by the first condition
 * that holds, and it records which moment and match it used up. The grade, the moments and the
 * placing each give a list in fixed order, not sorted by weight. Grade and placing take the
 * strongest and weakest axis from the same helper, so they speak of the same pair. Nothing here
 * keeps state or changes its input, so the four can be called in any order.
 */
import type { Disziplin } from "@/federation/discipline";
import { NBSP } from "@/i18n/formats";
import type { TextKey, TextParams } from "@/i18n/translate";
import { RIESE_DIFF, UEBERRASCHUNG_ERWARTUNG } from "./awards";
import { ACHSEN, darfNebeneinander, GEWICHTE } from "./axes";
import { MITTE_INDEX, NOTEN } from "./grade";
import { gegnerWerte } from "./moments";
import { istPaar } from "./rows";
import type {
  AxisKey,
  MomentKey,
  RatedWin,
  ReportBlock,
  SeasonAxes,
  SeasonComparison,
  SeasonGrade,
  SeasonMoments,
  SeasonReport,
  SeasonRow,
  SeasonSentence,
  WinStreak,
} from "./types";
import { betrag, prozent, zahl } from "./words";

// Everything that could be said about a season. What is said of it is chosen in the narrative.

/** A sentence before its words. A value whose name ends in "Key" is itself a text. */
export type SentenceDraft = Omit<SeasonSentence, "text">;

/**
 * A win sets both extra fields, the best month only the moment, and any other opening leaves both
 * null.
 */
export interface OpeningDraft extends SentenceDraft {
  /** The moment and the match that the opening tells, which need not be told again. */
  verbraucht: MomentKey | null;
  verbrauchtePartie: SeasonRow | null;
}

/**
 * A win has a day and a match, a streak only its last day, and the best month neither.
 */
export interface MomentDraft extends SentenceDraft {
  key: MomentKey;
  datum: string | null;
  partie: SeasonRow | null;
}

/**
 * The shortest streak worth a sentence; three wins are enough.
 */
export const SERIE_MOMENT = 3;
export const SCHLUSSSATZ = "saison.bezug";
/**
 * An axis may open the report from this score on, 55 included.
 */
export const EINSTIEG_ACHSE = 55;
export const POL_ABSTAND = 20;
/**
 * Higher than POL_ABSTAND, so whenever the tension is told, the grade block has a draft naming the
 * same two axes.
 */
export const SPANNUNG_ABSTAND = 30;
export const DUENN_PARTIEN = 20;
/**
 * A change of the rating smaller than this, up or down, is told as none.
 */
export const FORT_RAUSCHEN = 0.02;
/**
 * In points of the grade's value; a difference of exactly this much still counts as noise.
 */
export const VORJAHR_RAUSCHEN_DIFF = 7.55;
export const VORJAHR_MIN_STUFEN = 2;

/** A win quality or calibre closer to par than this is par. */
const EVEN = 0.05;
/** An opponent who is better by less is "0,00 ITN besser gewertet". */
const LEAST_DIFF = 0.005;

const draft = (
  block: ReportBlock,
  gewicht: number,
  schluessel: TextKey,
  werte: TextParams = {},
): SentenceDraft => ({ block, schluessel, werte, gewicht });

/** Sentences about a pair, or about a doubles season, have a wording of their own. */
const worded = <Key extends string>(key: Key, isDoubles: boolean): Key | `${Key}Doppel` =>
  isDoubles ? `${key}Doppel` : key;

/**
 * Expects an ISO day. The prefix "von" with "2025-05-03" gives vonTag 3 and vonMonatKey
 * "saison.monat5", the leading zeros dropped by Number.
 */
const datumsWerte = (prefix: string, day: string): TextParams => ({
  [`${prefix}Tag`]: Number(day.slice(8, 10)),
  [`${prefix}MonatKey`]: `saison.monat${Number(day.slice(5, 7))}`,
});

// --- Axes ---

type ForEachAxis<Result> = {
  /**
   * The mapped type asks for an entry per axis, so an axis added to AxisKey does not compile until
   * it has its wording. The functions get an axis that exists; null is sorted out before.
   */
  [Key in AxisKey]: (axis: NonNullable<SeasonAxes[Key]>, disziplin: Disziplin) => Result;
};

/** What one discipline did to the rating, which belongs to both. */
const ratingChange = (roh: number, disziplin: Disziplin): TextParams => ({
  partienKey: `saison.partien_${disziplin}`,
  roh: betrag(roh, 3),
});

const OPENING_VALUES: ForEachAxis<TextParams> = {
  siegqualitaet: ({ roh }) => ({ roh: betrag(roh, 1) }),
  kaliber: ({ roh }) => ({ roh: betrag(roh) }),
  einsatz: ({ zaehler: { partien, spieltage } }) => ({ partien, spieltage }),
  ausbeute: ({ roh }) => ({ pct: prozent(roh) }),
  fortschritt: ({ roh }, disziplin) => ratingChange(roh, disziplin),
};

/**
 * The type parameter lets key and axis pass through as a pair; with a plain union TypeScript would
 * want an axis that is all of them at once. It cannot prove that the two belong together, so they
 * must come from the same entry of presentAxes.
 */
const einstiegWerte = <Key extends AxisKey>(
  key: Key,
  axis: NonNullable<SeasonAxes[Key]>,
  disziplin: Disziplin,
) => OPENING_VALUES[key](axis, disziplin);

/**
 * Spread into the last two parameters of draft, so the order matters.
 */
type Wording = readonly [schluessel: TextKey, werte?: TextParams];

const AXIS_SENTENCES: ForEachAxis<Wording> = {
  siegqualitaet: ({ roh, gewertet: n }) => {
    // A value of 0.04 or -0.04 is par, 0.05 is not. The number of matches told is gewertet, not
    // the axis's own n.
    if (Math.abs(roh) < EVEN) return ["saison.achseSqNull", { n }];
    return [roh > 0 ? "saison.achseSqPlus" : "saison.achseSqMinus", { roh: betrag(roh, 1), n }];
  },
  kaliber: ({ roh }) => {
    if (Math.abs(roh) < EVEN) return ["saison.achseKalGleich"];
    return [roh > 0 ? "saison.achseKalStark" : "saison.achseKalSchwach", { roh: betrag(roh) }];
  },
  einsatz: ({ zaehler }) => ["saison.achseEinsatz", { ...zaehler }],
  // The axis keeps only the share and the total, so the games won are worked back: 0.5 of 12 gives
  // 6. Rounding removes what the division left behind.
  ausbeute: ({ roh, n }) => [
    "saison.achseAusbeute",
    { pct: prozent(roh), gewonnen: Math.round(roh * n), gesamt: n },
  ],
  fortschritt: ({ roh }, disziplin) => {
    const werte = ratingChange(roh, disziplin);
    // Positive means the ITN fell, which is an improvement. The values are passed on even when the
    // change is called none.
    if (Math.abs(roh) < FORT_RAUSCHEN) return ["saison.achseFortGleich", werte];
    return [roh > 0 ? "saison.achseFortPlus" : "saison.achseFortMinus", werte];
  },
};

const achsenSatz = <Key extends AxisKey>(
  key: Key,
  axis: NonNullable<SeasonAxes[Key]>,
  disziplin: Disziplin,
) => AXIS_SENTENCES[key](axis, disziplin);

/**
 * Builds a new array each time, which is why callers may sort it in place.
 */
const presentAxes = (achsen: SeasonAxes) =>
  ACHSEN.flatMap((key) => {
    const axis = achsen[key];
    // The test is on the axis, not on its score, so an axis with score 0 stays in.
    return axis ? { key, axis, score: axis.score } : [];
  });

/** The strongest axis, and the weakest one that may be named beside it. */
function poles(achsen: SeasonAxes) {
  const [high, ...others] = presentAxes(achsen).sort((a, b) => b.score - a.score);
  // Goes from the weakest upwards and takes the first that may be named. With ausbeute at 80,
  // siegqualitaet at 30 and einsatz at 45, siegqualitaet is passed over; if einsatz is allowed,
  // the gap is 35, not 50.
  const low = others.reverse().find(({ key }) => high && darfNebeneinander(high.key, key));
  return high && low ? { high: high.key, low: low.key, gap: high.score - low.score } : null;
}

// --- Opening ---

export function einstiegRoh(
  bericht: SeasonReport,
  momente: SeasonMoments,
  achsen: SeasonAxes,
  ersteSaison: boolean,
): OpeningDraft {
  const { wertvollsterSieg, besterSieg, besterMonat } = momente;
  // Here a small number is the strong case: the less likely the win was, the sooner it opens the
  // report.
  if (wertvollsterSieg && wertvollsterSieg.erwartung <= UEBERRASCHUNG_ERWARTUNG) {
    return winOpening("wertvollsterSieg", wertvollsterSieg);
  }
  if (besterSieg && besterSieg.diff >= RIESE_DIFF) return winOpening("besterSieg", besterSieg);

  // The sort is stable, so of equal scores the one earlier in ACHSEN wins.
  const strongest = presentAxes(achsen).sort((a, b) => b.score - a.score)[0];
  if (strongest && strongest.score >= EINSTIEG_ACHSE) {
    const { key, axis } = strongest;
    // Uses up no moment, so all of them can still be told.
    return { ...opening(`saison.einstieg_${key}`, einstiegWerte(key, axis, bericht.disziplin)), achse: key };
  }
  // The same win as above gets a second chance once no axis is strong enough, now with nearly any
  // lead of the opponent.
  if (besterSieg && besterSieg.diff >= LEAST_DIFF) return winOpening("besterSieg", besterSieg);
  if (besterMonat) {
    const { monat, siege, partien } = besterMonat;
    const werte = { monatKey: `saison.monat${monat}`, siege, partien };
    return { ...opening("saison.einstiegMonat", werte), verbraucht: "besterMonat" };
  }
  // Must come before the walkover check, which an empty season would also pass, as 0 equals 0.
  if (bericht.partien === 0) return opening("saison.einstiegLeer", { jahr: bericht.jahr });
  if (bericht.partien === bericht.kampflos) {
    return opening("saison.einstiegKampflos", { partien: bericht.partien });
  }
  const isStart = ersteSaison && bericht.note === null;
  // These counters leave out walkovers and discarded matches, unlike bericht.partien.
  const { partien, monate } = achsen.einsatz.zaehler;
  // Reached when matches exist but none counts, for example three that were all discarded.
  if (partien === 0) return opening("saison.einstiegLeer", { jahr: bericht.jahr });
  return opening(isStart ? "saison.einstiegAntritt" : "saison.einstiegDabei", { partien, monate });
}

const opening = (schluessel: TextKey, werte: TextParams): OpeningDraft => ({
  ...draft("einstieg", 100, schluessel, werte),
  verbraucht: null,
  verbrauchtePartie: null,
});

/**
 * The match is handed on beside the moment, because one match may be both the best and the most
 * valuable win, and the key alone would not show that.
 */
function winOpening(moment: "wertvollsterSieg" | "besterSieg", { partie, diff }: RatedWin): OpeningDraft {
  const werte = { ...gegnerWerte(partie), diff: zahl(diff) };
  return {
    ...opening(worded("saison.einstiegSieg", istPaar(partie)), werte),
    verbraucht: moment,
    verbrauchtePartie: partie,
  };
}

// --- Grade ---

export function noteRoh(
  achsen: SeasonAxes,
  fehlend: readonly AxisKey[],
  disziplin: Disziplin,
): SentenceDraft[] {
  const pair = poles(achsen);
  const names = pair && { hochKey: `saison.achse_${pair.high}`, tiefKey: `saison.achse_${pair.low}` };
  // Exactly one of the two is drafted. Without a pair to name, the axes are also told as close
  // together.
  return [
    names && pair.gap >= POL_ABSTAND
      ? draft("note", 82, "saison.notePol", names)
      : draft("note", 70, "saison.noteEng"),
    ...presentAxes(achsen).map(({ key, axis, score }) => {
      const share = GEWICHTE[key] / GEWICHTE.siegqualitaet;
      // Distance from 50 counts in both directions: on siegqualitaet, scores of 80 and 20 both
      // give 68. An axis with half its weight gets 59. The lowest value is 50, so an axis that
      // exists outranks the sentence about a missing one.
      const weight = 50 + Math.abs(score - 50) * 0.6 * share;
      return { ...draft("note", weight, ...achsenSatz(key, axis, disziplin)), achse: key };
    }),
    ...fehlend.map((key) => draft("note", 45, "saison.achseFehlt", { achseKey: `saison.achse_${key}` })),
  ];
}

// --- Moments ---

export function momenteRoh(momente: SeasonMoments): MomentDraft[] {
  // Weights grow with the feat: six wins in the best month give 61, a best win over someone 1.5
  // better 77, a most valuable win at a chance of 0.1 gives 81. The comeback is fixed at 74.
  const { besterMonat, besterSieg, wertvollsterSieg, serie, comeback } = momente;
  const drafts: (MomentDraft | null)[] = [
    besterMonat && {
      ...moment("besterMonat", 55 + besterMonat.siege),
      schluessel: "saison.momentMonat",
      werte: {
        monatKey: `saison.monat${besterMonat.monat}`,
        siege: besterMonat.siege,
        partien: besterMonat.partien,
      },
    },
    besterSieg && {
      ...matchMoment("besterSieg", besterSieg, 65 + 8 * Math.max(0, besterSieg.diff)),
      schluessel: worded("saison.momentBesterSieg", istPaar(besterSieg.partie)),
      werte: { ...matchValues(besterSieg), itn: zahl(besterSieg.partie.gegnerItn!, 3) },
    },
    wertvollsterSieg && {
      ...matchMoment("wertvollsterSieg", wertvollsterSieg, 72 + 10 * (1 - wertvollsterSieg.erwartung)),
      schluessel: worded("saison.momentWertvollsterSieg", istPaar(wertvollsterSieg.partie)),
      werte: { ...matchValues(wertvollsterSieg), pct: prozent(wertvollsterSieg.erwartung) },
    },
    serie && serie.laenge >= SERIE_MOMENT ? streakMoment(serie) : null,
    comeback && {
      ...matchMoment("comeback", comeback, 74),
      schluessel: "saison.momentComeback",
      werte: matchValues(comeback),
    },
  ];
  return drafts.filter((one) => one !== null);
}

/**
 * Without the const assertion the block would widen to string and no longer fit ReportBlock.
 */
const moment = (key: MomentKey, gewicht: number) => ({
  block: "momente" as const,
  key,
  gewicht,
  datum: null,
  partie: null,
});

/**
 * Day and match come after the spread, since they must replace the nulls from moment.
 */
const matchMoment = (key: MomentKey, { partie }: RatedWin, gewicht: number) => ({
  ...moment(key, gewicht),
  datum: partie.datum,
  partie,
});

const matchValues = ({ partie }: RatedWin) => ({
  ...gegnerWerte(partie),
  // The sentence ends with a full stop of its own, and never breaks between two sets.
  ergebnis: (partie.ergebnis ?? "").replace(/\.$/, "").replaceAll(" ", NBSP),
});

/**
 * Three wins from 1 to 3 May weigh 66 + 6 = 72. A streak within one day names that day once and
 * leaves out the number of days.
 */
function streakMoment({ laenge, von, bis, tage }: WinStreak): MomentDraft {
  const shared = { ...moment("serie", 66 + 2 * laenge), datum: bis };
  const first = { n: laenge, ...datumsWerte("von", von) };
  if (von === bis) return { ...shared, schluessel: "saison.momentSerieTag", werte: first };
  return {
    ...shared,
    schluessel: "saison.momentSerie",
    werte: { ...first, ...datumsWerte("bis", bis), tage },
  };
}

// --- Placing ---

const placing = (gewicht: number, schluessel: TextKey, werte?: TextParams) =>
  draft("einordnung", gewicht, schluessel, werte);

export function einordnungRoh(vergleich: SeasonComparison, achsen: SeasonAxes): SentenceDraft[] {
  // A report has auftakt only when its grade was withheld for too few matches, so the sentences
  // for the two never meet.
  const { note, auftakt, disziplin } = vergleich.jetzt;
  const isDoubles = disziplin === "doppel";
  const drafts: SentenceDraft[] = [];
  if (note && (poles(achsen)?.gap ?? 0) >= SPANNUNG_ABSTAND) drafts.push(placing(72, "saison.spannung"));
  if (auftakt) {
    const { partien, noetig } = auftakt;
    // With seven matches of ten, three are missing.
    const werte = { fehlend: noetig - partien, noetig };
    drafts.push(placing(92, worded("saison.auftakt", isDoubles), werte));
  }
  if (isDoubles) drafts.push(placing(88, "saison.disziplinDoppel"));
  if (note) drafts.push(...gradeLimits(vergleich.jetzt, note));
  // The closing sentence is added without condition, so the list is never empty.
  drafts.push(...lastYear(vergleich), placing(90, SCHLUSSSATZ));
  return drafts;
}

/** How much a grade on so many matches can say. */
function gradeLimits({ partien: n, fenster, achsen }: SeasonReport, note: SeasonGrade): SentenceDraft[] {
  // The sentences name the matches that count, while the check for a thin season uses n, which
  // includes walkovers and discarded matches.
  const { partien } = achsen.einsatz.zaehler;
  const drafts: SentenceDraft[] = [];
  if (fenster.h < MITTE_INDEX) {
    const werte = {
      partien,
      oben: NOTEN[fenster.bis]!,
      unten: NOTEN[fenster.von]!,
      offenAb: fenster.offenAb,
    };
    // A capped grade lifts the window to 86, just above the sentence about the cap at 84.
    drafts.push(placing(note.gedeckelt ? 86 : 62, "saison.fenster", werte));
  }
  if (note.gedeckelt) {
    // Higher indexes are better grades. With ten matches a raw 15 is held at 14, so the upper
    // wording is used and the raw grade A- is named.
    const schluessel = note.indexRoh > note.index ? "saison.gedeckeltOben" : "saison.gedeckeltUnten";
    drafts.push(placing(84, schluessel, { roh: NOTEN[note.indexRoh]!, partien }));
  }
  const { von, bis } = note.spanne;
  drafts.push(placing(64, "saison.spanne", { note: note.kuerzel, von: NOTEN[von]!, bis: NOTEN[bis]! }));
  if (n < DUENN_PARTIEN) drafts.push(placing(60, "saison.duenn", { partien }));
  return drafts;
}

function lastYear({ vorjahr, stichtag, differenz, stufen }: SeasonComparison): SentenceDraft[] {
  // There is no report when the year before had no match in either discipline.
  if (!vorjahr) return [];
  const day = stichtag ? datumsWerte("stichtag", stichtag) : {};
  const { note, achsen } = vorjahr;
  const { partien } = achsen.einsatz.zaehler;
  // Compared with null and not by truth, because a difference of 0 is a valid result that has its
  // own sentence.
  if (note && differenz !== null && stufen !== null) {
    const werte = { note: note.kuerzel, partien, ...day };
    return [
      placing(76, stichtag ? "saison.vorjahrStichtag" : "saison.vorjahrVoll", werte),
      placing(74, stepSentence(differenz, stufen), {
        stufen: Math.abs(stufen),
        punkte: betrag(differenz, 1),
      }),
    ];
  }
  // Last year may have had only the other discipline, or no match that counts; then nothing is
  // said.
  if (partien === 0) return [];
  return [
    placing(58, stichtag ? "saison.vorjahrPartienStichtag" : "saison.vorjahrPartien", { partien, ...day }),
  ];
}

/** Grades scatter from year to year, so only a clear step is called one. */
function stepSentence(differenz: number, stufen: number): TextKey {
  // The checks run from weakest to clearest, so their order decides. A difference of 7 is near
  // even across two steps; 8 across one step is a single step, and 8 across two is higher.
  if (stufen === 0) return "saison.vorjahrGleich";
  if (Math.abs(differenz) <= VORJAHR_RAUSCHEN_DIFF) return "saison.vorjahrNah";
  if (Math.abs(stufen) < VORJAHR_MIN_STUFEN) return "saison.vorjahrEineStufe";
  return stufen > 0 ? "saison.vorjahrHoeher" : "saison.vorjahrTiefer";
}
