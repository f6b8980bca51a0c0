/*
 * Looks up the ITN of a match's players from three sources at once and merges them by precedence;
 * ids that no source covers go through an import and a second read. The lookups give pairs of id
 * and number, or a Map of them, so the merge is one Map built from all pairs. The day is passed on
 * as its first ten characters, and an empty one skips the history query.
 */
import { backend } from "@/backend/client";
import { ensureOetvPlayer } from "@/federation/oetv/player-service";
import { fremdeItnStaendeVorTag } from "@/federation/rating/foreign-itn";

/**
 * One limit for the whole query: the newest 200 rows of all the players together, not of each.
 */
const HISTORY_ROWS = 200;
const IMPORTS_MAX = 4;

type Ranked = { player_id: string; fed_rank: number | string | null };

/**
 * Null has to go before the conversion, since Number(null) is 0 and would pass for a rating.
 */
const known = (rows: Ranked[] | null): [id: string, itn: number][] =>
  (rows ?? []).flatMap(({ player_id, fed_rank }) =>
    fed_rank === null ? [] : [[player_id, Number(fed_rank)]],
  );

async function currentItn(ids: string[]) {
  const { data } = await backend.from("oetv_player_stats").select("player_id, fed_rank").in("player_id", ids);
  return known(data);
}

async function entryItn(tournamentId: string, competition: string | null, ids: string[]) {
  if (!competition) return [];
  const { data } = await backend
    .from("oetv_tournament_registrations")
    .select("player_id, fed_rank")
    .eq("tournament_id", tournamentId)
    .eq("competition", competition)
    .in("player_id", ids);
  return known(data);
}

async function itnBefore(day: string, ids: string[]) {
  if (!day) return new Map<string, number>();
  const { data } = await backend
    .from("oetv_player_matches")
    .select("player_id, played_on, fed_rank, fed_rank_delta, discarded, result")
    .in("player_id", ids)
    .lt("played_on", day)
    .order("played_on", { ascending: false })
    .limit(HISTORY_ROWS);
  return fremdeItnStaendeVorTag(data ?? [], day);
}

/**
 * The ITN of each player of a match on its day, as far as the federation tells: from the player's rated matches
 * before that day, else as entered in the competition, else the current one.
 */
export async function itnFuerPartie(
  tournamentId: string,
  competition: string | null,
  playerIds: readonly string[],
  day: string | null,
): Promise<Map<string, number>> {
  const ids = playerIds.filter((id) => /^NU\d+$/.test(id));
  if (ids.length === 0) return new Map();
  const [current, entered, before] = await Promise.all([
    currentItn(ids),
    entryItn(tournamentId, competition, ids),
    itnBefore(day?.slice(0, 10) ?? "", ids),
  ]);
  // For a repeated key the last pair wins. With 4.9 current, 5.2 entered and 5.0 from earlier
  // matches, the result is 5.0.
  const itn = new Map([...current, ...entered, ...before]);

  const missing = ids.filter((id) => !itn.has(id));
  if (missing.length === 0) return itn;
  // With six ids missing, four are imported, but the read afterwards asks for all six. It has to
  // wait for the imports, or it could miss what they bring.
  await Promise.all(missing.slice(0, IMPORTS_MAX).map(ensureOetvPlayer));
  return new Map([...itn, ...(await currentItn(missing))]);
}
