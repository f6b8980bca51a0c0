/*
 * Pins the rules of choosing federations: toggling keeps the order of choice, counting only
 * excludes federations, and the choice translates into purposes and into changes to stored wishes.
 */
import { expect, test } from "vitest";
import { interesseDiff, type VerbandKey } from "@/session/federations";
import { type OnboardingPurpose, zweckAus } from "@/session/purpose";
import { funHinweisSichtbar, nurZaehlenWaehlen, verbandUmschalten } from "./selection";

test("who only records matches has no federation, also after changing their mind", () => {
  const start = { verbaende: ["oetv"] as VerbandKey[], nurZaehlen: false };
  const both = verbandUmschalten(start, "dtb");
  expect(both.verbaende).toEqual(["oetv", "dtb"]);
  expect(verbandUmschalten(both, "oetv").verbaende).toEqual(["dtb"]);

  const counting = nurZaehlenWaehlen(both, true);
  expect(counting).toEqual({ verbaende: [], nurZaehlen: true });
  // While counting only is on, a toggle changes nothing.
  expect(verbandUmschalten(counting, "oetv")).toEqual(counting);
  // Switching it off does not bring back the two federations chosen before.
  const none = nurZaehlenWaehlen(counting, false);
  expect(none).toEqual({ verbaende: [], nurZaehlen: false });
  expect([both, counting, none].map(funHinweisSichtbar)).toEqual([true, false, false]);
});

test.each<[VerbandKey[], boolean, OnboardingPurpose[]]>([
  [[], false, ["fun"]],
  [["dtb"], false, ["fun"]],
  [["oetv", "dtb"], false, ["oetv"]],
  [["glta"], true, ["glta", "fun"]],
])("%j, only counting %s: %j", (keys, counting, purposes) => {
  expect(zweckAus(keys, counting)).toEqual(purposes);
});

test("only federations without a connection are wishes", () => {
  // Both dtb and oetv are in the two lists, yet only oetv is deleted; fft is just in the second
  // and is added.
  const change = interesseDiff(["dtb", "oetv"], ["dtb", "fft", "oetv"]);
  expect(change).toEqual({ upsert: ["fft"], loeschen: ["oetv"] });
});
