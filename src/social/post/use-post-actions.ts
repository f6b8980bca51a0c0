/*
 * Gives a post's page its actions: like, delete, hide and change visibility. Each one talks to the
 * backend and then, or in the case of visibility beforehand, tells the change to every screen that
 * shows the post. Apart from liking, they share one runner, whose busy value names the action
 * under way.
 */
import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { tellFailure } from "@/loading/tell-failure";
import { useOneAction } from "@/loading/use-one-action";
import { confirm } from "@/platform/dialogs";
import { backOr } from "@/ui/view-kit/navigation";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { changePost } from "../posts/changes";
import { turnLike } from "../posts/likes";
import { deletePost, setCardHidden, setPostVisibility } from "../posts/posts";
import type { FeedPost, PostVisibility } from "../posts/types";
import { useAccountRequired } from "../use-account-required";

export const FEED = "/feed";

/** One that is not there any more was deleted before, when only the answer got lost. */
const deleteOwnPost = (id: string): Promise<void> =>
  deletePost(id).catch((error) => {
    if ((error as Error).message !== "not_found") throw error;
  });

/** What can be done with a post. What is shown of it changes on all screens. */
export function usePostActions(post: FeedPost) {
  const t = useT();
  const router = useRouter();
  const hasAccount = useAccountRequired();
  const { busy, run } = useOneAction();
  const isStillHere = useStillHere();
  // Merges into the post as each screen holds it, not into the one captured here, so changes made
  // in between survive.
  const change = (changed: Partial<FeedPost>) => changePost(post.id, (before) => ({ ...before, ...changed }));

  /** False when nothing was stored. */
  const like = async (): Promise<boolean> => {
    if (!hasAccount()) return false;
    // Liking does not go through the runner, so it has to report its own failure.
    try {
      await turnLike(post);
      return true;
    } catch (error) {
      await tellFailure(error, t);
      return false;
    }
  };
  const remove = async () => {
    const agreed = await confirm({
      title: t("common.delete"),
      message: t("feed.deleteConfirm"),
      yes: t("common.delete"),
      no: t("common.cancel"),
      destructive: true,
    });
    // Goes on only when the user agreed and the deletion went through; otherwise the post stays
    // everywhere.
    if (!agreed || !(await run("delete", () => deleteOwnPost(post.id)))) return;
    // Leaves the page before the post is taken away from the other screens, and only if the user
    // is still on it.
    if (isStillHere()) backOr(router, FEED);
    changePost(post.id, () => null);
  };
  const hide = () =>
    run("hide", async () => {
      // The time is for display on this device; the backend is told just whether the card is
      // hidden. A card with a time set gets null and false, and so becomes visible again.
      const hiddenAt = post.hiddenAt ? null : new Date().toISOString();
      await setCardHidden(post.id, hiddenAt !== null);
      change({ hiddenAt });
    });
  const setVisibility = async (visibility: PostVisibility) => {
    if (visibility === post.visibility) return;
    await run("visibility", async () => {
      // Shown before it is stored so that the label reacts at once. On failure the old value is
      // put back and the error is thrown on, for the runner to see.
      change({ visibility });
      await setPostVisibility(post.id, visibility).catch((error) => {
        change({ visibility: post.visibility });
        throw error;
      });
    });
  };
  return { busy, like, remove, hide, setVisibility };
}
