import { STANDARD } from "@/federation/match-format";
import type { Careers, Sides } from "../careers";
import { TODAY } from "../days";
import type { Diary } from "../diary";
import { type Outcome, playMatch } from "../match-play";
import { strengthOf } from "../oetv/entries";
import type { Player } from "../players";
import type { Random } from "../random";
import { roundRobin } from "../round-robin";
import { LEAGUES, type League, roundDays, type Season, seasonsAround, type Team, teamsOf } from "./leagues";

export interface Board {
  sides: Sides;
  outcome: Outcome;
}

export interface Meeting {
  id: string;
  round: number;
  day: string;
  /** The day it was first set for, if that was another. */
  movedFrom?: string;
  home: Team;
  guest: Team;
  /** Empty before the day has come. */
  boards: Board[];
}

const DOUBLES = { ...STANDARD, scoring_mode: "no_ad" } as const;

/** The team championship of two seasons. */
export class Championship {
  readonly seasons: readonly [last: Season, running: Season];
  readonly teams: Team[] = [];
  readonly meetings: Meeting[] = [];

  constructor(
    players: readonly Player[],
    private readonly random: Random,
    year: number,
  ) {
    this.seasons = seasonsAround(year);
    for (const season of this.seasons) for (const league of LEAGUES) this.addGroup(season, league, players);
  }

  private addGroup(season: Season, league: League, players: readonly Player[]): void {
    const teams = teamsOf(league, season, players).map((team, i): Team => {
      const id = `${2 - season.yearsAgo}${LEAGUES.indexOf(league) + 1}${String(i + 1).padStart(2, "0")}`;
      return { ...team, id, ratings: new Map() };
    });
    this.teams.push(...teams);
    const days = roundDays(season, league);
    for (const [round, pairs] of roundRobin(teams).entries()) {
      for (const [home, guest] of pairs) {
        const id = String(40_001 + this.meetings.length);
        this.meetings.push({ id, round: round + 1, day: days[round] as string, home, guest, boards: [] });
      }
    }
  }

  team(club: string, name: string, season = this.seasons[1]): Team {
    const team = this.teams.find(
      (t) => t.season === season && t.club.name === club && t.league.team === name,
    );
    if (!team) throw new Error(`${club} has no team ${name}`);
    return team;
  }

  meetingsOf(team: Team): Meeting[] {
    return this.meetings
      .filter(({ home, guest }) => home === team || guest === team)
      .sort((a, b) => (a.day < b.day ? -1 : 1));
  }

  move(meeting: Meeting, day: string): void {
    meeting.movedFrom = meeting.day;
    meeting.day = day;
  }

  /** Whoever is on a list keeps the days of its meetings free. */
  reserve(diary: Diary): void {
    for (const { day, home, guest } of this.meetings) diary.book([...home.squad, ...guest.squad], day);
  }

  /** Enters a season's squads, best rated player first. */
  register(season: Season, careers: Careers): void {
    for (const team of this.teams.filter((candidate) => candidate.season === season)) {
      for (const player of team.squad) team.ratings.set(player, careers.itnOf(player));
      team.squad.sort((a, b) => careers.itnOf(a) - careers.itnOf(b));
    }
  }

  play(meeting: Meeting, careers: Careers): void {
    if (meeting.day >= TODAY) return;
    const { home, guest, day } = meeting;
    const event = `Mannschaftsmeisterschaft ${home.season.name}`;
    const line = [this.lineUp(home), this.lineUp(guest)] as const;
    const meet = (sides: Sides, mode: typeof STANDARD) => {
      const [first, second] = sides.map((side) => strengthOf(side, ({ strength }) => strength)) as [
        number,
        number,
      ];
      const outcome = playMatch(this.random, second - first, mode);
      careers.add({ day, event, sides, outcome, mode });
      meeting.boards.push({ sides, outcome });
    };
    for (let i = 0; i < home.league.singles; i++)
      meet(line.map((team) => team.slice(i, i + 1)) as Sides, STANDARD);
    for (let i = 0; i < home.league.doubles; i++) {
      meet(line.map((team) => team.slice(i * 2, i * 2 + 2)) as Sides, DOUBLES);
    }
  }

  /** The best who have time, in the order of the list. */
  private lineUp({ squad, league }: Team): Player[] {
    const spare = Math.min(2, squad.length - league.singles);
    const missing = this.random.shuffled(squad).slice(0, this.random.int(0, spare));
    return squad.filter((player) => !missing.includes(player)).slice(0, league.singles);
  }
}
