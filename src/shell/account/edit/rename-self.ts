import { foldName } from "@/backend/fold-name";
import { renameLocalFavorite } from "@/social/favorites/favorites";
import { listMatches, updateMatch } from "@/store/matches";
import { deletePerson, getPerson, upsertPerson } from "@/store/people";
import type { MatchRow } from "@/store/types";

/** The match with the user's own entries renamed, or null when there are none. */
function renamedIn(match: MatchRow, oldKey: string, newName: string): MatchRow | null {
  const isOwn = ({ side, is_guest, display_name }: MatchRow["players"][number]): boolean =>
    side === match.tracker_side && !is_guest && foldName(display_name) === oldKey;
  if (!match.players.some(isOwn)) return null;
  const players = match.players.map((player) =>
    isOwn(player) ? { ...player, display_name: newName } : player,
  );
  return { ...match, players, synced: false };
}

async function renamePerson(oldName: string, newName: string): Promise<void> {
  const old = await getPerson(oldName);
  // A person is found under every spelling that differs only in capitals and accents.
  if (!old || foldName(oldName) === foldName(newName)) return;
  const known = await getPerson(newName);
  await upsertPerson(newName, known?.itn ? {} : { itn: old.itn, itn_secure: old.itn_secure });
  await deletePerson(oldName);
}

/**
 * Lets the user's own matches, ratings and favourites follow a new name. Answers how many matches changed; those
 * recorded for others stay as they are.
 */
export async function renameSelfInLocalData(oldName: string, newName: string): Promise<number> {
  const [from, to] = [oldName.trim(), newName.trim()];
  if (!from || !to || from === to) return 0;
  const rename = (match: MatchRow) => renamedIn(match, foldName(from), to);
  const own = (await listMatches()).filter(rename);
  for (const { id } of own) await updateMatch(id, rename);
  await renamePerson(from, to);
  await renameLocalFavorite(from, to);
  return own.length;
}
