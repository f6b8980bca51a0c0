import { STANDARD } from "@/federation/match-format";
import type { Careers } from "../careers";
import { inDays } from "../days";
import { playMatch } from "../match-play";
import { makePredecessors, type Player } from "../players";
import type { Random } from "../random";
import { HISTORY_DAYS } from "./calendar";

const MATCHES = 3000;
const DAYS_APART = 3;

interface LongCareer {
  random: Random;
  careers: Careers;
  player: Player;
  /** Everybody who has a name already. */
  players: readonly Player[];
  /** Each begins with the rating that one of the retired ends with. */
  founders: readonly Player[];
}

/** Half a life on the court, against people who have stopped since: many of today's players were not born yet. */
export function playLongCareer({ random, careers, player, players, founders }: LongCareer): Player[] {
  const successors = founders.filter((other) => other.sex === player.sex && other !== player);
  const opponents = makePredecessors(random.for("retired players"), successors, players);
  careers.handOver(successors, opponents);
  for (let left = MATCHES; left > 0; left--) {
    const opponent = random.pick(opponents);
    careers.add({
      day: inDays(-HISTORY_DAYS - left * DAYS_APART),
      event: "Klubabend",
      sides: [[player], [opponent]],
      outcome: playMatch(random, opponent.strength - player.strength, STANDARD),
      mode: STANDARD,
    });
  }
  careers.handOver(opponents, successors);
  return opponents;
}
