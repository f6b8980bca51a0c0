/*
 * Lays out the parts of a form: select fields that wrap side by side, and a footer bar for the
 * button that completes it. A field keeps no value of its own. It shows what it is given and hands
 * a press to its caller, so a new choice appears only once the caller passes it in. Leading part,
 * texts and icon are built once and then wrapped in a pressable or a plain spoken block, depending
 * on `onPress`.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { FitText } from "@/ui/primitives/fit-text";
import { Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

/** The bar below a form, with the button that completes it. */
export function FormFooter({ children, hint }: { children?: ReactNode; hint?: string | null }) {
  const { chrome } = useGlas();
  // The larger of inset and 14 counts, not their sum: an inset of 34 pads 34, an inset of 0 still
  // pads 14.
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      className="gap-2 border-gline-hair border-t px-4 pt-3"
      style={{ backgroundColor: chrome, paddingBottom: Math.max(bottom, 14) }}
    >
      {children}
      {hint ? (
        <GTxt variant="vaMeta" className="text-center">
          {hint}
        </GTxt>
      ) : null}
    </View>
  );
}

/** A wrapping row in which select fields stand side by side. */
export function FormGrid({ children }: { children?: ReactNode }) {
  return <View className="flex-row flex-wrap gap-2.5">{children}</View>;
}

/**
 * The keys are also the values `trailingIcon` accepts, so an entry added here widens that prop by
 * itself.
 */
const TRAILING_ICONS = { down: "chevron-down", check: "check", search: "magnify" } as const;

export interface SelectFieldProps {
  label: string;
  /**
   * Null, undefined and an empty string all give way to the placeholder, which gets 0.5 instead of
   * 1 for its ink.
   */
  value?: string | null;
  placeholder?: string;
  leading?: ReactNode;
  trailingIcon?: keyof typeof TRAILING_ICONS | "none";
  /**
   * Without a handler the field is not a button, only a block read out as one label.
   */
  onPress?: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

/** A field whose value is chosen elsewhere, mostly in a sheet. */
export function SelectField({
  label,
  value,
  placeholder,
  leading,
  trailingIcon = "down",
  onPress,
  disabled = false,
  accessibilityLabel = vorlese(label, value || placeholder),
}: SelectFieldProps) {
  const { line, panel, tinte } = useGlas();
  const textInk = useTextInk();
  // `grow` with `basis-0` shares a row evenly, and the minimum width makes it wrap: two fields
  // need 280 plus the gap, otherwise the second moves to the next line.
  const className = "min-h-14 min-w-[140px] grow basis-0 flex-row items-center gap-2.5 border px-3 py-2";
  const style = { borderColor: line.quiet, backgroundColor: panel.quiet, borderRadius: VA_RADIUS.eingabe };
  const inhalt = (
    <>
      {leading}
      <View className="min-w-0 flex-1">
        <FitText variant="vaMeta">{label}</FitText>
        <FitText min={0.75} variant="vaRow" style={{ color: textInk(value ? 1 : 0.5) }}>
          {value || placeholder}
        </FitText>
      </View>
      {trailingIcon === "none" ? null : (
        <Icon name={TRAILING_ICONS[trailingIcon]} size={18} color={tinte(0.65)} />
      )}
    </>
  );
  // `disabled` is drawn by hand in this branch, as there is no press to block; the pressable below
  // takes the flag itself.
  if (!onPress) {
    return (
      <Spoken
        label={accessibilityLabel}
        className={`${className} ${disabled ? "opacity-40" : ""}`}
        style={style}
      >
        {inhalt}
      </Spoken>
    );
  }
  return (
    <Touchable
      className={className}
      style={style}
      onPress={onPress}
      disabled={disabled}
      accessibilityLabel={accessibilityLabel}
    >
      {inhalt}
    </Touchable>
  );
}
