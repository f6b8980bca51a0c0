/*
 * Draws rows in full while there are few of them or all fall in one year. Otherwise it splits them
 * by year, shows the first group and puts the others behind a chip, each as a row that unfolds on
 * its own. Every shown row goes through `draw`, which can add month headings, and ends in the
 * caller's `render`.
 */
import { Fragment, type ReactNode, useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { nachJahr, nachMonat } from "@/matches/tour-stats/by-month";
import { MonatsKopf } from "@/matches/tour-stats/month-heading";
import { SelectChip } from "@/ui/kit/select-chip";
import { ActionRow } from "@/ui/view-kit/action-row";

/** Up to this many rows are all shown at once. */
const AUFKLAPP_AB = 30;

export interface YearFoldingProps<Row> {
  /** Newest first. */
  zeilen: readonly Row[];
  datumVon: (row: Row) => string | null;
  monatsKoepfe?: boolean;
  /** What the heading of a year says of its number of rows. */
  anzahl?: (n: number) => string;
  render: (row: Row, isUnderYear: boolean) => ReactNode;
}

/** A long list that folds all years but the newest away. */
export function JahresAufklapper<Row>({
  zeilen,
  datumVon,
  monatsKoepfe = false,
  anzahl,
  render,
}: YearFoldingProps<Row>) {
  const t = useT();
  const [past, setPast] = useState(false);
  // Ids of the unfolded years. They stay when the chip hides the past years, so those years come
  // back as they were left.
  const [open, setOpen] = useState<readonly string[]>([]);

  // `isUnderYear` is only handed on to `render`; it is true for rows inside an unfolded past year.
  const draw = (rows: readonly Row[], isUnderYear: boolean) => {
    if (!monatsKoepfe) return rows.map((row) => render(row, isUnderYear));
    return nachMonat(rows, datumVon).map(({ key, datum, zeilen: month }) => (
      <Fragment key={key}>
        <MonatsKopf datum={datum} className="pt-2" />
        {month.map((row) => render(row, isUnderYear))}
      </Fragment>
    ));
  };

  const [newest, ...years] = nachJahr(zeilen, datumVon);
  // With dates in two years, 30 rows are still drawn whole and 31 are folded. An empty list ends
  // here too, as an empty container.
  if (!newest || years.length === 0 || zeilen.length <= AUFKLAPP_AB) {
    return <View className="gap-3">{draw(zeilen, false)}</View>;
  }
  return (
    <View className="gap-3">
      {draw(newest.zeilen, false)}
      <View className="items-start border-gline-hair border-t pt-3">
        <SelectChip label={t("opp.pastYears")} selected={past} onPress={() => setPast(!past)} />
      </View>
      {(past ? years : []).map(({ key, jahr, zeilen: rows }) => {
        // Rows without a date have no `jahr`, so the key of their group stands in for it.
        const id = jahr ?? key;
        const expanded = open.includes(id);
        return (
          <View key={key} className="gap-3">
            <ActionRow
              label={jahr ?? t("common.noDate")}
              caption={anzahl?.(rows.length) ?? t("tourStats.eventMatches", { n: rows.length })}
              expanded={expanded}
              onPress={() => setOpen(expanded ? open.filter((one) => one !== id) : [...open, id])}
            />
            {expanded ? draw(rows, true) : null}
          </View>
        );
      })}
    </View>
  );
}
