/*
 * Renders a wrapping row of names with an @ in front, each looked up through spielerRoute. A name
 * without a route is still shown, but disabled. The name is also the React key, so the list should
 * not hold the same one twice.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { spielerRoute } from "@/backend/identity";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";

/** Who was there too. Each name leads to its player. */
export function TagLinks({ names }: { names: readonly string[] }) {
  const router = useRouter();
  // Without this an empty row would still count as a child in the parent's spacing.
  if (names.length === 0) return null;
  return (
    <View className="flex-row flex-wrap gap-x-3">
      {names.map((name) => {
        const route = spielerRoute(name);
        return (
          <Touchable
            key={name}
            className="min-h-9 max-w-full justify-center opacity-100"
            slop={{ vertical: 4 }}
            disabled={!route}
            accessibilityRole="link"
            onPress={() => route && router.push(route)}
          >
            <GTxt variant="vaRow" numberOfLines={1}>
              {["@", name].join("")}
            </GTxt>
          </Touchable>
        );
      })}
    </View>
  );
}
