/*
 * Draws the head of a tournament's page from texts that the caller has already translated and
 * formatted. Optional parts that are null or empty are left out together with their row, so that
 * no gap remains between the others. Detail does the same for a single entry of the last row of
 * facts.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";
import { HeroPanel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";

export interface TournamentHeroProps {
  /**
   * Shown as it is, on two lines at most, so that the status keeps its place beside it.
   */
  datum: string;
  status?: string | null;
  name: string;
  ort?: string | null;
  belag?: string | null;
  disziplin?: string | null;
  /** Buttons that share one row. */
  aktionen?: ReactNode;
}

/** The head of a tournament's page. */
export function TurnierHero({ datum, status, name, ort, belag, disziplin, aktionen }: TournamentHeroProps) {
  return (
    <HeroPanel className="gap-3">
      <View className="flex-row items-center justify-between gap-3">
        <GTxt variant="vaMeta" className="shrink font-manrope-bold tracking-[0.6px]" numberOfLines={2}>
          {datum}
        </GTxt>
        {status ? <Pill label={status} /> : null}
      </View>
      <View className="gap-1">
        <GTxt
          variant="vaTitle"
          className="text-[22px] leading-[28px] tracking-[-0.6px]"
          accessibilityRole="header"
        >
          {name}
        </GTxt>
        {ort ? <GTxt variant="vaSub">{ort}</GTxt> : null}
      </View>
      {belag || disziplin ? (
        <View className="flex-row flex-wrap gap-x-4 gap-y-1">
          <Detail icon="tennis-ball" text={belag} />
          <Detail icon="account-multiple-outline" text={disziplin} />
        </View>
      ) : null}
      {aktionen ? <View className="flex-row gap-2 pt-1">{aktionen}</View> : null}
    </HeroPanel>
  );
}

/**
 * An icon with its text. It draws nothing without a text, so TurnierHero may pass both details
 * when just one is known.
 */
function Detail({ icon, text }: { icon: IconName; text?: string | null }) {
  // The hook stands before the early return because React needs the same hooks in each render.
  const { tinte } = useGlas();
  if (!text) return null;
  return (
    <View className="shrink flex-row items-center gap-1.5">
      <Icon name={icon} size={14} color={tinte(0.6)} />
      <GTxt variant="vaSub" className="shrink" numberOfLines={1}>
        {text}
      </GTxt>
    </View>
  );
}
