/*
 * Composes the page of a loaded post: a header with the action that fits the reader, the post and
 * its match as the head of the comment list, and the comment field as footer. The hooks hold the
 * state and the parts only receive values and callbacks. Actions on the post change the post that
 * comes in from above, whereas likers and comments are loaded here by its id and refreshed after
 * the user's own actions.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { IconButton } from "@/ui/kit/icon-button";
import { Divider } from "@/ui/kit/surfaces";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { LongList } from "@/ui/view-kit/long-list";
import { backOr } from "@/ui/view-kit/navigation";
import { SectionRow } from "@/ui/view-kit/section-header";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { LikeButton } from "../card/like-button";
import { getLikers } from "../posts/reactions";
import type { FeedPost } from "../posts/types";
import { useModeration } from "../use-moderation";
import { CommentField } from "./comment-field";
import { CommentRow } from "./comment-row";
import { Likers } from "./likers";
import { MatchPart } from "./match-part";
import { PostHead } from "./post-head";
import { useComments } from "./use-comments";
import { FEED, usePostActions } from "./use-post-actions";

/**
 * account is null without a session; the reader then counts as a stranger to the post.
 */
export interface PostPageProps {
  post: FeedPost;
  account: string | null;
}

export function PostPage({ post, account }: PostPageProps) {
  const t = useT();
  const router = useRouter();
  const { id, authorId, authorName } = post;
  const isOwn = authorId === account;
  const actions = usePostActions(post);
  const likers = useLoad(id, () => getLikers(id));
  // One runner for writing and deleting comments: useComments sends both through it, and its busy
  // value "comment" is what the field below reads as sending.
  const commenting = useOneAction();
  const { comments, isUnknown, reload, send, remove, removeAuthor } = useComments(id, commenting);
  const isStillHere = useStillHere();
  // The sheets serve both the post and its comments. After a comment's author was blocked the
  // reader stays and only that person's comments go. After the post's author was blocked the page
  // has nothing left to show, so it goes back, but only if the reader has not already left in the
  // meantime.
  const { openModeration, sheets } = useModeration((blocked) => {
    if (blocked.commentId) removeAuthor(blocked.authorId);
    else if (isStillHere()) backOr(router, FEED);
  });
  // The names are loaded again only when the like was stored. After a failure, or without an
  // account, the list is still right as it is.
  const like = async () => {
    if (await actions.like()) await likers.reload();
  };
  // The corner button depends on the reader: others get the moderation menu, the author gets
  // delete, and the author of a result gets neither, since such a card can be hidden but not
  // deleted here. For comments the rule is wider: the post's author may delete each of them, and
  // other readers just their own. The error above the comments is shown inline, so post and likes
  // stay readable when only the comments fail.
  return (
    <DetailScreen
      keyboard
      scroll={false}
      title={t("va.konto.aktuelles.beitrag")}
      subtitle={authorName}
      fallback={FEED}
      right={
        !isOwn ? (
          <IconButton
            name="dots-horizontal"
            accessibilityLabel={t("mod.actions")}
            onPress={() => openModeration({ postId: id, authorId, authorName })}
          />
        ) : post.kind === "result" ? null : (
          <IconButton
            name="delete-outline"
            accessibilityLabel={t("common.delete")}
            disabled={actions.busy === "delete"}
            onPress={() => void actions.remove()}
          />
        )
      }
      footer={<CommentField isSending={commenting.busy === "comment"} send={send} />}
    >
      {sheets}
      <LongList
        data={comments}
        keyOf={(comment) => comment.id}
        ListHeaderComponent={
          <View className="gap-4">
            <PostHead post={post} account={account} setVisibility={actions.setVisibility} />
            <MatchPart
              post={post}
              account={account}
              isHiding={actions.busy === "hide"}
              onHide={() => void actions.hide()}
            />
            <View>
              <Divider />
              <View className="flex-row">
                <LikeButton post={post} onPress={() => void like()} />
              </View>
              <Likers likers={likers.data ?? []} />
              {isUnknown ? <LoadError inline onRetry={reload} /> : null}
              {comments.length > 0 ? (
                <SectionRow title={dotted(t("feed.comments"), String(comments.length))} />
              ) : null}
            </View>
          </View>
        }
      >
        {(comment) => (
          <CommentRow
            comment={comment}
            onDelete={isOwn || comment.authorId === account ? () => void remove(comment) : undefined}
            onModerate={() =>
              openModeration({
                commentId: comment.id,
                authorId: comment.authorId,
                authorName: comment.authorName,
              })
            }
          />
        )}
      </LongList>
    </DetailScreen>
  );
}
