import type { Mention } from "../mentions/mentions";

export type PostVisibility = "private" | "friends" | "public";

/** A post as the feed and its own page show it: a result card, or a plain one. */
export interface FeedPost {
  id: string;
  authorId: string;
  authorName: string;
  authorAvatarUrl: string | null;
  /** The author's ÖTV number, where the account is linked. */
  authorOetvPlayerId: string | null;
  kind: "post" | "result";
  caption: string | null;
  mentions: Mention[];
  imageUrl: string | null;
  courtName: string | null;
  scoreSummary: string | null;
  matchId: string | null;
  opponentName: string | null;
  eventName: string | null;
  playedOn: string | null;
  won: boolean | null;
  /** Who recorded the match. */
  trackerName: string | null;
  hasStats: boolean;
  /** Since when only the players see the card. */
  hiddenAt: string | null;
  visibility: PostVisibility;
  drawTournamentId: string | null;
  drawKey: string | null;
  resultKey: string | null;
  /** The viewer played on the author's side and may add something. */
  canEnrich: boolean;
  contributions: Contribution[];
  likeCount: number;
  likedByMe: boolean;
  commentCount: number;
  /** The two newest, the older one first; on feed pages only. */
  lastComments: CommentPreview[];
  /** The names of those who are tagged. */
  tags: string[];
  createdAt: string;
}

export interface CommentPreview {
  authorId: string;
  authorName: string;
  body: string;
}

/** What a co-player added below a card. */
export interface Contribution {
  id: string;
  postId: string;
  authorId: string;
  authorName: string;
  authorAvatarUrl: string | null;
  body: string | null;
  imagePath: string | null;
  mentions: Mention[];
  createdAt: string;
}

/** Where the next page begins. */
export interface FeedCursor {
  createdAt: string;
  id: string;
}

export interface FeedPage {
  posts: FeedPost[];
  /** Null when there is nothing older. */
  cursor: FeedCursor | null;
}

/** What the author says to a match, or instead of one. */
export interface PostContent {
  caption: string | null;
  mentions: readonly Mention[];
  /** The picture's path among the stored ones. */
  imagePath: string | null;
  courtId: string | null;
  visibility: PostVisibility;
  tagProfileIds: readonly string[];
}
