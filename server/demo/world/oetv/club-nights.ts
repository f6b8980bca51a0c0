import { STANDARD } from "@/federation/match-format";
import type { Careers } from "../careers";
import { dayAfter, inDays } from "../days";
import type { Diary } from "../diary";
import { playMatch } from "../match-play";
import { type Player, strengthOn } from "../players";
import type { Random } from "../random";
import type { Timeline } from "../timeline";

/** Rated singles that two people agree upon. */
export class ClubNights {
  constructor(
    private readonly random: Random,
    private readonly timeline: Timeline,
    private readonly diary: Diary,
    private readonly careers: Careers,
  ) {}

  /** On the first evening from a day on when the player and one of the others have time. */
  play(player: Player, others: readonly Player[], day: string): void {
    this.timeline.add(day, () => {
      const busy = this.diary.busyDuring(day, 1);
      const opponent = others.find((other) => !busy.has(other));
      if (busy.has(player) || !opponent) {
        this.play(player, others, dayAfter(day, 1));
        return;
      }
      const random = this.random.for(`${player.id} ${day}`);
      const outcome = playMatch(random, strengthOn(opponent, day) - strengthOn(player, day), STANDARD);
      const sides: [Player[], Player[]] = [[player], [opponent]];
      this.careers.add({ day, event: "Klubabend", sides, outcome, mode: STANDARD });
      this.diary.book([player, opponent], day);
    });
  }

  /** After a long injury a player tries six singles, a week apart. */
  comeBack(player: Player, members: readonly Player[]): void {
    const mates = members.filter(({ club, sex }) => club === player.club && sex === player.sex);
    const others = this.random.shuffled(mates.filter((mate) => mate !== player));
    for (let week = 0; week < 6; week++) {
      this.play(player, [...others.slice(week), ...others.slice(0, week)], inDays(week * 7 - 48));
    }
  }
}
