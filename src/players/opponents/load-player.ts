import { backend } from "@/backend/client";
import { spanne } from "@/backend/measure";
import { compareText } from "@/common/compare-text";
import { todayUtc } from "@/common/days";
import { gltaMatchesOf } from "@/federation/glta/draw-matches";
import { identified } from "@/federation/glta/players";
import { entriesOfPlayer, entryName, type PlayerEntry } from "@/federation/oetv/entries";
import { ensureOetvPlayer } from "@/federation/oetv/player-service";
import { type FormValue, formWert } from "@/federation/rating/form";
import { fremdeAlsFormPartie } from "@/federation/rating/form-match";
import type { OetvPlayerMatchRow, OetvPlayerStatsRow } from "@/federation/types";
import { gltaToTourMatch } from "@/matches/tour-stats/tour-match";
import type { TourMatch } from "@/matches/tour-stats/types";

/** What the mirror tells of an ÖTV player. */
export interface MasterData {
  name: string;
  club: string | null;
  /** Short name of the regional federation. */
  federation: string | null;
  alter: number | null;
  birthyear: number | null;
  itn: number | null;
  natRank: number | null;
}

export interface OpponentSummary extends MasterData {
  playerId: string;
  entries: PlayerEntry[];
  stats: OetvPlayerStatsRow | null;
  /** Newest first. */
  history: OetvPlayerMatchRow[];
  form: FormValue | null;
  formUnbekannt: boolean;
  /** The day that the form is of. */
  formStichtag: string;
}

/** One side of a comparison. */
export interface ComparedPlayer extends OpponentSummary {
  gltaMatches: TourMatch[];
}

// --- Reading ---

const PAGE = 1000;
const PAGES_MAX = 5;

async function loadStats(playerId: string): Promise<OetvPlayerStatsRow | null> {
  const { data, error } = await backend
    .from("oetv_player_stats")
    .select("*")
    .eq("player_id", playerId)
    .maybeSingle();
  if (error) throw error;
  return data;
}

/** A page that cannot be read ends the history early: what is there is worth showing. */
async function loadHistory(playerId: string): Promise<OetvPlayerMatchRow[]> {
  const rows: OetvPlayerMatchRow[] = [];
  for (let page = 0; page < PAGES_MAX; page += 1) {
    const { data } = await backend
      .from("oetv_player_matches")
      .select("*")
      .eq("player_id", playerId)
      .order("played_on", { ascending: false })
      .order("match_key", { ascending: false })
      .range(page * PAGE, (page + 1) * PAGE - 1);
    rows.push(...(data ?? []));
    if ((data?.length ?? 0) < PAGE) break;
  }
  return rows;
}

/** Null for a player of whom there is not even a name. */
export function stammdaten(
  entries: readonly PlayerEntry[],
  stats: OetvPlayerStatsRow | null,
  year = new Date().getFullYear(),
): MasterData | null {
  const source = entries[0] ?? stats;
  if (!source || !(source.firstname?.trim() || source.lastname?.trim())) return null;
  // Both are copies of different days.
  const [rated] = [...(stats ? [stats] : []), ...entries]
    .filter(({ fed_rank }) => fed_rank !== null)
    .sort((a, b) => compareText(b.synced_at ?? "", a.synced_at ?? ""));
  const birthyear = stats?.birthyear ?? null;
  return {
    name: entryName(source),
    club: source.club_name || stats?.club_name || null,
    federation: source.fed_nickname || stats?.fed_nickname || null,
    alter: stats?.age ?? (birthyear === null ? null : year - birthyear),
    birthyear,
    itn: rated?.fed_rank ?? null,
    natRank: rated?.nat_rank ?? null,
  };
}

type Known = Pick<OpponentSummary, "entries" | "stats"> & { master: MasterData };

/** Null for a player whom the mirror does not know. Fails when it could not be asked. */
async function loadKnown(playerId: string): Promise<Known | null> {
  const [entered, found] = await Promise.all([
    entriesOfPlayer(playerId).catch(() => null),
    loadStats(playerId).catch(() => undefined),
  ]);
  const entries = entered ?? [];
  const stats = found ?? null;
  const master = stammdaten(entries, stats);
  if (!master && (entered === null || found === undefined)) throw new Error("offline");
  return master && { entries, stats, master };
}

/** The name alone, for a player who is not shown yet. */
export const loadPlayerName = async (playerId: string): Promise<string | null> =>
  (await loadKnown(playerId))?.master.name ?? null;

/** Null for a player whom the mirror does not know. Fails when it could not be asked. */
export const loadOpponentKurz = (playerId: string, day = todayUtc()): Promise<OpponentSummary | null> =>
  spanne("loadOpponentKurz", async () => {
    const [known, history] = await Promise.all([loadKnown(playerId), loadHistory(playerId).catch(() => [])]);
    if (!known) return null;
    const { master, entries, stats } = known;
    return {
      playerId,
      ...master,
      entries,
      stats,
      history,
      form: formWert(history.map(fremdeAlsFormPartie), day),
      formUnbekannt: history.length === 0,
      formStichtag: day,
    };
  });

/** The ÖTV does not know its players' numbers on the tour. */
async function loadTourMatches(name: string): Promise<TourMatch[]> {
  const player = await identified({ name, guid: null });
  return (await gltaMatchesOf(player)).flatMap((row) => gltaToTourMatch(row, player) ?? []);
}

export const loadOpponentVergleich = (playerId: string): Promise<ComparedPlayer | null> =>
  spanne("loadOpponentVergleich", async () => {
    const player = await loadOpponentKurz(playerId);
    return player && { ...player, gltaMatches: await loadTourMatches(player.name).catch(() => []) };
  });

// --- Bringing the mirror up to date ---

const FRESH_MS = 5.5 * 3_600_000;

export function spiegelVeraltet(
  stats: Pick<OetvPlayerStatsRow, "synced_at"> | null,
  now = Date.now(),
): boolean {
  const synced = Date.parse(stats?.synced_at ?? "");
  return Number.isNaN(synced) || now - synced > FRESH_MS;
}

/**
 * Has the backend fetch a player whose copy is old, and loads the player again if that brought anything. Otherwise the
 * given one comes back.
 */
export async function nachziehen<Player extends Pick<OpponentSummary, "stats">>(
  playerId: string,
  loaded: Player | null,
  lade: (playerId: string) => Promise<Player | null>,
): Promise<Player | null> {
  if (loaded && !spiegelVeraltet(loaded.stats)) return loaded;
  const source = await ensureOetvPlayer(playerId);
  const isNews = source === "portal" || (source === "mirror" && !loaded);
  return isNews ? ((await lade(playerId)) ?? loaded) : loaded;
}

export const vergleichNachziehen = (
  playerId: string,
  loaded: ComparedPlayer | null,
): Promise<ComparedPlayer | null> => nachziehen(playerId, loaded, loadOpponentVergleich);
