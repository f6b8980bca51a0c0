/*
 * Draws the filled button for a screen's main action. A press gives a light haptic tap and then
 * calls the handler, if there is one. While loading, a spinner takes the place of icon and label.
 */
import { ActivityIndicator } from "react-native";
import { haptics } from "@/platform/haptics";
import { Icon, type IconName } from "@/ui/kit/icon";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

export interface PrimaryButtonVAProps {
  label: string;
  icon?: IconName;
  onPress?: () => void;
  disabled?: boolean;
  /**
   * Blocks presses as `disabled` does, so a second tap cannot start the action again while it
   * runs.
   */
  loading?: boolean;
}

/** The button that completes a screen. */
export function PrimaryButtonVA({
  label,
  icon,
  onPress,
  disabled = false,
  loading = false,
}: PrimaryButtonVAProps) {
  const { ctaInk } = useGlas();
  const press = () => {
    haptics.impact("light");
    onPress?.();
  };
  // The label is not drawn during loading, so `accessibilityLabel` keeps the button's name and
  // `aria-busy` tells that it is at work.
  return (
    <Touchable
      className={`min-h-12 flex-row items-center justify-center gap-2 bg-gcta px-5 py-2 ${disabled ? "" : "opacity-100 active:opacity-90"}`}
      style={{ borderRadius: VA_RADIUS.knopf }}
      disabled={disabled || loading}
      aria-busy={loading}
      accessibilityLabel={label}
      onPress={press}
    >
      {loading ? (
        <ActivityIndicator color={ctaInk} />
      ) : (
        <>
          {icon ? <Icon name={icon} size={18} color={ctaInk} /> : null}
          <FitText variant="vaRow" className="shrink font-manrope-extrabold" style={{ color: ctaInk }}>
            {label}
          </FitText>
        </>
      )}
    </Touchable>
  );
}
