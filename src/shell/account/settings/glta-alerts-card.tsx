/*
 * Shows one switch for alerts about new tournaments in Europe. The stored choice is loaded once, a
 * tap is written through usePendingWrites, and the loaded data changes after the write has
 * succeeded.
 */
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import { useAppWorld } from "@/session/app-world";
import { getGltaAlertAbo, setGltaAlertEuropa } from "./glta-alerts";
import { SettingsCard, SwitchRow } from "./settings-card";

/** Alerts about new tournaments, for accounts with a player on the tour. */
export function GltaAlertsCard() {
  const t = useT();
  const { available } = useAppWorld();
  const { data: alerts, loading, change } = useLoad("alerts", getGltaAlertAbo, "once");
  const { pending, write } = usePendingWrites<boolean>({ tells: true });
  // On a slow connection, nothing below may move when the answer comes.
  const isExpected = loading && available.glta;
  // Once loaded, verknuepft alone decides. Before that the world is the best guess, and if loading
  // ends with null the card goes away.
  if (!(alerts ? alerts.verknuepft : isExpected)) return null;

  const toggleGltaAbo = (europa: boolean) =>
    void write("europe", europa, async () => {
      // The order matters: if the write throws, change is not reached and the loaded value stays
      // as it was.
      await setGltaAlertEuropa(europa);
      change((before) => before && { ...before, europa });
    });
  // A pending tap comes before the loaded value, and the switch is locked until there is one.
  return (
    <SettingsCard>
      <SwitchRow
        title={t("settings.gltaAlerts")}
        caption={t("settings.gltaAlertsHint")}
        value={pending.get("europe") ?? alerts?.europa ?? false}
        locked={!alerts}
        onChange={toggleGltaAbo}
        divider={false}
      />
    </SettingsCard>
  );
}
