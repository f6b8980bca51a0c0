import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { getGltaAlertAbo, setGltaAlertEuropa } from "./glta-alerts";
import { SettingsCard, SwitchRow } from "./settings-card";

/** Alerts about new tournaments, for accounts with a player on the tour. */
export function GltaAlertsCard() {
  const t = useT();
  const { data: alerts, change } = useLoad("alerts", getGltaAlertAbo, "once");
  if (!alerts?.verknuepft) return null;

  const show = (europa: boolean) => change((before) => before && { ...before, europa });
  const toggleGltaAbo = (on: boolean) => {
    show(on);
    setGltaAlertEuropa(on).catch(() => show(!on));
  };
  return (
    <SettingsCard>
      <SwitchRow
        title={t("settings.gltaAlerts")}
        caption={t("settings.gltaAlertsHint")}
        value={alerts.europa}
        onChange={toggleGltaAbo}
        divider={false}
      />
    </SettingsCard>
  );
}
