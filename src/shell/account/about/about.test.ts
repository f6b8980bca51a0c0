/*
 * Checks the text for sharing the app and the version label.
 */
import { expect, test } from "vitest";
import type { Translate } from "@/i18n/translate";
import { teilenText } from "@/ui/share-card/share-text";
import { versionWithBuild } from "./app-version";

test("an invitation names every step with its address", () => {
  // Returns the key itself, so the lines can be checked without any language.
  const t: Translate = (key) => key;
  const lines = teilenText("Komm", t).split("\n");
  expect(lines.slice(0, 3)).toEqual(["Komm", "", "share.app.ios"]);
  expect(lines).toHaveLength(10);
  // Untranslated keys do not parse as URLs, which leaves the addresses to be counted.
  expect(lines.filter((line) => URL.canParse(line))).toHaveLength(4);
});

test("the version tells the build of the system at hand", () => {
  const build = { iosBuildNumber: null, androidVersionCode: null };
  // With both numbers present the iOS one wins; with neither, the brackets disappear.
  expect(versionWithBuild({ ...build, iosBuildNumber: "75", androidVersionCode: 100 })).toBe("1.0.0 (75)");
  expect(versionWithBuild({ ...build, androidVersionCode: 100 })).toBe("1.0.0 (100)");
  expect(versionWithBuild(build)).toBe("1.0.0");
});
