/*
 * Checks which of the user's matches are shown for a world, discipline and year, and what the
 * footer of a result card says. No screen is drawn: `mySelection` and `myResultCard` are called
 * directly with built matches.
 */
import { expect, test } from "vitest";
import type { DecidedDrawRow } from "@/federation/finals";
import { ankerSchluessel } from "@/federation/recordings";
import { translate } from "@/i18n/translate";
import { scopeFuerWelt } from "@/session/world/stat-scope";
import type { MyMatch } from "../history/my-match";
import { aMyMatch } from "../history/my-match-builder";
import { myResultCard } from "./my-result-card";
import { mySelection } from "./selection";

const itn = (fun: boolean) => scopeFuerWelt("itn", fun);
const fun = aMyMatch({ source: "local", kind: "fun" });
const doubles = aMyMatch({ single: false });

test.each([
  ["a fun match while fun counts", fun, itn(true), 1],
  ["a fun match while fun does not count", fun, itn(false), 0],
  ["a fun match in the GLTA world", fun, scopeFuerWelt("glta", true), 0],
])("%s", (_, match, scope, shown) =>
  expect(mySelection([match], scope, "einzel", null).matches).toHaveLength(shown),
);

test("a stored choice of one discipline gives way where only the other was played", () => {
  // Singles are asked for, but only doubles exist, so the doubles are shown.
  expect(mySelection([doubles], itn(true), "einzel", null).matches).toEqual([doubles]);
  // This screen has no "all": it stands for singles.
  expect(mySelection([doubles], itn(true), "alle", null).matches).toEqual([]);
});

test("a year without matches shows all years, and a match without a day belongs to none", () => {
  const undated = aMyMatch({ playedOn: "" });
  const matches = [aMyMatch(), aMyMatch({ playedOn: "2024-07-01" }), undated];
  const inYear = (year: string) => mySelection(matches, itn(true), "einzel", year);
  // The undated match adds nothing to `jahre` and is missing from 2024.
  expect(inYear("2024")).toMatchObject({ jahre: ["2025", "2024"], jahr: "2024", matches: [matches[1]] });
  // No match is from 2019, so the year falls back to null, which stands for all years and brings
  // the undated match back.
  expect(inYear("2019")).toMatchObject({ jahr: null, matches });
});

test("the last line tells how likely the result was, and who recorded the match", () => {
  const row = { tournamentId: "t", matchKey: "d" } as DecidedDrawRow;
  // The set is filled through `ankerSchluessel` from the same two fields as the row, so the card
  // finds the recording.
  const known = { ich: { name: "Lena", itn: null }, aufgezeichnet: new Set([ankerSchluessel("t", "d")]) };
  // Uses the real German texts, so the expected strings also fix the order and the separator.
  const footer = (match: MyMatch, draw: DecidedDrawRow | null) =>
    myResultCard(match, draw, known, (key, params) => translate("de", key, params)).fuss;
  // A win at 25 % gets a word of its own in front of the chance.
  expect(footer(aMyMatch({ erwartung: 0.25 }), row)).toBe(
    "Coup · Siegchance 25\u00a0% · Aufzeichnung vorhanden",
  );
  // As the match's own page has it, no result was certain.
  expect(footer(aMyMatch({ won: false, erwartung: 0.998 }), null)).toBe("Siegchance 99\u00a0%");
  expect(footer(aMyMatch({ source: "local" }), null)).toBe("Mitgeschrieben");
  // With nothing to tell the footer is null, not an empty text.
  expect(footer(aMyMatch(), null)).toBeNull();
});
