/*
 * Checks that a stored discipline choice survives a restart, gives way to one made while it is
 * being read, and that the last of several quick choices is the one stored.
 */
import { expect, test, vi } from "vitest";

const KEY = "lb.statDisziplin";

/** The app as started just now, with what an earlier session stored. */
async function start(stored?: string) {
  // The choice, its counter and the running read live in module variables, so a start needs a
  // fresh copy of the module.
  vi.resetModules();
  const { keyValue } = await import("@/platform/key-value");
  if (stored) await keyValue.set(KEY, stored);
  return { ...(await import("./discipline-choice")), stored: () => keyValue.get(KEY) };
}

test.each([
  ["alle", "alle"],
  ["mixed", "einzel"],
  [undefined, "einzel"],
])("a session after one that stored %s begins with %s", async (stored, choice) => {
  const app = await start(stored);
  await app.loadDisciplineChoice();
  expect(app.disciplineChoice()).toBe(choice);
});

test("a choice made while the stored one is read wins", async () => {
  const app = await start("alle");
  // Deliberately not awaited: the choice below raises the counter during the read, so the "alle"
  // that was read is dropped.
  const reading = app.loadDisciplineChoice();
  await app.setDisciplineChoice("doppel");
  await reading;
  expect(app.disciplineChoice()).toBe("doppel");
});

test("of a burst of choices everybody hears each, and the last one is kept", async () => {
  const app = await start();
  const heard: string[] = [];
  app.onDisciplineChoice(() => heard.push(app.disciplineChoice()));
  void app.setDisciplineChoice("doppel");
  void app.setDisciplineChoice("alle");
  await app.setDisciplineChoice("einzel");
  expect(heard).toEqual(["doppel", "alle", "einzel"]);
  expect(await app.stored()).toBe("einzel");
});
