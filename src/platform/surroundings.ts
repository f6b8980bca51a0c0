import { NavigationBar } from "expo-navigation-bar";
import { setBackgroundColorAsync } from "expo-system-ui";
import { Platform } from "react-native";

/** Colours what the device shows around the app: the ground behind its screens and the bar with Android's buttons. */
export function colourSurroundings(ground: string, isLight: boolean): void {
  setBackgroundColorAsync(ground).catch(() => undefined);
  if (Platform.OS === "android") NavigationBar.setStyle(isLight ? "dark" : "light");
}
