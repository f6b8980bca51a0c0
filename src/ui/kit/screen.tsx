/*
 * Frames a screen: it pads the chosen edges by the safe area insets, paints the ground and, if
 * asked, lifts the content above the keyboard. The content either scrolls or fills the space. When
 * it scrolls, a Listeners object goes down through ScrollNewsContext and is told of scrolling and
 * of changes in size, so that children can react without the screen rendering again. With glass
 * set, the whole frame is wrapped in GlassSkin, which the kit's components read to choose their
 * look.
 */
import { type ReactElement, type ReactNode, type Ref, useState } from "react";
import {
  KeyboardAvoidingView,
  Platform,
  type RefreshControlProps,
  ScrollView,
  useWindowDimensions,
  View,
} from "react-native";
import { useSafeAreaFrame, useSafeAreaInsets } from "react-native-safe-area-context";
import { Listeners } from "@/common/listeners";
import { GlassGround } from "@/ui/glass/glass-ground";
import { GlassSkin, useGlassSkin } from "@/ui/glass/glass-skin";
import { useSoon } from "@/ui/primitives/use-soon";
import { ScrollNewsContext } from "@/ui/primitives/when-near";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useBottomSpace } from "./use-bottom-space";

type Edge = "top" | "right" | "bottom" | "left";

export interface ScreenProps {
  children?: ReactNode;
  className?: string;
  /** Where to keep clear of the device's bars and corners. */
  edges?: readonly Edge[];
  /**
   * Scrolling content has its own side padding, so padded counts only without it;
   * contentClassName, refreshControl and scrollRef count only with it.
   */
  scroll?: boolean;
  contentClassName?: string;
  padded?: boolean;
  keyboard?: boolean;
  glass?: boolean;
  refreshControl?: ReactElement<RefreshControlProps>;
  scrollRef?: Ref<ScrollView>;
}

const TOP: readonly Edge[] = ["top"];

/** The frame of a screen. */
export function Screen({ className, edges = TOP, keyboard = false, glass = false, ...content }: ScreenProps) {
  const insets = useSafeAreaInsets();
  // With the default edges just the top gets a value; the other three stay undefined.
  const inset = (edge: Edge) => (edges.includes(edge) ? insets[edge] : undefined);
  // Read above the GlassSkin that this screen may put up itself, so it tells of the surroundings
  // and not of the glass prop.
  const insideGlass = useGlassSkin();
  const ground = glass ? "bg-gground" : insideGlass ? "bg-transparent" : "bg-court";

  const frame = (
    <View
      role={glass ? "main" : undefined}
      className={mergeClasses(`flex-1 ${ground}`, className)}
      style={{
        paddingTop: inset("top"),
        paddingRight: inset("right"),
        paddingBottom: inset("bottom"),
        paddingLeft: inset("left"),
      }}
    >
      {glass && <GlassGround />}
      {keyboard ? (
        <AboveKeyboard>
          <Content {...content} />
        </AboveKeyboard>
      ) : (
        <Content {...content} />
      )}
    </View>
  );
  return glass ? <GlassSkin>{frame}</GlassSkin> : frame;
}

/** Neither phone system makes the window smaller for its keyboard. */
function AboveKeyboard({ children }: { children: ReactNode }) {
  // The offset is the height the frame lacks: a window of 852 and a frame of 798 give 54 on an
  // iPhone.
  const window = useWindowDimensions();
  const frame = useSafeAreaFrame();
  // An iPhone's modal screen begins further down than its window, which the keyboard's place is told in.
  const top = Platform.OS === "ios" ? window.height - frame.height : 0;
  return (
    <KeyboardAvoidingView className="flex-1" behavior="padding" keyboardVerticalOffset={top}>
      {children}
    </KeyboardAvoidingView>
  );
}

type ContentProps = Pick<
  ScreenProps,
  "children" | "scroll" | "contentClassName" | "padded" | "refreshControl" | "scrollRef"
>;

function Content({ children, scroll, contentClassName, padded, refreshControl, scrollRef }: ContentProps) {
  const bottomSpace = useBottomSpace();
  // Made once and kept in state, so that children which listen keep the same object through each
  // render.
  const [news] = useState(() => new Listeners());
  const tell = () => news.tell();
  // Until this turns true the ScrollView stands without its children. Content that does not scroll
  // is not held back, but the hook still has to run on each render.
  const isDue = useSoon();
  if (scroll) {
    return (
      <ScrollView
        ref={scrollRef}
        onScroll={tell}
        onContentSizeChange={tell}
        onLayout={tell}
        scrollEventThrottle={100}
        className="flex-1"
        contentContainerClassName={mergeClasses("gap-4 px-4 pt-2", contentClassName)}
        contentContainerStyle={bottomSpace}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        refreshControl={refreshControl}
      >
        <ScrollNewsContext value={news}>{isDue ? children : null}</ScrollNewsContext>
      </ScrollView>
    );
  }
  return padded ? <View className="flex-1 px-4">{children}</View> : children;
}
