import type { MyMatch } from "./my-match";

/** A match for tests: official singles that were won, unless told otherwise. */
export const aMyMatch = (fields: Partial<MyMatch> = {}): MyMatch => ({
  source: "oetv",
  playedOn: "2025-05-03",
  event: "Maiturnier",
  single: true,
  won: true,
  opponents: ["Berta"],
  partner: null,
  result: "6:4 6:4",
  walkover: false,
  matchKey: "m",
  ...fields,
});
