/*
 * Holds the chosen mode and gives the screens below it the matching colours. A mode goes to
 * Uniwind for the class names and into state for the context, from which the theme and its token
 * sets are worked out on each render. The stored mode is read after mounting, so the default is
 * drawn until then and `bereit` tells when that is over.
 */
import { createContext, type ReactNode, use, useEffect, useState } from "react";
import { useColorScheme } from "react-native";
import { Uniwind } from "uniwind";
import { colourSurroundings } from "@/platform/surroundings";
import { geltendesThema, loadModus, saveModus, THEMA_VORBELEGUNG, type ThemeMode } from "./mode";
import { type GlassTokens, type SemanticColors, semantiken, type ThemeName, themen } from "./tokens";

export interface ThemeContextValue {
  /** What the user chose. */
  modus: ThemeMode;
  /** What is drawn. */
  thema: ThemeName;
  glas: GlassTokens;
  semantik: SemanticColors;
  /** True once the stored choice has been read, or could not be. */
  bereit: boolean;
  setModus: (mode: ThemeMode) => void;
}

const ThemeContext = createContext<ThemeContextValue | null>(null);

// Class tokens and context agree from the first frame on.
Uniwind.setTheme(THEMA_VORBELEGUNG);

export function ThemeProvider({ children }: { children: ReactNode }) {
  const [mode, showMode] = useState(THEMA_VORBELEGUNG);
  const [isReady, setReady] = useState(false);
  const thema = geltendesThema(mode, useColorScheme());

  // Both have to change together, or class names and `glas` would show different themes.
  const apply = (mode: ThemeMode) => {
    Uniwind.setTheme(mode);
    showMode(mode);
  };

  // A failed read applies the default and still ends in `bereit`, so nobody waits for it in vain.
  useEffect(() => {
    loadModus()
      .then(apply, () => apply(THEMA_VORBELEGUNG))
      .then(() => setReady(true));
  }, []);

  useEffect(() => colourSurroundings(themen[thema].ground, thema === "hell"), [thema]);

  // Shows the mode without waiting for the store. If saving fails, the choice still holds until
  // the app is restarted.
  const setModus = (mode: ThemeMode) => {
    apply(mode);
    saveModus(mode).catch(() => undefined);
  };

  const value = {
    modus: mode,
    thema,
    glas: themen[thema],
    semantik: semantiken[thema],
    bereit: isReady,
    setModus,
  };
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export function useThema(): ThemeContextValue {
  const value = use(ThemeContext);
  if (!value) throw new Error("useThema muss innerhalb von ThemeProvider genutzt werden");
  return value;
}

export const useGlas = (): GlassTokens => useThema().glas;
export const useSemantik = (): SemanticColors => useThema().semantik;
