/*
 * Lays out a bar with a slot at each side and the wordmark or a title between them. The wordmark
 * wins over a title, and `onClose` over `left`; with neither wordmark nor title the middle stays
 * empty.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { IconButton } from "./icon-button";
import { Txt } from "./text";
import { Wordmark } from "./wordmark";

export interface AppBarProps {
  title?: string;
  wordmark?: boolean;
  left?: ReactNode;
  right?: ReactNode;
  /** Shows a close button in place of `left`. */
  onClose?: () => void;
}

/**
 * Both side slots keep a minimum width even when empty, so the title stays centred as long as
 * their content fits in it. A long title takes two lines and may shrink to 0.8 of its size.
 */
export function AppBar({ title, wordmark = false, left, right, onClose }: AppBarProps) {
  const t = useT();
  // In the glass skin the bar lets the screen's own ground show through.
  const ground = useGlassSkin() ? "bg-transparent" : "bg-court";
  return (
    <View className={`min-h-14 flex-row items-center px-3 ${ground}`}>
      <View className="min-w-16 shrink-0 items-start">
        {onClose ? (
          <IconButton name="close" accessibilityLabel={t("common.close")} onPress={onClose} />
        ) : (
          left
        )}
      </View>
      <View className="min-w-0 flex-1 items-center">
        {wordmark ? (
          <Wordmark />
        ) : title ? (
          <Txt
            variant="title"
            className="text-center leading-[21px]"
            numberOfLines={2}
            adjustsFontSizeToFit
            minimumFontScale={0.8}
            accessibilityRole="header"
            aria-level={1}
          >
            {title}
          </Txt>
        ) : null}
      </View>
      <View className="min-w-16 shrink-0 items-end">{right}</View>
    </View>
  );
}
