/*
 * Draws one post of the feed, from its author down to the reactions, and leaves out optional parts
 * that the post lacks. PostCard weighs the duel and the finish, which can arrive after the post,
 * and decides what may still be shown without shifting the card. Taps on the tile, the tracker's
 * line and the comments share one handler that opens the post's own page. Likes are sent from
 * here, while moderation is handed up to the caller.
 */
import { useRouter } from "expo-router";
import type { ReactNode } from "react";
import { Text, View } from "react-native";
import { photoUrl } from "@/backend/pictures";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { useAge } from "@/i18n/use-today";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { IconButton } from "@/ui/kit/icon-button";
import { Divider } from "@/ui/kit/surfaces";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { EnrichButton } from "../card/enrich-button";
import { Fact } from "../card/fact";
import { FinishBadge } from "../card/finish-badge";
import { Schlagzeile } from "../card/headline";
import { LikeButton } from "../card/like-button";
import { Person } from "../card/person";
import { PostPicture } from "../card/picture";
import { bandSagtDasAbzeichen, feedGrundFuerKarte } from "../card/reason";
import { TagLinks } from "../card/tag-links";
import { visibilityOf } from "../card/visibility";
import { DuellTile } from "../duel/duel-tile";
import { MentionText } from "../mentions/mention-text";
import { turnLike } from "../posts/likes";
import type { FeedPost } from "../posts/types";
import type { ModerationTarget } from "../use-moderation";
import type { FeedCard } from "./use-feed";

export interface PostCardProps {
  /**
   * The post together with its duel and finish; the facts value tells whether those came in time
   * or late.
   */
  card: FeedCard;
  /** The signed-in account. */
  account: string;
  onModerate: (target: ModerationTarget) => void;
}

/** A post in the feed. */
export function PostCard({ card: { post, duell, finish, facts }, account, onModerate }: PostCardProps) {
  const router = useRouter();
  // The id is encoded because it becomes a single segment of the path.
  const open = () => router.push(`/post/${encodeURIComponent(post.id)}`);
  // Badge and win chance have their room already, a headline has not.
  const isLate = facts === "late";
  // For late facts the reason is worked out as if there were neither coup nor finish, so that no
  // headline about them pushes the card down once it is on screen. The finish can still appear as
  // a badge in the head.
  const grund = feedGrundFuerKarte(post, !isLate && !!duell?.coup, isLate ? null : finish);
  // The post's own picture comes first, then those of the contributions in their order. Entries
  // without a picture stay in the list and are skipped when drawn.
  const pictures = [post.imageUrl, ...post.contributions.map(({ imagePath }) => photoUrl(imagePath))];
  // The user's own posts pass no onModerate, which Head takes as the sign of ownership. The finish
  // badge gives way to a headline that already says the same. DuellTile is told to keep room for
  // results whose key starts with oetv:, unless the facts came in time.
  return (
    <View className="gap-3 p-4 pb-2">
      <Head post={post} onModerate={post.authorId === account ? undefined : onModerate}>
        {finish && !bandSagtDasAbzeichen(grund) ? <FinishBadge finish={finish} /> : null}
      </Head>
      {grund ? <Schlagzeile post={post} grund={grund} duell={duell} /> : null}
      {pictures.map((uri) => (uri ? <PostPicture key={uri} uri={uri} /> : null))}
      <DuellTile
        post={post}
        duell={duell}
        keepsRoom={facts !== "in time" && !!post.resultKey?.startsWith("oetv:")}
        onPress={open}
      />
      {post.caption ? <MentionText text={post.caption} mentions={post.mentions} /> : null}
      {post.contributions.map(({ id, body, mentions, authorName, authorAvatarUrl }) =>
        body ? (
          <View key={id} className="gap-1">
            <Person name={authorName} avatarUrl={authorAvatarUrl} size={26} />
            <MentionText text={body} mentions={mentions} />
          </View>
        ) : null,
      )}
      {post.courtName ? <Fact icon="map-marker-outline">{post.courtName}</Fact> : null}
      <Tracker post={post} onPress={open} />
      <TagLinks names={post.tags} />
      <EnrichButton post={post} account={account} />
      <View>
        <Divider />
        <Reactions post={post} onComments={open} />
      </View>
    </View>
  );
}

interface HeadProps {
  post: FeedPost;
  /** Missing on the user's own posts. */
  onModerate?: PostCardProps["onModerate"];
  /**
   * Stands between the person and the marks on the right; PostCard puts the finish badge here.
   */
  children?: ReactNode;
}

function Head({ post, onModerate, children }: HeadProps) {
  const t = useT();
  const { tinte } = useGlas();
  const { id, authorId, authorName, authorAvatarUrl, eventName, playedOn, createdAt } = post;
  // The day of play goes before the time of posting. Ten characters cut a timestamp down to its
  // day, 2026-05-01T18:30 to 2026-05-01, and an empty date falls back to createdAt as a missing
  // one does.
  const time = useAge(playedOn?.slice(0, 10) || createdAt);
  const visibility = visibilityOf(post.visibility);
  // Visibility is shown on the user's own posts unless they are results, the menu on the posts of
  // others. The min-w-0 lets a long name shrink instead of pushing the marks out of the row.
  return (
    <View className="flex-row items-center gap-2">
      <View className="min-w-0 flex-1 flex-row">
        <Person name={authorName} avatarUrl={authorAvatarUrl} caption={dotted(eventName, time)} />
      </View>
      {children}
      {!onModerate && post.kind !== "result" ? (
        <Fact icon={visibility.icon}>{t(visibility.label)}</Fact>
      ) : null}
      {post.hiddenAt ? <Icon name="eye-off-outline" size={18} color={tinte(0.7)} /> : null}
      {onModerate ? (
        <View className="-mr-2">
          <IconButton
            name="dots-horizontal"
            accessibilityLabel={t("mod.actions")}
            accessibilityHint={authorName}
            onPress={() => onModerate({ postId: id, authorId, authorName })}
          />
        </View>
      ) : null}
    </View>
  );
}

/** Who recorded the match, and the way to what they recorded. */
function Tracker({ post, onPress }: { post: FeedPost; onPress: () => void }) {
  const t = useT();
  if (!post.trackerName) return null;
  const text = <Fact icon="chart-box-outline">{t("feed.trackedBy", { name: post.trackerName })}</Fact>;
  // With neither statistics nor a draw key there is nothing recorded to lead to, so the line stays
  // plain text and cannot be tapped.
  if (!post.hasStats && !post.drawKey) return text;
  return (
    <Touchable className="min-h-9 flex-row items-center gap-2" onPress={onPress}>
      {text}
      <GTxt variant="vaSub" className="shrink-0 font-manrope-bold text-gink">
        {t("feed.viewStats")}
      </GTxt>
    </Touchable>
  );
}

function Reactions({ post, onComments }: { post: FeedPost; onComments: () => void }) {
  const t = useT();
  // commentCount is the total, while lastComments holds the comments previewed under the post.
  const { commentCount, lastComments } = post;
  // The line for all comments appears when the total exceeds the preview: with 5 comments and 2
  // previewed it names 5, with 2 and 2 it is left out. The previews are keyed by position, as the
  // fields read here include no id.
  return (
    <>
      <View className="flex-row items-center gap-5">
        {/* The list is not the place to complain: a like that did not get through is simply gone. */}
        <LikeButton post={post} onPress={() => void turnLike(post).catch(() => undefined)} />
        <Touchable className="min-h-11 flex-row items-center gap-1.5" onPress={onComments}>
          <Icon name="comment-outline" size={20} />
          <GTxt variant="vaRow">
            {commentCount > 0 ? t("feed.commentCount", { n: commentCount }) : t("feed.comment")}
          </GTxt>
        </Touchable>
      </View>
      {lastComments.length > 0 ? (
        <Touchable className="gap-1 pb-2" onPress={onComments}>
          {commentCount > lastComments.length ? (
            <GTxt variant="vaSub">{t("feed.allComments", { n: commentCount })}</GTxt>
          ) : null}
          {lastComments.map(({ authorName, body }, i) => (
            <GTxt key={i} variant="body" className="text-[13px] leading-[19px]" numberOfLines={2}>
              <Text className="font-manrope-bold">{authorName}</Text>
              <Text>{`  ${body}`}</Text>
            </GTxt>
          ))}
        </Touchable>
      ) : null}
    </>
  );
}
