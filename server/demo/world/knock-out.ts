/** A match of a knock-out draw. A missing side is not decided yet. */
export interface Tie<Entrant> {
  /** From 1; the last one is the final. */
  round: number;
  /** Place within the round, from 1. */
  nr: number;
  sides: [Entrant | null, Entrant | null];
  winner: Entrant | null;
}

export type Decide<Entrant> = (tie: Tie<Entrant>) => Entrant | null;

/** Where the seeds stand, so that the best meet last: 1, 8, 4, 5, 2, 7, 3, 6. */
function seedOrder(size: number): number[] {
  if (size === 1) return [1];
  return seedOrder(size / 2).flatMap((seed, i) =>
    i % 2 ? [size + 1 - seed, seed] : [seed, size + 1 - seed],
  );
}

/**
 * Plays a draw, best entrant first in the list. Byes are no matches. `decide` names the winner, or nobody when the
 * match is still to come.
 */
export function playKnockOut<Entrant>(seeded: readonly Entrant[], decide: Decide<Entrant>): Tie<Entrant>[] {
  const size = 2 ** Math.ceil(Math.log2(seeded.length));
  const ties: Tie<Entrant>[] = [];
  /** Undefined is a free place, null somebody not known yet. */
  let places: (Entrant | null | undefined)[] = seedOrder(size).map((seed) => seeded[seed - 1]);
  for (let round = 1; places.length > 1; round++) {
    const next: typeof places = [];
    for (let i = 0; i < places.length; i += 2) {
      const [first, second] = [places[i], places[i + 1]];
      if (first === undefined || second === undefined) {
        next.push(first === undefined ? second : first);
        continue;
      }
      const tie: Tie<Entrant> = { round, nr: i / 2 + 1, sides: [first, second], winner: null };
      if (first !== null && second !== null) tie.winner = decide(tie);
      ties.push(tie);
      next.push(tie.winner);
    }
    places = next;
  }
  return ties;
}
