/*
 * Draws a pressable row with a title, a caption, an optional note and a round check mark. It holds
 * no state: a press gives haptic feedback and calls `onPress`, and the mark changes once the
 * parent passes a new `checked`.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { haptics } from "@/platform/haptics";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";

export interface CheckRowProps {
  title: string;
  caption: string;
  /** A further line, for what follows from the choice. */
  note?: string | null;
  leading?: ReactNode;
  checked: boolean;
  disabled?: boolean;
  /** What screen readers say instead of title and caption. */
  accessibilityLabel?: string;
  /**
   * Gets no value; the parent works out the new state itself.
   */
  onPress: () => void;
}

/** One of several answers that may hold together. */
export function CheckRow({
  title,
  caption,
  note,
  leading,
  checked,
  disabled = false,
  accessibilityLabel = vorlese(title, caption),
  onPress,
}: CheckRowProps) {
  const press = () => {
    haptics.selection();
    onPress();
  };
  // For screen readers the whole row is one checkbox whose label stands in for the texts inside.
  // The note is not part of that label, so it is passed as the hint, and it is a live region so
  // that its appearance is announced.
  return (
    <Touchable
      accessibilityRole="checkbox"
      aria-checked={checked}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={note ?? undefined}
      disabled={disabled}
      onPress={press}
      className="min-h-[60px] flex-row items-center gap-3 py-2.5 opacity-100"
    >
      {leading}
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="bodyStrong" numberOfLines={2}>
          {title}
        </GTxt>
        <GTxt variant="caption" numberOfLines={2}>
          {caption}
        </GTxt>
        {note ? (
          <GTxt variant="caption" className="text-gaccent" accessibilityLiveRegion="polite">
            {note}
          </GTxt>
        ) : null}
      </View>
      <CheckMark checked={checked} />
    </Touchable>
  );
}

/**
 * Only the drawn circle; the row itself tells screen readers whether it is checked.
 */
function CheckMark({ checked }: { checked: boolean }) {
  const { ctaInk } = useGlas();
  return (
    <View
      className={`size-6 items-center justify-center rounded-full border ${checked ? "border-transparent bg-gcta" : "border-gline-active"}`}
    >
      {checked ? <Icon name="check" size={15} color={ctaInk} /> : null}
    </View>
  );
}
