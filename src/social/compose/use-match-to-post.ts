import { useState } from "react";
import { useIsLate } from "@/common/use-is-late";
import { useLoad } from "@/loading/use-load";
import { loadAllMyMatches } from "@/matches/history/load-history";
import { fromLocalRow, type MyMatch } from "@/matches/history/my-match";
import { getMatch } from "@/store/matches";
import type { MatchRow } from "@/store/types";
import { gepostetSchluessel } from "../posts/unposted";
import { schluesselFuer } from "../result-key";

const MOST_MATCHES = 12;
/** Usually the matches are there at once. */
const SHOWN_WITHIN_MS = 500;

/** The newest matches that there is a result to post of. The one that the link names comes first, however old it is. */
async function matchesToPost(key?: string): Promise<MyMatch[]> {
  const { matches } = await loadAllMyMatches();
  const toPost = matches.filter(({ won, result }) => won !== null && result);
  const linked = key && toPost.find((match) => schluesselFuer(match) === key);
  return (linked ? [linked, ...toPost.filter((match) => match !== linked)] : toPost).slice(0, MOST_MATCHES);
}

export interface MatchToPost {
  /** The matches are still being read. */
  isOpen: boolean;
  /** So is the one that the link names; without it the post would be another one. */
  isLinkOpen: boolean;
  /** For a moment nothing else is shown, as the list to choose from would push it down. */
  isAwaited: boolean;
  /** The recorded match that the post was begun from. */
  recorded: MatchRow | null;
  /** Those to choose from, where it was begun without one. */
  offered: readonly MyMatch[];
  /** The keys of those that were posted already. */
  posted: ReadonlySet<string>;
  /** What becomes a result card; null for a post without one. */
  match: MyMatch | null;
  choose: (match: MyMatch | null) => void;
}

/** Which match a post is about. A link names a recorded match by its id, or one of the offered ones by its key. */
export function useMatchToPost({ matchId, key }: { matchId?: string; key?: string }): MatchToPost {
  const recording = useLoad(matchId ?? null, () => getMatch(matchId!), "once");
  const newest = useLoad(matchId ? null : "offered", () => matchesToPost(key), "once");
  const { data, loading } = matchId ? recording : newest;
  const isOpen = loading && data === undefined;
  const recorded = recording.data ?? null;
  const offered = newest.data ?? [];
  const cards = useLoad(matchId ? null : "posted", gepostetSchluessel, "once");
  const posted = cards.data ?? new Set();
  const isLate = useIsLate(SHOWN_WITHIN_MS);
  const isAwaited = !isLate && (isOpen || (cards.loading && cards.data === undefined));
  const [chosen, choose] = useState<MyMatch | null>();
  const linked = key ? offered.find((one) => schluesselFuer(one) === key) : undefined;
  const match = matchId ? recorded && fromLocalRow(recorded) : chosen === undefined ? linked : chosen;
  const isLinkOpen = isOpen && !!(matchId || key);
  return { isOpen, isLinkOpen, isAwaited, recorded, offered, posted, match: match ?? null, choose };
}
