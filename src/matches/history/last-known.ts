import type { MatchHistory } from "./load-history";
import { mergeAll } from "./merge";
import type { MyMatch } from "./my-match";

const isLocal = ({ source }: MyMatch) => source === "local";

/**
 * The matches of a new load, together with those shown `before` from every source that could not be read this time:
 * on a bad connection nothing disappears, and what was recorded meanwhile is there.
 */
export function withLastKnown(
  { matches, quellenFehler }: Pick<MatchHistory, "matches" | "quellenFehler">,
  before: readonly MyMatch[],
): MyMatch[] {
  const answered = new Set(matches.map(({ source }) => source));
  const kept = before.filter(({ source }) => quellenFehler[source] && !answered.has(source));
  if (kept.length === 0) return matches;
  const all = [...matches, ...kept];
  return mergeAll(
    all.filter((match) => !isLocal(match)),
    all.filter(isLocal),
  );
}
