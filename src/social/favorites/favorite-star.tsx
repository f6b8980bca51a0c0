/*
 * Draws the star that shows whether a player is remembered and switches that on press; state and
 * switching both come from useFavorit, so the component keeps none itself.
 */
import { useT } from "@/i18n/provider";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { IconButton } from "@/ui/kit/icon-button";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import type { FavoriteRefType } from "./favorite";
import { useFavorit } from "./use-favorit";

export interface FavoriteStarProps {
  refType: FavoriteRefType;
  refKey: string | null | undefined;
  displayName?: string | null;
  size?: number;
}

/** Remembers a player, or forgets them again. */
export function FavoriteStar({ refType, refKey, displayName, size = 22 }: FavoriteStarProps) {
  const t = useT();
  const { ink, tinte } = useGlas();
  const glass = useGlassSkin();
  const { verfuegbar, gemerkt, umschalten } = useFavorit(refType, refKey, displayName);
  // Comes after all hooks, because React needs them to run in the same order on each render.
  if (!verfuegbar) return null;
  // Full colour marks a remembered player, the faint one everybody else; without the glass skin
  // fixed colours replace the theme's.
  const [full, faint] = glass ? [ink, tinte(0.45)] : [colors.white, colors.muted];
  return (
    <IconButton
      name={gemerkt ? "star" : "star-outline"}
      size={size}
      color={gemerkt ? full : faint}
      accessibilityLabel={t(gemerkt ? "fav.remove" : "fav.add")}
      accessibilityHint={displayName ?? undefined}
      onPress={umschalten}
    />
  );
}
