/*
 * Checks that round names map to depths and that a match list is ordered by day, then by round
 * within each tournament.
 */
import { expect, test } from "vitest";
import { aMyMatch } from "./my-match-builder";
import { chronologisch, rundenTiefe } from "./order";

test("rounds are as deep as they are late", () => {
  const rounds = [
    '"Finale"',
    "Kleines Finale",
    "½ F",
    "Viertelfinale",
    "Round of 16",
    "2. Runde",
    "1 .R",
    "G3",
    "Hauptrunde",
  ];
  // "Kleines Finale" also contains "finale", so it gets 450 only because its pattern is tried
  // before the one for 500.
  expect(rounds.map(rundenTiefe)).toEqual([500, 450, 400, 300, 200, 2, 1, 0, null]);
});

test("the newest day comes first, and on it each tournament's last round", () => {
  const match = (text: string) => {
    // The last row starts with a space, so its day is empty and it sorts after every dated match.
    const [playedOn = "", event = "", round = ""] = text.split(" ");
    return aMyMatch({ playedOn, event, matchKey: round });
  };
  const played = [
    "2025-05-01 Open G1",
    "2025-05-02 Open Halbfinale",
    "2025-05-02 Cup 1.R",
    "2025-05-02 Open Finale",
    "2025-05-02 Open ?",
    "2025-05-02 Cup 2.R",
    " Old Finale",
  ];
  const ordered = chronologisch(played.map(match), ({ matchKey }) => rundenTiefe(matchKey));
  // On 2 May, Open holds places 0, 2 and 3 and Cup holds 1 and 4; each tournament reorders only
  // within its own places. The unknown round "?" counts as -1 and so comes last in Open.
  expect(ordered.map(({ playedOn, event, matchKey }) => `${playedOn} ${event} ${matchKey}`)).toEqual([
    "2025-05-02 Open Finale",
    "2025-05-02 Cup 2.R",
    "2025-05-02 Open Halbfinale",
    "2025-05-02 Open ?",
    "2025-05-02 Cup 1.R",
    "2025-05-01 Open G1",
    " Old Finale",
  ]);
});
