import { derivePersonStats } from "@/engine/person-stats";
import { reduce } from "@/engine/replay";
import { deriveStats } from "@/engine/stats";
import type { EngineConfig } from "@/engine/types";
import { eventStaende, getEventsVieler, inBloecken } from "@/store/events";
import { fetchLogs } from "@/store/logs/fetch-logs";
import { configFromRow } from "@/store/match-config";
import type { EventStand, MatchRow, StoredEventRow } from "@/store/types";
import type { MatchEvaluation } from "./types";

// A log only grows, so its length and its rules tell whether an evaluation still holds.

const CACHE_MAX = 1500;
/** How many logs are read at once. Between two such reads the screen can react: a long log takes a slow phone 10 ms. */
const BLOCK = 4;

const cache = new Map<string, { key: string; evaluation: MatchEvaluation }>();

interface Job {
  id: string;
  key: string;
  config: EngineConfig;
}

function jobFor(match: MatchRow, stand: EventStand | undefined): Job {
  const config = configFromRow(match);
  const log = stand ? `${stand.seq}:${stand.anzahl}` : "-";
  return { id: match.id, key: `${log}|${JSON.stringify(config)}`, config };
}

/** Null for a log or rules that the engine refuses. */
function evaluate(config: EngineConfig, log: StoredEventRow[]): MatchEvaluation | null {
  const events = log.map(({ event }) => event);
  try {
    return {
      anzahl: events.length,
      stats: deriveStats(config, events),
      state: reduce(config, events),
      persons: derivePersonStats(config, events),
    };
  } catch {
    return null;
  }
}

/** Of a match whose log is not here: nothing but the rules. */
export const withoutPoints = (match: MatchRow): MatchEvaluation | null => evaluate(configFromRow(match), []);

function remember({ id, key }: Job, evaluation: MatchEvaluation): void {
  if (cache.has(id) || cache.size < CACHE_MAX) cache.set(id, { key, evaluation });
}

/**
 * What the logs of these matches say, by match id. Matches whose log makes no sense are missing, and those whose log is
 * in the backend and cannot be fetched now.
 */
export async function auswertungen(matches: readonly MatchRow[]): Promise<Map<string, MatchEvaluation>> {
  const results = new Map<string, MatchEvaluation>();
  if (matches.length === 0) return results;
  const ids = matches.map(({ id }) => id);
  await fetchLogs(ids);
  const staende = await eventStaende(ids);
  const changed: Job[] = [];
  for (const match of matches) {
    const job = jobFor(match, staende.get(match.id));
    const known = cache.get(match.id);
    if (known?.key === job.key) results.set(match.id, known.evaluation);
    else changed.push(job);
  }

  if (cache.size + changed.length > CACHE_MAX) cache.clear();
  for (const block of inBloecken(changed, BLOCK)) {
    const logs = await getEventsVieler(block.map(({ id }) => id));
    for (const job of block) {
      const log = logs.get(job.id);
      const evaluation = log && evaluate(job.config, log);
      if (!evaluation) continue;
      remember(job, evaluation);
      results.set(job.id, evaluation);
    }
  }
  return results;
}
