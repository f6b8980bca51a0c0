/*
 * Lets the user put together a picture of a match and share it: background, photo, and either the
 * score or the statistics of a chosen set. Match and photo belong to the parent, which hears of a
 * new photo through onChange; the background is kept in the preferences. Statistics are loaded by
 * a hook of their own, and its shown value decides what the picture holds.
 */
import { useRouter } from "expo-router";
import { useRef, useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { auswertungen } from "@/matches/evaluation/evaluations";
import { satzReiterOptionen, scopedStats, wirksamerScope } from "@/matches/evaluation/set-scope";
import { MatchFile } from "@/matches/file/match-file";
import type { PhotoSource } from "@/platform/photos";
import { useAuth } from "@/session/use-auth";
import { usePrefs } from "@/session/use-prefs";
import type { MatchRow } from "@/store/types";
import { askForPhoto } from "@/ui/ask-for-photo";
import { Button } from "@/ui/kit/button";
import { Segment } from "@/ui/kit/segment";
import { Sheet } from "@/ui/kit/sheet";
import { Txt } from "@/ui/kit/text";
import { HintergrundKarussell } from "@/ui/share-card/background-picker";
import { sharePicture } from "@/ui/share-card/share-picture";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { FormFooter } from "@/ui/view-kit/form";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { SharedPicture } from "./shared-picture";

export interface SharedMatch {
  match: MatchRow;
  /** Where the match's photo can be shown from. */
  photo: string | null;
}

export interface PictureDeskProps extends SharedMatch {
  /**
   * Gets match and photo together, as read back after the photo was stored. The parent has to pass
   * them in again, because the desk keeps no copy.
   */
  onChange: (next: SharedMatch) => void;
}

/** The screen with the picture of a match, and everything that can be chosen about it. */
export function PictureDesk({ match, photo, onChange }: PictureDeskProps) {
  const t = useT();
  const router = useRouter();
  const { session, displayName } = useAuth();
  const { prefs, set } = usePrefs();
  // One hook serves all actions, told apart by key: "share" and "photo" turn their own button to
  // loading, while "remove" shows no such sign.
  const { busy, run } = useOneAction();
  // Points at the picture as it is rendered below, and sharePicture is handed this ref. What is
  // shared therefore follows the background, photo and scope on show.
  const card = useRef<View>(null);
  const [isSheetOpen, setSheetOpen] = useState(false);
  const statistics = useStatistics(match);

  // Stores the picture, or takes the photo away if it is null. The file's state may be read just
  // after setPhoto has ended, since the parent is to get the stored match and not the one from
  // before. Without a match in that state the parent hears nothing.
  const changePhoto = async (picture: string | null) => {
    const file = new MatchFile(match.id);
    await file.setPhoto(picture);
    const stored = file.current();
    if (stored.match) onChange({ match: stored.match, photo: stored.photo });
  };
  const addPhoto = (source: PhotoSource) =>
    run("photo", async () => {
      // No picture means that nothing is stored and the present photo stays.
      const picture = await askForPhoto(source, t);
      if (picture) await changePhoto(picture);
    });

  return (
    <DetailScreen
      schliessen
      title={t("share.title")}
      footer={
        <FormFooter>
          <PrimaryButtonVA
            icon="image-outline"
            label={t("share.asImage")}
            loading={busy === "share"}
            onPress={() => void run("share", () => sharePicture(card, t))}
          />
        </FormFooter>
      }
    >
      <HintergrundKarussell wert={prefs.shareHintergrund} onChange={(id) => set("shareHintergrund", id)} />
      <SharedPicture
        ref={card}
        match={match}
        photo={photo}
        background={prefs.shareHintergrund}
        handle={`@${displayName.replace(/\s+/g, "").toLowerCase()}`}
        statistics={statistics.shown}
      />
      <Segment
        options={[
          { value: false, label: t("share.viewScore") },
          { value: true, label: t("matchDetail.statistics") },
        ]}
        value={statistics.shown !== null}
        onChange={statistics.setShown}
      />
      {statistics.scopes.length > 0 ? (
        <Segment options={statistics.scopes} value={statistics.scope} onChange={statistics.setScope} />
      ) : null}
      <View className="gap-2">
        <View className="flex-row gap-2">
          <Button
            variant="outline"
            size="sm"
            icon="camera-outline"
            label={t(photo ? "share.changePhoto" : "share.addPhoto")}
            loading={busy === "photo"}
            className="min-w-0 flex-1"
            onPress={() => setSheetOpen(true)}
          />
          {photo ? (
            <Button
              variant="outline"
              size="sm"
              icon="close"
              label={t("common.remove")}
              onPress={() => void run("remove", () => changePhoto(null))}
            />
          ) : null}
        </View>
        <Txt variant="caption">{t("share.photoHint")}</Txt>
      </View>
      {session ? (
        <Button
          variant="dark"
          label={t("share.postResult")}
          onPress={() => router.push({ pathname: "/compose", params: { matchId: match.id } })}
        />
      ) : null}
      <Sheet
        open={isSheetOpen}
        onClose={() => setSheetOpen(false)}
        title={t("share.addPhoto")}
        actions={[
          { icon: "camera-outline", label: t("compose.camera"), onPress: () => void addPhoto("camera") },
          { icon: "image-outline", label: t("compose.gallery"), onPress: () => void addPhoto("library") },
        ]}
      />
    </DetailScreen>
  );
}

/** The match's statistics, read only once somebody wants to see them. */
function useStatistics(match: MatchRow) {
  const t = useT();
  // Two flags, because showing and loading end differently: isShown follows the switch, while
  // isWanted stays true once set. Switching back to the score therefore keeps the load's key, and
  // with it the statistics already read.
  const [isShown, setShown] = useState(false);
  const [isWanted, setWanted] = useState(false);
  const [chosen, setScope] = useState("total");
  const {
    data: stats,
    failed,
    reload,
  } = useLoad(
    isWanted ? match.id : null,
    async () => {
      // The evaluation works on a list and answers with a map by match id, so a list of one is
      // passed. A match missing from the map gives null, which leaves the score on show.
      return (await auswertungen([match])).get(match.id)?.stats ?? null;
    },
    "once",
  );

  // Statistics that cannot be reckoned leave the score on show.
  if (!isShown || stats === null || failed) {
    // After a failed load the switch stays on the score, and choosing the statistics again is what
    // starts another attempt. Switching to the score never reloads.
    const show = (next: boolean) => {
      setShown(next);
      setWanted(isWanted || next);
      if (next && failed) void reload();
    };
    // A null in shown also sets the switch above to the score, and the empty scopes hide the
    // choice of sets. The chosen scope is passed on, so it is still there when the statistics
    // appear.
    return { shown: null, setShown: show, scopes: [], scope: chosen, setScope };
  }
  // Statistics that are undefined, unlike null, get past the check above. They give an empty list
  // of sets here and null as figures below, so the picture already changes to its statistics view
  // before there are numbers.
  const perSet = stats?.perSet ?? [];
  const scope = wirksamerScope(perSet, chosen);
  // Cards in the feed name the last set of every format in the same way.
  const finalSet = {
    finalTiebreakSetNo: match.final_set_mode === "match_tiebreak" ? match.best_of : undefined,
  };
  // A best of three with a match tiebreak as its final set passes 3 as the number of that set;
  // with any other final set the number is undefined.
  const scopes = satzReiterOptionen(perSet, finalSet, t);
  // The picture names its scope with the same words as the switch. If no option matches, as with
  // an empty list, it says that the figures are the total.
  const label = scopes.find(({ value }) => value === scope)?.label ?? t("matchDetail.total");
  const shown = { figures: stats ? scopedStats(stats, scope) : null, scope: label };
  return { shown, setShown, scopes, scope, setScope };
}
