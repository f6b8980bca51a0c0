import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { inPages } from "@/backend/pages";
import { groupBy } from "@/common/group-by";
import type { OetvPlayerMatchRow } from "../types";

// The ÖTV lists every match once for each of its players, with that player's ITN before it and the change.

/** A longer list asks for its newest matches only. */
const MATCHES_MAX = 80;

const COLUMNS =
  "player_id, played_on, fed_rank, fed_rank_delta, opponent_id, opponent_partner_id, single, discarded";

export type MovementRow = Pick<
  OetvPlayerMatchRow,
  | "player_id"
  | "played_on"
  | "fed_rank"
  | "fed_rank_delta"
  | "opponent_id"
  | "opponent_partner_id"
  | "single"
  | "discarded"
>;

/** How one match moved a player's ITN. */
export interface ItnMovement {
  vorher: number | null;
  /** Null when the federation left the result out of the rating. */
  delta: number | null;
}

type Ids = readonly (string | null | undefined)[];

const echte = (ids: Ids): string[] => ids.flatMap((id) => id || []);

export function bewegungAusZeilen(
  rows: readonly MovementRow[],
  player: string,
  opponents: readonly string[],
  doubles: boolean,
): ItnMovement | null {
  const found = rows.filter(
    (row) =>
      row.player_id === player &&
      (row.single ?? true) === !doubles &&
      [row.opponent_id, row.opponent_partner_id].some((id) => id && opponents.includes(id)),
  );
  const [row] = found;
  // Who met the same opponent twice that day has two rows, and nobody knows which is which.
  if (!row || found.length > 1 || (row.fed_rank === null && row.fed_rank_delta === null)) return null;
  return { vorher: row.fed_rank, delta: row.discarded ? null : row.fed_rank_delta };
}

/** The movements of everybody in a match, by player. */
export function bewegungenAusZeilen(
  rows: readonly MovementRow[],
  own: Ids,
  others: Ids,
): Map<string, ItnMovement> {
  const [mine, theirs] = [echte(own), echte(others)];
  const doubles = mine.length > 1 || theirs.length > 1;
  const movements = new Map<string, ItnMovement>();
  const add = (players: string[], opponents: string[]) => {
    for (const player of players) {
      const movement = bewegungAusZeilen(rows, player, opponents, doubles);
      if (movement) movements.set(player, movement);
    }
  };
  add(mine, theirs);
  add(theirs, mine);
  return movements;
}

const dayOf = (row: MovementRow): string => row.played_on?.slice(0, 10) ?? "";

export const zeilenNachTag = (rows: readonly MovementRow[]): Map<string, MovementRow[]> =>
  groupBy(rows.filter(dayOf), dayOf);

async function readRows(players: readonly string[], days: readonly string[]): Promise<MovementRow[]> {
  try {
    const { data } = await inPages((from, to) =>
      backend
        .from("oetv_player_matches")
        .select(COLUMNS)
        .filter("player_id", "in", inList(players))
        .filter("played_on", "in", inList(days))
        .order("player_id")
        .order("match_key")
        .range(from, to),
    );
    return data ?? [];
  } catch {
    return [];
  }
}

/** The movements of one match. Never fails: without them a match only shows less. */
export async function itnBewegungen(
  tag: string | null | undefined,
  own: Ids,
  others: Ids,
): Promise<Map<string, ItnMovement>> {
  const day = tag?.slice(0, 10);
  const [mine, theirs] = [echte(own), echte(others)];
  if (!day || mine.length === 0 || theirs.length === 0) return new Map();
  return bewegungenAusZeilen(await readRows([...mine, ...theirs], [day]), mine, theirs);
}

export interface MovementItem {
  tag: string;
  /** The players of the own side. */
  meine: Ids;
  gegner: Ids;
}

/** The rows of a whole list of matches by day, in one request. Never fails. */
export async function itnBewegungenListe(
  items: readonly MovementItem[],
): Promise<Map<string, MovementRow[]>> {
  const known = items.slice(0, MATCHES_MAX).filter(({ tag, gegner }) => tag && echte(gegner).length > 0);
  if (known.length === 0) return new Map();
  const players = new Set(known.flatMap(({ meine, gegner }) => echte([...meine, ...gegner])));
  const days = new Set(known.map(({ tag }) => tag.slice(0, 10)));
  return zeilenNachTag(await readRows([...players], [...days]));
}
