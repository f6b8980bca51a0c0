import type { MatchHistory } from "./load-history";
import { mergeAll } from "./merge";
import type { MyMatch } from "./my-match";
import { recentSince } from "./recent";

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

const ONLY_DEVICE_ANSWERED = { oetv: true, glta: true, local: false };

/**
 * The matches shown `before`, with those that are on the device now in place of those that were. Null while nothing is
 * known: none on the device doesn't mean that there are none. A list that `isRecentOnly` gets no older ones, since of
 * their years it would show nothing else.
 */
export function withDevice(
  onDevice: MyMatch[],
  before: readonly MyMatch[] | null,
  isRecentOnly: boolean,
): MyMatch[] | null {
  if (!before) return onDevice.length > 0 ? onDevice : null;
  const since = isRecentOnly ? recentSince() : "";
  const shown = new Set(before.map(({ akteId }) => akteId));
  const matches = onDevice.filter(({ playedOn, akteId }) => playedOn >= since || shown.has(akteId));
  return withLastKnown({ matches, quellenFehler: ONLY_DEVICE_ANSWERED }, before);
}
