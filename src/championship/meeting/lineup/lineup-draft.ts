import { compareText } from "@/common/compare-text";
import type { MeetingFormat, MeetingId, PlayerNr, TeamId } from "../../league/rows";
import {
  aufgebotZeilen,
  type LineupPlayer,
  type LineupRow,
  type LineupStatus,
  naechsterStatus,
} from "./lineup-rules";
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

const placesIn = (places: readonly LineupPlace[]): string =>
  JSON.stringify(
    places.map(({ player_id, rolle, position }) => `${player_id} ${rolle} ${position}`).sort(compareText),
  );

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

/** What decides where the chosen players play. */
export interface MatchDayLineup {
  players: readonly LineupPlayer[];
  format: MeetingFormat | null;
  /** As they are stored. */
  places: readonly LineupPlace[];
  /** The boards that have sets. */
  begun: readonly number[];
}

/**
 * Once singles have sets, nobody who is stored moves any more, or their results would become somebody else's. Whoever
 * comes in gets the place of the usual order if it is free and has no sets, and plays doubles only otherwise.
 */
export function rowsOnMatchDay({ players, format, places, begun }: MatchDayLineup): {
  rows: LineupRow[];
  usual: LineupRow[];
} {
  const hasBegun = begun.some((board) => board <= (format?.einzel ?? 0));
  // Some enter the lineup later. Who has played may have been taken out, so any place that is stored counts.
  if (!hasBegun || places.every(({ rolle }) => rolle === "ersatz")) {
    const usual = aufgebotZeilen(players, format);
    return { rows: usual, usual };
  }
  const isIn = (player: PlayerNr) =>
    players.some(({ playerId, status }) => playerId === player && status === "dabei");
  const staying = new Map(
    places
      .filter(({ player_id, rolle }) => rolle !== "ersatz" && isIn(player_id))
      .map(({ player_id, rolle, position }) => [player_id, { rolle, position }]),
  );
  // Whoever is there for the doubles does not move up either.
  const usual = aufgebotZeilen(
    players.map((one) =>
      staying.get(one.playerId)?.rolle === "doppel" ? { ...one, antwort: "doppel" } : one,
    ),
    format,
  );
  const taken = new Set([...begun, ...[...staying.values()].map(({ position }) => position)]);
  const rows = usual.map((row): LineupRow => {
    const isLate = row.rolle === "einzel" && taken.has(row.position);
    return { ...row, ...(isLate && DOUBLES_ONLY), ...staying.get(row.playerId) };
  });
  return { rows, usual };
}

const DOUBLES_ONLY = { rolle: "doppel", position: null } as const;

/**
 * The rows to store. Somebody else may have played than was stored, and who was taken out may come back: whoever
 * `hasPlayed` gets the place of the usual order after all, and if another one has it, that order holds for everybody.
 */
export async function settleRows(
  lineup: MatchDayLineup,
  hasPlayed: (player: PlayerNr) => Promise<boolean>,
): Promise<LineupRow[]> {
  const { rows, usual } = rowsOnMatchDay(lineup);
  const late = usual.find(({ rolle }, i) => rolle === "einzel" && rows[i]?.rolle === "doppel");
  if (!late) return rows;
  const { playerId, rolle, position } = late;
  const isPlayed = await hasPlayed(playerId);
  if (isPlayed && rows.some((row) => row.position === position)) return usual;
  const place = {
    player_id: playerId,
    ...(isPlayed ? { rolle, position } : DOUBLES_ONLY),
    doppel_brett: null,
  };
  return settleRows({ ...lineup, places: [...lineup.places, place] }, hasPlayed);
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
  if (![before, places].map(placesIn).includes(placesIn(now))) return null;
  const isDone = await aufstellungSetzen(meetingId, teamId, places, now);
  return isDone ? { meetingId, teamId, places } : null;
}
