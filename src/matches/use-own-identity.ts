import { useEffect, useState } from "react";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { useT } from "@/i18n/provider";
import { useAuth } from "@/shell/session";
import { type MyFederationProfile, verbandsProfil } from "./federation-profile";

/** The user as the builders of match cards take it. */
export interface OwnPlayerRef {
  name: string;
  itn: null;
}

/** The player that the account is linked to in the ÖTV; null until known, and for everybody without a link. */
export function useMeinVerbandsProfil(): MyFederationProfile | null {
  const account = useAuth().session?.user.id ?? null;
  const [loaded, setLoaded] = useState<{ account: string; profile: MyFederationProfile | null } | null>(null);

  useEffect(() => {
    if (!account) return;
    let current = true;
    const take = (profile: MyFederationProfile | null) => {
      if (current) setLoaded({ account, profile });
    };
    getMyOetvLink().then(
      (link) => take(link && verbandsProfil(link)),
      () => take(null),
    );
    return () => {
      current = false;
    };
  }, [account]);

  return loaded && loaded.account === account ? loaded.profile : null;
}

/** The name that matches show for the user: the federation's, else the account's. */
export function useIch(): OwnPlayerRef {
  const t = useT();
  const profile = useMeinVerbandsProfil();
  const { displayName } = useAuth();
  const name = [profile?.name, displayName].find((known) => known?.trim()) ?? t("common.you");
  return { name, itn: null };
}
