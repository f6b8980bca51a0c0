import { Text } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";

export function Wordmark({ size = 18 }: { size?: number }) {
  const glass = useGlassSkin();
  const [face, first, second] = glass
    ? ["font-manrope-bold", "text-gink", "text-gink/55"]
    : ["font-lexend-bold", "text-white", "text-gold"];
  const style = { fontSize: size, letterSpacing: size * 0.02 };
  return (
    <Text className={`${face} ${first}`} style={style} accessibilityLabel="Lobbit">
      LOB
      <Text className={`${face} ${second}`} style={style}>
        BIT
      </Text>
    </Text>
  );
}
