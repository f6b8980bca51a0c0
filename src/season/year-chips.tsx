import { useRouter } from "expo-router";
import { ScrollView } from "react-native";
import { SelectChip } from "@/ui/kit/select-chip";

export interface YearChipsProps {
  /** Newest first. */
  jahre: readonly number[];
  jahr: number;
}

/** Changes the year of a season review, which stays the same screen. */
export function YearChips({ jahre, jahr }: YearChipsProps) {
  const router = useRouter();
  if (jahre.length < 2) return null;
  return (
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
  );
}
