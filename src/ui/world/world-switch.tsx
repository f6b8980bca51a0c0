/*
 * Draws the controls that turn a `StatScope` into another one, with a caption on what the current
 * scope covers. It holds no choice of its own: the world and the fun flag are read from `scope`,
 * and each press hands a new scope to `onScope`, so the caller must pass that back in for the
 * controls to move.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld, StatScope } from "@/session/types";
import { scopeFuerWelt, weltVon, weltZeile } from "@/session/world/stat-scope";
import { Segment } from "../kit/segment";
import { SelectChip } from "../kit/select-chip";
import { Txt } from "../kit/text";
import { KleinerUmschalter } from "../view-kit/switches";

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
  /**
   * Hides no control; it only feeds the choice of caption.
   */
  oetvVerfuegbar?: boolean;
  funVerfuegbar: boolean;
  bereit?: boolean;
  /** The two worlds alone. */
  kompakt?: boolean;
  /** Another choice, which stands beside this one. */
  children?: ReactNode;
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
  children,
}: WorldSwitchProps) {
  const t = useT();
  const { ready, both } = useAppWorld();
  const beside = (own: ReactNode) =>
    own || children ? (
      <View className="flex-row items-start justify-between gap-3">
        <View className="min-w-0 flex-1">{own}</View>
        {children}
      </View>
    ) : null;
  // Matches of `oetv` alone leave nothing to choose, so only `children` stay, or nothing at all
  // without them.
  if (!bereit || !ready || !(gltaVerfuegbar || funVerfuegbar)) return beside(null);

  const world = weltVon(scope);
  const choice = {
    options: [
      { value: "itn", label: t("stats.srcOetv") },
      { value: "glta", label: t("stats.srcGlta") },
    ] as const,
    value: world,
    // Hands the fun flag along, so that a change of world does not decide it here.
    onChange: (next: AppWorld) => onScope(scopeFuerWelt(next, scope.fun)),
  };
  // As high as the choice beside it.
  const switches = children ? <KleinerUmschalter {...choice} /> : <Segment compact={kompakt} {...choice} />;
  // Null, not false, so that `??` below can put the fun chip in the free place. With `both` false
  // and fun matches in "itn", the chip stands beside `children`, and `worlds && fun` keeps it from
  // being drawn twice.
  const worlds = both ? switches : null;
  if (kompakt) return worlds;

  const fun =
    world === "itn" && funVerfuegbar ? (
      <SelectChip
        className="self-start"
        label={t("history.filterFun")}
        selected={scope.fun}
        onPress={() => onScope(scopeFuerWelt("itn", !scope.fun))}
      />
    ) : null;
  const present = { oetv: oetvVerfuegbar, glta: gltaVerfuegbar, fun: funVerfuegbar };
  return (
    <View className="gap-2">
      {beside(worlds ?? fun)}
      {worlds && fun}
      <Txt variant="caption">{t(CAPTIONS[weltZeile(scope, present)])}</Txt>
    </View>
  );
}
