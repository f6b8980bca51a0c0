/*
 * Exports the records kept on this device to a file and hands that file to the system's share
 * sheet. The button shows progress while the file is being written, not while it is being shared.
 */
import { useState } from "react";
import { useT } from "@/i18n/provider";
import { tellFailure } from "@/loading/tell-failure";
import { tell } from "@/platform/dialogs";
import { shareFile } from "@/platform/share";
import { exportRecords } from "@/store/ownership";
import { Button } from "@/ui/kit/button";
import { SettingsCard } from "./settings-card";

/** Lets the user take everything along that this device keeps. */
export function DataCard() {
  const t = useT();
  const [preparing, setPreparing] = useState(false);

  const exportData = async () => {
    setPreparing(true);
    try {
      const uri = await exportRecords();
      // The share sheet may stay open for long; the button does not wait for it.
      setPreparing(false);
      // Reached only with a finished file, since a failed export jumps to the catch.
      const outcome = await shareFile({
        uri,
        name: "lobbit.db",
        mimeType: "application/octet-stream",
        title: t("settings.dataExport"),
      });
      // Other outcomes need no message; this one would leave the press without any visible effect.
      if (outcome === "unavailable") await tell(t("share.notAvailable"), undefined, t("common.close"));
    } catch (error) {
      // Needed when exportRecords throws, because the reset above is then skipped and the button
      // would keep loading.
      setPreparing(false);
      await tellFailure(error, t);
    }
  };

  return (
    <SettingsCard title={t("settings.data")} hint={t("settings.dataExportHint")}>
      <Button
        variant="dark"
        icon="database-export-outline"
        label={t("settings.dataExport")}
        loading={preparing}
        onPress={() => void exportData()}
      />
    </SettingsCard>
  );
}
