/*
 * Holds the draft of a post and sends it, as a result card when a match is chosen and as a plain
 * post otherwise. The match comes from the link or from the list, while caption, mentions, photo,
 * court, tags and visibility are kept in this component's state. On submit the photo is uploaded
 * first, because the post carries its path. After success the user is taken to a fresh feed, or,
 * having left already, stays put while the new post is announced.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useRef, useState } from "react";
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { PhotoCard } from "@/matches/file/overview/photo-card";
import type { MyMatch } from "@/matches/history/my-match";
import { newId } from "@/platform/ids";
import { networkOnline } from "@/platform/network";
import type { PhotoSource } from "@/platform/photos";
import { usePrefs } from "@/session/use-prefs";
import { nimmVerlorenesFoto } from "@/store/match-photos";
import { sideName } from "@/store/side-names";
import { askForPhoto } from "@/ui/ask-for-photo";
import { FormField } from "@/ui/kit/form-field";
import { Segment } from "@/ui/kit/segment";
import { ScoreTile } from "@/ui/score/score-tile";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { FormFooter } from "@/ui/view-kit/form";
import { InfoNote } from "@/ui/view-kit/info-note";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { MentionInput } from "../mentions/mention-input";
import type { Mention } from "../mentions/mentions";
import { useMentionCandidates } from "../mentions/use-mention-candidates";
import { tellNewPost } from "../posts/changes";
import type { Court } from "../posts/courts";
import { createPost } from "../posts/posts";
import { posteErgebniskarte } from "../posts/result-card";
import type { PostContent, PostVisibility } from "../posts/types";
import { useAccountRequired } from "../use-account-required";
import { usePhotoUpload } from "../use-photo-upload";
import { CourtField } from "./court-field";
import { FriendTags } from "./friend-tags";
import { MatchChoice } from "./match-choice";
import { useMatchToPost } from "./use-match-to-post";

const FEED = "/feed";
const LONGEST_CAPTION = 2000;

// What is written below must not move away once the matches are there.
const SCORE_HEIGHT = 164;
/**
 * Placeholder height for the list of matches; the other height stands in for the single score tile
 * when the link has a matchId. After the first moment the form appears below the placeholder, so a
 * wrong height would make it jump.
 */
const CHOICE_HEIGHT = 393;

/** Writes a post: one of the user's matches as a result card, or words and a picture alone. */
export function Compose() {
  const t = useT();
  const router = useRouter();
  const hasAccount = useAccountRequired();
  // Photo and post share one runner, and busy carries the name of what is running. That is how the
  // post button spins for "post" but not for "photo".
  const { busy, run } = useOneAction();
  const friends = useMentionCandidates();
  const link = useLocalSearchParams<{ matchId?: string; key?: string }>();
  // The three waiting flags do different things: isAwaited hides the form, isOpen keeps the
  // placeholder above it, and isLinkOpen blocks posting. With a slow matchId link the placeholder
  // stands alone for 500 ms, then the form joins it, and the button stays disabled until the match
  // is read.
  const { isOpen, isLinkOpen, isAwaited, recorded, offered, posted, match, choose } = useMatchToPost(link);
  const [caption, setCaption] = useState("");
  const [mentions, setMentions] = useState<Mention[]>([]);
  // The system may have ended the app to make room for its camera.
  const [photo, setPhoto] = useState(nimmVerlorenesFoto);
  const [court, setCourt] = useState<Court | null>(null);
  const [tagged, setTagged] = useState<string[]>([]);
  const [visibility, setVisibility] = useVisibility();
  const upload = usePhotoUpload();
  const isStillHere = useStillHere();
  // Filled on the first submit and then kept, so a retry sends the same id. Nothing on the screen
  // depends on it, hence a ref and not state.
  const postId = useRef("");

  const addPhoto = (source: PhotoSource) =>
    run("photo", async () => {
      // Coming back without a picture leaves the one attached earlier in place.
      const picture = await askForPhoto(source, t);
      if (picture) setPhoto(picture);
    });
  // With nothing to dismiss, the feed takes the place of this screen. Otherwise the stack is
  // cleared first and the feed pushed second; the other way round, the new feed would be dismissed
  // as well.
  const leave = () => {
    if (!router.canDismiss()) return router.replace(FEED);
    // A feed that is open already would not have the new post.
    router.dismissAll();
    router.push(FEED);
  };
  const submit = async () => {
    // Asked before anything is uploaded, so that without an account no picture is sent for a post
    // that cannot follow.
    if (!hasAccount()) return;
    // The callback returns nothing on success, so whether the post went out is read from the
    // result of run.
    const isPosted = await run("post", async () => {
      // Without a photo this stays null and no upload is made. A failing upload ends the callback
      // before a post is created, so no post goes out lacking its picture.
      const imagePath = photo && (await upload(photo));
      const said = { caption, mentions, imagePath, courtId: court?.id ?? null, visibility };
      // A post that is sent again because no answer came may have arrived.
      postId.current ||= newId();
      // The id is handed on for a post without a match; publish passes a result card along without
      // it.
      if (await publish(match, { ...said, tagProfileIds: tagged }, postId.current)) return;
      // The network is asked about after a failed attempt, to choose between the two errors.
      // Throwing is what keeps run from counting the attempt as done.
      throw new Error((await networkOnline()) ? "not posted" : "offline");
    });
    if (!isPosted) return;
    // Sending can take a while. Whoever has gone to another screen by then must not be pulled to
    // the feed.
    if (isStillHere()) leave();
    else tellNewPost();
  };

  return (
    <DetailScreen
      schliessen
      keyboard
      title={t("compose.title")}
      fallback={FEED}
      footer={
        <FormFooter>
          <PrimaryButtonVA
            label={t("compose.post")}
            loading={busy === "post"}
            disabled={isLinkOpen || (!match && !photo && !caption.trim())}
            onPress={() => void submit()}
          />
        </FormFooter>
      }
    >
      {isOpen || isAwaited ? (
        <Skelett>
          <SkelettKarte hoehe={link.matchId ? SCORE_HEIGHT : CHOICE_HEIGHT} />
        </Skelett>
      ) : null}
      {isAwaited ? null : (
        <>
          {recorded ? (
            <ScoreTile
              nameA={sideName(recorded, "P1")}
              nameB={sideName(recorded, "P2")}
              scoreSummary={recorded.score_summary ?? ""}
              wonA={recorded.winner_side && recorded.winner_side === "A"}
            />
          ) : null}
          {offered.length > 0 ? (
            <MatchChoice matches={offered} posted={posted} chosen={match} onChoose={choose} />
          ) : null}
          {match ? <InfoNote text={t("compose.alsKarte")} /> : null}
          <MentionInput
            value={caption}
            onChangeText={setCaption}
            mentions={mentions}
            onChangeMentions={setMentions}
            candidates={friends}
            placeholder={t("compose.captionPlaceholder")}
            maxLength={LONGEST_CAPTION}
          />
          <PhotoCard
            photo={photo}
            onAttach={(source) => void addPhoto(source)}
            onRemove={() => setPhoto(null)}
          />
          <CourtField court={court} onChoose={setCourt} />
          <FriendTags friends={friends} tagged={tagged} onChange={setTagged} />
          <FormField label={t("compose.visibility")}>
            <Segment
              options={[
                { value: "private", label: t("result.visPrivate") },
                { value: "friends", label: t("result.visFriends") },
                { value: "public", label: t("compose.visPublic") },
              ]}
              value={visibility}
              onChange={setVisibility}
            />
          </FormField>
        </>
      )}
    </DetailScreen>
  );
}

/** False when the match could not be made a card. */
const publish = async (match: MyMatch | null, content: PostContent, id: string): Promise<boolean> =>
  (await (match ? posteErgebniskarte(match, content) : createPost(content, id))) !== null;

/** Begins with what the user set for all posts. */
function useVisibility() {
  // Just "private" is taken over as it is. Any other setting, "public" included, begins as
  // "friends", so a public post needs a choice made on this screen.
  const { defaultVisibility } = usePrefs().prefs;
  // Undefined until the user picks something, so a change of the preference still shows through up
  // to then.
  const [chosen, choose] = useState<PostVisibility>();
  return [chosen ?? (defaultVisibility === "private" ? "private" : "friends"), choose] as const;
}
