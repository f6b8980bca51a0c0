/*
 * Checks which finishes an event can still end in and what they bring. The first text of a row
 * says what has been played, "RR1+ RR2-" being a win and a loss; the last one holds keys and
 * points in the expected order, so the sorting is checked too.
 */
import { expect, test } from "vitest";
import type { TournamentEvent } from "@/store/tournament";
import { aGroup, aKnockout } from "../event-builder";
import { eventScenarios } from "./scenarios";

const told = (event: TournamentEvent) =>
  eventScenarios(event)
    .map(({ key, points }) => `${key} ${points}`)
    .join(", ");

const withConsolation = { has_consolation: true };
/**
 * In division d the base is 10 points, so the consolation title lifts a loss in the first round
 * from 0 to 10.
 */
const small = { ...withConsolation, draw_size: 16, glta_division: "d" } as const;

test.each<[string, Partial<TournamentEvent>, string]>([
  ["", { glta_division: null }, ""],
  ["", { rating_system: "itn" }, ""],
  [
    "",
    withConsolation,
    "win-all 1000, lose-F 700, lose-SF 400, lose-QF 200, lose-R16 100, lose-R32 0, lose-R32-cons 100",
  ],
  ["R32+", withConsolation, "win-all 1000, lose-F 700, lose-SF 400, lose-QF 200, lose-R16 100"],
  ["R16-", small, "out 0, cons 10"],
  ["R16-", { ...small, consolation: "won" }, "out 0, cons-won 10"],
  ["R16-", { ...small, consolation: "none" }, "out 0"],
  ["QF+ SF+ F+", { draw_size: 8, glta_division: "b" }, "won 5000"],
])("a knock-out after %j in %j can end in %j", (played, fields, scenarios) =>
  expect(told(aKnockout(played, fields))).toBe(scenarios),
);

/**
 * With no match played, three group wins, two wins in the finals and the title make 300 + 200 +
 * 200 = 700 at a base of 100.
 */
const finals = { rr_has_finals: true };

test.each<[string, Partial<TournamentEvent>, string]>([
  ["", {}, "rr-3-w 500, rr-2 200, rr-1 100, rr-0 0"],
  ["RR1+ RR2-", {}, "rr-2-tw 400, rr-2 200, rr-1 100"],
  ["RR1+ RR2+ RR3-", {}, "rr-2-tw 400, rr-2 200"],
  ["RR1+ RR2+ RR3-", { rr_winner: false }, "rr-2 200"],
  ["", finals, "rr-champ 700, rr-finalist 500, rr-groupout 0"],
  ["RR1+ RR2+ RR3- SF+", finals, "rr-champ 600, rr-finalist 400, rr-groupout 300"],
  ["RR1+ RR2+ RR3- SF-", finals, "rr-groupout 200"],
  ["RR1+ RR2+ RR3- SF+ F-", finals, "rr-finalist 400"],
  ["RR1+ RR2+ RR3- SF+ F+", finals, "rr-champ 600"],
  ["RR1+ RR2- RR3-", { ...finals, rr_finals_out: true }, "rr-groupout 100"],
])("a group after %j in %j can end in %j", (played, fields, scenarios) =>
  expect(told(aGroup(played, fields))).toBe(scenarios),
);
