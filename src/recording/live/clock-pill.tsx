/*
 * Shows the time of a match, counting up or down, and reports presses to its owner. The start and
 * the pauses come in as props; a timer in here supplies the present time, from which the display
 * is worked out afresh at each tick.
 */
import { useEffect, useState } from "react";
import { View } from "react-native";
import { fmtDuration } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { type Pauses, playedMs } from "./clock";

export interface ClockPillProps extends Pauses {
  /**
   * Null, or a text that is no date, counts as no time played.
   */
  startedAt: string | null;
  /** The length of a match that the whistle ends; without one the clock counts up. */
  countdownMin: number | null;
  onPress: () => void;
}

/** The match clock. Pressing it pauses and resumes. */
export function ZeitPille({ startedAt, countdownMin, onPress, ...pauses }: ClockPillProps) {
  const t = useT();
  const { tinte } = useGlas();
  const { error } = useSemantik();
  const now = useNow();
  const isPaused = pauses.pausedSinceMs !== null;
  const played = playedMs(startedAt, pauses, now);
  // With 60 minutes and 45 played, 3,600,000 - 2,700,000 leaves 900,000 ms. Past the end it stays
  // at zero.
  const shown = countdownMin === null ? played : Math.max(0, countdownMin * 60_000 - played);
  // The null check keeps a clock that counts up from turning red at its start.
  const isUp = countdownMin !== null && shown === 0;

  return (
    <Touchable
      className="min-h-11 flex-row items-center gap-2 rounded-full border border-gline-mid bg-gpanel-mid px-3.5"
      accessibilityLabel={t(isPaused ? "live.resumeMatch" : "live.pauseAction")}
      onPress={onPress}
    >
      <View className="size-2 rounded-full" style={{ backgroundColor: isPaused ? tinte(0.3) : error }} />
      <GTxt variant="vaRow" style={{ color: isUp ? error : tinte(0.7), fontVariant: ["tabular-nums"] }}>
        {isPaused ? t("live.paused") : fmtDuration(shown)}
      </GTxt>
    </Touchable>
  );
}

function useNow(): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    // Reads the clock anew instead of adding 1000, so late ticks add no error.
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return now;
}
