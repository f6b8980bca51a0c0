/*
 * Lays out options as wrapping texts, of which the chosen one is underlined and in full ink. The
 * choice lives with the caller: a press goes through `choose` to `onChange`, and the mark moves
 * when the new `value` comes back.
 */
import { View } from "react-native";
import { haptics } from "@/platform/haptics";
import type { Choice } from "@/ui/primitives/choice";
import { PlainText } from "@/ui/primitives/plain-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";

export interface GOptProps<V> {
  options: readonly Choice<V>[];
  value: V;
  onChange: (value: V) => void;
}

/** A row of short texts to choose from, such as the number of games in a set. */
export function GOpt<V extends string | number | boolean | null>({ options, value, onChange }: GOptProps<V>) {
  const textInk = useTextInk();
  // Pressing the option that is already chosen also gives feedback and calls `onChange`, so
  // callers must accept the same value again.
  const choose = (next: V) => {
    haptics.selection();
    onChange(next);
  };

  return (
    <View className="shrink flex-row flex-wrap justify-end gap-x-5 gap-y-4">
      {options.map((option) => {
        // Compared strictly, so 3 does not match "3". The key below is the value as a string, so
        // two options must not differ in type alone.
        const selected = option.value === value;
        return (
          <Touchable
            key={String(option.value)}
            selected={selected}
            slop={8}
            onPress={() => choose(option.value)}
            className="min-h-7 min-w-7 items-center justify-center"
          >
            <PlainText
              className={`font-manrope-semibold text-[15px] ${selected ? "underline" : ""}`}
              style={{ fontVariant: ["tabular-nums"], color: textInk(selected ? 1 : 0.55) }}
            >
              {option.label}
            </PlainText>
          </Touchable>
        );
      })}
    </View>
  );
}
