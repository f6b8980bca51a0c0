import { derivedId } from "@/common/derived-id";
import { list, record, text } from "@/common/values";
import type { Tournament, TournamentEvent } from "@/store/tournament";

/** What a shared tournament shares: its events without anybody's results. */
export type SharedTournamentStructure = {
  name: string;
  location_name: string | null;
  status: Tournament["status"];
  starts_on: string | null;
  ends_on: string | null;
  events: TournamentEvent[];
};

const withoutResults = (event: TournamentEvent): TournamentEvent => ({
  ...event,
  results: [],
  removed: undefined,
  glta_baseline: [],
  booked: false,
  points_earned: null,
});

/** Says of an event for whom it is: a team event is everybody's, a personal one its participant's. */
export function withParticipant(event: TournamentEvent, sharer: string): TournamentEvent {
  const scope = event.scope ?? (event.discipline === "doubles" ? "team" : "personal");
  const participant = scope === "personal" ? (event.participant_profile_id ?? sharer) : null;
  return { ...event, scope, participant_profile_id: participant };
}

/** No draw is larger, and nobody wants to wait for the rounds of a larger one. */
const LARGEST_DRAW = 512;

const isPlain = (value: unknown): boolean =>
  typeof value === "number"
    ? value >= 0 && value <= LARGEST_DRAW
    : value === null || typeof value !== "object";

/** An event as another member's device described it. One without its texts is left out. */
function eventsFrom(stored: unknown): TournamentEvent[] {
  const event = record(stored);
  const { id, label, discipline, format, rating_system } = event;
  if ([id, label, discipline, format, rating_system].some((value) => typeof value !== "string")) return [];
  const plain = Object.fromEntries(Object.entries(event).filter(([, value]) => isPlain(value)));
  return [withoutResults(plain as TournamentEvent)];
}

/** A structure as it came from the backend: what is malformed would stay on this device, so it is dropped. */
export function structureFrom(stored: unknown): SharedTournamentStructure {
  const { name, location_name, status, starts_on, ends_on, events } = record(stored);
  return {
    name: text(name) ?? "",
    location_name: text(location_name),
    status: status === "finished" ? "finished" : "active",
    starts_on: text(starts_on),
    ends_on: text(ends_on),
    events: list(events).flatMap(eventsFrom),
  };
}

export const structureOf = (tournament: Tournament, sharer: string): SharedTournamentStructure => ({
  name: tournament.name,
  location_name: tournament.location_name ?? null,
  status: tournament.status,
  starts_on: tournament.starts_on ?? null,
  ends_on: tournament.ends_on ?? null,
  events: tournament.events.map((event) => withoutResults(withParticipant(event, sharer))),
});

const concerns = (event: TournamentEvent, account: string): boolean =>
  event.scope === "team" || event.participant_profile_id === account;

/** The id of an account's record of a shared tournament: the same on each of its devices, whichever comes first. */
export const recordId = ({ id, role }: NonNullable<Tournament["shared"]>, account: string): string =>
  role === "owner" ? id : derivedId(id, account);

/** A member's own record of a shared tournament, with the events that concern them. */
export const materializeFromStructure = (
  structure: SharedTournamentStructure,
  shared: NonNullable<Tournament["shared"]>,
  account: string,
): Tournament => ({
  id: recordId(shared, account),
  name: structure.name,
  location_name: structure.location_name ?? null,
  starts_on: structure.starts_on ?? null,
  ends_on: structure.ends_on ?? null,
  status: structure.status ?? "active",
  events: structure.events.filter((event) => concerns(event, account)).map(withoutResults),
  owner_profile_id: account,
  shared,
  created_at: new Date().toISOString(),
  synced: false,
});

/** The format of an event, which results already entered would contradict. */
const formatOf = (event: TournamentEvent): Partial<TournamentEvent> => ({
  format: event.format,
  draw_size: event.draw_size,
  has_consolation: event.has_consolation,
  group_size: event.group_size,
  rr_has_finals: event.rr_has_finals,
  glta_division: event.glta_division,
  rating_system: event.rating_system,
});

function adoptEvent(local: TournamentEvent | undefined, shared: TournamentEvent): TournamentEvent {
  if (!local) return withoutResults(shared);
  if (local.booked) return local;
  return {
    ...local,
    label: shared.label,
    scope: shared.scope,
    participant_profile_id: shared.participant_profile_id,
    archived: shared.archived,
    ...(local.results.length === 0 && formatOf(shared)),
  };
}

/** The local record after the shared structure has changed. Events that only this device knows stay. */
export function adoptStructure(
  local: Tournament,
  structure: SharedTournamentStructure,
  account: string,
): Tournament {
  const localById = new Map(local.events.map((event) => [event.id, event]));
  const sharedIds = new Set(structure.events.map((event) => event.id));
  const shared = structure.events.filter((event) => concerns(event, account));
  return {
    ...local,
    name: structure.name,
    location_name: structure.location_name ?? local.location_name,
    starts_on: structure.starts_on ?? local.starts_on,
    ends_on: structure.ends_on ?? local.ends_on,
    events: [
      ...shared.map((event) => adoptEvent(localById.get(event.id), event)),
      ...local.events.filter((event) => !sharedIds.has(event.id)),
    ],
    synced: false,
  };
}
