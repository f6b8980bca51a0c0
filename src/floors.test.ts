/*
 * Reads the source files as text and reports each import through "@/" that leads to a folder on a
 * higher floor.
 */
import { readdirSync, readFileSync } from "node:fs";
import path from "node:path";
import { expect, test } from "vitest";

/** The folders from the ground up: each uses those before it only. */
const FLOORS =
  `engine common platform i18n backend store federation session loading ui championship sync draw-matches
  matches tournaments social recording oetv glta players season analysis home shell routes`.split(/\s+/);

/**
 * Captures the first folder of the path: "@/common/days" gives common. Relative imports do not
 * match.
 */
const IMPORT = /(?:from|import\(|import) ?"@\/([^/"]+)/g;

test("no folder uses one on a floor above it", () => {
  // The separator in the pattern leaves out files that lie directly beside this one; tests are
  // left out too.
  const files = readdirSync(import.meta.dirname, { recursive: true, encoding: "utf8" }).filter(
    (file) => /[/\\].*\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file),
  );
  const found = files.flatMap((file) => {
    const floor = FLOORS.indexOf(file.split(path.sep)[0]!);
    if (floor < 0) return `${file} is in a folder without a floor`;
    const text = readFileSync(path.join(import.meta.dirname, file), "utf8");
    return [...text.matchAll(IMPORT)].flatMap(([, used = ""]) =>
      FLOORS.indexOf(used) > floor ? `${file} uses ${used}` : [],
    );
  });
  expect(found).toEqual([]);
});
