import type { Href } from "expo-router";
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { kalendertageBis } from "@/i18n/dates";

/** A competition that the user is entered in. */
export interface UpcomingCompetition {
  name: string;
  partner: string | null;
  fieldSize: number | null;
  /** The lowest ITN of the field. */
  fieldBestItn: number | null;
}

export interface UpcomingMatch {
  gegner: string;
  zeit: string;
  /** Whether only the day is known. */
  nurTag: boolean;
  platz: string | null;
  competition: string;
}

/** A tournament that the user is entered in and that is not over. */
export interface UpcomingEvent {
  quelle: "oetv" | "glta";
  tournamentId: string | null;
  name: string;
  startDate: string | null;
  endDate: string | null;
  city: string | null;
  federation: string | null;
  registrationEnd: string | null;
  daysToStart: number | null;
  bewerbe: UpcomingCompetition[];
  ansetzung: UpcomingMatch | null;
}

/** The tournament's page; null for one that only the entry names. */
export function turnierZiel({ quelle, tournamentId }: UpcomingEvent): Href | null {
  if (!tournamentId) return null;
  return quelle === "glta"
    ? { pathname: "/gltaworld/[guid]", params: { guid: tournamentId } }
    : { pathname: "/oetv/[id]", params: { id: tournamentId } };
}

/** Waits for a source; one that fails gives nothing, and whoever handed this in knows of the failure. */
export type SourceAttempt = <Row>(loading: Promise<Row[]>) => Promise<Row[]>;

/** An event as one source tells it. */
export function sourceEvent(
  termin: Omit<UpcomingEvent, "daysToStart" | "ansetzung" | "bewerbe">,
  bewerb: Pick<UpcomingCompetition, "name" | "partner"> | null,
): UpcomingEvent {
  return {
    ...termin,
    daysToStart: kalendertageBis(termin.startDate),
    bewerbe: bewerb ? [{ ...bewerb, fieldSize: null, fieldBestItn: null }] : [],
    ansetzung: null,
  };
}

/** Names that differ only in capitals and outer blanks mean the same tournament or competition. */
export const comparableName = (name: string | null | undefined): string => name?.trim().toLowerCase() ?? "";

/** Adds a competition; one that is there already only learns its partner. */
export function addCompetition(
  bewerbe: readonly UpcomingCompetition[],
  neu: UpcomingCompetition,
): UpcomingCompetition[] {
  const gleich = ({ name }: UpcomingCompetition) => comparableName(name) === comparableName(neu.name);
  if (!bewerbe.some(gleich)) return [...bewerbe, neu];
  return bewerbe.map((bewerb) =>
    gleich(bewerb) ? { ...bewerb, partner: bewerb.partner || neu.partner } : bewerb,
  );
}

/** The event, with what only the other source knows. */
function fillGaps(event: UpcomingEvent, more: UpcomingEvent): UpcomingEvent {
  return {
    ...event,
    tournamentId: event.tournamentId ?? more.tournamentId,
    startDate: event.startDate ?? more.startDate,
    daysToStart: event.startDate ? event.daysToStart : more.daysToStart,
    endDate: event.endDate ?? more.endDate,
    city: event.city ?? more.city,
    federation: event.federation ?? more.federation,
    registrationEnd: event.registrationEnd ?? more.registrationEnd,
    bewerbe: more.bewerbe.reduce(addCompetition, event.bewerbe),
  };
}

/** Makes one event of all that share a key; the first one keeps its place and its own data. */
export function mergeEvents(
  events: readonly UpcomingEvent[],
  keyOf: (event: UpcomingEvent) => unknown,
): UpcomingEvent[] {
  return [...groupBy(events, keyOf).values()].map((same) => {
    const event = same.reduce(fillGaps);
    return { ...event, bewerbe: sortiereBewerbe(event.bewerbe) };
  });
}

export const istDoppelBewerb = ({ name, partner }: Pick<UpcomingCompetition, "name" | "partner">): boolean =>
  !!partner || /doppel|doubles/i.test(name);

/** Singles first. */
export const sortiereBewerbe = <Bewerb extends Pick<UpcomingCompetition, "name" | "partner">>(
  bewerbe: readonly Bewerb[],
): Bewerb[] => [...bewerbe].sort((a, b) => Number(istDoppelBewerb(a)) - Number(istDoppelBewerb(b)));

/** The order of events; those without a day come last. */
export function nachStart(a: UpcomingEvent, b: UpcomingEvent): number {
  const tage = ({ startDate, endDate }: UpcomingEvent) =>
    [startDate, endDate].map((tag) => tag?.slice(0, 10) ?? "9999-99-99").join();
  return compareText(tage(a), tage(b)) || a.name.localeCompare(b.name);
}
