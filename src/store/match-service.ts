import { reduce } from "@/engine/replay";
import { type ScoreLog, standAusLog, standFortschreiben } from "@/engine/score-log";
import type { EffectiveEvents, EngineConfig, MatchEventBody, ScoreState } from "@/engine/types";
import { heuteLokal } from "@/i18n/formats";
import { newId } from "@/platform/ids";
import { getDb } from "./database";
import { getEvents } from "./events";
import { ITN_SLOTS } from "./itn-slots";
import { insertEntry, insertEvent, type LogEntry } from "./logs/event-rows";
import { forgetNotedEntry, noteEntry } from "./logs/noted-entry";
import { configFromRow } from "./match-config";
import { endOfLog, hasEnded, isOver } from "./match-end";
import { readMatch, writeMatch } from "./match-rows";
import { invalidateMatchCache, saveMatch } from "./matches";
import { getPerson, upsertPerson } from "./people";
import { isItnMatch } from "./rating-systems";
import type {
  Discipline,
  MatchBinding,
  MatchItn,
  MatchPlayerRow,
  MatchRatings,
  MatchRow,
  MatchRules,
  RatingSystemId,
  Side,
  StoredEventRow,
} from "./types";

type MatchInput = {
  config: MatchRules;
  trackerProfileId: string | null;
  trackerSide: Side | null;
  players: MatchPlayerRow[];
  discipline?: Discipline;
  ratingSystem?: RatingSystemId;
  ratings?: MatchRatings;
  bindung?: MatchBinding;
  /** ITN values entered for this match; they win over what is known of the people. */
  itnOverrides?: MatchItn;
};

export type NewMatchInput = MatchInput & { firstServers?: { A: number; B: number } };

export type QuickMatchInput = MatchInput & { winnerSide: Side; retired: boolean; scoreText: string };

/** Decides on the score at hand what to append; nothing to append gives nothing. */
export type BuildEvent = (state: ScoreState, effective: EffectiveEvents) => MatchEventBody | null | undefined;

export type AppendOutcome =
  | { art: "kein_ereignis" }
  /** `match` is the match as it is now: the event may have ended it or let it go on. */
  | { art: "geschrieben"; stored: StoredEventRow; stand: ScoreLog; match: MatchRow }
  /** Another event has taken this place in the log; nothing was stored. */
  | { art: "stelle_belegt" };

const countsForItn = ({ config, ratingSystem }: MatchInput): boolean =>
  isItnMatch({ match_kind: config.match_kind, rating_system: ratingSystem });

const playersWithItn = ({ players }: MatchInput) =>
  ITN_SLOTS.flatMap((slot) => {
    const player = players.filter(({ side }) => side === slot.side)[slot.index];
    return player ? [{ ...slot, name: player.display_name }] : [];
  });

// The people only make entering easier. A match is created whether or not they can be read and written.

async function rememberPlayers({ players }: MatchInput): Promise<void> {
  for (const { display_name } of players) await upsertPerson(display_name);
}

async function addKnownItn(itn: MatchItn, input: MatchInput): Promise<void> {
  for (const { name, itn: field, secure } of playersWithItn(input)) {
    const person = await getPerson(name);
    if (person?.itn == null) continue;
    itn[field] = person.itn;
    itn[secure] = person.itn_secure;
  }
}

async function rememberItn(input: MatchInput, entered: MatchItn): Promise<void> {
  for (const { name, itn, secure } of playersWithItn(input)) {
    if (entered[itn] != null) await upsertPerson(name, { itn: entered[itn], itn_secure: entered[secure] });
  }
}

async function itnOfPlayers(input: MatchInput): Promise<MatchItn> {
  const known: MatchItn = {};
  const rated = countsForItn(input);
  try {
    await rememberPlayers(input);
    if (rated) await addKnownItn(known, input);
  } catch {}
  if (!rated || !input.itnOverrides) return known;
  await rememberItn(input, input.itnOverrides).catch(() => {});
  return { ...known, ...input.itnOverrides };
}

type RowStart = Pick<
  MatchRow,
  "status" | "winner_side" | "score_summary" | "started_at" | "finished_at" | "played_on"
>;

const newRow = (input: MatchInput, itn: MatchItn, start: RowStart): MatchRow => ({
  id: newId(),
  tracker_profile_id: input.trackerProfileId,
  tracker_side: input.trackerSide,
  share_scope: "private",
  created_at: start.started_at,
  synced: false,
  players: input.players,
  discipline: input.discipline ?? "singles",
  ...start,
  ...(input.ratingSystem && { rating_system: input.ratingSystem }),
  ...(input.ratings && { ratings: input.ratings }),
  ...input.bindung,
  ...itn,
  ...input.config,
});

/** Both or neither: nothing can be recorded in a match without its start event. */
async function storeWithStart(match: MatchRow): Promise<void> {
  const id = newId();
  const start: StoredEventRow = {
    id,
    match_id: match.id,
    seq: 0,
    event: { id, matchId: match.id, seq: 0, tOffsetMs: 0, schemaVersion: 1, type: "match_start" },
    occurred_at: match.started_at,
    synced: false,
  };
  await (await getDb()).transaction(async (db) => {
    await writeMatch(db, match);
    if (!(await insertEvent(db, start))) throw new Error("match_start nicht geschrieben");
  });
  invalidateMatchCache();
}

/** Creates a match that is recorded from now on. */
export async function createMatch(input: NewMatchInput): Promise<MatchRow> {
  const started_at = new Date().toISOString();
  const match = newRow(input, await itnOfPlayers(input), {
    status: "live",
    winner_side: null,
    score_summary: null,
    started_at,
    finished_at: null,
  });
  if (input.firstServers) match.first_servers = input.firstServers;
  await storeWithStart(match);
  return match;
}

/** Stores a result that was typed in: a finished match without a log. */
export async function createQuickMatch(input: QuickMatchInput): Promise<MatchRow> {
  const now = new Date().toISOString();
  await rememberPlayers(input).catch(() => {});
  const score = input.scoreText.trim();
  const match: MatchRow = {
    ...newRow(input, (countsForItn(input) && input.itnOverrides) || {}, {
      status: input.retired ? "retired" : "finished",
      winner_side: input.winnerSide,
      score_summary: input.retired ? `${score} ret.` : score,
      started_at: now,
      finished_at: now,
      played_on: heuteLokal(),
    }),
    advanced_stats: false,
  };
  await saveMatch(match);
  return match;
}

/** Event and end are stored together, so that nobody meets a match that is over and still running. */
async function storeEntry(entry: LogEntry, held: MatchRow): Promise<MatchRow | null> {
  const db = await getDb();
  const match = entry.end
    ? await db.transaction(async (db) => insertEntry(db, entry, (await readMatch(db, held.id)) ?? held))
    : await insertEntry(db, entry, held);
  invalidateMatchCache();
  return match;
}

/**
 * Appends one event behind the log that the caller holds. The engine checks it before it is stored, so a refused
 * event raises its `EngineError` and leaves no trace. `onAccepted` hears of the new log before it is stored.
 */
export async function appendAufStand(
  match: MatchRow,
  log: ScoreLog,
  build: BuildEvent,
  onAccepted?: (stand: ScoreLog) => void,
): Promise<AppendOutcome> {
  const body = build(log.state, log.eff);
  if (!body) return { art: "kein_ereignis" };

  const now = new Date();
  const id = newId();
  const seq = log.maxSeq + 1;
  // A clock set back or an unreadable start must not spoil the log.
  const tOffsetMs = Math.max(0, now.getTime() - Date.parse(match.started_at)) || 0;
  const event = { id, matchId: match.id, seq, tOffsetMs, schemaVersion: 1, ...body } as const;
  const stand = standFortschreiben(log, event);
  const stored = { id, match_id: match.id, seq, event, occurred_at: now.toISOString(), synced: false };
  const changesEnd = event.type !== "annotation" && (isOver(stand) || hasEnded(match));
  const entry = { row: stored, end: changesEnd ? endOfLog(match, stand, now) : null };
  noteEntry(entry);
  onAccepted?.(stand);
  try {
    const written = await storeEntry(entry, match);
    return written ? { art: "geschrieben", stored, stand, match: written } : { art: "stelle_belegt" };
  } finally {
    forgetNotedEntry();
  }
}

const storedLog = async (matchId: string) => (await getEvents(matchId)).map(({ event }) => event);

/** Appends one event to the log as it is stored; null when nothing was stored. */
export async function appendValidated(match: MatchRow, build: BuildEvent): Promise<StoredEventRow | null> {
  const log = standAusLog(configFromRow(match), await storedLog(match.id));
  const outcome = await appendAufStand(match, log, build);
  return outcome.art === "geschrieben" ? outcome.stored : null;
}

/** The score of a stored match. */
export const computeState = async (matchId: string, config: EngineConfig): Promise<ScoreState> =>
  reduce(config, await storedLog(matchId));
