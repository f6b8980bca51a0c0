import { type ComponentPropsWithRef, createContext, use } from "react";
import { Text } from "react-native";

/** Inside, texts stay as large as they are drawn: a picture is the same whoever made it. */
export const FixedTextSize = createContext(false);

export type PlainTextProps = ComponentPropsWithRef<typeof Text>;

/**
 * A dot between two parts ends a full line, it never begins the next. Nor does the number of a team, "Damen 1", or of a
 * round.
 */
const keptTogether = (text: string): string =>
  text
    .replace(/[A-Za-zäöüß](?: \d\d)? \d{1,2}(?= · |$)/g, (end) => end.replaceAll(" ", "\u00a0"))
    .replaceAll(" · ", "\u00a0· ");

/** What the texts of all components are written with. */
export function PlainText({ children, ...props }: PlainTextProps) {
  // No last line of a single short word. Android does so by itself, a browser by the style sheet.
  const text = typeof children === "string" ? keptTogether(children) : children;
  // Android passes over soft hyphens unless it is told to hyphenate.
  const isHyphenated = typeof text === "string" && text.includes("\u00ad");
  return (
    <Text
      allowFontScaling={!use(FixedTextSize)}
      lineBreakStrategyIOS="push-out"
      android_hyphenationFrequency={isHyphenated ? "normal" : undefined}
      // In a browser. A page's own title says that it is the first.
      aria-level={props.accessibilityRole === "header" ? 2 : undefined}
      {...props}
    >
      {text}
    </Text>
  );
}
