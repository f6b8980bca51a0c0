import { useRouter } from "expo-router";
import { useState } from "react";
import { failureText } from "@/backend/failure-text";
import { useT } from "@/i18n/provider";
import { confirm, tell } from "@/platform/dialogs";
import { deleteAccount } from "@/social/delete-account";
import { useAuth } from "../../session";
import type { ManagementRow } from "./account-rows";

/** The two ways out of an account. Each asks first. */
export function useLeaveAccount() {
  const t = useT();
  const router = useRouter();
  const { signOut } = useAuth();
  // A last backup on a slow connection takes its time.
  const [running, setRunning] = useState<ManagementRow | null>(null);
  const fail = (reason?: string) =>
    tell(t("common.error"), reason && failureText(new Error(reason), t), t("common.close"));

  const confirmSignOut = async () => {
    const agreed = await confirm({
      title: t("profile.signOut"),
      yes: t("profile.signOut"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (!agreed) return;
    setRunning("abmelden");
    await signOut().catch(() => fail());
    setRunning(null);
  };

  const doDelete = async () => {
    const { ok, error } = await deleteAccount();
    if (!ok) return fail(error);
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
    await doDelete().catch((error: unknown) => fail(error instanceof Error ? error.message : undefined));
    setRunning(null);
  };

  return { confirmSignOut, confirmDelete, laeuft: running };
}
