/*
 * Makes up the field of tour players, each with a strength, a member id and past points in both
 * disciplines. makeTourPlayers adds the people with demo accounts first, then the namesakes, then
 * random players up to a fixed count per sex, and last the one who also plays at home. tourPlayer
 * finds the account holders again by name.
 */
import { GLTA_BASE_POINTS, gltaRating } from "@/federation/glta/points";
import type { Discipline, GltaDivision } from "@/store/types";
import { DEMO_ACCOUNTS, type DemoName, PROOFS } from "../../accounts";
import { AUSTRIAN_NAMES, NATIONS, type Sex } from "../names";
import { nameOf, type Player } from "../players";
import type { Random } from "../random";

export interface TourPlayer {
  guid: string;
  name: string;
  sex: Sex;
  /** Olympic code, and the country's name as the tour writes it. */
  nation: string;
  country: string;
  /** On the scale of the ITN. */
  strength: number;
  memberId: string;
  /** Points per discipline, newest first. */
  results: Record<Discipline, number[]>;
}

export const ratingOf = ({ results }: TourPlayer, discipline: Discipline): number =>
  Math.round(gltaRating(results[discipline]));

const CAST: [name: DemoName, sex: Sex, nation: string, country: string, strength: number][] = [
  ["lena", "w", "AUT", "Austria", 4.2],
  ["mira", "w", "CRO", "Croatia", 4],
  ["tobias", "m", "AUT", "Austria", 5.6],
  ["review", "m", "AUT", "Austria", 6.2],
];

/** Two people of one name, as happens. */
const NAMESAKE = { name: "Marco Fossati", nations: ["ITA", "SUI"] };

const AUSTRIA = { code: "AUT", country: "Austria", names: AUSTRIAN_NAMES };
/**
 * Targets that include the cast and the namesakes added before; the player who also plays at home
 * comes on top.
 */
const WOMEN = 56;
const MEN = 104;

function divisionFor(strength: number): GltaDivision {
  const limits: [number, GltaDivision][] = [
    [3.6, "open"],
    [4.8, "a"],
    [6.2, "b"],
    [7.6, "c"],
  ];
  // A lower strength is better and each limit is exclusive: 4.2 falls into "a", while exactly 6.2
  // is no longer "b" but "c".
  return limits.find(([limit]) => strength < limit)?.[1] ?? "d";
}

/** `alsoAtHome` plays for the ÖTV as well, without an account. */
export function makeTourPlayers(random: Random, alsoAtHome: Player): TourPlayer[] {
  const players: TourPlayer[] = [];
  const add = (name: string, sex: Sex, nation: string, country: string, strength: number) => {
    // A function rather than a value, so that singles and doubles draw their four results
    // separately.
    const earlier = () => {
      const base = GLTA_BASE_POINTS[divisionFor(strength)];
      return Array.from({ length: 4 }, () => base * random.int(1, 3));
    };
    // Depends on how many players exist already: the first would get 10000, the second 10037. The
    // holder of the proof takes the id given there instead, so that both match.
    const memberId = name === PROOFS.glta.name ? PROOFS.glta.memberId : String(10_000 + players.length * 37);
    const results = { singles: earlier(), doubles: earlier() };
    players.push({ guid: random.uuid(), name, sex, nation, country, strength, memberId, results });
  };
  for (const [key, ...details] of CAST) add(DEMO_ACCOUNTS[key].name, ...details);
  for (const { code, country } of NATIONS.filter(({ code }) => NAMESAKE.nations.includes(code))) {
    add(NAMESAKE.name, "m", code, country, random.normal(5.5, 1));
  }
  for (const [sex, count] of [
    ["w", WOMEN],
    ["m", MEN],
  ] as const) {
    while (players.filter((player) => player.sex === sex).length < count) {
      const { code, country, names } = random.chance(0.15) ? AUSTRIA : random.pick(NATIONS);
      const name = `${random.pick(names[sex])} ${random.pick(names.last)}`;
      // A name already taken is drawn again without counting, so the loop adds no further
      // namesakes and tourPlayer cannot hit a stranger.
      if (players.some((player) => player.name === name)) continue;
      add(name, sex, code, country, Math.max(2.5, random.normal(5.6, 1.5)));
    }
  }
  add(nameOf(alsoAtHome), alsoAtHome.sex, "AUT", "Austria", alsoAtHome.strength);
  return players;
}

export function tourPlayer(players: readonly TourPlayer[], name: DemoName): TourPlayer {
  const player = players.find((candidate) => candidate.name === DEMO_ACCOUNTS[name].name);
  if (!player) throw new Error(`${name} does not play on the tour`);
  return player;
}
