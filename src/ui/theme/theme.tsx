import { createContext, type ReactNode, use, useEffect, useState } from "react";
import { useColorScheme } from "react-native";
import { Uniwind } from "uniwind";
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
  const [modus, showModus] = useState(THEMA_VORBELEGUNG);
  const [bereit, setBereit] = useState(false);
  const thema = geltendesThema(modus, useColorScheme());

  const apply = (mode: ThemeMode) => {
    Uniwind.setTheme(mode);
    showModus(mode);
  };

  useEffect(() => {
    loadModus()
      .then(apply, () => apply(THEMA_VORBELEGUNG))
      .then(() => setBereit(true));
  }, []);

  const setModus = (mode: ThemeMode) => {
    apply(mode);
    saveModus(mode).catch(() => undefined);
  };

  const value = { modus, thema, glas: themen[thema], semantik: semantiken[thema], bereit, setModus };
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export function useThema(): ThemeContextValue {
  const value = use(ThemeContext);
  if (!value) throw new Error("useThema muss innerhalb von ThemeProvider genutzt werden");
  return value;
}

export const useGlas = (): GlassTokens => useThema().glas;
export const useSemantik = (): SemanticColors => useThema().semantik;
