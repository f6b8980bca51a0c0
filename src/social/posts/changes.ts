import { Listeners } from "@/common/listeners";
import type { FeedPost } from "./types";

/** What becomes of a post; null when it is gone. Applied twice it does the same as once. */
export type PostChange = (post: FeedPost) => FeedPost | null;

const changes = new Listeners<PostChange>();

export const onPostChange = changes.subscribe;

/** Changes posts on every screen that shows them. */
const changePosts = (change: PostChange): void => changes.tell(change);

export const changePost = (id: string, change: PostChange): void =>
  changePosts((post) => (post.id === id ? change(post) : post));

/** Takes away all that somebody wrote, as the backend's next answer will. */
export const removeAuthor = (author: string): void => {
  const isByOthers = ({ authorId }: { authorId: string }) => authorId !== author;
  changePosts((post) =>
    isByOthers(post)
      ? {
          ...post,
          lastComments: post.lastComments.filter(isByOthers),
          contributions: post.contributions.filter(isByOthers),
        }
      : null,
  );
};

const newPosts = new Listeners();

export const onNewPost = newPosts.subscribe;

/** For a post that was sent after its form had been closed. */
export const tellNewPost = (): void => newPosts.tell();

/** Loads posts. What the user changes on the way may be missing in the answer, so it is done to it too. */
export async function withChanges(load: () => Promise<FeedPost[]>): Promise<FeedPost[]> {
  const missed: PostChange[] = [];
  const stop = changes.subscribe((change) => missed.push(change));
  try {
    const posts = await load();
    return posts.flatMap(
      (post) => missed.reduce<FeedPost | null>((now, change) => now && change(now), post) ?? [],
    );
  } finally {
    stop();
  }
}
