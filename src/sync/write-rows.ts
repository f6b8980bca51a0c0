import { inTurn } from "@/common/in-turn";
import { getMeta, updateMeta } from "@/store/meta";
import { type RestoreEntry, readEntry } from "@/store/restore-batch";
import { canonicalSelfPlayerId, pushNormalized } from "./normalized";

// Beside its backup, which holds everything, a match has rows of its own in the backend. They tell who played in it.

/** The matches whose rows got no answer. */
const KEY = "matches_without_rows";

const listed = (value: string | null): string[] => JSON.parse(value ?? "[]");

const note = (id: string, areMissing: boolean): Promise<void> =>
  updateMeta(KEY, (value) => {
    const others = listed(value).filter((other) => other !== id);
    return JSON.stringify(areMissing ? [...others, id] : others);
  });

/** Never fails. Answers whether the backend has taken or refused the rows; otherwise they wait for the next push. */
export async function writeRows({ match, events }: RestoreEntry, account: string): Promise<boolean> {
  try {
    const selfId = await canonicalSelfPlayerId(account);
    // Whoever is not signed in any more gets an empty answer.
    if (!selfId) throw new Error("signed out");
    await pushNormalized(match, account, selfId, events);
    return true;
  } catch {
    await note(match.id, true).catch(() => {});
    return false;
  }
}

async function writeAgain(id: string, account: string): Promise<boolean> {
  const entry = await readEntry(id);
  if (entry) {
    const { match, events } = entry;
    // Whatever is not backed up yet must not count as sent.
    if (match.tracker_profile_id !== account || !match.synced || events.some(({ synced }) => !synced))
      return true;
    const log = events.map((event) => ({ ...event, synced: false }));
    if (!(await writeRows({ match, events: log }, account))) return false;
  }
  await note(id, false);
  return true;
}

/** Writes the rows that earlier pushes could not, until there is no answer again. */
export async function writeMissingRows(account: string): Promise<void> {
  for (const id of listed(await getMeta(KEY))) {
    if (!(await inTurn(id, () => writeAgain(id, account)))) return;
  }
}
