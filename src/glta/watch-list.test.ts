/*
 * Checks the stored watch list: how a raw value is read, and how simultaneous changes and their
 * count behave.
 */
import { expect, test } from "vitest";
import { keyValue } from "@/platform/key-value";
import { gltaMerklisteStand, listGltaMerkliste, merklisteLesen, toggleGltaMerkliste } from "./watch-list";

test("only readable, distinct guids are a watch list", () => {
  expect(merklisteLesen('["a"," ","a",7,"b"]')).toEqual(["a", "b"]);
  expect([merklisteLesen("{"), merklisteLesen("{}"), merklisteLesen("")]).toEqual([[], [], []]);
});

test("quick changes all take effect, in this account's list alone", async () => {
  // Step by step: saving x again moves it to the end ["y","x"], z follows, then y goes, which
  // leaves ["x","z"].
  await keyValue.set("lb.gltaTurnierMerkliste.me", '["x","y"]');
  await Promise.all([
    toggleGltaMerkliste(" me ", "x", true, "kalender"),
    toggleGltaMerkliste("me", "z", true, "kalender"),
    toggleGltaMerkliste("me", "y", false, "gemerkt"),
  ]);
  expect(await listGltaMerkliste("me")).toEqual(["x", "z"]);
  expect(await listGltaMerkliste("other")).toEqual([]);
  // The count leaves out changes from the named source: of three, two came from "kalender",
  // leaving 1, and one from "gemerkt", leaving 2.
  expect([gltaMerklisteStand("kalender"), gltaMerklisteStand("gemerkt"), gltaMerklisteStand()]).toEqual([
    1, 2, 3,
  ]);
  await expect(toggleGltaMerkliste(" ", "x", true)).rejects.toThrow("nicht angemeldet");
});
