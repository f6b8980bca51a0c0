import { tageZwischen } from "@/common/days";
import { CHAMPIONSHIP, CLUBS, type Club } from "../clubs";
import { dayAfter, inDays } from "../days";
import type { Sex } from "../names";
import type { Player } from "../players";

export interface League {
  federation: string;
  /** What every team in it is called. */
  team: string;
  group: string;
  category: "general" | "seniors" | "youth";
  sex: Sex;
  age: [from: number, to: number];
  /** Places of the squad among the club's players, best first. */
  squad: [from: number, to: number];
  singles: number;
  doubles: number;
  clock: string;
  /** Days after the Saturday of a round. */
  shift: number;
  /** Weeks of the rounds, counted from the middle of the season. */
  weeks: number[];
  teams: number;
  /** The seasons in which it is played, as years ago. */
  seasons: number[];
  isWinter?: boolean;
}

const WOMEN = { sex: "w", singles: 5, doubles: 2 } as const;
const MEN = { sex: "m", singles: 6, doubles: 3 } as const;
const OPEN = {
  ...{ federation: CHAMPIONSHIP, category: "general", age: [13, 64], shift: 0, teams: 8 },
  ...{ weeks: [-5, -4, -3, -2, 0, 1, 2], seasons: [1, 0] },
} satisfies Partial<League>;
const SENIORS = {
  ...{ federation: CHAMPIONSHIP, category: "seniors", squad: [0, 8], teams: 4 },
  ...{ weeks: [-3, -2, 0], seasons: [0] },
} satisfies Partial<League>;
/** Four weeks early, so that the season is over and its captains plan the next one. */
const EARLY = -28;

export const LEAGUES: readonly League[] = [
  { ...OPEN, ...WOMEN, team: "Damen 1", group: "Damen LLA 1", squad: [0, 8], clock: "10:00" },
  { ...OPEN, ...MEN, team: "Herren 1", group: "Herren LLA 1", squad: [0, 8], clock: "13:00" },
  {
    ...{ ...OPEN, ...MEN, team: "Herren 2", group: "Herren BL1 2", squad: [8, 20], clock: "09:00" },
    ...{ teams: 6, weeks: [-3, -2, 0, 1, 2], shift: EARLY },
  },
  {
    ...{ ...SENIORS, ...WOMEN, team: "Damen 35 1", group: "Damen 35 Landesliga", age: [35, 99] },
    ...{ clock: "10:00", shift: 1, teams: 6, weeks: [-3, -2, 0, 1, 2], seasons: [1, 0] },
  },
  {
    ...{ ...OPEN, ...WOMEN, team: "Damen 2", group: "Damen BL1 1", squad: [3, 11], clock: "09:00" },
    ...{ shift: 1, teams: 6, weeks: [-6, -5, -4, 0, 1], seasons: [0] },
  },
  {
    // Drawn again already.
    ...{ ...SENIORS, sex: "m", team: "Herren 35 1", group: "Herren 35 BL 1", age: [35, 64] },
    ...{ singles: 5, doubles: 2, clock: "10:00", shift: EARLY + 1 },
    ...{ teams: 6, weeks: [-3, -2, 0, 1, 2], seasons: [0, -1] },
  },
  {
    ...{ ...SENIORS, sex: "m", team: "Herren 45 1 (4er)", group: "Herren 45 Kreisliga", age: [45, 99] },
    ...{ singles: 4, doubles: 2, clock: "16:00", shift: -1 },
  },
  {
    ...{ ...SENIORS, sex: "m", team: "Herren 60 Doppel", group: "Herren 60 Doppel 1", age: [60, 99] },
    ...{ singles: 0, doubles: 4, clock: "10:00", shift: 3 },
  },
  {
    ...{ ...SENIORS, sex: "m", team: "Herren 65 1", group: "Herren 65 Landesliga", age: [65, 99] },
    ...{ singles: 4, doubles: 2, clock: "10:00", shift: 5 },
  },
  {
    ...{ ...SENIORS, sex: "m", team: "U12 1", group: "U12 Oberland", category: "youth", age: [8, 12] },
    ...{ singles: 2, doubles: 1, clock: "15:00", shift: -1 },
  },
  {
    ...{ ...SENIORS, sex: "m", team: "Herren 50 1", group: "Herren 50 Halle", age: [50, 99] },
    ...{ singles: 3, doubles: 1, clock: "18:00", shift: 0, isWinter: true },
  },
  {
    ...{ ...OPEN, sex: "m", federation: "OÖTV", team: "Herren 1", group: "Herren Regionalklasse" },
    ...{ singles: 4, doubles: 2, squad: [0, 5], clock: "13:00", shift: EARLY, teams: 3, weeks: [-2, 0, 1] },
  },
];

export interface Season {
  name: string;
  /** How long ago its summer was; negative ones are to come. */
  yearsAgo: number;
  /** The Saturday after which half of the rounds are still to come. */
  middle: string;
  isWinter?: boolean;
}

const WEEKS_AGO: Record<number, number> = { 1: -51, 0: 0, [-1]: 52 };
/** When the indoor matches happen in the story, which is the same whatever season it is told in. */
export const WINTER_WEEKS = -18;

/** How a year's summer is called. */
const summerOf = (year: number): string => `Sommer ${year}`;

/** The latest winter that is over, and how many weeks ago its January was. */
export function lastWinter(today: string) {
  const daysSince = (year: number) => tageZwischen(`${year}-01-15`, today) ?? 0;
  const thisYear = Number(today.slice(0, 4));
  const year = daysSince(thisYear) < 14 ? thisYear - 1 : thisYear;
  return { year, weeksAgo: Math.floor(daysSince(year) / 7) };
}

/** The seasons that the federation has created, earliest first. In the running one some rounds are always to come. */
export const seasonsAround = (year: number, winter: number): Season[] => [
  ...[1, 0, -1].map((yearsAgo) => ({
    name: summerOf(year - yearsAgo),
    yearsAgo,
    middle: inDays(4 + (WEEKS_AGO[yearsAgo] ?? 0) * 7),
  })),
  { name: `Winter ${winter}`, yearsAgo: 0, middle: inDays(4 + WINTER_WEEKS * 7), isWinter: true },
];

export const isPlayedIn = (league: League, season: Season): boolean =>
  league.seasons.includes(season.yearsAgo) && !league.isWinter === !season.isWinter;

export const roundDays = ({ middle }: Season, { shift, weeks }: League): string[] =>
  weeks.map((week) => dayAfter(middle, week * 7 + shift));

/** How many players a meeting takes. */
export const placesIn = ({ singles, doubles }: League): number => Math.max(singles, doubles * 2);

export interface Team {
  id: string;
  league: League;
  season: Season;
  club: Club;
  /** In the order of the entry list. */
  squad: Player[];
  /** Everybody's ITN on the day of entry. */
  ratings: Map<Player, number | null>;
  /** Entered after the list was closed, so that they have no place on it. */
  late: Player[];
}

/** The teams that a federation's clubs can fill, first clubs first. */
export function teamsFor(
  league: League,
  season: Season,
  players: readonly Player[],
): Omit<Team, "id" | "ratings" | "late">[] {
  const { federation, sex, squad } = league;
  const [youngest, oldest] = league.age;
  return CLUBS.filter((club) => club.federation === federation)
    .map((club) => ({
      league,
      season,
      club,
      squad: players
        .filter((player) => player.club === club && player.sex === sex && !player.isUnrated)
        .filter(({ age }) => age - season.yearsAgo >= youngest && age - season.yearsAgo <= oldest)
        .sort((a, b) => a.strength - b.strength)
        .slice(...squad),
    }))
    .filter((team) => team.squad.length >= placesIn(league));
}
