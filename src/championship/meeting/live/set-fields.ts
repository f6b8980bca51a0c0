import type { SetScore } from "../../league/rows";

/** The two fields of one set as they are typed. */
export interface SetFields {
  mine: string;
  theirs: string;
}

const MOST_SETS = 3;

export const NO_SETS: readonly SetFields[] = Array.from({ length: MOST_SETS }, () => ({
  mine: "",
  theirs: "",
}));

const GAMES = /^\d{1,2}$/;

/** The sets up to the first one that is not complete. */
export function setsOf(fields: readonly SetFields[], heim: boolean): SetScore[] {
  const sets: SetScore[] = [];
  for (const { mine, theirs } of fields) {
    if (![mine, theirs].every((games) => GAMES.test(games.trim()))) break;
    const [own, other] = [Number(mine), Number(theirs)];
    sets.push(heim ? { home: own, guest: other } : { home: other, guest: own });
  }
  return sets;
}

export const fieldsOf = (sets: readonly SetScore[], heim: boolean): SetFields[] =>
  NO_SETS.map((empty, i) => {
    const set = sets[i];
    if (!set) return empty;
    const [mine, theirs] = heim ? [set.home, set.guest] : [set.guest, set.home];
    return { mine: String(mine), theirs: String(theirs) };
  });

const SETS_TO_WIN = 2;

export function winnerOf(sets: readonly SetScore[]): 1 | 2 | null {
  const homeSets = sets.filter(({ home, guest }) => home > guest).length;
  if (homeSets >= SETS_TO_WIN) return 1;
  return sets.filter(({ home, guest }) => guest > home).length >= SETS_TO_WIN ? 2 : null;
}

/** The places of the sets that are the same in both. */
export const sameAt = (a: readonly SetScore[], b: readonly SetScore[]): number[] =>
  [...NO_SETS.keys()].filter((i) => sameSets(a.slice(i, i + 1), b.slice(i, i + 1)));

/** What was typed, with what is stored by now in the `untouched` places. Without any set the entry is taken back. */
export function mergeSets(
  typed: readonly SetScore[],
  untouched: readonly number[],
  stored: readonly SetScore[],
): SetScore[] {
  const sets: SetScore[] = [];
  for (const i of typed.length > 0 ? NO_SETS.keys() : []) {
    const set = (untouched.includes(i) && stored[i]) || typed[i];
    if (!set) break;
    sets.push(set);
  }
  return sets;
}

export const sameSets = (a: readonly SetScore[], b: readonly SetScore[]): boolean =>
  a.length === b.length && a.every(({ home, guest }, i) => home === b[i]?.home && guest === b[i]?.guest);
