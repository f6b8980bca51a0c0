/*
 * Gives sides and shot categories their colours, from the glass theme when that skin is on and
 * from the fixed tokens otherwise.
 */
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { useGlas } from "@/ui/theme/theme";
import { colors, type GlassTokens } from "@/ui/theme/tokens";
import type { ShotCategory } from "./shots";

export interface SideColors {
  a: string;
  b: string;
}

/** The colours of side A and side B. */
export function useSideColors(): SideColors {
  const { series } = useGlas();
  return useGlassSkin() ? series : { a: colors.gold, b: colors.rival };
}

/**
 * Being a full record, it makes the compiler demand a colour in both skins for a newly added
 * category.
 */
type ShotColors = Record<ShotCategory, string>;

const CLASSIC: ShotColors = {
  net: colors.error,
  long: colors.gold,
  wide: colors.chartTeal,
  frame: colors.chartViolet,
  other: colors.muted,
  topspin: colors.gold,
  slice: colors.muted,
  volley: colors.chartTeal,
  smash: colors.error,
  dropshot: colors.chartViolet,
  lob: colors.muted,
  forehand: colors.gold,
  backhand: colors.rival,
  unspecified: colors.faint,
};

/**
 * Palette colours are assigned by position, so reordering warm or kuehl recolours the shots. The
 * lists cover five directions and five strokes; lob and unspecified take tints instead.
 */
function glassColors({ kategorie: { warm, kuehl }, series, tinte }: GlassTokens): ShotColors {
  const [net = "", long = "", wide = "", frame = "", other = ""] = warm;
  const [topspin = "", slice = "", volley = "", smash = "", dropshot = ""] = kuehl;
  const directions = { net, long, wide, frame, other };
  const strokes = { topspin, slice, volley, smash, dropshot, lob: tinte(0.24) };
  return { ...directions, ...strokes, forehand: series.a, backhand: series.b, unspecified: tinte(0.22) };
}

/** A kind of shot has the same colour in every bar and legend. */
export function useShotColors(): ShotColors {
  // Read before the skin is known, so that both hooks run on each render whichever skin is on.
  const glas = useGlas();
  return useGlassSkin() ? glassColors(glas) : CLASSIC;
}
