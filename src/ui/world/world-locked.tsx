import { type Href, useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";
import { backOr } from "@/ui/view-kit/navigation";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";

export interface WorldLockedProps {
  /** Where back leads when there is nothing to go back to. */
  fallback?: Href;
  /** While it is not yet known whether the account may see the screen. */
  laedt?: boolean;
}

/** Shown by a screen of a world that the account is not linked to. */
export function WeltGesperrt({ fallback, laedt = false }: WorldLockedProps) {
  const t = useT();
  const router = useRouter();
  const { tinte } = useGlas();
  if (laedt) {
    return (
      <Skelett>
        <SkelettKarte hoehe={96} />
        <SkelettKarte hoehe={96} />
      </Skelett>
    );
  }
  return (
    <Panel className="items-center gap-3 p-6">
      <Icon name="lock-outline" size={28} color={tinte(0.6)} />
      <View className="gap-1">
        <GTxt variant="vaSection" className="text-center" accessibilityRole="header">
          {t("va.gemeinsam.weltGesperrt.titel")}
        </GTxt>
        <GTxt variant="vaSub" className="text-center">
          {t("va.gemeinsam.weltGesperrt.text")}
        </GTxt>
      </View>
      <SecondaryButton
        className="mt-1 w-full"
        label={t("va.gemeinsam.zurueck")}
        icon="arrow-left"
        onPress={() => backOr(router, fallback)}
      />
    </Panel>
  );
}
