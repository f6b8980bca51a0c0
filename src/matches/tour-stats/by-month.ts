import { lokalerKalendertag } from "@/i18n/dates";

type DateValue = string | null | undefined;

/** "2024-03": the month on this device's calendar. A date without a time is that day everywhere. */
export const monatsSchluessel = (datum: DateValue): string | null =>
  lokalerKalendertag(datum)?.slice(0, 7) ?? null;

export const jahresSchluessel = (datum: DateValue): string | null =>
  lokalerKalendertag(datum)?.slice(0, 4) ?? null;

interface Run<Row> {
  key: string;
  /** The first row's date; null for rows without a readable one. */
  datum: string | null;
  zeilen: Row[];
}

/** Rows in a row of the same month. */
export type MonthGroup<Row> = Run<Row> & { monat: string | null };
export type YearGroup<Row> = Run<Row> & { jahr: string | null };

type DateOf<Row> = (row: Row) => DateValue;

/** The rows keep their order: a month that comes up again begins another run. */
function runs<Row>(rows: readonly Row[], dateOf: DateOf<Row>, periodOf: (date: DateValue) => string | null) {
  const found: (Run<Row> & { period: string | null })[] = [];
  for (const row of rows) {
    const date = dateOf(row);
    const period = periodOf(date);
    const last = found.at(-1);
    if (last && last.period === period) last.zeilen.push(row);
    else {
      const key = `${period ?? "ohne"}@${found.length}`;
      found.push({ key, period, datum: period ? (date ?? null) : null, zeilen: [row] });
    }
  }
  return found;
}

export const nachMonat = <Row>(rows: readonly Row[], dateOf: DateOf<Row>): MonthGroup<Row>[] =>
  runs(rows, dateOf, monatsSchluessel).map(({ period, ...run }) => ({ ...run, monat: period }));

export const nachJahr = <Row>(rows: readonly Row[], dateOf: DateOf<Row>): YearGroup<Row>[] =>
  runs(rows, dateOf, jahresSchluessel).map(({ period, ...run }) => ({ ...run, jahr: period }));

export type MonthListItem<Row> =
  | { art: "monat"; key: string; monat: string | null; datum: string | null }
  | { art: "zeile"; key: string; zeile: Row };

/** The rows with a heading before each month, for one flat list. */
export function mitMonatsKoepfen<Row>(
  rows: readonly Row[],
  dateOf: DateOf<Row>,
  keyOf: (row: Row, index: number) => string | number = (_, index) => index,
): MonthListItem<Row>[] {
  let index = 0;
  return nachMonat(rows, dateOf).flatMap<MonthListItem<Row>>(({ key, monat, datum, zeilen }) => [
    { art: "monat", key: `m:${key}`, monat, datum },
    ...zeilen.map((zeile) => ({ art: "zeile" as const, key: `z:${keyOf(zeile, index++)}`, zeile })),
  ]);
}
