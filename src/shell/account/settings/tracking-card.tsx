/*
 * Draws the settings card whose switches show and change single preferences. The values come in
 * from outside, and each switch hands its new value back through `set`, so the card keeps no copy
 * of them. The notifications row also starts or ends push registration, and its caption comes from
 * the reason kept under `PUSH_BLOCKED_KEY`.
 */
import { useRef } from "react";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { keyValue } from "@/platform/key-value";
import { openSystemSettings } from "@/platform/links";
import type { PrefsAccess } from "@/session/use-prefs";
import { meldePushAb } from "../../push/push-token";
import { holePushToken, PUSH_BLOCKED_KEY } from "../../push/registration";
import { pushGrundAnzeige } from "./push-caption";
import { SettingsCard, SwitchRow } from "./settings-card";

/**
 * Each name is used as the preference's field and as the end of its text key, so a new entry needs
 * a `settings.<name>` text too.
 */
const ON_COURT = ["wakeLock", "haptics", "autoFlip", "confirmMode"] as const;
const loadReason = () => keyValue.get(PUSH_BLOCKED_KEY);

/** What happens while a match is recorded, and around it. */
export function TrackingCard({ prefs, set }: PrefsAccess) {
  const t = useT();
  return (
    <SettingsCard title={t("settings.tracking")}>
      {ON_COURT.map((field) => (
        <SwitchRow
          key={field}
          title={t(`settings.${field}`)}
          value={prefs[field]}
          onChange={(on) => set(field, on)}
        />
      ))}
      <NotificationsRow value={prefs.notifications} onChange={(on) => set("notifications", on)} />
      <SwitchRow
        title={t("settings.trackLocation")}
        caption={t("settings.trackLocationHint")}
        value={prefs.trackLocation}
        onChange={(on) => set("trackLocation", on)}
        divider={false}
      />
    </SettingsCard>
  );
}

interface NotificationsRowProps {
  value: boolean;
  onChange: (on: boolean) => void;
}

function NotificationsRow({ value, onChange }: NotificationsRowProps) {
  const t = useT();
  const { data: reason } = useLoad("reason", loadReason, "once");
  const caption = pushGrundAnzeige(reason ?? null);
  // A ref, because the check given to `holePushToken` outlives this render and would otherwise see
  // its old `value`. On and then quickly off: the check from the first press now answers true.
  const wanted = useRef(value);

  const change = (on: boolean) => {
    onChange(on);
    wanted.current = on;
    // Registering takes a while, and the user may have changed their mind by then.
    const work = on ? holePushToken(() => !wanted.current) : meldePushAb();
    // The preference has been handed on already; a failed registration does not turn the switch
    // back.
    work.catch(() => undefined);
  };

  return (
    <SwitchRow
      title={t("settings.notifications")}
      caption={caption && t(caption.schluessel)}
      value={value}
      onChange={change}
      onPress={caption?.zuEinstellungen ? () => void openSystemSettings() : undefined}
    />
  );
}
