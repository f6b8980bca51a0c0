/*
 * Shows the facts around a post as a column: court, tags, tracker, the contributions of co-players
 * and the buttons to add one or to hide the card. Each section looks after its own absence, while
 * hasOverview answers beforehand whether one of them applies, so that a caller can leave out the
 * whole column. Its conditions mirror the sections, and a section added to one has to be added to
 * the other.
 */
import { View } from "react-native";
import { photoUrl } from "@/backend/pictures";
import { useT } from "@/i18n/provider";
import { useAge } from "@/i18n/use-today";
import { Button } from "@/ui/kit/button";
import { InfoNote } from "@/ui/view-kit/info-note";
import { Panel } from "@/ui/view-kit/panel";
import { EnrichButton } from "../card/enrich-button";
import { Fact } from "../card/fact";
import { Person } from "../card/person";
import { PostPicture } from "../card/picture";
import { TagLinks } from "../card/tag-links";
import { MentionText } from "../mentions/mention-text";
import type { Contribution, FeedPost } from "../posts/types";

/**
 * The tracker's name is passed beside the post because the caller may know one from a recording
 * that the post itself lacks. isHiding is true while the change runs and puts the button into its
 * loading state.
 */
export interface OverviewProps {
  post: FeedPost;
  trackerName: string | null;
  account: string | null;
  isHiding: boolean;
  /** Keeps the card to its players, or shows it to everybody again. */
  onHide: () => void;
}

/**
 * Hiding is offered for result cards alone, and only to their author. hasOverview asks the same
 * question, so an author's bare result card still gets a column with the button in it.
 */
const canHide = ({ kind, authorId }: FeedPost, account: string | null): boolean =>
  kind === "result" && authorId === account;

/** Whether there is anything to say beside the result. */
export const hasOverview = (post: FeedPost, trackerName: string | null, account: string | null): boolean =>
  !!post.courtName ||
  post.tags.length > 0 ||
  !!trackerName ||
  post.contributions.length > 0 ||
  post.canEnrich ||
  canHide(post, account);

/** Where the match was, who was there and what the players say about it. */
export function Overview({ post, trackerName, account, isHiding, onHide }: OverviewProps) {
  const t = useT();
  return (
    <View className="gap-3">
      {post.courtName ? <Fact icon="map-marker-outline">{post.courtName}</Fact> : null}
      <TagLinks names={post.tags} />
      {trackerName ? (
        <Fact icon="chart-box-outline">{t("feed.trackedBy", { name: trackerName })}</Fact>
      ) : null}
      {post.contributions.map((contribution) => (
        <Note key={contribution.id} {...contribution} />
      ))}
      <EnrichButton post={post} account={account} />
      {canHide(post, account) ? (
        <>
          {post.hiddenAt ? <InfoNote text={t("feed.hiddenNote")} /> : null}
          <Button
            wrap
            variant="ghost"
            size="sm"
            className="self-start px-0"
            icon={post.hiddenAt ? "eye-outline" : "eye-off-outline"}
            label={t(post.hiddenAt ? "feed.unhide" : "feed.hide")}
            loading={isHiding}
            onPress={onHide}
          />
        </>
      ) : null}
    </View>
  );
}

/**
 * One co-player's words, in a panel of their own. Text and picture are each optional, so either
 * may be missing without leaving a gap; the stored image path is first turned into an address that
 * can be shown.
 */
function Note({ authorName, authorAvatarUrl, body, imagePath, mentions, createdAt }: Contribution) {
  const uri = photoUrl(imagePath);
  const age = useAge(createdAt);
  return (
    <Panel className="gap-2.5">
      <Person name={authorName} avatarUrl={authorAvatarUrl} size={32} caption={age} />
      {body ? <MentionText text={body} mentions={mentions} /> : null}
      {uri ? <PostPicture uri={uri} /> : null}
    </Panel>
  );
}
