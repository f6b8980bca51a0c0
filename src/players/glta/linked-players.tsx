/*
 * Lists the app's users who are linked to a tour player and lets the signed-in user send them
 * friend requests. Access is checked first, and the profiles are requested only once it is
 * granted, because the component that loads them is not mounted before. The friends are loaded
 * separately and joined to the profiles by id, so a row can be on screen before its friendship is
 * known. Sending a request loads the friends again, which is how a row gets from its button to a
 * chip.
 */
import { useRouter } from "expo-router";
import { type LinkedProfile, listLinkedProfiles, personOfLink } from "@/federation/glta/link";
import { useT } from "@/i18n/provider";
import { alleWidgetsNeuLaden } from "@/loading/use-focus-reload";
import { useGltaAccess } from "@/loading/use-glta-access";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { type FriendEntry, listFriends, sendFriendRequest } from "@/session/inbox";
import { useAuth } from "@/session/use-auth";
import { OHNE_WERT } from "@/ui/display";
import { Button } from "@/ui/kit/button";
import { Chip } from "@/ui/kit/chip";
import { Kpi } from "@/ui/kit/kpi";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { GltaGateSperre } from "@/ui/loading/glta-gate";
import { useZiehen } from "@/ui/loading/use-ziehen";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { LongList } from "@/ui/view-kit/long-list";
import { HeroPanel } from "@/ui/view-kit/panel";
import { PlayerRow } from "@/ui/view-kit/player-row";

/** The people of the app who are players of the tour. Only they see each other. */
export function GltaLinkedPlayers() {
  const t = useT();
  const access = useGltaAccess();
  if (access.status === "granted") return <LinkedPlayersContent />;
  return (
    <DetailScreen title={t("gw.linkedTitle")} fallback="/profile" scroll={false}>
      <GltaGateSperre {...access} />
    </DetailScreen>
  );
}

function LinkedPlayersContent() {
  const t = useT();
  const load = useLoad("linkedPlayers", listLinkedProfiles);
  return (
    <DataScreen
      title={t("gw.linkedTitle")}
      fallback="/profile"
      scroll={false}
      load={load}
      keepsOld
      placeholder={<LoadingState inline label={t("gw.linkedLoading")} />}
      errorTitle={t("gw.linkedErrorTitle")}
      errorBody={t("gw.linkedErrorBody")}
    >
      {(profiles) => <Profiles profiles={profiles} />}
    </DataScreen>
  );
}

function Profiles({ profiles }: { profiles: readonly LinkedProfile[] }) {
  const t = useT();
  const { session } = useAuth();
  const friends = useLoad("friends", listFriends);
  const { busy, run } = useOneAction();
  const pull = useZiehen(alleWidgetsNeuLaden);
  // The user's own profile goes before anything is counted, so the header and the empty state
  // speak of the others only: if the one linked profile is the user's own, the empty state
  // appears. Without a session no profile is dropped. The early return has to stay below the
  // hooks, which must run in the same order on each render.
  const others = profiles.filter(({ id }) => id !== session?.user.id);
  if (others.length === 0) return <NobodyLinked />;

  // The profile's id doubles as the key of the running action. The rows compare it with busy: the
  // matching one shows the spinner, and the buttons of all the others are disabled meanwhile.
  const request = (profileId: string) =>
    run(profileId, async () => {
      // The friends are read again only after the request has gone through. If sending throws, the
      // reload is skipped and the row keeps its old state.
      await sendFriendRequest(profileId);
      await friends.reload();
    });
  // What a row shows travels in its data, so a change of busy or of the friends makes new row
  // objects. While the friends are not loaded, friendship is undefined; an empty list is already
  // an answer and gives "none".
  const rows = others.map((profile) => ({
    profile,
    busy,
    friendship: friends.data && edgeFor(friends.data, profile.id),
  }));
  return (
    <LongList
      data={rows}
      keyOf={({ profile }) => profile.id}
      refreshControl={pull}
      ListHeaderComponent={
        <HeroPanel className="mb-3">
          <Kpi value={others.length} label={t("gw.linkedCountLabel")} />
        </HeroPanel>
      }
    >
      {(row) => <LinkedPlayer {...row} onRequest={() => void request(row.profile.id)} />}
    </LongList>
  );
}

type Friendship = FriendEntry["status"] | "none";

/**
 * The first entry for the profile decides. No entry means "none", which is different from the
 * undefined of friends not yet loaded.
 */
const edgeFor = (friends: readonly FriendEntry[], profileId: string): Friendship =>
  friends.find(({ friendId }) => friendId === profileId)?.status ?? "none";

interface LinkedPlayerProps {
  profile: LinkedProfile;
  /** Missing while unknown. */
  friendship?: Friendship;
  /** Whose request is on its way. */
  busy: string | null;
  onRequest: () => void;
}

function LinkedPlayer({ profile, friendship, busy, onRequest }: LinkedPlayerProps) {
  const t = useT();
  const router = useRouter();
  const player = personOfLink(profile);
  // Without a tour player behind the profile there is no dossier to open, and the row gets no
  // press handler.
  const openOfficialProfile = player ? () => router.push(gltaSpielerZiel(player)) : undefined;
  // An undefined friendship matches neither value nor either chip, so the row stays bare until the
  // friends are known and nobody is asked twice by a button shown too early. A blocked entry
  // offers the request just as a missing one does.
  const canAsk = friendship === "none" || friendship === "blocked";
  return (
    <PlayerRow
      name={profile.display_name || OHNE_WERT}
      subtitle={player?.name}
      uri={profile.avatar_url}
      onPress={openOfficialProfile}
      trailing={
        <>
          {friendship === "accepted" ? <Chip className="self-center" label={t("setup.friend")} /> : null}
          {friendship === "pending" ? <Chip className="self-center" label={t("friends.pending")} /> : null}
          {canAsk ? (
            <Button
              size="sm"
              variant="outline"
              label={t("gw.linkedRequest")}
              loading={busy === profile.id}
              disabled={busy !== null}
              onPress={onRequest}
            />
          ) : null}
        </>
      }
    />
  );
}

function NobodyLinked() {
  const t = useT();
  const router = useRouter();
  return (
    <EmptyState
      icon="link-variant"
      title={t("gw.linkedEmptyTitle")}
      body={t("gw.linkedEmptyBody")}
      action={<Button variant="ghost" label={t("gw.linkedEmptyCta")} onPress={() => router.push("/glta")} />}
    />
  );
}
