/** The two sets of colours a screen can be drawn in. */
export type ThemeName = "dunkel" | "hell";
/**
 * The tiers are also part of class tokens such as `gpanel-mid` and `gline-mid`.
 */
export type GlassTier = "quiet" | "mid" | "active";

/**
 * Repeated in global.css with hyphenated names, `goldSoft` as `--color-gold-soft`; tokens.test.ts
 * compares them except for white and the chart colours. The success and error colours here belong
 * to the dark theme.
 */
export const colors = {
  court: "#0C1424",
  card: "#1A2436",
  tile: "#273349",
  tileHigh: "#33415C",
  line: "#33415F",
  white: "#FFFFFF",
  muted: "#A7B4CA",
  faint: "#7E8CA8",
  gold: "#E9BA4F",
  rival: "#5E9EFF",
  rivalSoft: "#16263F",
  goldOn: "#241A03",
  goldSoft: "#3A2F14",
  success: "#4ADE80",
  error: "#F87171",
  errorContainer: "#61242F",
  errorOnContainer: "#FFB9C2",
  chartViolet: "#A78BFA",
  chartTeal: "#4FD1C5",
} as const;

/**
 * The values must match the keys of `classicFaces`, under which the faces are loaded.
 */
export const fonts = {
  regular: "Lexend_400Regular",
  semibold: "Lexend_600SemiBold",
  bold: "Lexend_700Bold",
  extrabold: "Lexend_800ExtraBold",
} as const;

/**
 * The values must match the keys of `firstFaces`.
 */
export const glassFonts = {
  regular: "Manrope_400Regular",
  medium: "Manrope_500Medium",
  semibold: "Manrope_600SemiBold",
  bold: "Manrope_700Bold",
  extrabold: "Manrope_800ExtraBold",
} as const;

type Glow<T> = { indigo: T; teal: T; rose: T };

export interface GlassTokens {
  /**
   * Must be "#" and six digits, as must `ink`: `withAlpha` reads the channels from them.
   */
  ground: string;
  ink: string;
  aurora: Glow<string>;
  auroraOpacity: Glow<number>;
  panel: Record<GlassTier, string>;
  line: Record<GlassTier | "hair", string>;
  /**
   * Opaque colours for the tiers; `active` is also the class token `gsheet`.
   */
  fallback: Record<GlassTier, string>;
  chrome: string;
  cta: string;
  ctaInk: string;
  series: { a: string; b: string };
  /**
   * The order counts: `useAccent` takes the second cool colour as the accent.
   */
  kategorie: { warm: readonly string[]; kuehl: readonly string[] };
  track: string;
  /** The ink colour at an opacity from 0 to 1. */
  tinte: (alpha: number) => string;
  /** The ground colour at an opacity from 0 to 1. */
  grund: (alpha: number) => string;
}

/**
 * Reads the channels once and returns a function that only adds the opacity. "#0D1220" is split by
 * the shifts into 13, 18 and 32, so 0.5 gives "rgba(13,18,32,0.5)". Eight digits would shift the
 * channels, and the opacity is not clamped.
 */
function withAlpha(hex: string): (alpha: number) => string {
  const rgb = Number.parseInt(hex.slice(1), 16);
  const channels = `${(rgb >> 16) & 255},${(rgb >> 8) & 255},${rgb & 255}`;
  return (alpha) => `rgba(${channels},${alpha})`;
}

/**
 * Derives both functions from the set's own colours, so they cannot drift from `ink` and `ground`.
 */
function glassSet(tokens: Omit<GlassTokens, "tinte" | "grund">): GlassTokens {
  return { ...tokens, tinte: withAlpha(tokens.ink), grund: withAlpha(tokens.ground) };
}

const aurora: Glow<string> = { indigo: "#7C94FF", teal: "#56D6C4", rose: "#FF84A8" };

export const glasDunkel = glassSet({
  ground: "#0D1220",
  ink: "#F1F4FA",
  aurora,
  auroraOpacity: { indigo: 0.45, teal: 0.35, rose: 0.28 },
  panel: {
    active: "rgba(255,255,255,0.09)",
    mid: "rgba(255,255,255,0.055)",
    quiet: "rgba(255,255,255,0.035)",
  },
  line: {
    active: "rgba(255,255,255,0.28)",
    mid: "rgba(255,255,255,0.22)",
    quiet: "rgba(255,255,255,0.20)",
    hair: "rgba(255,255,255,0.12)",
  },
  fallback: { active: "#2E364A", mid: "#242C3E", quiet: "#1C2334" },
  chrome: "#131A28",
  cta: "rgba(255,255,255,0.9)",
  ctaInk: "#0D1220",
  series: { a: "rgba(255,255,255,0.95)", b: "rgba(255,255,255,0.55)" },
  kategorie: {
    warm: ["#FF6B6B", "#F59E42", "#FFD35C", "#E86AA6", "#C4785A"],
    kuehl: ["#7C94FF", "#56D6C4", "#5AB0E8", "#B79BFF", "#6EDA8C"],
  },
  track: "rgba(255,255,255,0.14)",
});

/**
 * The literals with 30,47,99 repeat the ink "#1E2F63". A new ink reaches `tinte` by itself, but
 * these have to be changed by hand, as does the light block in global.css.
 */
export const glasHell = glassSet({
  ground: "#F1F4FB",
  ink: "#1E2F63",
  aurora,
  auroraOpacity: { indigo: 0.34, teal: 0.28, rose: 0.24 },
  panel: {
    active: "rgba(255,255,255,0.74)",
    mid: "rgba(255,255,255,0.62)",
    quiet: "rgba(255,255,255,0.52)",
  },
  line: {
    active: "rgba(30,47,99,0.20)",
    mid: "rgba(30,47,99,0.16)",
    quiet: "rgba(30,47,99,0.13)",
    hair: "rgba(30,47,99,0.11)",
  },
  fallback: { active: "#E4E9F5", mid: "#EDF0F8", quiet: "#F3F5FB" },
  chrome: "#EDF0F8",
  cta: "rgba(30,47,99,0.92)",
  ctaInk: "#FFFFFF",
  series: { a: "rgba(30,47,99,0.90)", b: "rgba(30,47,99,0.38)" },
  kategorie: {
    warm: ["#C2412F", "#A85E1E", "#8A6A0B", "#A83A63", "#7A4A2E"],
    kuehl: ["#4257C9", "#0F7A6C", "#1E6A9A", "#6A4BC7", "#2E7D4F"],
  },
  track: "rgba(30,47,99,0.13)",
});

/** The dark set, for the few surfaces that stay dark in both themes. */
export const glass = glasDunkel;
export const themen: Record<ThemeName, GlassTokens> = { dunkel: glasDunkel, hell: glasHell };

export interface SemanticColors {
  error: string;
  success: string;
  errorContainer: string;
  errorOnContainer: string;
}

/**
 * Shares the classic colours, so a change to those in `colors` also changes the dark theme.
 */
export const semantikDunkel: SemanticColors = {
  error: colors.error,
  success: colors.success,
  errorContainer: colors.errorContainer,
  errorOnContainer: colors.errorOnContainer,
};

export const semantikHell: SemanticColors = {
  error: "#A33A2A",
  success: "#1F6F52",
  errorContainer: "#F7E2DC",
  errorOnContainer: "#7A2A1B",
};

export const semantiken: Record<ThemeName, SemanticColors> = {
  dunkel: semantikDunkel,
  hell: semantikHell,
};

export type GradeTone = "platin" | "teal" | "violett" | "neutral" | "schiefer" | "gedaempft";
export type NoteColors = Record<GradeTone, string>;

/**
 * These colours serve as the keys by which `notenTonImThema` recognises a tone. They must be in
 * capitals and differ from each other: the input is capitalised before the comparison, and the
 * first match wins.
 */
export const noteColorsDunkel: NoteColors = {
  platin: "#C9DCF0",
  teal: "#4FD1C5",
  violett: "#A78BFA",
  neutral: "#F1F4FA",
  schiefer: "#8A99B4",
  gedaempft: "#66718A",
};

export const noteColorsHell: NoteColors = {
  platin: "#1B3E63",
  teal: "#175852",
  violett: "#7053C6",
  neutral: "#1E2F63",
  schiefer: "#5A6C8C",
  gedaempft: "#7C869E",
};

export const noteColors = noteColorsDunkel;
export const notenToene: Record<ThemeName, NoteColors> = {
  dunkel: noteColorsDunkel,
  hell: noteColorsHell,
};

/** The counterpart of a dark grade colour in a theme; an opacity suffix survives, other colours pass. */
export function notenTonImThema(colour: string, theme: ThemeName): string {
  // "#4FD1C5CC" is split into "#4FD1C5", which is `teal`, and the suffix "CC"; in the light theme
  // it becomes "#175852CC".
  const base = colour.slice(0, 7).toUpperCase();
  const tones = Object.keys(noteColorsDunkel) as GradeTone[];
  const tone = tones.find((key) => noteColorsDunkel[key] === base);
  return tone ? notenToene[theme][tone] + colour.slice(7) : colour;
}

// The light ground swallows more of a faint ink than the dark one.
export const textZweitstufe: Record<ThemeName, number> = { dunkel: 0.55, hell: 0.7 };
/**
 * The same opacities as in `textZweitstufe`, 0.55 and 0.7, so the two have to change together. The
 * classes are written out in full because Tailwind finds them by scanning the source text.
 */
export const ZWEITSTUFE_KLASSE: Record<ThemeName, string> = { dunkel: "text-gink/55", hell: "text-gink/70" };

/** Completes a table of text classes written for the dark theme with its light counterpart. */
export function variantenJeThema<K extends string>(
  table: Record<K, string>,
): Record<ThemeName, Record<K, string>> {
  // Only the dark theme's secondary ink is exchanged, once per entry; a class such as
  // `text-gink/80` stays. An entry without it is the same in both themes.
  const light = Object.entries<string>(table).map(([name, classes]) => [
    name,
    classes.replace(ZWEITSTUFE_KLASSE.dunkel, ZWEITSTUFE_KLASSE.hell),
  ]);
  // The dark side is the caller's table itself, not a copy. `Object.fromEntries` forgets the key
  // type, hence the cast.
  return { dunkel: table, hell: Object.fromEntries(light) as Record<K, string> };
}
