/*
 * Measures how many rows a long list renders. Rows add to a counter outside React, and a button
 * copies its current value into state to show it; another button changes a single player, so the
 * extra renders can be compared.
 */
import { useState } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { LongList } from "@/ui/view-kit/long-list";
import { PlayerRow } from "@/ui/view-kit/player-row";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";

interface Player {
  name: string;
  chance: number;
}

/**
 * The chance climbs from 0 to 98/99 and starts again at every 99th row, so it stays below 1.
 */
const START: Player[] = Array.from({ length: 1000 }, (_, i) => ({
  name: `Spielerin ${i + 1}`,
  chance: (i % 99) / 99,
}));
/**
 * Not state, since setting state in each row's render would cause further renders. It is never
 * reset, so compare two readings.
 */
const counter = { drawn: 0 };

function HeavyRow({ player }: { player: Player }) {
  counter.drawn += 1;
  return (
    <View>
      <PlayerRow name={player.name} subtitle="TC Sonnberg" onPress={() => undefined} />
      <View style={{ paddingHorizontal: 16, paddingBottom: 12 }}>
        <SiegchanceBalken p={player.chance} kompakt />
      </View>
    </View>
  );
}

/** A thousand heavy rows. The counter tells how many were drawn, and how few are drawn again. */
export function VaLongList() {
  const [players, setPlayers] = useState(START);
  const [count, setCount] = useState(0);
  // Index 2 gets a new object, the others keep theirs, so a list that compares items can skip
  // them.
  const change = () =>
    setPlayers((all) => all.map((player, i) => (i === 2 ? { ...player, chance: Math.random() } : player)));
  return (
    <LongList
      style={{ marginTop: 16 }}
      data={players}
      keyOf={({ name }) => name}
      ListHeaderComponent={
        <View style={{ flexDirection: "row", gap: 10, paddingBottom: 10 }}>
          <SecondaryButton label="Zählen" onPress={() => setCount(counter.drawn)} />
          <SecondaryButton label="Eine ändern" onPress={change} />
          <GTxt testID="drawn">{count}</GTxt>
        </View>
      }
    >
      {(player) => <HeavyRow player={player} />}
    </LongList>
  );
}
