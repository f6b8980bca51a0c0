import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import { openLink } from "@/platform/links";
import { settings } from "@/platform/settings";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { versionWithBuild } from "./app-version";

const NAME = "Lobbit";
/**
 * Read once when the module loads, as is the address below, so `settings` must be complete by
 * then.
 */
const { makers: MACHER, contactMail: KONTAKT_MAIL } = settings.publisher;
const DATENSCHUTZ_URL = `${settings.backendUrl}/storage/v1/object/public/site/privacy.txt`;

/**
 * `useToday` is called inside the markup, yet it is a hook, so that part must not become
 * conditional. The first four characters of its result serve as the year.
 */
export function About() {
  const t = useT();
  const version = [t("settings.version"), versionWithBuild()].join(" ");
  return (
    <DetailScreen title={t("about.title")} fallback="/profile">
      <Panel className="items-center gap-1 py-8">
        <GTxt variant="vaTitle">{NAME}</GTxt>
        <GTxt variant="vaSub" className="text-center">
          {t("about.tagline")}
        </GTxt>
      </Panel>
      <Panel className="gap-1.5">
        <GTxt variant="label">{t("about.madeBy")}</GTxt>
        <GTxt variant="vaRow">{MACHER}</GTxt>
        <GTxt variant="vaSub">{t("about.madeByHint")}</GTxt>
      </Panel>
      <ListCard>
        <ActionRow label={t("about.privacy")} onPress={() => void openLink(DATENSCHUTZ_URL)} />
        <ActionRow
          label={t("about.contact")}
          caption={KONTAKT_MAIL}
          onPress={() => void openLink(`mailto:${KONTAKT_MAIL}`)}
        />
      </ListCard>
      <View className="items-center gap-1 py-2">
        <GTxt variant="caption">{version}</GTxt>
        <GTxt variant="caption">{t("about.copyrightJahr", { jahr: useToday().slice(0, 4) })}</GTxt>
      </View>
    </DetailScreen>
  );
}
