import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";

export interface CardHeadProps {
  titel: string;
  /** Whose figures the card shows. */
  quelle?: string;
}

/** Stands above a card of the analysis. */
export function KartenKopf({ titel, quelle }: CardHeadProps) {
  return (
    <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
      <GTxt variant="vaRow" accessibilityRole="header">
        {titel}
      </GTxt>
      {quelle ? (
        <GTxt variant="vaMeta" className="shrink text-right" numberOfLines={1}>
          {quelle}
        </GTxt>
      ) : null}
    </View>
  );
}
