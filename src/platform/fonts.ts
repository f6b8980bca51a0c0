import { type FontSource, useFonts } from "expo-font";

/** True once the faces are there, or cannot be loaded. */
export function useFontsSettled(faces: Record<string, FontSource>): boolean {
  const [loaded, error] = useFonts(faces);
  return loaded || error !== null;
}
