/*
 * Loads the comments of a post and offers sending, deleting and taking away an author's comments.
 * Sending and deleting go through the runner the caller passes in and end with a reload, and each
 * load also passes the fresh count and newest comments on to the post's card.
 */
import { useRef } from "react";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import type { OneAction } from "@/loading/use-one-action";
import { confirm } from "@/platform/dialogs";
import { newId } from "@/platform/ids";
import type { Mention } from "../mentions/mentions";
import { changePost } from "../posts/changes";
import { addComment, deleteComment, getComments, type PostComment } from "../posts/reactions";

/** The comments on a post. The post's card in the feed follows them. */
export function useComments(postId: string, { run }: OneAction) {
  const t = useT();
  const { data, failed, reload, change } = useLoad(postId, async () => {
    const { comments, total } = await getComments(postId);
    // Without a total the card is left alone rather than given a wrong count. With five comments
    // loaded, it receives the fourth and fifth.
    if (total !== null) {
      changePost(postId, (post) => ({ ...post, commentCount: total, lastComments: comments.slice(-2) }));
    }
    return comments;
  });
  /** Without an answer it may have arrived all the same. */
  const unanswered = useRef({ text: "", id: "" });

  const send = (text: string, mentions: readonly Mention[]) =>
    run("comment", async () => {
      // The id belongs to the text: sending "Bravo" again after a failure reuses it, so the
      // comment cannot be stored twice, while "Bravo!" gets a new one.
      if (unanswered.current.text !== text) unanswered.current = { text, id: newId() };
      await addComment(postId, text, mentions, unanswered.current.id);
      // Reached only after success. Without it, the same words sent later on purpose would pass
      // for a repetition.
      unanswered.current = { text: "", id: "" };
      await reload();
    });
  const remove = async ({ id }: PostComment) => {
    const agreed = await confirm({
      title: t("common.delete"),
      message: t("feed.commentDeleteConfirm"),
      yes: t("common.delete"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (!agreed || !(await run("delete-comment", () => deleteComment(id)))) return;
    // Taken off the list at once, so it does not linger until the reload answers.
    change((comments) => comments.filter((comment) => comment.id !== id));
    await reload();
  };
  const removeAuthor = (authorId: string) =>
    change((comments) => comments.filter((comment) => comment.authorId !== authorId));
  // A failed reload does not count as unknown while earlier comments are still there to show.
  return { comments: data ?? [], isUnknown: failed && !data, reload, send, remove, removeAuthor };
}
