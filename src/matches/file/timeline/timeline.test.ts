/*
 * Checks the grouping of points, the folding of games and the wording of a point. The first two
 * run on timelines built from short scripts by the real evaluation code; the wording cases lay
 * single fields over one plain point.
 */
import { expect, test } from "vitest";
import { shortLog, testRules } from "@/engine/test-log";
import { translate } from "@/i18n/translate";
import { buildVerlauf } from "../../evaluation/timeline";
import type { TimelineEntry } from "../../evaluation/types";
import { gruppiereGames, offeneGames, umschalten } from "./games";
import { type PointWords, punktText } from "./point-text";

/**
 * In the scripts a letter plays a whole game for one side and a digit a single point, as the
 * expected groups below show.
 */
const timeline = (script: string) =>
  buildVerlauf(
    testRules({ bestOf: 3 }),
    shortLog(script).map((event) => ({ event })),
  ).timeline;

test("points are grouped by game, the last one first", () => {
  // Six games finish set 1, "b" adds the four points of 2:1, and "112" leaves three points in 2:2.
  // Read backwards, their scores are 30:15, 30:0 and 15:0.
  const groups = gruppiereGames(timeline("aaaaaa b 112"));
  expect(groups.map(({ key, entries }) => [key, entries.length])).toEqual([
    ["2:2", 3],
    ["2:1", 4],
    ...[6, 5, 4, 3, 2, 1].map((game) => [`1:${game}`, 4]),
  ]);
  expect(groups[0]?.entries.map(({ score }) => score)).toEqual(["30:15", "30:0", "15:0"]);
});

test("the newest game is open until somebody chose, and stays closed when it was closed", () => {
  // Two full games and one point, so the newest group is the third game of set 1.
  const groups = gruppiereGames(timeline("ab1"));
  expect(offeneGames(null, groups)).toEqual(["1:3"]);
  expect(offeneGames(umschalten(["1:3"], "1:3"), groups)).toEqual([]);
  expect(umschalten(["1:3"], "1:1")).toEqual(["1:3", "1:1"]);
  expect(offeneGames(null, [])).toEqual([]);
});

/**
 * The base of every wording case: a point won by P1 without further details.
 */
const [plain] = timeline("1");
const words: PointWords = {
  t: (key, params) => translate("de", key, params),
  nameP: (player) => (player === "P1" ? "Anna / Ida" : "Berta / Mia"),
  doppel: true,
  // P2 has one name on purpose: person 1 finds none there, and the text must fall back to "Berta /
  // Mia".
  mitglieder: (player) => (player === "P1" ? ["Anna", "Ida"] : ["Berta"]),
};

test.each<[Partial<TimelineEntry>, string]>([
  [{}, "Punkt Anna / Ida"],
  [{ action: "ace", actor: "P1" }, "Ace · Anna / Ida"],
  [
    { action: "winner", actor: "P1", person: 1, wing: "backhand", stroke: "volley" },
    "Winner · Ida (Rückhand · Volley)",
  ],
  [{ action: "forced_error", actor: "P2", person: 1, subtype: "net" }, "Forced Error · Berta / Mia (Netz)"],
  [{ action: "unforced_error", actor: "P2", person: 0, subtype: "unspecified" }, "Unforced Error · Berta"],
  [{ action: "winner", actor: "P1", stroke: "tweener" as "lob" }, "Winner · Anna / Ida (Ohne Detail)"],
])("a point reads %o", (details, text) => {
  // Fields a case does not name keep the plain point's values. The stroke cast from "tweener"
  // stands for a value without a label of its own and must still give readable text.
  expect(punktText({ ...plain!, ...details }, words)).toBe(text);
});
