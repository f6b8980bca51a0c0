import { CHAMPIONSHIP_CLUBS, type Club } from "../clubs";
import { dayAfter, inDays } from "../days";
import type { Sex } from "../names";
import type { Player } from "../players";

export interface League {
  /** What every team in it is called. */
  team: string;
  group: string;
  category: "general" | "seniors";
  sex: Sex;
  minAge: number;
  /** Places of the squad among the club's players, best first. */
  squad: [from: number, to: number];
  singles: number;
  doubles: number;
  clock: string;
  /** Days after the Saturday of a round. */
  shift: number;
  teams: number;
}

const WOMEN = { sex: "w", singles: 5, doubles: 2 } as const;
const MEN = { sex: "m", singles: 6, doubles: 3 } as const;
const OPEN = { category: "general", minAge: 0, shift: 0, teams: 8 } as const;

export const LEAGUES: readonly League[] = [
  { ...OPEN, ...WOMEN, team: "Damen 1", group: "Damen LLA 1", squad: [0, 8], clock: "10:00" },
  { ...OPEN, ...MEN, team: "Herren 1", group: "Herren LLA 1", squad: [0, 8], clock: "13:00" },
  // Over for this season, so that its captains plan the next one.
  { ...OPEN, ...MEN, team: "Herren 2", group: "Herren BL1 2", squad: [8, 15], clock: "09:00", shift: -28 },
  {
    ...{ ...WOMEN, team: "Damen 35 1", group: "Damen 35 Landesliga", squad: [0, 7], clock: "10:00" },
    ...{ category: "seniors", minAge: 35, shift: 1, teams: 6 },
  },
];

export interface Season {
  name: string;
  year: number;
  yearsAgo: number;
  /** The Saturday after which half of the rounds are still to come. */
  middle: string;
}

/** The running season, and the one before it. Some rounds are always played and some always to come. */
export const seasonsAround = (year: number): [last: Season, running: Season] => [
  { name: `Sommer ${year - 1}`, year: year - 1, yearsAgo: 1, middle: inDays(4 - 51 * 7) },
  { name: `Sommer ${year}`, year, yearsAgo: 0, middle: inDays(4) },
];

/** Weeks of the rounds, counted from the middle of the season. */
const ROUND_WEEKS = [-5, -4, -3, -2, 0, 1, 2];

export const roundDays = ({ middle }: Season, { shift, teams }: League): string[] =>
  ROUND_WEEKS.slice(-(teams - 1)).map((week) => dayAfter(middle, week * 7 + shift));

export interface Team {
  id: string;
  league: League;
  season: Season;
  club: Club;
  /** In the order of the entry list. */
  squad: Player[];
  /** Everybody's ITN on the day of entry. */
  ratings: Map<Player, number>;
}

/** The teams that a club can fill, first clubs first. */
export function teamsOf(
  league: League,
  season: Season,
  players: readonly Player[],
): Omit<Team, "id" | "ratings">[] {
  const { sex, minAge, squad, singles, teams } = league;
  return CHAMPIONSHIP_CLUBS.map((club) => ({
    league,
    season,
    club,
    squad: players
      .filter(
        (player) => player.club === club && player.sex === sex && player.age - season.yearsAgo >= minAge,
      )
      .sort((a, b) => a.strength - b.strength)
      .slice(...squad),
  }))
    .filter((team) => team.squad.length >= singles)
    .slice(0, teams);
}
