/*
 * Prepares recordings for display: aufzeichnungen picks and orders the matches, loadDetails reads
 * what else the cards need from the store, and recordingCard joins a match with those details into
 * the model of its card. The details may be null; a card then has no footer and takes the
 * tournament's name from the match.
 */
import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { teileAufzeichnungen } from "@/draw-matches/match-origins";
import type { Translate } from "@/i18n/translate";
import { hatEvents } from "@/store/events";
import { gespieltAm, isFinished } from "@/store/local-matches";
import { listMatches } from "@/store/matches";
import type { Tournament } from "@/store/tournament";
import { listTournaments } from "@/store/tournaments";
import type { MatchRow } from "@/store/types";
import type { MatchCardModel } from "../card/card-model";
import { ausEigenerPartie } from "../card/recording-card";
import { joined } from "../card/result-texts";
import { rundeText } from "../round-labels";

/** Whose matches: all, those that the user played, or those that the user kept the score of. */
export type RecordingFilter = "alle" | "ich" | "andere";

function applyFilter(matches: readonly MatchRow[], filter: RecordingFilter): readonly MatchRow[] {
  if (filter === "alle") return matches;
  const { eigene, fuerAndere } = teileAufzeichnungen(matches);
  return filter === "ich" ? eigene : fuerAndere;
}

/** The finished matches of one kind in which somebody has the searched name, newest first. */
export function aufzeichnungen(
  matches: readonly MatchRow[],
  filter: RecordingFilter,
  suche: string,
): MatchRow[] {
  // A search that folds to nothing fits every match. Both sides are folded, so "muller " finds
  // "Jürgen Müller".
  const name = foldName(suche);
  const hasName = ({ players }: MatchRow) =>
    !name || players.some(({ display_name }) => foldName(display_name).includes(name));
  // `filter` makes a new array, so the sort does not reorder the caller's matches. Comparing b
  // with a puts the newest first.
  return applyFilter(matches, filter)
    .filter((match) => isFinished(match) && hasName(match))
    .sort((a, b) => compareText(gespieltAm(b), gespieltAm(a)));
}

/** What the cards tell that the matches themselves do not say. */
export interface RecordingDetails {
  /**
   * Ids of the matches that have events; only their cards get the footer about statistics.
   */
  withPoints: ReadonlySet<string>;
  turniere: ReadonlyMap<string, Tournament>;
}

/** Asked once for the whole list: no card changes its height while somebody scrolls. */
export async function loadDetails(): Promise<RecordingDetails> {
  const ids = (await listMatches()).map(({ id }) => id);
  // Each read falls back to an empty result on its own, so a failure costs the cards only that
  // part. If listMatches above fails, the whole promise rejects.
  const [withPoints, tournaments] = await Promise.all([
    hatEvents(ids).catch(() => new Set<string>()),
    listTournaments().catch(() => []),
  ]);
  return { withPoints, turniere: new Map(tournaments.map((tournament) => [tournament.id, tournament])) };
}

/**
 * The linked tournament's name goes before those stored on the match, and the event's rating
 * system before the match's. The system matters for the round "CONS", which has a different name
 * under `glta`. With neither name nor round a general text stands in.
 */
function ownTournamentText(match: MatchRow, tournament: Tournament | undefined, t: Translate): string {
  const event = tournament?.events.find(({ id }) => id === match.tournament_event_id);
  const system = event?.rating_system ?? match.rating_system ?? null;
  const round = match.tournament_round && rundeText(match.tournament_round, system, t);
  const name = tournament?.name ?? match.oetv_tournament_name ?? match.tournament;
  return joined(name, round) ?? t("matchDetail.tournamentLinked");
}

export function recordingCard(
  match: MatchRow,
  details: RecordingDetails | null,
  t: Translate,
): MatchCardModel {
  const { id, tournament_id: tournamentId } = match;
  const isRecorded = details?.withPoints.has(id);
  // Without a `tournament_id` no `turnier` is passed at all, which leaves that line to
  // ausEigenerPartie.
  return ausEigenerPartie(match, {
    ...(tournamentId && { turnier: ownTournamentText(match, details?.turniere.get(tournamentId), t) }),
    fuss: isRecorded ? joined(t("myResults.tracked"), t("matchDetail.statistics")) : null,
    warnung: match.synced ? null : t("history.unsynced"),
  });
}
