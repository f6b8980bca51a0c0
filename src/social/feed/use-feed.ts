import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { inTime } from "@/backend/in-time";
import { sollNeuLaden } from "@/backend/reload";
import { useNews } from "@/loading/use-news";
import { onAppPhase } from "@/platform/app-state";
import { type MatchFacts, matchFacts, NO_FACTS } from "../card/match-facts";
import { onNewPost, withChanges } from "../posts/changes";
import { getFeed } from "../posts/feed";
import type { FeedCursor, FeedPost } from "../posts/types";
import { usePostChanges } from "../posts/use-post-changes";

/** A post with what the federations say about its match, as soon as that is known. */
export interface FeedCard extends MatchFacts {
  post: FeedPost;
  /** What came after the card must not make it grow. */
  facts: "to come" | "in time" | "late";
}

/** So long a page of posts waits for the facts, which take three requests in a row: later ones make no headline. */
const FACTS_WITHIN_MS = 1500;

type FactsOf = Awaited<ReturnType<typeof matchFacts>>;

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

async function loadPage(after: FeedCursor | null, account: string) {
  let cursor: FeedCursor | null = null;
  let facts: Promise<FactsOf> | undefined;
  let factsOf: FactsOf | undefined;
  const posts = await withChanges(async () => {
    const page = await getFeed(after);
    cursor = page.cursor;
    facts = matchFacts(page.posts, account);
    factsOf = await inTime(facts, FACTS_WITHIN_MS);
    return page.posts;
  });
  const cards = posts.map(
    (post): FeedCard =>
      factsOf ? { post, ...factsOf(post), facts: "in time" } : { post, ...NO_FACTS, facts: "to come" },
  );
  return { cards, cursor, late: factsOf ? undefined : facts };
}

type Page = Awaited<ReturnType<typeof loadPage>>;

export interface Feed extends Shown {
  /** `isQuiet` says that nobody has asked for it. */
  loadNewest: (isQuiet?: boolean) => Promise<void>;
  loadMore: () => Promise<void>;
}

/**
 * The posts that an account may see, newest first. New ones come by themselves while the list is at its top. Whoever has
 * read on keeps the place until they ask for news.
 */
export function useFeed(account: string, isAtTop: boolean): Feed {
  const [shown, setShown] = useState<Shown>({
    cards: null,
    cursor: null,
    failed: false,
    loadingMore: false,
    hasReadOn: false,
  });
  const latest = useRef(0);
  const loadedAt = useRef<number | null>(null);
  const isReading = useRef(false);
  useEffect(() => {
    isReading.current = !isAtTop && !!shown.cards?.length;
  }, [isAtTop, shown.cards]);

  usePostChanges((change) =>
    setShown((before) => {
      const cards = before.cards?.flatMap((card) => {
        const post = change(card.post);
        return post === card.post ? card : post ? { ...card, post } : [];
      });
      return cards ? { ...before, cards } : before;
    }),
  );

  const addLateFacts = async ({ cards, late }: Page, isCurrent: () => boolean) => {
    const factsOf = await late;
    const ids = new Set(cards.map(({ post }) => post.id));
    if (!factsOf || !isCurrent()) return;
    setShown((before) => ({
      ...before,
      cards: before.cards?.map((card) => (ids.has(card.post.id) ? withFacts(card, factsOf) : card)) ?? null,
    }));
  };

  const loadNewest = async (isQuiet = false) => {
    latest.current += 1;
    const own = latest.current;
    const isCurrent = () => own === latest.current;
    loadedAt.current = Date.now();
    try {
      const page = await loadPage(null, account);
      if (!isCurrent()) return;
      if (isQuiet && isReading.current) {
        // Too late for whoever has begun to read. The top of the list asks again.
        loadedAt.current = null;
        return;
      }
      setShown((before) => {
        const known = new Map(before.cards?.map((card) => [card.post.id, card]));
        const cards = page.late
          ? page.cards.map((card) => ({ ...card, ...known.get(card.post.id), post: card.post }))
          : page.cards;
        return { cards, cursor: page.cursor, failed: false, loadingMore: false, hasReadOn: false };
      });
      void addLateFacts(page, isCurrent);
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
      const page = await loadPage(end, account);
      follow(({ cards }) => ({
        cards: [...(cards ?? []), ...page.cards],
        cursor: page.cursor,
        hasReadOn: true,
      }));
      void addLateFacts(page, () => own === latest.current);
    } catch {
      follow(() => ({}));
    }
  };

  const refresh = useEffectEvent(() => {
    if (!shown.hasReadOn && sollNeuLaden(loadedAt.current, Date.now(), false)) void loadNewest(true);
  });
  useFocusEffect(
    useCallback(() => {
      if (!isAtTop) return;
      refresh();
      return onAppPhase((phase) => void (phase === "active" && refresh()));
    }, [isAtTop]),
  );
  useNews(onNewPost, () => (shown.hasReadOn ? undefined : loadNewest(true)));

  return { ...shown, loadNewest, loadMore };
}

const withFacts = (card: FeedCard, factsOf: FactsOf): FeedCard => ({
  ...card,
  ...factsOf(card.post),
  facts: card.facts === "to come" ? "late" : card.facts,
});
