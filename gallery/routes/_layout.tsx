/*
 * Puts the theme and the language around the gallery's routes and shows nothing until both are
 * ready and the fonts are settled. WhenReady reads both contexts, so it has to stay inside the two
 * providers.
 */
import "../../src/global.css";
import { useFonts } from "expo-font";
import { Slot } from "expo-router";
import type { ReactNode } from "react";
import { I18nProvider, useI18n } from "@/i18n/provider";
import { classicFaces, firstFaces } from "@/ui/theme/font-faces";
import { ThemeProvider, useThema } from "@/ui/theme/theme";

function WhenReady({ children }: { children: ReactNode }) {
  const [loaded, error] = useFonts({ ...firstFaces, ...classicFaces });
  const { bereit } = useThema();
  const { ready } = useI18n();
  // Fonts that fail to load count as settled, so the gallery does not stay blank.
  return (loaded || error) && bereit && ready ? children : null;
}

export default function GalleryLayout() {
  return (
    <ThemeProvider>
      <I18nProvider>
        <WhenReady>
          <Slot />
        </WhenReady>
      </I18nProvider>
    </ThemeProvider>
  );
}
