import { type MyFederationProfile, verbandsProfil } from "@/championship/federation-profile";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAuth } from "@/session/use-auth";

/** The user as the builders of match cards take it. */
export interface OwnPlayerRef {
  name: string;
  itn: null;
}

async function loadFederationProfile(): Promise<MyFederationProfile | null> {
  const link = await getMyOetvLink();
  return link && verbandsProfil(link);
}

/** The player that the account is linked to in the ÖTV; null until known, and for everybody without a link. */
export function useMeinVerbandsProfil(): MyFederationProfile | null {
  const { session } = useAuth();
  return useLoad(session && "federation profile", loadFederationProfile, "once").data ?? null;
}

/** The name that matches show for the user: the federation's, else the account's. */
export function useIch(): OwnPlayerRef {
  const t = useT();
  const profile = useMeinVerbandsProfil();
  const { displayName } = useAuth();
  const name = [profile?.name, displayName].find((known) => known?.trim()) ?? t("common.you");
  return { name, itn: null };
}
