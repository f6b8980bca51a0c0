import type { ReactNode } from "react";
import { View } from "react-native";
import { Screen, type ScreenProps } from "@/ui/kit/screen";
import { BackHeader, type BackHeaderProps } from "./back-header";

export interface DetailScreenProps
  extends BackHeaderProps,
    Pick<ScreenProps, "keyboard" | "contentClassName" | "refreshControl" | "scrollRef"> {
  /** False for content that fills the screen or scrolls by itself. */
  scroll?: boolean;
  /** Stays below the content, above the keyboard. */
  footer?: ReactNode;
  children?: ReactNode;
}

const NONE = [] as const;

/** A screen behind another one: its head stays in place while the content scrolls. */
export function DetailScreen({
  scroll = true,
  keyboard,
  contentClassName,
  refreshControl,
  scrollRef,
  footer,
  children,
  ...header
}: DetailScreenProps) {
  return (
    <Screen glass keyboard={keyboard}>
      <View className="px-4">
        <BackHeader {...header} />
      </View>
      <Screen
        edges={NONE}
        scroll={scroll}
        contentClassName={contentClassName}
        refreshControl={refreshControl}
        scrollRef={scrollRef}
      >
        {children}
      </Screen>
      {footer}
    </Screen>
  );
}
