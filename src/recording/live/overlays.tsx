/*
 * Draws what covers the live screen while play is interrupted, over or waiting for something.
 * Changeover, end and pause share one full-screen dialog, which takes the focus when it appears
 * and calls a stored function when it goes; the recovery banner and the waiting screen do without
 * it. State and callbacks come in as props, and the buttons only call back: when something is
 * shown or removed is up to whoever mounts it.
 */
import { type ReactNode, useEffect, useLayoutEffect, useRef } from "react";
import { StyleSheet, Text, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { formatScore } from "@/engine/score-text";
import type { EngineConfig, PlayerSlot, ScoreState } from "@/engine/types";
import { useT } from "@/i18n/provider";
import { moveFocusInto } from "@/platform/focus";
import { TABULAR } from "@/ui/display";
import { GlassCTA } from "@/ui/glass/glass-cta";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { LoadingState } from "@/ui/kit/states";
import { useGlas } from "@/ui/theme/theme";
import { setLine } from "./score-lines";

interface OverlayProps {
  icon?: IconName;
  /**
   * Used twice: as the visible heading and as the name by which a screen reader announces the
   * dialog.
   */
  title: string;
  children?: ReactNode;
  /** At the very bottom, where a hasty second tap on a point key does not reach. */
  actions: ReactNode;
}

function Overlay({ icon, title, children, actions }: OverlayProps) {
  // At the bottom the larger value counts: an inset of 34 gives 34, an inset of 0 still gives 12.
  const insets = useSafeAreaInsets();
  const dialog = useRef<View>(null);
  const returnFocus = useRef<() => void>(undefined);
  // Before the browser takes the focus from the key that is covered now.
  useLayoutEffect(() => {
    // Runs once for each mount, so a new render while the dialog is open does not move the focus
    // again. The function that comes back is kept for the cleanup below.
    returnFocus.current = moveFocusInto(dialog.current);
  }, []);
  // The ref is read when the overlay goes, not when the effect is set up; without a stored
  // function nothing happens.
  useEffect(() => () => returnFocus.current?.(), []);
  return (
    <View
      ref={dialog}
      accessibilityViewIsModal
      role="dialog"
      aria-label={title}
      className="bg-gground px-5"
      style={[
        StyleSheet.absoluteFill,
        { paddingTop: insets.top, paddingBottom: Math.max(insets.bottom, 12) },
      ]}
    >
      <View className="flex-1 items-center justify-center gap-4">
        {icon ? <Icon name={icon} size={56} /> : null}
        <GTxt variant="display" className="text-center" accessibilityRole="header" aria-level={1}>
          {title}
        </GTxt>
        {children}
      </View>
      <View className="gap-2">{actions}</View>
    </View>
  );
}

/** How many signs of the largest digits stand beside each other on a small phone. */
const SIGNS_IN_LINE = 8;

/** A score that is too long for one line goes on in the next, set by set. */
function LargeScore({ score }: { score: string }) {
  // Two sets such as "7:6  6:4" are exactly 8 signs and keep the large size; a third makes 13 and
  // takes the small one.
  const size = score.length > SIGNS_IN_LINE ? "text-[44px] leading-[54px]" : "text-[64px] leading-[76px]";
  return (
    <Text
      allowFontScaling={false}
      className={`text-center font-manrope-bold text-gink ${size}`}
      style={TABULAR}
    >
      {score}
    </Text>
  );
}

export function ChangeoverOverlay({ state, onResume }: { state: ScoreState; onResume: () => void }) {
  const t = useT();
  // The last set is the one whose tiebreak is shown. Without a set or a tiebreak in it the points
  // are undefined and appear as 0 : 0.
  const points = state.sets.at(-1)?.tiebreak;
  // In a tiebreak its points take the large line, and the sets move below it in smaller type, but
  // only from the second set on. Otherwise the sets themselves are the large line.
  const isTiebreak = state.phase === "in_tiebreak";
  return (
    <Overlay
      icon="swap-vertical"
      title={t("live.changeover")}
      actions={<GlassCTA label={t("live.resumeMatch")} onPress={onResume} />}
    >
      {isTiebreak ? (
        <>
          <GTxt variant="label">{t("live.tiebreak")}</GTxt>
          <LargeScore score={`${points?.P1 ?? 0} : ${points?.P2 ?? 0}`} />
          {state.sets.length > 1 ? (
            <GTxt variant="title" style={TABULAR}>
              {setLine(state)}
            </GTxt>
          ) : null}
        </>
      ) : (
        <LargeScore score={setLine(state)} />
      )}
    </Overlay>
  );
}

export interface EndOverlayProps {
  state: ScoreState;
  config: EngineConfig;
  nameOf: (player: PlayerSlot) => string;
  onResult: () => void;
  /**
   * When false, the way back is left out altogether, not shown as a disabled button.
   */
  canUndo: boolean;
  onUndo: () => void;
}

export function EndOverlay({ state, config, nameOf, onResult, canUndo, onUndo }: EndOverlayProps) {
  const t = useT();
  const { winner } = state;
  // A draw and a missing winner share the neutral label, because nameOf takes a player and "draw"
  // is none.
  const confirm =
    winner && winner !== "draw"
      ? t("live.endeBestaetigen", { name: nameOf(winner) })
      : t("live.endeZumErgebnis");
  return (
    <Overlay
      icon="trophy-outline"
      title={t("live.endeTitel")}
      actions={
        <>
          <GlassCTA label={confirm} onPress={onResult} />
          {canUndo ? <GlassCTA quiet label={t("live.endeZurueck")} onPress={onUndo} /> : null}
        </>
      }
    >
      {state.finishedReason === "retirement" ? <GTxt variant="caption">{t("result.retired")}</GTxt> : null}
      <LargeScore score={formatScore(config, state)} />
    </Overlay>
  );
}

export function PauseOverlay({ onResume }: { onResume: () => void }) {
  const t = useT();
  return (
    <Overlay
      icon="pause"
      title={t("live.paused")}
      actions={<GlassCTA label={t("live.resumeMatch")} onPress={onResume} />}
    />
  );
}

/** For a match that is taken up again after a while. Lies below the score, which is what one wants to know then. */
export function RecoveryBanner({ onResume }: { onResume: () => void }) {
  const t = useT();
  // Covers only a strip at the bottom, so the score above stays in sight. It leaves the focus
  // where it is and relies on the alert role to be announced.
  const insets = useSafeAreaInsets();
  const { fallback, line } = useGlas();
  return (
    <View
      role="alert"
      className="absolute inset-x-3 gap-3 border p-4"
      style={{
        bottom: Math.max(insets.bottom, 12),
        borderRadius: 22,
        backgroundColor: fallback.active,
        borderColor: line.active,
      }}
    >
      <GTxt variant="vaSection">{t("live.recoveryTitle")}</GTxt>
      <GlassCTA label={t("live.recoveryResume")} onPress={onResume} />
    </View>
  );
}

/** While something is done that may need the network. */
export function Waiting() {
  // Fills its parent but does not take the focus as the dialogs do: there is nothing to press
  // here.
  const t = useT();
  return (
    <View className="bg-gground" style={StyleSheet.absoluteFill}>
      <LoadingState label={t("common.loading")} />
    </View>
  );
}
