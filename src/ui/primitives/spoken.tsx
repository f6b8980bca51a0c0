import { Platform, View, type ViewProps } from "react-native";

// Browsers speak a label only on an element with a role, and an image's parts are not read one by one.
const ROLE = Platform.OS === "web" ? "img" : undefined;

/** A block that screen readers meet as one element, with `label` as its text. */
export function Spoken({ label, ...rest }: ViewProps & { label: string }) {
  return <View accessible role={ROLE} accessibilityLabel={label} {...rest} />;
}

/** Withholds what is inside from screen readers. */
export const SILENT = {
  "aria-hidden": true,
  accessibilityElementsHidden: true,
  importantForAccessibility: "no-hide-descendants",
} as const;
