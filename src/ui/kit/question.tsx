import type { ReactNode } from "react";
import { View } from "react-native";
import { Sheet, type SheetProps } from "./sheet";
import { Txt } from "./text";

/** A sheet that asks something, with the answers as buttons. */
export function Question({ body, children, ...sheet }: SheetProps & { body: string; children: ReactNode }) {
  return (
    <Sheet {...sheet}>
      <View className="gap-3 pb-2">
        <Txt variant="bodySmall">{body}</Txt>
        {children}
      </View>
    </Sheet>
  );
}
