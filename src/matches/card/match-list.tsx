import { memo } from "react";
import { FlatList, type FlatListProps } from "react-native";
import { useBottomSpace } from "@/ui/kit/use-bottom-space";
import type { MonthListItem } from "../tour-stats/by-month";
import { MonatsKopf } from "../tour-stats/month-heading";
import type { MatchCardModel } from "./card-model";
import { PartieKarte } from "./match-card";

type ListProps = Pick<FlatListProps<unknown>, "ListHeaderComponent" | "ListEmptyComponent">;

export interface MatchListProps<Row> extends ListProps {
  eintraege: readonly MonthListItem<Row>[];
  karteVon: (row: Row) => MatchCardModel;
  onLongPress?: (row: Row) => void;
}

/** Match cards under the headings of their months. Of a long career only what is near the screen is drawn. */
export function MatchList<Row>({ eintraege, karteVon, onLongPress, ...rest }: MatchListProps<Row>) {
  const bottomSpace = useBottomSpace();
  return (
    <FlatList
      className="flex-1"
      contentContainerClassName="gap-3 px-4 pt-2"
      contentContainerStyle={bottomSpace}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={12}
      windowSize={7}
      {...rest}
      data={eintraege}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) =>
        item.art === "monat" ? (
          <MonatsKopf datum={item.datum} className="pt-2" />
        ) : (
          <ListRow
            row={item.zeile}
            karteVon={karteVon as (row: unknown) => MatchCardModel}
            onLongPress={onLongPress as ((row: unknown) => void) | undefined}
          />
        )
      }
    />
  );
}

interface ListRowProps {
  row: unknown;
  karteVon: (row: unknown) => MatchCardModel;
  onLongPress?: (row: unknown) => void;
}

const ListRow = memo(function ListRow({ row, karteVon, onLongPress }: ListRowProps) {
  return <PartieKarte karte={karteVon(row)} onLongPress={onLongPress && (() => onLongPress(row))} />;
});
