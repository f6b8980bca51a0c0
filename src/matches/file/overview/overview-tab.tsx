/*
 * Puts together the cards around one match: backup, tournaments, forecast, publishing, occasion,
 * photo and invitations. What is shown comes from the match and the view, and changes made here go
 * back through the file object. Apart from the backup, whose state returns through the view, that
 * work is wrapped in report, so a failure is told in one place. The tab holds no state of its own,
 * while some cards load their data themselves and stay empty if they find none.
 */
import { useRouter } from "expo-router";
import { dotted } from "@/common/dotted";
import type { OetvMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { tell } from "@/platform/dialogs";
import type { PhotoSource } from "@/platform/photos";
import { featureAktiv } from "@/session/prefs";
import { useAuth } from "@/session/use-auth";
import { playedDay } from "@/store/local-matches";
import { pickPhoto } from "@/store/match-photos";
import { isItnMatch } from "@/store/rating-systems";
import { namenDerSeite } from "@/store/side-names";
import { snapshotOf } from "@/store/stats-snapshot";
import type { MatchRow } from "@/store/types";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { ItnPrognose } from "../../itn-forecast/itn-forecast-card";
import { rundeText } from "../../round-labels";
import { ZeilenGruppe } from "../frame/row-group";
import type { MatchFile, MatchFileView, OwnTournament } from "../match-file";
import type { LocalRecordEvaluation } from "../resolve";
import { MatchBackupCard } from "./match-backup-card";
import { OccasionField } from "./occasion-field";
import { OfficialMatchNote } from "./official-match-note";
import { PhotoCard } from "./photo-card";
import { PublishToDraw } from "./publish-to-draw";

export interface OverviewTabProps {
  file: MatchFile;
  view: MatchFileView;
  match: MatchRow;
  /**
   * Decides about publishing: pointsFollow holds the offer back, and without counted points the
   * recording is offered without statistics.
   */
  record: LocalRecordEvaluation;
  /**
   * While this is set, the ITN forecast and the note about an official result are left out.
   */
  verband: OetvMatchRow | null;
  /** Tells when the work fails; true when it did not. */
  report: (work: Promise<void>) => Promise<boolean>;
}

/** What belongs to a match beside its points. */
export function OverviewTab({ file, view, match, record, verband, report }: OverviewTabProps) {
  const t = useT();
  const router = useRouter();
  const { session } = useAuth();
  // The sides keep their order A, B whichever one the user is on. The snapshot for publishing is
  // taken with "A" as well.
  const [sideA, sideB] = [namenDerSeite(match, "A"), namenDerSeite(match, "B")];
  // Only both together make a tie to a draw match. If one is missing, the tie is null and the draw
  // match is searched by the players' names.
  const { oetv_tournament_id: tournamentId, oetv_match_key: matchKey } = match;

  // Picks a photo first and stores it only if the status is "ok". A denied permission gets a
  // dialog. A picker that throws becomes null and ends without a message, as does any other
  // status.
  const attach = async (source: PhotoSource) => {
    const picked = await pickPhoto(source).catch(() => null);
    if (picked?.status === "ok") await report(file.setPhoto(picked.uri));
    if (picked?.status !== "denied") return;
    await tell(t("compose.photoDeniedTitle"), t("compose.photoDeniedBody"), t("common.close"));
  };

  // OccasionField gets the promise of report back and needs its answer: on false it keeps the
  // typed text on screen instead of returning to the stored value.
  return (
    <>
      <MatchBackupCard
        match={match}
        isGuest={!session}
        finalizing={view.backup === "running"}
        failed={view.backup === "failed"}
        onRetry={() => void file.backUp()}
      />
      <Tournaments match={match} tournament={view.tournament} />
      {!verband && isItnMatch(match) ? (
        <ItnPrognose match={match} editable onPatch={(patch) => void report(file.patch(patch))} />
      ) : null}
      {match.status === "finished" && !record.pointsFollow ? (
        <PublishToDraw
          sideA={sideA}
          sideB={sideB}
          playedOn={playedDay(match)}
          tie={tournamentId && matchKey ? { tournamentId, matchKey } : null}
          match={match}
          stats={record.punkte > 0 ? snapshotOf(record.stats, match, "A", record.matchTb) : null}
        />
      ) : null}
      {match.tracker_side && !verband ? <OfficialMatchNote match={match} /> : null}
      <OccasionField
        value={match.tournament ?? ""}
        onStore={(tournament) => report(file.patch({ tournament }))}
      />
      <PhotoCard
        photo={view.photo}
        onAttach={(source) => void attach(source)}
        onRemove={() => void report(file.setPhoto(null))}
      />
      {match.players
        .filter((player) => player.is_guest)
        .map(({ player_id: playerId, display_name: name }) => (
          <SecondaryButton
            key={playerId}
            className="w-full"
            icon="account-plus-outline"
            label={t("result.invite", { name })}
            onPress={() =>
              router.push({ pathname: "/invite/[playerId]", params: { playerId, matchId: match.id } })
            }
          />
        ))}
    </>
  );
}

/**
 * A match can belong to an ÖTV tournament and to one of the user's own at once, so there are up to
 * two rows. An entry whose condition fails is passed on as false.
 */
function Tournaments({ match, tournament }: { match: MatchRow; tournament: OwnTournament | null }) {
  const t = useT();
  const router = useRouter();
  const { oetv_tournament_id: oetvId, tournament_id: ownId, tournament_round, rating_system } = match;
  // The tournament's rating system goes before the one in the match, which serves as long as no
  // tournament is there. Without a round this stays empty.
  const round =
    tournament_round && rundeText(tournament_round, tournament?.ratingSystem ?? rating_system ?? null, t);
  // With a name, the row shows the name and the round as its caption. Without one the round moves
  // up to the label and the caption is null, so that it does not appear twice.
  const name = tournament?.name;
  return (
    <ZeilenGruppe
      eintraege={[
        !!oetvId && {
          key: "turnier-oetv",
          icon: "trophy-outline",
          label: t("va.matchakte.ueberblick.zumTurnier"),
          caption: dotted(match.oetv_tournament_name, match.oetv_competition, match.oetv_round),
          onPress: () => router.push({ pathname: "/oetv/[id]", params: { id: oetvId } }),
        },
        !!ownId &&
          featureAktiv("eigeneTurniere") && {
            key: "turnier",
            icon: "trophy-outline",
            label: name || round || t("matchDetail.tournamentLinked"),
            caption: name ? round : null,
            // Uses the id from the match, so the row leads to the tournament even when its name is
            // not known.
            onPress: () => router.push({ pathname: "/tournament/[id]", params: { id: ownId } }),
          },
      ]}
    />
  );
}
