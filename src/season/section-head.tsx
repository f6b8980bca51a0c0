/*
 * Draws a section's title, announced as a header by screen readers, in a wrapping row with an
 * optional note; a null or empty note leaves no element behind.
 */
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";

export interface SectionHeadProps {
  title: string;
  /** Beside the title, or under it where both don't fit. */
  note?: string | null;
}

export function SectionHead({ title, note }: SectionHeadProps) {
  return (
    <View className="flex-row flex-wrap items-baseline justify-between gap-x-3 pt-3">
      <GTxt variant="vaSection" accessibilityRole="header">
        {title}
      </GTxt>
      {note ? (
        <GTxt variant="vaMeta" className="shrink">
          {note}
        </GTxt>
      ) : null}
    </View>
  );
}
