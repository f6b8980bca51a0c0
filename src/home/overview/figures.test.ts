/*
 * Checks the figures of the overview: the year's record, the latest matches, the tone and text of
 * a rating change, the next tournament and a match still running. Most cases sit on a boundary,
 * such as the last day of a tournament or a change that rounds to zero.
 */
import { expect, test } from "vitest";
import { turnierZiel, type UpcomingEvent } from "@/federation/upcoming-event";
import type { MyMatch } from "@/matches/history/my-match";
import { aMyMatch } from "@/matches/history/my-match-builder";
import { rundenTiefe } from "@/matches/history/order";
import { aMatch } from "@/store/match-builder";
import {
  deltaTon,
  fmtItnDeltaKarte,
  jahresBilanz,
  letzteMatches,
  lokalesDatum,
  naechstesTurnier,
  rundeKarte,
  runningMatch,
} from "./figures";

const match = (playedOn: string, fields: Partial<MyMatch> = {}): MyMatch =>
  aMyMatch({ playedOn, event: null, ...fields });

// Three singles count: the wins of 1 January and 5 June and the loss of 2 June, so 2 of 3 gives
// 67. The discarded match still counts as played. The walkover, the undecided match and the one
// from 2024 drop out. A match with `single` null belongs to neither discipline, which leaves
// doubles without a rate.
test("a year's record counts what was played and decided in it", () => {
  const matches = [
    match("2025-01-01"),
    match("2025-06-01", { single: null }),
    match("2025-06-02", { won: false }),
    match("2025-06-03", { walkover: true }),
    match("2025-06-04", { won: null }),
    match("2025-06-05", { itn: { discarded: true } as MyMatch["itn"] }),
    match("2024-12-31"),
  ];
  const { einzel, doppel } = jahresBilanz(matches, 2025);
  expect(einzel).toEqual({ partien: 3, siege: 2, niederlagen: 1, quote: 67, gestrichen: 1 });
  expect(doppel.quote).toBeNull();
});

// The input is out of order on purpose. The singles match of 1 May is the third of its discipline
// and falls away.
test("the newest two matches of each discipline, singles first on the same day", () => {
  const day = (playedOn: string, single = true) => match(playedOn, { single });
  const matches = [
    day("2025-05-01"),
    day("2025-05-02", false),
    day("2025-05-03"),
    day("2025-05-02"),
    day("2025-05-03", false),
  ];
  expect(letzteMatches(matches).map(({ playedOn, single }) => [playedOn, single])).toEqual([
    ["2025-05-03", true],
    ["2025-05-03", false],
    ["2025-05-02", true],
    ["2025-05-02", false],
  ]);
});

test("the final stands before the semi-final of the same day", () => {
  // The opponent's name doubles as the round, so that the callback below can read the depth from
  // it.
  const played = (opponent: string) => match("2025-05-03", { event: "Cup", opponents: [opponent] });
  const rounds = [played("quarterfinal"), played("semifinal"), played("final")];
  const shown = letzteMatches(rounds, 2, ({ opponents: [round] }) => rundenTiefe(round));
  expect(shown.map(({ opponents }) => opponents)).toEqual([["final"], ["semifinal"]]);
});

// A lower ITN is the better one, so a falling value has the positive tone. The tone is taken from
// the rounded value: 0.004 becomes 0 and is neutral, in line with the text "±0,00".
test.each([
  [-0.374, "−0,37", "positive"],
  [0.5, "+0,50", "negative"],
  [0.004, "±0,00", "neutral"],
  [-0.004, "±0,00", "neutral"],
])("a change of %s reads %s", (delta, text, tone) => {
  expect(fmtItnDeltaKarte(delta)).toBe(text);
  expect(deltaTon(rundeKarte(delta))).toBe(tone);
});

// The event ends on 4 May and still counts on that day, but not on the 5th. An event of the other
// world is never the next one, and without a tournament id there is nothing to link to.
test("the next tournament is one of the world that is shown, and not over", () => {
  const event = (quelle: UpcomingEvent["quelle"], tournamentId: string | null) =>
    ({ quelle, tournamentId, startDate: "2025-05-03", endDate: "2025-05-04" }) as UpcomingEvent;
  const events = [event("oetv", "t"), event("glta", null)];
  expect(naechstesTurnier(events, "itn", "2025-05-04")).toBe(events[0]);
  expect(naechstesTurnier(events, "itn", "2025-05-05")).toBeNull();
  expect(naechstesTurnier([events[0]!], "glta", "2025-05-03")).toBeNull();
  expect(events.map(turnierZiel)).toEqual([{ pathname: "/oetv/[id]", params: { id: "t" } }, null]);
});

// A rated match shows only in its own world, and `rating_system` outweighs `match_kind`. A fun
// match belongs to neither and shows in both, as does an ITN match when the ITN world isn't
// available. A finished match shows nowhere.
test("a running match is found again in every world that has no better place for it", () => {
  const places = (fields: Parameters<typeof aMatch>[0], available = { itn: true, glta: true }) =>
    (["itn", "glta"] as const).filter((world) => runningMatch([aMatch(fields)], world, available));
  expect(places({ match_kind: "itn" })).toEqual(["itn"]);
  expect(places({ match_kind: "itn", rating_system: "glta" })).toEqual(["glta"]);
  expect(places({ match_kind: "fun" })).toEqual(["itn", "glta"]);
  expect(places({ match_kind: "itn" }, { itn: false, glta: true })).toEqual(["itn", "glta"]);
  expect(places({ status: "finished" })).toEqual([]);
});

// `new Date("2024-03-05")` would mean midnight UTC, which is still the 4th west of Greenwich.
// `getDate` reads local time, so the 5th must come from a local date. Empty, null and unreadable
// input all give null.
test("a day is that day in every time zone", () => {
  expect(lokalesDatum("2024-03-05")?.getDate()).toBe(5);
  expect(["", null, "soon"].map(lokalesDatum)).toEqual([null, null, null]);
});
