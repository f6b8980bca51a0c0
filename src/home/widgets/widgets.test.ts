/*
 * Checks the pure list functions: cleaning stored values, reordering, and which extra blocks each
 * linked federation brings.
 */
import { expect, test } from "vitest";
import { einsetzen, type HomeWidgetKey, normalisiere, schiebe, vorgabe, zusatzAngebot } from "./widgets";

test("a stored list keeps what the app knows, each widget once", () => {
  expect(normalisiere(["freunde", "proTour", 3, "wertung", "freunde"])).toEqual(["freunde", "wertung"]);
  expect(normalisiere("freunde")).toEqual([]);
});

test("a widget moves past those that are not shown, which keep their places", () => {
  const list: HomeWidgetKey[] = ["naechste", "wertung", "rueckblick"];
  // Swapping gives ["rueckblick", "naechste"]; einsetzen deals these into slots 0 and 2, so
  // "wertung" stays in slot 1.
  const shown = schiebe<HomeWidgetKey>(["naechste", "rueckblick"], "rueckblick", -1);
  expect(einsetzen(list, shown)).toEqual(["rueckblick", "wertung", "naechste"]);
  // Index 0 - 1 finds no neighbour, so the order stays.
  expect(schiebe(list, "naechste", -1)).toEqual(list);
});

// With neither link the user is offered the same as in the "itn" world.
test.each([
  [{ itn: true, glta: true }, ["naechste", "turnierTag", "freunde", "rueckblick"]],
  [{ itn: false, glta: true }, ["naechste", "freunde"]],
  [{ itn: false, glta: false }, ["naechste", "turnierTag", "freunde", "rueckblick"]],
])("linked to %j, the user is offered %j", (available, offered) => {
  const all: HomeWidgetKey[] = ["naechste", "turnierTag", "freunde", "rueckblick", "wertung", "saison"];
  expect(all.filter((key) => zusatzAngebot(key, available))).toEqual(offered);
  // Defaults are never extras, so none of them is offered for adding.
  expect(vorgabe(available).some((key) => zusatzAngebot(key, available))).toBe(false);
});
