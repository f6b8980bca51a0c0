/*
 * Shows a value above its label, as a plain View or, given an onPress, as a Touchable with a bar
 * below that marks the active one.
 */
import { View } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { Touchable } from "@/ui/primitives/touchable";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useTextInk } from "@/ui/theme/readable-colours";
import { colors } from "@/ui/theme/tokens";
import { Txt } from "./text";

export interface KpiProps {
  value: string | number;
  label: string;
  onPress?: () => void;
  /**
   * Without onPress there is no bar, but the classic skin still turns the value gold.
   */
  active?: boolean;
  className?: string;
}

/** A key figure; pressable figures choose what the rest of the screen shows. */
export function Kpi({ value, label, onPress, active = false, className }: KpiProps) {
  const textInk = useTextInk();
  const glass = useGlassSkin();
  // Under glass just a pressable figure that is not active is dimmed; otherwise undefined leaves
  // the colour to the text variant.
  const glassColor = onPress && !active ? textInk(0.65) : undefined;
  const color = glass ? glassColor : active ? colors.gold : undefined;
  const classes = mergeClasses("min-w-0 items-center gap-1", className);
  const content = (
    <>
      <Txt variant="stat" className="text-center" style={color !== undefined && { color }}>
        {value}
      </Txt>
      <Txt variant="label" className="text-center">
        {label}
      </Txt>
    </>
  );

  if (!onPress) return <View className={classes}>{content}</View>;
  // The inactive bar is transparent and not left out, so the figure keeps its height when it
  // becomes active.
  const bar = active ? (glass ? "bg-gink" : "bg-gold") : "bg-transparent";
  return (
    <Touchable selected={active} onPress={onPress} className={`${classes} min-w-11 active:opacity-80`}>
      {content}
      <View className={`mt-1 h-0.5 w-6 rounded-full ${bar}`} />
    </Touchable>
  );
}
