import { backend } from "@/backend/client";
import { foldName } from "@/backend/fold-name";
import { spanne } from "@/backend/measure";
import { compareText } from "@/common/compare-text";
import { type GltaProfile, gltaProfileForName } from "@/federation/glta/players";
import { entriesOfPlayer, entryName, type PlayerEntry } from "@/federation/oetv/entries";
import { getMyOetvLink, listOetvMatches } from "@/federation/oetv/mirror";
import { ensureOetvPlayer } from "@/federation/oetv/player-service";
import { type FormValue, formWert } from "@/federation/rating/form";
import { eigeneAlsFormPartie, fremdeAlsFormPartie } from "@/federation/rating/form-match";
import type { OetvMatchRow, OetvPlayerMatchRow, OetvPlayerStatsRow } from "@/federation/types";
import { fromLocalRow, type MyMatch } from "@/matches/history/my-match";
import { listMatches } from "@/store/matches";
import {
  type CommonGround,
  commonOpponents,
  historyEncounters,
  ownEncounters,
  recordedEncounters,
} from "./common-ground";
import { doppelGegen, type HeadToHeadRecord, headToHead } from "./head-to-head";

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

/** An ÖTV player, and everything that the user has to do with them. */
export interface OpponentDossier extends MasterData {
  playerId: string;
  entries: PlayerEntry[];
  stats: OetvPlayerStatsRow | null;
  /** Newest first. */
  history: OetvPlayerMatchRow[];
  h2h: HeadToHeadRecord;
  doppel: HeadToHeadRecord;
  /** Singles that only the user's own recordings know. */
  h2hLocal: { wins: number; losses: number } | null;
  common: CommonGround;
  form: FormValue | null;
  formUnbekannt: boolean;
  myForm: FormValue | null;
  myFormUnbekannt: boolean;
  myBirthyear: number | null;
  /** The day that both forms are of. */
  formStichtag: string;
  glta: GltaProfile | null;
}

// --- Reading ---

const PAGE = 1000;
const PAGES_MAX = 5;

async function loadStats(playerId: string): Promise<OetvPlayerStatsRow | null> {
  const { data, error } = await backend
    .from("oetv_player_stats")
    .select("*")
    .eq("player_id", playerId)
    .maybeSingle<OetvPlayerStatsRow>();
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

export function jahrgangAusDatum(date: string | null | undefined): number | null {
  const year = Number.parseInt((date ?? "").slice(0, 4), 10);
  return year > 1800 ? year : null;
}

/** The recorded singles that the federation does not list, so that no match counts twice. */
export function recordedOnly(recorded: readonly MyMatch[], official: readonly OetvMatchRow[]): MyMatch[] {
  const keyOf = (day: string | null, name: string | null | undefined) =>
    `${(day ?? "").slice(0, 10)}|${foldName(name)}`;
  const listed = new Set(official.map((row) => keyOf(row.played_on, row.opponent_name)));
  return recorded.filter(
    ({ single, playedOn, opponents }) => single === true && !listed.has(keyOf(playedOn, opponents[0])),
  );
}

function recordAgainst(recorded: readonly MyMatch[], name: string): OpponentDossier["h2hLocal"] {
  const key = foldName(name);
  const duels = recorded.filter(({ opponents }) => key !== "" && foldName(opponents[0]) === key);
  const wins = duels.filter(({ won }) => won === true).length;
  return duels.length > 0 ? { wins, losses: duels.length - wins } : null;
}

const todayUtc = () => new Date().toISOString().slice(0, 10);

/** Null for a player whom the mirror does not know. Fails when it could not be asked. */
export const loadOpponent = (playerId: string, stichtag = todayUtc()): Promise<OpponentDossier | null> =>
  spanne("loadOpponent", async () => {
    const [entered, known, history, mine, recordings, link] = await Promise.all([
      entriesOfPlayer(playerId).catch(() => null),
      loadStats(playerId).catch(() => undefined),
      loadHistory(playerId).catch(() => []),
      listOetvMatches().catch(() => []),
      listMatches().catch(() => []),
      getMyOetvLink().catch(() => null),
    ]);
    const entries = entered ?? [];
    const stats = known ?? null;
    const master = stammdaten(entries, stats);
    if (!master) {
      if (entered === null || known === undefined) throw new Error("offline");
      return null;
    }
    const glta = await gltaProfileForName(master.name).catch(() => null);
    const recorded = recordedOnly(
      recordings.flatMap((row) => fromLocalRow(row) ?? []),
      mine,
    );
    return {
      playerId,
      ...master,
      entries,
      stats,
      history,
      h2h: headToHead(mine, master.name, playerId),
      doppel: doppelGegen(mine, master.name, playerId),
      h2hLocal: recordAgainst(recorded, master.name),
      common: commonOpponents(
        [...mine.flatMap(ownEncounters), ...recorded.flatMap(recordedEncounters)],
        history.flatMap(historyEncounters),
      ),
      form: formWert(history.map(fremdeAlsFormPartie), stichtag),
      formUnbekannt: history.length === 0,
      myForm: formWert(mine.map(eigeneAlsFormPartie), stichtag),
      myFormUnbekannt: mine.length === 0,
      myBirthyear: jahrgangAusDatum(link?.birthdate),
      formStichtag: stichtag,
      glta,
    };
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
 * Has the backend fetch a player whose copy is old, and loads the dossier again if that brought anything. Otherwise
 * the given one comes back.
 */
export async function dossierNachziehen(
  playerId: string,
  loaded: OpponentDossier | null,
): Promise<OpponentDossier | null> {
  if (loaded && !spiegelVeraltet(loaded.stats)) return loaded;
  const source = await ensureOetvPlayer(playerId);
  const isNews = source === "portal" || (source === "mirror" && !loaded);
  return isNews ? ((await loadOpponent(playerId)) ?? loaded) : loaded;
}

export const loadOpponentDeep = async (playerId: string): Promise<OpponentDossier | null> =>
  dossierNachziehen(playerId, await loadOpponent(playerId));
