import type { ErrorSubtype, StrokeKey, WingKey } from "@/engine/types";
import { isTextKey, type TextKey } from "@/i18n/translate";

// Logs and statistics also come from other devices, so a code may be one that this version does not know.

const DIRECTIONS: Record<ErrorSubtype, TextKey> = {
  net: "live.subNet",
  long: "live.subLong",
  wide: "live.subWide",
  frame: "live.subFrame",
  other: "live.subOther",
  unspecified: "live.subUnspecified",
};

/** Where an error went. */
export const directionLabel = (code: ErrorSubtype): TextKey => DIRECTIONS[code] ?? "live.subUnspecified";

/** Which stroke it was, or which wing. */
export function shotLabel(code: StrokeKey | WingKey): TextKey {
  const key = `shot.${code}`;
  return isTextKey(key) ? key : "live.subUnspecified";
}
