import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { InfoNote } from "./info-note";
import { TextLink } from "./text-link";

/** Below or above a list that could not be brought up to date. */
export function OfflineNote({ onErneut }: { onErneut: () => void }) {
  const t = useT();
  return (
    <View>
      <InfoNote text={t("va.gemeinsam.offline")} />
      <TextLink label={t("va.gemeinsam.erneut")} onPress={onErneut} />
    </View>
  );
}
