import { useRouter } from "expo-router";
import { useRef } from "react";
import { ScrollView, View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { SelectChip } from "@/ui/kit/select-chip";

/** How much of the years before it shows beside the chosen one. */
const BEFORE = 100;

export interface YearChipsProps {
  /** Newest first. */
  jahre: readonly number[];
  jahr: number;
  label?: string;
}

/** Changes the year of a season review, which stays the same screen. */
export function YearChips({ jahre, jahr, label }: YearChipsProps) {
  const router = useRouter();
  const row = useRef<ScrollView>(null);
  const isPlaced = useRef(false);
  if (jahre.length < 2) return null;
  /** The chosen year may lie beyond the edge of a long career. */
  const show = (x: number) => {
    if (isPlaced.current) return;
    isPlaced.current = true;
    row.current?.scrollTo({ x: Math.max(0, x - BEFORE), animated: false });
  };
  return (
    <View className="gap-1.5">
      {label ? <GTxt variant="label">{label}</GTxt> : null}
      <ScrollView
        ref={row}
        horizontal
        showsHorizontalScrollIndicator={false}
        className="-mx-4 grow-0"
        contentContainerClassName="gap-2 px-4 py-1"
      >
        {jahre.map((year) => (
          <View
            key={year}
            onLayout={year === jahr ? ({ nativeEvent }) => show(nativeEvent.layout.x) : undefined}
          >
            <SelectChip
              label={String(year)}
              selected={year === jahr}
              onPress={() => router.setParams({ jahr: String(year) })}
            />
          </View>
        ))}
      </ScrollView>
    </View>
  );
}
