import { useEffect, useState } from "react";
import { loadFonts } from "@/platform/fonts";
import { classicFaces, firstFaces } from "@/ui/theme/font-faces";
import { fetchOverview } from "./screen-files";

// The entry loads this module early, so that the files arrive while the first modules are still being read.
let settled = false;
const loading = Promise.allSettled([loadFonts(firstFaces, classicFaces), fetchOverview()]).then(() => {
  settled = true;
});

/** True once the fonts and the first screen's file are there, or cannot be loaded. */
export function useFirstFilesSettled(): boolean {
  const [done, setDone] = useState(settled);
  useEffect(() => void loading.then(() => setDone(true)), []);
  return done;
}
