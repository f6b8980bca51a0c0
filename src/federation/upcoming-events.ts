import { todayUtc } from "@/common/days";
import { getMyGltaPerson } from "./glta/link";
import { loadGltaEvents } from "./glta/upcoming";
import { myEntries } from "./oetv/entries";
import { getMyOetvLink, listOetvRegistrations } from "./oetv/mirror";
import { addFields, addFixtures, addTournamentIds, verschmelzeMeldungen } from "./oetv/upcoming";
import { nachStart, type SourceAttempt, type UpcomingEvent } from "./upcoming-event";

export const MAX_TERMINE = 24;

export const mischeTermine = (
  oetv: readonly UpcomingEvent[],
  glta: readonly UpcomingEvent[],
  max = MAX_TERMINE,
): UpcomingEvent[] => [...oetv, ...glta].sort(nachStart).slice(0, max);

async function loadOetvEvents(heute: string, max: number, attempt: SourceAttempt): Promise<UpcomingEvent[]> {
  const [registrations, entries] = await Promise.all([
    attempt(listOetvRegistrations()),
    attempt(myEntries()),
  ]);
  const events = verschmelzeMeldungen(registrations, entries, heute, max);
  const known = await addTournamentIds(events, heute);
  const link = await getMyOetvLink().catch(() => null);
  const [withFields, withMatches] = await Promise.all([
    addFields(known),
    addFixtures(known, link?.nu_intern_nr, heute),
  ]);
  return withFields.map((event, i) => ({ ...event, ansetzung: withMatches[i]?.ansetzung ?? null }));
}

async function gltaTermineLaden(heute: string, attempt: SourceAttempt): Promise<UpcomingEvent[]> {
  const me = await getMyGltaPerson();
  return me ? loadGltaEvents(me, heute, attempt) : [];
}

/**
 * The tournaments the user is entered in, in both federations, next one first. A source that fails leaves the
 * others' events; only where nothing is left to show does its failure come through, because an empty list would
 * say that there are no entries.
 */
export async function upNextEvents(max = MAX_TERMINE): Promise<UpcomingEvent[]> {
  const heute = todayUtc();
  const failures: unknown[] = [];
  const attempt: SourceAttempt = (laden) =>
    laden.catch((error) => {
      failures.push(error);
      return [];
    });
  const [oetv, glta] = await Promise.all([
    attempt(loadOetvEvents(heute, max, attempt)),
    attempt(gltaTermineLaden(heute, attempt)),
  ]);
  const events = mischeTermine(oetv, glta, max);
  if (events.length === 0 && failures.length > 0) throw failures[0];
  return events;
}
