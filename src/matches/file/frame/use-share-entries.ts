import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import type { SheetActions } from "@/ui/view-kit/actions";

export interface ShareTargets {
  /** The recording whose picture can be shared. */
  bildMatchId?: string | null;
  /** What a post would be about: a recording, or the user's ÖTV match. */
  posten?: { matchId: string } | { oetvMatchKey: string } | null;
  onLoeschen?: () => void;
}

/** What can be done with a match from its page's share button. */
export function useTeilenEintraege({ bildMatchId, posten, onLoeschen }: ShareTargets): SheetActions {
  const t = useT();
  const router = useRouter();
  return [
    !!bildMatchId && {
      key: "bild",
      icon: "image-outline",
      label: t("va.matchakte.teilen.alsBild"),
      onPress: () => router.push({ pathname: "/share/[id]", params: { id: bildMatchId } }),
    },
    !!posten && {
      key: "posten",
      icon: "send-outline",
      label: t("va.matchakte.teilen.posten"),
      onPress: () =>
        router.push({
          pathname: "/compose",
          params: "matchId" in posten ? { matchId: posten.matchId } : { key: `oetv:${posten.oetvMatchKey}` },
        }),
    },
    !!onLoeschen && {
      key: "loeschen",
      icon: "trash-can-outline",
      label: t("va.matchakte.teilen.loeschen"),
      destructive: true,
      onPress: onLoeschen,
    },
  ];
}
