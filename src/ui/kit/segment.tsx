/*
 * Offers a row of options of which one is selected. The caller holds the value: a press gives a
 * haptic and calls onChange, and the mark moves when the new value comes back. Each option draws
 * itself as an icon or as a text that may shrink, with colours that depend on the skin and on
 * whether it is selected.
 */
import { View } from "react-native";
import { haptics } from "@/platform/haptics";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import type { Choice } from "@/ui/primitives/choice";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useTextInk } from "@/ui/theme/readable-colours";
import { colors } from "@/ui/theme/tokens";
import { Icon, type IconName } from "./icon";

export interface SegmentOption<V> extends Choice<V> {
  /** Shown in place of the label, which then names the option for screen readers. */
  icon?: IconName;
}

export interface SegmentProps<V> {
  /**
   * The values must also differ as strings, since String(value) is the key: 1 and "1" would clash.
   */
  options: readonly SegmentOption<V>[];
  value: V;
  onChange: (value: V) => void;
  /** What the control stands on. */
  surface?: "canvas" | "card";
  /**
   * Each option is as wide as its content needs, and the control no wider than its options.
   * Otherwise they share the full width equally.
   */
  compact?: boolean;
  className?: string;
}

export function Segment<V extends string | number | boolean | null>({
  options,
  value,
  onChange,
  surface = "canvas",
  compact = false,
  className,
}: SegmentProps<V>) {
  const glass = useGlassSkin();
  // Does not compare with the current value, so onChange can be given the one that already holds.
  const choose = (next: V) => {
    haptics.selection();
    onChange(next);
  };
  // On a card the control takes bg-tile to stand out from it. Under glass the surface makes no
  // difference.
  const classic = `rounded-tile ${surface === "card" ? "bg-tile" : "bg-card"}`;
  const ground = glass ? "rounded-gact border border-gline-mid bg-gpanel-mid" : classic;
  const own = `flex-row p-[3px] ${ground} ${compact ? "self-start" : ""}`;

  return (
    <View className={mergeClasses(own, className)}>
      {options.map((option) => (
        <Option
          key={String(option.value)}
          {...option}
          selected={option.value === value}
          compact={compact}
          onPress={() => choose(option.value)}
        />
      ))}
    </View>
  );
}

interface OptionProps {
  label: string;
  icon?: IconName;
  selected: boolean;
  compact: boolean;
  onPress: () => void;
}

function Option({ label, icon, selected, compact, onPress }: OptionProps) {
  const textInk = useTextInk();
  const glass = useGlassSkin();
  const ground = glass ? "bg-gink/20" : "bg-tile-high";
  const width = compact ? "min-w-11 px-3.5" : "min-w-0 flex-1 px-1.5";
  // Selected gives 1, an unselected icon 0.5 and an unselected text 0.65. The classic skin knows
  // just two steps, white and muted.
  const glassColor = textInk(selected ? 1 : icon ? 0.5 : 0.65);
  const color = glass ? glassColor : selected ? colors.white : colors.muted;
  return (
    <Touchable
      accessibilityLabel={icon && label}
      selected={selected}
      slop={{ vertical: 4 }}
      onPress={onPress}
      className={`min-h-10 items-center justify-center rounded-[11px] py-2 ${width} ${selected ? ground : ""}`}
    >
      {icon ? (
        <Icon name={icon} size={18} color={color} />
      ) : (
        <FitText
          min={0.75}
          className={`text-[13px] ${glass ? "font-manrope-semibold" : "font-lexend-semibold"}`}
          style={{ color }}
        >
          {label}
        </FitText>
      )}
    </Touchable>
  );
}
