/*
 * Renders text in a named variant, with the classes taken from one of several tables. The skin
 * decides between the classic table and the glass tables, and under glass the current theme picks
 * among those. The caller's classes are merged onto the variant's, and the result goes to
 * `PlainText` with the remaining props.
 */
import type { TextProps } from "react-native";
import { TABULAR } from "@/ui/display";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { PlainText } from "@/ui/primitives/plain-text";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useThema } from "@/ui/theme/theme";
import { variantenJeThema } from "@/ui/theme/tokens";

const CLASSIC = {
  display: "font-lexend-semibold text-[32px] leading-[38px] text-white",
  headline: "font-lexend-semibold text-2xl text-white",
  title: "font-lexend-semibold text-[17px] text-white",
  body: "font-lexend text-[15px] text-white",
  bodyStrong: "font-lexend-semibold text-[15px] text-white",
  bodySmall: "font-lexend text-[13px] leading-[18px] text-white",
  label: "font-lexend-semibold text-[11px] uppercase tracking-[0.14em] text-muted",
  caption: "font-lexend text-[13px] text-muted",
  score: "font-lexend text-2xl leading-[28px] text-white",
  scoreSm: "font-lexend text-[15px] leading-[20px] text-white",
  stat: "font-lexend-semibold text-[30px] leading-[36px] text-white",
};

/**
 * Derived from the classic table, so a new key there becomes a valid variant at once. The glass
 * table has to gain the same key, or the lookup in `Txt` finds no classes under that skin.
 */
export type TextVariant = keyof typeof CLASSIC;

const GLASS = variantenJeThema<TextVariant>({
  display: "font-manrope-semibold text-[32px] leading-[38px] text-gink",
  headline: "font-manrope-semibold text-2xl text-gink",
  title: "font-manrope-semibold text-[17px] text-gink",
  body: "font-manrope text-[15px] text-gink",
  bodyStrong: "font-manrope-semibold text-[15px] text-gink",
  bodySmall: "font-manrope text-[13px] leading-[18px] text-gink/80",
  label: "font-manrope-bold text-[11px] uppercase tracking-[0.18em] text-gink/55",
  caption: "font-manrope-medium text-[13px] text-gink/55",
  score: "font-manrope-semibold text-2xl leading-[28px] text-gink",
  scoreSm: "font-manrope text-[15px] leading-[20px] text-gink",
  stat: "font-manrope-semibold text-[30px] leading-[36px] text-gink",
});

/**
 * Variants for figures, which get the `TABULAR` style on top of their classes.
 */
const TABULAR_VARIANTS: ReadonlySet<TextVariant> = new Set(["score", "scoreSm", "stat"]);

export interface TxtProps extends TextProps {
  variant?: TextVariant;
}

export function Txt({ variant = "body", className, style, ...rest }: TxtProps) {
  const { thema } = useThema();
  // A classic table serves every theme; only the glass one is indexed by `thema`. For example,
  // "caption" yields `text-muted` in the classic skin and `text-gink/55` under glass.
  const table = useGlassSkin() ? GLASS[thema] : CLASSIC;
  return (
    <PlainText
      {...rest}
      className={mergeClasses(table[variant], className)}
      style={TABULAR_VARIANTS.has(variant) ? [TABULAR, style] : style}
    />
  );
}
