/*
 * The screen on which a player writes, changes or deletes their own note and photo on a match
 * card. Enrich loads the post and shows loading or error states until it is there, then hands over
 * to NoteEditor, which keeps the draft in local state. Nothing is stored until save uploads a new
 * photo if needed and writes the contribution. After a successful save or delete, leave goes back
 * and refreshes the card for other screens.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { photoUrl } from "@/backend/pictures";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { PhotoCard } from "@/matches/file/overview/photo-card";
import { confirm } from "@/platform/dialogs";
import type { PhotoSource } from "@/platform/photos";
import { useAuth } from "@/session/use-auth";
import { nimmVerlorenesFoto } from "@/store/match-photos";
import { askForPhoto } from "@/ui/ask-for-photo";
import { Button } from "@/ui/kit/button";
import { LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { FormFooter } from "@/ui/view-kit/form";
import { InfoNote } from "@/ui/view-kit/info-note";
import { backOr } from "@/ui/view-kit/navigation";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { DuellTile } from "../duel/duel-tile";
import { loadDuels } from "../duel/duels";
import { MentionInput } from "../mentions/mention-input";
import { useMentionCandidates } from "../mentions/use-mention-candidates";
import { changePost } from "../posts/changes";
import { deleteContribution, saveContribution } from "../posts/contributions";
import { getPost } from "../posts/feed";
import type { FeedPost } from "../posts/types";
import { usePhotoUpload } from "../use-photo-upload";

const FEED = "/feed";
const LONGEST_NOTE = 1000;

/** Lets somebody who played on a card's side put their own note below it. */
export function Enrich() {
  const t = useT();
  const { id = "" } = useLocalSearchParams<{ id?: string }>();
  const account = useAuth().session?.user.id ?? null;
  const { data, loading, failed, reload } = useLoad(id, () => getPost(id), "once");
  // The key remounts the editor when the account or post changes. Its state takes initial values
  // only on mounting, so without the key a draft could carry over to another card or user.
  if (data) return <NoteEditor key={`${account} ${id}`} post={data} account={account} />;
  // Reached only without a post. A failed load shows the default error text; a load that ended
  // with no post says that the card is gone.
  return (
    <DetailScreen schliessen title={t("enrich.title")} fallback={FEED} scroll={false}>
      {loading ? (
        <LoadingState label={t("common.loading")} />
      ) : (
        <LoadError body={failed ? undefined : t("enrich.gone")} onRetry={reload} />
      )}
    </DetailScreen>
  );
}

interface Photo {
  uri: string;
  /** Where it is stored; a new one is not yet. */
  path: string | null;
}

/**
 * A null or empty uri means that no picture was chosen.
 */
const newPhoto = (uri: string | null): Photo | null => (uri ? { uri, path: null } : null);

function storedPhoto(path: string | null | undefined): Photo | null {
  const uri = photoUrl(path);
  return uri && path ? { uri, path } : null;
}

/** Other screens may show the card too. They can wait for it. */
async function refreshCard(id: string): Promise<void> {
  // A failed read ends quietly here, as the note is already saved or deleted and the old card
  // simply stays.
  const post = await getPost(id).catch(() => null);
  // Takes over the fresh post but keeps the lastComments the card already holds.
  if (post) changePost(id, ({ lastComments }) => ({ ...post, lastComments }));
}

function NoteEditor({ post, account }: { post: FeedPost; account: string | null }) {
  const t = useT();
  const router = useRouter();
  const friends = useMentionCandidates();
  const { busy, run } = useOneAction();
  // Undefined when this account has no note yet. The fields then start empty and the delete button
  // is not shown.
  const note = post.contributions.find(({ authorId }) => authorId === account);
  const [text, setText] = useState(note?.body ?? "");
  const [mentions, setMentions] = useState(note?.mentions ?? []);
  // The system may have ended the app to make room for its camera.
  const [photo, setPhoto] = useState(() => newPhoto(nimmVerlorenesFoto()) ?? storedPhoto(note?.imagePath));
  // loadDuels turns failed reads into an empty map, so the tile needs no error state. Until it
  // answers, the tile works from the post alone.
  const duels = useLoad(post.id, () => loadDuels([post], account), "once").data;
  // Spaces alone don't count as a note, but a photo without text can be saved.
  const isEmpty = !photo && !text.trim();
  const upload = usePhotoUpload();
  const isStillHere = useStillHere();

  // The picture goes into the draft only. If askForPhoto gives none, the photo chosen before
  // stays.
  const addPhoto = (source: PhotoSource) =>
    run("photo", async () => {
      const picture = newPhoto(await askForPhoto(source, t));
      if (picture) setPhoto(picture);
    });
  const leave = () => {
    // Saving takes time and the user may have left already; going back then would close some other
    // screen. The refresh below runs in either case.
    if (isStillHere()) backOr(router, FEED);
    void refreshCard(post.id);
  };
  const save = async () => {
    const isSaved = await run("save", async () => {
      // A stored photo keeps its path and is not uploaded again, a new one is uploaded first, and
      // a removed one gives null. The upload has to finish before the contribution is written,
      // because that needs the path; if it throws, nothing is written.
      const path = photo && (photo.path ?? (await upload(photo.uri)));
      await saveContribution(post.id, text, path, mentions);
    });
    if (isSaved) leave();
  };
  const remove = async () => {
    // The question is asked outside run, so the delete button shows its loading state only after
    // the user has agreed.
    const agreed = await confirm({
      title: t("enrich.deleteTitle"),
      message: t("enrich.deleteBody"),
      yes: t("common.delete"),
      no: t("common.cancel"),
      destructive: true,
    });
    // The screen is left only if the user agreed and run reports success; otherwise the draft
    // stays as it was.
    if (agreed && (await run("delete", () => deleteContribution(post.id)))) leave();
  };
  return (
    <DetailScreen
      schliessen
      keyboard
      title={t("enrich.title")}
      fallback={FEED}
      footer={
        <FormFooter hint={isEmpty ? t("enrich.empty") : null}>
          <PrimaryButtonVA
            label={t("enrich.save")}
            loading={busy === "save"}
            disabled={isEmpty}
            onPress={() => void save()}
          />
        </FormFooter>
      }
    >
      <DuellTile namesOnly post={post} duell={duels?.get(post.id)} />
      <InfoNote text={t("enrich.hint")} />
      <MentionInput
        value={text}
        onChangeText={setText}
        mentions={mentions}
        onChangeMentions={setMentions}
        candidates={friends}
        placeholder={t("enrich.placeholder")}
        maxLength={LONGEST_NOTE}
      />
      <PhotoCard
        photo={photo?.uri ?? null}
        onAttach={(source) => void addPhoto(source)}
        onRemove={() => setPhoto(null)}
      />
      {note ? (
        <Button
          variant="danger"
          size="sm"
          className="self-center"
          label={t("enrich.delete")}
          loading={busy === "delete"}
          onPress={() => void remove()}
        />
      ) : null}
    </DetailScreen>
  );
}
