/*
 * Collects the loaded facts that the account page shows, and turns answers still outstanding into
 * null or false.
 */
import { backend } from "@/backend/client";
import { getMyProfile, type Profile } from "@/backend/profiles";
import { useLoad } from "@/loading/use-load";
import { useAuth } from "@/session/use-auth";
import { useInboxAttention } from "@/ui/view-kit/inbox-bell";

export interface AccountStatus {
  profil: Profile | null;
  admin: boolean;
  /** A friend request waits for an answer. */
  anfragen: boolean;
}

export function useKontoStatus(): AccountStatus {
  const { session } = useAuth();
  // The key depends on the session, so without one no "profile" key is passed.
  const profil = useLoad(session && "profile", getMyProfile, "focus").data;
  // Anything but a literal true, such as null data, counts as no admin.
  const admin = useLoad(
    session && "admin",
    async () => (await backend.rpc("is_admin")).data === true,
    "once",
  ).data;
  const { friendRequests } = useInboxAttention();
  // Until the answer is there admin is false, so the admin row appears late rather than vanishing.
  return { profil: profil ?? null, admin: admin === true, anfragen: friendRequests };
}
