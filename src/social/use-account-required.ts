import { useT } from "@/i18n/provider";
import { tell } from "@/platform/dialogs";
import { useAuth } from "@/session/use-auth";

/** For what only an account can do: true when there is one, else it says that one is needed. */
export function useAccountRequired(): () => boolean {
  const t = useT();
  const { session } = useAuth();
  return () => {
    if (!session) void tell(t("auth.secureAccount"), t("profile.guestBody"), t("common.close"));
    return session !== null;
  };
}
