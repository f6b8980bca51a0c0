/*
 * Shows a win chance as a percentage, a named band with an icon, and a bar of one segment per
 * band. The probability is first turned into a whole percent and its band, and everything drawn or
 * spoken follows from that pair. Without a usable probability nothing is drawn. The bar is silent,
 * since the label already speaks the number and the band.
 */
import { View } from "react-native";
import { fmtProzent } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { SILENT, Spoken } from "@/ui/primitives/spoken";
import { useThema } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";
import {
  SIEGCHANCE_STUFEN,
  segmentFuellung,
  siegchanceAnzeige,
  stufenFarbe,
  stufenSchluessel,
  type WinChanceBand,
} from "./win-chance";

/**
 * Typed by the band ids, so a new band without an icon fails to compile.
 */
const ICONS: Record<WinChanceBand["id"], IconName> = {
  extrem: "skull-outline",
  hart: "arm-flex-outline",
  offen: "scale-balance",
  gut: "trending-up",
  favorit: "crown-outline",
};

export interface WinChanceBarProps {
  /** Probability from 0 to 1. */
  p?: number | null;
  /**
   * Hides only the drawn number; it is still read out. An empty view takes its place, so the
   * band's name stays at the right end.
   */
  zeigeZahl?: boolean;
  kompakt?: boolean;
  label?: string;
}

/** A win chance as percent, named band and a bar that fills band by band. */
export function SiegchanceBalken({ p, zeigeZahl = true, kompakt = false, label }: WinChanceBarProps) {
  const { t, lang } = useI18n();
  const { glas, semantik } = useThema();
  const anzeige = siegchanceAnzeige(p);
  // Stands after the hooks, which must run in the same order on every render, even when there is
  // no chance to show.
  if (!anzeige) return null;

  const { prozent, stufe } = anzeige;
  // Joins the two semantic colours with the theme's ink function, because a band is painted with
  // one or the other.
  const farben = { ...semantik, tinte: glas.tinte };
  // A pale band's name would be hard to read in its own strength.
  const farbe = stufenFarbe(stufe, farben, 1 / stufe.deckkraft);
  const zahl = fmtProzent(prozent, lang);
  const name = t(stufenSchluessel(stufe.id));
  const spoken = t("va.gemeinsam.siegchance.vorlese", { prozent: zahl, stufe: name });
  // At 50 percent the segments are filled to 100, 100, 55, 0 and 0 percent. Behind each filling
  // lies the same band colour at 0.22 of its strength, so segments that are still empty remain
  // visible.
  return (
    <Spoken label={label ? `${label}. ${spoken}` : spoken} className="gap-1.5">
      {label ? (
        <GTxt variant="vaMeta" numberOfLines={2}>
          {label}
        </GTxt>
      ) : null}
      <View className="flex-row items-center justify-between gap-3">
        {zeigeZahl ? (
          <GTxt
            variant="vaValue"
            className={kompakt ? "text-[16px] leading-[22px]" : "text-[22px] leading-[28px]"}
          >
            {zahl}
          </GTxt>
        ) : (
          <View />
        )}
        <View className="shrink flex-row items-center gap-1.5">
          <Icon name={ICONS[stufe.id]} size={kompakt ? 14 : 16} color={farbe} />
          <GTxt variant="vaMeta" className="shrink font-manrope-bold" style={{ color: farbe }}>
            {name}
          </GTxt>
        </View>
      </View>
      <View className="flex-row gap-[3px]" {...SILENT}>
        {SIEGCHANCE_STUFEN.map((segment) => (
          <View
            key={segment.id}
            className={`flex-1 overflow-hidden ${kompakt ? "h-[5px]" : "h-[7px]"}`}
            style={{
              borderRadius: VA_RADIUS.siegerPunkt,
              backgroundColor: stufenFarbe(segment, farben, 0.22),
            }}
          >
            <View
              className="h-full"
              style={{
                width: `${Math.round(segmentFuellung(segment, prozent) * 100)}%`,
                backgroundColor: stufenFarbe(segment, farben),
              }}
            />
          </View>
        ))}
      </View>
    </Spoken>
  );
}
