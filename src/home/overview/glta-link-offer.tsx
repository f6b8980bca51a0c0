/*
 * Runs nextOffer once an account is signed in, and again when the account changes. An offer with a
 * claim code leads to the claim screen at once, while a GLTA link is put into state and opens the
 * sheet, which asks first. Both buttons close the sheet; the first goes on to the GLTA screen with
 * the player's name and member id.
 */
import { useRouter } from "expo-router";
import { useEffect, useState } from "react";
import { useT } from "@/i18n/provider";
import type { DeferredGltaLink } from "@/session/deferred";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { Sheet } from "@/ui/kit/sheet";
import { Txt } from "@/ui/kit/text";
import { nextOffer } from "./deferred-offer";

/** Takes up what the user began before signing in: opens the claim, or offers to link the GLTA player. */
export function PostponedOffer() {
  const t = useT();
  const router = useRouter();
  const account = useAuth().session?.user.id;
  const [link, setLink] = useState<DeferredGltaLink | null>(null);

  useEffect(() => {
    if (!account) return;
    // The cleanup clears this, and nextOffer gets a function so that it reads the value of the
    // moment, not that of the start.
    let current = true;
    void nextOffer(() => current).then((offer) => {
      if (!offer) return;
      if ("claimCode" in offer) router.push({ pathname: "/claim", params: { code: offer.claimCode } });
      else setLink(offer.gltaLink);
    });
    return () => {
      current = false;
    };
  }, [account]);

  const schliessen = () => setLink(null);
  const verknuepfen = () => {
    // Closing first is fine: `link` keeps this drawing's value until the next one.
    schliessen();
    if (!link) return;
    router.push({ pathname: "/glta", params: { linkName: link.name, linkMemberId: link.memberId } });
  };
  return (
    <Sheet open={link !== null} onClose={schliessen} title={t("glta.deferredPromptTitle")}>
      <Txt className="pb-3">{t("glta.deferredPromptBody")}</Txt>
      <Button variant="dark" icon="link-variant" label={t("gw.linkAction")} onPress={verknuepfen} />
      <Button variant="ghost" label={t("glta.deferredPromptLater")} onPress={schliessen} />
    </Sheet>
  );
}
