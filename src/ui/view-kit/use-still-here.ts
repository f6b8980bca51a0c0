import { useNavigation } from "expo-router";

/** Whether the screen is still the one in front. Whoever left it while something was sent must not be moved again. */
export function useStillHere(): () => boolean {
  const navigation = useNavigation();
  return () => navigation.isFocused();
}
