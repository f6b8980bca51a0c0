/*
 * Checks how a fresh load is joined with the matches shown before it. What is kept from a failed
 * source goes through the merge again together with the recordings, so the results are merged
 * lists and not mere concatenations. The last test does the same for the time before the
 * federations answer, when only the device counts as read.
 */
import { expect, test } from "vitest";
import { withDevice, withLastKnown } from "./last-known";
import type { MyMatch } from "./my-match";
import { aMyMatch } from "./my-match-builder";

const match = (source: MyMatch["source"], playedOn: string, fields: Partial<MyMatch> = {}): MyMatch =>
  aMyMatch({ source, playedOn, matchKey: null, ...fields });
const none = { oetv: false, glta: false, local: false };
const official = match("oetv", "2025-05-01", { matchKey: "m" });

test("a source that fails keeps its matches, next to what was recorded meanwhile", () => {
  const recorded = match("local", "2025-05-02", { akteId: "new" });
  const load = { matches: [recorded], quellenFehler: { ...none, oetv: true } };
  expect(withLastKnown(load, [official])).toEqual([recorded, official]);
});

test("the recording of a kept match does not come up a second time", () => {
  // The load has no federation match, only its recording. Merging the kept match with it leaves
  // one entry, which takes over the file id.
  const load = {
    matches: [match("local", "2025-05-01", { akteId: "same" })],
    quellenFehler: { ...none, oetv: true },
  };
  expect(withLastKnown(load, [official])).toEqual([{ ...official, eigeneAkteId: "same" }]);
});

test("what a source says counts, also when it has less than before", () => {
  expect(withLastKnown({ matches: [], quellenFehler: none }, [official])).toEqual([]);
  // A single match from a source makes it count as answered, so the one from 2024 is not brought
  // back although the error flag is set.
  const half = { matches: [official], quellenFehler: { ...none, oetv: true } };
  expect(withLastKnown(half, [official, match("oetv", "2024-01-01")])).toEqual([official]);
});

test("until the federations answer, what is on the device now stands beside what was known", () => {
  // The days hang on the current year because `recentSince` is given no date to count from.
  const year = new Date().getFullYear();
  const official = match("oetv", `${year}-01-03`, { matchKey: "m" });
  const deleted = match("local", `${year}-01-02`, { akteId: "deleted" });
  const added = match("local", `${year}-01-04`, { akteId: "new" });
  const old = match("local", `${year - 2}-01-01`, { akteId: "old" });
  const known = [official, deleted];
  expect(withDevice([added, old], known, false)).toEqual([added, official, old]);
  expect(withDevice([added, old], known, true)).toEqual([added, official]);
  // `old` lies before the recent span, but its file id is among those already shown, so it stays.
  expect(withDevice([added, old], [...known, old], true)).toEqual([added, official, old]);
  expect(withDevice([], known, true)).toEqual([official]);
  expect(withDevice([added], [], true)).toEqual([added]);
  expect([withDevice([added], null, false), withDevice([], null, false)]).toEqual([[added], null]);
});
