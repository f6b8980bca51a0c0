/*
 * Shows a strip with the number of matches not yet posted. Pressing its text opens the compose
 * screen, and the cross hides the strip. The count comes from the parent, while the dismissal is
 * the component's own state.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { IconButton } from "@/ui/kit/icon-button";
import { Touchable } from "@/ui/primitives/touchable";

/** Reminds of matches that friends do not know about yet. */
export function UnpostedBanner({ count }: { count: number }) {
  const t = useT();
  const router = useRouter();
  // Lives only as long as the mounted component: a higher count does not bring the banner back,
  // but a new mount does.
  const [isDismissed, dismiss] = useState(false);
  // Has to stay below the hooks, which must run in the same order on every render.
  if (count === 0 || isDismissed) return null;
  return (
    <GlassPanel tier="mid" radius={18} className="mb-3 flex-row items-center gap-2 pr-2">
      <Touchable
        className="min-h-[52px] min-w-0 flex-1 flex-row items-center gap-3 py-2 pl-4"
        onPress={() => router.push("/compose")}
      >
        <GTxt variant="vaRow" className="min-w-0 flex-1 font-manrope-medium" numberOfLines={2}>
          {t("feed.ungepostet", { n: count })}
        </GTxt>
        <GTxt variant="vaRow">{t("feed.posten")}</GTxt>
      </Touchable>
      <View>
        <IconButton
          name="close"
          size={18}
          accessibilityLabel={t("common.close")}
          onPress={() => dismiss(true)}
        />
      </View>
    </GlassPanel>
  );
}
