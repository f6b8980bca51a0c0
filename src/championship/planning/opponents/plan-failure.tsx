import { createContext, use } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { LiveRegion } from "@/ui/primitives/live-region";
import { InfoNote } from "@/ui/view-kit/info-note";
import { useInCard } from "@/ui/view-kit/list-card";

/** What somebody tapped: a player, or one of the plan's other actions. */
export type TappedAt = string;

export interface PlanFailure {
  at: TappedAt;
  text: TextKey;
}

/** The last change that could not be saved. */
export const PlanFailureContext = createContext<PlanFailure | null>(null);

/** Says that a change could not be saved, where it was asked for. */
export function FailureAt({ at }: { at: TappedAt }) {
  const t = useT();
  const failure = use(PlanFailureContext);
  const isInCard = useInCard();
  const text = failure?.at === at ? t(failure.text) : null;
  return (
    <LiveRegion news={text}>
      {text ? (
        <View className={isInCard ? "px-4 pb-3" : "pt-2"}>
          <InfoNote tone="error" text={text} />
        </View>
      ) : null}
    </LiveRegion>
  );
}
