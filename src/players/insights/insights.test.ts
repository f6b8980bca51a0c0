import { expect, test } from "vitest";
import { emptyPlayerStats } from "@/engine/stats";
import type { PlayerStatCounters } from "@/engine/types";
import { format, type Translate, translate } from "@/i18n/translate";
import { buildInsights } from "./insights";
import { radarProfile } from "./radar-profile";

const none = emptyPlayerStats();
/**
 * Replaces whole fields: a nested counter must be passed complete, which is what byStroke and
 * errors are for.
 */
const played = (counted: Partial<PlayerStatCounters>): PlayerStatCounters => ({ ...none, ...counted });
const byStroke = (counts: Partial<PlayerStatCounters["winnersByStroke"]>) => ({
  ...none.winnersByStroke,
  ...counts,
});
const errors = (counts: Partial<PlayerStatCounters["unforcedErrorsBySubtype"]>) => ({
  ...none.unforcedErrorsBySubtype,
  ...counts,
});

/** Names the text and its numbers, whatever the wording. */
const t: Translate = (key, params = {}) =>
  format([key.replace("insights.", ""), ...Object.values(params)].join(" "), params);
/**
 * Puts each insight on one line as sign, text and score, in the order of buildInsights. With 0
 * matches by default, neither milestone can appear. German shows in the decimal comma of "2,2".
 */
const said = (counted: Partial<PlayerStatCounters>, matches = 0) =>
  buildInsights(played(counted), t, { matches, lang: "de" }).map(
    ({ tone, text, score }) => `${tone === "strength" ? "+" : "-"} ${text} @${score}`,
  );

/**
 * The serve cases also set secondServeWon, since 0 won of 45 second serves would bring in a
 * weakness of its own. For the wings, 6 errors against 2 winners give 70 + 6 = 76, and 9 winners
 * reach 1.6 times 5 errors, giving 55 + 9 = 64. In the net case 4 of 8 + 3 errors are 36 per cent,
 * below 40. For the volley, 9 of 19 are 47 per cent and 46 + 23.5 = 69.5.
 */
const CASES: [rule: string, counted: Partial<PlayerStatCounters>, said: string[]][] = [
  [
    "55 per cent of first serves are neither weak nor strong",
    { firstServeIn: 55, firstServeTotal: 100, secondServeWon: 22 },
    [],
  ],
  ["nor are 67", { firstServeIn: 67, firstServeTotal: 100, secondServeWon: 16 }, []],
  [
    "68 are strong",
    { firstServeIn: 68, firstServeTotal: 100, secondServeWon: 16 },
    ["+ firstServeStrong 68 @45"],
  ],
  [
    "two winners with each of two strokes are no weapon",
    { winnersByStroke: byStroke({ topspin: 2, slice: 2 }) },
    [],
  ],
  [
    "of equal strokes the first is the weapon",
    { winnersByStroke: byStroke({ topspin: 3, slice: 3 }) },
    ["+ weaponStroke stroke_topspin 3 @63"],
  ],
  [
    "every wing is judged by itself",
    {
      winnersByWing: { forehand: 9, backhand: 2, unspecified: 0 },
      unforcedErrorsByWing: { forehand: 5, backhand: 6, unspecified: 0 },
    },
    ["- wingWeak wing_backhand 6 2 @76", "+ wingStrong wing_forehand 9 5 @64"],
  ],
  [
    "errors into the net count from 40 per cent, double faults among the whole",
    { unforcedErrors: 8, doubleFaults: 3, unforcedErrorsBySubtype: errors({ net: 4, long: 3 }) },
    [],
  ],
  [
    "a frame now and then is too many",
    { unforcedErrors: 15, unforcedErrorsBySubtype: errors({ frame: 3, long: 2 }) },
    ["- err_frame 20 @54"],
  ],
  [
    "errors of one stroke into the net get advice of their own, with half points in the order",
    {
      unforcedErrors: 19,
      unforcedErrorsBySubtype: errors({ net: 9 }),
      unforcedErrorsByStrokeAndSubtype: {
        ...none.unforcedErrorsByStrokeAndSubtype,
        volley: errors({ net: 5 }),
      },
    },
    ["- errNet_volley stroke_volley 47 @69.5"],
  ],
  [
    "winners are set against errors, aces and double faults included",
    { winners: 3, aces: 2, unforcedErrors: 8, doubleFaults: 3 },
    ["- ratioWeak 2,2 @44", "+ brightWinners 5 @25"],
  ],
];

test.each(CASES)("%s", (_rule, counted, expected) => {
  expect(said(counted)).toEqual(expected);
});

test("nobody else is called you, or told what to train", () => {
  const counted = played({
    winnersByStroke: byStroke({ topspin: 5 }),
    firstServeIn: 5,
    firstServeTotal: 12,
    unforcedErrors: 9,
    unforcedErrorsBySubtype: errors({ net: 9 }),
  });
  // Keeps the texts that address the reader or ask for more of something. Those with "Eigenfehler"
  // are left out, as the search for "mehr" isn't meant for them.
  const about = (isOther: boolean) =>
    buildInsights(counted, (key, params) => translate("de", key, params), { lang: "de", isOther })
      .map(({ text }) => text)
      .filter((text) => /dein|mehr/i.test(text) && !text.includes("Eigenfehler"));
  // The three are the topspin weapon, the weak first serve at 5 of 12, and the errors into the
  // net.
  expect(about(false)).toHaveLength(3);
  expect(about(true)).toEqual([]);
});

test("there is always a good word, and one about the first match", () => {
  expect(said({})).toEqual([]);
  expect(said({}, 1)).toEqual(["+ milestoneFirst @22"]);
  expect(said({}, 2)).toEqual(["+ milestoneFew 2 @10"]);
  // Only 7 second serves were played, one short of what that rule needs, so the first serve is the
  // sole weakness.
  const weakServe = { firstServeIn: 5, firstServeTotal: 12, servicePointsWon: 4, servicePointsTotal: 12 };
  // 5 of 12 is 42 per cent and scores 50 + 13 = 63. The bright spot takes the serve, 4 of 12,
  // ahead of the number of matches.
  expect(said(weakServe, 2)).toEqual(["- firstServeWeak 42 @63", "+ brightServe 33 @30"]);
});

test("a style lies between the centre and the rim of its axes", () => {
  const profile = (counted: Partial<PlayerStatCounters>) =>
    Object.fromEntries(radarProfile(played(counted)).map(({ key, raw, score }) => [key, [raw, score]]));
  // An axis without any points has a null rate but still a score of 0, so it can be drawn. For
  // errors the raw rate stays as it is while the score is turned round: 5 per cent reaches the
  // rim.
  expect(profile({ firstServeIn: 55, firstServeTotal: 100, pointsPlayed: 100, unforcedErrors: 5 })).toEqual({
    firstServe: [55, 50],
    serviceWon: [null, 0],
    returnWon: [null, 0],
    breakConv: [null, 0],
    winnerRate: [0, 0],
    fewErrors: [5, 100],
  });
  expect(profile({ pointsPlayed: 100, unforcedErrors: 41, winners: 30 })).toMatchObject({
    winnerRate: [30, 100],
    fewErrors: [41, 0],
  });
});
