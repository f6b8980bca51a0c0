/*
 * Checks the badge rules, their texts and the links to a badge's page. Small builders make match
 * rows, and `shown` folds the resulting states into one string per badge, so that a case states
 * the earned mark and the value together. The table covers the ÖTV rules at their limits; the
 * tests after it cover absent badges, the tour and career badges, the translations, and the way
 * from link parameters to page content.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import { translate } from "@/i18n/translate";
import { type BadgeParams, badgeFromLink, badgeSource, openStanding, shelfOf } from "./badge-link";
import { kriteriumSchluessel, kriteriumWerte, titelSchluessel } from "./badge-texts";
import { ALLE_ABZEICHEN, type BadgeState, gltaAbzeichen, laufAbzeichen, oetvAbzeichen } from "./badges";

/**
 * A won singles match in two sets unless overridden. The cast is needed because only the fields
 * that matter here are filled in.
 */
const match = (more: Partial<OetvMatchRow> = {}) =>
  ({ played_on: "2025-05-03", has_won: true, result: "6:4 6:4", single: true, ...more }) as OetvMatchRow;
const lost = { has_won: false };
const double = (partner: string, more: Partial<OetvMatchRow> = {}) =>
  match({ single: false, double_partner: partner, ...more });
/**
 * The n entries are one and the same object, so changing one would change them all.
 */
const times = <Item>(n: number, item: Item): Item[] => Array.from({ length: n }, () => item);

/** "+" for a badge that is earned. */
const shown = (states: readonly BadgeState[]) =>
  Object.fromEntries(states.map(({ key, verdient, wert }) => [key, `${verdient ? "+" : "-"}${wert}`]));

/** Opening matches of as many tournaments, the first ones won. */
const openings = (wins: number, losses: number) =>
  [...times(wins, {}), ...times(losses, lost)].map((result, i) =>
    match({ ...result, tournament: `Open ${i}` }),
  );

/**
 * Each case names just the badges it is about. Eleven wins in twelve leads are 0.917 and miss the
 * 0.92 quota; the loss that began 2:6 is no lead, but both losses went to three sets, hence "-2".
 * Eight of twelve doubles with one partner are exactly two thirds and enough, eight of fifteen are
 * not. " OPEN 0 " falls together with "Open 0" once trimmed and lower-cased, and a match without a
 * tournament opens none.
 */
const CASES: [rule: string, rows: OetvMatchRow[], expected: Record<string, string>][] = [
  ["four tournaments say nothing about the start", openings(4, 0), { langstrecke: "-0" }],
  ["two more openings won than lost are a fast start", openings(4, 2), { blitzstart: "+4–2" }],
  ["one more is none", openings(3, 2), { blitzstart: "-3–2" }],
  [
    "one tournament has one opening, however it is written",
    [...openings(5, 0), match({ ...lost, tournament: " OPEN 0 ", played_on: "2025-05-04" }), match(lost)],
    { blitzstart: "+5–0" },
  ],
  [
    "of twelve leads none may be lost",
    [
      ...times(11, match()),
      match({ ...lost, result: "6:4 2:6 3:6" }),
      match({ ...lost, result: "2:6 6:4 3:6" }),
    ],
    { fuehrungGehalten: "-11/12", langstrecke: "-2" },
  ],
  [
    "a favourite has a win chance of seven in ten",
    [
      ...times(12, match({ itn_before: 5, opponent_itn: 5.6, result: null })),
      match({ itn_before: 5, opponent_itn: 5.5 }),
    ],
    { favoritenrolle: "+12/12" },
  ],
  [
    "retired, discarded and unplayed matches are no long ones",
    [
      ...times(10, match({ result: "6:4 4:6 7:5" })),
      match({ result: "6:4 4:6 2:1 ret." }),
      match({ result: "6:4 4:6 7:5", discarded: true }),
      match({ result: "w.o." }),
    ],
    { langstrecke: "+10" },
  ],
  [
    "two thirds with one partner are a regular pair",
    [...times(8, double("Ida")), ...["A", "B", "C", "D"].map((name) => double(name, lost))],
    { doppelspezialist: "+8–4", eingespielt: "+8", partnerkreis: "-5" },
  ],
  [
    "fewer are none, and many partners a circle",
    [...times(8, double("Ida")), ..."ABCDEFG".split("").map((name) => double(name, lost))],
    { doppelspezialist: "-8–7", eingespielt: "-8", partnerkreis: "+8" },
  ],
];

test.each(CASES)("%s", (_rule, rows, expected) => {
  // A partial comparison: further badges in the result don't fail a case, so a badge's absence has
  // to be tested separately.
  expect(shown(oetvAbzeichen(rows))).toMatchObject(expected);
});

test("what cannot be judged yet is not on the shelf", () => {
  // Four openings are below the minimum of five, and four leads below twelve, so both badges are
  // left out. The count of long matches has no minimum and appears even at zero.
  expect(Object.keys(shown(oetvAbzeichen(openings(4, 0))))).toEqual(["langstrecke"]);
  const quiet = { titel: [], laender: [], doppel: { wins: 0, losses: 0 }, partner: [] };
  expect(shown(gltaAbzeichen(quiet))).toEqual({ titeltraeger: "-0", weitgereist: "-0" });
});

test("a year on the tour and a career have badges of their own", () => {
  const year = {
    titel: [1],
    laender: [1, 2, 3],
    doppel: { wins: 7, losses: 3 },
    partner: [
      { wins: 6, losses: 2 },
      { wins: 1, losses: 1 },
    ],
  };
  // The partners stand for 8 and 2 matches. 8 of 10 make a regular pair, which rules out the
  // circle, and 7 wins in 10 pass the 0.65 quota.
  expect(shown(gltaAbzeichen(year))).toEqual({
    titeltraeger: "+1",
    weitgereist: "+3",
    doppelspezialist: "+7–3",
    partnerkreis: "-2",
    eingespielt: "+8",
  });
  // The first sign is the mark set by `shown`, the second belongs to the value: "++0,44" is an
  // earned badge at +0,44. Null and 0 both show the dash, and the badge is earned from 20 on.
  expect([null, 0, 19, 20].map((highest) => shown([laufAbzeichen(highest)]).lauf)).toEqual([
    "-—",
    "-—",
    "-+0,42",
    "++0,44",
  ]);
});

test("every badge has a title and says what it takes, with nothing left open", () => {
  // Adding or removing a badge has to change this number too.
  expect(ALLE_ABZEICHEN).toHaveLength(23);
  for (const lang of ["de", "en"] as const) {
    for (const key of ALLE_ABZEICHEN) {
      // Text keys contain a dot, so a dot in a title points to a key shown in place of its text.
      // The braces below would likewise be a placeholder that got no value.
      expect(translate(lang, titelSchluessel(key))).not.toContain(".");
      expect(translate(lang, kriteriumSchluessel(key), kriteriumWerte(key, ","))).not.toMatch(
        /[{}]|abzeichen\./,
      );
    }
  }
  expect(kriteriumWerte("eingespielt", ",")).toEqual({ min: 8, pct: "66,7" });
  expect(kriteriumWerte("favoritenrolle", ",")).toEqual({ min: 10, p: "70", pct: "92" });
  expect(kriteriumWerte("lauf", ",")).toEqual({ min: "0,44" });
});

test("a badge's page says only what its link tells, and leads back to the shelf", () => {
  const t = (key: Parameters<typeof translate>[1], params = {}) => translate("en", key, params);
  // `glta` sets whether the tour's world is available to the user, which decides how a link's
  // `welt` is taken.
  const opened = (params: BadgeParams, glta = true) => {
    const badge = badgeFromLink(params, { itn: true, glta }, t);
    return [badge.titel, badgeSource(badge, t), openStanding(badge), shelfOf(badge)];
  };
  const career = (abschnitt: string) => ({
    pathname: "/analyse/[vertiefung]",
    params: { vertiefung: "erfolge", abschnitt },
  });
  const ofTour = { key: "weitgereist", wert: "2", verdient: "0", jahr: "2025", welt: "glta" };
  const year = { params: { jahr: "2025" } };
  expect(opened(ofTour)).toEqual([
    "Well travelled",
    "GLTA tour 2025",
    "2",
    { ...year, pathname: "/glta-season/[jahr]" },
  ]);
  // The same link without access to the tour falls back to the season's source and shelf. The
  // title is skipped, as it stays the same.
  expect(opened(ofTour, false).slice(1)).toEqual([
    "Season report card 2025",
    "2",
    { ...year, pathname: "/season/[jahr]" },
  ]);
  // For the career badge the family outranks the year: 2025 is given, yet neither source nor shelf
  // uses it. The dash as value means no standing.
  expect(opened({ key: "lauf", familie: "lauf", jahr: "2025", wert: "—" })).toEqual([
    "On a run",
    "Career",
    null,
    career("lauf"),
  ]);
  // A title given twice counts as missing, and an unknown key then stands in for it. Without a
  // year there is no source, and being earned hides the standing although a value of 7 came along.
  expect(opened({ key: "no such badge", titel: ["a", "b"], verdient: "1", wert: "7" })).toEqual([
    "no such badge",
    null,
    null,
    career("medaillen"),
  ]);
});
