/*
 * Draws a bar of equally wide segments on one glass panel, with the chosen one filled. As the
 * caller holds `value`, a press only reports the option through `onChange`, and the fill moves
 * with the next render.
 */
import { View } from "react-native";
import { haptics } from "@/platform/haptics";
import type { Choice } from "@/ui/primitives/choice";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { GlassPanel } from "./glass-panel";

export interface GSegProps<V> {
  options: readonly Choice<V>[];
  value: V;
  onChange: (value: V) => void;
  className?: string;
}

/**
 * `V` is limited to plain values because each option is compared with `===` and keyed by its
 * string form; null can stand for a choice such as "none".
 */
export function GSeg<V extends string | number | boolean | null>({
  options,
  value,
  onChange,
  className,
}: GSegProps<V>) {
  const textInk = useTextInk();
  // Runs for the chosen segment too, so `onChange` may receive the value it already has.
  const choose = (next: V) => {
    haptics.selection();
    onChange(next);
  };

  return (
    <GlassPanel tier="mid" radius={999} className={className}>
      <View className="flex-row p-[5px]">
        {options.map((option) => {
          const selected = option.value === value;
          // The segments touch each other, so the press area grows only upwards and downwards;
          // sideways it would reach into the neighbour.
          return (
            <Touchable
              key={String(option.value)}
              selected={selected}
              slop={{ vertical: 5 }}
              onPress={() => choose(option.value)}
              className={`min-h-9 flex-1 items-center justify-center rounded-full px-2 ${selected ? "bg-gink/20" : ""}`}
            >
              <FitText
                className={`text-[13px] ${selected ? "font-manrope-semibold" : "font-manrope-medium"}`}
                style={{ color: textInk(selected ? 1 : 0.65) }}
              >
                {option.label}
              </FitText>
            </Touchable>
          );
        })}
      </View>
    </GlassPanel>
  );
}
