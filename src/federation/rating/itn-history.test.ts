/*
 * Checks how a player's rated matches become day chains, curve points, a series and an outlook for
 * a planned match. The rows built here get their after-value from the same step function the code
 * under test uses, so expected values follow from a start and its changes. Most cases hand rows
 * over out of order or with gaps and compare rounded numbers. The career test goes one step
 * further and feeds forecast results back in as published rows.
 */
import { describe, expect, test } from "vitest";
import { applyItnChange, itnOutcome } from "./itn";
import {
  amtlichePunkte,
  eingefrorenerTag,
  type ItnHistoryRow,
  itnAusblick,
  itnKurve,
  itnVerlauf,
  ordneTag,
  saetzeSichtbar,
  tagesKette,
} from "./itn-history";

/**
 * The after-value is derived from start and change, and stays null when the start is null. Fields
 * in `more` come last and so override the defaults.
 */
const row = (played_on: string, itn_before: number | null, itn_delta: number, more: ItnHistoryRow = {}) => ({
  played_on,
  itn_before,
  itn_delta,
  itn_after: itn_before === null ? null : applyItnChange(itn_before, itn_delta),
  result: "6:4 6:4",
  tournament: "Stadtpark Open",
  ...more,
});

/**
 * Both rows start at 5 but end at 4.93 and 4.95, so neither can follow the other in any order.
 */
const frozenDay = (day: string) => [row(day, 5, -0.07), row(day, 5, -0.05)];

describe("the matches of one day", () => {
  test("follow one another by their ITN, whatever order they arrive in", () => {
    const rows = [row("2024-05-04", 4.93, 0.05), row("2024-05-04", 5, -0.07)];
    // The second row starts the day: 5 − 0.07 = 4.93, then 4.93 + 0.05 = 4.98, which is −0.02
    // overall.
    expect(tagesKette(rows)).toMatchObject({ basis: 5, ende: 4.98, delta: -0.02, eingefroren: false });
    expect(itnKurve(rows).map((point) => point.itn)).toEqual([4.93, 4.98]);
  });

  test("find the one complete order among tempting dead ends", () => {
    // From 5 two rows start; taking the first of them first strands the second.
    const rows = [row("2024-05-04", 5, -0.1), row("2024-05-04", 5, 0.05), row("2024-05-04", 5.05, -0.05)];
    // Starting with −0.1 leads to 4.9, where no other row begins. Starting with +0.05 leads to
    // 5.05, back to 5, then to 4.9.
    expect(ordneTag(rows).map((r) => r.itn_delta)).toEqual([0.05, -0.05, -0.1]);
  });

  test("are frozen when all start from the same value", () => {
    const rows = frozenDay("2024-05-04");
    expect(tagesKette(rows)).toMatchObject({ basis: 5, ende: 4.88, delta: -0.12, eingefroren: true });
    // The two matches collapse into one provisional point, 5 − 0.07 − 0.05 = 4.88, which the
    // official points then leave out.
    expect(itnKurve(rows)).toMatchObject([{ itn: 4.88, delta: -0.12, vorlaeufig: true }]);
    expect(amtlichePunkte(itnKurve(rows))).toEqual([]);
  });

  // A zero change can be played first and leaves 5 for the other row, so that pair does chain.
  // Seven rows exceed the search limit, and an order that was not searched for is not taken as
  // proof of a freeze.
  test.each([
    ["a single match", [row("2024-05-04", 5, -0.07)]],
    ["a match without effect", [row("2024-05-04", 5, -0.07), row("2024-05-04", 5, 0)]],
    ["more matches than can be searched", Array.from({ length: 7 }, () => row("2024-05-04", 5, -0.01))],
  ])("are not frozen: %s", (_name, rows) => expect(tagesKette(rows)?.eingefroren).toBe(false));

  test("leave out discarded results and rows without an ITN", () => {
    const rows = [row("2024-05-04", 5, -0.07, { discarded: true }), row("2024-05-04", null, -0.07)];
    expect(tagesKette(rows)).toBeNull();
    expect(itnKurve(rows)).toEqual([]);
  });
});

// The window includes its far end: seven days before 2024-04-04 is 2024-03-28, although the clocks
// change in between.
test.each([
  ["on the day itself", "2024-05-10", "2024-05-10"],
  ["a week back, over the change to summer time", "2024-03-28", "2024-04-04"],
])("a frozen day is found %s", (_name, day, today) =>
  expect(eingefrorenerTag(frozenDay(day), today)).toEqual({
    tag: day,
    matches: 2,
    basis: 5,
    delta: -0.12,
    ende: 4.88,
  }),
);

// Seven days before 2024-05-10 is 2024-05-03, so 2024-05-02 is just outside.
test.each([
  ["eight days back", "2024-05-02", "2024-05-10"],
  ["tomorrow", "2024-05-11", "2024-05-10"],
])("a frozen day is not found %s", (_name, day, today) =>
  expect(eingefrorenerTag(frozenDay(day), today)).toBeNull(),
);

describe("a series", () => {
  test("tells the change over its points and since before the first of them", () => {
    // The 2023 row falls before the cut. The points left are 5.2 and 4.9: −0.3 between them, and
    // −0.4 from 5.3, where the first of them began.
    const rows = [row("2024-06-01", 5.0, -0.1), row("2024-05-01", 5.3, -0.1), row("2023-05-01", 6, 0.1)];
    const series = itnVerlauf(rows, "2024-01-01");
    expect(series).toMatchObject({ aktuell: 4.9, delta: -0.3, seitStart: -0.4 });
    expect(series.best).toBe(series.punkte[1]);
  });

  test("is empty without rows", () => {
    const nothing = { punkte: [], best: null, aktuell: null, delta: null, seitStart: null };
    expect(itnVerlauf([])).toEqual(nothing);
    expect(itnVerlauf([row("", 5, -0.1)])).toEqual(nothing);
  });

  test("replays a career of results to its rating", () => {
    const opponents = [5.4, 4.8, 6.1, 5.0, 5.2, 4.1, 5.9, 5.3, 5.6, 4.9, 5.1, 6.4];
    let itn = 5.5;
    // Three matches share a day, so after the reversal each day has to be put back in order by its
    // values alone.
    const rows = opponents.map((opponent, i) => {
      const won = i % 3 !== 0;
      // The winner's ITN goes first, so a lost match swaps the two arguments.
      const outcome = won
        ? itnOutcome(itn, opponent, true, true, 1)
        : itnOutcome(opponent, itn, true, true, 1);
      const played = row(
        `2024-05-${10 + Math.floor(i / 3)}`,
        itn,
        won ? outcome.winnerChange : outcome.loserChange,
      );
      itn = won ? outcome.winnerNew : outcome.loserNew;
      return played;
    });
    expect(itnVerlauf(rows.reverse()).aktuell).toBe(itn);
  });
});

describe("the outlook", () => {
  test("of a singles match", () => {
    // A weight of 0 is not usable and gives way to the default of 1, hence the full step of 0.07.
    expect(itnAusblick([{ itn: 5 }], [{ itn: 5 }], 0)?.obenGewinnt).toEqual([
      { seite: "oben", index: 0, delta: -0.07, neu: 4.93 },
      { seite: "unten", index: 0, delta: 0.07, neu: 5.07 },
    ]);
  });

  test("of a doubles match moves everyone from the own ITN", () => {
    // Both teams average 5.5, and a quarter of 0.07 rounds to 0.018. Partners share that change
    // but apply it to 5 and 6 separately.
    const outlook = itnAusblick([{ itn: 5 }, { itn: 6 }], [{ itn: 5.5 }, { itn: 5.5 }]);
    expect(outlook?.obenGewinnt.map(({ delta, neu }) => [delta, neu])).toEqual([
      [-0.018, 4.982],
      [-0.018, 5.982],
      [0.018, 5.518],
      [0.018, 5.518],
    ]);
    expect(outlook?.untenGewinnt.map(({ delta }) => delta)).toEqual([0.018, 0.018, -0.018, -0.018]);
  });

  test.each([
    ["one against two", [{ itn: 5 }], [{ itn: 5 }, { itn: 5 }]],
    ["a missing ITN", [{ itn: 5 }], [{ itn: null }]],
    ["nobody", [], []],
  ])("needs comparable sides: %s", (_name, top, bottom) => expect(itnAusblick(top, bottom)).toBeNull());
});

test("sets show once there are any", () => {
  // The state outranks the sets: a planned match hides them even when a score is present.
  expect(saetzeSichtbar("laufend", ["", ""])).toBe(false);
  expect(saetzeSichtbar("laufend", ["6:4"])).toBe(true);
  expect(saetzeSichtbar("geplant", ["6:4"])).toBe(false);
});
