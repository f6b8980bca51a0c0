import type { MatchFormat } from "@/federation/match-format";
import {
  applyItnChange,
  itnDoublesOutcome,
  itnOutcome,
  itnWeight,
  round3,
  wirksameAenderung,
} from "@/federation/rating/itn";
import { istWirksam } from "@/federation/rating/itn-history";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { inDays } from "./days";
import { type Outcome, other, resultText } from "./match-play";
import { nameOf, type Player } from "./players";
import type { Random } from "./random";

export type Sides = [Player[], Player[]];

export interface RatedMatch {
  day: string;
  event: string;
  sides: Sides;
  outcome: Outcome;
  mode: MatchFormat;
}

interface Career {
  /** What all rated results lead to. */
  itn: number;
  /** The newest rated day, the ITN before it, and how many of its results changed that. */
  day: string;
  dayStart: number;
  changes: number;
  /** Decides which results are discarded. */
  random: Random;
}

/** What a lost walkover costs. */
const WALKOVER_LOSS = { singles: 0.1, doubles: 0.012 };
/** How much of their losses players take off, if nothing else is known of them. */
const DISCARD_SHARE = 0.06;

/**
 * The last days are not worked out yet. On the day before them each match was rated from the same value, and the
 * official ITN stays there until the changes are combined.
 */
const UNRATED_FROM = inDays(-2);
const PROVISIONAL_DAY = inDays(-3);

/** The federation's ratings: every value in them follows from the results before it. */
export class Careers {
  readonly rows: OetvPlayerMatchRow[] = [];
  private readonly careers = new Map<string, Career>();
  private matches = 0;

  constructor(players: readonly Player[], random: Random) {
    for (const { id, strength } of players) {
      const own = random.for(id);
      // Ratings begin a little off, as after a winter of practice.
      const itn = round3(Math.min(10, Math.max(1.5, strength + own.normal(0.2, 0.4))));
      this.careers.set(id, { itn, day: "", dayStart: itn, changes: 0, random: own });
    }
  }

  /** The official ITN. */
  itnOf(player: Player): number {
    const { itn, day, dayStart, changes } = this.careerOf(player);
    return day === PROVISIONAL_DAY && changes > 1 ? dayStart : itn;
  }

  /** The ITN as the federation publishes it: none before the first result. */
  publishedItnOf = (player: Player): number | null => (player.isUnrated ? null : this.itnOf(player));

  /** Lets each of the heirs go on from where one of the others stands. */
  handOver(players: readonly Player[], heirs: readonly Player[]): void {
    for (const [i, { id }] of heirs.entries()) this.careers.set(id, { ...this.careerOf(players[i]!) });
  }

  /** Enters a result for everybody who played, in the order of play. */
  add(match: RatedMatch): void {
    const { day, sides, outcome } = match;
    this.matches += 1;
    const match_key = String(this.matches).padStart(6, "0");
    const before = new Map(sides.flat().map((player) => [player, this.valueBefore(player, day)]));
    const mean = (side: Player[]) =>
      side.reduce((sum, player) => sum + (before.get(player) ?? 0), 0) / side.length;
    const changes = changesOf(match, mean(sides[outcome.winner]), mean(sides[other(outcome.winner)]));
    for (const side of [0, 1] as const) {
      for (const player of sides[side]) {
        const itn = before.get(player) ?? 0;
        const delta = wirksameAenderung(itn, side === outcome.winner ? changes.winner : changes.loser);
        const isRated = day < UNRATED_FROM;
        const discarded =
          isRated && delta > 0.05 && this.careerOf(player).random.chance(player.discards ?? DISCARD_SHARE);
        if (isRated && !discarded) this.move(player, delta);
        const rating = { discarded, fed_rank: isRated ? itn : null, fed_rank_delta: isRated ? delta : null };
        this.rows.push(seenBy(player, side, match, before, match_key, rating));
      }
    }
  }

  private valueBefore(player: Player, day: string): number {
    const career = this.careerOf(player);
    if (career.day > day) throw new Error(`${player.id} plays on ${day} after ${career.day}`);
    if (day >= UNRATED_FROM) return this.itnOf(player);
    if (career.day !== day) Object.assign(career, { day, dayStart: career.itn, changes: 0 });
    return day === PROVISIONAL_DAY ? career.dayStart : career.itn;
  }

  private move(player: Player, delta: number): void {
    const career = this.careerOf(player);
    career.itn = applyItnChange(career.itn, delta);
    if (istWirksam({ itn_delta: delta })) career.changes += 1;
  }

  private careerOf({ id }: Player): Career {
    const career = this.careers.get(id);
    if (!career) throw new Error(`${id} has no career`);
    return career;
  }
}

function changesOf({ sides, outcome, mode }: RatedMatch, winner: number, loser: number) {
  const isSingles = sides[0].length === 1;
  if (outcome.end === "walkover") {
    return { winner: 0, loser: isSingles ? WALKOVER_LOSS.singles : WALKOVER_LOSS.doubles };
  }
  const weight = itnWeight(mode);
  const { winnerChange, loserChange } = isSingles
    ? itnOutcome(winner, loser, true, true, weight)
    : itnDoublesOutcome(winner, loser, weight);
  return { winner: winnerChange, loser: loserChange };
}

/** A match from one player's point of view. */
function seenBy(
  player: Player,
  side: 0 | 1,
  match: RatedMatch,
  ratings: ReadonlyMap<Player, number>,
  match_key: string,
  {
    discarded,
    fed_rank,
    fed_rank_delta,
  }: Pick<OetvPlayerMatchRow, "discarded" | "fed_rank" | "fed_rank_delta">,
): OetvPlayerMatchRow {
  const { day, event, sides, outcome } = match;
  const partner = sides[side].find((mate) => mate !== player);
  const [first, second] = sides[other(side)];
  const nameOrNull = (other?: Player) => (other ? nameOf(other) : null);
  const rankOf = (other?: Player) => (other && ratings.get(other)) ?? null;
  return {
    match_key,
    discarded,
    fed_rank,
    fed_rank_delta,
    player_id: player.id,
    played_on: day,
    event,
    result: resultText(outcome, side),
    won: side === outcome.winner,
    single: sides[0].length === 1,
    opponent_id: first?.id ?? null,
    opponent_name: nameOrNull(first),
    opponent_partner_id: second?.id ?? null,
    opponent_partner_name: nameOrNull(second),
    partner_name: nameOrNull(partner),
    opponent_rank: rankOf(first),
    opponent_partner_rank: rankOf(second),
    partner_rank: rankOf(partner),
  };
}
