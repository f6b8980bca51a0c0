/*
 * Asks through the system's alert and resolves with the position of the pressed button.
 */
import { Alert } from "react-native";
import type { Dialog } from "./dialogs";

export function ask({ title, message, buttons }: Dialog): Promise<number> {
  return new Promise((resolve) => {
    // Without a cancel button this is -1, which then stands for a dismissal.
    const dismissed = buttons.findIndex((button) => button.style === "cancel");
    Alert.alert(
      title,
      message,
      buttons.map(({ label, style }, index) => ({ text: label, style, onPress: () => resolve(index) })),
      { cancelable: true, onDismiss: () => resolve(dismissed) },
    );
  });
}
