/*
 * A row with a value and a fold arrow that shows its children below while expanded. It can keep
 * the open state itself or follow the caller's `offen`; a press goes the same way in both cases.
 * The dividing line moves with the state, from the row to the end of the unfolded content.
 */
import { type ReactNode, useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import type { IconName } from "@/ui/kit/icon";
import { ActionRow } from "./action-row";
import { FoldArrow } from "./fold-row";
import { useInCard, useKartenAbstand } from "./list-card";

export interface WinChanceRowProps {
  label?: string;
  caption?: string | null;
  wert?: string | null;
  icon?: IconName;
  /** When given, the caller decides whether the row is expanded. */
  offen?: boolean;
  onOffenChange?: (offen: boolean) => void;
  /**
   * Read on the first render only; later changes have no effect.
   */
  startOffen?: boolean;
  divider?: boolean;
  children?: ReactNode;
}

/** A row that unfolds what a win chance is made of. */
export function SiegchanceZeile({
  label,
  caption,
  wert,
  icon = "percent-outline",
  offen,
  onOffenChange,
  startOffen = false,
  divider = true,
  children,
}: WinChanceRowProps) {
  const t = useT();
  const abstand = useKartenAbstand();
  // Inside a card the card draws the lines between its rows.
  const isInCard = useInCard();
  // Used under the unfolded content. The row drops its own divider while expanded, so no line
  // separates it from what belongs to it.
  const line = divider && !isInCard ? "border-gline-hair border-b" : "";
  const [ownState, setOwnState] = useState(startOffen);
  // `??` lets a given false count as a decision by the caller; only undefined falls back to the
  // own state.
  const isExpanded = offen ?? ownState;
  const titel = label ?? t("va.gemeinsam.siegchance.titel");
  const umschalten = () => {
    // Both take the opposite of what is shown, not of the own state, which may differ while the
    // caller decides. In that case the row changes only once the caller passes a new `offen`.
    setOwnState(!isExpanded);
    onOffenChange?.(!isExpanded);
  };
  return (
    <View>
      <ActionRow
        icon={icon}
        label={titel}
        caption={caption}
        trailing={
          <View className="flex-row items-center gap-1.5">
            {wert ? (
              <GTxt variant="vaValue" className="text-[16px] leading-[22px]" numberOfLines={1}>
                {wert}
              </GTxt>
            ) : null}
            <FoldArrow open={isExpanded} />
          </View>
        }
        onPress={umschalten}
        divider={divider && !isExpanded}
        expanded={isExpanded}
        accessibilityLabel={vorlese(titel, wert, caption)}
        accessibilityHint={t("va.gemeinsam.siegchance.hinweis")}
      />
      {isExpanded ? <View className={`pb-4 ${abstand} ${line}`}>{children}</View> : null}
    </View>
  );
}
