/*
 * Checks which board `boardInLineup` finds for a player, from the estimated lineup or from the
 * captain's stored places. Each case turns the resulting board into one short text, such as "E2
 * mit - gegen Y: even", and compares it with the expected one. E stands for a single, D for a
 * double, and "-" for a missing partner or opponent.
 */
import { expect, test } from "vitest";
import type { MeetingChance } from "../league/strength/meeting-chance";
import type { SquadPlayer } from "../league/strength/squad-analysis";
import type { LineupPlace } from "./lineup/lineups";
import type { LineupCandidate } from "./lineup-context";
import { boardInLineup } from "./my-board";

/** The opponents are as good as each other; nobody has rated N. */
const RATINGS: Record<string, number> = { A: 3, B: 5, C: 5, E: 7, F: 7, G: 3 };
/**
 * Ids outside `RATINGS`, such as the opponents V to Y, get 5. Only N has no rating.
 */
const player = (playerId: string) =>
  ({ playerId, name: playerId, itn: playerId === "N" ? null : (RATINGS[playerId] ?? 5) }) as SquadPlayer;
/**
 * Each letter of `singles` is a player and its index the board, so in "XY-" the third single is
 * empty. Each further argument is one doubles pair.
 */
const lineup = (singles: string, ...pairs: string[]) => ({
  einzel: [...singles].map((id) => (id === "-" ? null : player(id))),
  doppel: pairs.map((pair) => [...pair].map(player) as [SquadPlayer, SquadPlayer]),
  geschaetzt: false,
});

/** Three singles and two doubles; E and F play doubles only. */
const chance = {
  aufstellungEigene: lineup("ABC", "AB", "EF"),
  aufstellungFremde: lineup("XY-", "XY", "VW"),
} as MeetingChance;

const place = (player_id: string, more: Partial<LineupPlace>): LineupPlace => ({
  player_id,
  rolle: "einzel",
  position: null,
  doppel_brett: null,
  ...more,
});
const single = (id: string, position: number, doppel_brett: number | null = null) =>
  place(id, { position, doppel_brett });
const double = (id: string, doppel_brett: number) => place(id, { rolle: "doppel", doppel_brett });

// A lower rating is the stronger one: E and F with 7 each are outsiders against V and W with 5,
// while E with G, 7 and 3, comes out even. As soon as `places` has an entry the estimate no longer
// counts, which is why A gets null in the last case despite being first in `chance`.
test.each<[string, string, LineupPlace[], string | null]>([
  ["as expected", "B", [], "E2 mit - gegen Y: even"],
  ["doubles only", "E", [], "D2 mit F gegen VW: outsider"],
  ["an opponent is missing", "C", [], "E3 mit - gegen -: null"],
  ["not expected to play", "Z", [], null],
  ["the captain wants another single", "E", [single("E", 1)], "E1 mit - gegen X: outsider"],
  ["the captain wants another partner", "E", [double("E", 2), double("G", 2)], "D2 mit G gegen VW: even"],
  ["nobody has rated the partner", "E", [double("E", 2), double("N", 2)], "D2 mit N gegen VW: null"],
  ["the partner is still open", "E", [double("E", 2)], "D2 mit - gegen VW: null"],
  ["the single comes before the doubles", "C", [single("C", 1, 1), double("F", 1)], "E1 mit - gegen X: even"],
  ["a place that nobody knows anything of", "E", [single("E", 7)], "E7 mit - gegen -: null"],
  ["a reserve", "B", [single("C", 1), place("B", { rolle: "ersatz" })], null],
  ["expected to play, but not in the lineup", "A", [single("C", 1)], null],
])("%s", (_case, meineNu, places, expected) => {
  const basis = [..."ABCEFGN"].map(player) as unknown as LineupCandidate[];
  const board = boardInLineup({ meineNu, places, basis }, chance);
  const p = board?.chance ?? null;
  // Only the side of 0.5 is compared, so the cases do not depend on the exact formula. Equal
  // ratings must still give exactly 0.5.
  const outlook = p === null ? null : p === 0.5 ? "even" : p < 0.5 ? "outsider" : "favourite";
  const text =
    board &&
    `${board.doppel ? "D" : "E"}${board.position} mit ${board.partner?.name ?? "-"} gegen ${
      board.gegner.map(({ name }) => name).join("") || "-"
    }: ${outlook}`;
  expect(text).toBe(expected);
  // A single stored place is enough for `gesetzt`, whoever it belongs to.
  if (board) expect(board.gesetzt).toBe(places.length > 0);
});
