import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import type { OetvPlayerStatsRow } from "../types";
import type { FormValue } from "./form";
import { formenAusZeilen, type PlayerModelProfile, type ProfileRow, profileAusZeilen } from "./profiles";

/** The most rows the backend gives at once. */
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

/** A full answer was cut off, so the ids are asked for again in halves. A single id keeps its newest rows. */
export async function holeVollstaendig<Row>(
  ids: readonly string[],
  fetchRows: (ids: readonly string[]) => Promise<Row[]>,
  limit = ZEILEN_LIMIT,
): Promise<Row[]> {
  const rows = await fetchRows(ids);
  if (rows.length < limit || ids.length < 2) return rows;
  const half = Math.ceil(ids.length / 2);
  const halves = [ids.slice(0, half), ids.slice(half)];
  return (await Promise.all(halves.map((part) => holeVollstaendig(part, fetchRows, limit)))).flat();
}

async function inBlocks<Row>(
  ids: readonly string[],
  fetchRows: (ids: readonly string[]) => Promise<Row[]>,
): Promise<Row[]> {
  return (await Promise.all(bloecke(ids).map(fetchRows))).flat();
}

/** Federation matches of many players, from the given day on. What cannot be read is left out. */
export function ladeFormZeilen(ids: readonly string[], ab?: string): Promise<ProfileRow[]> {
  const fetchRows = async (block: readonly string[]) => {
    const matches = backend.from("oetv_player_matches").select(COLUMNS);
    const since = ab ? matches.gte("played_on", ab) : matches;
    const { data } = await since
      .filter("player_id", "in", inList(block))
      .order("played_on", { ascending: false })
      .limit(ZEILEN_LIMIT)
      .overrideTypes<ProfileRow[], { merge: false }>();
    return data ?? [];
  };
  return inBlocks(ids, (block) => holeVollstaendig(block, fetchRows));
}

export async function ladeJahrgaenge(ids: readonly string[]): Promise<Map<string, number | null>> {
  const rows = await inBlocks(ids, async (block) => {
    const { data } = await backend
      .from("oetv_player_stats")
      .select("player_id, birthyear")
      .filter("player_id", "in", inList(block))
      .overrideTypes<Pick<OetvPlayerStatsRow, "player_id" | "birthyear">[], { merge: false }>();
    return data ?? [];
  });
  return new Map(rows.map((row) => [row.player_id, row.birthyear ?? null]));
}

export async function ladeFormen(ids: readonly string[], stichtag: string): Promise<Map<string, FormValue>> {
  return formenAusZeilen(await ladeFormZeilen(ids), stichtag);
}

export async function ladeProfile(
  ids: readonly string[],
  stichtag: string,
): Promise<Map<string, PlayerModelProfile>> {
  const [rows, birthYears] = await Promise.all([ladeFormZeilen(ids), ladeJahrgaenge(ids)]);
  return profileAusZeilen(rows, stichtag, birthYears);
}
