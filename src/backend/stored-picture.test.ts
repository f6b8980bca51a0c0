/*
 * Checks which picture addresses are shown as they are, moved to the app's own backend address or
 * refused.
 */
import { expect, test } from "vitest";
import { storedPicture } from "./stored-picture";

/**
 * The host must equal the configured backend address, as the expected answers are built from it.
 */
const OWN = "http://127.0.0.1:1/storage/v1/object/public/match-photos/a/b.jpg";

test.each([
  ["an own picture", OWN, OWN],
  ["one from before the backend moved", OWN.replace("127.0.0.1:1", "old.example"), OWN],
  ["a picture chosen just now", "file:///tmp/a.jpg", "file:///tmp/a.jpg"],
  ["somebody's own server", "https://evil.example/pixel.gif", null],
  ["the same without a scheme", "//evil.example/pixel.gif", null],
  ["no picture", "", null],
])("%s", (_, address, shown) => expect(storedPicture(address)).toBe(shown));
