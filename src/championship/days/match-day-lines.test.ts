import { expect, test } from "vitest";
import { type Translate, translate } from "@/i18n/translate";
import { matchDayLines } from "./match-day-lines";
import type { MatchDay } from "./match-days";

const t: Translate = (key, params) => translate("en", key, params);

test("a match day names the club only where there are several", () => {
  const day = {
    ...{
      spieltag: "2026-05-30",
      meeting_ids: ["1"],
      gegner: ["TC Rot 1"],
      heim: [true],
      vereine: ["TC Grün"],
    },
    ...{ mannschaften: ["Herren 1"], anstoesse: [], erster_anstoss: "2026-05-30T10:00:00" },
  } as unknown as MatchDay;
  expect(matchDayLines(day, t)).toEqual(["10:00 · Herren 1 · vs TC Rot 1 · home"]);
  const two = {
    ...day,
    ...{ meeting_ids: ["1", "2"], vereine: ["TC Grün", "TC Blau"], mannschaften: ["Herren 1", "Herren 35"] },
  };
  expect(matchDayLines(two, t)).toEqual(["TC Grün · Herren 1 · vs TC Rot 1 · home", "TC Blau · Herren 35"]);
});
