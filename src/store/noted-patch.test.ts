/*
 * Plays through a page that ends while edits of a match are still being stored. Stores that never
 * settle or that fail stand in for the broken-off work, and storeNotedPatch then does what the
 * next start would do.
 */
import { expect, test } from "vitest";
import { pageNote } from "@/platform/page-note";
import { getDb } from "./database";
import { aMatch } from "./match-builder";
import { getMatch, saveMatch, updateMatch } from "./matches";
import { storeNotedPatch, withNotedPatch } from "./noted-patch";

test("the next start finds all changes that were still being stored when the page ended", async () => {
  await saveMatch(aMatch({ synced: true }));
  const never = () => new Promise<never>(() => {});
  const write = (fields: object) => () => updateMatch("match", (stored) => ({ ...stored, ...fields }));
  const stored = withNotedPatch("match", { itn_a: 5.2 }, write({ itn_a: 5.2 }));
  void withNotedPatch("match", { tournament: "Cl" }, never);
  void withNotedPatch("match", { tournament: "Clubcup" }, never);
  // By now the note holds all three edits merged, which is not the text that the first call wrote.
  // Its finally block therefore leaves the note alone.
  await stored;

  await storeNotedPatch(await getDb());
  expect(await getMatch("match")).toMatchObject({ tournament: "Clubcup", itn_a: 5.2, synced: false });
});

test("nothing is noted any more once it is stored, or refused", async () => {
  await withNotedPatch("match", { tournament: "Cup" }, async () => {});
  await withNotedPatch("match", { tournament: "Cup" }, () => Promise.reject(new Error("full"))).catch(
    () => {},
  );
  expect(pageNote("patch").read()).toBeNull();
  await storeNotedPatch(await getDb());
});
