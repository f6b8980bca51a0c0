import type { ReactElement } from "react";
import { View } from "react-native";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { SILENT, Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { FoldArrow } from "./fold-row";
import { useInCard, useKartenAbstand } from "./list-card";

const ICONS = { chevron: "chevron-right", plus: "plus", down: "chevron-down", check: "check" } as const;

export interface ActionRowProps {
  icon?: IconName;
  label: string;
  caption?: string | null;
  /** However long it is. Otherwise a row that leads somewhere shows two lines. */
  wholeCaption?: boolean;
  /** One of the usual marks, none, or an element of the caller's. A row that unfolds ends in its arrow. */
  trailing?: keyof typeof ICONS | "none" | ReactElement;
  onPress?: () => void;
  divider?: boolean;
  disabled?: boolean;
  /** Empty for a row whose text the control at its end says. */
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** For a row that unfolds what the caller shows under it. */
  expanded?: boolean;
  destruktiv?: boolean;
}

export function ActionRow({
  icon,
  label,
  caption,
  wholeCaption = false,
  expanded,
  trailing = expanded === undefined ? "chevron" : <FoldArrow open={expanded} />,
  onPress,
  divider = true,
  disabled = false,
  accessibilityLabel = vorlese(label, caption),
  accessibilityHint,
  destruktiv = false,
}: ActionRowProps) {
  const glas = useGlas();
  const { error } = useSemantik();
  const isInCard = useInCard();
  // Inside a card the card draws the lines between its rows.
  const linie = divider && !isInCard ? "border-gline-hair border-b" : "";
  // What leads nowhere, such as a setting beside its switch, can be read only here.
  const lines = onPress ? 2 : undefined;
  const className = `min-h-14 flex-row items-center gap-3 py-2 ${linie} ${useKartenAbstand()}`;
  const text = (
    <>
      {icon ? <Icon name={icon} size={22} color={destruktiv ? error : glas.tinte(0.85)} /> : null}
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow" style={destruktiv && { color: error }} numberOfLines={lines}>
          {label}
        </GTxt>
        {caption ? (
          <GTxt variant="vaSub" numberOfLines={wholeCaption ? undefined : lines}>
            {caption}
          </GTxt>
        ) : null}
      </View>
    </>
  );
  const ende = <TrailingIcon art={trailing} farbe={glas.tinte(0.6)} />;
  if (!onPress) {
    const words = "min-w-0 flex-1 flex-row items-center gap-3";
    // The end may be a control, which screen readers have to reach on its own.
    return (
      <View className={`${className} ${disabled ? "opacity-40" : ""}`}>
        {accessibilityLabel ? (
          <Spoken label={accessibilityLabel} className={words}>
            {text}
          </Spoken>
        ) : (
          <View {...SILENT} className={words}>
            {text}
          </View>
        )}
        {ende}
      </View>
    );
  }
  return (
    <Touchable
      className={className}
      onPress={onPress}
      disabled={disabled}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      aria-expanded={expanded}
      selected={trailing === "check" || undefined}
    >
      {text}
      {ende}
    </Touchable>
  );
}

function TrailingIcon({ art, farbe }: { art: NonNullable<ActionRowProps["trailing"]>; farbe: string }) {
  if (art === "none") return null;
  return typeof art === "string" ? <Icon name={ICONS[art]} size={18} color={farbe} /> : art;
}
