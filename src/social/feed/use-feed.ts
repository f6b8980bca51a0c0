import { useFocusEffect } from "expo-router";
import { useCallback, useEffectEvent, useRef, useState } from "react";
import { sollNeuLaden } from "@/backend/reload";
import { useNews } from "@/loading/use-news";
import { type MatchFacts, matchFacts, NO_FACTS } from "../card/match-facts";
import { onNewPost, withChanges } from "../posts/changes";
import { getFeed } from "../posts/feed";
import type { FeedCursor, FeedPost } from "../posts/types";
import { usePostChanges } from "../posts/use-post-changes";

/** A post with what the federations say about its match, as soon as that is known. */
export interface FeedCard extends MatchFacts {
  post: FeedPost;
}

interface Shown {
  /** Null until the first answer. */
  cards: readonly FeedCard[] | null;
  /** Null when there is nothing older. */
  cursor: FeedCursor | null;
  failed: boolean;
  loadingMore: boolean;
  /** Older posts were asked for and have come. */
  hasReadOn: boolean;
}

async function loadPage(after: FeedCursor | null) {
  let cursor: FeedCursor | null = null;
  const posts = await withChanges(async () => {
    const page = await getFeed(after);
    cursor = page.cursor;
    return page.posts;
  });
  return { posts, cursor };
}

export interface Feed extends Shown {
  loadNewest: () => Promise<void>;
  loadMore: () => Promise<void>;
}

/** The posts that an account may see, newest first. Whoever has read on keeps the place until they ask for news. */
export function useFeed(account: string): Feed {
  const [shown, setShown] = useState<Shown>({
    cards: null,
    cursor: null,
    failed: false,
    loadingMore: false,
    hasReadOn: false,
  });
  const latest = useRef(0);
  const loadedAt = useRef<number | null>(null);

  usePostChanges((change) =>
    setShown((before) => {
      const cards = before.cards?.flatMap((card) => {
        const post = change(card.post);
        return post === card.post ? card : post ? { ...card, post } : [];
      });
      return cards ? { ...before, cards } : before;
    }),
  );

  /** The list does not wait for these. */
  const addFacts = async (posts: readonly FeedPost[], isCurrent: () => boolean) => {
    const factsOf = await matchFacts(posts, account);
    const ids = new Set(posts.map(({ id }) => id));
    if (!isCurrent()) return;
    setShown((before) => ({
      ...before,
      cards: before.cards?.map((card) => (ids.has(card.post.id) ? withFacts(card, factsOf) : card)) ?? null,
    }));
  };

  const loadNewest = async () => {
    latest.current += 1;
    const own = latest.current;
    const isCurrent = () => own === latest.current;
    loadedAt.current = Date.now();
    try {
      const { posts, cursor } = await loadPage(null);
      if (!isCurrent()) return;
      setShown(({ cards }) => {
        const known = new Map(cards?.map((card) => [card.post.id, card]));
        const next = posts.map((post) => ({ ...NO_FACTS, ...known.get(post.id), post }));
        return { cards: next, cursor, failed: false, loadingMore: false, hasReadOn: false };
      });
      void addFacts(posts, isCurrent);
    } catch {
      if (!isCurrent()) return;
      loadedAt.current = null;
      setShown((before) => ({ ...before, failed: true, loadingMore: false }));
    }
  };

  const loadMore = async () => {
    const end = shown.cursor;
    if (!end || shown.loadingMore) return;
    const own = latest.current;
    /** Behind a list that was replaced meanwhile, this page would leave a gap. */
    const follow = (next: (before: Shown) => Partial<Shown>) =>
      setShown((before) =>
        before.cursor === end ? { ...before, ...next(before), loadingMore: false } : before,
      );
    setShown((before) => ({ ...before, loadingMore: true }));
    try {
      const { posts, cursor } = await loadPage(end);
      follow(({ cards }) => ({
        cards: [...(cards ?? []), ...posts.map((post) => ({ ...NO_FACTS, post }))],
        cursor,
        hasReadOn: true,
      }));
      void addFacts(posts, () => own === latest.current);
    } catch {
      follow(() => ({}));
    }
  };

  const refresh = useEffectEvent(() => {
    if (!shown.hasReadOn && sollNeuLaden(loadedAt.current, Date.now(), false)) void loadNewest();
  });
  useFocusEffect(useCallback(() => refresh(), []));
  useNews(onNewPost, () => (shown.hasReadOn ? undefined : loadNewest()));

  return { ...shown, loadNewest, loadMore };
}

/** The same card when there is nothing new, so that it is not drawn again. */
function withFacts(card: FeedCard, factsOf: (post: FeedPost) => MatchFacts): FeedCard {
  const { duell, finish } = factsOf(card.post);
  return duell || finish || card.duell || card.finish ? { ...card, duell, finish } : card;
}
