import { Children, type ReactNode } from "react";
import { useWindowDimensions, View } from "react-native";

export interface TileRowProps {
  /** What a tile needs for its label in letters of the usual size; without that room the last ones go below. */
  minWidth: number;
  children: ReactNode;
}

/** Number tiles that share the width of their row. */
export function TileRow({ minWidth, children }: TileRowProps) {
  const { fontScale } = useWindowDimensions();
  return (
    <View className="flex-row flex-wrap gap-2">
      {Children.toArray(children).map((tile, i) => (
        <View key={i} className="shrink grow flex-row" style={{ flexBasis: minWidth * fontScale }}>
          {tile}
        </View>
      ))}
    </View>
  );
}
