import { loadFonts } from "@/platform/fonts";
import { onNetworkChange } from "@/platform/network";
import { laterFaces } from "@/ui/theme/font-faces";
import { fetchOtherScreens } from "./screen-files";

/** Fetches what the first screen did without; returns the way to stop trying again with each new connection. */
export function fetchLaterFiles(): () => void {
  void fetchOtherScreens();
  loadFonts(laterFaces).catch(() => undefined);
  return onNetworkChange((online) => {
    if (online) void fetchOtherScreens();
  });
}
