/*
 * Checks which recordings are folded into a federation match and which stay beside it. Most tests
 * count the matches left after `mergeAll`: one fewer means that a recording was recognised. The
 * first two groups cover the strict comparison by day, winner and sets, the third the looser one
 * for recordings begun from the draw, which gets only what the strict one left over. The rest
 * covers the link to the user's own file and the order of the list.
 */
import { describe, expect, test } from "vitest";
import { mergeAll } from "./merge";
import type { MyMatch } from "./my-match";
import { aMyMatch } from "./my-match-builder";

const match = (fields: Partial<MyMatch>): MyMatch =>
  aMyMatch({ event: null, opponents: ["Zoë Müller"], result: "6:4 7:6", matchKey: null, ...fields });

/**
 * Capitals, the missing diacritics and the double space vanish when names are folded, so this
 * opponent equals the one of `match`.
 */
const recorded = (fields: Partial<MyMatch> = {}): MyMatch =>
  match({ source: "local", kind: "itn", akteId: "r", opponents: ["ZOE  MULLER"], ...fields });

/** How many matches are left of a federation match and its supposed recording. */
const count = (official: Partial<MyMatch>, local: Partial<MyMatch>) =>
  mergeAll([match(official)], [recorded(local)]).length;

/**
 * The match is dated the 2nd, but a recording of any day from the 1st to the 4th fits, since GLTA
 * days are compared with the span of the tournament.
 */
const GLTA = {
  source: "glta",
  playedOn: "2025-05-02",
  eventFrom: "2025-05-01",
  eventTo: "2025-05-04",
} as const;
const DOUBLES = { single: false, opponents: ["Eva", "Ida"] };

describe("a recording is the federation's match", () => {
  // After a retirement only sets finished on both sides are compared, and their number may differ
  // by one: 6:4 6:7 has two, 6:4 ret. has one, and the shared 6:4 agrees. 3:1 and 3:2 have none,
  // so there the sets cannot contradict each other.
  test.each<[string, Partial<MyMatch>, Partial<MyMatch>]>([
    ["with tiebreak points", {}, { result: "6:4 7:6(5)" }],
    ["with the match tiebreak as 1:0", { result: "6:4 3:6 1:0" }, { result: "6:4 3:6 [10:7]" }],
    ["given up", { result: "6:4 2:1 aufg." }, { result: "6:4 2:1 ret." }],
    ["given up, with a set more on one side", { result: "6:4 6:7" }, { result: "6:4 ret." }],
    ["given up in the first set", { result: "3:1 ret." }, { result: "3:2 ret." }],
    ["without sets", { result: null }, {}],
    ["on a later day of a GLTA tournament", GLTA, { ratingSystem: "glta" }],
    ["on an earlier day of it", GLTA, { ratingSystem: "glta", playedOn: "2025-05-01" }],
    ["with the pair in another order", DOUBLES, { ...DOUBLES, opponents: ["Ida", "Eva"] }],
    ["with a partner that only one of them names", { ...DOUBLES, partner: "Mia" }, DOUBLES],
  ])("%s", (_, official, local) => expect(count(official, local)).toBe(1));
});

describe("a recording is another match", () => {
  // The GLTA rows lie one day outside either end of the tournament. A match without a day fits no
  // recording, even if its tournament has a span. Doubles with one named opponent get no identity
  // and are not compared at all. 6:4 2:1 and 7:5 2:1 have one finished set each, and these differ.
  test.each<[string, Partial<MyMatch>, Partial<MyMatch>]>([
    ["on another day", {}, { playedOn: "2025-05-04" }],
    ["after the GLTA tournament", GLTA, { ratingSystem: "glta", playedOn: "2025-05-05" }],
    ["before the GLTA tournament", GLTA, { ratingSystem: "glta", playedOn: "2025-04-30" }],
    ["in a GLTA tournament without days", { ...GLTA, playedOn: "" }, { ratingSystem: "glta" }],
    ["in another rating system", {}, { ratingSystem: "lk" }],
    ["with another winner", {}, { won: false }],
    ["with other sets", {}, { result: "6:4 7:5" }],
    ["with 1:0 where no match tiebreak can be", { result: "1:0 6:4" }, { result: "[10:7] 6:4" }],
    ["given up after another first set", { result: "6:4 2:1 ret." }, { result: "7:5 2:1 ret." }],
    ["that was not played", { walkover: true, result: null }, {}],
    ["for fun", {}, { kind: "fun" }],
    ["with an opponent who has no name", DOUBLES, { ...DOUBLES, opponents: ["Eva"] }],
    ["with another partner", { ...DOUBLES, partner: "Mia" }, { ...DOUBLES, partner: "Lea" }],
  ])("%s", (_, official, local) => expect(count(official, local)).toBe(2));
});

// Here the draw vouches for the opponents and the event, so day, sets or winner may be wrong on
// one side. In return the pair must be unique: a second official match or a second recording of
// the same meeting leaves all of them apart.
describe("a recording that was begun from the draw", () => {
  const OPEN = { event: "Open", result: "6:4 6:3" };
  const drawn = (fields: Partial<MyMatch> = {}) => recorded({ ...OPEN, isDrawn: true, ...fields });
  // Two places differ in their round alone, so a test that gives two rounds depends on nothing
  // else.
  const place = (round: number) => ({
    ratingSystem: "glta" as const,
    gltaFixture: { tournamentGuid: "t", drawNo: 1, round, matchIdx: 0 },
  });
  const left = (officials: Partial<MyMatch>[], locals: MyMatch[]) =>
    mergeAll(
      officials.map((official) => match({ ...OPEN, ...official })),
      locals,
    ).length;

  // Two games of difference pass on the same day: 6:4 6:4 is one away from 6:4 6:3. A match
  // tiebreak counts as one game, so 0:1 against [10:8] is 0 and 1 against 1 and 0, just two apart.
  // 4:6 3:6 agrees once its sides are turned. On the tour the same place is enough, whatever the
  // result.
  test.each<[string, Partial<MyMatch>, Partial<MyMatch>]>([
    ["one game more", { result: "6:4 6:4" }, {}],
    ["another winner", { won: false }, {}],
    ["the sides the wrong way round", { won: false, result: "4:6 3:6" }, {}],
    [
      "another winner of the match tiebreak",
      { won: false, result: "6:4 4:6 0:1" },
      { result: "6:4 4:6 [10:8]" },
    ],
    ["another day", { playedOn: "2025-05-01" }, {}],
    ["a set that was not recorded to its end", { result: "6:4 6:3" }, { result: "6:4 2:1" }],
    [
      "another result at its place on the tour",
      { ...GLTA, ...place(3), won: false, result: "1:6" },
      place(3),
    ],
  ])("is the official match that has %s", (_, official, local) =>
    expect(left([official], [drawn(local)])).toBe(1),
  );

  // The number is how many matches are left, here always as many as went in. 6:1 6:2 is four games
  // away from 6:4 6:3, too many for a slip. The short sets have no finished set to agree on and
  // differ in number. On another day the sets must be equal, so 6:4 2:0 ret. is not enough there.
  test.each<[string, number, Partial<MyMatch>[], MyMatch[]]>([
    ["the final after a match in the group", 2, [{ playedOn: "2025-05-02", result: "6:1 6:2" }], [drawn()]],
    ["the final on the group's day", 2, [{ result: "6:1 6:2" }], [drawn()]],
    ["short sets on one day", 2, [{ result: "4:1 4:2" }], [drawn({ won: false, result: "2:4 4:0 0:4" })]],
    ["given up on the next day", 2, [{ playedOn: "2025-05-02" }], [drawn({ result: "6:4 2:0 ret." })]],
    ["one of two official ones", 3, [{ result: "6:4 6:4" }, { result: "6:4 6:2" }], [drawn()]],
    ["one of two recordings", 3, [{ result: "6:4 6:4" }], [drawn(), drawn({ result: "6:4 6:2" })]],
    ["in another tournament", 2, [{ event: "Cup", result: "6:4 6:4" }], [drawn()]],
    ["a week later", 2, [{ playedOn: "2025-05-10" }], [drawn()]],
    ["beside another partner", 2, [{ ...DOUBLES, partner: "Mia" }], [drawn({ ...DOUBLES, partner: "Lea" })]],
    ["in singles", 2, [{ ...DOUBLES }], [drawn()]],
    ["in another round of the tour", 2, [{ ...GLTA, ...place(1), result: "6:0" }], [drawn(place(3))]],
    ["begun without the draw", 2, [{ result: "6:4 6:4" }], [drawn({ isDrawn: false })]],
  ])("is another match: %s", (_, matches, officials, locals) =>
    expect(left(officials, locals)).toBe(matches),
  );

  test("is known for one also where the device holds the match a second time", () => {
    // Both recordings have the same content and count as one with two copies. The copy begun from
    // the draw speaks for both, and both leave the list.
    expect(left([{ result: "6:4 6:4" }], [drawn({ isDrawn: false }), drawn()])).toBe(1);
    const onTour = { ratingSystem: "glta", isDrawn: false } as const;
    const officials = [{ ...GLTA, ...place(1), result: "6:4 6:4" }];
    expect(left(officials, [drawn(onTour), drawn({ ...onTour, ...place(1) })])).toBe(1);
  });

  test("is told on the tour from one of another round with the same result", () => {
    // Both recordings lie within the tournament's days and have the same sets. The same place must
    // win over equal sets, or the final, which comes first in the list, would be taken for the
    // group match.
    const [group, final] = [place(1), place(3)];
    const later = { ...final, playedOn: GLTA.eventTo };
    const merged = mergeAll([match({ ...OPEN, ...GLTA, ...group })], [drawn(later), drawn(group)]);
    expect(merged.map(({ source, gltaFixture }) => [source, gltaFixture?.round])).toEqual([
      ["local", 3],
      ["glta", 1],
    ]);
  });

  test("is found beside another match against the same opponent, and leads to its file", () => {
    // The strict comparison takes the 6:0 6:0 recording first. Only then is the other one the sole
    // recording left for the second match, whose winner differs; with both still open, neither
    // could be told.
    const merged = mergeAll(
      [match({ ...OPEN, result: "6:0 6:0" }), match({ ...OPEN, won: false })],
      [drawn({ akteId: "group", result: "6:0 6:0" }), drawn({ akteId: "final" })],
    );
    expect(merged.map(({ eigeneAkteId }) => eigeneAkteId)).toEqual(["group", "final"]);
  });
});

describe("the federation's match leads to the recording", () => {
  // Each line is the source and the file it leads to, with a dash where a match has none.
  const file = (officials: Partial<MyMatch>[], locals: Partial<MyMatch>[]) =>
    mergeAll(officials.map(match), locals.map(recorded)).map(({ source, akteId, eigeneAkteId }) =>
      [source, akteId ?? eigeneAkteId ?? "-"].join(" "),
    );

  // A match gets the file id only if it has one candidate, stored once, that fits no other match.
  // A doubtful recording can still be merged: 6:4 1:0 fits both [10:8] and [10:5], so the first is
  // taken without an id and the second stays.
  test.each<[string, Partial<MyMatch>[], Partial<MyMatch>[], string[]]>([
    ["when there is no other", [{}], [{}], ["oetv r"]],
    [
      "also where the sets are written differently",
      [{ result: "6:4 1:0" }],
      [{ result: "6:4 [10:8]" }],
      ["oetv r"],
    ],
    ["but not when it is stored twice", [{}], [{ akteId: "a" }, { akteId: "b" }], ["oetv -"]],
    ["but not when it could be either of two matches", [{}, {}], [{}], ["oetv -", "oetv -"]],
    [
      "but not when it is one of two that it could be",
      [{ result: "6:4 1:0" }],
      [{ result: "6:4 [10:8]" }, { akteId: "b", result: "6:4 [10:5]" }],
      ["oetv -", "local b"],
    ],
    [
      "each to its own",
      [{}, { result: "6:0 6:0" }],
      [{ akteId: "a", result: "6:0 6:0" }, { akteId: "b" }],
      ["oetv b", "oetv a"],
    ],
  ])("%s", (_, officials, locals, expected) => expect(file(officials, locals)).toEqual(expected));

  test("without sets it could be any of several, so all stay", () => {
    // The winner alone lets both recordings fit. Without sets one is taken only if it is the sole
    // candidate, so here none is.
    expect(file([{ result: null }], [{ akteId: "a" }, { akteId: "b", result: "6:0 6:0" }])).toEqual([
      "oetv -",
      "local a",
      "local b",
    ]);
  });

  test("recordings of no federation match stay, also equal ones", () => {
    // Equal recordings are grouped for the comparison only. Unless their group is taken, every
    // copy comes back.
    expect(file([], [{ akteId: "a" }, { akteId: "b" }])).toEqual(["local a", "local b"]);
  });
});

test("the last round of a GLTA tournament comes first", () => {
  const round = (played: number, tournamentGuid = "t") =>
    match({
      ...GLTA,
      eventKey: tournamentGuid,
      gltaFixture: { tournamentGuid, drawNo: 1, round: played, matchIdx: 0 },
    });
  // Rounds are ordered only within their own tournament. `u 1` keeps its place between those of
  // `t`, where a plain sort by round would put it behind `t 2`.
  const merged = mergeAll([round(1), round(1, "u"), round(2), match({}), round(3)], []);
  expect(merged.map(({ eventKey, gltaFixture }) => `${eventKey} ${gltaFixture?.round}`)).toEqual([
    "undefined undefined",
    "t 3",
    "u 1",
    "t 2",
    "t 1",
  ]);
});
