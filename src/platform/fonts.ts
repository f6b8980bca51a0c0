import { type FontSource, loadAsync } from "expo-font";

/** Loads the faces under their names; fails when one of them cannot be loaded. */
export const loadFonts = (faces: Record<string, FontSource>): Promise<void> => loadAsync(faces);
