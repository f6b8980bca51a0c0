import { STANDARD } from "@/federation/match-format";
import type { Careers } from "../careers";
import { inDays } from "../days";
import { playMatch } from "../match-play";
import type { Player } from "../players";
import type { Random } from "../random";
import { HISTORY_DAYS } from "./calendar";

const MATCHES = 3000;
const DAYS_APART = 3;

/** Half a life on the court, before the others' careers begin. Of these matches only the player's own rows are kept. */
export function playLongCareer(
  random: Random,
  player: Player,
  players: readonly Player[],
  careers: Careers,
): void {
  const opponents = players.filter((other) => other.sex === player.sex && other !== player);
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
  careers.forgetAllBut(player);
}
