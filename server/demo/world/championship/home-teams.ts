import type { DemoName } from "../../accounts";
import { TODAY } from "../days";
import { castPlayer, hasAccount, type Player } from "../players";
import { type Championship, HOME_CLUB, type Meeting } from "./championship";
import type { Team } from "./leagues";

/** The teams that a story is told about, all but the last of the home club. */
const HOME_TEAMS = {
  women: "Damen 1",
  secondWomen: "Damen 2",
  seniors: "Damen 35 1",
  men: "Herren 1",
  /** Its season is over. */
  secondMen: "Herren 2",
  /** Over as well, and the next one is drawn. */
  menOver35: "Herren 35 1",
  menOver45: "Herren 45 1 (4er)",
  menOver65: "Herren 65 1",
} as const;

export type HomeTeams = Record<keyof typeof HOME_TEAMS, Team>;

export const homeTeams = (championship: Championship): HomeTeams =>
  Object.fromEntries(
    Object.entries(HOME_TEAMS).map(([key, name]) => [key, championship.team(HOME_CLUB, name)]),
  ) as HomeTeams;

export function nextMeeting(championship: Championship, team: Team): Meeting {
  const meeting = championship.meetingsOf(team).find(({ day }) => day >= TODAY);
  if (!meeting) throw new Error(`${team.league.team} has no meeting ahead`);
  return meeting;
}

/**
 * Meetings of the running season that are not as they should be. Some are played on another day: the men make up for
 * a rainy one today, and two teams come to lie on the day on which the first women play.
 */
export function arrangeMeetings(championship: Championship): void {
  const { women, secondWomen, seniors, men, secondMen, menOver45, menOver65 } = homeTeams(championship);
  const rained = championship.meetingsOf(men).findLast(({ day }) => day < TODAY);
  if (rained) championship.move(rained, TODAY);
  const { day } = nextMeeting(championship, women);
  championship.move(nextMeeting(championship, seniors), day);
  championship.move(nextMeeting(championship, secondWomen), day);

  nextMeeting(championship, menOver45).oddity = "undated";
  const [drawn, unreported] = championship.meetingsOf(menOver65);
  if (drawn) drawn.oddity = "drawn";
  if (unreported) unreported.oddity = "unreported";
  const [punished] = championship.meetingsOf(secondMen);
  if (punished) punished.oddity = "penalty";
}

/** Two women who came when the lists were closed: one without a rating, one from the second team. */
export function registerLate(championship: Championship, players: readonly Player[]): void {
  const { women, secondWomen } = homeTeams(championship);
  const newcomer = players.find(
    (player) => player.isUnrated && player.club.name === HOME_CLUB && !hasAccount(player),
  );
  const late = secondWomen.squad.find((player) => !women.squad.includes(player));
  for (const player of [late, newcomer]) {
    if (!player) continue;
    women.squad.push(player);
    women.ratings.set(player, secondWomen.ratings.get(player) ?? null);
  }
  if (late) women.late.push(late);
}

/** Who leads a team, season after season, by the account's name. */
const LEADERS: [club: string, team: string, first: DemoName, second?: DemoName][] = [
  [HOME_CLUB, HOME_TEAMS.women, "lena", "nora"],
  [HOME_CLUB, HOME_TEAMS.secondWomen, "sophie"],
  [HOME_CLUB, HOME_TEAMS.men, "jakob", "valentin"],
  [HOME_CLUB, HOME_TEAMS.secondMen, "jakob", "review"],
  [HOME_CLUB, HOME_TEAMS.menOver35, "review"],
  ["TC Quellengrund", "Herren 1", "viktor"],
];

/** The players who lead a team; the best one does where nobody else is named. */
export function leadersOf(
  { club, league, squad }: Team,
  players: readonly Player[],
): [first: string | null, second: string | null] {
  const named = LEADERS.find(([name, team]) => name === club.name && team === league.team);
  if (!named) return [squad.find(({ age }) => age >= 18)?.id ?? null, null];
  const [, , first, second] = named;
  return [castPlayer(players, first).id, second ? castPlayer(players, second).id : null];
}
