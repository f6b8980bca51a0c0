import type { Tournament, TournamentEvent } from "./tournament";

// Two devices of one account can change the same tournament before they hear of each other. So each notes what it has
// changed since it last knew the backup.

/** What a record says of its backup, and what is merged piece by piece. */
const APART = ["synced", "backed_up_at", "unsent", "events"];
const APART_IN_EVENTS = ["results", "removed"];

export const fieldOfEvent = (event: Pick<TournamentEvent, "id">, field: string): string =>
  `${event.id}.${field}`;

function fieldsOf({ events, ...tournament }: Tournament): Map<string, string> {
  const own = Object.entries(tournament).filter(([field]) => !APART.includes(field));
  const ofEvents = events.flatMap((event) =>
    Object.entries(event)
      .filter(([field]) => !APART_IN_EVENTS.includes(field))
      .map(([field, value]) => [fieldOfEvent(event, field), value] as const),
  );
  return new Map([...own, ...ofEvents].map(([field, value]) => [field, JSON.stringify(value)]));
}

function changedFields(before: Tournament, after: Tournament): string[] {
  const [old, changed] = [fieldsOf(before), fieldsOf(after)];
  return [...new Set([...old.keys(), ...changed.keys()])].filter(
    (field) => old.get(field) !== changed.get(field),
  );
}

/** An event that remembers which results were taken out of it. */
function withRemoved(before: TournamentEvent | undefined, event: TournamentEvent): TournamentEvent {
  const left = new Set(event.results.map(({ id }) => id));
  const gone = before?.results.flatMap(({ id }) => (id && !left.has(id) ? id : [])) ?? [];
  return gone.length > 0 ? { ...event, removed: [...new Set([...(event.removed ?? []), ...gone])] } : event;
}

/** Notes what a change is about, so that another device's changes are not undone with it. */
export function withUnsent(before: Tournament, after: Tournament): Tournament {
  if (after.synced) return after;
  const known = new Map(before.events.map((event) => [event.id, event]));
  const events = after.events.map((event) => withRemoved(known.get(event.id), event));
  // Of a tournament that was never backed up, everything is new.
  const isNew = !before.synced && !before.unsent;
  const unsent = isNew
    ? undefined
    : [...new Set([...(before.unsent ?? []), ...changedFields(before, after)])];
  return { ...after, events, unsent };
}
