import type { ReactNode } from "react";
import { SafeAreaProvider, useSafeAreaFrame, useSafeAreaInsets } from "react-native-safe-area-context";

/** An iPhone's modal screen begins below the bar with the clock, so its own edges count, not the window's. */
export function ModalFrame({ children }: { children: ReactNode }) {
  const frame = useSafeAreaFrame();
  const insets = useSafeAreaInsets();
  // Until they are measured.
  const initialMetrics = { frame, insets: { ...insets, top: 0 } };
  return <SafeAreaProvider initialMetrics={initialMetrics}>{children}</SafeAreaProvider>;
}
