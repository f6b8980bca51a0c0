import { STANDARD } from "@/federation/match-format";
import type { Careers, Sides } from "../careers";
import { dayAfter, inDays, TODAY } from "../days";

import type { Diary } from "../diary";
import { type Outcome, playMatch, playMatchWonBy } from "../match-play";
import { strengthOf } from "../oetv/entries";
import { isHurt, type Player, strengthOn } from "../players";
import type { Random } from "../random";
import { roundRobin } from "../round-robin";
import {
  isPlayedIn,
  LEAGUES,
  type League,
  type lastWinter,
  placesIn,
  roundDays,
  type Season,
  seasonsAround,
  type Team,
  teamsFor,
  WINTER_WEEKS,
} from "./leagues";
import { rankingOf } from "./ranking";

export interface Board {
  sides: Sides;
  outcome: Outcome;
  /** Lost without playing, because of a mistake in the line-up. */
  isPenalty?: boolean;
}

/** What makes a meeting different from others. */
type Oddity = "undated" | "unreported" | "penalty" | "drawn";

export interface Meeting {
  id: string;
  round: number;
  day: string;
  /** The day it was first set for, if that was another. */
  movedFrom?: string;
  home: Team;
  guest: Team;
  oddity?: Oddity;
  /** Empty before the day has come. */
  boards: Board[];
}

const INDOOR_CUP = "Hallencup der Senioren";

export type Move = "Aufstieg" | "Abstieg";

export const HOME_CLUB = "TC Lindenhof";
/** Teams that a story goes on with: whatever their rank, they stay where they are. */
const STAYING = [HOME_CLUB, "TC Rabensteg"];

const DOUBLES = { ...STANDARD, scoring_mode: "no_ad" } as const;

/** The team championships. Each season's groups follow from the one before. */
export class Championship {
  readonly seasons: readonly Season[];
  readonly last: Season;
  readonly running: Season;
  readonly next: Season;
  readonly teams: Team[] = [];
  readonly meetings: Meeting[] = [];
  /** Who left a group after its season. */
  readonly movedOn = new Map<Team, Move>();

  constructor(
    private readonly players: readonly Player[],
    private readonly random: Random,
    year: number,
    private readonly winter: ReturnType<typeof lastWinter>,
  ) {
    this.seasons = seasonsAround(year, winter.year);
    [this.last, this.running, this.next] = this.seasons as [Season, Season, Season];
  }

  /** Whoever may be on a list keeps the days of its rounds free. */
  reserve(diary: Diary): void {
    for (const season of this.seasons) {
      for (const league of LEAGUES.filter((candidate) => isPlayedIn(candidate, season))) {
        const players = teamsFor(league, season, this.players).flatMap(({ squad }) => squad);
        for (const day of roundDays(season, league)) diary.book(players, day);
      }
    }
  }

  /** Lists close long before the first round; next year's first groups have just been drawn. */
  openingOf = ({ middle, yearsAgo }: Season): string => (yearsAgo < 0 ? inDays(-5) : dayAfter(middle, -70));

  /** Makes up a season's groups and lists, and gives its meetings. */
  open(season: Season, careers: Careers): Meeting[] {
    const first = this.meetings.length;
    for (const league of LEAGUES) if (isPlayedIn(league, season)) this.addGroup(season, league, careers);
    return this.meetings.slice(first);
  }

  private addGroup(season: Season, league: League, careers: Careers): void {
    const number = `${2 - season.yearsAgo}${LEAGUES.indexOf(league) + 1}`;
    const teams = this.membersOf(season, league).map((team, i): Team => {
      const ratings = new Map(team.squad.map((player) => [player, careers.itnOf(player)]));
      const squad = [...team.squad].sort((a, b) => careers.itnOf(a) - careers.itnOf(b));
      return { ...team, id: `${number}${String(i + 1).padStart(2, "0")}`, squad, ratings, late: [] };
    });
    this.teams.push(...teams);
    const days = roundDays(season, league);
    for (const [round, pairs] of roundRobin(teams).entries()) {
      for (const [index, [home, guest]] of pairs.entries()) {
        const id = `4${number}${round + 1}${index + 1}`;
        this.meetings.push({ id, round: round + 1, day: days[round] as string, home, guest, boards: [] });
      }
    }
  }

  /** Last season's teams. Where others wait for their places, the first and the last have moved on. */
  private membersOf(season: Season, league: League) {
    const able = teamsFor(league, season, this.players);
    const before = this.teams.filter(
      (team) => team.league === league && team.season.yearsAgo === season.yearsAgo + 1,
    );
    const clubs = new Set(before.map(({ club }) => club));
    const coming = able.filter(({ club }) => !clubs.has(club));
    if (before.length && coming.length > 1) {
      const moving = rankingOf(this, before).filter(({ team }) => !STAYING.includes(team.club.name));
      for (const [rank, way] of [
        [moving[0], "Aufstieg"],
        [moving.at(-1), "Abstieg"],
      ] as const) {
        if (!rank) continue;
        this.movedOn.set(rank.team, way);
        clubs.delete(rank.team.club);
      }
    }
    return [...able.filter(({ club }) => clubs.has(club)), ...coming].slice(0, league.teams);
  }

  team(club: string, name: string, season = this.running): Team {
    const team = this.teams.find(
      (t) => t.season === season && t.club.name === club && t.league.team === name,
    );
    if (!team) throw new Error(`${club} has no team ${name} in ${season.name}`);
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

  play(meeting: Meeting, careers: Careers): void {
    if (meeting.day >= TODAY || meeting.oddity === "unreported") return;
    const { home, guest, day, oddity, boards } = meeting;
    const { singles, doubles } = home.league;
    const event = home.season.isWinter ? INDOOR_CUP : `Mannschaftsmeisterschaft ${home.season.name}`;
    const line = [this.lineUp(home, meeting), this.lineUp(guest, meeting)] as const;
    const meet = (from: number, to: number, mode: typeof STANDARD) => {
      const sides = line.map((team) => team.slice(from, to)) as Sides;
      if (oddity === "penalty" && boards.length === singles + doubles - 1) {
        boards.push({ sides, outcome: { winner: 1, sets: [], end: "walkover" }, isPenalty: true });
        return;
      }
      const [first, second] = sides.map((side) => strengthOf(side, (player) => strengthOn(player, day))) as [
        number,
        number,
      ];
      const random = this.random.for([meeting.id, ...sides.flat().map(({ id }) => id)].join());
      const match = [random, second - first, mode] as const;
      const winner = boards.length % 2 ? 1 : 0;
      const outcome = oddity === "drawn" ? playMatchWonBy(winner, ...match) : playMatch(...match);
      careers.add({ day, event, sides, outcome, mode });
      boards.push({ sides, outcome });
    };
    for (let i = 0; i < singles; i++) meet(i, i + 1, STANDARD);
    for (let i = 0; i < doubles; i++) meet(i * 2, i * 2 + 2, DOUBLES);
  }

  /** Once everything has happened, the indoor meetings move into a real winter. What their players won stays a cup. */
  moveIndoorsToWinter(): void {
    for (const meeting of this.meetings) {
      if (!meeting.home.season.isWinter) continue;
      meeting.day = dayAfter(meeting.day, -7 * (this.winter.weeksAgo + WINTER_WEEKS));
    }
  }

  /** The best who have time, in the order of the list. */
  private lineUp({ id, squad, league }: Team, meeting: Meeting): Player[] {
    const random = this.random.for(`${meeting.id} ${id}`);
    const places = placesIn(league);
    const fit = squad.filter((player) => !isHurt(player, meeting.day));
    const spare = Math.min(2, fit.length - places);
    const missing = random.shuffled(fit).slice(0, random.int(0, spare));
    return fit.filter((player) => !missing.includes(player)).slice(0, places);
  }
}
