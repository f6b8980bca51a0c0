/*
 * Checks the lineup draft on plain data: first how a captain's unsaved taps combine with the
 * stored lineup, then where the chosen players end up once boards have sets. The second test runs
 * a table in shorthand, where a letter is a player and the character after it a place or a mark.
 * Helpers turn the shorthand into players and places and the resulting rows back into text, while
 * a callback answers whether somebody has played.
 */
import { expect, test } from "vitest";
import {
  chosenStatuses,
  isStored,
  rowsOnMatchDay,
  type StoredLineup,
  settleRows,
  tapPlayer,
} from "./lineup-draft";
import type { LineupPlayer, LineupRow } from "./lineup-rules";
import type { LineupPlace } from "./lineups";

const stored = (...players: string[]): StoredLineup => ({
  meetingId: "m",
  teamId: "t",
  places: players.map((player_id) => ({ player_id, rolle: "einzel", position: null, doppel_brett: null })),
});
const shown = (...args: Parameters<typeof chosenStatuses>) =>
  [...chosenStatuses(...args)].map(([player, status]) => `${player} ${status}`).join();

test("taps lie over the stored lineup, whoever has stored it", () => {
  const before = stored("A", "B");
  // The inner tap takes C from out to in, the outer one takes A from in to reserve. The draft
  // holds just these two changes, so B follows whatever is stored.
  const draft = tapPlayer(before, tapPlayer(before, null, "C"), "A");
  expect(shown(before, draft)).toBe("A ersatz,B dabei,C dabei");
  expect(shown(stored("A", "D"), draft)).toBe("A ersatz,D dabei,C dabei");
  expect(shown({ ...before, meetingId: "another" }, draft)).toBe("A dabei,B dabei");
  // Out again, and tapped on from there.
  const out = tapPlayer(before, draft, "A");
  expect(shown(before, out)).toBe("B dabei,C dabei");
  // This tap returns A to the stored status, which removes the change from the draft, while the
  // one for C remains.
  expect(shown(before, tapPlayer(before, out, "A"))).toBe("A dabei,B dabei,C dabei");
});

test("once singles have sets nobody moves, and whoever comes in late may have played", async () => {
  const format = { einzel: 4, doppel: 2 };
  const players = (chosen: string) =>
    chosen.split(" ").map((one): LineupPlayer => {
      // Destructuring a string yields single characters: "Be" is B as a reserve, "Bd" is B who
      // answered for doubles only. The character code serves as the rank, so A (65) comes before B
      // (66).
      const [playerId = "", mark] = one;
      const status = mark === "e" ? "ersatz" : "dabei";
      const antwort = mark === "d" ? "doppel" : "kann";
      return { playerId, name: playerId, rang: playerId.charCodeAt(0), itn: 5, status, antwort, rolle: null };
    });
  const placesIn = (lineup: string) =>
    lineup.split(" ").map(([player_id = "", mark]): LineupPlace => {
      // "A1" gives 1, while "Ae" and "E" give NaN and therefore null; the mark then tells the
      // reserve from the doubles player.
      const position = Number(mark) || null;
      const rolle = mark === "e" ? "ersatz" : position ? "einzel" : "doppel";
      return { player_id, rolle, position, doppel_brett: null };
    });
  const shown = (rows: readonly LineupRow[]) =>
    rows
      .map(({ playerId, rolle, position }) => `${playerId}${position ?? (rolle === "ersatz" ? "e" : "")}`)
      .join(" ");
  // A board from 5 is a doubles. Last: whom the captain was asked for, and what they answered.
  const cases: [stored: string, begun: number[], chosen: string, places: string, asked?: string][] = [
    ["A1 B2 C3 D4", [], "A C D", "A1 C2 D3"],
    ["A1 B2 C3 D4", [5], "A C D", "A1 C2 D3"],
    ["A1 B2 C3 D4", [4], "A C D Be", "A1 C3 D4 Be"],
    ["A1 B2 C3 D4 E", [1], "A Bd D E", "A1 B2 D4 E"],
    // Some enter the lineup later. But if all who have played were taken out, the others stay.
    ["Ae", [1, 2, 3, 4], "A B C D", "A1 B2 C3 D4"],
    ["B2 C3 D4", [1], "B C D", "B2 C3 D4"],
    ["C D", [1, 2], "C D E", "C D E", "E no"],
    // In for a single that is still to come, also before somebody who is there for the doubles.
    ["A1 C2 D3 E4", [1], "A B D E", "A1 B2 D3 E4"],
    ["A1 B2 C3 D4 E", [1], "A B C E F", "A1 B2 C3 E F4"],
    ["A1 B2 C3 D4", [1, 2, 3, 4], "A C D Ed", "A1 C3 D4 E"],
    ["A1 B2 C3 D4", [1, 2, 3, 4], "A C D E", "A1 C3 D4 E", "E no"],
    ["A1 B2 C3 D4", [1, 2, 3, 4], "A C D E", "A1 C2 D3 E4", "E yes"],
    // Two are back, or only one of them.
    ["A1 D4", [1, 2, 3, 4], "A B C D", "A1 B2 C3 D4", "B yes, C yes"],
    ["A1 D4", [1, 2, 3, 4], "A B D", "A1 B2 D4", "B yes"],
    ["A1 C3 D4", [1, 2, 3, 4], "A B C D E", "A1 B C3 D4 E", "B no, E no"],
  ];
  for (const [stored, begun, chosen, places, asked = ""] of cases) {
    const lineup = { players: players(chosen), format, places: placesIn(stored), begun };
    const questions: string[] = [];
    // With "E yes", D is stored on 4 and the usual order wants E there. E has played, so that
    // order holds for everybody: A1 C2 D3 E4.
    const rows = await settleRows(lineup, async (player) => {
      const isPlayed = asked.includes(`${player} yes`);
      // A "no" is recorded too, so a question that the case does not list makes it fail.
      questions.push(`${player} ${isPlayed ? "yes" : "no"}`);
      return isPlayed;
    });
    // The chosen players stand on both sides to identify the case when it fails.
    expect([chosen, shown(rows), questions.join(", ")]).toEqual([chosen, places, asked]);
    // Once it is stored it stays.
    const next = { ...lineup, places: placesIn(places) };
    expect(isStored(rowsOnMatchDay(next).rows, next.places)).toBe(true);
  }
});
