import { useCallback } from "react";
import { backend } from "@/backend/client";
import { useInboxAttention } from "@/ui/view-kit/inbox-bell";
import { useAuth } from "../../session";
import { useFocusLoad, useLoad } from "../../use-load";
import { getMyProfile, type Profile } from "../profiles";

export interface AccountStatus {
  profil: Profile | null;
  admin: boolean;
  /** A friend request waits for an answer. */
  anfragen: boolean;
}

export function useKontoStatus(): AccountStatus {
  const { session } = useAuth();
  const account = session?.user.id;
  const profil = useFocusLoad(useCallback(async () => (account ? getMyProfile() : null), [account]));
  const { data: admin } = useLoad(
    useCallback(async () => {
      if (!session) return false;
      const answer = await backend.rpc("is_admin");
      return answer.data === true;
    }, [session]),
  );
  const { friendRequests } = useInboxAttention();
  return { profil: account ? profil : null, admin: !!session && admin === true, anfragen: friendRequests };
}
