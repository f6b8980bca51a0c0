/*
 * Builds the list of a player's coming GLTA tournaments. loadGltaEvents first reads the player's
 * own entries and open fixtures, then the tournaments they name, and for those not yet over the
 * events and the full entry lists. gltaTermine joins these rows without further reads, so
 * everything it needs, including the day, is handed to it. Each read is wrapped in the caller's
 * attempt.
 */
import { backend } from "@/backend/client";
import { arrayOf, inList, quoteValue } from "@/backend/filters";
import { foldName } from "@/backend/fold-name";
import { alleSeiten } from "@/backend/pages";
import { withoutMarks } from "@/common/without-marks";
import { gemerkteSprache } from "@/i18n/language";
import { translate } from "@/i18n/translate";
import type { GltaEntryRow, GltaEventRow, GltaTournamentRow } from "../types";
import {
  addCompetition,
  nachStart,
  type SourceAttempt,
  sortiereBewerbe,
  sourceEvent,
  type UpcomingCompetition,
  type UpcomingEvent,
  type UpcomingMatch,
} from "../upcoming-event";
import { ladeGltaDraws } from "./cached-loaders";
import { echteDrawNr } from "./draws";
import { type GltaFixture, gltaAnsetzungen, gltaTag } from "./fixtures";
import type { GltaPerson } from "./person";

type TournamentDays = Pick<GltaTournamentRow, "date_from" | "date_to">;

/**
 * The last day still counts, and a tournament without an end is judged by its start. One without
 * dates always counts as running. Days in the form YYYY-MM-DD compare correctly as text.
 */
export const laeuftNoch = ({ date_from, date_to }: TournamentDays, heute: string): boolean =>
  (date_to ?? date_from ?? heute) >= heute;

/** The player's place in an entry, or null. */
export function meineMeldung(
  { names }: Pick<GltaEntryRow, "names">,
  name: string,
): { partner: string | null } | null {
  const ich = foldName(name);
  // An empty name is ruled out first, because it would otherwise match a blank place in an entry.
  const platz = ich ? names.findIndex((entered) => foldName(entered) === ich) : -1;
  if (platz < 0) return null;
  // The player's own place is skipped by index, not by name, so a partner of the same name is
  // still found. A blank second place gives null.
  return { partner: names.find((entered, i) => i !== platz && entered?.trim()) ?? null };
}

export interface GltaEntryData {
  name: string;
  heute: string;
  turniere: readonly GltaTournamentRow[];
  bewerbe: readonly GltaEventRow[];
  /** The whole fields of the player's competitions. */
  meldungen: readonly GltaEntryRow[];
  fixtures: readonly GltaFixture[];
}

/** The tournaments that the player is entered in or has a match in. */
export function gltaTermine(data: GltaEntryData): UpcomingEvent[] {
  return data.turniere
    .flatMap((turnier): UpcomingEvent[] => {
      const bewerbe = enteredCompetitions(turnier.guid, data);
      const fixtures = data.fixtures.filter((fixture) => fixture.tournamentGuid === turnier.guid);
      // A tournament may have been loaded for an entry or a match that yields nothing here; it is
      // then left out.
      if (bewerbe.length === 0 && fixtures.length === 0) return [];
      // Takes the first fixture whose opponents are known, so the fixtures must arrive earliest
      // first. One whose opponent is still open is passed over.
      const next = fixtures.find((fixture) => fixture.opponents.length > 0);
      return [
        {
          ...eventFrom(turnier),
          bewerbe: sortiereBewerbe(bewerbe),
          ansetzung: next ? matchFrom(next, data) : null,
        },
      ];
    })
    .sort(nachStart);
}

const eventFrom = (turnier: GltaTournamentRow): UpcomingEvent =>
  sourceEvent(
    {
      quelle: "glta",
      tournamentId: turnier.guid,
      name: turnier.title ?? "",
      startDate: turnier.date_from,
      endDate: turnier.date_to,
      city: [turnier.city, turnier.country].filter(Boolean).join(", ") || null,
      federation: "GLTA",
      registrationEnd: turnier.closing_deadline,
    },
    null,
  );

function enteredCompetitions(
  guid: string,
  { name, bewerbe, meldungen }: GltaEntryData,
): UpcomingCompetition[] {
  // The rows hold whole fields of several tournaments, and links are compared only within this
  // one.
  const entries = meldungen.filter((entry) => entry.tournament_guid === guid);
  return entries
    .flatMap((entry): UpcomingCompetition[] => {
      const mine = meineMeldung(entry, name);
      if (!mine) return [];
      const event = bewerbe.find((e) => e.tournament_guid === guid && e.href === entry.event_href);
      // Counts entries, not people, so a doubles pair adds one to the field.
      const fieldSize = entries.filter((other) => other.event_href === entry.event_href).length;
      // An empty label is replaced by the translated general word, just like a missing event.
      const label = event?.label || translate(gemerkteSprache(), "oetvMatch.competition");
      return [{ name: label, partner: mine.partner, fieldSize, fieldBestItn: null }];
    })
    .reduce<UpcomingCompetition[]>(addCompetition, []);
}

function matchFrom(
  { tournamentGuid, drawNo, opponents, tag }: GltaFixture,
  { bewerbe, heute }: GltaEntryData,
): UpcomingMatch {
  // The numbers in draw_nos are compared with what echteDrawNr returns, not with the fixture's own
  // number. If no event lists it, the competition stays empty.
  const event = bewerbe.find(
    (e) => e.tournament_guid === tournamentGuid && e.draw_nos?.includes(echteDrawNr(drawNo)),
  );
  // Only the day is passed on, which nurTag tells the reader, even if the fixture has a start
  // time.
  return {
    gegner: opponents.join(" / "),
    zeit: gltaTag(tag, heute),
    nurTag: true,
    platz: null,
    competition: event?.label ?? "",
  };
}

// --- Reads ---

/** The player's own entries. Lists write a name with or without its accents. */
export async function meineGltaZeilen(name: string): Promise<GltaEntryRow[]> {
  // "Zoë Maier" is looked up in two spellings, "Ann" in one, because the set removes the
  // duplicate. A blank name leaves none, and no query is sent.
  const spellings = [...new Set([name.trim(), withoutMarks(name).trim()])].filter(Boolean);
  if (spellings.length === 0) return [];
  const { data, error } = await backend
    .from("glta_entries")
    .select("*")
    .or(spellings.map((spelling) => `names.cs.${quoteValue(arrayOf([spelling]))}`).join(","));
  if (error) throw error;
  return data;
}

// The overview reads the same draws at the same time.
const loadOpenFixtures = async (person: GltaPerson, heute: string): Promise<GltaFixture[]> =>
  gltaAnsetzungen(person, heute, { draws: await ladeGltaDraws(person) });

/** The tournaments that the player is entered in or has a match in. */
export async function loadGltaEvents(
  person: GltaPerson,
  heute: string,
  attempt: SourceAttempt,
): Promise<UpcomingEvent[]> {
  const { name } = person;
  const [eigene, fixtures] = await Promise.all([
    attempt(meineGltaZeilen(name)),
    attempt(loadOpenFixtures(person, heute)),
  ]);
  // Both sources count, since a player may stand in a draw without being found in an entry list.
  const guids = new Set([
    ...eigene.map((row) => row.tournament_guid),
    ...fixtures.map((fixture) => fixture.tournamentGuid),
  ]);
  if (guids.size === 0) return [];
  const found = await attempt(
    readRows<GltaTournamentRow>(
      backend
        .from("glta_tournaments")
        .select("*")
        .filter("guid", "in", inList([...guids])),
    ),
  );
  // Own entries reach back to tournaments long over, so these go before events and whole fields
  // are read.
  const turniere = found.filter((turnier) => laeuftNoch(turnier, heute));
  if (turniere.length === 0) return [];
  const running = turniere.map((turnier) => turnier.guid);
  const hrefs = eigene.filter((row) => running.includes(row.tournament_guid)).map((row) => row.event_href);
  const isRunning = ["tournament_guid", "in", inList(running)] as const;
  // Events are read for every running tournament, because a match also needs its event's label.
  // Entry lists are read only for the player's own event links, and without such links no request
  // is made.
  const [bewerbe, meldungen] = await Promise.all([
    attempt(
      readRows<GltaEventRow>(
        backend
          .from("glta_events")
          .select("*")
          .filter(...isRunning),
      ),
    ),
    hrefs.length
      ? attempt(
          alleSeiten((from, to) =>
            backend
              .from("glta_entries")
              .select("*")
              .filter(...isRunning)
              .filter("event_href", "in", inList([...new Set(hrefs)]))
              .order("tournament_guid")
              .order("event_href")
              .order("row_idx")
              .range(from, to),
          ),
        )
      : [],
  ]);
  return gltaTermine({ name, heute, turniere, bewerbe, meldungen, fixtures });
}

async function readRows<Row>(query: PromiseLike<{ data: unknown; error: unknown }>): Promise<Row[]> {
  const { data, error } = await query;
  // The query resolves even when it fails and carries the error in its result. Throwing it turns
  // the failure into a rejection that attempt can see.
  if (error) throw error;
  return data as Row[];
}
