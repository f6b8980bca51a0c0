/*
 * A text field that shows focus and error in its border and can carry an icon in front and
 * something behind. Alone, the TextInput wears the box itself; with an icon or a trailing part, a
 * View around it does. Inside a FormField it takes its accessibility label from there.
 */
import { type ReactNode, type Ref, use, useState } from "react";
import { type BlurEvent, type FocusEvent, TextInput, type TextInputProps, View } from "react-native";
import { TABULAR } from "@/ui/display";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import { FieldLabel } from "./form-field";
import { Icon, type IconName } from "./icon";

/**
 * What a caller passes beyond the named props is spread after the defaults, so an
 * accessibilityLabel given here wins over the one from FieldLabel.
 */
export interface InputProps extends TextInputProps {
  ref?: Ref<TextInput>;
  error?: boolean;
  tabular?: boolean;
  icon?: IconName;
  trailing?: ReactNode;
}

export function Input({
  className,
  error = false,
  tabular = false,
  icon,
  trailing,
  style,
  onFocus,
  onBlur,
  ...rest
}: InputProps) {
  const { ink, tinte } = useGlas();
  const textInk = useTextInk();
  const glass = useGlassSkin();
  const [focused, setFocused] = useState(false);
  // The caller's handler is called from here, because the field needs the event itself to colour
  // its border.
  const focus = (event: FocusEvent) => {
    setFocused(true);
    onFocus?.(event);
  };
  const blur = (event: BlurEvent) => {
    setFocused(false);
    onBlur?.(event);
  };

  const surface = glass ? "rounded-gact bg-gpanel-mid" : "rounded-tile bg-card";
  const box = `min-h-12 border px-4 ${surface} ${borderClass(glass, error, focused)}`;
  const text = `py-3 text-[16px] web:outline-none ${glass ? "font-manrope text-gink" : "font-lexend text-white"}`;
  // Decides who gets the box and className. Going from one form to the other makes React mount the
  // TextInput anew, which costs it the focus; a trailing part that comes and goes should be null
  // and not undefined, since null keeps the frame.
  const framed = icon !== undefined || trailing !== undefined;
  const input = (
    <TextInput
      placeholderTextColor={glass ? textInk(0.45) : colors.faint}
      selectionColor={glass ? ink : colors.gold}
      aria-invalid={error}
      // A placeholder goes with the first letter, and the field would have no name.
      accessibilityLabel={use(FieldLabel) ?? rest.placeholder}
      {...rest}
      onFocus={focus}
      onBlur={blur}
      className={framed ? `min-w-0 flex-1 ${text}` : mergeClasses(`${box} ${text}`, className)}
      style={tabular ? [TABULAR, style] : style}
    />
  );
  if (!framed) return input;

  return (
    <View className={mergeClasses(`flex-row items-center gap-2.5 ${box}`, className)}>
      {icon && <Icon name={icon} size={18} color={glass ? tinte(0.55) : colors.faint} />}
      {input}
      {trailing}
    </View>
  );
}

/**
 * Error goes before focus: a focused field with an error keeps border-error.
 */
function borderClass(glass: boolean, error: boolean, focused: boolean): string {
  if (error) return "border-error";
  if (focused) return glass ? "border-gink/50" : "border-gold";
  return glass ? "border-gline-hair" : "border-line";
}
