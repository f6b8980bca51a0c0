import { memo, type ReactElement } from "react";
import { FlatList, type FlatListProps, View } from "react-native";
import { useBottomSpace } from "@/ui/kit/use-bottom-space";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";
import { InCard } from "./list-card";
import { KEYBOARD_DISMISS_MODE } from "./list-keyboard";

export interface LongListProps<T>
  extends Omit<FlatListProps<T>, "data" | "renderItem" | "keyExtractor" | "numColumns" | "children"> {
  data: readonly T[];
  keyOf: (eintrag: T) => string;
  /** Draws one row. It runs again only for entries that are no longer the same object. */
  children: (eintrag: T) => ReactElement;
}

/**
 * A list card for hundreds of rows: it scrolls itself and draws only what is near the screen. What stands above
 * it on the screen is its `ListHeaderComponent`.
 */
export function LongList<T>({ data, keyOf, children, ...rest }: LongListProps<T>) {
  const bottomSpace = useBottomSpace();
  return (
    <FlatList
      className="flex-1"
      contentContainerClassName="px-4 pt-2"
      contentContainerStyle={bottomSpace}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode={KEYBOARD_DISMISS_MODE}
      initialNumToRender={12}
      maxToRenderPerBatch={12}
      windowSize={5}
      {...rest}
      data={data}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => (
        <Row
          eintrag={item}
          zeichnen={children as (eintrag: unknown) => ReactElement}
          erste={index === 0}
          letzte={index === data.length - 1}
        />
      )}
    />
  );
}

interface RowProps {
  eintrag: unknown;
  zeichnen: (eintrag: unknown) => ReactElement;
  erste: boolean;
  letzte: boolean;
}

/** One slice of the card. */
const Row = memo(function Row({ eintrag, zeichnen, erste, letzte }: RowProps) {
  const { panel, line } = useGlas();
  const oben = erste ? VA_RADIUS.karte : 0;
  const unten = letzte ? VA_RADIUS.karte : 0;
  return (
    <InCard value={true}>
      <View
        className="overflow-hidden border-x border-t"
        style={{
          backgroundColor: panel.quiet,
          borderColor: line.quiet,
          borderTopColor: erste ? line.quiet : line.hair,
          borderBottomWidth: letzte ? 1 : 0,
          borderTopLeftRadius: oben,
          borderTopRightRadius: oben,
          borderBottomLeftRadius: unten,
          borderBottomRightRadius: unten,
        }}
      >
        {zeichnen(eintrag)}
      </View>
    </InCard>
  );
});
