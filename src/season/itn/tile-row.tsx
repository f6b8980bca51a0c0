import { Children, type ReactNode } from "react";
import { View } from "react-native";

export interface TileRowProps {
  /** What a tile needs for its label; on a narrow phone the last ones go below. */
  minWidth: number;
  children: ReactNode;
}

/** Number tiles that share the width of their row. */
export function TileRow({ minWidth, children }: TileRowProps) {
  return (
    <View className="flex-row flex-wrap gap-2">
      {Children.toArray(children).map((tile, i) => (
        <View key={i} className="grow basis-0 flex-row" style={{ minWidth }}>
          {tile}
        </View>
      ))}
    </View>
  );
}
