import type { DemoName } from "../../accounts";
import { TODAY } from "../days";
import { castPlayer, type Player } from "../players";
import type { Championship, Meeting } from "./championship";
import type { Team } from "./leagues";

export const HOME_CLUB = "TC Lindenhof";

export interface HomeTeams {
  women: Team;
  seniors: Team;
  men: Team;
  /** Its season is over. */
  secondMen: Team;
}

export const homeTeams = (championship: Championship): HomeTeams => ({
  women: championship.team(HOME_CLUB, "Damen 1"),
  seniors: championship.team(HOME_CLUB, "Damen 35 1"),
  men: championship.team(HOME_CLUB, "Herren 1"),
  secondMen: championship.team(HOME_CLUB, "Herren 2"),
});

export function nextMeeting(championship: Championship, team: Team): Meeting {
  const meeting = championship.meetingsOf(team).find(({ day }) => day >= TODAY);
  if (!meeting) throw new Error(`${team.league.team} has no meeting ahead`);
  return meeting;
}

/**
 * Two meetings that are not played when they were set: the men make up for a rainy day today, and the seniors come
 * to lie on the day on which the women play.
 */
export function moveMeetings(championship: Championship): void {
  const { men, seniors, women } = homeTeams(championship);
  const rained = championship.meetingsOf(men).findLast(({ day }) => day < TODAY);
  if (rained) championship.move(rained, TODAY);
  championship.move(nextMeeting(championship, seniors), nextMeeting(championship, women).day);
}

/** Who leads the home club's teams, by account. */
export function leadersOf(
  championship: Championship,
  players: readonly Player[],
): Map<Team, [string, string]> {
  const { women, men, secondMen } = homeTeams(championship);
  const pair = (first: DemoName, second: DemoName): [string, string] => [
    castPlayer(players, first).id,
    castPlayer(players, second).id,
  ];
  return new Map([
    [women, pair("lena", "nora")],
    [men, pair("jakob", "valentin")],
    [secondMen, pair("jakob", "review")],
  ]);
}
