import { useRouter } from "expo-router";
import { useState } from "react";
import { useT } from "@/i18n/provider";
import { confirm, tell } from "@/platform/dialogs";
import { deleteAccount } from "@/social/delete-account";
import { useAuth } from "../../session";

/** The two ways out of an account. Each asks first. */
export function useLeaveAccount() {
  const t = useT();
  const router = useRouter();
  const { signOut } = useAuth();
  const [loeschtGerade, setLoeschtGerade] = useState(false);
  const fail = (reason?: string) => tell(t("common.error"), reason, t("common.close"));

  const confirmSignOut = async () => {
    const agreed = await confirm({
      title: t("profile.signOut"),
      yes: t("profile.signOut"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (agreed) await signOut().catch(() => fail());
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
    setLoeschtGerade(true);
    await doDelete().catch((error: unknown) => fail(error instanceof Error ? error.message : undefined));
    setLoeschtGerade(false);
  };

  return { confirmSignOut, confirmDelete, loeschtGerade };
}
