/*
 * Shows a heart with the number of likes and hands each press to the caller. It keeps no state, so
 * heart and number change only when the post passed in does. At zero likes no number is drawn, and
 * the spoken label gets null in place of a 0.
 */
import { useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { useSemantik } from "@/ui/theme/theme";
import type { FeedPost } from "../posts/types";

export interface LikeButtonProps {
  post: Pick<FeedPost, "likedByMe" | "likeCount">;
  onPress: () => void;
}

export function LikeButton({ post: { likedByMe, likeCount }, onPress }: LikeButtonProps) {
  const t = useT();
  const { error } = useSemantik();
  return (
    <Touchable
      className="min-h-11 min-w-11 flex-row items-center gap-1.5"
      accessibilityLabel={vorlese(t("feed.likedBy"), likeCount || null)}
      selected={likedByMe}
      onPress={onPress}
    >
      <Icon name={likedByMe ? "heart" : "heart-outline"} size={22} color={likedByMe ? error : undefined} />
      {likeCount > 0 ? <GTxt variant="vaRow">{likeCount}</GTxt> : null}
    </Touchable>
  );
}
