import { dayAfter } from "./days";
import type { Player } from "./players";

/** Who plays where on which day. Nobody is in two places at once. */
export class Diary {
  private readonly days = new Set<string>();

  isFree(player: Player, from: string, days: number): boolean {
    return daysFrom(from, days).every((day) => !this.days.has(`${player.id} ${day}`));
  }

  book(player: Player, from: string, days = 1): void {
    for (const day of daysFrom(from, days)) this.days.add(`${player.id} ${day}`);
  }
}

const daysFrom = (from: string, days: number) => Array.from({ length: days }, (_, i) => dayAfter(from, i));
