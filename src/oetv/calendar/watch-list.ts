/*
 * Keeps the account's watch list of tournaments in the backend and tells subscribers when it has
 * changed. A toggle goes through `inTurn` under a key of its own tournament, writes or deletes the
 * row, and then reports the change. Reading the list takes two steps: first the ids, then the
 * tournament rows for them, which are sorted before they are returned.
 */
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { compareText } from "@/common/compare-text";
import { inTurn } from "@/common/in-turn";
import type { OetvTournamentRow } from "@/federation/types";
import { listChanges } from "@/tournaments/list-changes";
import type { WatchListAccess } from "@/tournaments/use-stars";
import { istTurnierVorbei } from "./tournament-days";

/**
 * Shared by the whole module: what is saved here reaches those who subscribed through the exported
 * function as well as through `oetvWatchList`.
 */
const changes = listChanges();
export const merklisteAbonnieren = changes.subscribe;
export const merklisteStand = changes.count;

const favorites = () => backend.from("oetv_tournament_favorites");

/** Puts a tournament on the account's watch list or takes it off. `source` names the screen that does it. */
export const toggleFavoriteTournament = (id: string, on: boolean, source?: string): Promise<void> =>
  inTurn(`oetv_tournament_favorites ${id}`, () => saveFavorite(id, on, source));

async function addFavorite(id: string) {
  const account = await eigeneKontoId();
  if (!account) throw new Error("nicht angemeldet");
  // With the upsert, adding a tournament that is already on the list leaves one row instead of
  // failing as a duplicate.
  return favorites().upsert({ user_id: account, tournament_id: id }, { onConflict: "user_id,tournament_id" });
}

async function saveFavorite(id: string, on: boolean, source?: string): Promise<void> {
  const { error } = on ? await addFavorite(id) : await favorites().delete().eq("tournament_id", id);
  // Thrown before the report, so that subscribers hear only of changes that were saved.
  if (error) throw error;
  changes.report(source);
}

export async function listFavoriteTournamentIds(): Promise<string[]> {
  const { data, error } = await favorites().select("tournament_id");
  if (error) throw error;
  return data.map((row): string => row.tournament_id);
}

export const oetvWatchList: WatchListAccess = {
  world: "itn",
  read: listFavoriteTournamentIds,
  save: toggleFavoriteTournament,
  subscribe: changes.subscribe,
};

export async function listFavoriteTournaments(): Promise<OetvTournamentRow[]> {
  const ids = await listFavoriteTournamentIds();
  if (ids.length === 0) return [];
  const { data, error } = await backend
    .from("oetv_tournaments")
    .select("*")
    .filter("tournament_id", "in", inList(ids));
  if (error) throw error;
  return sortiereWatchlist(data);
}

/** What is to come first, the nearest on top; below it what is over, the latest on top. */
export function sortiereWatchlist<Row extends Pick<OetvTournamentRow, "start_date" | "end_date">>(
  rows: readonly Row[],
  now: Date = new Date(),
): Row[] {
  // Sorts a tournament without a start day behind the dated ones.
  const start = (row: Row) => row.start_date ?? "9999";
  const byStart = [...rows].sort((a, b) => compareText(start(a), start(b)));
  const isOver = (row: Row) => istTurnierVorbei(row, now);
  // Both filters keep the order by start, so only the second part has to be turned round. With
  // starts on 1 and 3 May (over) and on 10 and 20 May (to come), the result is 10, 20, 3, 1.
  return [...byStart.filter((row) => !isOver(row)), ...byStart.filter(isOver).reverse()];
}
