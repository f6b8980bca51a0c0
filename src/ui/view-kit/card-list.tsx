import { memo, type ReactElement } from "react";
import { FlatList, type FlatListProps, View } from "react-native";
import { useSoon } from "@/ui/primitives/use-soon";
import { KEYBOARD_DISMISS_MODE } from "./list-keyboard";

export interface CardListProps<T>
  extends Omit<
    FlatListProps<T>,
    "data" | "renderItem" | "keyExtractor" | "numColumns" | "children" | "ListHeaderComponent"
  > {
  data: readonly T[];
  keyOf: (eintrag: T) => string;
  /** Draws one card. It runs again only for entries that are no longer the same object. */
  children: (eintrag: T) => ReactElement;
  /** Stands above the cards and scrolls with them. */
  kopf?: ReactElement | null;
}

/**
 * Hundreds of cards below each other: the list scrolls itself and draws only what is near the screen, a few cards at a
 * time. The space between two cards belongs to the upper one. A `gap` of the container would belong to none, and a list
 * whose edge falls into it draws everything there is.
 */
export function CardList<T>({ data, keyOf, children, kopf, ...rest }: CardListProps<T>) {
  const isDue = useSoon();
  if (!isDue) return <View className="flex-1" />;
  return (
    <FlatList
      className="flex-1"
      contentContainerClassName="px-4 pt-3 pb-5"
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode={KEYBOARD_DISMISS_MODE}
      initialNumToRender={4}
      maxToRenderPerBatch={4}
      windowSize={5}
      {...rest}
      data={data}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <Row eintrag={item} zeichnen={children as (eintrag: unknown) => ReactElement} />
      )}
      ListHeaderComponent={kopf ? <View className="pb-3">{kopf}</View> : null}
    />
  );
}

interface RowProps {
  eintrag: unknown;
  zeichnen: (eintrag: unknown) => ReactElement;
}

const Row = memo(function Row({ eintrag, zeichnen }: RowProps) {
  return <View className="pb-3">{zeichnen(eintrag)}</View>;
});
