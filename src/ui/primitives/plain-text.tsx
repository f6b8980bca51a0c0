import { type ComponentPropsWithRef, createContext, use } from "react";
import { Text } from "react-native";

/** Inside, texts stay as large as they are drawn: a picture is the same whoever made it. */
export const FixedTextSize = createContext(false);

export type PlainTextProps = ComponentPropsWithRef<typeof Text>;

/** What the texts of all components are written with. */
export function PlainText(props: PlainTextProps) {
  // No last line of a single short word. Android does so by itself, a browser by the style sheet.
  return <Text allowFontScaling={!use(FixedTextSize)} lineBreakStrategyIOS="push-out" {...props} />;
}
