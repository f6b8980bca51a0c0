import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { alleSeiten } from "@/backend/pages";
import type { MatchRow } from "@/store/types";
import type { OetvMatchRecordingRow } from "./types";

/** A match of a federation draw, as recordings name it. */
export type DrawAnchor = { tournamentId: string; matchKey: string };

/** What a writer hands over for its recording of a draw match. */
export type RecordingPublication = DrawAnchor & {
  recorderName: string | null;
  scoreSummary: string | null;
  winnerSide: "A" | "B" | null;
  payload: { match: MatchRow; stats?: unknown };
  /** True while the match is being recorded. */
  live: boolean;
};

/** What everybody may see of a recorded match. Whatever else its row holds was typed for the recording user alone. */
const PUBLISHED = [
  "id",
  "status",
  "discipline",
  "winner_side",
  "score_summary",
  "started_at",
  "finished_at",
  "location_name",
  "oetv_tournament_id",
  "oetv_match_key",
  "oetv_tournament_name",
  "oetv_competition",
  "oetv_round",
  "match_kind",
  "best_of",
  "games_per_set",
  "tiebreak_at",
  "tiebreak_points",
  "final_set_mode",
  "match_tiebreak_points",
  "scoring_mode",
  "games_start",
  "nur_tiebreaks",
  "whistle_mode",
  "whistle_countdown_min",
  "advanced_stats",
  "first_server",
  "first_servers",
] as const satisfies readonly (keyof MatchRow)[];

const publishedFields = (match: MatchRow) => ({
  ...Object.fromEntries(PUBLISHED.map((field) => [field, match[field]])),
  players: match.players.map(({ side, display_name, oetv_player_id }) => ({
    side,
    display_name,
    oetv_player_id,
  })),
});

const TOURNAMENTS_PER_REQUEST = 100;

const LIST_COLUMNS =
  "id, tournament_id, match_key, recorded_by, recorder_name, score_summary, winner_side, created_at, updated_at, live";

/** As they are read. Which of them are live, the backend tells: clocks differ from phone to phone. */
const recordings = () => backend.from("oetv_recordings");

const published = () => backend.from("oetv_match_recordings");

/** Writes the account's one recording of a draw match. */
export async function upsertRecording(publication: RecordingPublication): Promise<void> {
  const account = await eigeneKontoId();
  if (!account) throw new Error("nicht angemeldet");
  const row = {
    tournament_id: publication.tournamentId,
    match_key: publication.matchKey,
    recorded_by: account,
    recorder_name: publication.recorderName,
    score_summary: publication.scoreSummary,
    winner_side: publication.winnerSide,
    payload: { ...publication.payload, match: publishedFields(publication.payload.match) },
    live: publication.live,
  };
  const { error } = await published().upsert(row, { onConflict: "tournament_id,match_key,recorded_by" });
  if (error) throw error;
}

/** Writes the recording of a match that has ended. */
export const publishRecording = (publication: Omit<RecordingPublication, "live">): Promise<void> =>
  upsertRecording({ ...publication, live: false });

export async function deleteRecording(id: string): Promise<void> {
  const { error } = await published().delete().eq("id", id);
  if (error) throw error;
}

export async function recordingById(id: string): Promise<OetvMatchRecordingRow | null> {
  const { data, error } = await recordings().select("*").eq("id", id).maybeSingle<OetvMatchRecordingRow>();
  if (error) throw error;
  return data;
}

/** All recordings of a draw match, newest first. Without "voll" their payload holds the match alone. */
export async function recordingsFor(
  tournamentId: string,
  matchKey: string,
  mode: "liste" | "voll" = "liste",
): Promise<OetvMatchRecordingRow[]> {
  const { data, error } = await recordings()
    .select(mode === "voll" ? "*" : `${LIST_COLUMNS}, match:payload->match`)
    .eq("tournament_id", tournamentId)
    .eq("match_key", matchKey)
    .order("created_at", { ascending: false })
    .overrideTypes<(OetvMatchRecordingRow & { match?: unknown })[], { merge: false }>();
  if (error) throw error;
  if (mode === "voll") return data;
  return data.map(({ match, ...row }) => ({ ...row, payload: { match } }));
}

/** How many recordings each draw match of a tournament has. */
export async function recordingCounts(tournamentId: string): Promise<Map<string, number>> {
  const rows = await alleSeiten((from, to) =>
    recordings().select("match_key").eq("tournament_id", tournamentId).order("id").range(from, to),
  );
  const counts = new Map<string, number>();
  for (const { match_key } of rows) counts.set(match_key, (counts.get(match_key) ?? 0) + 1);
  return counts;
}

/** The matches of a tournament that are being recorded now, last change first. */
export async function liveNow(tournamentId: string): Promise<OetvMatchRecordingRow[]> {
  const { data, error } = await recordings()
    .select(LIST_COLUMNS)
    .eq("tournament_id", tournamentId)
    .eq("live", true)
    .order("updated_at", { ascending: false });
  if (error) throw error;
  return data.map((row) => ({ ...row, live: true, payload: null }));
}

/** The payload as an object; old rows may hold a text. */
export const payloadOf = ({ payload }: Pick<OetvMatchRecordingRow, "payload">) =>
  payload !== null && typeof payload === "object" ? (payload as Record<string, unknown>) : null;

export const ankerSchluessel = (tournamentId: string, matchKey: string): string =>
  `${tournamentId}\u001f${matchKey}`;

type RecordedAnchor = Pick<OetvMatchRecordingRow, "tournament_id" | "match_key" | "recorded_by">;

/** The keys of those anchors that have a recording; of one recorder where one is named. */
export function ankerMitAufzeichnung(
  anchors: readonly DrawAnchor[],
  rows: readonly RecordedAnchor[],
  recorder?: string | null,
): Set<string> {
  const counted = recorder ? rows.filter((row) => row.recorded_by === recorder) : rows;
  const recorded = new Set(counted.map((row) => ankerSchluessel(row.tournament_id, row.match_key)));
  const keys = anchors.map((anchor) => ankerSchluessel(anchor.tournamentId, anchor.matchKey));
  return new Set(keys.filter((key) => recorded.has(key)));
}

export async function aufzeichnungenZu(
  anchors: readonly DrawAnchor[],
  recorder?: string | null,
): Promise<Set<string>> {
  const known = anchors.filter((anchor) => anchor.tournamentId && anchor.matchKey);
  const tournamentIds = [...new Set(known.map((anchor) => anchor.tournamentId))];
  const rows: RecordedAnchor[] = [];
  for (let from = 0; from < tournamentIds.length; from += TOURNAMENTS_PER_REQUEST) {
    const block = tournamentIds.slice(from, from + TOURNAMENTS_PER_REQUEST);
    const found = await alleSeiten((first, last) =>
      recordings()
        .select("tournament_id, match_key, recorded_by")
        .filter("tournament_id", "in", inList(block))
        .order("id")
        .range(first, last),
    );
    rows.push(...found);
  }
  return ankerMitAufzeichnung(known, rows, recorder);
}
