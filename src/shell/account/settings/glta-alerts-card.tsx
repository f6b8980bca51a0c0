import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "../../app-world";
import { getGltaAlertAbo, setGltaAlertEuropa } from "./glta-alerts";
import { SettingsCard, SwitchRow } from "./settings-card";

/** Alerts about new tournaments, for accounts with a player on the tour. */
export function GltaAlertsCard() {
  const t = useT();
  const { available } = useAppWorld();
  const { data: alerts, loading, change } = useLoad("alerts", getGltaAlertAbo, "once");
  // On a slow connection, nothing below may move when the answer comes.
  const isExpected = loading && available.glta;
  if (!(alerts ? alerts.verknuepft : isExpected)) return null;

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
        value={alerts?.europa ?? false}
        locked={!alerts}
        onChange={toggleGltaAbo}
        divider={false}
      />
    </SettingsCard>
  );
}
