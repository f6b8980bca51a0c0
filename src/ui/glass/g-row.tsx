import type { ReactNode } from "react";
import { View } from "react-native";

export interface GRowProps {
  divider?: boolean;
  children: ReactNode;
}

/** A setting: what it is at the start of the row, its control at the end. */
export function GRow({ divider = true, children }: GRowProps) {
  return (
    <View
      className={`min-h-12 flex-row items-center justify-between gap-4 py-3 ${divider ? "border-gline-hair border-t" : ""}`}
    >
      {children}
    </View>
  );
}
