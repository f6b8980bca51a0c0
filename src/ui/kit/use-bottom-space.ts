import { useSafeAreaInsets } from "react-native-safe-area-context";

/** Stays free under the last line of what scrolls, so that it never ends under the device's own bar. */
export function useBottomSpace(): { paddingBottom: number } {
  const { bottom } = useSafeAreaInsets();
  return { paddingBottom: Math.max(40, bottom + 16) };
}
