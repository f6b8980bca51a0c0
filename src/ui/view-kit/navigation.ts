import type { Href, ImperativeRouter } from "expo-router";

/** Goes back; on the first screen of a stack it shows `fallback` instead. */
export function backOr(
  router: Pick<ImperativeRouter, "back" | "canGoBack" | "replace">,
  fallback: Href = "/(tabs)",
): void {
  if (router.canGoBack()) router.back();
  else router.replace(fallback);
}

/** The dossier of an ÖTV player. */
export const dossierZiel = (playerId: string) => `/oetv/player/${encodeURIComponent(playerId)}` as const;
