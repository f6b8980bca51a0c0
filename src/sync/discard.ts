import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { foldName } from "@/backend/fold-name";
import { removePhoto } from "@/backend/pictures";
import { inTurn } from "@/common/in-turn";
import { isFinished, playedDay } from "@/store/local-matches";
import { fetchLogs } from "@/store/logs/fetch-logs";
import { deleteMatchPhoto } from "@/store/match-photos";
import { deleteMatch, listMatches, lokaleMatchIds } from "@/store/matches";
import { queueCloudDelete } from "@/store/pending-deletes";
import { readEntry } from "@/store/restore-batch";
import { lokalerResultKey } from "@/store/result-key";
import { addTombstone, getTombstones, tombstoneFor } from "@/store/tombstones";
import { deleteTournament, getTournament } from "@/store/tournaments";
import type { MatchRow, PendingCloudDelete } from "@/store/types";
import { type Discard, forgetDiscard, noteDiscard, readDiscards } from "./match-tombstones";
import { createFromBackups } from "./restore-backups";

type Card = { id: string; image_path: string | null };
type MovedCard = Card & { result_key: string | null; opponent_name: string | null };
type Cards<Found extends Card = Card> = { data: Found[] | null; error: unknown };

const NO_CARDS: Cards<MovedCard> = { data: [], error: null };

/** To be asked after a deletion: for anybody else the backend finds nothing to delete, and says that it has. */
const isSignedIn = async (account: string): Promise<boolean> => (await eigeneKontoId()) === account;

/** False when the backend could not be reached or refused, or when somebody else is signed in. */
export async function deleteRows({ table, key, id, profile_id }: PendingCloudDelete): Promise<boolean> {
  // What is left of a tournament's backup tells the account's other devices that it is discarded.
  const deletion =
    table === "tournament_backups"
      ? backend.from(table).update({ payload: { discarded: true } })
      : backend.from(table).delete();
  const { error } = await deletion.filter(key, "eq", id);
  return !error && (!profile_id || (await isSignedIn(profile_id)));
}

export function gefalteteGegner({ tracker_side, players }: MatchRow): string[] {
  if (!tracker_side) return [];
  const opponents = players.filter((player) => player.side !== tracker_side);
  return opponents.map((player) => foldName(player.display_name)).filter(Boolean);
}

/** As cards name it. */
const dayOf = (match: MatchRow): string => playedDay(match);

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

/** The cards of a match, as far as they can be found. */
async function cardsOf(match: MatchRow): Promise<Card[]> {
  const posts = () => backend.from("posts").select("id, image_path");
  const found = [
    await posts().eq("match_id", match.id),
    await posts().eq("result_key", lokalerResultKey(match.id)),
  ].flatMap(({ data }) => data ?? []);
  return found.length > 0 ? found : ((await umgezogeneKarte(match)).data ?? []);
}

/**
 * Tells the backend of a discarded match, which goes with its cards and its recording at a draw match. One in which
 * another device has recorded on comes back here. Answers whether the match is gone; throws when there is no answer.
 */
async function sendDiscard({ profile_id, match_id, log, backed_up_at }: Discard): Promise<boolean> {
  const { data: isGone } = await backend
    .rpc("discard_match", { p_match_id: match_id, p_log: log, p_backed_up_at: backed_up_at })
    .throwOnError();
  if (!(await isSignedIn(profile_id))) throw new Error("signed out");
  if (!isGone) await createFromBackups([match_id], profile_id);
  await forgetDiscard(match_id);
  if (!isGone) await fetchLogs([match_id]);
  return isGone;
}

/** Tells the backend what the account has discarded. What it does not hear waits for the next push. */
export async function sendDiscards(account: string): Promise<void> {
  for (const discard of await readDiscards()) {
    // A backup that is on its way would arrive after the deletion.
    if (discard.profile_id === account)
      await inTurn(discard.match_id, () => sendDiscard(discard)).catch(() => {});
  }
}

async function tellBackend(match: MatchRow, discard: Discard): Promise<void> {
  if ((await eigeneKontoId()) !== discard.profile_id) return;
  const cards = await cardsOf(match);
  if (!(await sendDiscard(discard))) return;
  for (const { id, image_path } of cards) {
    await removePhoto(image_path);
    await backend.from("posts").delete().eq("id", id);
  }
}

/** What this device knows of a match, by which the backend can tell whether another one has recorded on in it. */
async function discardOf({ id, backed_up_at }: MatchRow, account: string): Promise<Discard> {
  // A log that only the backend has is not worth waiting for.
  const entry = await readEntry(id).catch(() => null);
  const log = entry?.events.map((event) => event.id) ?? [];
  return { profile_id: account, match_id: id, log, backed_up_at: entry?.match.backed_up_at ?? backed_up_at };
}

/**
 * Removes a match for good. It is gone from the device when this resolves. The backend hears of it as soon as that
 * answers, and with a later push where it cannot delete now.
 */
export async function discardMatch(match: MatchRow): Promise<void> {
  // Without an account only guest matches are at home here, and the backend has never seen those.
  const account = match.tracker_profile_id ?? (await eigeneKontoId());
  const discard = account && (await discardOf(match, account));
  await deleteMatch(match.id, [tombstoneFor(match.id), ...(discard ? [noteDiscard(discard)] : [])]);
  await deleteMatchPhoto(match.photo_uri);
  if (discard) void inTurn(match.id, () => tellBackend(match, discard)).catch(() => {});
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
    const profile_id = tournament?.owner_profile_id ?? (await eigeneKontoId());
    const backup = { id, table: "tournament_backups", key: "tournament_id", profile_id } as const;
    if (!(await deleteRows(backup))) await queueCloudDelete(backup);
    await addTombstone(id);
    if (tournament?.shared) await addTombstone(tournament.shared.id);
    await deleteTournament(id);
  });
