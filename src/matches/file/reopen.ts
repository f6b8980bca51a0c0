import { effectiveEvents } from "@/engine/replay";
import type { MatchEvent } from "@/engine/types";
import { getEvents } from "@/store/events";
import { reopened } from "@/store/match-end";
import { appendValidated } from "@/store/match-service";
import { updateMatch } from "@/store/matches";
import type { MatchRow } from "@/store/types";

/** Entries that end a match without a point. */
const ENDINGS: readonly MatchEvent["type"][] = ["retirement", "time_whistle", "abandon"];

/** What reopening a match takes back: its declared ending, or its last point. */
export async function korrekturArt(matchId: string): Promise<"ende" | "punkt"> {
  try {
    const log = await getEvents(matchId);
    const last = effectiveEvents(log.map(({ event }) => event)).tracking.at(-1);
    return last && ENDINGS.includes(last.type) ? "ende" : "punkt";
  } catch {
    return "punkt";
  }
}

/** Takes the last entry of an ended match back and lets the match go on. False when there is nothing to take back. */
export async function matchWiederOeffnen(match: MatchRow): Promise<boolean> {
  // Earlier versions saved the match after the step back, and may have been interrupted in between.
  const isHalfway = (await getEvents(match.id)).at(-1)?.event.type === "undo";
  if (isHalfway) {
    const open = (stored: MatchRow) => ({ ...stored, ...reopened(stored), synced: false });
    return (await updateMatch(match.id, open)) !== null;
  }
  const undone = await appendValidated(match, (_, { tracking }) => {
    const last = tracking.at(-1);
    return last && last.type !== "match_start" ? { type: "undo", targetEventId: last.id } : null;
  });
  return undone !== null;
}
