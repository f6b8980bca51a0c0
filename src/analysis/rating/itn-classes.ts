import { gehoertZuDisziplin } from "@/federation/discipline";
import { round3 } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";

export const KLASSE_BREITE = 0.5;
/** Fewest matches in a class for a win rate. */
export const KLASSE_MIN = 4;
/** Fewest classes with a win rate for a picture of one year. */
export const KLASSEN_MIN = 2;
/** Measurements closer than this agree. */
export const DECKT_SCHWELLE = 0.25;

type RatedRow = OetvMatchRow & { opponent_itn: number };

/** Singles decided on court that count, against somebody with a rating. */
export const ratedSingles = (rows: readonly OetvMatchRow[]): RatedRow[] =>
  rows.filter(
    (row): row is RatedRow =>
      gehoertZuDisziplin(row, "einzel") &&
      !row.discarded &&
      row.has_won != null &&
      Number.isFinite(row.opponent_itn) &&
      !/w\.o/i.test(row.result ?? ""),
  );

export interface ItnClass {
  /** The best rating in it. */
  von: number;
  siege: number;
  niederlagen: number;
  /** Null with too few matches to tell. */
  quote: number | null;
}

export interface ItnClassPicture {
  /** The strongest opponents first. */
  klassen: ItnClass[];
  /** The opponents' rating at which wins and losses are even. */
  kippstelle: number | null;
  partien: number;
}

/** Wins and losses by the opponents' rating, from the day `ab` on. */
export function itnKlassen(
  rows: readonly OetvMatchRow[],
  ab: string,
  breite = KLASSE_BREITE,
): ItnClassPicture {
  const counted = ratedSingles(rows).filter(({ played_on }) => played_on != null && played_on >= ab);
  const records = new Map<number, { siege: number; niederlagen: number }>();
  for (const { opponent_itn, has_won } of counted) {
    const von = Math.floor(opponent_itn / breite) * breite;
    const record = records.get(von) ?? { siege: 0, niederlagen: 0 };
    record[has_won ? "siege" : "niederlagen"] += 1;
    records.set(von, record);
  }
  const klassen = [...records]
    .sort(([a], [b]) => a - b)
    .map(([von, { siege, niederlagen }]) => {
      const all = siege + niederlagen;
      return { von, siege, niederlagen, quote: all < KLASSE_MIN ? null : siege / all };
    });
  return { klassen, kippstelle: kippstelle(klassen, breite), partien: counted.length };
}

/** Where the share of wins passes one half, between the middles of two neighbouring classes. */
export function kippstelle(klassen: readonly ItnClass[], breite = KLASSE_BREITE): number | null {
  const rated = klassen.flatMap(({ von, quote }) =>
    quote === null ? [] : { mitte: von + breite / 2, quote },
  );
  for (const [i, weaker] of rated.entries()) {
    const stronger = rated[i - 1];
    if (!stronger || stronger.quote >= 0.5 || weaker.quote < 0.5) continue;
    const share = (0.5 - stronger.quote) / (weaker.quote - stronger.quote);
    return stronger.mitte + share * (weaker.mitte - stronger.mitte);
  }
  return null;
}

/** What the limit says about the rating: better than it ("unter"), worse ("ueber"), or the same. */
export function kippVergleich(
  grenze: number | null | undefined,
  itn: number | null | undefined,
  spielraum = 0.5,
): "unter" | "ueber" | "deckt" | null {
  if (grenze == null || itn == null || !Number.isFinite(itn)) return null;
  const difference = round3(grenze - itn);
  if (difference <= -spielraum) return "unter";
  return difference >= spielraum ? "ueber" : "deckt";
}

export interface RatingMeasurements {
  werte: { art: "amtlich" | "form" | "grenze"; wert: number }[];
  /** From the lowest to the highest value; null with one value alone. */
  spanne: number | null;
  deckt: boolean | null;
}

type MaybeNumber = number | null | undefined;

/** Three ways to say how strong a player is, side by side. */
export function messungen(amtlich: MaybeNumber, form: MaybeNumber, grenze: MaybeNumber): RatingMeasurements {
  const all = [
    { art: "amtlich" as const, wert: amtlich },
    { art: "form" as const, wert: form },
    { art: "grenze" as const, wert: grenze },
  ];
  const werte = all.flatMap(({ art, wert }) => (wert != null && Number.isFinite(wert) ? { art, wert } : []));
  if (werte.length < 2) return { werte, spanne: null, deckt: null };
  const numbers = werte.map(({ wert }) => wert);
  const spanne = round3(Math.max(...numbers) - Math.min(...numbers));
  return { werte, spanne, deckt: spanne < DECKT_SCHWELLE };
}

export function zweiJahreZurueck(jetzt: Date = new Date()): string {
  const day = new Date(jetzt);
  day.setUTCFullYear(day.getUTCFullYear() - 2);
  return day.toISOString().slice(0, 10);
}

export interface ItnClassWindow {
  bild: ItnClassPicture;
  fenster: "jahr" | "zweiJahre";
  /** The year asked for, also where it was too thin for a picture of its own. */
  jahr: string | null;
}

export function klassenFenster(
  rows: readonly OetvMatchRow[],
  jahr: string | null,
  jetzt: Date = new Date(),
): ItnClassWindow {
  if (jahr !== null) {
    const year = rows.filter(({ played_on }) => played_on?.startsWith(jahr));
    const bild = itnKlassen(year, `${jahr}-01-01`);
    if (bild.klassen.filter(({ quote }) => quote !== null).length >= KLASSEN_MIN)
      return { bild, fenster: "jahr", jahr };
  }
  return { bild: itnKlassen(rows, zweiJahreZurueck(jetzt)), fenster: "zweiJahre", jahr };
}

/** The matches that such a picture was counted from. */
export function rowsInWindow(
  rows: readonly OetvMatchRow[],
  { fenster, jahr }: Pick<ItnClassWindow, "fenster" | "jahr">,
  jetzt: Date = new Date(),
): OetvMatchRow[] {
  const ab = zweiJahreZurueck(jetzt);
  return ratedSingles(rows).filter(({ played_on }) =>
    fenster === "jahr" ? played_on?.startsWith(jahr ?? "") : played_on != null && played_on >= ab,
  );
}
