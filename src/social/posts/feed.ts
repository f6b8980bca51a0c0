/*
 * Reads posts and turns each row into the FeedPost that screens show, a page at a time or one
 * alone. Both ways fetch the rows and the blocked ids side by side, drop blocked authors, and then
 * ask the other tables about the ids that remain. An error on the posts goes to check, while
 * likes, side members, tags and comment previews go through rowsOrNone, so a post can appear
 * without them. Pages are chained by a cursor made from the last row read.
 */
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { quoteValue } from "@/backend/filters";
import { spanne } from "@/backend/measure";
import { photoUrl } from "@/backend/pictures";
import { record, text } from "@/common/values";
import { getBlockedIds } from "../blocks";
import { mentionsFrom } from "../mentions/mentions";
import { contributionsFor } from "./contributions";
import { check, rowsOrNone } from "./failure";
import type { CommentPreview, Contribution, FeedCursor, FeedPage, FeedPost, PostVisibility } from "./types";

/** Posts on a page of the feed. */
export const FEED_SEITE = 40;

/**
 * The part after `!` names the foreign key to the author, since profiles can be reached from posts
 * by other ways too, such as post_tags. Keep the list in step with PostRow, which getPost states
 * by hand.
 */
const COLUMNS = `
  id, author_id, kind, caption, mentions, image_path, result_line, match_id, opponent_name, event_name, played_on, won,
  tracker_name, has_stats, hidden_at, visibility, oetv_tournament_id, oetv_draw_key, result_key, like_count,
  comment_count, created_at,
  author:profiles!posts_author_id_fkey(display_name, avatar_url, oetv_player_id),
  court:courts(name), match:matches(score_summary)`;

interface PostRow {
  id: string;
  author_id: string;
  kind: FeedPost["kind"] | null;
  caption: string | null;
  mentions: unknown;
  image_path: string | null;
  result_line: string | null;
  match_id: string | null;
  opponent_name: string | null;
  event_name: string | null;
  played_on: string | null;
  won: boolean | null;
  tracker_name: string | null;
  has_stats: boolean | null;
  hidden_at: string | null;
  visibility: PostVisibility | null;
  oetv_tournament_id: string | null;
  oetv_draw_key: string | null;
  result_key: string | null;
  like_count: number;
  comment_count: number | null;
  created_at: string;
  author: { display_name: string | null; avatar_url: string | null; oetv_player_id: string | null } | null;
  court: { name: string } | null;
  match: { score_summary: unknown } | null;
}

const posts = () => backend.from("posts").select(COLUMNS);

/** What belongs to posts in other tables. What cannot be read is missing there. */
interface Surroundings {
  liked: ReadonlySet<string>;
  enrichable: ReadonlySet<string>;
  tags: ReadonlyMap<string, string[]>;
  contributions: ReadonlyMap<string, Contribution[]>;
}

/**
 * Expects ids already cleared of blocked authors and asks for all of them together, not post by
 * post.
 */
async function surroundingsOf(
  ids: string[],
  viewer: string | null,
  blocked: ReadonlySet<string>,
): Promise<Surroundings> {
  // Finds which of the posts have a row with the viewer in this table; without a viewer or posts,
  // no request is made.
  const ofViewer = async (table: "post_likes" | "post_side_members") => {
    if (!viewer || ids.length === 0) return new Set<string>();
    const own = backend.from(table).select("post_id").eq("profile_id", viewer).in("post_id", ids);
    return new Set((await rowsOrNone(own)).map(({ post_id }) => post_id as string));
  };
  const [liked, enrichable, tags, contributions] = await Promise.all([
    ofViewer("post_likes"),
    ofViewer("post_side_members"),
    tagsOf(ids),
    contributionsFor(ids, blocked),
  ]);
  return { liked, enrichable, tags, contributions };
}

async function tagsOf(ids: string[]): Promise<Map<string, string[]>> {
  if (ids.length === 0) return new Map();
  const read = backend.from("post_tags").select("post_id, profile:profiles(display_name)").in("post_id", ids);
  const rows = await rowsOrNone(read);
  // Another post's row, a missing profile and an empty name all end in an empty list, which
  // flatMap drops.
  const namesFor = (id: string) =>
    rows.flatMap(({ post_id, profile }) => (post_id === id && profile?.display_name) || []);
  return new Map(ids.map((id) => [id, namesFor(id)]));
}

/**
 * The author's name uses `||`, so an empty one becomes a dash as well, while result_line uses `??`
 * and gives way to the match's summary only when it is missing.
 */
function fromRow(row: PostRow, around: Surroundings, lastComments: CommentPreview[] = []): FeedPost {
  return {
    id: row.id,
    authorId: row.author_id,
    authorName: row.author?.display_name || "—",
    authorAvatarUrl: row.author?.avatar_url ?? null,
    authorOetvPlayerId: row.author?.oetv_player_id ?? null,
    kind: row.kind ?? "post",
    caption: row.caption,
    mentions: mentionsFrom(row.mentions),
    imageUrl: photoUrl(row.image_path),
    courtName: row.court?.name ?? null,
    scoreSummary: row.result_line ?? text(record(row.match?.score_summary).text),
    matchId: row.match_id,
    opponentName: row.opponent_name,
    eventName: row.event_name,
    playedOn: row.played_on,
    won: row.won,
    trackerName: row.tracker_name,
    hasStats: row.has_stats === true,
    hiddenAt: row.hidden_at,
    visibility: row.visibility ?? "friends",
    drawTournamentId: row.oetv_tournament_id,
    drawKey: row.oetv_draw_key,
    resultKey: row.result_key,
    canEnrich: around.enrichable.has(row.id),
    contributions: around.contributions.get(row.id) ?? [],
    likeCount: row.like_count,
    likedByMe: around.liked.has(row.id),
    commentCount: row.comment_count ?? 0,
    lastComments,
    tags: around.tags.get(row.id) ?? [],
    createdAt: row.created_at,
  };
}

// --- A page of the feed ---

/** The two newest comments of each post, the older one first. */
async function lastCommentsOf(
  ids: string[],
  blocked: ReadonlySet<string>,
): Promise<Map<string, CommentPreview[]>> {
  const previews = new Map<string, CommentPreview[]>(ids.map((id) => [id, []]));
  if (ids.length === 0) return previews;
  // One limit serves all posts together: eight rows for each, but at least 200 and at most 1000. A
  // page of 40 posts reads up to 320 rows, one of 10 posts up to 200.
  const rows = await rowsOrNone(
    backend
      .from("post_comments")
      .select("post_id, author_id, body, author:profiles!post_comments_author_id_fkey(display_name)")
      .in("post_id", ids)
      .order("created_at", { ascending: false })
      .limit(Math.min(1000, Math.max(200, 8 * ids.length))),
  );
  // Rows arrive newest first, and unshift puts each older one in front: from c3, c2, c1 the
  // preview becomes c2, c3, and c1 is passed over. Blocked authors are skipped before they take a
  // place.
  for (const { post_id, author_id, body, author } of rows) {
    const shown = previews.get(post_id);
    if (!shown || shown.length === 2 || blocked.has(author_id)) continue;
    shown.unshift({ authorId: author_id, authorName: author?.display_name || "—", body });
  }
  return previews;
}

/** Posts of the same moment are told apart by their id, so that none is lost between two pages. */
const olderThan = ({ createdAt, id }: FeedCursor): string => {
  // With a cursor at 10:00 and id k, a post from 9:59 passes, and one from 10:00 passes only with
  // an id below k. This works only while ladeFeed sorts by created_at and then id, both
  // descending.
  const moment = quoteValue(createdAt);
  return `created_at.lt.${moment},and(created_at.eq.${moment},id.lt.${quoteValue(id)})`;
};

async function ladeFeed(cursor?: FeedCursor | null): Promise<FeedPage> {
  const viewer = await eigeneKontoId();
  const newest = cursor ? posts().or(olderThan(cursor)) : posts();
  const [{ data, error }, blocked] = await Promise.all([
    newest.order("created_at", { ascending: false }).order("id", { ascending: false }).limit(FEED_SEITE),
    getBlockedIds(),
  ]);
  check(error);
  const rows = data ?? [];
  const visible = rows.filter(({ author_id }) => !blocked.has(author_id));
  const ids = visible.map(({ id }) => id);
  const [around, comments] = await Promise.all([
    surroundingsOf(ids, viewer, blocked),
    lastCommentsOf(ids, blocked),
  ]);
  // The cursor comes from the rows as read, not from the visible ones: with 40 rows and 5 of them
  // blocked, 35 posts are shown and the next page starts after the 40th. A page may thus be empty
  // and still have a successor. Fewer than 40 rows end the feed.
  const last = rows.length === FEED_SEITE ? rows.at(-1) : undefined;
  return {
    posts: visible.map((row) => fromRow(row, around, comments.get(row.id))),
    cursor: last ? { createdAt: last.created_at, id: last.id } : null,
  };
}

/** The newest posts that the user may see, or those after an earlier page. */
export const getFeed = (cursor?: FeedCursor | null): Promise<FeedPage> =>
  spanne("getFeed", () => ladeFeed(cursor));

/** One post; null when it is not there for the user. */
export async function getPost(id: string): Promise<FeedPost | null> {
  const viewer = await eigeneKontoId();
  const [{ data: row, error }, blocked] = await Promise.all([
    posts().eq("id", id).maybeSingle<PostRow>(),
    getBlockedIds(),
  ]);
  check(error);
  // To the caller, a blocked author's post looks the same as one that does not exist.
  if (!row || blocked.has(row.author_id)) return null;
  return fromRow(row, await surroundingsOf([id], viewer, blocked));
}
