import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import { fieldOfEvent } from "@/store/tournament-changes";
import { stableStringify } from "./stable-stringify";

type IsOwn = (field: string) => boolean;

/** A record with those fields of another one that were changed there, also where they were emptied. */
function withFields<Item extends object>(item: Item, other: Item, isOwn: IsOwn): Item {
  const fields = Object.keys({ ...item, ...other }).filter(isOwn);
  return { ...item, ...Object.fromEntries(fields.map((field) => [field, Reflect.get(other, field)])) };
}

const oldestFirst = (a: TournamentResult, b: TournamentResult) =>
  compareText(a.recorded_at ?? "", b.recorded_at ?? "") || compareText(a.id ?? "", b.id ?? "");

/** Records from before results had ids know them by what they say. */
const keyOf = ({ id, round, won, opponent, score }: TournamentResult): string =>
  id ?? stableStringify([round, won, opponent, score]);

function mergedEvent(
  local: TournamentEvent,
  backup: TournamentEvent,
  isOwn: IsOwn,
  isShared: boolean,
): TournamentEvent {
  const removed = new Set([...(backup.removed ?? []), ...(local.removed ?? [])]);
  const results = new Map(backup.results.map((result) => [keyOf(result), result]));
  for (const result of local.results) {
    const known = results.get(keyOf(result));
    results.set(
      keyOf(result),
      known ? { ...known, synced: known.synced || result.synced || undefined } : result,
    );
  }
  const left = [...results.values()].filter(({ id }) => !id || !removed.has(id));
  // Both devices may have entered the same round. In a team each member's entry counts until they agree.
  const rounds = groupBy(left, ({ round, payload, recorded_by }) =>
    [round, payload?.kind, isShared && recorded_by].join(),
  );
  const older = new Set([...rounds.values()].flatMap((entries) => entries.sort(oldestFirst).slice(0, -1)));
  for (const { id } of older) if (id) removed.add(id);
  return {
    ...withFields(backup, local, (field) => isOwn(fieldOfEvent(backup, field))),
    results: left.filter((result) => !older.has(result)),
    removed: removed.size > 0 ? [...removed].sort() : undefined,
  };
}

/** The backup's tournament with what this device has changed since it last knew the backup. */
export function mergeTournaments(local: Tournament, backup: Tournament): Tournament {
  const unsent = local.unsent ?? (local.synced ? [] : null);
  const isOwn: IsOwn = (field) => unsent?.includes(field) ?? true;
  const merged = withFields(backup, local, isOwn);
  const own = new Map(local.events.map((event) => [event.id, event]));
  const events = backup.events.map((event) => {
    const known = own.get(event.id);
    own.delete(event.id);
    return known ? mergedEvent(known, event, isOwn, !!merged.shared) : event;
  });
  return { ...merged, events: [...events, ...own.values()] };
}

/** The content of a tournament without what a device notes of its backup. */
export const contentOf = ({
  synced: _synced,
  backed_up_at: _known,
  unsent: _unsent,
  ...content
}: Tournament) => content;

export const isSameTournament = (one: Tournament, other: Tournament): boolean =>
  stableStringify(contentOf(one)) === stableStringify(contentOf(other));
