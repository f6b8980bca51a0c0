/*
 * Pins the figures of the form explanation, as worked out by the rating model.
 */
import { expect, it } from "vitest";
import { exampleValues } from "./example";

// 6:4 6:4 is 12 of 20 games, so `ps` is 60 and `q` is 60 - 29 = 31.
it("works the explanation's example out", () => {
  expect(exampleValues()).toEqual({
    rechnung: {
      a: "6,400",
      b: "5,200",
      c: "6,900",
      p: 29,
      ps: 60,
      q: 31,
      r: 59,
      pn: 33,
      u: 26,
      sieg: "6:4\u20026:4",
      niederlage: "3:6\u20023:6",
    },
    je: "0,022",
    st: "0,29",
    span: "0,22",
    top: "0,44",
    wirkung: { wAufwind: "0,22", pAufwind: 59, wTop: "0,44", pTop: 67 },
    ohneObergrenze: { wUeber: "0,66", pUeber: 74 },
    gegenTopform: 33,
    abstand: "1,20",
  });
});
