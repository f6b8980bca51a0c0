/*
 * Turns the championship into rows as the federation's data would hold them: clubs, teams, squads,
 * meetings, matches and standings. championshipTables maps over teams and meetings and hands the
 * larger parts to squadRows, boardRows and standings. Individual records, match scores and group
 * tables are all derived from the same boards, so they agree with one another. Rows are joined by
 * team, meeting and player ids, and by the group id that groupOf computes.
 */
import { groupBy } from "@/common/group-by";
import { CLUBS } from "../clubs";
import { atClock, inDays, TIME_OPEN } from "../days";
import { nameOf, type Player } from "../players";
import type { Championship, Meeting, Move } from "./championship";
import { leadersOf } from "./home-teams";
import { LEAGUES, placesIn, type Team } from "./leagues";
import { countWins, rankingOf } from "./ranking";

/**
 * Season and league together make the id: the first league gives "201" in the running season, with
 * yearsAgo 0, and "101" a year earlier.
 */
const groupOf = ({ season, league }: Team): string => `${2 - season.yearsAgo}0${LEAGUES.indexOf(league) + 1}`;

const labelOf = ({ club, league }: Team): string => `${club.name} ${league.team}`;

export function championshipTables(championship: Championship, players: readonly Player[]) {
  const { teams, meetings } = championship;
  const synced_at = atClock(inDays(-1), "23:40");
  return {
    mm_clubs: CLUBS.map(({ federation, nr, name }) => ({ fed: federation, club_nr: nr, name })),
    mm_teams: teams.map((team) => {
      const { club, league, season } = team;
      const [leader_player_id, coleader_player_id] = leadersOf(team, players);
      return {
        team_id: team.id,
        fed: league.federation,
        club_nr: club.nr,
        club_name: club.name,
        season_name: season.name,
        championship: `${league.federation} Mannschaftsmeisterschaft`,
        name: league.team,
        group_id: groupOf(team),
        group_name: league.group,
        contest_category: league.category,
        team_size: placesIn(league),
        format_singles: league.singles,
        format_doubles: league.doubles,
        leader_player_id,
        coleader_player_id,
        rise_fall_state: null,
        team_state: "active",
      };
    }),
    mm_team_players: teams.flatMap((team) => squadRows(team, championship.meetingsOf(team))),
    mm_meetings: meetings.map((meeting) => {
      const { id, round, day, home, guest, boards, oddity } = meeting;
      // Null for a meeting without boards, so that its four score columns become null rather than
      // a result of 0:0.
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
        scheduled: oddity === "undated" ? null : atClock(day, clock),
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

function squadRows({ id, squad, ratings, late }: Team, meetings: Meeting[]) {
  return squad.map((player, index) => {
    const record = { single_win: 0, single_lost: 0, double_win: 0, double_lost: 0 };
    for (const { sides, outcome } of meetings.flatMap(({ boards }) => boards)) {
      // Players are matched by object identity, and -1 means that this player was not on the
      // board.
      const side = sides.findIndex((players) => players.includes(player));
      if (side < 0) continue;
      // The size of the first side tells singles from doubles, so a lone player on the winning
      // side raises `single_win`.
      record[`${sides[0].length === 1 ? "single" : "double"}_${side === outcome.winner ? "win" : "lost"}`] +=
        1;
    }
    const { firstname, lastname } = player;
    const fed_rank = ratings.get(player) ?? null;
    // Late entries have no rank but still use up their position: if the second of three came late,
    // the ranks are 1, null and 3.
    const rank = late.includes(player) ? null : index + 1;
    return { team_id: id, player_id: player.id, rank, firstname, lastname, fed_rank, ...record };
  });
}

function boardRows({ id, home, guest, boards }: Meeting) {
  const ratings = new Map([...home.ratings, ...guest.ratings]);
  // A player without a rating counts as 10, so a pair of 5.5 and an unrated partner adds up to
  // 15.5.
  const itnSum = (side: Player[]) => side.reduce((sum, player) => sum + (ratings.get(player) ?? 10), 0);
  return boards.map(({ sides: [first, second], outcome, isPenalty = false }, index) => {
    const isSingles = first.length === 1;
    // Doubles are numbered from 1 again, while `match_no` runs on: with six singles, index 6 is
    // match 7 and doubles position 1. This needs the boards to list their singles first.
    const position = isSingles ? index + 1 : index + 1 - home.league.singles;
    // A penalty is kept apart from a walkover, so a board never sets both kinds of flag. Either
    // flag goes to the side that lost: `home_wo` is true when winner index 1, the guest, took the
    // board.
    const isWalkover = outcome.end === "walkover" && !isPenalty;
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
      home_penalty: isPenalty && outcome.winner === 1,
      guest_penalty: isPenalty && outcome.winner === 0,
    };
  });
}

/** Where a place leads if the season ends with it. */
const moveFrom = (rank: number, teams: number): Move | null =>
  rank === 1 ? "Aufstieg" : rank === teams ? "Abstieg" : null;

function standings(championship: Championship) {
  const { teams } = championship;
  const groups = groupBy(teams, groupOf);
  return [...groups].flatMap(([group_id, members]) => {
    // True if the same league also has teams in a more recent season, since a smaller yearsAgo is
    // later. Then the real move is known and read from `movedOn`; otherwise the current place is
    // projected, and only for teams that have played, because the order before the first match
    // says nothing.
    const isFollowed = teams.some(
      ({ league, season }) =>
        league === members[0]?.league && season.yearsAgo < (members[0]?.season.yearsAgo ?? 0),
    );
    // Ranks are plain positions in the sorted table, so two teams level on points and lead still
    // get different ranks.
    return rankingOf(championship, members).map(({ team, points, played }, index) => ({
      group_id,
      team_id: team.id,
      team_name: labelOf(team),
      rank: index + 1,
      points,
      rise_fall_state: isFollowed
        ? (championship.movedOn.get(team) ?? null)
        : played
          ? moveFrom(index + 1, members.length)
          : null,
    }));
  });
}
