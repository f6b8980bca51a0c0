/*
 * Draws the links that lead out of the home overview: two shortcuts, to the analysis and to the
 * report of one season, and a footer to the feed and to the arranging of the home screen. The
 * report's route depends on the world, so the shortcuts stay placeholders until `ready`. The
 * footer depends on nothing and is drawn at once.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { AppWorld } from "@/session/types";
import { Shortcut, ShortcutRow } from "@/ui/view-kit/shortcut";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { TextLink } from "@/ui/view-kit/text-link";

export interface AnalyseShortcutsProps {
  world: AppWorld;
  jahr: number;
  /** Whether the world is known, and with it where they lead. */
  ready: boolean;
}

export function AnalyseShortcuts({ world, jahr, ready }: AnalyseShortcutsProps) {
  const t = useT();
  const router = useRouter();
  if (!ready) {
    return (
      <Skelett className="flex-row gap-2.5">
        <SkelettKarte hoehe={48} className="flex-1" />
        <SkelettKarte hoehe={48} className="flex-1" />
      </Skelett>
    );
  }
  // Stays a pattern: expo-router fills `[jahr]` from `params`, so 2025 in "glta" opens
  // /glta-season/2025.
  const season = world === "glta" ? "/glta-season/[jahr]" : "/season/[jahr]";
  return (
    <ShortcutRow>
      <Shortcut
        icon="chart-line"
        label={t("va.ueberblick.meineAnalyse")}
        onPress={() => router.push("/analyse")}
      />
      <Shortcut
        icon="calendar-star"
        label={t("va.ueberblick.jahresbericht")}
        onPress={() => router.push({ pathname: season, params: { jahr: String(jahr) } })}
      />
    </ShortcutRow>
  );
}

export function UeberblickFuss() {
  const t = useT();
  const router = useRouter();
  return (
    <View className="flex-row flex-wrap gap-x-6">
      <TextLink label={t("va.ueberblick.aktuelles")} onPress={() => router.push("/feed")} />
      <TextLink label={t("va.ueberblick.anpassen")} onPress={() => router.push("/home-arrange")} />
    </View>
  );
}
