import type { Reach } from "./touchable";

/** With a name of 19 px this makes a good 44. */
const FREE = 13;

/** Somebody in a list of names, which leads to the person's page if there is one. */
interface Listed {
  ziel?: unknown;
}

/** The space between two names, in px. */
export interface NameGaps {
  /** On one side of the match. */
  within: number;
  /** Of opponents. */
  between: number;
}

/**
 * How far a touch counts beside each name of a match's two sides: as far as a finger needs, but never beyond the
 * middle between two names that both lead somewhere.
 */
export function nameReach(
  upper: readonly Listed[],
  lower: readonly Listed[],
  { within, between }: NameGaps,
): [upper: Reach[], lower: Reach[]] {
  const people = [...upper, ...lower];
  /** Above the person at `index`. */
  const above = (index: number) => {
    const isFree = !people[index - 1]?.ziel || !people[index]?.ziel;
    return isFree ? FREE : (index === upper.length ? between : within) / 2;
  };
  const reach = people.map((_, i) => ({ top: above(i), bottom: above(i + 1), sides: 10 }));
  return [reach.slice(0, upper.length), reach.slice(upper.length)];
}
