/*
 * Checks how matches get the tournament they belong to when several tournaments share one name.
 * The first test feeds made-up rows and tournaments straight to `inTheirTournaments` and compares
 * the keys. The second goes through the test backend: rows are inserted, read back and keyed, then
 * handed to the statistics, the season report and its grading, which must agree on the number of
 * tournaments.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { OetvMatchRow } from "@/federation/types";
import type { NamedTournament } from "@/players/oetv/tournament-links";

/**
 * The modules under test come in by dynamic import, since static imports would be evaluated before
 * `startSignedIn` has finished.
 */
const { server, account, insert } = await startSignedIn();
const { inTheirTournaments, loadCalendar } = await import("./tournament-calendar");
const { listOetvMatches } = await import("@/federation/oetv/mirror");
const { saisonInhalte } = await import("./report/contents");
const { ausOetvZeilen } = await import("./report/rows");
const { einsatz } = await import("./report/axes");
const { computeTourStats } = await import("@/matches/tour-stats/tour-stats");
const { oetvToTourMatch } = await import("@/matches/tour-stats/tour-match");
afterAll(() => server.close());

type Days = [from: string, to: string | null];

// The keys of each expected record are start days, and the values are the match days that must end
// up there. In the first case the long tournament covers all five days and the others two at most,
// so it is tried first. In the second nothing was played from 06-16 to 06-18, so 06-15 and 06-19
// go back to the one that began on 06-10. In the third, 07-15 fits two tournaments with three days
// each, and the one listed first keeps it.
test.each<[string, Days[], Record<string, string[]>]>([
  [
    "one that goes on all summer is one, whatever other clubs play meanwhile",
    [
      ["05-20", "06-05"],
      ["05-01", "09-30"],
      ["08-02", "08-04"],
      ["08-20", "10-10"],
    ],
    { "05-01": ["05-24", "06-01", "07-12", "08-03", "09-06"] },
  ],
  [
    "a match that was put off belongs to the others",
    [
      ["06-16", "06-18"],
      ["06-10", "06-12"],
    ],
    { "06-10": ["06-10", "06-11", "06-15", "06-19"] },
  ],
  [
    "two are told apart where they overlap, follow each other or a match is dated a day before",
    [
      ["07-10", "07-16"],
      ["07-14", "07-20"],
      ["07-27", "07-28"],
      ["07-29", null],
    ],
    {
      "07-10": ["07-11", "07-12", "07-15"],
      "07-14": ["07-18", "07-19"],
      "07-27": ["07-26", "07-28"],
      "07-29": ["07-29"],
    },
  ],
])("of tournaments of one name, %s", (_, days, expected) => {
  const called = days.map(([from, to], i) => ({
    tournament_id: String(i),
    name: "Clubmeisterschaft",
    start_date: `2025-${from}`,
    end_date: to && `2025-${to}`,
  }));
  // Rows are built in the order of the record, so the keys found can be compared with the expected
  // ones position by position.
  const played = Object.values(expected).flat();
  const rows = played.map((date) => ({ tournament: "Clubmeisterschaft", played_on: `2025-${date}` }));
  const found = inTheirTournaments(rows as OetvMatchRow[], called);
  expect(found.map(({ tournament_key }) => tournament_key)).toEqual(
    Object.entries(expected).flatMap(([from, dates]) => dates.map(() => `Clubmeisterschaft 2025-${from}`)),
  );
});

const HALL = "ITN-Turnier Hall";
const calendar = (tournament_id: string, start_date: string, end_date: string | null) => ({
  tournament_id,
  name: HALL,
  start_date,
  end_date,
});
const day = (played_on: string, tournament = HALL) => ({
  user_id: account,
  match_key: `${tournament} ${played_on}`,
  played_on,
  tournament,
  result: "6:4 6:4",
  has_won: true,
  single: true,
});

test("tournaments of one name are told apart by the calendar, what it does not know by name and year", async () => {
  await insert(
    "oetv_tournaments",
    calendar("a", "2025-01-10", "2025-01-12"),
    calendar("b", "2025-10-03", "2025-10-04"),
    calendar("c", "2025-10-05", null),
  );
  await insert(
    "oetv_matches",
    ...["2025-01-10", "2025-01-13", "2025-10-04", "2025-10-05", "2024-10-05"].map((date) => day(date)),
    ...["2025-02-01", "2025-11-01"].map((date) => day(date, "Clubabend")),
  );
  const rows = await listOetvMatches();
  const shown = (known: readonly NamedTournament[]) => {
    const counted = inTheirTournaments(rows, known);
    // The whole list is keyed before the year is cut out, because `saisonInhalte` takes all years
    // and picks 2025 itself.
    const season = counted.filter(({ played_on }) => played_on?.startsWith("2025"));
    const { events } = computeTourStats(
      season.map((row) => oetvToTourMatch(row)),
      new Set(),
      null,
    );
    const { zaehler, teile } = einsatz(ausOetvZeilen(season));
    return {
      events: events.map(({ date, matches }) => `${date} ${matches.length}`),
      counted: [saisonInhalte(counted, 2025, "de").turniere?.anzahl, zaehler.bewerbe],
      grade: Math.round(teile.bewerbe),
    };
  };

  // 2025-01-13 is one day after the end of "a" and joins it. 2025-10-05 falls on "c" itself, which
  // goes before being a day late for "b". "Clubabend" is not in the calendar, so its two evenings
  // stay one event.
  expect(shown(await loadCalendar())).toEqual({
    events: ["2025-10-05 1", "2025-10-04 1", "2025-02-01 2", "2025-01-10 2"],
    counted: [4, 4],
    grade: 13,
  });
  // An empty calendar leaves the rows as they are, so the four matches in the hall fall together
  // by name and year.
  expect(shown([]), "before the calendar is there").toEqual({
    events: ["2025-02-01 2", "2025-01-10 4"],
    counted: [2, 2],
    grade: 13,
  });
});
