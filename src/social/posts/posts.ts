import { backend } from "@/backend/client";
import { requireUser } from "@/backend/own-user";
import { removePhoto } from "@/backend/pictures";
import { snapshotFrom } from "@/federation/published-stats";
import { newId } from "@/platform/ids";
import type { StatsSnapshot } from "@/store/stats-snapshot";
import { nachTrim } from "../mentions/mentions";
import { check } from "./failure";
import type { PostContent, PostVisibility } from "./types";

const posts = () => backend.from("posts");

/** The columns of what an author says. */
export function contentColumns({ caption, mentions, courtId, visibility }: PostContent) {
  const trimmed = nachTrim(caption ?? "", mentions);
  return {
    caption: trimmed.text || null,
    mentions: trimmed.mentions,
    court_id: courtId,
    visibility,
  };
}

/** Never fails: a post without its tags is better than none. */
export async function tagProfiles(postId: string, profileIds: readonly string[]): Promise<void> {
  if (profileIds.length === 0) return;
  const rows = profileIds.map((profile_id) => ({ post_id: postId, profile_id }));
  await backend.from("post_tags").upsert(rows, { onConflict: "post_id,profile_id", ignoreDuplicates: true });
}

/** Writes a post without a match and returns its id. Sent again under the same one, it is still one post. */
export async function createPost(content: PostContent, id = newId()): Promise<string> {
  const user = await requireUser();
  const row = { id, author_id: user, ...contentColumns(content), image_path: content.imagePath };
  const { data, error } = await posts().upsert(row).select("id").maybeSingle<{ id: string }>();
  check(error);
  if (!data) throw new Error("insert_failed");
  await tagProfiles(data.id, content.tagProfileIds);
  return data.id;
}

/** Deletes a post with its picture. */
export async function deletePost(id: string): Promise<void> {
  const { data, error } = await posts()
    .delete()
    .eq("id", id)
    .select("image_path")
    .maybeSingle<{ image_path: string | null }>();
  check(error);
  if (!data) throw new Error("not_found");
  await removePhoto(data.image_path);
}

export async function setPostVisibility(id: string, visibility: PostVisibility): Promise<void> {
  const { data, error } = await posts().update({ visibility }).eq("id", id).select("id").maybeSingle();
  check(error);
  if (!data) throw new Error("not_found");
}

/** Keeps a result card to its players, or shows it to everybody again. */
export async function setCardHidden(id: string, isHidden: boolean): Promise<void> {
  const { error } = await posts()
    .update({ hidden_at: isHidden ? new Date().toISOString() : null })
    .eq("id", id);
  check(error);
}

/** The statistics on a card; null without any that this app can read. */
export async function loadStatsSnapshot(id: string): Promise<StatsSnapshot | null> {
  const { data } = await posts()
    .select("stats_snapshot")
    .eq("id", id)
    .maybeSingle<{ stats_snapshot: unknown }>();
  return snapshotFrom(data?.stats_snapshot);
}
