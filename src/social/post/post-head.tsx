/*
 * Draws the top of a post's page: headline, author, picture, caption and the duel tile. For a
 * result it first loads the facts of the match, from which headline, finish badge and duel tile
 * are fed; until they arrive the empty facts stand in, so the head is usable at once. Authors of
 * other kinds of post also get a button that opens a sheet for changing who may see it.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { useAge } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { Icon } from "@/ui/kit/icon";
import { Sheet } from "@/ui/kit/sheet";
import { Touchable } from "@/ui/primitives/touchable";
import { Fact } from "../card/fact";
import { FinishBadge } from "../card/finish-badge";
import { Schlagzeile } from "../card/headline";
import { matchFacts, NO_FACTS } from "../card/match-facts";
import { Person } from "../card/person";
import { PostPicture } from "../card/picture";
import { bandSagtDasAbzeichen, feedGrundFuerKarte } from "../card/reason";
import { SICHTBARKEIT, visibilityOf } from "../card/visibility";
import { DuellTile } from "../duel/duel-tile";
import { MentionText } from "../mentions/mention-text";
import type { FeedPost, PostVisibility } from "../posts/types";

/**
 * setVisibility is handed in from the page's actions, so the head itself neither stores the choice
 * nor deals with a failure.
 */
export interface PostHeadProps {
  post: FeedPost;
  account: string | null;
  setVisibility: (visibility: PostVisibility) => Promise<void>;
}

/** What the author posted. */
export function PostHead({ post, account, setVisibility }: PostHeadProps) {
  const router = useRouter();
  // matchFacts takes a list and answers with a lookup by post, so the one post is passed in both
  // times. Posts that are no result have no id to load by and keep NO_FACTS.
  const facts = useLoad(
    post.kind === "result" ? post.id : null,
    async () => (await matchFacts([post], account))(post),
    "once",
  ).data;
  const { duell, finish } = facts ?? NO_FACTS;
  // Without a duel the coup counts as false. The reason found here is used twice: it makes the
  // headline, and it suppresses the finish badge when the headline already says the same.
  const grund = feedGrundFuerKarte(post, duell?.coup ?? false, finish);
  const isOwn = post.authorId === account;
  // Taken out as a constant so that the check for a missing match still holds for the type inside
  // the onPress closure further down.
  const { matchId } = post;
  const age = useAge(post.createdAt);
  // The tile leads to the match only for the author and only when the post has a match id;
  // otherwise it gets no handler. The visibility button is left out on results, whose authors hide
  // the card in the overview instead.
  return (
    <View className="gap-4">
      {grund ? <Schlagzeile post={post} grund={grund} duell={duell} /> : null}
      <View className="flex-row flex-wrap items-center justify-between gap-x-3 gap-y-1">
        <Person
          name={post.authorName}
          avatarUrl={post.authorAvatarUrl}
          caption={dotted(post.eventName, age)}
        />
        {finish && !bandSagtDasAbzeichen(grund) ? <FinishBadge finish={finish} /> : null}
        {isOwn && post.kind !== "result" ? (
          <VisibilityButton visibility={post.visibility} onChange={setVisibility} />
        ) : null}
      </View>
      {post.imageUrl ? <PostPicture uri={post.imageUrl} /> : null}
      {post.caption ? <MentionText text={post.caption} mentions={post.mentions} /> : null}
      <DuellTile
        post={post}
        duell={duell}
        onPress={
          isOwn && matchId
            ? () => router.push({ pathname: "/match/[id]", params: { id: matchId } })
            : undefined
        }
      />
    </View>
  );
}

/**
 * The handler's type is borrowed from PostHeadProps, so the button cannot drift from what the page
 * hands in.
 */
interface VisibilityButtonProps {
  visibility: PostVisibility;
  onChange: PostHeadProps["setVisibility"];
}

/**
 * Shows the present visibility as a label and offers the options of SICHTBARKEIT in a sheet. It
 * holds no choice of its own: the label follows the post, and so also goes back when storing
 * fails.
 */
function VisibilityButton({ visibility, onChange }: VisibilityButtonProps) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  const { icon, label } = visibilityOf(visibility);
  return (
    <>
      <Touchable
        className="min-h-11 flex-row items-center gap-1"
        accessibilityLabel={`${t("feed.visibilityTitle")} ${t(label)}`}
        onPress={() => setOpen(true)}
      >
        <Fact icon={icon}>{t(label)}</Fact>
        <Icon name="chevron-down" size={16} />
      </Touchable>
      <Sheet
        open={isOpen}
        onClose={() => setOpen(false)}
        title={t("feed.visibilityTitle")}
        actions={SICHTBARKEIT.map((option) => ({
          icon: option.icon,
          label: t(option.label),
          // The promise is dropped because nothing here waits for it. Picking the value that is
          // already set does no harm, as setVisibility returns at once for it.
          onPress: () => void onChange(option.value),
        }))}
      />
    </>
  );
}
