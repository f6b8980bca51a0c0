/*
 * Puts a title and any content into a card and leaves the folding to FoldRow, which gets only the
 * state to start with.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { FoldRow } from "@/ui/view-kit/fold-row";

export interface CollapsibleCardProps {
  title: string;
  initiallyOpen?: boolean;
  children?: ReactNode;
}

/** A card that shows its content on request. */
export function CollapsibleCard({ title, initiallyOpen = false, children }: CollapsibleCardProps) {
  // The padding is on the row and the content instead of the card, so the row reaches the card's
  // edges.
  return (
    <Card className="p-0">
      <FoldRow
        startOpen={initiallyOpen}
        className="min-h-[52px] px-4 py-3"
        head={
          <Txt variant="title" className="min-w-0 flex-1">
            {title}
          </Txt>
        }
      >
        <View className="px-4 pb-4">{children}</View>
      </FoldRow>
    </Card>
  );
}
