/*
 * Draws a thousand avatar cards in a virtualized list as a load test for scrolling.
 */
import { FlatList } from "react-native";
import { Avatar } from "@/ui/kit/avatar";
import { ListRow } from "@/ui/kit/list-row";
import { Card } from "@/ui/kit/surfaces";

/**
 * The names double as row keys, so they must stay unique.
 */
const PLAYERS = Array.from({ length: 1000 }, (_, index) => `Player ${index + 1}`);

/** A thousand heavy rows; only those near the screen may be drawn. */
export function LongList() {
  // A windowSize of 5 means the visible screen plus about two screen heights on either side.
  return (
    <FlatList
      style={{ flex: 1 }}
      contentContainerStyle={{ gap: 8, paddingVertical: 16 }}
      data={PLAYERS}
      windowSize={5}
      keyExtractor={(name) => name}
      renderItem={({ item }) => (
        <Card>
          <ListRow
            leading={<Avatar name={item} />}
            title={item}
            caption="ITN 5,2"
            chevron
            onPress={() => undefined}
          />
        </Card>
      )}
    />
  );
}
