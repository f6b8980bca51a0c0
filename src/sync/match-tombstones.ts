import { getMeta, type MetaEdit, updateMeta } from "@/store/meta";

/** A match that an account has discarded on this device, as long as the backend has not heard of it. */
export type Discard = {
  profile_id: string;
  match_id: string;
  /** The ids of its points as this device knew them. */
  log?: string[];
  backed_up_at?: string;
};

const KEY = "pending_match_tombstones";
const KEPT = 500;

function listed(value: string | null): Discard[] {
  try {
    return JSON.parse(value ?? "[]");
  } catch {
    return [];
  }
}

export const readDiscards = async (): Promise<Discard[]> => listed(await getMeta(KEY).catch(() => null));

const edit = (matchId: string, added: Discard[]): MetaEdit => ({
  key: KEY,
  change(value) {
    const others = listed(value).filter(({ match_id }) => match_id !== matchId);
    return JSON.stringify([...others, ...added].slice(-KEPT));
  },
});

export const noteDiscard = (discard: Discard): MetaEdit => edit(discard.match_id, [discard]);

export const forgetDiscard = (matchId: string): Promise<void> => updateMeta(KEY, edit(matchId, []).change);
