/*
 * Explains why tour data is not shown and leads the user to the next step. The full version turns
 * the access status into a spinner, an error with a retry, or a prompt with one button; the short
 * version is a single line with a link.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { GltaAccess } from "@/loading/use-glta-access";
import { Button } from "../kit/button";
import { EmptyState, LoadingState } from "../kit/states";
import { Txt } from "../kit/text";
import { LoadError } from "./load-error";

/** What stands in place of data that only players of the tour see. */
export function GltaGateSperre({ status, recheck }: GltaAccess) {
  const router = useRouter();
  const t = useT();
  // Loading and error come first, as neither says yet whether the user has access. Retrying an
  // error runs `recheck`.
  if (status === "loading") return <LoadingState label={t("gw.gateLoading")} />;
  if (status === "error") {
    return <LoadError title={t("gw.linkErrorTitle")} body={t("gw.linkErrorBody")} onRetry={recheck} />;
  }
  // Every status left besides "guest" gets the link prompt, so render this only while access is
  // not given. A guest is sent to secure the account, others go straight to `/glta`.
  const isGuest = status === "guest";
  return (
    <EmptyState
      icon="shield-account-outline"
      tone="neutral"
      title={t("gw.gateTitle")}
      body={t(isGuest ? "gw.gateGuestBody" : "gw.gateBody")}
      action={
        isGuest ? (
          <Button
            variant="dark"
            icon="account-plus-outline"
            label={t("auth.secureAccount")}
            onPress={() => router.push("/(auth)/welcome")}
          />
        ) : (
          <Button
            variant="dark"
            icon="link-variant"
            label={t("gw.gateCta")}
            onPress={() => router.push("/glta")}
          />
        )
      }
    />
  );
}

/** One line for screens that leave out what only players of the tour see. */
export function GltaGateHint() {
  // Takes no status; the caller decides when the line belongs on the screen.
  const router = useRouter();
  const t = useT();
  return (
    <View className="flex-row items-center gap-2">
      <Txt variant="caption" className="flex-1">
        {t("gw.gateHint")}
      </Txt>
      <Button variant="ghost" size="sm" label={t("gw.linkAction")} onPress={() => router.push("/glta")} />
    </View>
  );
}
