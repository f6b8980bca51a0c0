import { useEffect, useEffectEvent } from "react";
import type { FeedPost } from "./types";

/** What becomes of a post; null when it is gone. Applied twice it does the same as once. */
export type PostChange = (post: FeedPost) => FeedPost | null;

const listeners = new Set<(change: PostChange) => void>();

/** Changes posts on every screen that shows them. */
export function changePosts(change: PostChange): void {
  for (const listener of listeners) listener(change);
}

export const changePost = (id: string, change: PostChange): void =>
  changePosts((post) => (post.id === id ? change(post) : post));

export function usePostChanges(apply: (change: PostChange) => void): void {
  const listener = useEffectEvent(apply);
  useEffect(() => {
    const own = (change: PostChange) => listener(change);
    listeners.add(own);
    return () => {
      listeners.delete(own);
    };
  }, []);
}

/** Loads posts. What the user changes on the way may be missing in the answer, so it is done to it too. */
export async function withChanges(load: () => Promise<FeedPost[]>): Promise<FeedPost[]> {
  const missed: PostChange[] = [];
  const listener = (change: PostChange) => void missed.push(change);
  listeners.add(listener);
  try {
    const posts = await load();
    return posts.flatMap(
      (post) => missed.reduce<FeedPost | null>((now, change) => now && change(now), post) ?? [],
    );
  } finally {
    listeners.delete(listener);
  }
}
