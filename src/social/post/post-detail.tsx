import { useLocalSearchParams, useRouter } from "expo-router";
import { useCallback } from "react";
import { useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { useAuth } from "@/shell/session";
import { useLoad } from "@/shell/use-load";
import { Button } from "@/ui/kit/button";
import { EmptyState, ErrorState, LoadingState } from "@/ui/kit/states";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { usePostChanges, withChanges } from "../posts/changes";
import { getPost } from "../posts/feed";
import { PostPage } from "./post-page";
import { FEED } from "./use-post-actions";

/** One post with all that belongs to it. */
export function PostDetail() {
  const { id = "" } = useLocalSearchParams<{ id?: string }>();
  const account = useAuth().session?.user.id ?? null;
  // Nothing of another post or account stays on the screen.
  return <Post key={`${account} ${id}`} id={id} account={account} />;
}

function Post({ id, account }: { id: string; account: string | null }) {
  const t = useT();
  const router = useRouter();
  const load = useCallback(async () => {
    const [post] = await withChanges(async () => [await getPost(id)].filter((found) => found !== null));
    return { post: post ?? null };
  }, [id]);
  const { data, loading, failed, reload, change } = useLoad(load);
  useBackOnline(failed, reload);
  usePostChanges((apply) => change(({ post }) => ({ post: post && (apply(post) ?? post) })));

  if (data?.post) return <PostPage post={data.post} account={account} />;
  return (
    <DetailScreen title={t("va.konto.aktuelles.beitrag")} fallback={FEED} scroll={false}>
      {loading ? (
        <LoadingState label={t("common.loading")} />
      ) : failed ? (
        <ErrorState
          title={t("common.errorTitle")}
          body={t("common.errorBody")}
          retryLabel={t("common.retry")}
          onRetry={() => void reload()}
        />
      ) : (
        <EmptyState
          tone="neutral"
          icon="card-search-outline"
          title={t("feed.goneTitle")}
          body={t("feed.goneBody")}
          action={<Button variant="dark" label={t("common.toFeed")} onPress={() => router.replace(FEED)} />}
        />
      )}
    </DetailScreen>
  );
}
