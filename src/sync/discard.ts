import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { foldName } from "@/backend/fold-name";
import { removePhoto } from "@/backend/pictures";
import { inTurn } from "@/common/in-turn";
import { gespieltAm, isFinished, lokalerTag } from "@/store/local-matches";
import { deleteMatchPhoto } from "@/store/match-photos";
import { deleteMatch, listMatches, lokaleMatchIds } from "@/store/matches";
import { queueCloudDelete, queuedDeletes, removePendingDeletes } from "@/store/pending-deletes";
import { lokalerResultKey } from "@/store/result-key";
import { addTombstone, getTombstones, tombstoneFor } from "@/store/tombstones";
import { deleteTournament, getTournament } from "@/store/tournaments";
import type { MatchRow, PendingCloudDelete } from "@/store/types";
import { matchTombstone, sendMatchTombstones } from "./match-tombstones";

type Card = { id: string; image_path: string | null };
type MovedCard = Card & { result_key: string | null; opponent_name: string | null };
type Cards<Found extends Card = Card> = { data: Found[] | null; error: unknown };

const NO_CARDS: Cards<MovedCard> = { data: [], error: null };

/** Everything that the backend keeps of a match, and what others see of it at its draw match. */
export function loeschauftrag({ id, oetv_match_key, was_published }: MatchRow): PendingCloudDelete[] {
  const rows: PendingCloudDelete[] = [
    { table: "posts", key: "match_id", id },
    { table: "posts", key: "result_key", id: lokalerResultKey(id) },
    { table: "matches", key: "id", id },
    { table: "match_backups", key: "match_id", id },
  ];
  if (oetv_match_key || was_published)
    rows.push({ table: "oetv_match_recordings", key: "payload->match->>id", id });
  return rows;
}

/** False when the backend could not be reached or refused. */
export async function deleteRows({ table, key, id }: PendingCloudDelete): Promise<boolean> {
  return !(await backend.from(table).delete().filter(key, "eq", id)).error;
}

export function gefalteteGegner({ tracker_side, players }: MatchRow): string[] {
  if (!tracker_side) return [];
  const opponents = players.filter((player) => player.side !== tracker_side);
  return opponents.map((player) => foldName(player.display_name)).filter(Boolean);
}

/** As cards name it. */
const dayOf = (match: MatchRow): string => lokalerTag(gespieltAm(match));

const isDecided = (match: MatchRow): boolean => isFinished(match) && match.winner_side !== null;

/** Whether a card of that day and opponent could as well belong to another match of the device. */
export async function nochEinePartieDesTages(match: MatchRow, day: string, opponents: string[]) {
  try {
    return (await listMatches()).some(
      (other) =>
        other.id !== match.id &&
        isDecided(other) &&
        dayOf(other) === day &&
        gefalteteGegner(other).some((name) => opponents.includes(name)),
    );
  } catch {
    return true;
  }
}

/**
 * The card of a match that was later linked to its official result: it carries that result's key and is known only
 * by its day and opponent.
 */
export async function umgezogeneKarte(match: MatchRow): Promise<Cards<MovedCard>> {
  const opponents = gefalteteGegner(match);
  if (!isDecided(match) || opponents.length === 0) return NO_CARDS;
  const day = dayOf(match);
  if (await nochEinePartieDesTages(match, day, opponents)) return NO_CARDS;
  const account = await eigeneKontoId();
  if (!account) return NO_CARDS;

  const { data, error } = await backend
    .from("posts")
    .select("id, image_path, result_key, opponent_name")
    .eq("author_id", account)
    .eq("kind", "result")
    .eq("played_on", day);
  const isMoved = ({ result_key, opponent_name }: MovedCard) =>
    !!result_key &&
    !result_key.startsWith(lokalerResultKey("")) &&
    (opponent_name ?? "").split("/").some((name) => opponents.includes(foldName(name)));
  return { data: data?.filter(isMoved) ?? null, error };
}

async function deleteCard({ id, image_path }: Card): Promise<boolean> {
  await removePhoto(image_path);
  return !(await backend.from("posts").delete().eq("id", id)).error;
}

/** Deletes a match's cards, rows and backup. False when anything may be left. */
async function deleteFromBackend(match: MatchRow): Promise<boolean> {
  const posts = () => backend.from("posts").select("id, image_path");
  const cards = new Map<string, Card>();
  let complete = true;
  const note = ({ data, error }: Cards) => {
    if (error) complete = false;
    else for (const card of data ?? []) cards.set(card.id, card);
  };

  note(await posts().eq("match_id", match.id));
  note(await posts().eq("result_key", lokalerResultKey(match.id)));
  if (cards.size === 0) note(await umgezogeneKarte(match));
  for (const card of cards.values()) complete = (await deleteCard(card)) && complete;

  for (const rows of loeschauftrag(match)) {
    if (rows.table !== "posts") complete = (await deleteRows(rows)) && complete;
  }
  return complete;
}

async function tellBackend(match: MatchRow, account: string): Promise<void> {
  // First, because no other device of the account brings the match back once its mark is there.
  await sendMatchTombstones(account);
  // For anybody else the backend finds nothing to delete, and says that it has.
  const isSignedIn = async () => (await eigeneKontoId()) === account;
  if ((await isSignedIn()) && (await deleteFromBackend(match)) && (await isSignedIn())) {
    await removePendingDeletes(loeschauftrag(match));
  }
}

/**
 * Removes a match for good. It is gone from the device when this resolves. The backend hears of it as soon as that
 * answers, and with a later push where it cannot delete now.
 */
export async function discardMatch(match: MatchRow): Promise<void> {
  // Without an account only guest matches are at home here, and the backend has never seen those.
  const account = match.tracker_profile_id ?? (await eigeneKontoId());
  const notes = account ? [queuedDeletes(loeschauftrag(match)), matchTombstone(match.id, account)] : [];
  await deleteMatch(match.id, [tombstoneFor(match.id), ...notes]);
  await deleteMatchPhoto(match.photo_uri);
  if (account) void inTurn(match.id, () => tellBackend(match, account)).catch(() => {});
}

/** Deletes what has come back to the device after its deletion, as a point does that was still being stored. */
export async function finishDeletions(): Promise<void> {
  const deleted = await getTombstones();
  for (const id of await lokaleMatchIds()) if (deleted.has(id)) await deleteMatch(id);
}

/** Deletes an own tournament here and in the backend. One that is shared has to be left before. */
export const discardTournament = (id: string): Promise<void> =>
  inTurn(id, async () => {
    const tournament = await getTournament(id);
    const { error } = await backend.from("tournament_backups").delete().eq("tournament_id", id);
    if (error) await queueCloudDelete({ id, table: "tournament_backups", key: "tournament_id" });
    await addTombstone(id);
    if (tournament?.shared) await addTombstone(tournament.shared.id);
    await deleteTournament(id);
  });
