/*
 * A text link with an arrow behind it, announced as a link and not as a button.
 */
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";

export interface TextLinkProps {
  label: string;
  onPress: () => void;
  accessibilityLabel?: string;
}

export function TextLink({ label, onPress, accessibilityLabel = label }: TextLinkProps) {
  // This is the text ink, not the `tinte` that `useGlas` gives elsewhere in the kit. The label
  // takes it at 0.72 and the arrow at 0.6.
  const tinte = useTextInk();
  return (
    <Touchable
      className="min-h-11 flex-row items-center gap-0.5 active:opacity-60"
      slop={6}
      accessibilityRole="link"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    >
      <GTxt variant="vaSub" className="font-manrope-bold" style={{ color: tinte(0.72) }}>
        {label}
      </GTxt>
      <Icon name="chevron-right" size={16} color={tinte(0.6)} />
    </Touchable>
  );
}
