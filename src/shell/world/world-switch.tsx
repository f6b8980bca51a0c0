/*
 * Lets the user choose the scope of a screen's figures and says below in a caption what they
 * cover. The scope belongs to the caller: a tap only hands a new one to `onScope`, and the switch
 * shows it once it comes back as a prop.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { Segment } from "@/ui/kit/segment";
import { SelectChip } from "@/ui/kit/select-chip";
import { Txt } from "@/ui/kit/text";
import { useAppWorld } from "../app-world";
import type { StatScope } from "../types";
import { scopeFuerWelt, weltVon, weltZeile } from "./stat-scope";

/**
 * Its keys are what `weltZeile` may return; `satisfies` has each value checked as a text key.
 */
const CAPTIONS = {
  oetv: "stats.weltOetv",
  glta: "stats.weltGlta",
  nurEigene: "stats.weltNurEigene",
  leer: "stats.weltLeerText",
} as const satisfies Record<string, TextKey>;

export interface WorldSwitchProps {
  scope: StatScope;
  onScope: (scope: StatScope) => void;
  /** What the screen has matches of. */
  gltaVerfuegbar: boolean;
  oetvVerfuegbar?: boolean;
  funVerfuegbar: boolean;
  bereit?: boolean;
  /** The two worlds alone. */
  kompakt?: boolean;
}

/** Chooses the federation that a screen's figures are about, and whether fun matches count too. */
export function WeltUmschalter({
  scope,
  onScope,
  gltaVerfuegbar,
  oetvVerfuegbar = true,
  funVerfuegbar,
  bereit = true,
  kompakt = false,
}: WorldSwitchProps) {
  const t = useT();
  const { ready, both } = useAppWorld();
  // With matches of the ÖTV alone there is nothing to choose, so the switch is absent, caption
  // included.
  if (!bereit || !ready || !(gltaVerfuegbar || funVerfuegbar)) return null;

  const world = weltVon(scope);
  const worlds = both ? (
    <Segment
      compact={kompakt}
      options={[
        { value: "itn", label: t("stats.srcOetv") },
        { value: "glta", label: t("stats.srcGlta") },
      ]}
      value={world}
      onChange={(next) => onScope(scopeFuerWelt(next, scope.fun))}
    />
  ) : null;
  // For an account without both worlds this is null, so the compact form then shows nothing.
  if (kompakt) return worlds;

  const present = { oetv: oetvVerfuegbar, glta: gltaVerfuegbar, fun: funVerfuegbar };
  return (
    <View className="gap-2">
      {worlds}
      {world === "itn" && funVerfuegbar ? (
        <SelectChip
          className="self-start"
          label={t("history.filterFun")}
          selected={scope.fun}
          onPress={() => onScope(scopeFuerWelt("itn", !scope.fun))}
        />
      ) : null}
      <Txt variant="caption">{t(CAPTIONS[weltZeile(scope, present)])}</Txt>
    </View>
  );
}
