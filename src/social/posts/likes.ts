import { changePost } from "./changes";
import { toggleLike } from "./reactions";
import type { FeedPost } from "./types";

interface Write {
  wanted: boolean;
  stored: boolean;
}

/** Likes on their way to the backend, by post. */
const writes = new Map<string, Write>();

const show = (id: string, likedByMe: boolean): void =>
  changePost(id, (post) =>
    post.likedByMe === likedByMe
      ? post
      : { ...post, likedByMe, likeCount: Math.max(0, post.likeCount + (likedByMe ? 1 : -1)) },
  );

/**
 * Likes a post, or takes the like back. Screens show it at once, and however fast the taps, the last one is what is
 * stored. When it cannot be, the first tap fails and the screens show again what is.
 */
export async function turnLike({ id, likedByMe }: FeedPost): Promise<void> {
  const wanted = !likedByMe;
  show(id, wanted);
  const running = writes.get(id);
  if (running) {
    running.wanted = wanted;
    return;
  }
  const write: Write = { wanted, stored: likedByMe };
  writes.set(id, write);
  try {
    while (write.stored !== write.wanted) {
      await toggleLike(id, write.stored);
      write.stored = !write.stored;
    }
  } catch (error) {
    show(id, write.stored);
    throw error;
  } finally {
    writes.delete(id);
  }
}
