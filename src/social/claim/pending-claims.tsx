/*
 * Lists the waiting claim requests with a button each to accept or reject. All cards share one
 * action, so a running decision disables every button and a second one cannot be started from here
 * meanwhile. After a decision the list is loaded again instead of being edited locally.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { useLoad } from "@/loading/use-load";
import { Button } from "@/ui/kit/button";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { LoadError } from "@/ui/loading/load-error";
import { confirmClaim, listPendingClaimsForTracker, rejectClaim } from "./claims";

/** The people who say that they are a guest whom this account recorded. */
export function PendingClaims() {
  const t = useT();
  const { data, failed, reload } = useLoad("claims", listPendingClaimsForTracker);
  const deciding = useAction();

  // Checked before the empty case, as a failed first load would otherwise look like no requests.
  if (failed) {
    return <LoadError inline onRetry={reload} />;
  }
  // Covers loading as well as an empty list, so the heading does not stand there alone.
  if (!data?.length) return null;

  const decide = (decision: (requestId: string) => Promise<void>, requestId: string) =>
    void deciding.run(async () => {
      // The reload must wait for the decision, or it could still fetch the old state. If the
      // decision throws, the reload is skipped and the request stays on screen for another try.
      await decision(requestId);
      await reload();
    });
  return (
    <View className="gap-3">
      <Txt variant="label">{t("claim.sectionRequests")}</Txt>
      {deciding.error ? (
        <Txt variant="caption" className="text-error" accessibilityLiveRegion="polite">
          {deciding.error}
        </Txt>
      ) : null}
      {data.map(({ requestId, claimerName, ghostName }) => (
        <Card key={requestId} className="gap-3">
          <Txt>{t("claim.confirmTracker", { name: claimerName, guest: ghostName })}</Txt>
          <View className="flex-row gap-3">
            <Button
              className="flex-1 px-3"
              wrap
              label={t("claim.accept")}
              disabled={deciding.busy}
              onPress={() => decide(confirmClaim, requestId)}
            />
            <Button
              className="flex-1 px-3"
              variant="outline"
              label={t("claim.reject")}
              disabled={deciding.busy}
              onPress={() => decide(rejectClaim, requestId)}
            />
          </View>
        </Card>
      ))}
    </View>
  );
}
