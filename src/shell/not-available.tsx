/*
 * Shows a "not yet" message, with a back header except inside the tabs.
 */
import { useSegments } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { Screen } from "@/ui/kit/screen";
import { EmptyState } from "@/ui/kit/states";
import { BackHeader } from "@/ui/view-kit/back-header";

/** Stands at every address that has no screen yet. */
export function NotAvailable() {
  const t = useT();
  // Expo Router keeps group names such as `(tabs)` in the segments, although they do not appear in
  // the address.
  const isTab = useSegments()[0] === "(tabs)";
  return (
    <Screen glass>
      {isTab ? null : (
        <View className="px-4">
          <BackHeader title="Lobbit" />
        </View>
      )}
      <EmptyState icon="tennis" tone="neutral" title={t("common.notYet")} />
    </Screen>
  );
}
