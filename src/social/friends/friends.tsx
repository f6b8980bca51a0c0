/*
 * Shows a signed-in user the people search, the requests to answer, the ITN board and the list of
 * friends, and shows a guest the way to an account. Friends and board are loaded apart from each
 * other. The ids of the ranked rows go to the list together with the accepted friends, so the list
 * depends on both loads. Sending a request and answering one share a single action runner, whose
 * busy key is handed down to the search and the requests.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { useIsLate } from "@/common/use-is-late";
import { useT } from "@/i18n/provider";
import { PATIENCE_MS } from "@/loading/last-known";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { useAppWorld } from "@/session/app-world";
import { listFriends, respondFriend, sendFriendRequest } from "@/session/inbox";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { FriendList } from "./friend-list";
import { freundeUnterDerListe, friendLists } from "./friend-lists";
import { FriendSearch } from "./friend-search";
import { friendsBoard } from "./friends-board";
import { FriendsBoard } from "./friends-board-list";
import { FriendRequests } from "./requests";

/** Finds people, answers their requests and shows the user's friends. */
export function Friends() {
  const t = useT();
  const { session } = useAuth();
  return (
    <DetailScreen title={t("friends.title")} fallback="/profile" keyboard scroll={!!session}>
      {session ? <OwnFriends /> : <NotSignedIn />}
    </DetailScreen>
  );
}

function NotSignedIn() {
  const t = useT();
  const router = useRouter();
  return (
    <EmptyState
      icon="account-multiple-outline"
      title={t("friends.empty")}
      body={t("profile.guestBody")}
      action={<Button label={t("auth.secureAccount")} onPress={() => router.push("/(auth)/welcome")} />}
    />
  );
}

function OwnFriends() {
  const { world, ready } = useAppWorld();
  const { data, loading, reload } = useLoad("friends", listFriends);
  const { busy, run } = useOneAction();
  const [query, setQuery] = useState("");
  // Outside the "itn" world, or before the world is ready, the board's key is null and the list
  // does not wait for it.
  const hasBoard = ready && world === "itn";
  const board = useLoad(hasBoard ? "board" : null, friendsBoard, "focus");
  // There has to be somebody to compare with.
  const ranked = board.data && board.data.length > 1 ? board.data : [];
  // Which friends stand below the board is only known with it, but nobody waits long for it.
  const isLate = useIsLate(PATIENCE_MS);
  // Until one of these holds, friends that are already loaded still count as "loading" below.
  // Otherwise somebody could show up in the list and jump to the board a moment later.
  const isDivided = !hasBoard || board.data !== undefined || board.failed || isLate;
  const friends = data ?? [];
  const { incoming, outgoing, accepted } = friendLists(friends);

  // The search text is emptied only after the request went through. If sending throws, the steps
  // after it are skipped and the typed name stays.
  const add = (profileId: string) =>
    run(`add:${profileId}`, async () => {
      await sendFriendRequest(profileId);
      setQuery("");
      await reload();
    });
  // FriendRequests builds the same key, "accept:" or "decline:" plus the id, to find the button
  // that is at work. Change the two together.
  const answer = (requesterId: string, accept: boolean) =>
    run(`${accept ? "accept" : "decline"}:${requesterId}`, async () => {
      await respondFriend(requesterId, accept);
      // First the board, or a new friend would stand below it for a moment.
      await board.reload();
      await reload();
    });

  return (
    <>
      <FriendSearch
        query={query}
        setQuery={setQuery}
        friends={friends}
        busy={busy}
        add={(profileId) => void add(profileId)}
      />
      <FriendRequests requests={incoming} busy={busy} answer={(id, accept) => void answer(id, accept)} />
      <FriendsBoard rows={ranked} />
      <FriendList
        friends={freundeUnterDerListe(
          accepted,
          new Set(ranked.map(({ profileId }) => profileId)),
          hasBoard ? "itn" : "glta",
        )}
        outgoing={outgoing}
        isEmpty={accepted.length + outgoing.length === 0}
        state={data && isDivided ? "loaded" : data || loading ? "loading" : "failed"}
        reload={reload}
        besideBoard={ranked.length > 0}
      />
    </>
  );
}
