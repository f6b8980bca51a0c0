import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { holeVollstaendig } from "@/backend/pages";
import { heuteLokal } from "@/i18n/formats";
import type { FormValue } from "./form";
import { formenAusZeilen, type PlayerModelProfile, type ProfileRow, profileAusZeilen } from "./profiles";

/** More than a block of players has, so that one request is enough where the backend allows it. */
const ZEILEN_LIMIT = 8000;
const BLOCK = 15;

const COLUMNS =
  "player_id, match_key, played_on, won, result, single, fed_rank, opponent_rank, opponent_name, discarded, partner_rank, opponent_partner_rank";

export function bloecke(ids: readonly string[], size = BLOCK): string[][] {
  const distinct = [...new Set(ids.filter(Boolean))];
  return Array.from({ length: Math.ceil(distinct.length / size) }, (_, i) =>
    distinct.slice(i * size, (i + 1) * size),
  );
}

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

/** Federation matches of many players, from the given day on. */
export function ladeFormZeilen(
  ids: readonly string[],
  ab?: string,
  { streng = false }: Strictness = {},
): Promise<ProfileRow[]> {
  const fetchRows = async (block: readonly string[], from: number) => {
    const matches = backend.from("oetv_player_matches").select(COLUMNS);
    const since = ab ? matches.gte("played_on", ab) : matches;
    const { data, error } = await since
      .filter("player_id", "in", inList(block))
      .order("played_on", { ascending: false })
      .order("player_id")
      .order("match_key")
      .range(from, from + ZEILEN_LIMIT - 1);
    if (error && streng) throw error;
    return data ?? [];
  };
  return inBlocks(ids, (block) => holeVollstaendig(block, fetchRows));
}

export async function ladeJahrgaenge(ids: readonly string[]): Promise<Map<string, number | null>> {
  const rows = await inBlocks(ids, async (block) => {
    const { data } = await backend
      .from("oetv_player_stats")
      .select("player_id, birthyear")
      .filter("player_id", "in", inList(block));
    return data ?? [];
  });
  return new Map(rows.map((row) => [row.player_id, row.birthyear ?? null]));
}

export async function ladeFormen(ids: readonly string[], stichtag: string): Promise<Map<string, FormValue>> {
  return formenAusZeilen(await ladeFormZeilen(ids), stichtag);
}

/** The day whose form belongs to a match: its own, or today while it is still to come. */
export function formTagFuer(matchDay: string | null | undefined, heute = heuteLokal()): string {
  const day = matchDay?.slice(0, 10);
  return day && day < heute ? day : heute;
}

export async function ladeProfile(
  ids: readonly string[],
  stichtag: string,
  strictness?: Strictness,
): Promise<Map<string, PlayerModelProfile>> {
  const [rows, birthYears] = await Promise.all([
    ladeFormZeilen(ids, undefined, strictness),
    ladeJahrgaenge(ids),
  ]);
  return profileAusZeilen(rows, stichtag, birthYears);
}
