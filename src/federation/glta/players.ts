import { backend } from "@/backend/client";
import { rpcFehlt } from "@/backend/fallback";
import { searchPattern } from "@/backend/filters";
import { resolvePlayer } from "@/backend/identity";
import { alleSeiten, inPages } from "@/backend/pages";
import type { GltaDrawMatchRow, GltaRankingRow } from "../types";
import { isBetween, istEinzelDraw } from "./draw-matches";
import type { GltaPerson } from "./person";
import { entryRankingRows } from "./rankings";

const HITS_MAX = 60;

export interface GltaProfile {
  profileGuid: string;
  name: string;
  country: string | null;
  points: number | null;
  rank: number | null;
}

/** Ranking rows of the players found, several for each player. */
export async function searchGltaPlayers(text: string): Promise<GltaRankingRow[]> {
  const search = text.trim();
  const found = await inPages((from, to) =>
    backend.rpc("glta_search_players", { p_q: search }).range(from, to),
  );
  if (!found.error) return found.data ?? [];
  if (!rpcFehlt(found.error)) throw found.error;
  const { data, error } = await backend
    .from("glta_rankings")
    .select("*")
    .regexIMatch("name", searchPattern(search))
    .order("points", { ascending: false, nullsFirst: false })
    .limit(HITS_MAX);
  if (error) throw error;
  return data;
}

/** Tells a search without hits from a ranking that was never published. */
export async function gltaRankingsVorhanden(): Promise<boolean> {
  const { data, error } = await backend.from("glta_rankings").select("pub").limit(1);
  if (error) throw error;
  return data.length > 0;
}

/** Null where nobody has this name in the rankings, and where several players have. */
export async function gltaProfileForName(name: string): Promise<GltaProfile | null> {
  const p_name = name.trim();
  if (!p_name) return null;
  const { data, error } = await backend.rpc("glta_profile_for_name", { p_name });
  if (error) throw error;
  const [row] = data;
  if (!row?.profile_guid || data.some(({ profile_guid }) => profile_guid !== row.profile_guid)) return null;
  return {
    profileGuid: row.profile_guid,
    name: row.name ?? p_name,
    country: row.country,
    points: row.points,
    rank: row.rank,
  };
}

/** The player with a number, where the rankings know whose name it is. */
export async function identified({ name, guid }: GltaPerson): Promise<GltaPerson> {
  const profile = guid ? null : await gltaProfileForName(name).catch(() => null);
  return { name, guid: guid ?? profile?.profileGuid ?? null };
}

export async function gltaGuidForName(name: string): Promise<string | null> {
  return name.trim() ? (await resolvePlayer(name.trim())).gltaGuid : null;
}

/** The player's singles and doubles ranking, as far as there are any. */
export async function gltaEntryRankings(profileGuid: string): Promise<GltaRankingRow[]> {
  const rows = await alleSeiten((from, to) =>
    backend
      .from("glta_rankings")
      .select("*")
      .eq("profile_guid", profileGuid)
      .order("category")
      .order("pub")
      .range(from, to),
  );
  return entryRankingRows(rows);
}

/** The singles that two players played against each other. */
export async function gltaH2h(a: GltaPerson, b: GltaPerson): Promise<GltaDrawMatchRow[]> {
  const { data, error } = await backend.rpc("glta_h2h", { p_a: a.name, p_b: b.name });
  if (error) throw error;
  return ((data ?? []) as GltaDrawMatchRow[]).filter((row) => istEinzelDraw(row) && isBetween(row, a, b));
}
