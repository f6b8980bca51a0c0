import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import type { FeedPost } from "../posts/types";

export interface EnrichButtonProps {
  post: FeedPost;
  /** The signed-in account. */
  account: string | null;
}

/** For those who played on the card's side: adds their own note, or changes it. */
export function EnrichButton({ post: { id, canEnrich, contributions }, account }: EnrichButtonProps) {
  const t = useT();
  const router = useRouter();
  if (!canEnrich) return null;
  const hasNote = contributions.some(({ authorId }) => authorId === account);
  return (
    <SecondaryButton
      className="self-start"
      icon={hasNote ? "pencil-outline" : "image-plus"}
      label={t(hasNote ? "feed.enrichEdit" : "feed.enrich")}
      onPress={() => router.push(`/enrich/${encodeURIComponent(id)}`)}
    />
  );
}
