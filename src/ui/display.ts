/** Small counting and formatting rules that the component kits and many screens share. */

/** What a key figure shows when it has no value. */
export const OHNE_WERT = "—";

/** A text style: digits of one width, so that numbers stand in line. */
export const TABULAR = { fontVariant: ["tabular-nums" as const] };

/** The initials of an avatar: first letter of the first word and, with `anzahl` 2, of the last one. */
export function initialen(name: string, anzahl: 1 | 2 = 1): string {
  const words = name.trim().split(/\s+/).filter(Boolean);
  const first = words[0];
  if (!first) return "?";
  const last = anzahl === 2 && words.length > 1 ? words[words.length - 1] : undefined;
  return [first, last]
    .map((word) => (word ? [...word][0] : ""))
    .join("")
    .toUpperCase();
}

/** Text keys of a result: one letter and the whole word. */
export function ergebnisSchluessel(gewonnen: boolean) {
  return gewonnen
    ? ({ kurz: "va.gemeinsam.siegKurz", lang: "va.gemeinsam.sieg" } as const)
    : ({ kurz: "va.gemeinsam.niederlageKurz", lang: "va.gemeinsam.niederlage" } as const);
}

/** The first results that are known, in the given order. */
export function formFolge(ergebnisse: readonly unknown[], max = 5): boolean[] {
  return ergebnisse.filter((ergebnis) => typeof ergebnis === "boolean").slice(0, Math.max(0, max));
}

/** Share of `a` in `a + b`, or null when the two counts give none. */
export function anteil(a: number, b: number): number | null {
  if (!Number.isFinite(a) || !Number.isFinite(b) || a < 0 || b < 0) return null;
  return a + b === 0 ? null : a / (a + b);
}

/** One month's name out of a comma-separated list of twelve. */
export function monatAusListe(liste: string, monat: number): string {
  return liste.split(",")[monat]?.trim() ?? "";
}

export interface DateParts {
  tag: string;
  monat: string;
}

/** Day and month name of a date in the device's calendar. */
export function datumsTeile(datum: Date, monate: string): DateParts {
  return { tag: String(datum.getDate()), monat: monatAusListe(monate, datum.getMonth()) };
}

/** The tabs shown so far; the same list comes back when `aktuell` is already in it. */
export function besuchteReiter<T>(visited: readonly T[], aktuell: T): readonly T[] {
  return visited.includes(aktuell) ? visited : [...visited, aktuell];
}

/** The first records for a row of key figures, with a dash where the value is missing. */
export function kennzahlenSpalten<T extends { wert?: unknown }>(
  eintraege: readonly T[],
  max = 3,
): (Omit<T, "wert"> & { wert: string })[] {
  return eintraege.slice(0, Math.max(0, max)).map((eintrag) => ({
    ...eintrag,
    wert: (typeof eintrag.wert === "string" && eintrag.wert.trim()) || OHNE_WERT,
  }));
}

/** Drops the entries that a caller switched off with `condition && entry`. */
export function sichtbareAktionen<T extends object>(
  eintraege: readonly (T | false | null | undefined)[],
): T[] {
  return eintraege.filter((eintrag): eintrag is T => Boolean(eintrag));
}

export function hatAktionen(eintraege: readonly (object | false | null | undefined)[]): boolean {
  return eintraege.some(Boolean);
}

/** Whether a series has enough values to be worth a chart. */
export function verlaufZeigbar(punkte: readonly { value?: number | null }[], mindestens = 3): boolean {
  return punkte.filter((punkt) => Number.isFinite(punkt.value)).length >= mindestens;
}

export interface DuelTally {
  ich: number;
  gegner: number;
  gesamt: number;
  leer: boolean;
}

/** Head-to-head counts as whole numbers; anything that is no count is 0. */
export function duelleStand(ich: number, gegner: number): DuelTally {
  const zahl = (wert: number) => (Number.isFinite(wert) && wert > 0 ? Math.floor(wert) : 0);
  const stand = { ich: zahl(ich), gegner: zahl(gegner) };
  const gesamt = stand.ich + stand.gegner;
  return { ...stand, gesamt, leer: gesamt === 0 };
}

export type ScoreRow = "oben" | "unten";

/** The set texts of both rows, padded so that they have the same number of columns. */
export function satzReihen(oben: readonly string[], unten: readonly string[]) {
  const laenge = Math.max(oben.length, unten.length);
  const pad = (texts: readonly string[]) => Array.from({ length: laenge }, (_, i) => texts[i] ?? "");
  return { oben: pad(oben), unten: pad(unten) };
}

/** How a row of a score board is drawn, given the winning row. */
export function scoreZeilenStil(zeile: ScoreRow, sieger: ScoreRow | null) {
  const gewonnen = sieger === zeile;
  const verloren = sieger !== null && !gewonnen;
  return { fett: gewonnen, gedimmt: verloren, punkt: gewonnen, einruecken: verloren };
}

export interface SpokenScoreRow {
  namen: readonly string[];
  du: boolean;
  saetze: readonly string[];
  sieger: boolean;
}

/** What a screen reader says for a score board. */
export function scoreboardVorlese(
  zeilen: readonly SpokenScoreRow[],
  words: { du: string; sieger: string },
): string {
  return zeilen
    .map((zeile) => {
      const seite = [zeile.namen.filter(Boolean).join(" / "), zeile.du && words.du];
      const stand = [...zeile.saetze, zeile.sieger && words.sieger];
      return [seite, stand]
        .map((teile) => teile.filter(Boolean).join(", "))
        .filter(Boolean)
        .join(": ");
    })
    .join(". ");
}

/** The texts of a block as one sentence for a screen reader. */
export function vorlese(...texts: (string | number | false | null | undefined)[]): string {
  return texts.filter((text) => text !== "" && text !== false && text != null).join(", ");
}
