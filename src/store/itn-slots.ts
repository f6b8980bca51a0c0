import type { MatchItn, Side } from "./types";

/** Where a match row keeps each player's ITN, in the order in which the players are asked about. */
export const ITN_SLOTS = [
  { side: "A", index: 0, itn: "itn_a", secure: "itn_secure_a" },
  { side: "B", index: 0, itn: "itn_b", secure: "itn_secure_b" },
  { side: "A", index: 1, itn: "itn_a2", secure: "itn_secure_a2" },
  { side: "B", index: 1, itn: "itn_b2", secure: "itn_secure_b2" },
] as const satisfies { side: Side; index: number; itn: keyof MatchItn; secure: keyof MatchItn }[];
