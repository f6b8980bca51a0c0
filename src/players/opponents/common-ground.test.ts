/*
 * Checks `commonOpponents` on small hand-made lists: who passes for the same opponent, which
 * matches decide something and how ratings weigh the results. `met` builds a singles encounter and
 * `shared` reduces the outcome to name, number and both records, so that a case reads as one row.
 */
import { expect, test } from "vitest";
import { commonOpponents, type Encounter } from "./common-ground";

const met = (
  id: string | null,
  name: string,
  won: boolean | null,
  more: Partial<Encounter["meeting"]> = {},
) => ({
  id,
  name,
  single: true,
  meeting: {
    ...{ playedOn: "2026-01-01", event: null, result: "6:1 6:1", won, discarded: false, matchKey: null },
    ...{ historiePid: null, itn: null, opponentItn: null },
    ...more,
  },
});
const shared = (mine: Encounter[], theirs: Encounter[]) =>
  commonOpponents(mine, theirs).list.map(({ name, pid, mine, theirs }) => [
    name,
    pid,
    `${mine.wins}:${mine.losses}`,
    `${theirs.wins}:${theirs.losses}`,
  ]);

test("players are the same by number, or by name where one side has no number", () => {
  expect(shared([met("1", "Eva Huber", true)], [met("1", "Eva Maier", false)])).toEqual([
    ["Eva Huber", "1", "1:0", "0:1"],
  ]);
  // The number from the second list is taken over for the first, while the name keeps the spelling
  // of the first.
  expect(shared([met(null, "éva huber", true)], [met("1", "Eva Huber", true)])).toEqual([
    ["éva huber", "1", "1:0", "1:0"],
  ]);
  // Two different numbers keep players apart even when their names are equal.
  expect(shared([met("2", "Eva Huber", true)], [met("1", "Eva Huber", true)])).toEqual([]);
});

test("a recorded name that two players have is nobody", () => {
  const twins = [met("1", "Eva Huber", true), met("2", "Eva Huber", true)];
  expect(shared([met(null, "Eva Huber", true)], twins)).toEqual([]);
});

test("walkovers are listed and decide nothing; without a played match there is nothing in common", () => {
  const walkover = met("1", "Eva", true, { result: "w.o." });
  expect(shared([walkover], [met("1", "Eva", true)])).toEqual([]);
  const { list, myTotal } = commonOpponents([walkover, met("1", "Eva", false)], [met("1", "Eva", true)]);
  // The walkover stays in the list beside the lost match, yet the total below counts the loss
  // alone.
  expect(list[0]?.mine.list).toHaveLength(2);
  expect(myTotal).toEqual({ wins: 0, losses: 1 });
});

test("results weigh by what the ratings expected, if both sides have any", () => {
  const rated = (won: boolean, itn: number, opponentItn: number) =>
    met("1", "Eva", won, { itn, opponentItn });
  // Equal ratings expect 0.5. One win gives 1 − 0.5 = 0.5; a loss and a win give −0.5 and 0.5, on
  // average 0. The smaller number of matches is 1.
  const even = commonOpponents([rated(true, 5, 5)], [rated(false, 5, 5), rated(true, 5, 5)]);
  expect(even.bereinigt).toEqual({ myUeber: 0.5, theirUeber: 0, nMin: 1 });
  expect(commonOpponents([rated(true, 5, 5)], [met("1", "Eva", true)]).bereinigt).toBeNull();
});
