/*
 * Draws the keys with which the next point is entered, in one panel for each player in the given
 * order. A panel works out from the score whether its player serves, then shows either a single
 * point key or the keys for winners and errors, together with the serve keys. The panels hold no
 * score of their own: a press goes to the shared PointEntry with the panel's player, and the
 * change comes back through the state prop.
 */
import { useEffect, useRef } from "react";
import { Pressable, ScrollView, Text, View } from "react-native";
import type { PlayerSlot, ScoreState } from "@/engine/types";
import { pairByFirstNames } from "@/federation/first-names";
import { useT } from "@/i18n/provider";
import { keepSlidingTaps } from "@/platform/sliding-taps";
import { GIconBtn } from "@/ui/glass/g-icon-btn";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import type { PointEntry } from "./point-entry";

export interface ActionPanelsProps {
  entry: PointEntry;
  state: ScoreState;
  /**
   * The panels from top to bottom. A slot is also the React key of its panel, so it may stand here
   * once.
   */
  order: readonly PlayerSlot[];
  nameOf: (player: PlayerSlot) => string;
  /** Whether points are entered with the shot that decided them. */
  advanced: boolean;
  /** The screen has no height to spare. */
  isLow: boolean;
}

/** The keys for the next point, one panel a side. On a very low screen they scroll. */
export function ActionPanels({ order, ...panel }: ActionPanelsProps) {
  const keys = useRef<View>(null);
  // Runs once after mounting, when the ref already holds the outer View. What keepSlidingTaps
  // returns becomes the effect's cleanup, so keep the short arrow form.
  useEffect(() => keepSlidingTaps(keys.current), []);
  return (
    <View ref={keys} className="flex-1">
      <ScrollView contentContainerClassName="grow gap-1.5" bounces={false}>
        {order.map((player) => (
          <ActionPanel key={player} player={player} {...panel} />
        ))}
      </ScrollView>
    </View>
  );
}

interface PanelProps extends Omit<ActionPanelsProps, "order"> {
  player: PlayerSlot;
}

/**
 * Passes entry, state, advanced and isLow through to the keys untouched; nameOf stops here, since
 * the keys get the finished name.
 */
function ActionPanel({ player, nameOf, ...panel }: PanelProps) {
  const t = useT();
  const { ink } = useGlas();
  const textInk = useTextInk();
  const name = nameOf(player);
  // The shorter form is for the narrow heading and the point key; the group's label for screen
  // readers keeps the full name.
  const called = pairByFirstNames(name);
  const serves = panel.state.server === player;
  // Both are components of the module, so their identity is stable between renders. Choosing one
  // by a function made in here would mount the keys anew with each new score.
  const Keys = panel.advanced ? ShotKeys : PointKeys;
  return (
    <GlassPanel
      role="group"
      aria-label={t("live.actionOf", { name })}
      radius={20}
      className={`px-2.5 ${panel.isLow ? "grow gap-1 pt-1 pb-1.5" : "flex-1 gap-1.5 pt-1.5 pb-2.5"}`}
    >
      <View className="flex-row items-center justify-between gap-3 px-1">
        <GTxt variant="vaRow" className="min-w-0 shrink" numberOfLines={1} maxFontSizeMultiplier={1.15}>
          {t("live.actionOf", { name: called })}
        </GTxt>
        <GTxt
          variant="vaSub"
          maxFontSizeMultiplier={1.15}
          className="shrink-0 font-manrope-bold"
          style={{ color: serves ? ink : textInk(0.55) }}
        >
          {t(serves ? "live.serving" : "live.receiving")}
        </GTxt>
      </View>
      <Keys player={player} name={called} serves={serves} {...panel} />
    </GlassPanel>
  );
}

/**
 * The name in here is the short one that ActionPanel made, not the result of nameOf.
 */
interface KeysProps extends Omit<PanelProps, "nameOf"> {
  name: string;
  serves: boolean;
}

/**
 * The serve keys come first here, while PointKeys puts them below its big key. The outcomes are
 * credited to the panel's own player: "unforced_error" in the upper panel means that the upper
 * player made the error, not that the point is theirs.
 */
function ShotKeys({ entry, player, serves, state, isLow }: KeysProps) {
  const t = useT();
  return (
    <>
      <ServeKeys {...{ entry, player, serves, state, isLow }} />
      <View className={`min-h-12 flex-row gap-2 ${isLow ? "grow" : "flex-[3]"}`}>
        <GIconBtn
          large
          icon="winner"
          caption={t("live.winner")}
          onPress={() => entry.doOutcome(player, "winner")}
        />
        <GIconBtn
          large
          icon="forced"
          caption={t("live.forcedShort")}
          onPress={() => entry.doOutcome(player, "forced_error")}
        />
        <GIconBtn
          large
          icon="unforced"
          caption={t("live.unforcedShort")}
          onPress={() => entry.doOutcome(player, "unforced_error")}
        />
      </View>
    </>
  );
}

/**
 * One key gives the point to this panel's player without saying how it was made. Unless the screen
 * is low, it shares the free height with the serve row at 3 to 2, the same ratio that ShotKeys
 * uses, so the rows keep their proportions in both modes.
 */
function PointKeys({ entry, player, name, serves, state, isLow }: KeysProps) {
  const t = useT();
  const { ctaInk } = useGlas();
  return (
    <>
      <Pressable
        accessibilityRole="button"
        onPress={() => entry.onPoint(player)}
        className={`min-h-12 items-center justify-center rounded-2xl bg-gcta px-4 active:opacity-80 ${isLow ? "grow" : "flex-[3]"}`}
      >
        <Text
          className="text-center font-manrope-extrabold text-[22px] leading-[27px]"
          style={{ color: ctaInk }}
          numberOfLines={2}
          maxFontSizeMultiplier={1.3}
        >
          {t("live.point", { name })}
        </Text>
      </Pressable>
      <ServeKeys {...{ entry, player, serves, state, isLow }} />
    </>
  );
}

type ServeKeysProps = Pick<KeysProps, "entry" | "player" | "serves" | "state" | "isLow">;

/**
 * The returner's place for them stays empty: with every change of serve the other keys would move. On a low screen that
 * is better than keys that are out of sight.
 */
function ServeKeys({ entry, player, serves, state, isLow }: ServeKeysProps) {
  const t = useT();
  // On a low screen the returner's row goes altogether; otherwise the View below is drawn empty
  // and still takes its share of the height.
  if (isLow && !serves) return null;
  // Changes just the icon and the caption. Both forms call onServeFault with the player alone, so
  // whether the fault costs the point is not decided here.
  const isSecond = state.serveNumber === 2;
  return (
    <View className={`min-h-12 flex-row gap-2 ${isLow ? "grow" : "flex-[2]"}`}>
      {serves ? (
        <>
          <GIconBtn large icon="ace" caption={t("live.ace")} onPress={() => entry.doOutcome(player, "ace")} />
          <GIconBtn
            large
            icon={isSecond ? "dfault" : "fault"}
            caption={t(isSecond ? "live.doubleFault" : "live.faultShort")}
            onPress={() => entry.onServeFault(player)}
          />
        </>
      ) : null}
    </View>
  );
}
