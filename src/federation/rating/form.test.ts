/*
 * Follows a match result through form.ts: parsed into games, compared with the share the ratings
 * expect, weighted by age into a form value or curve, and finally turned into ITN points and text.
 * The strength model is not mocked, so a change to its constants or to the half-life moves the
 * expected numbers here too.
 */
import { describe, expect, test } from "vitest";
import type { Translate } from "@/i18n/translate";
import {
  formAlsItnPunkte,
  formBand,
  formSkala,
  formTeileGegenlaeufig,
  formVerlauf,
  formWert,
  formWertungText,
  formZerlegung,
  kurveGlaetten,
  parseSpiele,
  spielanteilErwartung,
  spieltWie,
} from "./form";
import { aFormMatch as match } from "./form-match-builder";

const DAY = "2024-06-20";
const wins = (count: number, day = "2024-06-10") => Array.from({ length: count }, () => match(day, true));

describe("a result", () => {
  // A third set reaching 10 counts as one game: 6:4 3:6 10:8 gives 6+3+1 = 10 against 4+6+0 = 10.
  // The bracketed token makes the result unparsable, yet the games read before it stay counted.
  test.each([
    ["6:4 3:6 10:8", { gMe: 10, gOpp: 10, sMe: 2, sOpp: 1, matchTiebreak: true, parsebar: true }],
    ["7:6(5) 6:4", { gMe: 13, gOpp: 10, sMe: 2, sOpp: 0, matchTiebreak: false, parsebar: true }],
    ["3:6 6:4 9:11", { gMe: 9, gOpp: 11, sMe: 1, sOpp: 2, matchTiebreak: true, parsebar: true }],
    ["6:4 2:1 ret.", { ret: true, parsebar: true, nSaetze: 2 }],
    ["6:4 2:1 aufg.", { ret: true }],
    ["6:4 2:1 Aufgabe", { ret: true }],
    ["w.o.", { parsebar: false, nSaetze: 0 }],
    ["6:4 [10:8]", { parsebar: false, gMe: 6, gOpp: 4 }],
    [null, { parsebar: false }],
  ])("%s", (result, games) => expect(parseSpiele(result)).toMatchObject(games));

  test("is measured against the share the ratings expect", () => {
    expect(spielanteilErwartung(6.4, 5.2)).toBeCloseTo(0.29, 3);
    expect(spielanteilErwartung(6.4, 6.9)).toBeCloseTo(0.592, 3);
    expect(spielanteilErwartung(6, 6)).toBe(0.5);
  });
});

describe("the form", () => {
  test("of five wins against equals", () => {
    const form = formWert(wins(5), DAY)!;
    expect(form).toMatchObject({
      anzeige: 24,
      dauerhaft: 14,
      juengst: 10,
      band: "topform",
      tragfaehig: false,
    });
    // Each win takes 12 of 20 games, 0.6 against an expected 0.5, so the weighted mean is 0.1
    // whatever the weights.
    expect(form.fg).toBeCloseTo(0.1, 10);
    expect(form.staerkeD).toBeCloseTo(1.063, 3);
    expect(form.wert).toBeCloseTo(0.24, 3);
    // A ten-day-old match weighs 0.5^(10/180) ≈ 0.962. Five of them give 4.811, just under the 5
    // that tragfaehig needs.
    expect(form.nEff).toBeCloseTo(4.811, 3);
    expect(form.treiber).toHaveLength(5);
  });

  // Each case joins four usable wins, so null shows that the fifth was dropped. The old match is
  // 1826 days back, one beyond the window, and 4:1 has five games where six are needed.
  test.each([
    ["a match of today", match(DAY, true)],
    ["a match of more than five years ago", match("2019-06-21", true)],
    ["a retirement", match("2024-06-10", true, { result: "6:4 2:1 ret." })],
    ["a short match", match("2024-06-10", true, { result: "4:1" })],
    ["a walkover", match("2024-06-10", true, { result: "w.o." })],
    ["a doubles match", match("2024-06-10", true, { single: false })],
    ["an unrated opponent", match("2024-06-10", true, { opponentItn: null })],
  ])("needs a fifth match that counts, which %s is not", (_name, fifth) => {
    expect(formWert([...wins(4), fifth], DAY)).toBeNull();
  });

  test("lets the newer of two results weigh more", () => {
    const good = { result: "6:0 6:0" };
    const bad = { result: "0:6 0:6" };
    const rows = [match("2024-06-10", true, good), match("2022-06-10", false, bad)];
    // The surpluses are +0.5 and −0.5, so only age separates their contributions. With equal
    // weights the stable sort would leave the older loss in front.
    expect(formWert([...wins(3), ...rows], DAY)!.treiber.map(({ result }) => result)[0]).toBe("6:0 6:0");
  });

  test.each([
    [20, "topform"],
    [19, "aufwind"],
    [10, "aufwind"],
    [9, "neutral"],
    [-9, "neutral"],
    [-10, "abwaerts"],
    [-19, "abwaerts"],
    [-20, "formtief"],
  ])("of %i points is %s", (points, band) => expect(formBand(points)).toBe(band));
});

describe("the curve", () => {
  test("starts at the fifth match and counts the reference day", () => {
    expect(formVerlauf(wins(4))).toEqual([]);
    const curve = formVerlauf([...wins(5), match(DAY, true)], DAY);
    expect(curve.map(({ date }) => date)).toEqual(["2024-06-10", DAY]);
    expect(curve[0]!.value).toBe(24);
  });

  test("ends where the form stands the next morning", () => {
    const rows = Array.from({ length: 30 }, (_, i) =>
      match(`2024-05-${String(i + 1).padStart(2, "0")}`, i % 3 > 0, { opponentItn: 5 + (i % 4) * 0.5 }),
    );
    // The curve counts ages from the newest match, formWert from the next morning. That one day
    // scales all weights alike and cancels in the ratio.
    expect(formVerlauf(rows).at(-1)!.value).toBe(formWert(rows, "2024-05-31")!.anzeige);
  });

  test("is smoothed to a fixed number of points, the last one unchanged", () => {
    const points = Array.from({ length: 100 }, (_, i) => ({ date: `d${i}`, value: i }));
    const smooth = kurveGlaetten(points);
    expect(smooth).toHaveLength(48);
    expect(smooth.at(-1)).toEqual(points.at(-1));
    // The first 99 points fall into 47 runs. The first run holds d0 and d1, takes the later date,
    // and its mean of 0.5 rounds to 1.
    expect(smooth[0]).toEqual({ date: "d1", value: 1 });
    expect(kurveGlaetten(points.slice(0, 48))).toHaveLength(48);
  });
});

describe("the form in ITN points", () => {
  const t: Translate = (key, params) => `${key} ${params?.v}`;

  test("moves the rating", () => {
    expect(formAlsItnPunkte(20)).toBeCloseTo(0.443, 3);
    expect(spieltWie(6, { anzeige: 20 })).toBeCloseTo(5.557, 3);
    // 1.1 − 0.443 would be 0.657, so the value is clamped to the lower end of the scale.
    expect(spieltWie(1.1, { anzeige: 20 })).toBe(1);
    expect(spieltWie(6, { anzeige: 0 })).toBeNull();
  });

  test("is told as a plays-like value, or as a distance where the rating is unknown", () => {
    expect(formWertungText(6, { anzeige: 20 }, t)).toBe("form.playsLike 5,557");
    expect(formWertungText(null, { anzeige: 20 }, t)).toBe("form.shiftBetter 0,44");
    expect(formWertungText(null, { anzeige: -20 }, t)).toBe("form.shiftWorse 0,44");
    expect(formWertungText(6, null, t)).toBeNull();
  });

  test("splits into parts that add up", () => {
    const form = { anzeige: 20, dauerhaft: 5, juengst: 15 };
    // The recent part is the difference of the rounded values, 0.44 − 0.11 = 0.33; juengst itself
    // is not read.
    expect(formZerlegung(form)).toEqual({ v: "0,44", d: "0,11", j: "0,33", dauerhaftBesser: true });
    expect(formTeileGegenlaeufig(form)).toBe(false);
    expect(formTeileGegenlaeufig({ anzeige: 5, dauerhaft: 10, juengst: -5 })).toBe(true);
  });

  // In the first row the half-width is 1.35 × 0.443 ≈ 0.598. The others use the minimum of 0.5 and
  // are shifted, not cut, at the ends of the scale: 0.7 to 1.7 becomes 1 to 2.
  test.each([
    [6, 5.557, 5.402, 6.598, 0.5, 0.13],
    [1.2, 1, 1, 2, 0.2, 0],
    [10.2, 10.3, 9.3, 10.3, 0.9, 1],
  ])("shows %f and %f in one window", (itn, playsLike, von, bis, itnAnteil, formAnteil) => {
    const scale = formSkala(itn, playsLike)!;
    expect(scale.von).toBeCloseTo(von, 3);
    expect(scale.bis).toBeCloseTo(bis, 3);
    expect(scale.itnAnteil).toBeCloseTo(itnAnteil, 3);
    expect(scale.formAnteil).toBeCloseTo(formAnteil, 3);
  });
});
