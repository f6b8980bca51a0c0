/*
 * Stacks a step's headline over its caption, and marks the headline as a level-one header so that
 * screen readers announce it as one.
 */
import { View } from "react-native";
import { Txt } from "@/ui/kit/text";

/** What a step asks, and why. */
export function Question({ title, text }: { title: string; text: string }) {
  return (
    <View className="gap-1.5">
      <Txt variant="headline" accessibilityRole="header" aria-level={1}>
        {title}
      </Txt>
      <Txt variant="caption" className="leading-[19px]">
        {text}
      </Txt>
    </View>
  );
}
