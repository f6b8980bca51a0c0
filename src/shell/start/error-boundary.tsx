/*
 * Draws a plain replacement for a screen that threw, and reports the error in the background. The
 * texts come from the remembered language and the colours from fixed tokens, so nothing is read
 * from a provider that may itself have failed. The restart button first gives the error to
 * `fetchAgain` and falls back to `retry` when that answers with nothing truthy. The details button
 * unfolds the stack.
 */
import { StatusBar } from "expo-status-bar";
import { useEffect, useState } from "react";
import { Pressable, ScrollView, StyleSheet, Text, View } from "react-native";
import { gemerkteSprache, type Language } from "@/i18n/language";
import { translate } from "@/i18n/translate";
import { glass, glassFonts } from "@/ui/theme/tokens";
import { fehlerZeile, meldeAbsturz } from "./crash-reports";
import { fetchAgain } from "./screen-files";

// What went wrong may be a context or the style sheet, so this screen needs neither.

export const notfallTexte = (lang: Language) => ({
  titel: translate(lang, "absturz.titel"),
  text: translate(lang, "absturz.text"),
  neustart: translate(lang, "absturz.neustart"),
  details: translate(lang, "absturz.details"),
});

export interface ErrorBoundaryProps {
  error: unknown;
  /**
   * May return a promise or nothing; `tryAgain` awaits either.
   */
  retry: () => unknown;
}

/** Shown in place of a screen that could not be drawn. */
export function ErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  const [open, setOpen] = useState(false);
  const texts = notfallTexte(gemerkteSprache());
  // Empty for a thrown value that is neither a string nor an `Error`. The line is then left out,
  // and the details show `String(error)`: a thrown `undefined` reads "undefined".
  const line = fehlerZeile(error);
  const stack = error instanceof Error ? error.stack : null;

  // Tied to the error, so opening the details does not report it again, while a different error is
  // reported anew. No path is given, so the report says "(unbekannt)" there.
  useEffect(() => meldeAbsturz(error), [error]);
  const tryAgain = async () => {
    // The order matters: drawing again comes second, for errors that `fetchAgain` did not take on.
    if (!(await fetchAgain(error))) await retry();
  };

  return (
    <View style={styles.screen}>
      <StatusBar style="light" />
      <Text style={styles.title} accessibilityRole="header">
        {texts.titel}
      </Text>
      <Text style={styles.text}>{texts.text}</Text>
      {line ? <Text style={styles.line}>{line}</Text> : null}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={texts.neustart}
        onPress={() => void tryAgain()}
        style={styles.button}
      >
        <Text style={styles.buttonText}>{texts.neustart}</Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={texts.details}
        accessibilityState={{ expanded: open }}
        onPress={() => setOpen(!open)}
        style={styles.details}
      >
        <Text style={styles.detailsText}>{texts.details}</Text>
      </Pressable>
      {open ? (
        <ScrollView style={styles.box} contentContainerStyle={styles.boxContent}>
          <Text selectable style={styles.stack}>
            {stack || line || String(error)}
          </Text>
        </ScrollView>
      ) : null}
    </View>
  );
}

/**
 * Built once when the module loads, so the look is the same in the light and the dark theme. `box`
 * ends at 220 and does not grow, so a long stack scrolls inside it instead of pushing the buttons
 * off the screen.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: "center", padding: 24, gap: 12, backgroundColor: glass.ground },
  title: { color: glass.ink, fontFamily: glassFonts.bold, fontSize: 22, lineHeight: 28 },
  text: { color: glass.tinte(0.75), fontFamily: glassFonts.medium, fontSize: 15, lineHeight: 22 },
  line: { color: glass.tinte(0.6), fontFamily: glassFonts.regular, fontSize: 13, lineHeight: 19 },
  button: {
    minHeight: 52,
    marginTop: 12,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 14,
    backgroundColor: glass.cta,
  },
  buttonText: { color: glass.ctaInk, fontFamily: glassFonts.bold, fontSize: 16 },
  details: { minHeight: 48, alignItems: "center", justifyContent: "center" },
  detailsText: { color: glass.tinte(0.7), fontFamily: glassFonts.semibold, fontSize: 14 },
  box: { maxHeight: 220, flexGrow: 0, borderRadius: 14, backgroundColor: glass.panel.mid },
  boxContent: { padding: 12 },
  stack: { color: glass.tinte(0.75), fontSize: 12, lineHeight: 17 },
});
