/*
 * Draws the head of a player's page: picture, name and subline, and separately a row of key
 * figures. The two components share no state and draw only from their props. For the figures,
 * `kennzahlenSpalten` first picks the columns, then each one is read out as a single phrase of
 * value and label.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { kennzahlenSpalten, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { FitText } from "@/ui/primitives/fit-text";
import { SILENT, Spoken } from "@/ui/primitives/spoken";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { VA_AVATAR_GROSS } from "./constants";

export interface IdentityProps {
  name: string;
  /**
   * Null and an empty string leave the line out, so `zusatz` moves up to the name.
   */
  unterzeile?: string | null;
  uri?: string | null;
  ton?: string | null;
  /** Stands under the subline. */
  zusatz?: ReactNode;
}

/** Who a player's page is about. */
export function Identitaet({ name, unterzeile, uri, ton, zusatz }: IdentityProps) {
  // The picture gets the `SILENT` props because the name stands beside it as text and need not be
  // announced twice.
  return (
    <View className="flex-row items-center gap-4">
      <View {...SILENT}>
        <Avatar name={name} uri={uri} ton={ton} size={VA_AVATAR_GROSS} initialenAnzahl={2} />
      </View>
      <View className="min-w-0 flex-1 gap-1">
        <GTxt
          variant="vaTitle"
          className="text-[24px] leading-[31px] tracking-[-1px]"
          accessibilityRole="header"
          // The one place where a long name can be read to its end.
          numberOfLines={3}
        >
          {name}
        </GTxt>
        {unterzeile ? (
          <GTxt variant="vaMeta" numberOfLines={2}>
            {unterzeile}
          </GTxt>
        ) : null}
        {zusatz}
      </View>
    </View>
  );
}

export interface IdentityRatingProps {
  /** The first three are shown. */
  items: readonly { wert?: string | null; label: string; accessibilityLabel?: string }[];
  /**
   * Goes through `mergeClasses` together with the row's own classes, for instance to add an outer
   * margin.
   */
  className?: string;
}

/** The key figures under an identity. */
export function IdentityRating({ items, className }: IdentityRatingProps) {
  // From here on only the picked columns count, not `items`. Of three columns, index 0 gets no
  // left border while 1 and 2 do, so the lines stand between the figures and not at the outer
  // edge.
  const spalten = kennzahlenSpalten(items);
  // An empty row would still draw its upper and lower border with the padding between them.
  if (!spalten.length) return null;
  return (
    <View className={mergeClasses("flex-row border-gline-hair border-y py-3", className)}>
      {spalten.map(({ wert, label, accessibilityLabel = vorlese(wert, label) }, i) => (
        <Spoken
          key={i}
          label={accessibilityLabel}
          className={`min-w-0 flex-1 pr-2 ${i ? "border-gline-hair border-l pl-3" : ""}`}
        >
          <FitText min={0.6} variant="vaValue" className="text-[23px] leading-[29px] tracking-[-1px]">
            {wert}
          </FitText>
          <GTxt variant="vaMeta" className="text-[10px] leading-[14px]" numberOfLines={2}>
            {label}
          </GTxt>
        </Spoken>
      ))}
    </View>
  );
}
