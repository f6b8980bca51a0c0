import { useRouter } from "expo-router";
import { useState } from "react";
import { useT } from "@/i18n/provider";
import { tellFailure } from "@/loading/tell-failure";
import { confirm } from "@/platform/dialogs";
import { useAuth } from "@/session/use-auth";
import { deleteAccount } from "@/social/delete-account";
import type { ManagementRow } from "./account-rows";

/** The two ways out of an account. Each asks first. */
export function useLeaveAccount() {
  const t = useT();
  const router = useRouter();
  const { signOut } = useAuth();
  // A last backup on a slow connection takes its time.
  const [running, setRunning] = useState<ManagementRow | null>(null);
  const fail = (error: unknown) => tellFailure(error, t);

  const confirmSignOut = async () => {
    const agreed = await confirm({
      title: t("profile.signOut"),
      yes: t("profile.signOut"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (!agreed) return;
    setRunning("abmelden");
    await signOut().catch(fail);
    setRunning(null);
  };

  const doDelete = async () => {
    const { ok, error } = await deleteAccount();
    if (!ok) return fail(new Error(error));
    // The matches on this device are nobody's now. A last push would store them for the account again.
    await signOut({ push: false });
    router.replace("/(auth)/welcome");
  };

  const confirmDelete = async () => {
    const agreed = await confirm({
      title: t("settings.deleteAccount"),
      message: t("settings.deleteAccountConfirm"),
      yes: t("common.delete"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (!agreed) return;
    setRunning("loeschen");
    await doDelete().catch(fail);
    setRunning(null);
  };

  return { confirmSignOut, confirmDelete, laeuft: running };
}
