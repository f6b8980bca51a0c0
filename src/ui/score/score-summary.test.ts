/*
 * Checks how a score text is read into columns and how the winner follows from them. `lesbar`
 * turns each column into a short string, so that a failing case shows at a glance which count,
 * raised number or winner is off.
 */
import { describe, expect, it } from "vitest";
import { parseScoreSummary, siegerSeite, winnerFromCols } from "./score-summary";

/** Columns as "a:b", the raised numbers in brackets, then the winner. */
const lesbar = (text: string | null) =>
  parseScoreSummary(text).cols.map(
    ({ a, b, supA, supB, winner }) => `${a}(${supA ?? ""}):${b}(${supB ?? ""}) ${winner ?? "-"}`,
  );

describe("parseScoreSummary", () => {
  it.each([
    ["6:4 7:6(5) [10:8] ret.", ["6():4() A", "7():6(5) A", "10():8() A"], true],
    ["6:4 6:7(3) 3:2*", ["6():4() A", "6(3):7() B", "3():2() -"], false],
    ["7:6(7:5)", ["7(7):6(5) A"], false],
    ["06:10 6:6(4)", ["06():10() B", "6(4):6() -"], false],
    ["6:4ret.", ["6():4() A"], false],
    ["ret.", [], true],
    ["6:4 ret. 6:3", ["6():4() A", "6():3() A"], false],
    ["6-4 6-3 w.o.", [], false],
    ["", [], false],
    [null, [], false],
  ])("reads %j", (text, spalten, retired) => {
    expect(lesbar(text)).toEqual(spalten);
    // "ret." counts only at the end and after a space or alone; elsewhere the flag stays false.
    expect(parseScoreSummary(text).retired).toBe(retired);
  });
});

it("takes the side with more columns as winner, unless the caller knows better", () => {
  const cols = (text: string) => parseScoreSummary(text).cols;
  // One column each, and the starred set counts for nobody: 1 - 1 = 0, so no winner.
  expect(winnerFromCols(cols("6:4 6:7(3) 3:2*"))).toBeNull();
  expect(winnerFromCols(cols("4:6 6:4 [8:10]"))).toBe("B");
  // A false from the caller outweighs two columns won by A.
  expect(siegerSeite(false, cols("6:0 6:0"))).toBe("B");
  expect(siegerSeite(undefined, cols("6:0 6:0"))).toBe("A");
});
