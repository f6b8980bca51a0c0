import { View } from "react-native";
import { ListCard } from "./list-card";
import { Skelett, SkelettBalken } from "./skeleton";

/** About as high as a remembered player with the last match and the next one. */
export const REMEMBERED_HEIGHT = 110;

/** Stands in for a list of players. */
export function SpielerSkelett({ zeilen = 3, hoehe = 60 }: { zeilen?: number; hoehe?: number }) {
  return (
    <Skelett>
      <ListCard>
        {Array.from({ length: zeilen }, (_, i) => (
          <View key={i} className="flex-row items-center gap-3 px-4 py-2" style={{ minHeight: hoehe }}>
            <SkelettBalken breite={38} hoehe={38} rund />
            <View className="flex-1 gap-2">
              <SkelettBalken breite="55%" />
              <SkelettBalken breite="38%" hoehe={10} />
            </View>
            <SkelettBalken breite={40} hoehe={18} />
          </View>
        ))}
      </ListCard>
    </Skelett>
  );
}
