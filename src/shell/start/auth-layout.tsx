import { Stack } from "expo-router";
import { useThema } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";

/** The sign-in screens. */
export function AuthLayout() {
  const { thema, glas } = useThema();
  const backgroundColor = thema === "dunkel" ? colors.court : glas.ground;
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor } }}>
      {/* The first one is where the stack begins anew when the account changes. */}
      <Stack.Screen name="welcome" />
    </Stack>
  );
}
