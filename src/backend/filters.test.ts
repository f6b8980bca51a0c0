import { expect, test } from "vitest";
import { arrayOf, containsPattern, inList, quoteValue } from "./filters";

test("a value keeps its meaning whatever characters it holds", () => {
  expect(quoteValue('a,b)("\\')).toBe('"a,b)(\\"\\\\"');
  expect(inList(["½ F|1", 'x"'])).toBe('("½ F|1","x\\"")');
  expect(arrayOf(["{a}", "b,c"])).toBe('{"{a}","b,c"}');
  expect(containsPattern("50%_\\")).toBe("%50\\%\\_\\\\%");
});
