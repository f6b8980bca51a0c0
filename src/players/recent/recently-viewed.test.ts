/*
 * Tests the stored list of recently viewed players: its order and limit, the separation by account
 * and world, a failing read and damaged text.
 */
import { expect, test, vi } from "vitest";
import { keyValue } from "@/platform/key-value";
import {
  abonniereAngesehen,
  angesehenSchluessel,
  ladeAngesehen,
  merkeAngesehen,
  parseAngesehen,
} from "./recently-viewed";

/**
 * Puts spaces around the name so that the first test can see them trimmed.
 */
const view = (key: string, zeit?: number) =>
  merkeAngesehen({ welt: "itn", key, name: ` ${key} `, untertitel: null, guid: null }, zeit);

test("the last ten players, each once, however many dossiers load at a time", async () => {
  const told = vi.fn();
  const stop = abonniereAngesehen(told);
  // Eleven saves start together, so overlapping reads and writes would lose entries. With room for
  // ten, p0 is the one that drops out.
  await Promise.all(Array.from({ length: 11 }, (_, i) => view(`p${i}`)));
  await view("p5", 42);
  // A blank name is ignored without a notice to listeners, hence 12 notices from 13 calls.
  await merkeAngesehen({ welt: "itn", key: "x", name: " ", untertitel: null, guid: null });
  stop();
  const list = await ladeAngesehen("guest", "itn");
  expect(list.map(({ key }) => key)).toEqual(["p5", "p10", "p9", "p8", "p7", "p6", "p4", "p3", "p2", "p1"]);
  expect(list[0]).toMatchObject({ name: "p5", zeit: 42 });
  expect(told).toHaveBeenCalledTimes(12);
  expect(await ladeAngesehen("guest", "glta")).toEqual([]);
  expect(await ladeAngesehen("somebody", "itn")).toEqual([]);
});

test("a list that cannot be read is not written over", async () => {
  const before = await keyValue.get(angesehenSchluessel("guest", "itn"));
  // Only the read of this list fails; other keys answer null. Saving has to stop at that error,
  // before it writes a list holding just the new player.
  const read = vi.spyOn(keyValue, "get").mockImplementation(async (key) => {
    if (key === angesehenSchluessel("guest", "itn")) throw new Error("locked");
    return null;
  });
  await view("new");
  read.mockRestore();
  expect(await keyValue.get(angesehenSchluessel("guest", "itn"))).toBe(before);
});

test.each([null, "{", "{}", "[null, 1]"])("%j holds nobody", (text) => {
  expect(parseAngesehen(text, "itn")).toEqual([]);
});

test("broken entries are left out, missing details are none", () => {
  // The first entry lacks guid and zeit, which become null and 0. The second belongs to another
  // world and the third has no key, so both are dropped.
  const text = JSON.stringify([
    { welt: "itn", key: "a", name: "A", untertitel: "" },
    { welt: "glta", key: "b", name: "B" },
    { welt: "itn", name: "C" },
  ]);
  expect(parseAngesehen(text, "itn")).toEqual([
    { welt: "itn", key: "a", name: "A", untertitel: null, guid: null, zeit: 0 },
  ]);
});
