/*
 * Draws one event as a card with up to three places to press: the main text, a star beside it and
 * a detail line at the foot. The main text and the detail line run the same `onPress`, while the
 * star lies outside both, so that marking an event does not open it as well. The card keeps no
 * state of its own. The star is filled by `starred`, which the caller has to change when
 * `onToggleStar` is called.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

export interface EventCardProps {
  dateLabel: string;
  name: string;
  place?: string | null;
  surface?: string | null;
  detail?: string | null;
  /**
   * Has no effect without `onToggleStar`, as the star is drawn only together with its handler.
   */
  starred?: boolean;
  onToggleStar?: () => void;
  onPress: () => void;
}

/** A tournament in a calendar. */
export function EventCard(props: EventCardProps) {
  const { dateLabel, name, place, surface, detail, starred = false, onToggleStar, onPress } = props;
  const tinte = useTextInk();
  // Without a detail line the card needs padding of its own at the bottom; with one, the least
  // height of that line makes the room. Where there is no star, a spacer as wide as the left
  // padding keeps the text off the right edge. The detail line repeats the name in its label,
  // because a screen reader reaches it as a separate button and the detail alone would not say
  // which event it opens.
  return (
    <GlassPanel radius={VA_RADIUS.karte} className={detail ? "" : "pb-4"}>
      <View className="flex-row items-start">
        <Touchable
          className="min-w-0 flex-1 gap-1 pt-4 pl-4"
          onPress={onPress}
          accessibilityLabel={vorlese(dateLabel, name, place, surface, detail)}
        >
          <FitText variant="vaMeta" className="font-manrope-bold uppercase tracking-[0.6px]">
            {dateLabel}
          </FitText>
          <GTxt variant="vaSection" className="tracking-[-0.3px]" numberOfLines={2}>
            {name}
          </GTxt>
          <View className="flex-row flex-wrap gap-x-3 gap-y-0.5">
            <Detail icon="map-marker-outline" text={place} />
            <Detail icon="tennis-ball" text={surface} />
          </View>
        </Touchable>
        {onToggleStar ? <Stern gemerkt={starred} onPress={onToggleStar} /> : <View className="w-4" />}
      </View>
      {detail ? (
        <Touchable
          className="mx-4 mt-3 min-h-11 flex-row items-center gap-2 border-gline-hair border-t"
          onPress={onPress}
          accessibilityLabel={vorlese(name, detail)}
        >
          <GTxt
            variant="vaSub"
            className="min-w-0 flex-1 py-2"
            style={{ color: tinte(0.78) }}
            numberOfLines={2}
          >
            {detail}
          </GTxt>
          <Icon name="chevron-right" size={16} color={tinte(0.6)} />
        </Touchable>
      ) : null}
    </GlassPanel>
  );
}

/**
 * A missing or empty text takes its icon with it, so a card without a place shows no lone marker.
 * The check comes after the hook, which has to run in each render.
 */
function Detail({ icon, text }: { icon: IconName; text?: string | null }) {
  const glas = useGlas();
  if (!text) return null;
  return (
    <View className="shrink flex-row items-center gap-1">
      <Icon name={icon} size={14} color={glas.tinte(0.6)} />
      <GTxt variant="vaSub" className="shrink" numberOfLines={1}>
        {text}
      </GTxt>
    </View>
  );
}

/**
 * The state is told in three ways that have to agree: the shape of the icon, its colour and the
 * label, which names the mark once it is set and the act of marking before.
 */
function Stern({ gemerkt, onPress }: { gemerkt: boolean; onPress: () => void }) {
  const t = useT();
  const glas = useGlas();
  return (
    <Touchable
      className="m-1.5 size-11 items-center justify-center rounded-full active:opacity-60"
      slop={6}
      onPress={onPress}
      selected={gemerkt}
      accessibilityLabel={t(gemerkt ? "va.gemeinsam.gemerkt" : "va.gemeinsam.merken")}
    >
      <Icon name={gemerkt ? "star" : "star-outline"} color={gemerkt ? glas.ink : glas.tinte(0.65)} />
    </Touchable>
  );
}
