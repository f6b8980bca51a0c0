/*
 * Builds the list of a player's coming tournaments from registrations and published entry lists,
 * then enriches it from the database. Both sources are turned into the same kind of event and
 * merged by name and start; missing tournament ids are then looked up, and competitions and
 * fixtures are filled in through these ids. The lookup therefore has to come before addFields and
 * addFixtures, which find nothing for an event without an id.
 */
import { backend } from "@/backend/client";
import { inList, quoteValue, searchPattern } from "@/backend/filters";
import { tageZwischen, tagPlus } from "@/common/days";
import { gemerkteSprache } from "@/i18n/language";
import { translate } from "@/i18n/translate";
import { FRISCHE_SPALTEN, ohneUeberholte, sideLabel } from "../draw-matches";
import { seitenUeberschneidungFilter } from "../finals";
import type {
  OetvDrawMatchRow,
  OetvRegistrationRow,
  OetvTournamentRegistrationRow,
  OetvTournamentRow,
} from "../types";
import {
  comparableName,
  mergeEvents,
  nachStart,
  sourceEvent,
  type UpcomingCompetition,
  type UpcomingEvent,
  type UpcomingMatch,
} from "../upcoming-event";
import { type PlayerEntry, pairKey } from "./entries";

// The federation lists the user's registrations without their tournaments' ids; the published entry lists have
// the ids, but appear later.

const DAYS_BEFORE = 150;
/**
 * The window opens before the earliest and closes after the latest start among the events without
 * an id. Starts on 1 and 10 June 2024 search from 3 January to 9 August.
 */
const DAYS_AFTER = 60;
/** A tournament without a date is taken only where no other has the name. */
const UNDATED_DAYS = 365;

// --- Registrations and entries ---

const noName = () => translate(gemerkteSprache(), "oetv.tournament");

/**
 * The id stays null here, so addTournamentIds has to find it before fields or fixtures can be
 * added.
 */
function fromRegistration(row: OetvRegistrationRow): UpcomingEvent {
  return sourceEvent(
    {
      quelle: "oetv",
      tournamentId: null,
      name: row.tournament || noName(),
      startDate: row.start_date,
      endDate: row.end_date,
      city: row.city,
      federation: row.federation,
      registrationEnd: row.registration_end,
    },
    row.competition ? { name: row.competition, partner: row.partner } : null,
  );
}

/**
 * The id comes from the entry itself and survives when the joined tournament is absent; the dates
 * and the city are then null.
 */
function fromEntryList({ tournament, ...row }: PlayerEntry): UpcomingEvent {
  return sourceEvent(
    {
      quelle: "oetv",
      tournamentId: row.tournament_id,
      name: tournament?.name || noName(),
      startDate: tournament?.start_date ?? null,
      endDate: tournament?.end_date ?? null,
      city: tournament?.location_city ?? null,
      federation: tournament?.federation ?? null,
      registrationEnd: tournament?.registration_end ?? null,
    },
    row.competition ? { name: row.competition, partner: row.partner_name } : null,
  );
}

/** Many tournaments have the name of last year's, or of last week's. */
const nameAndStart = ({ name, startDate }: UpcomingEvent) =>
  `${startDate?.slice(0, 10)} ${comparableName(name)}`;

/** One event a tournament, without those that are over. */
export function verschmelzeMeldungen(
  registrations: readonly OetvRegistrationRow[],
  entries: readonly PlayerEntry[],
  heute: string,
  max: number,
): UpcomingEvent[] {
  // Only an explicit false drops a registration; one whose state is null stays.
  const gemeldet = registrations.filter((row) => row.active !== false).map(fromRegistration);
  // Name and start day form the key because registrations have no id to compare. An event without
  // dates is taken as today's and stays, and the limit is applied last, so it cuts off the end of
  // the sorted list.
  return mergeEvents([...gemeldet, ...entries.map(fromEntryList)], nameAndStart)
    .filter((event) => (event.endDate ?? event.startDate ?? heute) >= heute)
    .sort(nachStart)
    .slice(0, max);
}

/**
 * An event without an id is its own key. A shared null would put unrelated tournaments under one
 * key.
 */
export const verschmelzeNachTurnierId = (events: readonly UpcomingEvent[]): UpcomingEvent[] =>
  mergeEvents(events, (event) => event.tournamentId ?? event);

// --- Tournament ids ---

type Candidate = Pick<OetvTournamentRow, "tournament_id" | "name" | "start_date">;

function closest(
  { name, startDate }: UpcomingEvent,
  candidates: readonly Candidate[],
  heute: string,
): string | null {
  // An event without a start is measured from today. The sign is dropped, so a tournament 3 days
  // earlier beats one 5 days later.
  const abstand = ({ start_date }: Candidate) =>
    Math.abs(tageZwischen(start_date, startDate ?? heute) ?? UNDATED_DAYS);
  // The database pattern only preselects; here the normalised names have to be equal. The sort is
  // stable, so at equal distance the order of the query decides, and the earlier start wins.
  const [nearest] = candidates
    .filter((candidate) => comparableName(candidate.name) === comparableName(name))
    .sort((a, b) => abstand(a) - abstand(b));
  return nearest?.tournament_id ?? null;
}

/** Finds the tournaments of events that have none yet, by name and nearest start. */
export async function addTournamentIds(
  events: readonly UpcomingEvent[],
  heute: string,
): Promise<UpcomingEvent[]> {
  const offen = events.filter((event) => !event.tournamentId);
  if (offen.length === 0) return [...events];
  // Null starts vanish in the flatMap, so the first and last elements are real dates, or undefined
  // when no event has one; today then stands in for both ends.
  const starts = offen.flatMap((event) => event.startDate ?? []).sort();
  const names = new Set(offen.map((event) => quoteValue(searchPattern(event.name.trim()))));
  const { data } = await backend
    .from("oetv_tournaments")
    .select("tournament_id, name, start_date")
    .gte("start_date", tagPlus(starts[0] ?? heute, -DAYS_BEFORE))
    .lte("start_date", tagPlus(starts.at(-1) ?? heute, DAYS_AFTER))
    .or([...names].map((name) => `name.imatch.${name}`).join())
    .order("start_date")
    .order("tournament_id");
  // An id that is already there is never replaced, and without data from the query the events keep
  // what they had.
  const found = events.map((event) => ({
    ...event,
    tournamentId: event.tournamentId ?? closest(event, data ?? [], heute),
  }));
  // Two events that differed in name or start may now turn out to have the same id, so they are
  // merged once more.
  return verschmelzeNachTurnierId(found);
}

const tournamentIdsOf = (events: readonly UpcomingEvent[]) => [
  ...new Set(events.flatMap((event) => event.tournamentId ?? [])),
];

// --- Fields ---

type FieldEntry = Pick<
  OetvTournamentRegistrationRow,
  "tournament_id" | "competition" | "fed_rank" | "player_id" | "partner_id"
>;

/** A pair stands in the list twice and counts once. */
export function zaehleMeldungen(
  rows: readonly Pick<FieldEntry, "competition" | "player_id" | "partner_id">[],
): number {
  // A row without a partner counts by its place, which is unique. Two single rows and one pair
  // listed from both sides give 0, 1 and one pair key, so 3.
  const teams = rows.map(({ competition, player_id, partner_id }, place) =>
    partner_id ? `${comparableName(competition)}|${pairKey(player_id, partner_id)}` : place,
  );
  return new Set(teams).size;
}

function addField(bewerb: UpcomingCompetition, field: readonly FieldEntry[]): UpcomingCompetition {
  const rows = field.filter(({ competition }) => comparableName(competition) === comparableName(bewerb.name));
  // Without a matching row the size stays as it was, because nothing published is not the same as
  // nobody entered.
  if (rows.length === 0) return bewerb;
  // Rows without a rating are left out, and the lowest number is the best. Math.min of an empty
  // list would be Infinity, hence the null below.
  const ratings = rows.flatMap((row) => row.fed_rank ?? []);
  return {
    ...bewerb,
    fieldSize: zaehleMeldungen(rows),
    fieldBestItn: ratings.length ? Math.min(...ratings) : null,
  };
}

/** Tells how many are entered in each competition, and how strong the best is. */
export async function addFields(events: readonly UpcomingEvent[]): Promise<UpcomingEvent[]> {
  const ids = tournamentIdsOf(events);
  if (ids.length === 0) return [...events];
  let query = backend
    .from("oetv_tournament_registrations")
    .select("tournament_id, competition, fed_rank, player_id, partner_id")
    .filter("tournament_id", "in", inList(ids));
  if (events.every((event) => event.bewerbe.length > 0)) {
    const names = new Set(events.flatMap((event) => event.bewerbe.map((bewerb) => bewerb.name)));
    query = query.filter("competition", "in", inList([...names]));
  }
  const { data } = await query;
  return events.map((event) => {
    const field = (data ?? []).filter((row) => row.tournament_id === event.tournamentId);
    return { ...event, bewerbe: event.bewerbe.map((bewerb) => addField(bewerb, field)) };
  });
}

// --- Next matches ---

const DRAW_COLUMNS = `tournament_id, competition, scheduled, court_name, ${FRISCHE_SPALTEN}, side1_ids, side1_names, side2_ids, side2_names`;

/**
 * A player not found on side 1 is taken to be on side 2, so this relies on rows already filtered
 * to that player's matches.
 */
function fixtureFrom(row: OetvDrawMatchRow, nu: string): UpcomingMatch | null {
  const gegner = sideLabel(row.side1_ids?.includes(nu) ? row.side2_names : row.side1_names);
  if (!gegner || !row.scheduled) return null;
  return {
    gegner,
    zeit: row.scheduled,
    nurTag: false,
    platz: row.court_name,
    competition: row.competition ?? "",
  };
}

/** Adds the next scheduled match of the player with this federation number. */
export async function addFixtures(
  events: readonly UpcomingEvent[],
  nu: string | null | undefined,
  heute: string,
): Promise<UpcomingEvent[]> {
  const ids = tournamentIdsOf(events);
  if (!nu || ids.length === 0) return [...events];
  const rows = await ohneUeberholte<OetvDrawMatchRow>(
    (columns) =>
      backend
        .from("oetv_draw_matches")
        .select(columns)
        .filter("tournament_id", "in", inList(ids))
        .is("winner_side", null)
        .gte("scheduled", heute)
        .or(seitenUeberschneidungFilter([nu]))
        .order("scheduled")
        .overrideTypes<OetvDrawMatchRow[], { merge: false }>(),
    DRAW_COLUMNS,
  );
  return events.map((event) => {
    // The query sorts by time, so the first hit is the tournament's earliest open match. If its
    // opponent is unnamed, the fixture becomes null and no later match is tried.
    const next = rows.find((row) => row.tournament_id === event.tournamentId);
    return next ? { ...event, ansetzung: fixtureFrom(next, nu) } : event;
  });
}
