/*
 * Compares the user's match history with the result keys of their newest cards to find recent
 * matches that have none.
 */
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { loadAllMyMatches } from "@/matches/history/load-history";
import type { MyMatch } from "@/matches/history/my-match";
import { schluesselFuer } from "../result-key";

const DAY_MS = 86_400_000;
const MOST_CARDS = 1000;

/** The keys of the matches that the user has posted. */
export async function gepostetSchluessel(): Promise<Set<string>> {
  const author = await eigeneKontoId();
  if (!author) return new Set();
  const { data, error } = await backend
    .from("posts")
    .select("result_key")
    .match({ author_id: author, kind: "result" })
    .not("result_key", "is", null)
    .order("created_at", { ascending: false })
    .limit(MOST_CARDS);
  // An empty set instead would make every recent match look unposted.
  if (error) throw error;
  return new Set(data.flatMap(({ result_key }) => result_key ?? []));
}

/** The user's decided matches of the last days that nobody has read about yet. */
export async function ungepostete(days = 14): Promise<MyMatch[]> {
  if (!(await eigeneKontoId())) return [];
  const [{ matches }, posted] = await Promise.all([loadAllMyMatches(), gepostetSchluessel()]);
  // ISO dates sort as text, so plain string comparison works. With 14 days on 20 March, the limit
  // is 6 March, and matches of that day still count. The day is taken in UTC.
  const since = new Date(Date.now() - days * DAY_MS).toISOString().slice(0, 10);
  return matches.filter((match) => {
    const key = schluesselFuer(match);
    return match.won !== null && match.result && match.playedOn >= since && key && !posted.has(key);
  });
}
