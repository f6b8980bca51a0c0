/*
 * Reads tournament registrations from the backend and shapes them for two views: the entry list of
 * a tournament and the entries of a player. For a list, rows are grouped by competition, the two
 * rows of a pair are merged, and each group is sorted by ITN. For a player, finished tournaments
 * are left out and the rest sorted by start date. Small lookups for tournament ids, entry counts
 * and deadlines stand beside these.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { alleSeiten } from "@/backend/pages";
import { compareText } from "@/common/compare-text";
import { todayUtc } from "@/common/days";
import { groupBy } from "@/common/group-by";
import { kalendertageBis } from "@/i18n/dates";
import { gemerkteSprache } from "@/i18n/language";
import { translate } from "@/i18n/translate";
import { fmtItn } from "../rating/itn";
import type { OetvCompetitionRow, OetvTournamentRegistrationRow, OetvTournamentRow } from "../types";
import { getMyOetvLink } from "./mirror";

type Entry = OetvTournamentRegistrationRow;

/** An entry of one player, or of a pair. */
export interface TournamentEntry extends Entry {
  partner_fed_rank?: number | null;
}

export interface CompetitionEntries {
  competition: string | null;
  competitionId: string | null;
  /** What tells the competition from others of the same name. */
  unterschied: string | null;
  /** The strongest first. */
  entries: TournamentEntry[];
}

type EnteredTournament = Pick<
  OetvTournamentRow,
  "tournament_id" | "name" | "start_date" | "end_date" | "registration_end" | "location_city" | "federation"
>;

/** A player's entry with its tournament, which may not have arrived yet. */
export interface PlayerEntry extends Entry {
  tournament: EnteredTournament | null;
}

/**
 * Embeds the related tournament row under the key `tournament`. The columns repeat those of
 * `EnteredTournament`, so a new field has to be added in both places.
 */
const ENTERED_TOURNAMENT =
  "tournament:oetv_tournaments(tournament_id, name, start_date, end_date, registration_end, location_city, federation)";

const entries = () => backend.from("oetv_tournament_registrations");

/**
 * Empty name parts are dropped, so a lone last name gets no leading space; if nothing but blanks
 * is left, the translated placeholder is used.
 */
export const entryName = ({ firstname, lastname }: Pick<Entry, "firstname" | "lastname">): string =>
  [firstname, lastname].filter(Boolean).join(" ").trim() || translate(gemerkteSprache(), "common.noName");

// --- Entry list of a tournament ---

/** A pair is entered as two rows; the first one stays and learns the partner's ITN. */
export function fasseDoppel(rows: readonly Entry[]): TournamentEntry[] {
  const byPlayer = new Map(rows.map((row) => [row.player_id, row]));
  const pairs = new Set<string>();
  return rows.flatMap((row): TournamentEntry[] => {
    if (!row.partner_id) return [row];
    const pair = pairKey(row.player_id, row.partner_id);
    if (pairs.has(pair)) return [];
    pairs.add(pair);
    // Null when the partner has no row of their own in this list or has no ITN there.
    return [{ ...row, partner_fed_rank: byPlayer.get(row.partner_id)?.fed_rank ?? null }];
  });
}

/**
 * Sorting makes the key the same from either partner's row: "7" with "3" and "3" with "7" both
 * give "3|7". The rest parameter is a new array, so sorting it touches nothing of the caller's.
 */
export const pairKey = (...ids: [string, string]): string => ids.sort().join("|");

/** The ITN that an entry is ranked by; a pair has one only when both players do. */
export function teamWertung(entry: TournamentEntry): number | null {
  const { fed_rank, partner_fed_rank } = entry;
  if (!entry.partner_id && !entry.partner_name) return fed_rank;
  // The mean of both, so 5 and 6 give 5.5. A partner known by name only has no ITN here, which
  // makes the result null.
  return fed_rank == null || partner_fed_rank == null ? null : (fed_rank + partner_fed_rank) / 2;
}

function byRating(a: TournamentEntry, b: TournamentEntry): number {
  // A pair with one known ITN is placed by that one, though `teamWertung` gives it none. Entries
  // without any ITN share the largest number and so end up last, ordered by name.
  const place = (entry: TournamentEntry) =>
    teamWertung(entry) ?? entry.fed_rank ?? entry.partner_fed_rank ?? Number.MAX_VALUE;
  return place(a) - place(b) || entryName(a).localeCompare(entryName(b));
}

type Competition = Pick<OetvCompetitionRow, "competition_id" | "category" | "fed_rank_from" | "fed_rank_to">;

function distinctionOf({ category, fed_rank_from: from, fed_rank_to: to }: Competition): string | null {
  // The bounds are put in order first, so 7 and 5 read as 5 to 7 whichever column holds which.
  if (from != null && to != null) return `ITN ${fmtItn(Math.min(from, to))} – ${fmtItn(Math.max(from, to))}`;
  if (from != null) return `ITN ${fmtItn(from)}+`;
  if (to != null) return translate(gemerkteSprache(), "oetv.itnUpTo", { v: fmtItn(to) });
  return category?.trim() || null;
}

/** Who is entered in which competition. */
export async function listTournamentEntries(tournamentId: string): Promise<CompetitionEntries[]> {
  // The entries are fetched in pages by separate queries, so they need a fixed order; otherwise a
  // row could show up on two pages or on none.
  const [entered, competitions] = await Promise.all([
    alleSeiten((from, to) =>
      entries()
        .select("*")
        .eq("tournament_id", tournamentId)
        .order("player_id")
        .order("competition_id")
        .order("competition")
        .range(from, to),
    ),
    backend
      .from("oetv_competitions")
      .select("competition_id, category, fed_rank_from, fed_rank_to")
      .eq("tournament_id", tournamentId),
  ]);
  // Serves only to tell namesakes apart. Without these rows the entries are still listed, with
  // `unterschied` null.
  const known = new Map((competitions.data ?? []).map((row) => [row.competition_id, row]));
  // Rows without a competition id are grouped by name, and the prefix keeps such a name from
  // meeting an id.
  const blocks = [...groupBy(entered, (row) => row.competition_id ?? `name:${row.competition}`).values()];
  const namesakes = groupBy(blocks, ([first]) => first?.competition ?? null);

  return blocks
    .map((rows): CompetitionEntries => {
      const { competition = null, competition_id = null } = rows[0] ?? {};
      // Counts groups, not entries: two competitions with the same name but different ids make
      // each other twins, and only twins get an `unterschied`.
      const twin = (namesakes.get(competition)?.length ?? 0) > 1;
      const details = twin && competition_id ? known.get(competition_id) : undefined;
      return {
        competition,
        competitionId: competition_id,
        unterschied: details ? distinctionOf(details) : null,
        entries: fasseDoppel(rows).sort(byRating),
      };
    })
    .sort(
      (a, b) =>
        (a.competition ?? "").localeCompare(b.competition ?? "") ||
        (a.unterschied ?? "").localeCompare(b.unterschied ?? ""),
    );
}

// --- Entries of a player ---

/** What a player is entered in and has not finished yet, next tournament first. */
export async function entriesOfPlayer(playerId: string): Promise<PlayerEntry[]> {
  const { data, error } = await entries().select(`*, ${ENTERED_TOURNAMENT}`).eq("player_id", playerId);
  if (error) throw error;
  const heute = todayUtc();
  // "9999" sorts after any ordinary date text, which puts entries without a known start last.
  const start = ({ tournament }: PlayerEntry) => tournament?.start_date ?? "9999";
  // The end date decides, then the start date. With neither, today is compared with itself and the
  // entry stays; a tournament ending today stays as well.
  return data
    .filter(({ tournament }) => (tournament?.end_date ?? tournament?.start_date ?? heute) >= heute)
    .sort((a, b) => compareText(start(a), start(b)));
}

export async function myEntries(): Promise<PlayerEntry[]> {
  const link = await getMyOetvLink();
  // Without a linked player number there is nothing to ask for, and the list is empty rather than
  // an error.
  return link?.nu_intern_nr ? entriesOfPlayer(link.nu_intern_nr) : [];
}

/** The tournaments a player is or was entered in. */
export async function gemeldeteTurnierIds(playerId: string | null | undefined): Promise<string[]> {
  if (!playerId) return [];
  const { data, error } = await entries().select("tournament_id").eq("player_id", playerId);
  if (error) throw error;
  // A player entered in several competitions of one tournament has a row for each, so repeated ids
  // are removed.
  return [...new Set(data.map((row): string => row.tournament_id))];
}

export interface RegistrationCount {
  tournament_id: string;
  entries: number;
}

/**
 * Returns the counts keyed by tournament id. An id for which no row comes back is missing from the
 * map, not 0, so callers must handle undefined.
 */
export async function registrationCounts(
  tournamentIds: readonly string[],
): Promise<Map<string, RegistrationCount>> {
  if (tournamentIds.length === 0) return new Map();
  const { data, error } = await backend
    .from("oetv_registration_counts")
    .select("*")
    .filter("tournament_id", "in", inList(tournamentIds))
    .overrideTypes<RegistrationCount[], { merge: false }>();
  if (error) throw error;
  return new Map(data.map((row) => [row.tournament_id, row]));
}

/** Days until the tournament of an entry closes its list. */
export const entryDeadline = ({ tournament }: PlayerEntry, jetzt?: Date): number | null =>
  kalendertageBis(tournament?.registration_end, jetzt);
