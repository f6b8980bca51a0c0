/*
 * Runs the season loader against a test backend and checks that statistics, contents and grade
 * count tournaments alike. The same rows are loaded with the calendar answering, failing and
 * answering late. The steps build on each other through what the loaders remember, so their order
 * matters.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, account, insert } = await startSignedIn();
/**
 * Imported only after the backend has started; static imports would load these modules before it.
 */
const { loadSeason } = await import("./load-season");
const { discardOwnRows } = await import("@/federation/oetv/mirror");
const { saisonInhalte } = await import("./report/contents");
const { ausOetvZeilen } = await import("./report/rows");
const { einsatz } = await import("./report/axes");
const { computeTourStats } = await import("@/matches/tour-stats/tour-stats");
const { oetvToTourMatch } = await import("@/matches/tour-stats/tour-match");
afterAll(() => server.close());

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
  // The second and third follow each other directly, and the third has no end, so it counts as a
  // single day.
  await insert(
    "oetv_tournaments",
    calendar("a", "2025-01-10", "2025-01-12"),
    calendar("b", "2025-10-03", "2025-10-04"),
    calendar("c", "2025-10-05", null),
  );
  // January 13 is a day after the first tournament ended and must still belong to it. October 5
  // begins the third and must not fall to the second. The calendar does not know "Clubabend".
  await insert(
    "oetv_matches",
    ...["2025-01-10", "2025-01-13", "2025-10-04", "2025-10-05", "2024-10-05"].map((date) => day(date)),
    ...["2025-02-01", "2025-11-01"].map((date) => day(date, "Clubabend")),
  );
  const shown = async () => {
    const rows = await loadSeason();
    const season = rows.filter(({ played_on }) => played_on?.startsWith("2025"));
    const { events } = computeTourStats(
      season.map((row) => oetvToTourMatch(row)),
      new Set(),
      null,
    );
    const { zaehler, teile } = einsatz(ausOetvZeilen(season));
    return {
      events: events.map(({ date, matches }) => `${date} ${matches.length}`),
      counted: [saisonInhalte(rows, 2025, "de").turniere?.anzahl, zaehler.bewerbe],
      grade: Math.round(teile.bewerbe),
    };
  };

  // Hall splits into three tournaments, and the two evenings of "Clubabend" stay one: four in all.
  const byCalendar = {
    events: ["2025-10-05 1", "2025-10-04 1", "2025-02-01 2", "2025-01-10 2"],
    counted: [4, 4],
    grade: 13,
  };
  // By name and year alone, the four Hall matches of 2025 merge into one tournament.
  const byName = { events: ["2025-02-01 2", "2025-01-10 4"], counted: [2, 2], grade: 13 };
  expect(await shown()).toEqual(byCalendar);

  // Only the season is dropped here, so the calendar fetched before is still remembered and the
  // fault goes unnoticed.
  server.faults.set("oetv_tournaments", { status: 500 });
  loadSeason.verwerfen();
  expect(await shown(), "known already").toEqual(byCalendar);
  // Renewed rows drop the calendar too, and this time its loading fails.
  discardOwnRows();
  expect(await shown()).toEqual(byName);

  // Longer than the second for which the loader waits.
  server.faults.set("oetv_tournaments", { delayMs: 1500 });
  discardOwnRows();
  expect(await shown(), "while the calendar is silent").toEqual(byName);
  await expect
    .poll(
      () => {
        // Drops the season but not the calendar, whose late answer is thus there for a later try.
        loadSeason.verwerfen();
        return shown();
      },
      { timeout: 20_000 },
    )
    .toEqual(byCalendar);
});
