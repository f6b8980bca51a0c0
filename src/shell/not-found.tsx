import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { Screen } from "@/ui/kit/screen";
import { EmptyState } from "@/ui/kit/states";
import { BackHeader } from "@/ui/view-kit/back-header";

/** For addresses that lead nowhere: an old link, a typing error. */
export function NotFound() {
  const t = useT();
  return (
    <Screen glass>
      <View className="px-4">
        <BackHeader title="Lobbit" />
      </View>
      <EmptyState icon="tennis" tone="neutral" title={t("common.noSuchPage")} />
    </Screen>
  );
}
