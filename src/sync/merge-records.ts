import { compareText } from "@/common/compare-text";
import { derivedId } from "@/common/derived-id";
import { effectiveEvents } from "@/engine/replay";
import { isPoint } from "@/engine/score";
import type { MatchEvent } from "@/engine/types";
import { isFinished } from "@/store/local-matches";
import { fieldsOfLog, hasEnded } from "@/store/match-end";
import { fieldsOf } from "@/store/match-rows";
import type { RestoreEntry } from "@/store/restore-batch";
import type { MatchBinding, MatchRow, StoredEventRow } from "@/store/types";

// Two devices of one account can change the same match before they hear of each other.

const isNote = ({ event }: StoredEventRow): boolean => event.type === "annotation";

export const scoreEvents = ({ events }: RestoreEntry): StoredEventRow[] =>
  events.filter((row) => !isNote(row));

const lastPoint = (entry: RestoreEntry): string => scoreEvents(entry).at(-1)?.id ?? "";

/** Of two recordings the one with more points counts, then the one that has ended. Every device has to decide alike. */
const isAhead = (one: RestoreEntry, other: RestoreEntry): boolean =>
  (scoreEvents(one).length - scoreEvents(other).length ||
    Number(hasEnded(one.match)) - Number(hasEnded(other.match)) ||
    compareText(lastPoint(one), lastPoint(other))) > 0;

/** The backup's row with what this device has changed since it last knew the backup. */
function mergedRow(local: MatchRow, backup: MatchRow): MatchRow {
  const own = local.unsent ?? (local.backed_up_at ? [] : Object.keys(local));
  // A photo is a file of the device that took it.
  return { ...backup, ...fieldsOf(local, [...own, "photo_uri"]) };
}

/** A log with the notes that another one has on the same points. */
function withNotesOf(other: StoredEventRow[], log: StoredEventRow[]): StoredEventRow[] {
  const known = new Set(log.map(({ id }) => id));
  const isNew = ({ id, event }: StoredEventRow) =>
    event.type === "annotation" && !known.has(id) && known.has(event.targetEventId);
  const next = (log.at(-1)?.seq ?? -1) + 1;
  const notes = other.filter(isNew).map((row, index) => {
    const seq = next + index;
    return { ...row, seq, event: { ...row.event, seq } };
  });
  return [...log, ...notes];
}

const UNBOUND: Record<Exclude<keyof MatchBinding, "tournament">, undefined> = {
  oetv_tournament_id: undefined,
  oetv_match_key: undefined,
  oetv_tournament_name: undefined,
  oetv_competition: undefined,
  oetv_round: undefined,
  glta_fixture: undefined,
  tournament_id: undefined,
  tournament_event_id: undefined,
  tournament_round: undefined,
};

const ID = /[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g;

/** What is in force in a recording and lacking in another one of the match. */
function ownEvents({ events }: RestoreEntry, other: RestoreEntry): MatchEvent[] {
  const known = new Set(other.events.map(({ id }) => id));
  try {
    return effectiveEvents(events.map(({ event }) => event)).tracking.filter(({ id }) => !known.has(id));
  } catch {
    // A backup whose log breaks the rules has no score that could get lost.
    return [];
  }
}

/**
 * Whether the shorter recording has to stay as well. Once the longer one has a result, another end of the match is none of
 * its own; points are.
 */
const isOwnMatch = (behind: RestoreEntry, ahead: RestoreEntry): boolean =>
  !isFinished(ahead.match) || !hasEnded(behind.match) || ownEvents(behind, ahead).some(isPoint);

/**
 * A recording with something that another one of the match lacks, as a match of its own. All its ids follow from the first
 * such event, so that it stays one match however often it is split off. Only the other one belongs to a draw.
 */
function splitOff({ match, events }: RestoreEntry, other: RestoreEntry): RestoreEntry | null {
  const [first] = ownEvents({ match, events }, other);
  if (!first) return null;
  const ids = new Map([
    [match.id, first.id],
    ...events.map(({ id }) => [id, derivedId(id, first.id)] as const),
  ]);
  const ownRow = { ...match, ...UNBOUND, was_published: undefined, photo_uri: null };
  // Whatever its backup says of it by then was entered later.
  const own = { match: { ...ownRow, backed_up_at: undefined, unsent: [] }, events };
  return JSON.parse(JSON.stringify(own).replace(ID, (id) => ids.get(id) ?? id));
}

export type MergedRecord = {
  record: RestoreEntry;
  /** Where the two went different ways: the shorter recording. */
  splitOff: RestoreEntry | null;
  /** The longer one as it may have been split off before, when it was the shorter one. */
  rejoined: RestoreEntry | null;
  /** Whether the points of this device stay points of this match. */
  keepsPoints: boolean;
};

/** What is to be kept of a match that has changed on this device and in its backup. */
export function mergeRecords(local: RestoreEntry, backup: RestoreEntry): MergedRecord {
  // Another device had nothing but the result to make this backup from.
  if (backup.events.length === 0 && local.events.length > 0) {
    return { record: local, splitOff: null, rejoined: null, keepsPoints: true };
  }
  const [ahead, behind] = isAhead(backup, local) ? [backup, local] : [local, backup];
  const isSameScore = lastPoint(ahead) === lastPoint(behind);
  const goesOn = ahead.events.some(({ id }) => id === lastPoint(behind));
  const match = {
    ...mergedRow(local.match, backup.match),
    ...(isSameScore ? {} : fieldsOfLog(ahead.match)),
  };
  return {
    record: { match, events: withNotesOf(behind.events, ahead.events) },
    splitOff: !goesOn && isOwnMatch(behind, ahead) ? splitOff(behind, ahead) : null,
    rejoined: goesOn || ahead === backup ? null : splitOff(ahead, behind),
    keepsPoints: ahead === local || goesOn,
  };
}
