import type { MatchEvent } from "@/engine/types";

/** The pauses of a match clock. */
export interface Pauses {
  pausedAccumMs: number;
  /** The start of the pause that goes on, or null while the clock runs. */
  pausedSinceMs: number | null;
}

export const NO_PAUSES: Pauses = { pausedAccumMs: 0, pausedSinceMs: null };

export const togglePause = ({ pausedAccumMs, pausedSinceMs }: Pauses, now: number): Pauses =>
  pausedSinceMs === null
    ? { pausedAccumMs, pausedSinceMs: now }
    : { pausedAccumMs: pausedAccumMs + now - pausedSinceMs, pausedSinceMs: null };

/** Playing time since the start, without the pauses. */
export function playedMs(startedAt: string | null, pauses: Pauses, now: number): number {
  const start = Date.parse(startedAt ?? "");
  if (Number.isNaN(start)) return 0;
  return Math.max(0, (pauses.pausedSinceMs ?? now) - start - pauses.pausedAccumMs);
}

/** What the phone's clock and one that nobody can set say at the same time. */
export interface ClockReading {
  wall: number;
  steady: number;
}

const SET_FROM_MS = 2000;

/**
 * By how much the phone's clock was set between two readings. After a sleep that the steady clock has missed, nobody
 * knows whether it was put forward.
 */
export function clockSetBy(before: ClockReading, now: ClockReading, mayHaveSlept: boolean): number {
  const by = now.wall - before.wall - (now.steady - before.steady);
  return Math.abs(by) < SET_FROM_MS || (by > 0 && mayHaveSlept) ? 0 : by;
}

/** The same pause after the clock was set. */
export const movedPauses = ({ pausedAccumMs, pausedSinceMs }: Pauses, by: number): Pauses => ({
  pausedAccumMs,
  pausedSinceMs: pausedSinceMs === null ? null : pausedSinceMs + by,
});

const INTERRUPTION_MS = 15 * 60_000;

/** Whether a match that has begun has stood still for so long that it was probably forgotten. */
export function isTakenUpAgain(startedAt: string, events: readonly MatchEvent[], now: number): boolean {
  const last = events.at(-1);
  return !!last && last.seq > 0 && now - Date.parse(startedAt) - last.tOffsetMs > INTERRUPTION_MS;
}
