/*
 * Lays out a row of a list: something in front, a title with an optional caption, and at the end a
 * trailing part and a chevron. The same content goes into a Pressable when there is an onPress and
 * into a plain View when there is none, so a row without an action is not announced as a button.
 */
import type { ReactNode } from "react";
import { Pressable, View } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useThema } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import { Icon } from "./icon";
import { Txt } from "./text";

export interface ListRowProps {
  leading?: ReactNode;
  title: ReactNode;
  caption?: ReactNode;
  trailing?: ReactNode;
  /**
   * Drawn after the trailing part; it does not make the row pressable by itself.
   */
  chevron?: boolean;
  onPress?: () => void;
  strong?: boolean;
  destructive?: boolean;
  disabled?: boolean;
  className?: string;
  /**
   * Holds for title and caption separately: 2 allows up to four lines in all.
   */
  titleLines?: number;
}

export function ListRow({
  leading,
  title,
  caption,
  trailing,
  chevron = false,
  onPress,
  strong = false,
  destructive = false,
  disabled = false,
  className,
  titleLines = 1,
}: ListRowProps) {
  const { glas, semantik } = useThema();
  const glass = useGlassSkin();
  const content = (
    <>
      {leading && <View className="shrink-0">{leading}</View>}
      <View className="min-w-0 flex-1 gap-0.5">
        <Txt
          variant={strong ? "bodyStrong" : "body"}
          numberOfLines={titleLines}
          style={destructive && { color: semantik.error }}
        >
          {title}
        </Txt>
        {caption ? (
          <Txt variant="caption" numberOfLines={titleLines}>
            {caption}
          </Txt>
        ) : null}
      </View>
      {(trailing || chevron) && (
        <View className="shrink-0 flex-row items-center gap-2">
          {trailing}
          {chevron && <Icon name="chevron-right" size={20} color={glass ? glas.tinte(0.45) : colors.faint} />}
        </View>
      )}
    </>
  );

  // The pressed ground reaches past the texts, which stay in line with their surroundings.
  const shape = "-mx-2 min-h-12 flex-row items-center gap-3 rounded-tile px-2 py-2.5";
  const pressed = glass ? "active:bg-gpanel-mid" : "active:bg-tile";
  // Disabled is asked first, so a disabled row is dimmed, with or without an onPress, and never
  // gets the pressed ground. A row with neither gets no extra class.
  const classes = mergeClasses(`${shape} ${disabled ? "opacity-40" : onPress ? pressed : ""}`, className);
  if (!onPress) return <View className={classes}>{content}</View>;
  return (
    <Pressable accessibilityRole="button" disabled={disabled} onPress={onPress} className={classes}>
      {content}
    </Pressable>
  );
}
