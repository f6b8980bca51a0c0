/*
 * Draws one player as a row with picture, name and subtitle, and optionally a figure or a control
 * at the end. The content is built once and then placed in one of three frames: a row that is a
 * button as a whole, a button beside `trailing`, or a block that is only read out.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Icon } from "@/ui/kit/icon";
import { Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";

export interface PlayerRowProps {
  name: string;
  subtitle?: string | null;
  /** A rating or another figure at the end of the row. */
  value?: string | null;
  /**
   * Shown and read out only along with a `value`: "7" and "pts" become "7 pts" in the spoken
   * label.
   */
  unit?: string | null;
  uri?: string | null;
  onPress?: () => void;
  /** Without side padding. */
  flush?: boolean;
  /** Stands beside the row's button, not in it. */
  trailing?: ReactNode;
  /** For somebody who is not available, or no longer. */
  dimmed?: boolean;
  accessibilityLabel?: string;
}

export function PlayerRow({
  name,
  subtitle,
  value,
  unit,
  uri,
  onPress,
  flush = false,
  trailing,
  dimmed = false,
  accessibilityLabel = vorlese(name, subtitle, value && [value, unit].filter(Boolean).join(" ")),
}: PlayerRowProps) {
  const glas = useGlas();
  // The chevron appears only on a pressable row that has neither a value nor `trailing`, as those
  // already fill the end.
  const inhalt = (
    <>
      <Avatar name={name} uri={uri} size={38} initialenAnzahl={2} />
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow" numberOfLines={2}>
          {name}
        </GTxt>
        {subtitle ? (
          <GTxt variant="vaSub" numberOfLines={1}>
            {subtitle}
          </GTxt>
        ) : null}
      </View>
      {value ? (
        <View className="items-end">
          <GTxt variant="vaValue" className="text-[19px]">
            {value}
          </GTxt>
          {unit ? <GTxt variant="vaMeta">{unit}</GTxt> : null}
        </View>
      ) : null}
      {onPress && !trailing && !value ? (
        <Icon name="chevron-right" size={18} color={glas.tinte(0.55)} />
      ) : null}
    </>
  );
  // Padding is kept apart from the block because with `trailing` it belongs to the outer row. The
  // dimming stays in the block, so it does not reach `trailing`.
  const block = `min-h-[60px] flex-row items-center gap-3 py-2 ${dimmed ? "opacity-60" : ""}`;
  const padding = flush ? "" : "px-4";
  // Here the side padding lies inside the button and takes presses too. With `trailing` this frame
  // would nest one control in another.
  if (onPress && !trailing) {
    return (
      <Touchable className={`${block} ${padding}`} onPress={onPress} accessibilityLabel={accessibilityLabel}>
        {inhalt}
      </Touchable>
    );
  }
  return (
    <View className={`flex-row items-center gap-2 ${padding}`}>
      {onPress ? (
        <Touchable className={`flex-1 ${block}`} onPress={onPress} accessibilityLabel={accessibilityLabel}>
          {inhalt}
        </Touchable>
      ) : (
        <Spoken label={accessibilityLabel} className={`flex-1 ${block}`}>
          {inhalt}
        </Spoken>
      )}
      {trailing}
    </View>
  );
}
