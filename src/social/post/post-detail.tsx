/*
 * Opens one post by the id in the route and picks what the screen shows: the post's page, a
 * loading state, an error with a retry, or a note that the post is gone. The outer component reads
 * route and session and remounts the inner one when either changes. The inner one loads the post
 * and keeps it in step with changes told elsewhere in the app.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { withChanges } from "../posts/changes";
import { getPost } from "../posts/feed";
import { usePostChanges } from "../posts/use-post-changes";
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
  const { data, loading, failed, reload, change } = useLoad(
    id,
    async () => {
      // withChanges works on lists, so the single post is wrapped in one and a missing post
      // becomes an empty list. A post deleted during the load drops out the same way, and both
      // cases end as null.
      const [post] = await withChanges(async () => [await getPost(id)].filter((found) => found !== null));
      return post ?? null;
    },
    "once",
  );
  // A change that answers null, a deletion, leaves the post as it was: the page stays intact while
  // the user is led away from it. A post that was not found stays null.
  usePostChanges((apply) => change((post) => post && (apply(post) ?? post)));

  if (data) return <PostPage post={data} account={account} />;
  return (
    <DetailScreen title={t("va.konto.aktuelles.beitrag")} fallback={FEED} scroll={false}>
      {loading ? (
        <LoadingState label={t("common.loading")} />
      ) : failed ? (
        <LoadError onRetry={reload} />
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
