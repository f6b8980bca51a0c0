/*
 * Offers the preset formats and the number of sets in a sheet. It keeps no state: the check mark
 * and the selected number are derived from cfg, so a choice shows only once the caller passes a
 * changed cfg back.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GOpt } from "@/ui/glass/g-opt";
import { GRow } from "@/ui/glass/g-row";
import { GTxt } from "@/ui/glass/glass-text";
import { Sheet } from "@/ui/kit/sheet";
import { ActionRow } from "@/ui/view-kit/action-row";
import { FORMAT_PRESETS, type FormatPreset, presetFuer, type SetupConfig } from "./setup-config";

/**
 * Each value is the stem of two text keys: presetKurz is the label of a row and presetKurzText its
 * caption.
 */
const TEXTS = { standard: "presetStandard", short: "presetKurz", matchtb: "presetMatchTb" } as const;
const BEST_OF = [1, 3, 5].map((value) => ({ value, label: String(value) }));

export interface FormatSheetProps {
  open: boolean;
  cfg: SetupConfig;
  onPreset: (preset: FormatPreset) => void;
  onBestOf: (sets: number) => void;
  onClose: () => void;
}

export function FormatSheet({ open, cfg, onPreset, onBestOf, onClose }: FormatSheetProps) {
  const t = useT();
  // The number of sets does not matter here: short sets stay short with 1, 3 or 5 of them.
  const current = presetFuer(cfg);
  return (
    <Sheet open={open} onClose={onClose} title={t("va.vorbereitung.format.sheetTitel")}>
      <View>
        {FORMAT_PRESETS.map((preset) => (
          <ActionRow
            key={preset}
            label={t(`va.vorbereitung.format.${TEXTS[preset]}`)}
            caption={t(`va.vorbereitung.format.${TEXTS[preset]}Text`)}
            trailing={preset === current ? "check" : "none"}
            onPress={() => onPreset(preset)}
          />
        ))}
        <GRow divider={false}>
          <GTxt variant="vaRow" className="shrink">
            {t("va.vorbereitung.format.bestOf")}
          </GTxt>
          <GOpt options={BEST_OF} value={cfg.best_of} onChange={onBestOf} />
        </GRow>
      </View>
    </Sheet>
  );
}
