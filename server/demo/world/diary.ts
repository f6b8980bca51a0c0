/*
 * Keeps a set of booked players per day. book adds without looking for clashes, so callers have to
 * ask busyDuring first.
 */
import { dayAfter } from "./days";
import type { Player } from "./players";

/** Who plays where on which day. Nobody is in two places at once. */
export class Diary {
  private readonly days = new Map<string, Set<Player>>();

  book(players: Iterable<Player>, from: string, days = 1): void {
    for (const day of daysFrom(from, days)) {
      const booked = this.days.get(day) ?? new Set();
      for (const player of players) booked.add(player);
      this.days.set(day, booked);
    }
  }

  busyDuring(from: string, days: number): ReadonlySet<Player> {
    return new Set(daysFrom(from, days).flatMap((day) => [...(this.days.get(day) ?? [])]));
  }
}

/**
 * The first day counts: two days from 2021-06-01 are June 1 and 2.
 */
const daysFrom = (from: string, days: number) => Array.from({ length: days }, (_, i) => dayAfter(from, i));
