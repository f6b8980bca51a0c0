import { compareText } from "@/common/compare-text";
import type { MeetingId, PlayerNr, TeamId } from "../../league/rows";
import { type LineupRow, type LineupStatus, naechsterStatus } from "./lineup-rules";
import { aufstellung, aufstellungSetzen, type LineupPlace } from "./lineups";

/** Who is in and who is a reserve; everybody else is out. */
export type Statuses = ReadonlyMap<PlayerNr, LineupStatus>;

export const statusesOf = (places: readonly LineupPlace[]): Statuses =>
  new Map(places.map(({ player_id, rolle }) => [player_id, rolle === "ersatz" ? "ersatz" : "dabei"]));

/** A team's stored lineup of a meeting. */
export interface StoredLineup {
  meetingId: MeetingId;
  teamId: TeamId;
  places: readonly LineupPlace[];
}

/** What a captain has tapped and not saved yet. */
export interface LineupDraft {
  /** The stored lineup that it changes. */
  base: string;
  statuses: Statuses;
}

const keyOf = ({ meetingId, teamId, places }: StoredLineup): string =>
  JSON.stringify([
    meetingId,
    teamId,
    ...places.map(({ player_id, rolle }) => `${player_id} ${rolle}`).sort(compareText),
  ]);

/** The draft, as long as nobody else has stored another lineup meanwhile. */
export const chosenStatuses = (stored: StoredLineup, draft: LineupDraft | null): Statuses =>
  draft?.base === keyOf(stored) ? draft.statuses : statusesOf(stored.places);

export function tapPlayer(stored: StoredLineup, draft: LineupDraft | null, player: PlayerNr): LineupDraft {
  const statuses = new Map(chosenStatuses(stored, draft));
  const next = naechsterStatus(statuses.get(player) ?? "draussen");
  if (next === "draussen") statuses.delete(player);
  else statuses.set(player, next);
  return { base: keyOf(stored), statuses };
}

/** What was tapped while `saved` was being stored goes on from there. */
export const rebase = (saved: StoredLineup, draft: LineupDraft | null): LineupDraft | null =>
  draft && { ...draft, base: keyOf(saved) };

/** Stores a lineup. Its players keep the doubles boards that are stored by now: the doubles are planned elsewhere. */
export async function saveLineup(
  { meetingId, teamId, places: before }: StoredLineup,
  rows: readonly LineupRow[],
): Promise<StoredLineup> {
  const now = await aufstellung(meetingId).then(
    (stored) => stored.filter(({ team_id }) => team_id === teamId),
    () => before,
  );
  const boards = new Map(now.map(({ player_id, doppel_brett }) => [player_id, doppel_brett]));
  const places = rows.map(({ playerId, rolle, position }) => ({
    player_id: playerId,
    rolle,
    position,
    doppel_brett: boards.get(playerId) ?? null,
  }));
  await aufstellungSetzen(meetingId, teamId, places);
  return { meetingId, teamId, places };
}
