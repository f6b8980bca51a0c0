/*
 * Reads and writes what co-players add to somebody's post. Reading collects the contributions for
 * a whole set of posts in one query and sorts them out by post; writing and deleting always
 * concern the signed-in user's own row. Reading tolerates a failure and yields nothing, whereas
 * the writes throw it.
 */
import { backend } from "@/backend/client";
import { requireUser } from "@/backend/own-user";
import { type Mention, mentionsFrom, nachTrim } from "../mentions/mentions";
import { check, rowsOrNone } from "./failure";
import type { Contribution } from "./types";

/**
 * A row as the query below selects it. mentions is unknown because the stored JSON is not relied
 * on; mentionsFrom turns it into a typed list.
 */
interface ContributionRow {
  id: string;
  post_id: string;
  author_id: string;
  body: string | null;
  image_path: string | null;
  mentions: unknown;
  created_at: string;
  author: { display_name: string | null; avatar_url: string | null } | null;
}

const contributions = () => backend.from("post_contributions");

/**
 * An empty display name gets the dash just as a missing one does, hence || there and ?? for the
 * picture.
 */
const fromRow = (row: ContributionRow): Contribution => ({
  id: row.id,
  postId: row.post_id,
  authorId: row.author_id,
  authorName: row.author?.display_name || "—",
  authorAvatarUrl: row.author?.avatar_url ?? null,
  body: row.body,
  imagePath: row.image_path,
  mentions: mentionsFrom(row.mentions),
  createdAt: row.created_at,
});

/** What co-players added to these posts, oldest first, without what blocked people wrote. */
export async function contributionsFor(
  postIds: readonly string[],
  blocked: ReadonlySet<string>,
): Promise<Map<string, Contribution[]>> {
  // Spares a request that could find nothing.
  if (postIds.length === 0) return new Map();
  // Names the foreign key to say which link to profiles is to be followed, and calls the result
  // author, as the row type expects.
  const author = "author:profiles!post_contributions_author_id_fkey(display_name, avatar_url)";
  const rows = await rowsOrNone(
    contributions()
      .select(`id, post_id, author_id, body, image_path, mentions, created_at, ${author}`)
      .in("post_id", postIds)
      .order("created_at"),
  );
  const visible = rows.filter((row) => !blocked.has(row.author_id)).map(fromRow);
  // Each requested id gets an entry, with an empty list where nobody wrote. Filtering keeps the
  // order of the query, so the oldest stays first.
  return new Map(postIds.map((id) => [id, visible.filter(({ postId }) => postId === id)]));
}

/** Writes the user's own contribution to a card in the place of an earlier one. */
export async function saveContribution(
  postId: string,
  text: string | null,
  imagePath: string | null,
  mentions: readonly Mention[] = [],
): Promise<void> {
  const user = await requireUser();
  // Trimming the front shifts the text, so the mentions have to be adjusted together with it.
  const trimmed = nachTrim(text ?? "", mentions);
  // A picture alone is enough, and so is text alone; spaces without a picture are refused before
  // anything is sent.
  if (!trimmed.text && !imagePath) throw new Error("empty");
  const row = {
    post_id: postId,
    author_id: user,
    body: trimmed.text || null,
    image_path: imagePath,
    mentions: trimmed.mentions,
    updated_at: new Date().toISOString(),
  };
  // One row for each post and author: a second save meets the first on these two columns and
  // overwrites it.
  const { error } = await contributions().upsert(row, { onConflict: "post_id,author_id" });
  check(error);
}

export async function deleteContribution(postId: string): Promise<void> {
  // Both columns are needed: without the author, the condition would cover the contributions of
  // everybody on the post.
  const own = { post_id: postId, author_id: await requireUser() };
  const { error } = await contributions().delete().match(own);
  check(error);
}
