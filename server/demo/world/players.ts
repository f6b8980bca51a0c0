import { DEMO_ACCOUNTS, type DemoName, PROOFS } from "../accounts";
import { CHAMPIONSHIP, CLUBS, type Club, clubNamed } from "./clubs";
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
}

export const nameOf = ({ firstname, lastname }: Player): string => `${firstname} ${lastname}`;

/** The accounts that the ÖTV knows as players, with their age and strength. */
const CAST: [name: DemoName, sex: Sex, age: number, strength: number][] = [
  ["lena", "w", 36, 4.4],
  ["jakob", "m", 29, 3.7],
  ["nora", "w", 31, 4.8],
  ["tobias", "m", 33, 4.6],
  ["sophie", "w", 24, 5.2],
  ["valentin", "m", 27, 3.3],
  ["carla", "w", 38, 4.5],
  ["review", "m", 41, 5.1],
  ["viktor", "m", 52, 4.9],
];

/** Clubs of the championship need two men's teams and a women's team of their own. */
const MEMBERS = { championship: { w: 10, m: 15 }, elsewhere: { w: 4, m: 5 } };

const playerId = (number: number): string => `NU${200_000 + number}`;

function castMembers(): Player[] {
  return CAST.map(([key, sex, age, strength], index) => {
    const { name, homeClub } = DEMO_ACCOUNTS[key];
    const [firstname = "", lastname = ""] = name.split(" ");
    return {
      id: playerId(index + 1),
      firstname,
      lastname,
      sex,
      age,
      club: clubNamed(homeClub ?? ""),
      strength,
      keenness: 3,
    };
  });
}

/**
 * All players that the federation knows; the people with accounts come first. Every other member of a club is old
 * enough for its senior teams.
 */
export function makePlayers(random: Random): Player[] {
  const players = castMembers();
  const taken = new Set(players.map(nameOf));
  const newName = (sex: Sex): [string, string] => {
    const name: [string, string] = [random.pick(AUSTRIAN_NAMES[sex]), random.pick(AUSTRIAN_NAMES.last)];
    if (taken.has(name.join(" "))) return newName(sex);
    taken.add(name.join(" "));
    return name;
  };
  for (const club of CLUBS) {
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
        });
      }
    }
  }
  return players;
}

const youngAge = (random: Random): number => (random.chance(0.25) ? random.int(12, 17) : random.int(18, 35));

/** Which accounts are linked with which player. Tobias still has to do it. */
export const OETV_LINKS = CAST.map(([name], index) => ({
  account: DEMO_ACCOUNTS[name].id,
  player: playerId(index + 1),
})).filter(({ player }) => player !== PROOFS.oetv.playerId);

/** The federation player of an account. */
export function castPlayer(players: readonly Player[], name: DemoName): Player {
  const player = players[CAST.findIndex(([key]) => key === name)];
  if (!player) throw new Error(`${name} is no federation player`);
  return player;
}
