/*
 * Reads results, coming matches and standings of the account's favourites and joins them into one
 * row per federation player. favoriteResults and favoriteUpcoming send pending favourites first,
 * then query and convert the rows; both reject on an error. favoritePlayers runs these reads side
 * by side with the two standings queries, replaces what failed by a blank, and sorts with
 * byInterest. It takes the first match found for a player, so it relies on the order in which the
 * queries return them.
 */
import { backend } from "@/backend/client";
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { number, text } from "@/common/values";
import { type FavoriteResult, type FavoriteUpcoming, isSameEdition } from "@/federation/favorite-groups";
import { entryRankingRows } from "@/federation/glta/rankings";
import { fmtItn } from "@/federation/rating/itn";
import { gemerkteSprache } from "@/i18n/language";
import { translate } from "@/i18n/translate";
import type { Favorite } from "./favorite";
import { sendFavorites } from "./favorites";

/** How many of the favourites' newest results the rows are made of. A shorter answer is all there is. */
export const FENSTER = 200;

/**
 * Shared by all favourites of both federations: a player whose next match lies behind 60 sooner
 * ones gets next null.
 */
const UPCOMING_MAX = 60;

/** A remembered player with what the federation knows of them now. */
export interface FavoritePlayer {
  refType: "oetv" | "glta";
  refKey: string;
  name: string;
  /** ITN or rank, with its name. */
  standing: string | null;
  last: FavoriteResult | null;
  next: FavoriteUpcoming | null;
  /** At the tournament of the last result. */
  eventRecord: { won: number; lost: number } | null;
  itnDelta: number | null;
  /**
   * Has to be checked before resultsComplete, which is also true after a failed load, since 0
   * results are fewer than FENSTER.
   */
  resultsLoaded: boolean;
  /** Whether a player without a result has none at all. */
  resultsComplete: boolean;
}

type Row = Record<string, unknown>;

/**
 * Makes ids comparable as strings: 7 becomes "7" and 0 becomes "0", while null, undefined and ""
 * become null.
 */
const reference = (value: unknown) => (value == null ? null : String(value) || null);
const names = (value: unknown) => (Array.isArray(value) ? value.flatMap((name) => text(name) ?? []) : []);

/**
 * The part that both views share. A source other than "oetv" counts as glta, and a missing ref_key
 * becomes "".
 */
const common = (row: Row) => ({
  source: row.source === "oetv" ? ("oetv" as const) : ("glta" as const),
  refKey: reference(row.ref_key) ?? "",
  playerName: text(row.player_name),
  tournament: text(row.tournament),
  roundInfo: text(row.round_info),
  opponents: names(row.opponents),
  tournamentRef: reference(row.tournament_ref),
});

/** Federation results of the players whom the account remembers, newest first. */
export async function favoriteResults(limit = 6): Promise<FavoriteResult[]> {
  // The view answers for favourites known to the backend, so one starred a moment ago has to be
  // sent before the query.
  await sendFavorites();
  // On the same day the later round comes first, then the higher match_ref. favoritePlayers takes
  // the first row of a player as the last result, so a change of this order changes what it shows.
  const { data, error } = await backend
    .from("favorite_recent_results")
    .select(
      "source, ref_key, player_name, tournament, venue, played_on, round_info, round_no, opponents, won, score, itn_delta, tournament_ref, match_ref, draw_key, draw_no",
    )
    .order("played_on", { ascending: false, nullsFirst: false })
    .order("round_no", { ascending: false, nullsFirst: false })
    .order("match_ref", { ascending: false })
    .limit(limit);
  if (error) throw error;
  return data.map((row) => ({
    ...common(row),
    venue: text(row.venue),
    playedOn: text(row.played_on),
    roundNo: number(row.round_no),
    won: typeof row.won === "boolean" ? row.won : null,
    score: text(row.score),
    itnDelta: number(row.itn_delta),
    drawKey: reference(row.draw_key),
    drawNo: number(row.draw_no),
    matchRef: reference(row.match_ref),
  }));
}

/** What the players whom the account remembers play next, soonest first. */
export async function favoriteUpcoming(): Promise<FavoriteUpcoming[]> {
  await sendFavorites();
  // Matches without a time come last and are the first to be cut off by the limit.
  const { data, error } = await backend
    .from("favorite_upcoming")
    // Older backends have no draw_rounds, which must not be asked for by name.
    .select("*")
    .order("when_at", { ascending: true, nullsFirst: false })
    .limit(UPCOMING_MAX);
  if (error) throw error;
  // Without the draw_rounds column, drawRounds is simply undefined.
  return data.map((row) => ({
    ...common(row),
    whenAt: text(row.when_at),
    drawRounds: row.draw_rounds,
    competition: text(row.competition),
    court: text(row.court_name),
    matchKey: reference(row.match_key),
  }));
}

type Standings = ReadonlyMap<string, string>;

async function oetvStandings(ids: readonly string[]): Promise<Standings> {
  if (ids.length === 0) return new Map();
  const { data, error } = await backend
    .from("oetv_player_stats")
    .select("player_id, fed_rank")
    .in("player_id", ids);
  if (error) throw error;
  // A player whose fed_rank is no number gets no entry, which later reads as standing null.
  return new Map(
    data.flatMap(({ player_id, fed_rank }) =>
      typeof fed_rank === "number" ? [[String(player_id), `ITN ${fmtItn(fed_rank)}`] as const] : [],
    ),
  );
}

async function gltaStandings(guids: readonly string[]): Promise<Standings> {
  if (guids.length === 0) return new Map();
  const { data, error } = await backend.from("glta_rankings").select("*").in("profile_guid", guids);
  if (error) throw error;
  const lang = gemerkteSprache();
  // Rows without a profile_guid gather under "" and are dropped below by the test of guid.
  return new Map(
    [...groupBy(data, (row) => row.profile_guid ?? "")].flatMap(([guid, rows]) => {
      // A player can have several ranking rows; the one with the most points speaks for them.
      // Missing points count as -1, so 120, null and 0 are ordered 120, 0, null.
      const [best] = entryRankingRows(rows).sort((a, b) => (b.points ?? -1) - (a.points ?? -1));
      return guid && best?.rank && best.rank > 0
        ? [[guid, translate(lang, "gw.rankN", { n: best.rank })] as const]
        : [];
    }),
  );
}

/**
 * Lists the caller has already begun to load; a query starts here just for those left out. Results
 * that resolve to null are treated like failed ones.
 */
interface Pending {
  results?: Promise<FavoriteResult[] | null>;
  naechste?: Promise<FavoriteUpcoming[]>;
}

/**
 * A row for each remembered federation player, who plays next first. Never fails because something could not be
 * read; callers who show the lists too hand them in.
 */
export async function favoritePlayers(
  favorites: readonly Favorite[],
  { results = favoriteResults(FENSTER), naechste = favoriteUpcoming() }: Pending = {},
): Promise<FavoritePlayer[]> {
  const keys = (type: Favorite["ref_type"]) =>
    favorites.flatMap(({ ref_type, ref_key }) => (ref_type === type ? ref_key : []));
  const none = () => new Map<string, string>();
  // The reads are caught one by one, so a failure blanks its own part and leaves the others.
  // Failed results become null and not [], because resultsLoaded must tell a failure from an empty
  // answer.
  const [loaded, upcoming, oetv, glta] = await Promise.all([
    results.catch(() => null),
    naechste.catch(() => []),
    oetvStandings(keys("oetv")).catch(none),
    gltaStandings(keys("glta")).catch(none),
  ]);
  return favorites
    .flatMap(({ ref_type: refType, ref_key: refKey, display_name }) => {
      // Favourites of type "user" and "local" have no federation data and yield no row.
      if (refType !== "oetv" && refType !== "glta") return [];
      // The source is compared as well as the key, since both federations' results are in one
      // list. Filtering keeps the order, so own[0] is the newest.
      const own = (loaded ?? []).filter((result) => result.source === refType && result.refKey === refKey);
      const last = own[0] ?? null;
      return {
        refType,
        refKey,
        name: (display_name || last?.playerName || refKey).trim(),
        standing: (refType === "oetv" ? oetv : glta).get(refKey) ?? null,
        last,
        next: upcoming.find((match) => match.source === refType && match.refKey === refKey) ?? null,
        eventRecord: last && recordAt(last, own),
        itnDelta: last?.itnDelta ?? null,
        resultsLoaded: loaded !== null,
        resultsComplete: (loaded ?? []).length < FENSTER,
      };
    })
    .sort(byInterest);
}

/**
 * Wins and losses at the tournament of the given result. isSameEdition keeps apart events that
 * bear the same name in different years.
 */
function recordAt({ tournament, playedOn }: FavoriteResult, results: readonly FavoriteResult[]) {
  if (!tournament) return null;
  const there = results.filter(
    (result) => result.tournament === tournament && isSameEdition(result.playedOn, playedOn),
  );
  // A result whose won is null counts on neither side, so the two numbers can add up to less than
  // the matches found.
  return {
    won: there.filter(({ won }) => won === true).length,
    lost: there.filter(({ won }) => won === false).length,
  };
}

/**
 * Later criteria decide when the earlier ones give 0. If just b has a next match, 1 - 0 puts b
 * first; then the sooner whenAt wins, then the newer last result (b and a are swapped for that),
 * and finally the name.
 */
const byInterest = (a: FavoritePlayer, b: FavoritePlayer): number =>
  Number(b.next !== null) - Number(a.next !== null) ||
  compareText(a.next?.whenAt ?? "", b.next?.whenAt ?? "") ||
  compareText(b.last?.playedOn ?? "", a.last?.playedOn ?? "") ||
  a.name.localeCompare(b.name);
