/*
 * Draws match cards under month headings for rows of any type. The caller supplies the entries in
 * their final order and a function that turns a row into a card model; that function runs when an
 * entry is rendered, so it can run again for the same row.
 */
import type { ReactElement } from "react";
import { useBottomSpace } from "@/ui/kit/use-bottom-space";
import { CardList } from "@/ui/view-kit/card-list";
import type { MonthListItem } from "../tour-stats/by-month";
import { MonatsKopf } from "../tour-stats/month-heading";
import type { MatchCardModel } from "./card-model";
import { PartieKarte } from "./match-card";

export interface MatchListProps<Row> {
  eintraege: readonly MonthListItem<Row>[];
  karteVon: (row: Row) => MatchCardModel;
  onLongPress?: (row: Row) => void;
  kopf: ReactElement;
  /** Stands below the head while there is no match. */
  leer: ReactElement;
}

/** Match cards under the headings of their months. */
export function MatchList<Row>({ eintraege, karteVon, onLongPress, kopf, leer }: MatchListProps<Row>) {
  const bottomSpace = useBottomSpace();
  // A missing onLongPress stays undefined instead of being wrapped in a function, so the card gets
  // no handler that does nothing.
  return (
    <CardList
      contentContainerClassName="px-4 pt-2"
      contentContainerStyle={bottomSpace}
      data={eintraege}
      keyOf={({ key }) => key}
      kopf={kopf}
      ListEmptyComponent={leer}
    >
      {(item) =>
        item.art === "monat" ? (
          <MonatsKopf datum={item.datum} className="pt-2" />
        ) : (
          <PartieKarte
            karte={karteVon(item.zeile)}
            onLongPress={onLongPress && (() => onLongPress(item.zeile))}
          />
        )
      }
    </CardList>
  );
}
