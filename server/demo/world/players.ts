import { tageZwischen } from "@/common/days";
import { DEMO_ACCOUNTS, type DemoName, PROOFS } from "../accounts";
import { CHAMPIONSHIP, type Club, clubNamed, FOUNDING_CLUBS } from "./clubs";
import { inDays } from "./days";
import { AUSTRIAN_NAMES, type Sex } from "./names";
import type { Random } from "./random";

export interface Player {
  id: string;
  firstname: string;
  lastname: string;
  sex: Sex;
  /** Reached this year. */
  age: number;
  club: Club;
  /** The ITN that the player's results deserve; the official one follows it. */
  strength: number;
  /** How much of a year's tournaments the player enters. */
  keenness: number;
  /** How much higher the ITN should be now than half a year ago. */
  trend?: number;
  /** Share of the losses that are taken off the rating. */
  discards?: number;
  /** From this day on injured. */
  hurtSince?: string;
  /** Has never played for a rating. */
  isUnrated?: boolean;
  /** No longer plays, and has no place in the ranking. */
  isRetired?: boolean;
}

export const nameOf = ({ firstname, lastname }: Player): string => `${firstname} ${lastname}`;

const HALF_YEAR = 182;

/** How well somebody plays on a day. */
export function strengthOn({ strength, trend }: Player, day: string): number {
  if (!trend) return strength;
  const passed = (tageZwischen(inDays(-HALF_YEAR), day) ?? 0) / HALF_YEAR;
  return strength + trend * Math.min(1, Math.max(0, passed));
}

export const isHurt = ({ hurtSince }: Player, day: string): boolean => !!hurtSince && day >= hurtSince;

type Role = [name: DemoName, sex: Sex, age: number, strength: number, traits?: Partial<Player>];

/** The accounts that the ÖTV knows as players, with their age and strength. */
const CAST: Role[] = [
  ["lena", "w", 36, 4.4],
  ["jakob", "m", 29, 4.1, { trend: -0.9 }],
  ["nora", "w", 31, 4.6, { trend: 0.9 }],
  ["tobias", "m", 33, 4.6, { hurtSince: inDays(-735) }],
  ["sophie", "w", 24, 5.2, { discards: 0 }],
  ["valentin", "m", 27, 3.3],
  ["carla", "w", 38, 4.5, { discards: 0.25 }],
  ["review", "m", 41, 5.1],
  ["viktor", "m", 52, 4.9],
];
const LATER_CAST: Role[] = [
  ["felix", "m", 34, 6.1],
  ["paul", "m", 47, 6.6],
  ["magda", "w", 29, 7.5, { isUnrated: true }],
];

/** Clubs of the championship need two men's teams and a women's team of their own. */
const MEMBERS = { championship: { w: 10, m: 15 }, elsewhere: { w: 4, m: 5 } };

/** Who enter the doubles together whenever both are there. */
export const PARTNERS: readonly [DemoName, DemoName][] = [
  ["lena", "jakob"],
  ["lena", "nora"],
  ["jakob", "valentin"],
];

/** Every so many players take losses off their rating that hurt. */
const DISCARDING = 8;

const playerId = (number: number): string => `NU${200_000 + number}`;
/** Where the numbers of people go on who joined later. */
const FIRST_NEWCOMER = 1001;
const FIRST_PREDECESSOR = 5001;

const playCast = (cast: readonly Role[], firstNumber: number): Player[] =>
  cast.map(([key, sex, age, strength, traits], index) => {
    const { name, homeClub } = DEMO_ACCOUNTS[key];
    const [firstname = "", lastname = ""] = name.split(" ");
    return {
      id: playerId(firstNumber + index),
      firstname,
      lastname,
      sex,
      age,
      club: clubNamed(homeClub ?? ""),
      strength,
      keenness: 3,
      ...traits,
    };
  });

/**
 * The players that the federation has known from the beginning; the people with accounts come first. Every other
 * member of a club is old enough for its senior teams.
 */
export function makePlayers(random: Random): Player[] {
  const players = playCast(CAST, 1);
  const newName = namesBeside(random, players);
  for (const club of FOUNDING_CLUBS) {
    const wanted = MEMBERS[club.federation === CHAMPIONSHIP ? "championship" : "elsewhere"];
    for (const sex of ["w", "m"] as const) {
      const known = players.filter((player) => player.club === club && player.sex === sex).length;
      for (let i = known; i < wanted[sex]; i++) {
        const [firstname, lastname] = newName(sex);
        players.push({
          id: playerId(players.length + 1),
          firstname,
          lastname,
          sex,
          age: i % 2 ? random.int(36, 66) : youngAge(random),
          club,
          strength: Math.min(9.8, Math.max(2.2, random.normal(sex === "w" ? 6.2 : 5.6, 1.4))),
          keenness: random.next(),
          discards: players.length % DISCARDING ? undefined : 0.3,
        });
      }
    }
  }
  return players;
}

const youngAge = (random: Random): number => (random.chance(0.25) ? random.int(12, 17) : random.int(18, 35));

/** Invents names that nobody has yet. */
function namesBeside(random: Random, players: readonly Player[]): (sex: Sex) => [string, string] {
  const taken = new Set(players.map(nameOf));
  return function newName(sex) {
    const name: [string, string] = [random.pick(AUSTRIAN_NAMES[sex]), random.pick(AUSTRIAN_NAMES.last)];
    if (taken.has(name.join(" "))) return newName(sex);
    taken.add(name.join(" "));
    return name;
  };
}

interface Joined {
  clubs: readonly string[];
  sex: Sex;
  count: number;
  age: [from: number, to: number];
  strength: [best: number, worst: number];
  isUnrated?: boolean;
}

const SENIOR_CLUBS = ["TC Lindenhof", "TV Auwiesen", "TC Rabensteg", "TC Moosgrund"];
const NEW_CLUBS = ["TC Ahornboden", "TV Zirmwald"];

/** Who has joined since. Whoever comes next stands at the end, so that the others keep their numbers. */
const JOINED: readonly Joined[] = [
  { clubs: ["TC Lindenhof"], sex: "m", count: 3, age: [19, 33], strength: [6.4, 7.4] },
  { clubs: ["TC Lindenhof"], sex: "w", count: 1, age: [22, 30], strength: [8, 8], isUnrated: true },
  { clubs: NEW_CLUBS, sex: "w", count: 8, age: [18, 50], strength: [4.8, 7.2] },
  { clubs: NEW_CLUBS, sex: "m", count: 9, age: [18, 50], strength: [4, 6.6] },
  { clubs: SENIOR_CLUBS, sex: "m", count: 8, age: [65, 73], strength: [6, 8.4] },
  { clubs: SENIOR_CLUBS, sex: "m", count: 3, age: [9, 11], strength: [8.2, 9.6] },
  { clubs: SENIOR_CLUBS, sex: "w", count: 2, age: [9, 11], strength: [8.4, 9.8] },
];

export function makeNewcomers(random: Random, known: readonly Player[]): Player[] {
  const players = playCast(LATER_CAST, FIRST_NEWCOMER);
  const newName = namesBeside(random, [...known, ...players]);
  for (const { clubs, sex, count, age, strength, isUnrated } of JOINED) {
    for (const club of clubs) {
      for (let i = 0; i < count; i++) {
        const [firstname, lastname] = newName(sex);
        players.push({
          ...{ id: playerId(FIRST_NEWCOMER + players.length), firstname, lastname, sex, isUnrated },
          age: random.int(...age),
          club: clubNamed(club),
          strength: strength[0] + random.next() * (strength[1] - strength[0]),
          keenness: random.next() / 2,
        });
      }
    }
  }
  return players;
}

/** For each player somebody as strong in the same club who has stopped since. */
export function makePredecessors(
  random: Random,
  successors: readonly Player[],
  known: readonly Player[],
): Player[] {
  const newName = namesBeside(random, known);
  return successors.map((successor, index) => {
    const [firstname, lastname] = newName(successor.sex);
    const id = playerId(FIRST_PREDECESSOR + index);
    return { ...successor, id, firstname, lastname, age: random.int(52, 75), isRetired: true };
  });
}

const ACCOUNT_PLAYERS = new Map<DemoName, string>([
  ...CAST.map(([name], index) => [name, playerId(index + 1)] as const),
  ...LATER_CAST.map(([name], index) => [name, playerId(FIRST_NEWCOMER + index)] as const),
]);

/** Which accounts are linked with which player. Tobias still has to do it. */
export const OETV_LINKS = [...ACCOUNT_PLAYERS]
  .map(([name, player]) => ({ account: DEMO_ACCOUNTS[name].id, player }))
  .filter(({ player }) => player !== PROOFS.oetv.playerId);

/** Whether an account is linked with a player. */
export const hasAccount = ({ id }: Player): boolean => OETV_LINKS.some(({ player }) => player === id);

/** The federation player of an account. */
export function castPlayer(players: readonly Player[], name: DemoName): Player {
  const player = players.find(({ id }) => id === ACCOUNT_PLAYERS.get(name));
  if (!player) throw new Error(`${name} is no federation player`);
  return player;
}
