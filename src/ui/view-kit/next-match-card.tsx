/*
 * Draws a pressable card for one match, with an optional date box and icon before the title and
 * subtitle. The date arrives as finished strings that are spread into `DateBox`; nothing is
 * formatted here. The same texts make up the spoken label unless the caller gives one.
 */
import { View } from "react-native";
import { vorlese } from "@/ui/display";
import { GlassPressable } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

export interface DateBoxProps {
  day: string;
  month: string;
}

export function DateBox({ day, month }: DateBoxProps) {
  return (
    <View className="min-w-10 items-center border-gline-hair border-r pr-3">
      <GTxt variant="vaValue" className="text-[20px] leading-[24px]">
        {day}
      </GTxt>
      <GTxt variant="vaMeta" className="text-[10px] uppercase tracking-[1px]">
        {month}
      </GTxt>
    </View>
  );
}

export interface NextMatchCardProps {
  /**
   * Without a date both the box and its part of the spoken label fall away; day "12" and month
   * "Mai" are passed on as "12 Mai".
   */
  date?: DateBoxProps | null;
  icon?: IconName;
  title: string;
  subtitle?: string | null;
  onPress: () => void;
  accessibilityLabel?: string;
}

/**
 * The default label reads `date`, `title` and `subtitle`, so it has to stay behind them:
 * parameters are filled in from left to right.
 */
export function NextMatchCard({
  date,
  icon,
  title,
  subtitle,
  onPress,
  accessibilityLabel = vorlese(date && `${date.day} ${date.month}`, title, subtitle),
}: NextMatchCardProps) {
  const glas = useGlas();
  return (
    <GlassPressable
      radius={VA_RADIUS.karte}
      className="min-h-16 flex-row items-center gap-3 px-4 py-3"
      onPress={onPress}
      accessibilityLabel={accessibilityLabel}
    >
      {date ? <DateBox {...date} /> : null}
      {icon ? <Icon name={icon} size={24} color={glas.tinte(0.85)} /> : null}
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow" numberOfLines={2}>
          {title}
        </GTxt>
        {subtitle ? <GTxt variant="vaSub">{subtitle}</GTxt> : null}
      </View>
      <Icon name="chevron-right" size={20} color={glas.tinte(0.7)} />
    </GlassPressable>
  );
}
