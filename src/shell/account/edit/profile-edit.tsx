/*
 * Loads the profile and opens the form once it is there. Without a session the screen asks for an
 * account instead, and the loading part isn't mounted at all. While loading or after a failure, a
 * plain screen with the same title stands in.
 */
import { useRouter } from "expo-router";
import { getMyProfile } from "@/backend/profiles";
import { getOetvStanding } from "@/federation/oetv/mirror";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { ProfileForm } from "./profile-form";

async function loadProfile() {
  // Both requests run side by side. A failed standing is turned into null, so the form opens
  // without an ITN; a failed profile rejects the whole load.
  const [profil, standing] = await Promise.all([getMyProfile(), getOetvStanding().catch(() => null)]);
  // A missing profile becomes an error too, which leads to the retry view.
  if (!profil) throw new Error("no profile");
  return { profil, itn: standing?.itn ?? null };
}

export function ProfileEdit() {
  const { session } = useAuth();
  return session ? <OwnProfile /> : <NeedsAccount />;
}

function OwnProfile() {
  const t = useT();
  const { data, loading, reload, change } = useLoad("profile", loadProfile, "once");
  if (data) {
    // Writes the uploaded picture's address into the loaded data, so the form shows it after
    // dropping its local copy.
    const showAvatar = (avatar_url: string) =>
      change(({ profil, itn }) => ({ profil: { ...profil, avatar_url }, itn }));
    return <ProfileForm {...data} onPhotoStored={showAvatar} />;
  }
  return (
    <DetailScreen title={t("profile.editProfile")} fallback="/profile" scroll={false}>
      {loading ? <LoadingState label={t("common.loading")} /> : <LoadError onRetry={reload} />}
    </DetailScreen>
  );
}

function NeedsAccount() {
  const t = useT();
  const router = useRouter();
  return (
    <DetailScreen title={t("profile.editProfile")} fallback="/profile" scroll={false}>
      <EmptyState
        icon="account-lock-outline"
        title={t("profile.editNeedsAccount")}
        body={t("profile.guestBody")}
        action={<Button label={t("auth.secureAccount")} onPress={() => router.replace("/(auth)/welcome")} />}
      />
    </DetailScreen>
  );
}
