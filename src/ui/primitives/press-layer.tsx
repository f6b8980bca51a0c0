import { Pressable, StyleSheet, View, type ViewProps } from "react-native";
import { SILENT, Spoken } from "./spoken";
import { switchedOn } from "./touchable";

export interface PressLayerProps {
  /** What the whole panel says. */
  label: string;
  onPress?: () => void;
  onLongPress?: () => void;
  /** For a panel that unfolds. */
  expanded?: boolean;
  /** For one that stays switched on. */
  selected?: boolean;
}

/**
 * Makes a panel pressable that has controls of its own: a button inside a button cannot be reached. It is the
 * panel's first child; what is not a control stands in `Through`, and rows that hold both have the style `BETWEEN`.
 */
export function PressLayer({ label, onPress, onLongPress, expanded, selected }: PressLayerProps) {
  if (!onPress) return <Spoken label={label} className="absolute inset-0" />;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-expanded={expanded}
      {...switchedOn("button", selected)}
      className="absolute inset-0 active:bg-gpanel-active"
      onPress={onPress}
      onLongPress={onLongPress}
    />
  );
}

interface ThroughProps extends ViewProps {
  /** Screen readers stop here too, because the panel does not say what is inside. */
  spoken?: boolean;
}

/** Lets touches through to the panel, which also speaks for what is inside. */
export const Through = ({ spoken = false, style, ...rest }: ThroughProps) => (
  <View {...(spoken ? {} : SILENT)} {...rest} style={[{ pointerEvents: "none" }, style]} />
);

// Browsers know this value only from a style sheet.
export const { BETWEEN } = StyleSheet.create({ BETWEEN: { pointerEvents: "box-none" } });
