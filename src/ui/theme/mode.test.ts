/*
 * Checks that only an exactly spelled mode is accepted from the store, and that the device's
 * scheme counts for `system` alone.
 */
import { beforeEach, expect, it } from "vitest";
import { keyValue } from "@/platform/key-value";
import { geltendesThema, loadModus, saveModus } from "./mode";

beforeEach(() => keyValue.remove("lb.thema"));

it("starts dark until a mode is chosen", async () => {
  expect(await loadModus()).toBe("dark");
  // Written past `saveModus`, whose type forbids it: the comparison is case-sensitive, so "Light"
  // is no mode.
  await keyValue.set("lb.thema", "Light");
  expect(await loadModus()).toBe("dark");
  await saveModus("system");
  expect(await loadModus()).toBe("system");
});

it.each([
  ["dark", "light", "dunkel"],
  ["light", "dark", "hell"],
  ["system", "dark", "dunkel"],
  ["system", "light", "hell"],
  ["system", null, "hell"],
] as const)("draws mode %s on a %s device in the theme %s", (mode, scheme, theme) => {
  expect(geltendesThema(mode, scheme)).toBe(theme);
});
