/*
 * Shows one of two views depending on the session. With one, the user can redeem a code and decide
 * on the requests that wait; without one, a card leads to the account setup instead. A code from
 * the route is handed on to RedeemCard.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { PendingClaims } from "./pending-claims";
import { RedeemCard } from "./redeem-card";

/** Takes over the matches that someone else recorded with the user as a guest, and decides on such wishes. */
export function Claim() {
  const t = useT();
  // Empty when the screen is opened without a code.
  const { code = "" } = useLocalSearchParams<{ code?: string }>();
  const { session } = useAuth();
  return (
    <DetailScreen title={t("claim.title")} fallback="/profile" schliessen keyboard>
      {session ? (
        <>
          <Txt variant="label">{t("claim.sectionRedeem")}</Txt>
          <RedeemCard linkCode={code} />
          <PendingClaims />
        </>
      ) : (
        <NeedsAccount />
      )}
    </DetailScreen>
  );
}

/**
 * Pushes the welcome screen without the code; ClaimCodeLink has already tried to store a linked
 * one before leading here.
 */
function NeedsAccount() {
  const t = useT();
  const router = useRouter();
  return (
    <Card className="gap-3">
      <Txt variant="title">{t("claim.introTitle")}</Txt>
      <Txt variant="caption">{t("profile.guestBody")}</Txt>
      <Button label={t("auth.secureAccount")} onPress={() => router.push("/(auth)/welcome")} />
    </Card>
  );
}
