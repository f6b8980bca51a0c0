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

/** What a captain has tapped and not saved yet. It lies over the stored lineup, whoever has stored that meanwhile. */
export interface LineupDraft {
  /** The lineup that it changes. */
  of: string;
  changed: Statuses;
}

const nameOf = ({ meetingId, teamId }: StoredLineup): string => JSON.stringify([meetingId, teamId]);

export function chosenStatuses(stored: StoredLineup, draft: LineupDraft | null): Statuses {
  const statuses = new Map(statusesOf(stored.places));
  if (draft?.of !== nameOf(stored)) return statuses;
  for (const [player, status] of draft.changed) {
    if (status === "draussen") statuses.delete(player);
    else statuses.set(player, status);
  }
  return statuses;
}

/** Null once everybody is where they were stored. */
export function tapPlayer(
  stored: StoredLineup,
  draft: LineupDraft | null,
  player: PlayerNr,
): LineupDraft | null {
  const of = nameOf(stored);
  const next = naechsterStatus(chosenStatuses(stored, draft).get(player) ?? "draussen");
  const changed = new Map(draft?.of === of ? draft.changed : []).set(player, next);
  if (next === (statusesOf(stored.places).get(player) ?? "draussen")) changed.delete(player);
  return changed.size > 0 ? { of, changed } : null;
}

const playersIn = (places: readonly LineupPlace[]): string =>
  JSON.stringify(places.map(({ player_id, rolle }) => `${player_id} ${rolle}`).sort(compareText));

/** Whether everybody is stored where these rows have them. */
export const isStored = (rows: readonly LineupRow[], places: readonly LineupPlace[]): boolean => {
  const placeOf = new Map(
    places.map(({ player_id, rolle, position }) => [player_id, `${rolle} ${position}`]),
  );
  return (
    rows.length === places.length &&
    rows.every(({ playerId, rolle, position }) => placeOf.get(playerId) === `${rolle} ${position}`)
  );
};

/**
 * Once all singles have been played, whoever is taken out leaves a gap: the doubles go by the places that were played.
 * Enough players for all singles tell who has played them, also where another lineup was stored.
 */
export function rowsAfterSingles(
  rows: LineupRow[],
  places: readonly LineupPlace[],
  singles: number,
): LineupRow[] {
  const played = new Map(places.map(({ player_id, position }) => [player_id, position]));
  const playing = rows.filter(({ rolle }) => rolle === "einzel");
  if (playing.length >= singles || !playing.every(({ playerId }) => played.get(playerId))) return rows;
  return rows.map((row) =>
    row.rolle === "einzel" ? { ...row, position: played.get(row.playerId) ?? null } : row,
  );
}

/**
 * Stores who plays. The doubles are planned elsewhere, so everybody keeps their board. Null when another captain has
 * stored other players, which this would undo unseen.
 */
export async function saveLineup(
  { meetingId, teamId, places: before }: StoredLineup,
  rows: readonly LineupRow[],
): Promise<StoredLineup | null> {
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
  // This very lineup may be there because only the answer got lost.
  if (![before, places].map(playersIn).includes(playersIn(now))) return null;
  const isDone = await aufstellungSetzen(meetingId, teamId, places, now);
  return isDone ? { meetingId, teamId, places } : null;
}
