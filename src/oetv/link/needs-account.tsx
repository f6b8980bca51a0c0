/*
 * Tells the user that an account is needed and leads to the welcome screen to get one; `inline`
 * lets the same notice stand within another screen's content instead of filling a page.
 */
import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";

/** The federation is asked for signed-in accounts only. */
export function NeedsAccount({ inline = false }: { inline?: boolean }) {
  const t = useT();
  const router = useRouter();
  return (
    <EmptyState
      inline={inline}
      tone="neutral"
      icon="account-plus-outline"
      title={t("oetv.needAccountTitle")}
      body={t("oetv.needAccountBody")}
      action={
        <Button
          variant="dark"
          label={t("auth.secureAccount")}
          onPress={() => router.push("/(auth)/welcome")}
        />
      }
    />
  );
}
