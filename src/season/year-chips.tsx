import { useRouter } from "expo-router";
import { ScrollView, View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { SelectChip } from "@/ui/kit/select-chip";

export interface YearChipsProps {
  /** Newest first. */
  jahre: readonly number[];
  jahr: number;
  label?: string;
}

/** Changes the year of a season review, which stays the same screen. */
export function YearChips({ jahre, jahr, label }: YearChipsProps) {
  const router = useRouter();
  if (jahre.length < 2) return null;
  return (
    <View className="gap-1.5">
      {label ? <GTxt variant="label">{label}</GTxt> : null}
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        className="-mx-4 grow-0"
        contentContainerClassName="gap-2 px-4 py-1"
      >
        {jahre.map((year) => (
          <SelectChip
            key={year}
            label={String(year)}
            selected={year === jahr}
            onPress={() => router.setParams({ jahr: String(year) })}
          />
        ))}
      </ScrollView>
    </View>
  );
}
