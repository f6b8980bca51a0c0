/*
 * Draws a bell that opens a sheet with two switches, for new tournaments and for deadlines. It
 * keeps no state: whether the sheet is open and which alerts are on come in as props, and each tap
 * goes back through a callback. Nothing changes on screen until the caller passes new props.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { AlertPrefs } from "@/oetv/calendar/preferences";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { SelectChip } from "@/ui/kit/select-chip";
import { Sheet } from "@/ui/kit/sheet";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "@/ui/view-kit/constants";

export interface AlertButtonProps {
  alerts: AlertPrefs;
  offen: boolean;
  onOeffnen: () => void;
  onSchliessen: () => void;
  /**
   * Names the alert that was tapped and not its new value; turning it over is up to the caller.
   */
  onToggle: (meldung: keyof AlertPrefs) => void;
}

/** The bell of the ÖTV calendar, with what the user wants to be told. */
export function BenachrichtigenKnopf({ alerts, offen, onOeffnen, onSchliessen, onToggle }: AlertButtonProps) {
  const t = useT();
  const { line, panel, tinte } = useGlas();
  // One alert is enough to light the bell: with deadlines on and new tournaments off it still
  // shows as active.
  const aktiv = alerts.newTournaments || alerts.deadlines;
  // Toggling does not call `onSchliessen`, so both alerts can be set in one visit to the sheet.
  return (
    <>
      <Touchable
        className="min-h-9 items-center justify-center border px-2.5 py-1.5"
        style={{
          borderRadius: VA_RADIUS.filter,
          borderColor: aktiv ? line.active : line.quiet,
          backgroundColor: aktiv ? tinte(0.08) : panel.quiet,
        }}
        slop={4}
        selected={aktiv}
        accessibilityLabel={t("va.turniere.benachrichtigen.knopf")}
        onPress={onOeffnen}
      >
        <Icon name={aktiv ? "bell-ring-outline" : "bell-outline"} size={16} color={tinte(0.8)} />
      </Touchable>
      <Sheet open={offen} onClose={onSchliessen} title={t("va.turniere.benachrichtigen.titel")}>
        <View className="gap-3 pb-2">
          <View className="flex-row flex-wrap gap-2">
            <SelectChip
              label={t("oetv.notifyNew")}
              selected={alerts.newTournaments}
              onPress={() => onToggle("newTournaments")}
            />
            <SelectChip
              label={t("oetv.notifyDeadline")}
              selected={alerts.deadlines}
              onPress={() => onToggle("deadlines")}
            />
          </View>
          <GTxt variant="vaSub">{t("oetv.notifyHint")}</GTxt>
        </View>
      </Sheet>
    </>
  );
}
