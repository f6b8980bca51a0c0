import { useEffect, useState } from "react";
import { loadFonts } from "@/platform/fonts";
import { firstFaces, laterFaces } from "@/ui/theme/font-faces";

// The entry loads this module early, so that the fonts arrive while the screens are still being read.
let settled = false;
const loading = loadFonts(firstFaces)
  .catch(() => undefined)
  .then(() => {
    settled = true;
  });

/** True once the fonts are there, or cannot be loaded. */
export function useFontsSettled(): boolean {
  const [done, setDone] = useState(settled);
  useEffect(() => void loading.then(() => setDone(true)), []);
  return done;
}

export const loadLaterFonts = (): void => void loadFonts(laterFaces).catch(() => undefined);
