/*
 * Slides a panel up from the bottom edge, with an optional title, a list of actions and free
 * content. Layer puts it over the screen and handles the back button; the panel adds a close
 * button and a ground behind it that closes on a press. Choosing an action goes through
 * useCloseThen, which closes the sheet before the action runs.
 */
import type { ReactNode } from "react";
import { KeyboardAvoidingView, Pressable, ScrollView, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n/provider";
import { haptics } from "@/platform/haptics";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { switchedOn } from "@/ui/primitives/touchable";
import { useThema } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import { Icon, type IconName } from "./icon";
import { IconButton } from "./icon-button";
import { Layer, useCloseThen } from "./layer";
import { Txt } from "./text";

export interface SheetAction {
  /** Also tells the actions of a sheet apart. */
  label: string;
  icon: IconName;
  onPress: () => void;
  destructive?: boolean;
  /** For choices: whether it is the one that holds. */
  selected?: boolean;
}

export interface SheetProps {
  open: boolean;
  onClose: () => void;
  /**
   * Also names the layer for screen readers. Without it the whole head is left out, the close
   * button too, and the ground or the back button closes the sheet.
   */
  title?: string;
  /**
   * Stand above the children in the same scroll area, whose scroll bar shows from seven actions
   * on.
   */
  actions?: readonly SheetAction[];
  /**
   * Buttons in here do not close the sheet on their own; they can use useCloseThen as the actions
   * do.
   */
  children?: ReactNode;
}

/**
 * Panel is a component of its own below Layer, so that its hooks read the insets Layer provides
 * and not those of the screen underneath.
 */
export function Sheet({ open, ...panel }: SheetProps) {
  return (
    <Layer aria-label={panel.title} open={open} onClose={panel.onClose} transparent>
      <Panel {...panel} />
    </Layer>
  );
}

function Panel({ onClose, title, actions = [], children }: Omit<SheetProps, "open">) {
  const t = useT();
  const glass = useGlassSkin();
  const insets = useSafeAreaInsets();
  // Limits the panel to the window less the top inset and 24, but never to less than 240: a height
  // of 800 with an inset of 50 allows 726, while 250 without an inset would give 226 and so takes
  // 240.
  const { height } = useWindowDimensions();
  const skin = glass ? "rounded-t-gbig border-gline-mid border-t bg-gsheet" : "rounded-t-board bg-card";

  return (
    <KeyboardAvoidingView behavior="padding" className="flex-1 justify-end">
      <View
        accessibilityViewIsModal
        className={`w-full max-w-[640px] shrink self-center px-2 pt-4 ${skin}`}
        style={{
          maxHeight: Math.max(240, height - insets.top - 24),
          paddingBottom: Math.max(insets.bottom, 20),
        }}
      >
        {title ? (
          <View className="min-h-11 flex-row items-center justify-between gap-3 px-2 pb-2">
            <Txt variant="title" accessibilityRole="header" className="min-w-0 flex-1">
              {title}
            </Txt>
            <IconButton name="close" accessibilityLabel={t("common.close")} onPress={onClose} />
          </View>
        ) : null}
        <ScrollView
          className="grow-0"
          contentContainerClassName="gap-1 px-2"
          bounces={false}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={actions.length > 6}
        >
          {actions.map((action) => (
            <ActionRow key={action.label} {...action} />
          ))}
          {children}
        </ScrollView>
      </View>
      {/* Drawn behind the panel, but after it for the keyboard and screen readers. */}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t("common.close")}
        onPress={onClose}
        className={`absolute inset-0 -z-10 ${glass ? "bg-gground/70" : "bg-court/70"}`}
      />
    </KeyboardAvoidingView>
  );
}

function ActionRow({ label, icon, onPress, destructive, selected }: SheetAction) {
  const { glas, semantik } = useThema();
  const glass = useGlassSkin();
  const closeThen = useCloseThen();
  // The action must not be called directly: on an iPhone it has to wait until the sheet has gone,
  // or it could open nothing. Elsewhere closeThen runs it right after onClose.
  const press = () => {
    haptics.selection();
    closeThen(onPress);
  };
  // For icons of ordinary actions; a destructive one takes the error colour for both icon and
  // label.
  const glyph = glass ? glas.tinte(0.7) : colors.muted;
  const pressed = glass ? "rounded-gact active:bg-gpanel-active" : "rounded-tile active:bg-tile";

  return (
    <Pressable
      accessibilityRole="button"
      {...switchedOn("button", selected)}
      onPress={press}
      className={`-mx-2 min-h-12 flex-row items-center gap-3 px-2 py-2.5 ${pressed}`}
    >
      <Icon name={icon} size={20} color={destructive ? semantik.error : glyph} />
      <Txt
        variant="bodyStrong"
        numberOfLines={2}
        className="min-w-0 flex-1"
        style={destructive && { color: semantik.error }}
      >
        {label}
      </Txt>
    </Pressable>
  );
}
