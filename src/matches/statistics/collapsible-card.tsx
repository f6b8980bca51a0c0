import { type ReactNode, useState } from "react";
import { View } from "react-native";
import { Icon } from "@/ui/kit/icon";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { Touchable } from "@/ui/primitives/touchable";

export interface CollapsibleCardProps {
  title: string;
  initiallyOpen?: boolean;
  children?: ReactNode;
}

/** A card that shows its content on request. */
export function CollapsibleCard({ title, initiallyOpen = false, children }: CollapsibleCardProps) {
  const [isOpen, setOpen] = useState(initiallyOpen);
  return (
    <Card className="p-0">
      <Touchable
        className="min-h-[52px] flex-row items-center gap-3 px-4 py-3"
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
      >
        <Txt variant="title" className="min-w-0 flex-1">
          {title}
        </Txt>
        <Icon name={isOpen ? "chevron-up" : "chevron-down"} size={22} />
      </Touchable>
      {isOpen ? <View className="px-4 pb-4">{children}</View> : null}
    </Card>
  );
}
