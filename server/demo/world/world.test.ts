/*
 * Builds one invented world and checks that its tables agree with each other, mostly by putting
 * the same rows through the app's own rating, draw and score code. Apart from the first two tests,
 * which build further worlds to compare, the tests read the one shared world. Most of them group
 * rows by player, draw or team and follow each group from one step to the next. Where a test skips
 * rows, a minimum count often makes sure that enough were left to prove something.
 */
import { expect, test } from "vitest";
import { groupBy } from "@/common/group-by";
import { reduce } from "@/engine/replay";
import { formatScore } from "@/engine/score-text";
import { baueBaum, hatGruppen, nachFeld } from "@/federation/rating/draw-odds";
import { ITN_TOLERANCE } from "@/federation/rating/itn";
import { tagesKette } from "@/federation/rating/itn-history";
import type { OetvDrawMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import { configFromRow } from "@/store/match-config";
import { setsOf } from "./match-play";
import { buildWorld } from "./world";

const TODAY = "2026-05-14";
/**
 * Built once when the module loads and shared, so a test that changed its rows would disturb those
 * after it.
 */
const world = buildWorld({ seed: "test", today: TODAY });

test("the same seed and day give the same world", () => {
  expect(buildWorld({ seed: "test", today: TODAY })).toEqual(world);
});

test("on another day the same people have played the same matches", () => {
  const results = ({ oetv_draw_matches: rows }: typeof world) =>
    rows.map(({ match_key, side1_ids, side2_ids, result }) => [match_key, side1_ids, side2_ids, result]);
  // A leap day two years on also moves the default year from 2026 to 2028. Match keys are compared
  // as well, so they must not depend on the date.
  expect(results(buildWorld({ seed: "test", today: "2028-02-29" }))).toEqual(results(world));
});

/** Where the app's own arithmetic sees a career end. */
function endOf(rows: OetvPlayerMatchRow[]): number | null {
  // Stays null until a day yields a chain, so a career without one has no end to compare.
  let stand: number | null = null;
  // The rating functions are given each row's fed_rank and its change under the names itn_before
  // and itn_delta.
  const rated = rows.map((row) => ({ ...row, itn_before: row.fed_rank, itn_delta: row.fed_rank_delta }));
  for (const day of groupBy(rated, (row) => row.played_on).values()) {
    const chain = tagesKette(day);
    if (!chain) continue;
    // Each day has to start where the one before ended, within the tolerance. The first day has
    // nothing before it.
    if (stand !== null) expect(Math.abs(chain.basis - stand)).toBeLessThan(ITN_TOLERANCE);
    // The official ITN waits until the changes of such a day are combined.
    stand = chain.eingefroren ? chain.basis : chain.ende;
  }
  return stand;
}

test("every career leads to its rating", () => {
  const careers = groupBy(world.oetv_player_matches, (row) => row.player_id);
  // Without a minimum, an empty table would pass the loop below.
  expect(world.oetv_player_stats.length).toBeGreaterThan(390);
  for (const { player_id, fed_rank } of world.oetv_player_stats) {
    const end = endOf(careers.get(player_id) ?? []);
    // Three digits mean a difference below 0.0005. Players whose rows give no chain are passed
    // over.
    if (end !== null) expect(end, player_id).toBeCloseTo(fed_rank ?? 0, 3);
  }
});

test("a match stands in the history of everybody who played it", () => {
  const rows = world.oetv_player_matches;
  const winners = new Map(rows.map((row) => [`${row.match_key} ${row.player_id}`, row.won]));
  // For a won row, each opponent with an id must have a row of the same match with won false. A
  // missing row gives undefined, which differs from both values, so it is reported too.
  const oneSided = rows.filter(({ match_key, opponent_id, opponent_partner_id, won }) =>
    [opponent_id, opponent_partner_id].some((id) => id && winners.get(`${match_key} ${id}`) !== !won),
  );
  expect(oneSided).toEqual([]);
});

/**
 * Counts the sets in which a side has more games. With games of [6, 4], [3, 6] and [7, 5], side 0
 * has two sets and side 1 has one.
 */
const wonSets = (result: string, side: 0 | 1) =>
  setsOf(result).filter(({ games }) => games[side] > games[1 - side]!).length;

test("winners have the better result and play the next round", () => {
  const current = world.oetv_draw_matches.filter((row) => !row.superseded_at);
  for (const { winner_side, result, match_key } of current) {
    expect(winner_side === null, match_key).toBe(result === null);
    // After a walkover or a retirement the sets need not favour the winner, so only the check
    // above applies.
    if (!result || /w\.o|ret/.test(result)) continue;
    expect(wonSets(result, winner_side === 1 ? 0 : 1), match_key).toBeGreaterThan(
      wonSets(result, winner_side === 1 ? 1 : 0),
    );
  }
  const competitions = groupBy(current, (row) => `${row.tournament_id} ${row.match_key.split("|").at(-1)}`);
  const fields = [...competitions.values()].flatMap((rows) => nachFeld<OetvDrawMatchRow>(rows));
  let followed = 0;
  for (const [, rows] of fields.filter(([name, rows]) => name !== "Qualifikation" && !hatGruppen(rows))) {
    const tree = baueBaum(rows);
    for (const { rang, nr, sieger } of tree.filter((match) => match.sieger)) {
      // Numbers count from 1 here: matches 5 and 6 both lead to match 3 of the next round, 5 to
      // its first side and 6 to its second.
      const next = tree.find((match) => match.rang === rang + 1 && match.nr === Math.ceil(nr / 2));
      // The last round has no next match, and a next match with both sides empty has nobody to
      // compare yet.
      if (!next || next.seite1.length + next.seite2.length === 0) continue;
      expect(nr % 2 ? next.seite1 : next.seite2).toEqual(sieger);
      followed += 1;
    }
  }
  // The many skips above could leave nothing to compare, which this minimum rules out.
  expect(followed).toBeGreaterThan(1000);
});

test("the points of every recording lead to its score", () => {
  const recorded = world.match_backups.filter(({ payload }) => payload.events.length > 0);
  expect(recorded.length).toBeGreaterThan(5);
  for (const { match, events } of recorded.map(({ payload }) => payload)) {
    const config = configFromRow(match);
    const log = events.map(({ event }) => event);
    // Replays the whole log from the start, so the stored summary must match what the events alone
    // produce.
    expect(formatScore(config, reduce(config, log))).toBe(match.score_summary);
  }
});

test("the tour's winners play the next round too", () => {
  const draws = groupBy(
    world.glta_draw_matches.filter((row) => !row.superseded_at),
    (row) => `${row.tournament_guid} ${row.draw_no}`,
  );
  for (const rows of draws.values()) {
    for (const { round, match_idx, side_top, side_bottom } of rows) {
      const winner = [side_top, side_bottom].find((side) => side?.won);
      // Here match_idx counts from 0: matches 4 and 5 lead to match 2, the even one to the top
      // side and the odd one to the bottom.
      const next = rows.find((row) => row.round === round + 1 && row.match_idx === Math.floor(match_idx / 2));
      if (!winner || !next) continue;
      expect((match_idx % 2 ? next.side_bottom : next.side_top)?.names).toEqual(winner.names);
    }
  }
});

test("nobody loses twice in a knock-out", () => {
  const fields = groupBy(
    world.oetv_draw_matches.filter(({ round_info }) => !/^"?(G\d|Playoff|klF)/.test(round_info ?? "")),
    ({ tournament_id, match_key, field }) => `${tournament_id} ${match_key.split("|")[4]} ${field}`,
  );
  for (const [field, rows] of fields) {
    // Superseded rows are not filtered out here, so the same result may occur more than once.
    // Keying by names and result counts it as a single defeat.
    const results = new Map(rows.map((row) => [`${row.side1_names} ${row.side2_names} ${row.result}`, row]));
    const losers = [...results.values()]
      .filter(({ winner_side }) => winner_side)
      .map(({ winner_side, side1_ids, side2_ids }) => String(winner_side === 1 ? side2_ids : side1_ids));
    // The ids were turned into text because a Set compares arrays by identity and would never find
    // a repeated loser.
    expect(new Set(losers).size, field).toBe(losers.length);
  }
});

test("the tables follow from the meetings, and who moved on is not there the year after", () => {
  const { mm_meetings: meetings, mm_matches: boards, mm_standings: standings, mm_teams: teams } = world;
  const boardsOf = groupBy(boards, ({ meeting_id }) => meeting_id);
  const lead = new Map<string, number>();
  for (const { meeting_id, team_home_id, team_guest_id, matches_home, matches_guest } of meetings) {
    const winners = (boardsOf.get(meeting_id) ?? []).map(({ winner_side }) => winner_side);
    // A meeting without a result counts as 0, so none of its boards may have a winner.
    expect(winners.filter((side) => side === 1).length, meeting_id).toBe(matches_home ?? 0);
    expect(winners.filter((side) => side === 2).length, meeting_id).toBe(matches_guest ?? 0);
    const difference = (matches_home ?? 0) - (matches_guest ?? 0);
    lead.set(team_home_id, (lead.get(team_home_id) ?? 0) + difference);
    lead.set(team_guest_id, (lead.get(team_guest_id) ?? 0) - difference);
  }
  // With TODAY in 2026 this gives "Sommer 2025" and "Sommer 2026".
  const [last, running] = [1, 0].map((years) => `Sommer ${Number(TODAY.slice(0, 4)) - years}`);
  for (const group of groupBy(standings, ({ group_id }) => group_id).values()) {
    // Points decide and the match difference breaks ties: 6 points with +5 gives 6005, ahead of 6
    // points with -2 at 5998. This holds while differences stay small against 1000.
    const order = group.map(({ team_id, points }) => points * 1000 + (lead.get(team_id) ?? 0));
    expect(order).toEqual([...order].sort((a, b) => b - a));
    for (const { team_id } of group.filter(({ rise_fall_state }) => rise_fall_state)) {
      const team = teams.find((row) => row.team_id === team_id);
      if (team?.season_name !== last) continue;
      // A team of the same name may exist in the running season, but it must belong to another
      // club.
      const later = teams.filter(({ season_name, name }) => season_name === running && name === team?.name);
      expect(later.map(({ club_name }) => club_name)).not.toContain(team?.club_name);
    }
  }
});

test("nobody wins everything", () => {
  const careers = [...groupBy(world.oetv_player_matches, ({ player_id }) => player_id).values()];
  const tour = new Map<string, boolean[]>();
  for (const { side_top, side_bottom, sets } of world.glta_draw_matches) {
    // Tour matches without sets say nothing about play and are left out.
    for (const side of sets.length ? [side_top, side_bottom] : []) {
      for (const name of side?.names ?? []) tour.set(name, [...(tour.get(name) ?? []), side?.won ?? false]);
    }
  }
  for (const results of [...careers.map((rows) => rows.map(({ won }) => won)), ...tour.values()]) {
    // Two distinct values mean at least one win and one defeat. Up to 30 results may be one-sided
    // by luck.
    if (results.length > 30) expect(new Set(results).size).toBe(2);
  }
});
