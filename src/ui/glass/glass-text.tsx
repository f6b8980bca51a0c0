/*
 * Renders text in one of the named styles of the glass skin. `GTxt` looks up the classes by the
 * current theme and the variant, merges the caller's classes into them and leaves the rest to
 * `PlainText`. Variants that mostly show numbers also get the `TABULAR` style.
 */
import { TABULAR } from "@/ui/display";
import { PlainText, type PlainTextProps } from "@/ui/primitives/plain-text";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useThema } from "@/ui/theme/theme";
import { variantenJeThema } from "@/ui/theme/tokens";

/**
 * One set of classes goes in, and the result is indexed by theme first, then by variant.
 */
const VARIANTS = variantenJeThema({
  display: "font-manrope-semibold text-[26px] leading-[32px] text-gink",
  headline: "font-manrope-semibold text-[34px] leading-[40px] text-gink",
  title: "font-manrope-semibold text-[17px] text-gink",
  body: "font-manrope text-[15px] text-gink",
  bodyMedium: "font-manrope-medium text-[15px] text-gink",
  bodyStrong: "font-manrope-semibold text-[15px] text-gink",
  label: "font-manrope-bold text-[11px] uppercase tracking-[0.18em] text-gink/55",
  caption: "font-manrope-medium text-[12px] text-gink/55",
  score: "font-manrope-semibold text-[40px] leading-[42px] text-gink",
  scoreSm: "font-manrope text-[15px] leading-[20px] text-gink",
  stat: "font-manrope-semibold text-[26px] leading-[32px] text-gink",
  vaTitle: "font-manrope-extrabold text-[27px] leading-[34px] text-gink",
  vaHero: "font-manrope-semibold text-[51px] leading-[60px] text-gink",
  vaValue: "font-manrope-bold text-[18px] leading-[24px] text-gink",
  vaSection: "font-manrope-bold text-[16px] leading-[22px] text-gink",
  vaRow: "font-manrope-bold text-[14px] leading-[19px] text-gink",
  vaSub: "font-manrope-medium text-[12px] leading-[17px] text-gink/55",
  vaMeta: "font-manrope-medium text-[11px] leading-[15px] text-gink/55",
  vaKicker: "font-manrope-semibold text-[11px] leading-[15px] text-gink/55",
});

/**
 * The names are read from the `dunkel` entry, but `GTxt` uses them under whichever theme is
 * current.
 */
export type TextVariant = keyof (typeof VARIANTS)["dunkel"];

/**
 * Meant for numbers that change in place or stand below each other. A new variant for figures has
 * to be added here as well, since its classes alone do not bring `TABULAR`.
 */
const TABULAR_VARIANTS: ReadonlySet<TextVariant> = new Set(["score", "scoreSm", "stat", "vaHero", "vaValue"]);

export interface GTxtProps extends PlainTextProps {
  variant?: TextVariant;
}

/**
 * Without a variant the text is `body`. `TABULAR` stands before the caller's style, so the caller
 * has the last word.
 */
export function GTxt({ variant = "body", className, style, ...rest }: GTxtProps) {
  const { thema } = useThema();
  return (
    <PlainText
      {...rest}
      className={mergeClasses(VARIANTS[thema][variant], className)}
      style={TABULAR_VARIANTS.has(variant) ? [TABULAR, style] : style}
    />
  );
}
