import { Platform } from "react-native";

/** In a browser a pressable answers the space bar only when it is a button; switches and checkboxes need this. */
export function spaceBar(press: () => void) {
  if (Platform.OS !== "web") return null;
  return {
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== " ") return;
      event.preventDefault();
      press();
    },
  };
}
