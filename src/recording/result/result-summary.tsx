/*
 * Lays out a finished match from top to bottom: headline, players, backup, figures, photo and the
 * next steps. The data comes in through the props; backups and photo changes go to the match file,
 * whose view returns here as new props. The parts below the top component each render one section
 * and take just the match and, where needed, its evaluation.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtDuration } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { correctMatch } from "@/matches/file/correct-match";
import { useAkteTexte } from "@/matches/file/frame/use-akte-texte";
import { headOfFile } from "@/matches/file/head";
import type { MatchFile, MatchFileView } from "@/matches/file/match-file";
import { MatchBackupCard } from "@/matches/file/overview/match-backup-card";
import { PhotoCard } from "@/matches/file/overview/photo-card";
import type { LocalRecordEvaluation } from "@/matches/file/resolve";
import { quelleDerAkte, REITER_PARAM, weltDerAkte } from "@/matches/file/status";
import type { PhotoSource } from "@/platform/photos";
import { useAuth } from "@/session/use-auth";
import { playedDay } from "@/store/local-matches";
import { sideToPlayer } from "@/store/match-config";
import { matchSystemLabel } from "@/store/rating-systems";
import { sideName } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { askForPhoto } from "@/ui/ask-for-photo";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { Chip } from "@/ui/kit/chip";
import { PartieKopf } from "@/ui/match-header/match-header";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { matchDuration } from "./match-duration";
import { ResultFigures } from "./result-figures";

/**
 * view, match and record have to come from the same file. The caller has already made sure that
 * match and record are there, so nothing below checks them for null.
 */
export interface ResultSummaryProps {
  file: MatchFile;
  view: MatchFileView;
  match: MatchRow;
  record: LocalRecordEvaluation;
}

export function ResultSummary({ file, view, match, record }: ResultSummaryProps) {
  const t = useT();
  const { session } = useAuth();
  const { run } = useOneAction();
  // Attaching and removing run under the same key, "photo". Choosing is part of the action, so it
  // lasts from the question for a picture until the picture is stored.
  const changePhoto = (choose: () => Promise<string | null>) =>
    run("photo", async () => {
      // Null means that no picture came back, and the present photo then stays. Removing takes its
      // own way, with setPhoto(null), and never passes through here.
      const picture = await choose();
      if (picture) await file.setPhoto(picture);
    });
  return (
    <>
      <Headline match={match} />
      <Players match={match} record={record} />
      <MatchBackupCard
        match={match}
        isGuest={!session}
        finalizing={view.backup === "running"}
        failed={view.backup === "failed"}
        onRetry={() => void file.backUp()}
      />
      {match.advanced_stats && !record.pointsFollow ? (
        <ResultFigures match={match} stats={record.stats} />
      ) : null}
      <PhotoCard
        photo={view.photo}
        onAttach={(source: PhotoSource) => void changePhoto(() => askForPhoto(source, t))}
        onRemove={() => void run("photo", () => file.setPhoto(null))}
      />
      <NextSteps match={match} hasLog={record.nachgespielterStand !== null} />
    </>
  );
}

/**
 * Names the winner, or says why there is none: a match that is live again reads as running, and
 * one without a winner in any other status as a draw.
 */
function Headline({ match }: { match: MatchRow }) {
  const t = useT();
  // The row stores the winner as a side, A or B, while sideName wants a player slot, hence
  // sideToPlayer further down.
  const { winner_side: winner, location_name: place } = match;
  // A match without a system label is called a fun match. matchDuration gives 0 where there is no
  // finish time, so fmtDuration gets a number in every case.
  const facts = [
    t("result.title"),
    matchSystemLabel(match) ?? t("setup.fun"),
    fmtDuration(matchDuration(match)),
    place,
  ];
  // Another device may have taken it up again.
  const withoutWinner = match.status === "live" ? "va.gemeinsam.aufzeichnungLaeuft" : "result.draw";
  // The row of chips is left out as a whole if neither applies, because an empty one would still
  // take up a gap. Both chips can stand side by side, and a retired match still shows its winner
  // above them.
  return (
    <View className="gap-2">
      <GTxt variant="label">{dotted(...facts)}</GTxt>
      <View>
        <GTxt variant="headline" accessibilityRole="header" aria-level={1}>
          {winner ? sideName(match, sideToPlayer(winner)) : t(withoutWinner)}
        </GTxt>
        {winner ? <GTxt variant="caption">{t("result.winnerLabel")}</GTxt> : null}
      </View>
      {match.status === "retired" || match.whistle_mode ? (
        <View className="flex-row gap-2">
          {match.status === "retired" ? <Chip label={t("result.retired")} /> : null}
          {match.whistle_mode ? <Chip icon="timer-outline" label={t("result.timedMatch")} /> : null}
        </View>
      ) : null}
    </View>
  );
}

/**
 * Shows the pairing in the same header as the match file, always seen from side A, with a line on
 * where the result comes from. The forecast pill and the sentence below it depend on the same
 * value and so appear together.
 */
function Players({ match, record }: Pick<ResultSummaryProps, "match" | "record">) {
  const t = useT();
  const texts = useAkteTexte();
  const head = headOfFile(match, "A");
  const { zustand, status, prognose } = head;
  // A match without a tracker side counts as recorded for others. Points count as the user's own
  // if they are still to follow or if a replayed score exists; one of the two is enough. No
  // federation source is passed from here.
  const quelle = quelleDerAkte({
    fuerAndere: !match.tracker_side,
    verband: null,
    eigenePunkte: record.pointsFollow || record.nachgespielterStand !== null,
  });
  return (
    <View className="gap-2">
      <PartieKopf
        {...head}
        welt={weltDerAkte(match) ?? "itn"}
        zustand={zustand.zustand}
        kopf={texts.kopfZeile(playedDay(match), [
          zustand.wortImKopf ? texts.statusWort(status) : null,
          match.oetv_tournament_name ?? match.tournament,
        ])}
        ort={match.location_name}
        fun={match.match_kind === "fun"}
        quelle={texts.quelle(quelle)}
        quellePill={prognose ? t("va.gemeinsam.partie.prognose") : null}
      />
      {prognose ? <GTxt variant="vaMeta">{t("va.matchakte.prognose")}</GTxt> : null}
    </View>
  );
}

/**
 * Offers what can be done with the match from here. Screens that lead back to the result are
 * pushed, such as sharing, posting and inviting; the statistics and the way home replace it, so
 * going back from them does not end up here again.
 */
function NextSteps({ match, hasLog }: { match: MatchRow; hasLog: boolean }) {
  const t = useT();
  const router = useRouter();
  // Posting needs a session. Without one that button is gone and sharing takes over the primary
  // look, so that one button stands out either way.
  const { session } = useAuth();
  // Correcting is locked while an action of this hook is running, so a second tap cannot start it
  // twice. The row exists just for a match with a replayed score, which is what hasLog stands for.
  const { busy, run } = useOneAction();
  const { id } = match;
  return (
    <View className="gap-3">
      {session ? (
        <Button
          icon="send-outline"
          label={t("result.posten")}
          onPress={() => router.push({ pathname: "/compose", params: { matchId: id } })}
        />
      ) : null}
      <Button
        variant={session ? "dark" : "primary"}
        icon="image-outline"
        label={t("result.share")}
        onPress={() => router.push({ pathname: "/share/[id]", params: { id } })}
      />
      <ListCard>
        {match.players
          .filter(({ is_guest }) => is_guest)
          .map(({ player_id: playerId, display_name: name }) => (
            <ActionRow
              key={playerId}
              icon="account-plus-outline"
              label={t("result.invite", { name })}
              onPress={() =>
                router.push({ pathname: "/invite/[playerId]", params: { playerId, matchId: id } })
              }
            />
          ))}
        <ActionRow
          icon="chart-bar"
          label={t("result.analyze")}
          onPress={() =>
            router.replace({ pathname: "/match/[id]", params: { id, reiter: REITER_PARAM.stats } })
          }
        />
        {hasLog ? (
          <ActionRow
            icon="undo-variant"
            label={t("result.correct")}
            disabled={busy !== null}
            onPress={() => void run("correct", () => correctMatch(id, { t, router }))}
          />
        ) : null}
      </ListCard>
      <Button variant="ghost" label={t("common.done")} onPress={() => router.replace("/(tabs)")} />
    </View>
  );
}
