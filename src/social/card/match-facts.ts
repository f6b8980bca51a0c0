import { finishByPost, type TournamentFinish } from "@/federation/finals";
import type { CardDuel } from "../duel/card-duel";
import { loadDuels } from "../duel/duels";
import type { FeedPost } from "../posts/types";

/** What the federations say about the match on a card. */
export interface MatchFacts {
  duell: CardDuel | null;
  finish: TournamentFinish;
}

export const NO_FACTS: MatchFacts = { duell: null, finish: null };

/** Reads the facts on all these posts at once. Never fails. */
export async function matchFacts(
  posts: readonly FeedPost[],
  account: string | null,
): Promise<(post: FeedPost) => MatchFacts> {
  const [duels, finishes] = await Promise.all([
    loadDuels(posts, account),
    finishByPost(posts.filter(({ kind }) => kind === "result")),
  ]);
  return ({ id }) => ({ duell: duels.get(id) ?? null, finish: finishes.get(id) ?? null });
}
