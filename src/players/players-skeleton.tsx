/*
 * Draws a placeholder list whose rows imitate a player row: a round patch, two text bars of
 * different widths and a short bar at the end. The rows are identical and never reordered, so
 * their index can serve as key.
 */
import { View } from "react-native";
import { ListCard } from "@/ui/view-kit/list-card";
import { Skelett, SkelettBalken } from "@/ui/view-kit/skeleton";

/** Stands in for a list of players. */
export function SpielerSkelett({ zeilen = 3 }: { zeilen?: number }) {
  return (
    <Skelett>
      <ListCard>
        {Array.from({ length: zeilen }, (_, i) => (
          <View key={i} className="min-h-[60px] flex-row items-center gap-3 px-4 py-2">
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
