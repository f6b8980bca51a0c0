/*
 * Shows a short status text, with an icon if wanted, on a rounded ground coloured by its tone. The
 * look comes from a fixed table or, inside the glass skin, from a function over the theme's
 * tokens. The same content is then wrapped either in a plain View or, when the caller gives a
 * spoken text, in Spoken.
 */
import { View } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { PlainText } from "@/ui/primitives/plain-text";
import { Spoken } from "@/ui/primitives/spoken";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useThema } from "@/ui/theme/theme";
import { colors, type GlassTokens, type SemanticColors } from "@/ui/theme/tokens";
import { Icon, type IconName } from "./icon";

export type ChipTone = "neutral" | "gold" | "error" | "success" | "rival" | "bare";

interface Look {
  ground: string;
  text: string;
  icon: string;
}

const CLASSIC: Record<ChipTone, Look> = {
  neutral: { ground: "bg-tile", text: "text-muted", icon: colors.muted },
  gold: { ground: "bg-gold-soft", text: "text-gold", icon: colors.gold },
  error: { ground: "bg-error-container", text: "text-error-oncontainer", icon: colors.errorOnContainer },
  success: { ground: "bg-tile", text: "text-success", icon: colors.success },
  rival: { ground: "bg-rival-soft", text: "text-rival", icon: colors.rival },
  bare: { ground: "", text: "text-muted", icon: colors.muted },
};

/**
 * The tones with a look of their own return early; neutral, rival and bare fall through to the
 * last line.
 */
function glassLook(tone: ChipTone, glas: GlassTokens, semantik: SemanticColors): Look {
  if (tone === "gold") return { ground: "bg-gcta", text: "text-gground", icon: glas.ctaInk };
  if (tone === "error") {
    return { ground: "bg-error-container", text: "text-error-oncontainer", icon: semantik.errorOnContainer };
  }
  if (tone === "success") return { ground: "bg-gpanel-mid", text: "text-success", icon: semantik.success };
  // Text and icon get their strength separately, as text-gink/70 and tinte(0.7), so change the two
  // together.
  return { ground: tone === "bare" ? "" : "bg-gpanel-mid", text: "text-gink/70", icon: glas.tinte(0.7) };
}

export interface ChipProps {
  label: string;
  tone?: ChipTone;
  icon?: IconName;
  accessibilityLabel?: string;
  className?: string;
}

/** A small status that cannot be pressed. */
export function Chip({ label, tone = "neutral", icon, accessibilityLabel, className }: ChipProps) {
  const { glas, semantik } = useThema();
  const glass = useGlassSkin();
  const look = glass ? glassLook(tone, glas, semantik) : CLASSIC[tone];
  // A bare chip has no padding and no self-start, so it sits in its surroundings like plain text
  // with an icon.
  const pill = tone === "bare" ? "" : `self-start rounded-full px-2.5 py-1 ${look.ground}`;
  const classes = mergeClasses(`flex-row items-center gap-1 ${pill}`, className);
  const content = (
    <>
      {icon && <Icon name={icon} size={12} color={look.icon} />}
      <PlainText
        className={`shrink text-[10px] uppercase tracking-[0.08em] ${glass ? "font-manrope-bold" : "font-lexend-semibold"} ${look.text}`}
      >
        {label}
      </PlainText>
    </>
  );
  // An empty accessibilityLabel counts as none, and the visible label is then what gets read.
  if (!accessibilityLabel) return <View className={classes}>{content}</View>;
  return (
    <Spoken label={accessibilityLabel} className={classes}>
      {content}
    </Spoken>
  );
}
