/*
 * Lists the user's friends and, below them, the people whose answer to a request is pending. The
 * parent supplies both lists and the loading state, and this code decides between a spinner, an
 * error, a hint for users without friends, nothing at all, and the list. Friends open their player
 * page and can be starred; pending people are dimmed and cannot be pressed.
 */
import { useRouter } from "expo-router";
import { Pressable, View } from "react-native";
import { useT } from "@/i18n/provider";
import { useGltaAccess } from "@/loading/use-glta-access";
import type { FriendEntry } from "@/session/inbox";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Chip } from "@/ui/kit/chip";
import { Icon } from "@/ui/kit/icon";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { SILENT } from "@/ui/primitives/spoken";
import { useGlas } from "@/ui/theme/theme";
import { ListCard } from "@/ui/view-kit/list-card";
import { PlayerRow } from "@/ui/view-kit/player-row";
import { SectionRow } from "@/ui/view-kit/section-header";
import { FavoriteStar } from "../favorites/favorite-star";

interface FriendListProps {
  friends: FriendEntry[];
  outgoing: FriendEntry[];
  /** The user has neither friends nor requests of their own. */
  isEmpty: boolean;
  state: "loading" | "failed" | "loaded";
  reload: () => unknown;
  /** The ITN board above shows the other friends. */
  besideBoard: boolean;
}

export function FriendList({ friends, outgoing, isEmpty, state, reload, besideBoard }: FriendListProps) {
  const t = useT();
  // Loading and failure come before the emptiness check, because empty lists mean nothing until
  // they have been loaded.
  if (state === "loading") return <LoadingState inline label={t("common.loading")} />;
  if (state === "failed") {
    return <LoadError inline onRetry={reload} />;
  }
  if (isEmpty) return <NoFriends />;
  // Differs from isEmpty: the user has friends, but the board above shows them all already. A
  // heading over an empty card would be left otherwise.
  if (friends.length + outgoing.length === 0) return null;
  return (
    <View>
      <SectionRow title={t(besideBoard ? "va.konto.freunde.weitere" : "friends.yourFriends")} />
      {besideBoard && friends.length > 0 ? (
        <GTxt variant="vaSub" className="-mt-2 mb-3">
          {t("va.konto.freunde.weitereText")}
        </GTxt>
      ) : null}
      <ListCard>
        {friends.map((friend) => (
          <FriendRow key={friend.friendId} friend={friend} />
        ))}
        {outgoing.map(({ friendId, name, avatarUrl }) => (
          <View key={friendId} className="min-h-[60px] flex-row items-center gap-3 px-4 py-2">
            <Avatar name={name} uri={avatarUrl} size={38} initialenAnzahl={2} dim />
            <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={2}>
              {name}
            </GTxt>
            <Chip className="self-center" label={t("friends.pending")} />
          </View>
        ))}
      </ListCard>
    </View>
  );
}

function NoFriends() {
  const t = useT();
  // Only users with granted access get the extra hint; any other status, including one not settled
  // yet, leaves the body out.
  const playsOnTour = useGltaAccess().status === "granted";
  return (
    <EmptyState
      inline
      icon="account-multiple-outline"
      title={t("friends.empty")}
      body={playsOnTour ? t("friends.tourPlayersHint") : undefined}
    />
  );
}

function FriendRow({ friend: { friendId, name, avatarUrl } }: { friend: FriendEntry }) {
  const router = useRouter();
  const { tinte } = useGlas();
  // The route is built from the name, not the id, so the name must be encoded: a "/" or "?" in it
  // would otherwise change the path.
  const open = () => router.push(`/player/${encodeURIComponent(name)}`);
  return (
    <PlayerRow
      name={name}
      uri={avatarUrl}
      onPress={open}
      trailing={
        <View className="flex-row items-center">
          <FavoriteStar refType="user" refKey={friendId} displayName={name} />
          <Pressable {...SILENT} tabIndex={-1} hitSlop={12} onPress={open}>
            <Icon name="chevron-right" size={18} color={tinte(0.55)} />
          </Pressable>
        </View>
      }
    />
  );
}
