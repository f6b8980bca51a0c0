/*
 * Stores and reads what people do with a post: likes, comments and reports. New rows carry the id
 * from requireUser as their author. Likes and comments are upserted with duplicates ignored, so
 * sending one again does no harm. Both lists are read side by side with the blocked ids, and
 * entries by blocked people are left out before they reach a screen.
 */
import { backend } from "@/backend/client";
import { requireUser } from "@/backend/own-user";
import { newId } from "@/platform/ids";
import { getBlockedIds } from "../blocks";
import { type Mention, mentionsFrom, nachTrim } from "../mentions/mentions";
import { check } from "./failure";

// --- Likes ---

export interface Liker {
  name: string;
  avatarUrl: string | null;
}

/** `isLiked` is what the user sees now; this turns it round. */
export async function toggleLike(postId: string, isLiked: boolean): Promise<void> {
  const like = { post_id: postId, profile_id: await requireUser() };
  const likes = backend.from("post_likes");
  // The like may be there already, from another device.
  const once = { onConflict: "post_id,profile_id", ignoreDuplicates: true };
  // Taking back a like that is already gone matches no row and is no error either, so both
  // directions can be repeated. turnLike relies on this call to move the stored state by one step.
  const { error } = await (isLiked ? likes.delete().match(like) : likes.upsert(like, once));
  check(error);
}

/** Fails where they cannot be read: names that are shown stay. */
export async function getLikers(postId: string): Promise<Liker[]> {
  const [{ data, error }, blocked] = await Promise.all([
    backend
      .from("post_likes")
      .select("profile_id, profile:profiles(display_name, avatar_url)")
      .eq("post_id", postId),
    getBlockedIds(),
  ]);
  if (error) throw error;
  // Likers without a name drop out along with the blocked ones, so the list can be shorter than
  // the post's like count.
  return data.flatMap(({ profile_id, profile }) =>
    profile?.display_name && !blocked.has(profile_id)
      ? { name: profile.display_name, avatarUrl: profile.avatar_url }
      : [],
  );
}

// --- Comments ---

export const LONGEST_COMMENT = 500;
/**
 * Also the mark by which getComments tells whether it has read them all.
 */
const MOST_COMMENTS = 200;

export interface PostComment {
  id: string;
  authorId: string;
  authorName: string;
  authorAvatarUrl: string | null;
  body: string;
  mentions: Mention[];
  createdAt: string;
}

const comments = () => backend.from("post_comments");

export interface PostComments {
  /** Oldest first, without what blocked people wrote. */
  comments: PostComment[];
  /** As the feed counts them; null when there are more than were read. */
  total: number | null;
}

export async function getComments(postId: string): Promise<PostComments> {
  const author = "author:profiles!post_comments_author_id_fkey(display_name, avatar_url)";
  const [{ data, error }, blocked] = await Promise.all([
    comments()
      .select(`id, author_id, body, mentions, created_at, ${author}`)
      .eq("post_id", postId)
      .order("created_at")
      .limit(MOST_COMMENTS),
    getBlockedIds(),
  ]);
  check(error);
  const rows = data ?? [];
  const visible = rows
    .filter((row) => !blocked.has(row.author_id))
    .map((row) => ({
      id: row.id,
      authorId: row.author_id,
      authorName: row.author?.display_name || "—",
      authorAvatarUrl: row.author?.avatar_url ?? null,
      body: row.body,
      mentions: mentionsFrom(row.mentions),
      createdAt: row.created_at,
    }));
  // Counted before blocked people are taken out: 12 rows with 2 of them blocked give 10 comments
  // and a total of 12. Exactly 200 rows give null, because there may be more behind them.
  return { comments: visible, total: rows.length < MOST_COMMENTS ? rows.length : null };
}

/** Sent again under the same id, it is still one comment. */
export async function addComment(
  postId: string,
  text: string,
  mentions: readonly Mention[] = [],
  id = newId(),
): Promise<void> {
  const user = await requireUser();
  const trimmed = nachTrim(text, mentions);
  if (!trimmed.text) throw new Error("empty");
  // Text and mentions are cut at the same place, so that no mention points past the end of the
  // body. One at 495 with length 5 ends at 500 and stays; one at 496 ends at 501 and is dropped,
  // though part of its text remains.
  const comment = {
    id,
    post_id: postId,
    author_id: user,
    body: trimmed.text.slice(0, LONGEST_COMMENT),
    mentions: trimmed.mentions.filter(({ i, n }) => i + n <= LONGEST_COMMENT),
  };
  const { error } = await comments().upsert(comment, { ignoreDuplicates: true });
  check(error);
}

/**
 * Unlike deletePost, this does not ask for the deleted row, so an id that matches nothing passes
 * quietly.
 */
export async function deleteComment(id: string): Promise<void> {
  const { error } = await comments().delete().eq("id", id);
  check(error);
}

// --- Reports ---

export interface AbuseReportInput {
  postId?: string;
  commentId?: string;
  reportedProfileId?: string;
  reason: string;
}

/**
 * Ids that are not given are stored as null, and a reason is cut to 500 characters.
 */
export async function reportContent(report: AbuseReportInput): Promise<void> {
  const user = await requireUser();
  const { error } = await backend.from("abuse_reports").insert({
    reporter_profile_id: user,
    post_id: report.postId ?? null,
    comment_id: report.commentId ?? null,
    reported_profile_id: report.reportedProfileId ?? null,
    reason: report.reason.slice(0, 500),
  });
  check(error);
}
