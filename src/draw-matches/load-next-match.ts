/*
 * Works out which federation matches the user has still to play and which to offer for recording.
 * For each world a loader finds the linked player, reads the open draw matches and turns them into
 * planned ones; a memo holds that result for a minute, and `read` decides whether a kept answer
 * may stand in for it. Such an answer can be from an earlier day, so it is fitted to today after
 * the read, not inside the loader. The user's own recordings are compared last, outside the memo,
 * so a match just finished need not wait for it to run out.
 */
import { backend } from "@/backend/client";
import { quoteValue } from "@/backend/filters";
import { memo } from "@/backend/memo";
import { currentRows, FRISCHE_SPALTEN } from "@/federation/draw-matches";
import { seitenUeberschneidungFilter } from "@/federation/finals";
import { ladeGltaDraws, ladeGltaTurniere, turnierKarte } from "@/federation/glta/cached-loaders";
import { gltaEigeneSeite } from "@/federation/glta/draw-matches";
import { type GltaFixture, istOffeneAnsetzung, sortierteGltaAnsetzungen } from "@/federation/glta/fixtures";
import { getMyGltaPerson } from "@/federation/glta/link";
import type { GltaPerson } from "@/federation/glta/person";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import type { GltaDrawMatchRow } from "@/federation/types";
import { viennaToday } from "@/i18n/dates";
import { heuteLokal } from "@/i18n/formats";
import { overTheWeekend, type Read } from "@/loading/last-known";
import type { AppWorld } from "@/session/types";
import { listMatches } from "@/store/matches";
import { sortierteAnsetzungen } from "./fixture-order";
import { paarungAusAnsetzung } from "./match-origins";
import { isRecordedToEnd } from "./own-recording";
import {
  anspielzeitAb,
  ersteVorschlaege,
  type FixtureSuggestion,
  gltaVorschlag,
  itnVorschlag,
  type ScheduledDrawMatch,
} from "./suggestions";

/** A federation match that the user is to play. */
export interface PlannedMatch extends FixtureSuggestion {
  /** The names on the own side. */
  ich: string;
}

/** What one federation has planned for the user. */
export interface Outlook {
  /**
   * Null when nothing is planned, and also when all that is planned has been recorded to its end.
   */
  naechstes: PlannedMatch | null;
  /** What to record next. */
  vorschlaege: FixtureSuggestion[];
}

/**
 * One object shared by all who use it, so its list must not be changed in place.
 */
export const NOTHING_PLANNED: Outlook = { naechstes: null, vorschlaege: [] };

/**
 * Rows without a time are ordered last in the query, so they are the first to be cut when there
 * are more.
 */
const ROWS_MAX = 50;
const COLUMNS = `tournament_id, match_key, competition, round_info, scheduled, ${FRISCHE_SPALTEN}, side1_ids, side1_names, side2_ids, side2_names`;

/** What was read on an earlier day as it stands now: nothing whose day is over, and first what has today's date. */
function asOfToday(planned: readonly PlannedMatch[]): PlannedMatch[] {
  // The two worlds count days differently: ÖTV by the calendar in Vienna, GLTA by the one on the
  // device.
  const today = { itn: viennaToday(), glta: heuteLokal() };
  const isToday = ({ welt, tag }: PlannedMatch) => tag === today[welt];
  // A match without `bis` is never dropped here. One read on the 10th with `tag` the 10th and
  // `bis` the 12th stays on the 11th, but its `tag` becomes null, as that day has passed. The sort
  // is stable: today's matches move to the front and the rest keep their order.
  return planned
    .filter(({ welt, bis }) => !bis || bis >= today[welt])
    .map((match) => (match.tag && match.tag < today[match.welt] ? { ...match, tag: null } : match))
    .sort((a, b) => Number(isToday(b)) - Number(isToday(a)));
}

/** Leaves out what the user has recorded to its end, though the federation may not know the result yet. */
export async function stillToPlay<Match>(
  matches: readonly Match[],
  suggestionOf: (match: Match) => Pick<FixtureSuggestion, "kontext" | "aktuell"> | null,
): Promise<Match[]> {
  // If the recordings cannot be read, nothing is left out: a match too many is shown rather than
  // none.
  const recorded = await listMatches().catch(() => []);
  return matches.filter((match) => {
    const { kontext = null, aktuell = null } = suggestionOf(match) ?? {};
    // A match that yields no context cannot be compared with a recording, so it stays.
    return !kontext || !isRecordedToEnd(recorded, kontext, aktuell);
  });
}

// --- ÖTV ---

/** The unplayed draw matches of the player with this number, next one first, with these columns of their tournaments. */
export async function ansetzungenVon<Row extends ScheduledDrawMatch>(
  nu: string,
  tournamentColumns = "name, start_date, end_date",
): Promise<Row[]> {
  const today = quoteValue(anspielzeitAb(new Date()));
  // The two `or` filters both have to hold: the player is on one of the sides, and the match is
  // late enough or has no time. The columns are left open because `currentRows` makes the call.
  const query = (columns: string) =>
    backend
      .from("oetv_draw_matches")
      .select(columns)
      .or(seitenUeberschneidungFilter([nu]))
      .is("winner_side", null)
      .or(`scheduled.gte.${today},scheduled.is.null`)
      .order("scheduled", { nullsFirst: false })
      .limit(ROWS_MAX)
      .overrideTypes<Row[], { merge: false }>();
  const rows = await currentRows<Row>(query, `${COLUMNS}, turnier:oetv_tournaments(${tournamentColumns})`);
  // Sorted once more, since the database knows only the time: a match without one takes its day
  // from its tournament and may belong further ahead.
  return sortierteAnsetzungen(rows, viennaToday());
}

async function loadItn(): Promise<PlannedMatch[]> {
  const nu = (await getMyOetvLink())?.nu_intern_nr;
  // No linked player is a valid answer with no matches, not a failure.
  if (!nu) return [];
  const today = viennaToday();
  return (await ansetzungenVon(nu)).flatMap((row) => {
    const suggestion = itnVorschlag(row, nu, today);
    // A row that gives no suggestion drops out; one whose pairing cannot be told stays, with an
    // empty `ich`.
    return suggestion ? { ...suggestion, ich: paarungAusAnsetzung(row, nu)?.ich ?? "" } : [];
  });
}

// --- GLTA ---

const isMatchOf =
  ({ tournamentGuid, drawNo, round }: GltaFixture, person: GltaPerson) =>
  (row: GltaDrawMatchRow): boolean =>
    row.tournament_guid === tournamentGuid &&
    row.draw_no === drawNo &&
    row.round === round &&
    istOffeneAnsetzung(row) &&
    !!gltaEigeneSeite(row, person);

export interface SuggestedGltaFixture {
  fixture: GltaFixture;
  vorschlag: FixtureSuggestion;
}

/** The unplayed GLTA matches of a player, next one first. */
export async function loadGltaFixturesOf(person: GltaPerson): Promise<SuggestedGltaFixture[]> {
  const today = heuteLokal();
  const [draws, tournaments] = await Promise.all([ladeGltaDraws(person), ladeGltaTurniere()]);
  const byGuid = turnierKarte(tournaments);
  return sortierteGltaAnsetzungen(draws, byGuid, person, today).map((fixture) => {
    const end = byGuid.get(fixture.tournamentGuid)?.date_to ?? null;
    // Tournament, draw and round may fit several open rows with this player, so all of them are
    // handed on for the suggestion.
    const rows = draws.filter(isMatchOf(fixture, person));
    return { fixture, vorschlag: gltaVorschlag(fixture, rows, end, today) };
  });
}

async function loadGlta(): Promise<PlannedMatch[]> {
  const me = await getMyGltaPerson();
  if (!me) return [];
  return (await loadGltaFixturesOf(me)).map(({ fixture, vorschlag }) => ({
    ...vorschlag,
    ich: [me.name, ...fixture.partner].join(" / "),
  }));
}

const FRISCH_MS = 60_000;

/**
 * Each world has a memo under its own name, so loading one never answers for the other.
 */
const loadPlanned: Record<AppWorld, () => Promise<PlannedMatch[]>> = {
  itn: memo("ladeAusblick.itn", loadItn, FRISCH_MS),
  glta: memo("ladeAusblick.glta", loadGlta, FRISCH_MS),
};

const loadAhead = async (world: AppWorld, read: Read): Promise<PlannedMatch[]> =>
  asOfToday(await read(["planned", world], loadPlanned[world], overTheWeekend));

/** The matches to come, next one first. */
export const loadMatchesToPlay = async (world: AppWorld, read: Read): Promise<PlannedMatch[]> =>
  stillToPlay(await loadAhead(world, read), (match) => match);

export async function loadOutlook(world: AppWorld, read: Read): Promise<Outlook> {
  const ahead = await loadAhead(world, read);
  const [naechstes = null] = await stillToPlay(ahead, (match) => match);
  // The suggestions come from the full list. With Berta and Carla ahead and Berta's match
  // finished, `naechstes` is Carla's, while both remain candidates for a suggestion.
  return { naechstes, vorschlaege: ersteVorschlaege(ahead) };
}
