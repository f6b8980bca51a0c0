/*
 * Holds the bars around the live score and the strip for messages between the keys. They keep no
 * state: what they show comes in as props, and a press calls one of the callbacks passed in. The
 * top bar carries publishing, minimizing, the clock and undo; the bottom bar carries undo, pause,
 * the menu and, for some matches, the whistle. Undo is locked in the bars while canUndo is false,
 * but left out of the message strip.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { LiveRegion } from "@/ui/primitives/live-region";
import { Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { type ClockPillProps, ZeitPille } from "./clock-pill";

interface RoundButtonProps {
  icon: IconName;
  /**
   * The button shows nothing but its icon, so this is the sole name that a screen reader has for
   * it.
   */
  label: string;
  onPress: () => void;
  disabled?: boolean;
}

function RoundButton({ icon, label, onPress, disabled }: RoundButtonProps) {
  return (
    <Touchable
      className="size-11 items-center justify-center rounded-full border border-gline-mid bg-gpanel-mid"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
    >
      <Icon name={icon} size={22} />
    </Touchable>
  );
}

export interface TopBarProps {
  clock: ClockPillProps;
  /** Whether the score is published; null when there is nowhere to publish it. */
  published: boolean | null;
  onPublish: () => void;
  /**
   * Leaves the live view by the chevron; what happens to the running match is up to the caller.
   */
  onMinimize: () => void;
  canUndo: boolean;
  onUndo: () => void;
}

/**
 * A published value of null removes the switch, whereas false shows it switched off, so the two
 * must not be merged into one falsy check. The empty flex-1 View takes the spare width and pushes
 * undo to the right edge.
 */
export function TopBar({ clock, published, onPublish, onMinimize, canUndo, onUndo }: TopBarProps) {
  const t = useT();
  return (
    <View className="h-11 flex-row items-center gap-2">
      {published === null ? null : <PublishToggle isOn={published} onPress={onPublish} />}
      <RoundButton icon="chevron-down" label={t("live.minimize")} onPress={onMinimize} />
      <ZeitPille {...clock} />
      <View className="flex-1" />
      <Touchable
        className="h-11 w-16 items-center justify-center rounded-full border border-gline-mid bg-gpanel-mid"
        accessibilityLabel={t("live.undo")}
        disabled={!canUndo}
        onPress={onUndo}
      >
        <Icon name="undo" size={22} />
      </Touchable>
    </View>
  );
}

/**
 * The caption is the same in both states and sighted users tell them apart by the dot and the
 * strength of the text. Screen readers depend on the switch role and aria-checked for that.
 */
function PublishToggle({ isOn, onPress }: { isOn: boolean; onPress: () => void }) {
  const t = useT();
  const { tinte } = useGlas();
  const { error } = useSemantik();
  return (
    <Touchable
      accessibilityRole="switch"
      aria-checked={isOn}
      accessibilityLabel={t("draw.liveToggle")}
      onPress={onPress}
      className="min-h-11 flex-row items-center gap-1.5 px-1 active:opacity-70"
    >
      <View className="size-2 rounded-full" style={{ backgroundColor: isOn ? error : tinte(0.3) }} />
      <GTxt variant="vaRow" style={{ color: tinte(isOn ? 1 : 0.6) }}>
        {t("draw.liveToggle")}
      </GTxt>
    </Touchable>
  );
}

/**
 * Leave whistle out for a match that does not end by it; the bar then has no whistle key.
 */
export interface BottomBarProps {
  canUndo: boolean;
  onUndo: () => void;
  isPaused: boolean;
  onPause: () => void;
  onMenu: () => void;
  /** For a match that the whistle ends. */
  whistle?: { onHint: () => void; onWhistle: () => void };
}

/**
 * How long the whistle must be held before it counts.
 */
const WHISTLE_HOLD_MS = 500;

/**
 * The whistle key has two meanings: a short press calls onHint, and a press held for 500 ms calls
 * onWhistle. A stray touch therefore brings the hint and does not end the match.
 */
export function BottomBar({ canUndo, onUndo, isPaused, onPause, onMenu, whistle }: BottomBarProps) {
  const t = useT();
  const { error } = useSemantik();
  return (
    <View className="h-11 flex-row items-center gap-2">
      <Touchable
        className="min-h-11 min-w-0 shrink flex-row items-center gap-2 px-1"
        disabled={!canUndo}
        onPress={onUndo}
      >
        <Icon name="undo" size={20} />
        <GTxt variant="vaRow" className="shrink" numberOfLines={1}>
          {t("live.undo")}
        </GTxt>
      </Touchable>
      <View className="flex-1" />
      {whistle ? (
        <Touchable
          className="min-h-11 flex-row items-center gap-1.5 px-2"
          accessibilityLabel={t("live.whistleTitle")}
          accessibilityHint={t("live.whistleHold")}
          delayLongPress={WHISTLE_HOLD_MS}
          onPress={whistle.onHint}
          onLongPress={whistle.onWhistle}
        >
          <Icon name="whistle" size={20} color={error} />
          <GTxt variant="vaRow" style={{ color: error }}>
            {t("live.whistleTitle")}
          </GTxt>
        </Touchable>
      ) : null}
      <RoundButton icon={isPaused ? "play" : "pause"} label={t("live.pauseAction")} onPress={onPause} />
      <RoundButton icon="dots-horizontal" label={t("live.endMenu")} onPress={onMenu} />
    </View>
  );
}

/**
 * A text of null means that there is no message; the strip then stays in the layout without its
 * panel.
 */
export interface ToastPanelProps {
  text: string | null;
  /** The score by now, for who hears the message and does not see the board. */
  score: string;
  /**
   * Whether the message offers undo beside it. Without it the text gets the full width.
   */
  canUndo: boolean;
  onUndo: () => void;
}

/** Two pairs by their full names: who got the point stands at the end, and must not be cut off. */
const LONG_TEXT = 60;

/** Its place is kept free, so that no key moves or is covered when a message comes. */
export function ToastPanel({ text, score, canUndo, onUndo }: ToastPanelProps) {
  const t = useT();
  // Made even when there is no text; the check at the live region below holds it back, so the
  // score alone is not announced as news. The same wording labels the visible message.
  const spoken = vorlese(text, score);
  // A text of exactly 60 characters keeps the normal size and one of 61 gets the small one. Two
  // small lines take 28 in height, about 32 at the largest allowed scaling of 1.15, which is why
  // the scaling is capped in a strip of fixed height.
  return (
    <LiveRegion news={text && spoken} className="h-10">
      {text === null ? null : (
        <GlassPanel tier="active" radius={14} className="h-10 flex-row items-center gap-3 px-3.5">
          <Spoken label={spoken} className="min-w-0 flex-1">
            <GTxt
              variant="vaSub"
              className={`font-manrope-bold text-gink ${text.length > LONG_TEXT ? "text-[11px] leading-[14px]" : ""}`}
              numberOfLines={2}
              maxFontSizeMultiplier={1.15}
            >
              {text}
            </GTxt>
          </Spoken>
          {canUndo ? (
            <Touchable
              className="h-10 justify-center"
              slop={{ top: 2, bottom: 2, sides: 14 }}
              onPress={onUndo}
            >
              <GTxt variant="vaSub" className="font-manrope-extrabold text-gaccent">
                {t("live.undo")}
              </GTxt>
            </Touchable>
          ) : null}
        </GlassPanel>
      )}
    </LiveRegion>
  );
}
