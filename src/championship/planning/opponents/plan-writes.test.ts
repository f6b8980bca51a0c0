/*
 * Checks how lineups are saved one after another and what the screen shows meanwhile. The store is
 * replaced by a mock whose saves stay open until the test answers them, so each test decides when
 * a save ends and whether it fails.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { planNachGegnern } from "./plan-keys";
import { aufstellungSetzen } from "./plan-store";
import { isOfSeason, onLineupSaved, saveLineup, unsavedLineups, withLineups } from "./plan-writes";

vi.mock("./plan-store", () => ({ aufstellungSetzen: vi.fn() }));

const teamOf = (clubNr: string) => ({ fed: "TTV", clubNr, mannschaft: "Herren 1" });
const lineup = (opponent: string, ...spieler: string[]) => ({
  ...{ team: teamOf("1"), saison: "Sommer 2027" },
  ...{ gegner: teamOf(opponent), spieler },
});

/** How the screen shows the plan, whose stored part changes with what is saved. */
let stored = planNachGegnern([]);
/**
 * Lays the unsaved lineups over the stored ones. key[4] picks the club number out of the
 * opponent's key, which works for clubs of one digit.
 */
const shown = () =>
  [...withLineups(stored, unsavedLineups.current())].map(([key, ids]) => `${key[4]}:${ids.join("")}`);
onLineupSaved((one) => {
  stored = withLineups(stored, [one]);
});

const answers: ((error?: Error) => void)[] = [];
const answer = async (error?: Error) => {
  answers.shift()?.(error);
  // The timer fires only after the waiting promise callbacks have run, so a follow-up save has
  // been started by then.
  await new Promise((next) => setTimeout(next));
};
beforeEach(() => {
  stored = planNachGegnern([]);
  vi.mocked(aufstellungSetzen)
    .mockClear()
    .mockImplementation(
      () =>
        new Promise((resolve, reject) => {
          answers.push((error) => (error ? reject(error) : resolve()));
        }),
    );
});

test("taps during a save end in one more save, and opponents do not wait for each other", async () => {
  const all = [lineup("2", "a"), lineup("2", "a", "b"), lineup("2", "b"), lineup("3", "c")].map(saveLineup);
  expect(shown()).toEqual(["2:b", "3:c"]);
  // Only "a" against club 2 and "c" against club 3 have gone out. The later taps for club 2 wait.
  expect(aufstellungSetzen).toHaveBeenCalledTimes(2);
  await answer();
  expect(shown()).toEqual(["2:b", "3:c"]);
  await answer();
  await answer();
  await Promise.all(all);
  // "ab" is never sent, because "b" had replaced it before the first save ended.
  expect(
    vi.mocked(aufstellungSetzen).mock.calls.map(([, , { clubNr }, ids]) => clubNr + ids.join("")),
  ).toEqual(["2a", "3c", "2b"]);
  expect([shown(), unsavedLineups.current()]).toEqual([["2:b", "3:c"], []]);
});

test("what could not be saved shows no longer", async () => {
  const failed = saveLineup(lineup("2", "a")).catch((error) => error.message);
  await answer(new Error("no connection"));
  // A failed lineup leaves the unsaved ones and never reaches the stored plan.
  expect([await failed, shown()]).toEqual(["no connection", []]);
});

test("a lineup belongs to one team's season", () => {
  const one = lineup("2", "a");
  expect(isOfSeason(one, { team: { ...teamOf("1"), vereinName: "TC" }, saison: "Sommer 2027" })).toBe(true);
  expect(isOfSeason(one, { team: teamOf("1"), saison: "Sommer 2028" })).toBe(false);
  expect(isOfSeason(one, { team: teamOf("2"), saison: "Sommer 2027" })).toBe(false);
});
