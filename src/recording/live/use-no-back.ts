import { useFocusEffect } from "expo-router";
import { useCallback } from "react";
import { BackHandler, Platform } from "react-native";

/** Android's back gesture does nothing on this screen. An iPhone's is an option of the screen. */
export function useNoBack(): void {
  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== "android") return;
      const held = BackHandler.addEventListener("hardwareBackPress", () => true);
      return () => held.remove();
    }, []),
  );
}
