import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";

/** A line across a list that says what it divides. */
export function Trennlinie({ label }: { label: string }) {
  return (
    <Spoken label={label} className="flex-row items-center gap-2 py-1">
      <View className="h-px flex-1 bg-gline-mid" />
      <GTxt variant="vaMeta" numberOfLines={1}>
        {label}
      </GTxt>
      <View className="h-px flex-1 bg-gline-mid" />
    </Spoken>
  );
}
