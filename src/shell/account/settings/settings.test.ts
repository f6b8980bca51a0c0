/*
 * Checks the pure rules behind the settings: which rating system is locked, what a switch does to
 * the choice, and which text explains missing pushes.
 */
import { expect, test } from "vitest";
import type { RatingSystemId } from "@/store/types";
import { pushGrundAnzeige } from "./push-caption";
import { isLastActive, offeredSystems, switchedSystems } from "./rating-choice";

/**
 * Returns each offered system whose switch would be locked, so an empty list means that all can be
 * switched.
 */
const locked = (chosen: RatingSystemId[], playsOnTour = false) => {
  const offered = offeredSystems(playsOnTour);
  return offered.filter((system) => isLastActive(system, chosen, offered));
};

test("the last rating system that the user can see stays on", () => {
  expect(locked(["itn"])).toEqual(["itn"]);
  expect(locked(["itn", "lk"])).toEqual([]);
  // Without the tour glta is chosen but not offered, which leaves itn as the one active system.
  // The next case offers both, so neither is locked.
  expect(locked(["glta", "itn"])).toEqual(["itn"]);
  expect(locked(["glta", "itn"], true)).toEqual([]);
});

test("switching one system leaves the others in the order of their choice", () => {
  // A system switched on goes to the end, even if it was chosen before.
  expect(switchedSystems("itn", true, ["glta", "lk"])).toEqual(["glta", "lk", "itn"]);
  expect(switchedSystems("lk", false, ["glta", "lk"])).toEqual(["glta"]);
});

test("only a missing permission leads to the system's settings", () => {
  expect(pushGrundAnzeige(null)).toBeNull();
  expect(pushGrundAnzeige("permission")?.zuEinstellungen).toBe(true);
  expect(pushGrundAnzeige("emulator")?.schluessel).toBe("settings.pushBlockedEmulator");
  // An unknown reason gets the general text and does not show up itself.
  expect(pushGrundAnzeige("TypeError: x")).toEqual({
    schluessel: "settings.pushBlockedOther",
    zuEinstellungen: false,
  });
});
