/*
 * Shows a value over its label and an optional hint, either as plain content or as a button.
 * `onPress` alone decides which: without it `active` has no effect, and the caller keeps track of
 * which figure is active.
 */
import { View } from "react-native";
import { Touchable } from "@/ui/primitives/touchable";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useTextInk } from "@/ui/theme/readable-colours";
import { GTxt } from "./glass-text";

export interface GFigureProps {
  value: string | number;
  label: string;
  hint?: string;
  onPress?: () => void;
  active?: boolean;
  className?: string;
}

/** A figure with its label; pressable figures choose what the rest of the screen shows. */
export function GFigure({ value, label, hint, onPress, active = false, className = "flex-1" }: GFigureProps) {
  const textInk = useTextInk();
  const classes = mergeClasses("min-w-0 items-start gap-1", className);
  // Only a pressable figure that is not chosen is dimmed; one that cannot be pressed keeps its
  // full ink.
  const resting = onPress && !active;
  const content = (
    <>
      <GTxt variant="stat" className="text-[22px] leading-[26px]" style={resting && { color: textInk(0.65) }}>
        {value}
      </GTxt>
      <GTxt variant="label">{label}</GTxt>
      {hint ? <GTxt variant="caption">{hint}</GTxt> : null}
    </>
  );

  if (!onPress) return <View className={classes}>{content}</View>;
  // The bar is there in both states and merely turns transparent, so choosing a figure does not
  // change its height.
  return (
    <Touchable selected={active} onPress={onPress} className={`${classes} min-h-11 active:opacity-70`}>
      {content}
      <View className={`mt-1 h-0.5 w-6 rounded-full ${active ? "bg-gink" : "bg-transparent"}`} />
    </Touchable>
  );
}
