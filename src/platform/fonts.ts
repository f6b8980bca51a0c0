import { type FontSource, loadAsync } from "expo-font";

/** Loads the faces under their names; fails when one of them cannot be loaded. Only a browser can load more on use. */
export const loadFonts = (
  faces: Record<string, FontSource>,
  onUse: Record<string, FontSource> = {},
): Promise<void> => loadAsync({ ...faces, ...onUse });
