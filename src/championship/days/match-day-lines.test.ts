/*
 * Hand-built days and lineup entries go through matchDayLines and ownPlaces with the real English
 * texts, and the finished strings are compared. The fixtures carry only part of the fields of
 * their types, hence the casts.
 */
import { expect, test } from "vitest";
import { type Translate, translate } from "@/i18n/translate";
import type { MyLineupEntry } from "../meeting/lineup/lineups";
import { matchDayLines, ownPlaces } from "./match-day-lines";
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
  // The lists of opponents and venues still hold one entry, so the second line ends after its
  // team. With two meetings erster_anstoss no longer stands in for a missing start, and the time
  // drops out of both lines.
  const two = {
    ...day,
    ...{ meeting_ids: ["1", "2"], vereine: ["TC Grün", "TC Blau"], mannschaften: ["Herren 1", "Herren 35"] },
  };
  expect(matchDayLines(two, t)).toEqual(["TC Grün · Herren 1 · vs TC Rot 1 · home", "TC Blau · Herren 35"]);
});

test("on a day with two meetings a player reads where she plays for which team", () => {
  const place = (team_id: string, more: Partial<MyLineupEntry>) =>
    ({ spieltag: "2026-05-30", team_id, position: null, doppel_brett: null, ...more }) as MyLineupEntry;
  const lineups = [
    place("2", { rolle: "einzel", position: 1, doppel_brett: 2 }),
    place("1", { rolle: "ersatz" }),
    place("1", { rolle: "einzel", position: 4, spieltag: "2026-06-06" }),
  ];
  const placesOn = (...team_ids: string[]) => {
    const day = { spieltag: "2026-05-30", team_ids, mannschaften: ["Damen 1", "Damen 2"] };
    return ownPlaces(day as unknown as MatchDay, lineups, t);
  };
  // Lines follow the lineup entries, not team_ids: team 2 comes first though the day lists 1
  // before it. The entry of 6 June is dropped by its date.
  expect(placesOn("1", "2")).toBe("Damen 2 · Singles 1 · Doubles 2\nDamen 1 · reserve");
  expect(ownPlaces({ spieltag: "2026-06-06", team_ids: ["1"] } as MatchDay, lineups, t)).toBe("Singles 4");
});
