/*
 * Controls for choosing one of several options: a full-width segmented bar, underlined tabs and
 * two small switches. None of them stores the choice; each compares its options with the caller's
 * value and reports a press through `onChange`. They differ in what a press on the current option
 * does. The bar and the tabs drop it and give a haptic tick for a real change, one small switch
 * drops it without a tick, and the other passes it on.
 */
import { View } from "react-native";
import { haptics } from "@/platform/haptics";
import { GTxt } from "@/ui/glass/glass-text";
import type { Choice } from "@/ui/primitives/choice";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

export interface SwitchProps<V extends string> {
  /**
   * Option values serve as React keys, so they must be unique within one control.
   */
  options: readonly Choice<V>[];
  value: V;
  onChange: (value: V) => void;
  accessibilityLabel?: string;
}

/** Reports a new choice, with a tick; the choice that already holds is none. */
function select<V extends string>(
  { value, onChange }: Pick<SegmentsProps<V>, "value" | "onChange">,
  next: V,
) {
  // While `value` is null no option equals it, so the first press always gets through.
  if (next === value) return;
  haptics.selection();
  onChange(next);
}

/**
 * `value` is taken out and declared again because only this control may start without a choice.
 */
export interface SegmentsProps<V extends string> extends Omit<SwitchProps<V>, "value"> {
  /** Null while nothing has been chosen. */
  value: V | null;
  /**
   * Leaves out the track, that is its border, padding, rounding and fill, so only the segments
   * remain.
   */
  flach?: boolean;
  /** Gives longer labels more room, for many options. */
  nachLabel?: boolean;
  /** For long labels, which break where they would be cut off. */
  wraps?: boolean;
}

/** A segmented control over the full width. */
export function SegmentsVA<V extends string>({
  flach = false,
  nachLabel = false,
  wraps = false,
  ...props
}: SegmentsProps<V>) {
  const { panel, tinte, ink } = useGlas();
  const textInk = useTextInk();
  // Both components take the same props here. `GTxt` gets no line limit, so a long label runs on
  // to further lines.
  const Label = wraps ? GTxt : FitText;
  const track = flach ? undefined : { borderRadius: VA_RADIUS.segmentTrack, backgroundColor: panel.quiet };
  return (
    <View
      className={`flex-row gap-1 ${flach ? "" : "border border-gline-hair p-[3px]"}`}
      style={track}
      accessibilityRole="tablist"
      accessibilityLabel={props.accessibilityLabel}
    >
      {props.options.map(({ value, label }) => {
        // Inside the loop `value` is the option's own, while `props.value` is the current choice.
        // That is why the props are kept whole instead of being unpacked.
        const isSelected = value === props.value;
        return (
          <Touchable
            key={value}
            accessibilityRole="tab"
            selected={isSelected}
            className={`min-h-[38px] min-w-0 items-center justify-center px-1.5 py-1.5 ${nachLabel ? "flex-auto" : "flex-1"}`}
            style={{ borderRadius: VA_RADIUS.segment, backgroundColor: isSelected ? tinte(0.1) : undefined }}
            slop={{ vertical: 3 }}
            onPress={() => select(props, value)}
          >
            <Label
              variant="vaRow"
              className="max-w-full text-center text-[12px] leading-[16px]"
              style={{ color: isSelected ? ink : textInk(0.65) }}
            >
              {label}
            </Label>
          </Touchable>
        );
      })}
    </View>
  );
}

/** Tabs over a hairline, the selected one underlined. */
export function TabsLine<V extends string>(props: Omit<SwitchProps<V>, "accessibilityLabel">) {
  const { ink } = useGlas();
  const textInk = useTextInk();
  return (
    <View className="flex-row gap-5 border-gline-hair border-b" accessibilityRole="tablist">
      {props.options.map(({ value, label }) => {
        // Tabs that are not selected keep a transparent underline of the same thickness, so labels
        // do not shift when the selection moves.
        const isSelected = value === props.value;
        return (
          <Touchable
            key={value}
            accessibilityRole="tab"
            selected={isSelected}
            // The underline covers the hairline.
            className={`-mb-px min-h-11 shrink justify-end gap-2 border-b-2 pb-2 ${isSelected ? "border-gink" : "border-transparent"}`}
            slop={4}
            onPress={() => select(props, value)}
          >
            <GTxt
              variant="vaRow"
              className={isSelected ? "font-manrope-extrabold" : "font-manrope-semibold"}
              style={{ color: isSelected ? ink : textInk(0.62) }}
              numberOfLines={1}
            >
              {label}
            </GTxt>
          </Touchable>
        );
      })}
    </View>
  );
}

/** A small switch as wide as its options. */
export function KleinerUmschalter<V extends string>(props: SwitchProps<V>) {
  // Filters here because `SmallSwitch` reports every press. Unlike `select`, it gives no haptic
  // tick.
  const change = (next: V) => {
    if (next !== props.value) props.onChange(next);
  };
  // `onChange` has to follow the spread, or the caller's unfiltered handler would win.
  return <SmallSwitch {...props} onChange={change} width="min-w-[60px]" />;
}

/** A small switch under a title. It also reports a press on the option that already holds. */
export function KompaktSchalter<V extends string>(props: SwitchProps<V>) {
  // The caller's own `onChange` goes through unfiltered, so it must cope with getting the value it
  // already has.
  return (
    <View className="mt-2.5 mb-0.5">
      <SmallSwitch {...props} width="min-w-16" />
    </View>
  );
}

/**
 * The shared body of both small switches. `width` is a class with the least width of an option,
 * which keeps short labels from making tiny targets. The track is only as wide as its options and
 * at most as wide as its parent; options may then shrink, and their labels are cut after one line.
 */
function SmallSwitch<V extends string>({
  options,
  value,
  onChange,
  accessibilityLabel,
  width,
}: SwitchProps<V> & { width: string }) {
  const { panel, tinte, ink } = useGlas();
  const textInk = useTextInk();
  return (
    <View
      className="max-w-full flex-row self-start border border-gline-hair p-0.5"
      style={{ borderRadius: VA_RADIUS.weltTrack, backgroundColor: panel.quiet }}
      accessibilityRole="tablist"
      accessibilityLabel={accessibilityLabel}
    >
      {options.map((option) => {
        // With a `value` that matches no option, nothing is highlighted and each option can still
        // be pressed.
        const isSelected = option.value === value;
        return (
          <Touchable
            key={option.value}
            accessibilityRole="tab"
            selected={isSelected}
            className={`min-h-8 shrink items-center justify-center px-2.5 ${width}`}
            style={{
              borderRadius: VA_RADIUS.weltSegment,
              backgroundColor: isSelected ? tinte(0.12) : undefined,
            }}
            slop={{ vertical: 6 }}
            onPress={() => onChange(option.value)}
          >
            <GTxt
              variant="vaMeta"
              className="font-manrope-bold"
              style={{ color: isSelected ? ink : textInk(0.6) }}
              numberOfLines={1}
            >
              {option.label}
            </GTxt>
          </Touchable>
        );
      })}
    </View>
  );
}
