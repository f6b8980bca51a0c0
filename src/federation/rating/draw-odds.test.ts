/*
 * Tests the simulation of knock-out draws and the helpers that build its tree and its table. Small
 * builders make draw rows and entrants, and the dice are passed in: seeded where shares are
 * compared, constant where a certain winner is expected. Most cases run from published rows
 * through chancenJeTeilnehmer to the shares, so tree building, byes, replaced draws and refused
 * fields are covered together.
 */
import { describe, expect, test } from "vitest";
import {
  aussagekraeftigeSpalten,
  baueBaum,
  chancenJeTeilnehmer,
  type DrawOddsEntrant,
  type DrawOddsRow,
  istMeine,
  istPlatzhalter,
  rundenRang,
  sichtbareZeilen,
} from "./draw-odds";
import { itnSiegchance } from "./win-chance";

const ROUNDS = ["1 .R", "2 .R", "⅛ F", "¼ F", "½ F", "Finale"];

/**
 * A pair is written "a|b" and becomes two ids. A side left out is null and so an open slot, and
 * ids double as names so that "N.N." is recognised as a placeholder.
 */
const row = (
  round_info: string,
  match_nr: number,
  a?: string,
  b?: string,
  winner_side: 1 | 2 | null = null,
) => ({
  round_info,
  match_nr,
  side1_ids: a ? a.split("|") : null,
  side1_names: a ? a.split("|") : null,
  side2_ids: b ? b.split("|") : null,
  side2_names: b ? b.split("|") : null,
  winner_side,
  field: "Hauptfeld",
  superseded_at: null,
});

const entrant = (id: string, itn: number | null): DrawOddsEntrant => ({
  id,
  name: id,
  itn,
  form: null,
  dform: null,
  birthyear: null,
});

/** The same numbers on every run. */
function seeded(seed = 1): () => number {
  let state = seed;
  return () => {
    // The modulus is prime, so a state starting at 1 never becomes 0, and the product stays small
    // enough to be exact in a double.
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

const titleOf = (odds: DrawOddsRow[], id: string) => odds.find((entry) => entry.id === id)?.titel;

describe("a full draw of 64", () => {
  // Only the first round names players. The 16, 8, 4, 2 and 1 matches after it are open and take
  // the winners from below.
  const draw = ROUNDS.flatMap((round, r) =>
    Array.from({ length: 32 / 2 ** r }, (_, i) =>
      r === 0 ? row(round, i + 1, `p${2 * i}`, `p${2 * i + 1}`) : row(round, i + 1),
    ),
  );
  // 7 and 64 share no factor, so all 64 ratings differ, from 4 to 7.15, and neighbours in the draw
  // are not neighbours in strength.
  const players = Array.from({ length: 64 }, (_, i) => entrant(`p${i}`, 4 + ((i * 7) % 64) * 0.05));

  test("gives out one title, two finals' worth of semifinals, and is quick", async () => {
    // What it costs the processor: on a busy machine it may wait longer.
    const start = process.cpuUsage();
    const odds = await chancenJeTeilnehmer(draw, players, 10_000, seeded());
    expect(process.cpuUsage(start).user / 1000).toBeLessThan(1000);
    const total = (share: "vf" | "hf" | "titel") => odds.reduce((sum, entry) => sum + entry[share], 0);
    // Each run has one champion, four semifinalists and eight quarterfinalists, so the shares add
    // up to 1, 4 and 8 whatever the dice say.
    expect(total("titel")).toBeCloseTo(1, 9);
    expect(total("hf")).toBeCloseTo(4, 9);
    expect(total("vf")).toBeCloseTo(8, 9);
    expect(odds[0]!.titel).toBeGreaterThan(odds[63]!.titel);
  });

  test("lets the screen go on meanwhile, and stops when nobody waits any more", async () => {
    const leaving = new AbortController();
    // The timer can fire only once the simulation gives way between two chunks. The signal is
    // checked before the next chunk, and the result is empty, not a partial count.
    setTimeout(() => leaving.abort(), 0);
    expect(await chancenJeTeilnehmer(draw, players, 1_000_000, seeded(), leaving.signal)).toEqual([]);
  });
});

test("the odds meet the win chance", async () => {
  const final = [row("Finale", 1, "a", "b")];
  const odds = await chancenJeTeilnehmer(final, [entrant("a", 5), entrant("b", 5.4)], 20_000, seeded());
  // With 20,000 runs the standard error is at most about 0.0035, so the tolerance is nearly three
  // of them.
  expect(Math.abs(titleOf(odds, "a")! - itnSiegchance(5, 5.4))).toBeLessThan(0.01);
});

describe("a small draw", () => {
  const players = ["a", "b", "c", "d"].map((id) => entrant(id, 5));
  const semis = (winner: 1 | 2 | null = null) => [
    row("½ F", 1, "a", "b", winner),
    row("½ F", 2, "c", "d", winner),
  ];

  test("decided matches keep their winner, open ones follow the dice", async () => {
    // The published winners b and d go on to a final that is added. A die of 0 lies below the
    // chance of the first side, so b wins each run; the others tie and keep their order.
    const lowest = await chancenJeTeilnehmer(semis(2), players, 3, () => 0);
    expect(lowest.map(({ id, titel }) => [id, titel])).toEqual([
      ["b", 1],
      ["a", 0],
      ["c", 0],
      ["d", 0],
    ]);
    // A die just under 1 is not below the chance, so the second side wins each open match: b and
    // d, then d.
    const highest = await chancenJeTeilnehmer(semis(), players, 3, () => 1 - Number.EPSILON);
    expect(titleOf(highest, "d")).toBe(1);
  });

  test("shows only the title where everybody starts in the semifinal", async () => {
    expect(aussagekraeftigeSpalten(await chancenJeTeilnehmer(semis(), players, 3))).toEqual(["titel"]);
  });

  test("a place not taken yet is a bye", async () => {
    // Throwing proves that a bye is settled without drawing a number.
    const dice = () => {
      throw new Error("nobody to play against");
    };
    const odds = await chancenJeTeilnehmer([row("Finale", 1, "a", "N.N.")], players, 2, dice);
    expect(titleOf(odds, "a")).toBe(1);
  });

  test("published players of a later round count, whoever won below", async () => {
    // Below, a and c won, but the final names b and d. Published sides take precedence over
    // winners passed up.
    const odds = await chancenJeTeilnehmer([...semis(1), row("Finale", 1, "b", "d", 1)], players, 2);
    expect(titleOf(odds, "b")).toBe(1);
  });

  test("has no odds where nobody plays a final", async () => {
    expect(await chancenJeTeilnehmer([...semis(), row("G1", 1, "a", "b")], players, 3)).toEqual([]);
    const qualifying = [row("1 .R", 1, "a", "b", 1), row("1 .R", 2, "c", "d", 2)];
    const field = "Qualifikation";
    const odds = (rows: typeof qualifying) => chancenJeTeilnehmer(rows, players, 3);
    expect(await odds(qualifying.map((match) => ({ ...match, field })))).toEqual([]);
    // The same rows outside a qualifying field do have odds, because the missing rounds up to the
    // final are added.
    expect(await odds(qualifying)).toHaveLength(4);
  });

  test("has no odds where two draws of the same name are mixed", async () => {
    // Match 1 has two listings without a common player, which marks two draws. Below, the second
    // listing shares a and b, and a placeholder gives nothing to compare.
    const both = [...semis(), row("½ F", 1, "e", "N.N."), row("½ F", 2, "f", "g")];
    expect(await chancenJeTeilnehmer(both, players, 3)).toEqual([]);
    const listedTwice = [...semis(), row("½ F", 1, "b", "a", 1), row("½ F", 2, "N.N.")];
    expect(await chancenJeTeilnehmer(listedTwice, players, 3)).toHaveLength(4);
  });

  test("partners share their fate", async () => {
    const odds = await chancenJeTeilnehmer([row("Finale", 1, "a|b", "c|d")], players, 500, seeded());
    expect(titleOf(odds, "a")).toBe(titleOf(odds, "b"));
    // One title per run counts for both partners, so the shares add up to 2.
    expect(odds.reduce((sum, { titel }) => sum + titel, 0)).toBeCloseTo(2, 9);
  });

  test("a player listed without the partner later on is still the same", async () => {
    const draw = [row("½ F", 1, "a|b", "c|d", 1), row("Finale", 1, "a", "e", 1)];
    expect(titleOf(await chancenJeTeilnehmer(draw, players, 2), "a")).toBe(1);
  });

  test("a match of a replaced draw yields to the one in its place", async () => {
    // The replaced match comes last in the input, so plain input order would let it win. Sorting
    // replaced rows first lets the current one overwrite it.
    const replaced = { ...row("Finale", 1, "a", "c", 2), superseded_at: "2024-05-02T08:00:00Z" };
    const odds = await chancenJeTeilnehmer([row("Finale", 1, "a", "b", 1), replaced], players, 2);
    expect(titleOf(odds, "a")).toBe(1);
  });
});

test("rounds that are not published yet are added up to the final", () => {
  // Match number 4 demands four quarterfinal slots, though only two are published; halving gives
  // two semifinals and the final.
  const tree = baueBaum([row("¼ F", 2, "a", "b"), row("¼ F", 4, "c", "d")]);
  expect(tree.map(({ rang, nr }) => `${rang}.${nr}`)).toEqual([
    "5.1",
    "5.2",
    "5.3",
    "5.4",
    "6.1",
    "6.2",
    "7.1",
  ]);
});

test("round labels have their rank with and without quotes", () => {
  expect(['"1 .R"', "3 .R", "⅛ F", "¼ F", "½ F", "Finale"].map(rundenRang)).toEqual([1, 3, 4, 5, 6, 7]);
  expect(["klF", "G2", "4 .R", "", null].map(rundenRang)).toEqual([null, null, null, null, null]);
});

test("placeholders", () => {
  const names = [["N.N."], ["NN"], ["N. N."], ["wird nachgenannt"], ["Unbekannt"]];
  expect(names.every(istPlatzhalter)).toBe(true);
  expect([["Nina Neu"], [], null].some(istPlatzhalter)).toBe(false);
});

test("the own row is always visible", () => {
  // Number 116 has no chance of a quarterfinal and would be filtered out, but the own row is kept
  // and appended to the twelve shown, which makes 13.
  const odds = Array.from({ length: 20 }, (_, i) => ({ id: `${100 + i}`, vf: i === 16 ? 0 : 0.5 }));
  const { zeilen, angehaengt } = sichtbareZeilen(odds, "116");
  expect(zeilen).toHaveLength(13);
  expect(angehaengt).toBe(odds[16]);
  expect(sichtbareZeilen(odds, "101").angehaengt).toBeNull();
  expect(istMeine("111|222", "222")).toBe(true);
  expect(istMeine("111|222", "22")).toBe(false);
});
