/*
 * Puts the account page together from four hooks: the session, the worlds the account belongs to,
 * its loaded status and the ways to leave it. Konto reads them all and passes plain values down,
 * so the sections below fetch nothing about the account themselves. The leave actions go down as
 * callbacks, and their progress returns as laeuft.
 */
import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/session/app-world";
import { useAuth } from "@/session/use-auth";
import { GTxt } from "@/ui/glass/glass-text";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { Identitaet } from "@/ui/view-kit/identity";
import { Panel } from "@/ui/view-kit/panel";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { identitaetsUnterzeile } from "./account-rows";
import {
  AufzeichnungenAbschnitt,
  EinstellungenAbschnitt,
  KontakteAbschnitt,
  ProfilBearbeitenZeile,
  VerknuepfungenAbschnitt,
  VerwaltungAbschnitt,
} from "./account-sections";
import { useKontoStatus } from "./use-konto-status";
import { useLeaveAccount } from "./use-leave-account";

/** Everything about the user's own account and this app. */
export function Konto() {
  const t = useT();
  const { session, isGuest, displayName, avatarUrl } = useAuth();
  const { available, ready, undecided } = useAppWorld();
  const { profil, admin, anfragen } = useKontoStatus();
  const { confirmSignOut, confirmDelete, laeuft } = useLeaveAccount();
  const angemeldet = !!session;
  // The address is passed for guests too; identitaetsUnterzeile then prefers gastWort. The club is
  // missing until the profile has loaded, so the line can grow afterwards.
  const unterzeile = identitaetsUnterzeile({
    verein: profil?.home_club,
    email: session?.user.email,
    gast: isGuest,
    gastWort: t("va.konto.gastModus"),
  });
  // Null while the profile is loading and also for an empty bio, so no blank text takes up room.
  const bio = profil?.bio ? (
    <GTxt variant="vaSub" numberOfLines={3}>
      {profil.bio}
    </GTxt>
  ) : null;

  // The links wait for undecided to clear as well as for ready, because with bereit true and no
  // world set they would already offer /oetv/link. The contacts need ready alone: an early answer
  // there can merely leave out one row. The profile's picture comes before the one from useAuth.
  return (
    <DetailScreen title={t("va.konto.titel")}>
      <Identitaet
        name={displayName}
        uri={profil?.avatar_url ?? avatarUrl}
        unterzeile={unterzeile}
        zusatz={bio}
      />
      <ProfilBearbeitenZeile angemeldet={angemeldet} />
      {isGuest ? <GuestNote /> : null}
      <VerknuepfungenAbschnitt bereit={ready && !undecided} welten={available} />
      <KontakteAbschnitt angemeldet={angemeldet} bereit={ready} welten={available} anfragen={anfragen} />
      <AufzeichnungenAbschnitt />
      <EinstellungenAbschnitt admin={admin} />
      <VerwaltungAbschnitt
        angemeldet={angemeldet}
        onAbmelden={() => void confirmSignOut()}
        onLoeschen={() => void confirmDelete()}
        laeuft={laeuft}
      />
    </DetailScreen>
  );
}

/**
 * Uses push, so the account page stays underneath and the guest can come back. After a deletion,
 * useLeaveAccount uses replace instead.
 */
function GuestNote() {
  const t = useT();
  const router = useRouter();
  return (
    <Panel className="gap-4">
      <GTxt variant="vaSub">{t("va.konto.gast.uebernahme")}</GTxt>
      <PrimaryButtonVA label={t("va.konto.gast.knopf")} onPress={() => router.push("/(auth)/welcome")} />
    </Panel>
  );
}
