/*
 * Draws a row of segments that cannot be pressed, with the reason beneath it. All options stay
 * visible, and the one in force stands out by a lock, a tinted background and stronger ink. Spoken
 * wraps the whole and gets one label made of the choice and its reason.
 */
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import type { Choice } from "@/ui/primitives/choice";
import { Spoken } from "@/ui/primitives/spoken";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "@/ui/view-kit/constants";

export interface LockedSegmentsProps {
  optionen: readonly Choice<string>[];
  /**
   * Has to equal the value of one of the options, as the segments are compared with it by value.
   */
  aktiv: string;
  /** Why there is nothing to choose. */
  herkunft: string;
}

/** A choice that was made elsewhere. */
export function GesperrteSegmente({ optionen, aktiv, herkunft }: LockedSegmentsProps) {
  const { panel, tinte, ink } = useGlas();
  const textInk = useTextInk();
  // If no option has this value, the spoken choice is empty and no segment carries the lock.
  const chosen = optionen.find(({ value }) => value === aktiv)?.label ?? "";
  return (
    <Spoken label={`${chosen}. ${herkunft}`} className="gap-1.5">
      <View
        className="flex-row gap-1 border border-gline-hair p-[3px]"
        style={{ borderRadius: VA_RADIUS.segmentTrack, backgroundColor: panel.quiet }}
      >
        {optionen.map(({ value, label }) => {
          // Decides the look alone: background, lock and text colour. The segments are plain views
          // without a press handler, so nothing here can change the choice.
          const fixed = value === aktiv;
          return (
            <View
              key={value}
              className="min-h-[38px] min-w-0 flex-1 flex-row items-center justify-center gap-1.5 px-1.5 py-1.5"
              style={{ borderRadius: VA_RADIUS.segment, backgroundColor: fixed ? tinte(0.1) : undefined }}
            >
              {fixed ? <Icon name="lock-outline" size={13} color={tinte(0.7)} /> : null}
              <GTxt
                variant="vaRow"
                className="shrink text-[12px] leading-[16px]"
                style={{ color: fixed ? ink : textInk(0.5) }}
                numberOfLines={1}
              >
                {label}
              </GTxt>
            </View>
          );
        })}
      </View>
      <GTxt variant="vaMeta">{herkunft}</GTxt>
    </Spoken>
  );
}
