/*
 * Draws the heading line of a section or a month, with a link or a count at its end. Both exported
 * headings rename their title to `text` and pass the rest on to one shared row, differing in
 * letter spacing and in the props they accept.
 */
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { TextLink } from "./text-link";

interface HeadingProps {
  count?: string | number | null;
  linkLabel?: string;
  onLinkPress?: () => void;
}

export interface SectionRowProps extends HeadingProps {
  title: string;
  /** For names, which say little when they are cut. */
  titleLines?: number;
  className?: string;
}

/** The heading of a section, with a link or a count at its end. */
export function SectionRow({ title, className, ...rest }: SectionRowProps) {
  // `titleLines` travels in `rest`. Without it the title is cut after one line.
  return <Heading {...rest} text={title} className={className} abstand="tracking-[-0.4px]" />;
}

export interface MonthHeaderProps extends HeadingProps {
  label: string;
}

export function MonthHeader({ label, ...rest }: MonthHeaderProps) {
  // Its props offer neither `titleLines` nor `className`, so a month keeps to one line and the
  // plain row classes.
  return <Heading {...rest} text={label} abstand="tracking-[-0.3px]" />;
}

interface HeadingRowProps extends HeadingProps {
  text: string;
  titleLines?: number;
  abstand: string;
  className?: string;
}

function Heading({
  text,
  titleLines = 1,
  abstand,
  count,
  linkLabel,
  onLinkPress,
  className,
}: HeadingRowProps) {
  // The link needs both its label and its handler, and then hides the count. Without a link, null,
  // undefined and an empty string show nothing, but a count of 0 is shown, which a plain truth
  // check would lose.
  return (
    <View className={mergeClasses("min-h-11 flex-row items-center justify-between gap-3", className)}>
      <GTxt
        variant="vaSection"
        className={`shrink ${abstand}`}
        accessibilityRole="header"
        numberOfLines={titleLines}
      >
        {text}
      </GTxt>
      {linkLabel && onLinkPress ? (
        <TextLink label={linkLabel} onPress={onLinkPress} />
      ) : count == null || count === "" ? null : (
        <GTxt variant="vaSub">{count}</GTxt>
      )}
    </View>
  );
}
