import { expect, test } from "vitest";
import { withLastKnown } from "./last-known";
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
  const load = {
    matches: [match("local", "2025-05-01", { akteId: "same" })],
    quellenFehler: { ...none, oetv: true },
  };
  expect(withLastKnown(load, [official])).toEqual([{ ...official, eigeneAkteId: "same" }]);
});

test("what a source says counts, also when it has less than before", () => {
  expect(withLastKnown({ matches: [], quellenFehler: none }, [official])).toEqual([]);
  const half = { matches: [official], quellenFehler: { ...none, oetv: true } };
  expect(withLastKnown(half, [official, match("oetv", "2024-01-01")])).toEqual([official]);
});
