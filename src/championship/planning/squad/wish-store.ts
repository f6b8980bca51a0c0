import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import type { PlanTeamRef, PlayerNr } from "../../league/rows";
import { notizGekuerzt, type Wish } from "./roles";
import { type WishRow, type WishState, type WishTally, wunschStaende } from "./wishes";

// A wish belongs to a team as it goes on over the seasons, so it holds before the federation creates the new one.

/** The players' own wishes, and those that captains entered for them. */
type WishTable = "mm_bereitschaft" | "mm_bereitschaft_kapitaen";

const COLUMNS = "fed, club_nr, mannschaft, saison, player_id, wunsch, notiz, gesetzt_am";
const KEY = "fed,club_nr,mannschaft,saison,player_id";

const keyOf = ({ fed, clubNr, mannschaft }: PlanTeamRef, saison: string) => ({
  fed,
  club_nr: clubNr,
  mannschaft,
  saison,
});

async function wishesIn(table: WishTable, team: PlanTeamRef, season: string): Promise<WishRow[]> {
  const { data, error } = await backend.from(table).select(COLUMNS).match(keyOf(team, season));
  if (error) throw error;
  return data;
}

export const bereitschaften = (team: PlanTeamRef, season: string): Promise<WishRow[]> =>
  wishesIn("mm_bereitschaft", team, season);

export const bereitschaftenKapitaen = (team: PlanTeamRef, season: string): Promise<WishRow[]> =>
  wishesIn("mm_bereitschaft_kapitaen", team, season);

/** What is known of each player's wish. */
export const knownWishes = async (team: PlanTeamRef, season: string): Promise<Map<PlayerNr, WishState>> =>
  wunschStaende(...(await Promise.all([bereitschaften(team, season), bereitschaftenKapitaen(team, season)])));

async function save(table: WishTable, row: Omit<WishRow, "notiz" | "gesetzt_am">): Promise<void> {
  const { error } = await backend.from(table).upsert(row, { onConflict: KEY });
  if (error) throw error;
}

/** Without a note the stored one stays. */
export const wunschSetzen = (
  team: PlanTeamRef,
  season: string,
  playerId: PlayerNr,
  wunsch: Wish,
  notiz?: string | null,
): Promise<void> => {
  const note = notiz === undefined ? {} : { notiz: notizGekuerzt(notiz) };
  return save("mm_bereitschaft", { ...keyOf(team, season), player_id: playerId, wunsch, ...note });
};

/** What a captain enters for a player who has not answered. */
export const wunschFuerSpielerSetzen = (
  team: PlanTeamRef,
  season: string,
  playerId: PlayerNr,
  wunsch: Wish,
): Promise<void> => save("mm_bereitschaft_kapitaen", { ...keyOf(team, season), player_id: playerId, wunsch });

/** The players' wishes for all teams of a club. */
export async function meineBereitschaftenImVerein(
  fed: string,
  clubNr: string,
  saison: string,
  players: readonly PlayerNr[],
): Promise<WishRow[]> {
  if (players.length === 0) return [];
  const { data, error } = await backend
    .from("mm_bereitschaft")
    .select(COLUMNS)
    .match({ fed, club_nr: clubNr, saison })
    .filter("player_id", "in", inList(players))
    .order("mannschaft");
  if (error) throw error;
  return data;
}

const parametersOf = ({ fed, clubNr, mannschaft }: PlanTeamRef, season: string) => ({
  p_fed: fed,
  p_club_nr: clubNr,
  p_mannschaft: mannschaft,
  p_saison: season,
});

export async function stand(team: PlanTeamRef, season: string): Promise<WishTally | null> {
  const { data, error } = await backend
    .rpc("mm_bereitschaft_stand", parametersOf(team, season))
    .overrideTypes<WishTally | null, { merge: false }>();
  if (error) throw error;
  return data;
}

/** Asks those who have not answered, nobody more than once a week. Gives how many were asked. */
export async function bereitschaftEinholen(team: PlanTeamRef, season: string): Promise<number> {
  const { data, error } = await backend.rpc("mm_bereitschaft_einholen", parametersOf(team, season));
  if (error) throw error;
  return Number(data ?? 0);
}
