import { useRouter } from "expo-router";
import { View } from "react-native";
import { inTime } from "@/backend/in-time";
import { useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { useLoad } from "@/loading/use-load";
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

/** So long the posts may wait for it. */
const BANNER_WITHIN_MS = 2500;

/** How many matches the user could post; none when that takes too long to find out. */
const countUnposted = async () => (await inTime(ungepostete(), BANNER_WITHIN_MS))?.length ?? 0;

function Posts({ account }: { account: string }) {
  const t = useT();
  const { cards, cursor, failed, loadingMore, loadNewest, loadMore } = useFeed(account);
  const unposted = useLoad("unposted", countUnposted, "focus");
  const pull = useZiehen(loadNewest);
  const { openModeration, sheets } = useModeration();
  // The banner comes with the first posts: later it would move them from under the reader's eyes.
  const posts = unposted.data === undefined && !unposted.failed ? null : cards;
  const isEmpty = posts?.length === 0 && !cursor;
  useBackOnline(failed, loadNewest);

  return (
    <>
      {sheets}
      <LongList
        data={posts ?? []}
        keyOf={({ post }) => post.id}
        initialNumToRender={6}
        maxToRenderPerBatch={6}
        contentContainerClassName="grow px-4 pt-2"
        refreshControl={pull}
        ListHeaderComponent={isEmpty || !posts ? null : <UnpostedBanner count={unposted.data ?? 0} />}
        ListEmptyComponent={
          isEmpty ? (
            <NothingPosted />
          ) : posts ? (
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
