import type { ReactNode } from "react";
import { GestureHandlerRootView } from "react-native-gesture-handler";

/** Gestures are recognised inside this view only. */
export const GestureRoot = ({ children }: { children: ReactNode }) => (
  <GestureHandlerRootView style={{ flex: 1 }}>{children}</GestureHandlerRootView>
);
