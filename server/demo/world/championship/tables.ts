import { groupBy } from "@/federation/group-by";
import { CHAMPIONSHIP, CHAMPIONSHIP_CLUBS } from "../clubs";
import { atClock, inDays, TIME_OPEN, TODAY } from "../days";
import { nameOf, type Player } from "../players";
import type { Championship, Meeting } from "./championship";
import { LEAGUES, type Team } from "./leagues";

const groupOf = ({ season, league }: Team): string => `${2 - season.yearsAgo}0${LEAGUES.indexOf(league) + 1}`;

const labelOf = ({ club, league }: Team): string => `${club.name} ${league.team}`;

/** Boards and sets that each side of a meeting won, the home team's first. */
export function countWins({ boards }: Meeting): Record<"boards" | "sets", [number, number]> {
  const points: ReturnType<typeof countWins> = { boards: [0, 0], sets: [0, 0] };
  for (const { outcome } of boards) {
    points.boards[outcome.winner] += 1;
    for (const { games } of outcome.sets) points.sets[games[0] > games[1] ? 0 : 1] += 1;
  }
  return points;
}

/** A clear win leaves nothing for the losers. */
function leaguePoints(own: number, theirs: number): number {
  const lead = Math.abs(own - theirs);
  const boards = own + theirs;
  if (own > theirs) return lead >= boards - 2 ? 3 : 2;
  return lead >= boards - 4 ? 0 : 1;
}

export function championshipTables(championship: Championship, leaders: Map<Team, [string, string]>) {
  const { teams, meetings } = championship;
  const synced_at = atClock(TODAY, "03:40");
  return {
    mm_clubs: CHAMPIONSHIP_CLUBS.map(({ nr, name }) => ({ fed: CHAMPIONSHIP, club_nr: nr, name })),
    mm_teams: teams.map((team) => ({
      team_id: team.id,
      fed: CHAMPIONSHIP,
      club_nr: team.club.nr,
      club_name: team.club.name,
      season_name: team.season.name,
      championship: `${CHAMPIONSHIP} Mannschaftsmeisterschaft`,
      name: team.league.team,
      group_id: groupOf(team),
      group_name: team.league.group,
      contest_category: team.league.category,
      team_size: team.league.singles,
      format_singles: team.league.singles,
      format_doubles: team.league.doubles,
      leader_player_id: leaders.get(team)?.[0] ?? team.squad[0]?.id ?? null,
      coleader_player_id: leaders.get(team)?.[1] ?? null,
      rise_fall_state: null,
      team_state: "active",
    })),
    mm_team_players: teams.flatMap((team) => squadRows(team, championship.meetingsOf(team))),
    mm_meetings: meetings.map((meeting) => {
      const { id, round, day, home, guest, boards } = meeting;
      const wins = boards.length ? countWins(meeting) : null;
      // Times are settled two weeks ahead.
      const clock = day > inDays(14) ? TIME_OPEN : meeting.movedFrom ? "18:00" : home.league.clock;
      return {
        meeting_id: id,
        group_id: groupOf(home),
        group_name: home.league.group,
        team_home_id: home.id,
        team_guest_id: guest.id,
        home: labelOf(home),
        guest: labelOf(guest),
        scheduled: atClock(day, clock),
        round_no: round,
        round_name: `Runde ${round}`,
        court_hall: `${home.club.name}, ${home.club.street}, ${home.club.city}`,
        matches_home: wins?.boards[0] ?? null,
        matches_guest: wins?.boards[1] ?? null,
        sets_home: wins?.sets[0] ?? null,
        sets_guest: wins?.sets[1] ?? null,
        synced_at,
      };
    }),
    mm_matches: meetings.flatMap(boardRows),
    mm_standings: standings(championship),
  };
}

function squadRows({ id, squad, ratings }: Team, meetings: Meeting[]) {
  return squad.map((player, index) => {
    const record = { single_win: 0, single_lost: 0, double_win: 0, double_lost: 0 };
    for (const { sides, outcome } of meetings.flatMap(({ boards }) => boards)) {
      const side = sides.findIndex((players) => players.includes(player));
      if (side < 0) continue;
      record[`${sides[0].length === 1 ? "single" : "double"}_${side === outcome.winner ? "win" : "lost"}`] +=
        1;
    }
    const { firstname, lastname } = player;
    const fed_rank = ratings.get(player) ?? null;
    return { team_id: id, player_id: player.id, rank: index + 1, firstname, lastname, fed_rank, ...record };
  });
}

function boardRows({ id, home, guest, boards }: Meeting) {
  const ratings = new Map([...home.ratings, ...guest.ratings]);
  const itnSum = (side: Player[]) => side.reduce((sum, player) => sum + (ratings.get(player) ?? 10), 0);
  return boards.map(({ sides: [first, second], outcome }, index) => {
    const isSingles = first.length === 1;
    const position = isSingles ? index + 1 : index + 1 - home.league.singles;
    const isWalkover = outcome.end === "walkover";
    const ids = (side: Player[]) => side.map((player) => player.id);
    return {
      meeting_id: id,
      match_no: index + 1,
      game_type: isSingles ? "single" : "double",
      match_name: isSingles
        ? `${position} - ${position}`
        : `ITN ${itnSum(first).toFixed(1)} - ITN ${itnSum(second).toFixed(1)}`.replaceAll(".", ","),
      position,
      side1_ids: ids(first),
      side1_names: first.map(nameOf),
      side2_ids: ids(second),
      side2_names: second.map(nameOf),
      winner_side: outcome.winner + 1,
      sets: outcome.sets.map(({ games: [home, guest] }) => ({ home, guest })),
      home_wo: isWalkover && outcome.winner === 1,
      guest_wo: isWalkover && outcome.winner === 0,
      home_penalty: false,
      guest_penalty: false,
    };
  });
}

function standings({ teams, meetings }: Championship) {
  const table = new Map(teams.map((team) => [team, { points: 0, boards: 0 }]));
  const add = (team: Team, own: number, theirs: number) => {
    const row = table.get(team);
    if (!row) return;
    row.points += leaguePoints(own, theirs);
    row.boards += own - theirs;
  };
  for (const meeting of meetings.filter(({ boards }) => boards.length > 0)) {
    const [home, guest] = countWins(meeting).boards;
    add(meeting.home, home, guest);
    add(meeting.guest, guest, home);
  }
  const groups = groupBy([...table], ([team]) => groupOf(team));
  return [...groups.values()].flatMap((group) =>
    group
      .sort(([, a], [, b]) => b.points - a.points || b.boards - a.boards)
      .map(([team, { points }], index) => ({
        group_id: groupOf(team),
        team_id: team.id,
        team_name: labelOf(team),
        rank: index + 1,
        points,
        rise_fall_state: index === 0 ? "Aufstieg" : index === group.length - 1 ? "Abstieg" : null,
      })),
  );
}
