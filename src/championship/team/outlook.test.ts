/*
 * Checks the pure functions of outlook.ts with small hand-made inputs: the place a newcomer would
 * take on a list, how few players carry a team, the user's place in a season's plan, and the
 * sentence about the entry deadline. The plan tests share one source object and spread single
 * changes over it, so a changed row there touches several of them. The deadline sentences run
 * through the real German translations, so a reworded text breaks them just as changed logic does.
 */
import { describe, expect, test } from "vitest";
import { type TextKey, type TextParams, translate } from "@/i18n/translate";
import type { EntryDeadlineStage } from "../league/seasons/season-dates";
import { aMeeting } from "../league/strength/test-season";
import type { PlanRow } from "../planning/opponents/plan-keys";
import { einsatzBallung, einstieg, fristSatz, type MyPlanSource, meinPlan } from "./outlook";

describe("where the user would stand", () => {
  const stronger = (n: number) => Array.from({ length: n }, () => 4);

  // A lower rating is the stronger one. With 6 against 4.1, 6, 7.2 and null only 4.1 is lower,
  // which gives place 2; the null is dropped, so three known ratings and the user make 4.
  test.each([
    ["an equal rating stands behind", 6, [4.1, 6, 7.2, null], { platz: 2, von: 4, aussicht: "dabei" }],
    ["the last one who plays", 6, stronger(5), { platz: 6, aussicht: "dabei" }],
    ["when one is missing", 6, stronger(7), { platz: 8, aussicht: "knapp" }],
    ["hardly ever", 6, stronger(8), { platz: 9, aussicht: "selten" }],
    ["unknown without a rating", null, [4], null],
  ])("%s", (_, itn, list, outlook) => {
    // Six play in a meeting and two places beyond that still count as "knapp", so the outlook
    // changes after place 6 and after place 8.
    const found = einstieg(itn, list, 6);
    if (outlook) expect(found).toMatchObject(outlook);
    else expect(found).toBeNull();
  });
});

test("few players carry half of all appearances", () => {
  // Half of 22 is 11: the 10 alone falls short, 10 + 8 = 18 passes it, so two players share 18 of
  // 22.
  expect(einsatzBallung([3, 10, 1, 8])).toEqual({ gesamt: 22, spitze: 2, spitzeAnteil: 18 / 22 });
  expect(einsatzBallung([0, 0])).toBeNull();
});

describe("the user's place in the season's plan", () => {
  // Each letter in players becomes a row of its own, so "ABM" plans A, B and M against that club.
  const planned = (gegner_club_nr: string, players: string, saison = "Sommer 2027"): PlanRow[] =>
    [...players].map((player_id) => ({
      fed: "TTV",
      club_nr: "1",
      mannschaft: "Herren 1",
      saison,
      gegner_club_nr,
      gegner_mannschaft: "Herren 2",
      player_id,
    }));
  const source: MyPlanSource = {
    saison: "Sommer 2027",
    zeilen: [
      ...planned("30", "AB"),
      ...planned("20", "ABM"),
      ...planned("10", "MA"),
      ...planned("40", "M", "Sommer 2026"),
    ],
    meineNummern: ["M"],
    itn: new Map([
      ["A", 4],
      ["B", 5],
      ["M", 6],
    ]),
    einzel: 2,
    gegnerTeams: [{ team_id: "2", club_nr: "20", club_name: "TC Zwanzig", name: "Herren 2" }],
    vereine: [{ fed: "TTV", club_nr: "10", name: "TC Zehn" }],
    // Another team's meeting with the same opponent comes first.
    begegnungen: [aMeeting("1", "2", "7"), aMeeting("2", "2", "1")],
    meinTeamId: "1",
    heute: "2026-05-01",
  };

  // Against club 20 M (6) comes third behind A (4) and B (5), which is beyond the two singles and
  // leaves doubles only. Club 30 is in neither gegnerTeams nor vereine, so it has no name.
  test("names each opponent once, those with a date first", () => {
    const plan = meinPlan(source);
    expect(plan).toMatchObject({ geplant: 3, eingeplant: 2 });
    expect(plan.gegner).toMatchObject([
      { vereinName: "TC Zwanzig", meetingId: "2", platz: 3, nurDoppel: true },
      { vereinName: "TC Zehn", datum: null, platz: 2, nurDoppel: false },
      { vereinName: null, eingeplant: false, platz: null },
    ]);
  });

  test("leaves out whom the team has met before", () => {
    // A meeting is still listed on its own day and drops out the day after. Opponents without a
    // date stay whatever the day is.
    const on = (day: string) => meinPlan({ ...source, heute: day }).geplant;
    expect([on("2026-05-02"), on("2026-05-03")]).toEqual([3, 2]);
  });

  // Without the user's team no meeting can be matched, so the opponents remain but their dates are
  // null.
  test("has no dates before the federation has drawn the season", () =>
    expect(meinPlan({ ...source, meinTeamId: null }).gegner.some(({ datum }) => datum)).toBe(false));
});

test.each<[Partial<EntryDeadlineStage>, string]>([
  [{ stufe: "offen", naechster: "2027-01-28", tage: 1 }, "Meldeschluss am 28. Jänner — noch 1 Tag."],
  [{ stufe: "offen" }, "Der Meldeschluss läuft noch."],
  [{ stufe: "nachmeldung", naechster: "2027-02-05" }, "Nachmeldung bis 5. Februar — noch ohne Gebühr."],
  [{ stufe: "spaet" }, "Jetzt nur noch als Nachmeldung: 50 € und mindestens 10 Tage vor dem ersten Einsatz."],
  [
    { stufe: "spaet", gebuehr: 0, vorlaufTage: 1 },
    "Jetzt nur noch als Nachmeldung: 0 € und mindestens 1 Tag",
  ],
])("deadline %o", (stage, text) => {
  // Each case sets only the fields it is about. The nulls left over bring out the sentence without
  // a date and the usual 50 € and 10 days, while a fee of 0 has to stay 0 €.
  const nothing: EntryDeadlineStage = {
    stufe: "unbekannt",
    naechster: null,
    tage: null,
    gebuehr: null,
    vorlaufTage: null,
  };
  const t = (key: TextKey, params?: TextParams) => translate("de", key, params);
  expect(fristSatz({ ...nothing, ...stage }, t, "de")).toContain(text);
});
