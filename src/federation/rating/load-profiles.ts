/*
 * Loads match rows and birth years for many players and turns them into form values and profiles.
 * Ids are split into blocks, and both kinds of data pass through a memo that is asked for a block
 * and answers with one promise per player. Match rows can be read strictly or leniently, while
 * birth years that fail are left out. The form and profile loaders at the end combine these reads
 * with a reference day.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { memoEach } from "@/backend/memo";
import { holeVollstaendig } from "@/backend/pages";
import { groupBy } from "@/common/group-by";
import { heuteLokal } from "@/i18n/formats";
import { ownRowsRenewed } from "../oetv/mirror";
import type { FormValue } from "./form";
import { formenAusZeilen, type PlayerModelProfile, type ProfileRow, profileAusZeilen } from "./profiles";

/** More than a block of players has, so that one request is enough where the backend allows it. */
const ZEILEN_LIMIT = 8000;
const BLOCK = 15;

const COLUMNS =
  "player_id, match_key, played_on, won, result, single, fed_rank, opponent_rank, opponent_name, discarded, partner_rank, opponent_partner_rank";

/**
 * Drops empty and repeated ids first, so 32 distinct ids give blocks of 15, 15 and 2, and an empty
 * list gives no block and thus no request.
 */
export function bloecke(ids: readonly string[], size = BLOCK): string[][] {
  const distinct = [...new Set(ids.filter(Boolean))];
  return Array.from({ length: Math.ceil(distinct.length / size) }, (_, i) =>
    distinct.slice(i * size, (i + 1) * size),
  );
}

async function careersOf(ids: readonly string[]): Promise<Map<string, ProfileRow[]>> {
  const fetchRows = async (block: readonly string[], from: number) => {
    // Ordering by day, player and match key keeps the sequence stable between pages; with the day
    // alone, rows of equal date could be repeated or skipped. The range includes its upper end,
    // hence the −1.
    const { data, error } = await backend
      .from("oetv_player_matches")
      .select(COLUMNS)
      .filter("player_id", "in", inList(block))
      .order("played_on", { ascending: false })
      .order("player_id")
      .order("match_key")
      .range(from, from + ZEILEN_LIMIT - 1);
    if (error) throw error;
    return data;
  };
  return groupBy(await holeVollstaendig(ids, fetchRows), ({ player_id }) => player_id);
}

async function birthYearsOf(ids: readonly string[]): Promise<Map<string, number | null>> {
  const { data, error } = await backend
    .from("oetv_player_stats")
    .select("player_id, birthyear")
    .filter("player_id", "in", inList(ids));
  if (error) throw error;
  return new Map(data.map((row) => [row.player_id, row.birthyear]));
}

// Draws, matches, teams and plans ask for the same players one after another.
const KEPT_MS = 5 * 60_000;
const KEPT_PLAYERS = 300;
/**
 * Both memos share the same lifetime and size but are separate, so discarding careers leaves the
 * birth years in place.
 */
const careers = memoEach(careersOf, KEPT_MS, KEPT_PLAYERS);
const birthYears = memoEach(birthYearsOf, KEPT_MS, KEPT_PLAYERS);
// Renewed own rows would otherwise stay hidden behind kept careers until these expire.
ownRowsRenewed.subscribe(careers.verwerfen);

/**
 * Blocks run in parallel and results keep the order of the blocks. One failed block rejects the
 * whole call.
 */
export async function inBlocks<Row>(
  ids: readonly string[],
  fetchRows: (ids: readonly string[]) => Promise<Row[]>,
  size = BLOCK,
): Promise<Row[]> {
  return (await Promise.all(bloecke(ids, size).map((block) => fetchRows(block)))).flat();
}

export interface Strictness {
  /** A failed read fails; otherwise what cannot be read is left out. */
  streng?: boolean;
}

/** All federation matches of many players. */
export async function ladeFormZeilen(
  ids: readonly string[],
  { streng = false }: Strictness = {},
): Promise<ProfileRow[]> {
  // Errors are caught per player, so in lenient mode one failed career does not cost the others
  // theirs.
  const found = bloecke(ids)
    .flatMap((block) => careers(block))
    .map((career) => (streng ? career : career.catch(() => undefined)));
  return (await Promise.all(found)).flatMap((rows) => rows ?? []);
}

export async function ladeJahrgaenge(ids: readonly string[]): Promise<Map<string, number | null>> {
  const found = bloecke(ids).flatMap((block) => {
    const years = birthYears(block);
    // Promises are matched to ids by position. A failed read becomes undefined and is dropped
    // below, whereas a null year is kept as an answer.
    return block.map(async (id, i) => [id, await years[i]!.catch(() => undefined)] as const);
  });
  return new Map(
    (await Promise.all(found)).flatMap(([id, year]) => (year === undefined ? [] : [[id, year]])),
  );
}

/**
 * Reads leniently: a player whose rows fail to load contributes none.
 */
export async function ladeFormen(ids: readonly string[], stichtag: string): Promise<Map<string, FormValue>> {
  return formenAusZeilen(await ladeFormZeilen(ids), stichtag);
}

/** The day whose form belongs to a match: its own, or today while it is still to come. */
export function formTagFuer(matchDay: string | null | undefined, heute = heuteLokal()): string {
  // Both are ISO days, so text comparison is enough. A match without a day gets today.
  const day = matchDay?.slice(0, 10);
  return day && day < heute ? day : heute;
}

export async function ladeProfile(
  ids: readonly string[],
  stichtag: string,
  strictness?: Strictness,
): Promise<Map<string, PlayerModelProfile>> {
  // The two reads do not depend on each other and run together. Strictness reaches the match rows
  // alone.
  const [rows, years] = await Promise.all([ladeFormZeilen(ids, strictness), ladeJahrgaenge(ids)]);
  return profileAusZeilen(rows, stichtag, years);
}
