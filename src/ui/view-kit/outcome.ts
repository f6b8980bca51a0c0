import type { ViewStyle } from "react-native";
import type { GlassTokens } from "@/ui/theme/tokens";

// How a line shows that its match was won or lost. A walkover counts as neither.

type Won = boolean | null;

export const KANTE_BREITE = 3;
/** Between the edge and the text. */
export const KANTE_ABSTAND = 11;

export const ausgangKante = (won: Won, kampflos: boolean, glas: GlassTokens): ViewStyle => ({
  borderLeftWidth: KANTE_BREITE,
  borderLeftColor: kampflos ? glas.line.hair : won ? glas.series.a : glas.track,
  paddingLeft: KANTE_ABSTAND,
});

export const ausgangDaempfung = (won: Won, kampflos = false): ViewStyle | null =>
  won || kampflos ? null : { opacity: 0.62 };

export const ausgangGewicht = (won: Won, kampflos = false): "bodyStrong" | "body" =>
  won || kampflos ? "bodyStrong" : "body";
