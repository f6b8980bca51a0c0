/*
 * Shows the feed of the signed-in account as a list loaded page by page, or an invitation to
 * secure an account. Feed picks between the two, and Posts joins the cards from useFeed with the
 * banner for unposted matches and the moderation sheets. Whether the list stands at its top is
 * tracked in Posts and passed to both useFeed and useUnposted.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { useKeptLoad } from "@/loading/use-kept-load";
import { useAuth } from "@/session/use-auth";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { IconButton } from "@/ui/kit/icon-button";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { useZiehen } from "@/ui/loading/use-ziehen";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { LongList } from "@/ui/view-kit/long-list";
import { ungepostete } from "../posts/unposted";
import { useModeration } from "../use-moderation";
import { PostCard } from "./post-card";
import { UnpostedBanner } from "./unposted-banner";
import { useFeed } from "./use-feed";

/** What the user and their friends have posted. */
export function Feed() {
  const t = useT();
  const router = useRouter();
  const account = useAuth().session?.user.id;
  // The key on Posts remounts it when the account changes, so its state does not carry over from
  // one account to the next.
  return (
    <DetailScreen
      title={t("va.ueberblick.aktuelles")}
      scroll={false}
      right={
        account ? (
          <IconButton
            name="plus"
            accessibilityLabel={t("va.konto.aktuelles.schreiben")}
            onPress={() => router.push("/compose")}
          />
        ) : null
      }
    >
      {account ? <Posts key={account} account={account} /> : <NotSignedIn />}
    </DetailScreen>
  );
}

function NotSignedIn() {
  const t = useT();
  const router = useRouter();
  return (
    <EmptyState
      icon="account-group-outline"
      title={t("hub.feedEmpty")}
      action={<Button label={t("auth.secureAccount")} onPress={() => router.push("/(auth)/welcome")} />}
    />
  );
}

/**
 * Used once the feed is known to have neither posts nor a further page, so it offers ways to fill
 * the feed instead of a retry.
 */
function NothingPosted() {
  const t = useT();
  const router = useRouter();
  return (
    <EmptyState
      icon="account-group-outline"
      title={t("hub.feedEmpty")}
      body={t("feed.emptyHint")}
      action={
        <View className="mt-2 items-center gap-2">
          <Button icon="plus" label={t("feed.createPost")} onPress={() => router.push("/compose")} />
          <Button variant="outline" label={t("hub.findFriends")} onPress={() => router.push("/friends")} />
          <Button
            variant="ghost"
            label={t("feed.merkeSpieler")}
            onPress={() => router.push("/(tabs)/people?ansicht=suchen")}
          />
        </View>
      }
    />
  );
}

/** How many matches the user could post. */
const countUnposted = async () => (await ungepostete()).length;

/** The number as last known, and the true one once it has come and the list is at its top: it moves nothing being read. */
function useUnposted(isAtTop: boolean): number {
  const { data = 0 } = useKeptLoad("unposted", countUnposted);
  const [count, setCount] = useState(data);
  // Setting state during render makes React render again at once with the new value, and the
  // comparison ends that after one round. With 3 shown and 5 loaded, the banner stays at 3 while
  // the user is further down and turns to 5 at the top.
  if (isAtTop && count !== data) setCount(data);
  return count;
}

function Posts({ account }: { account: string }) {
  const t = useT();
  // Starts as true because a new list has not been scrolled yet. Offsets below 0 count as the top
  // too, since a list pulled past its edge can report them.
  const [isAtTop, setAtTop] = useState(true);
  const { cards, cursor, failed, loadingMore, loadNewest, loadMore } = useFeed(account, isAtTop);
  const unposted = useUnposted(isAtTop);
  const pull = useZiehen(loadNewest);
  const { openModeration, sheets } = useModeration();
  // An empty page with a cursor is not the end, as more posts may follow. In that case the list
  // says that the page is empty and keeps the button for more.
  const isEmpty = cards?.length === 0 && !cursor;
  useBackOnline(failed, () => loadNewest(true));

  // Without cards to draw, the cases are tried in order: nothing posted, an empty page, a failed
  // load, still loading. The failure is tested after the cards, so an error does not replace the
  // message for a page that has already arrived.
  return (
    <>
      {sheets}
      <LongList
        data={cards ?? []}
        onScroll={({ nativeEvent }) => setAtTop(nativeEvent.contentOffset.y <= 0)}
        keyOf={({ post }) => post.id}
        initialNumToRender={6}
        maxToRenderPerBatch={6}
        contentContainerClassName="grow px-4 pt-2"
        refreshControl={pull}
        ListHeaderComponent={isEmpty || !cards ? null : <UnpostedBanner count={unposted} />}
        ListEmptyComponent={
          isEmpty ? (
            <NothingPosted />
          ) : cards ? (
            <GTxt variant="caption">{t("feed.seiteLeer")}</GTxt>
          ) : failed ? (
            <LoadError onRetry={loadNewest} />
          ) : (
            <LoadingState label={t("common.loading")} />
          )
        }
        ListFooterComponent={
          cursor ? (
            <Button
              variant="ghost"
              className="mt-3"
              label={t("feed.more")}
              loading={loadingMore}
              onPress={() => void loadMore()}
            />
          ) : null
        }
      >
        {(card) => <PostCard card={card} account={account} onModerate={openModeration} />}
      </LongList>
    </>
  );
}
