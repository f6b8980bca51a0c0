import { expect, test } from "vitest";
import { chosenStatuses, isStored, rowsAfterSingles, type StoredLineup, tapPlayer } from "./lineup-draft";
import { aufgebotZeilen, type LineupPlayer, type LineupRow } from "./lineup-rules";

const stored = (...players: string[]): StoredLineup => ({
  meetingId: "m",
  teamId: "t",
  places: players.map((player_id) => ({ player_id, rolle: "einzel", position: null, doppel_brett: null })),
});
const shown = (...args: Parameters<typeof chosenStatuses>) =>
  [...chosenStatuses(...args)].map(([player, status]) => `${player} ${status}`).join();

test("taps lie over the stored lineup, whoever has stored it", () => {
  const before = stored("A", "B");
  const draft = tapPlayer(before, tapPlayer(before, null, "C"), "A");
  expect(shown(before, draft)).toBe("A ersatz,B dabei,C dabei");
  expect(shown(stored("A", "D"), draft)).toBe("A ersatz,D dabei,C dabei");
  expect(shown({ ...before, meetingId: "another" }, draft)).toBe("A dabei,B dabei");
  // Out again, and tapped on from there.
  const out = tapPlayer(before, draft, "A");
  expect(shown(before, out)).toBe("B dabei,C dabei");
  expect(shown(before, tapPlayer(before, out, "A"))).toBe("A dabei,B dabei,C dabei");
});

test("after the singles nobody moves up for a player who is taken out, unless another one has played", () => {
  const format = { einzel: 3, doppel: 2 };
  const lineup = (chosen: string) =>
    chosen.split(" ").map((one): LineupPlayer => {
      const [playerId = "", mark] = one;
      const status = mark === "e" ? "ersatz" : "dabei";
      const antwort = mark === "d" ? "doppel" : "kann";
      return { playerId, name: playerId, rang: playerId.charCodeAt(0), itn: 5, status, antwort, rolle: null };
    });
  const cases: [before: string, after: string, places: string][] = [
    ["A B C", "A C", "A1 C3"],
    ["A B C Dd", "A C Dd Be", "A1 C3 D B"],
    ["A B C", "A C Dd", "A1 C3 D"],
    // The lineup was another one than has played.
    ["A B C D", "A C D", "A1 C2 D3"],
    ["A B C D", "A Bd C D", "A1 B C2 D3"],
    ["A B D", "A C D", "A1 C2 D3"],
    ["A B", "A C", "A1 C2"],
  ];
  const placesOf = (rows: readonly LineupRow[]) =>
    rows.map(({ playerId: player_id, ...place }) => ({ player_id, ...place, doppel_brett: null }));
  const shown = (rows: readonly LineupRow[]) =>
    rows.map(({ playerId, position }) => `${playerId}${position ?? ""}`).join(" ");
  for (const [before, after, places] of cases) {
    const stored = placesOf(aufgebotZeilen(lineup(before), format));
    const rowsOf = (chosen: string, there = stored) =>
      rowsAfterSingles(aufgebotZeilen(lineup(chosen), format), there, format.einzel);
    expect(isStored(rowsOf(before), stored)).toBe(true);
    const rows = rowsOf(after);
    expect(shown(rows)).toBe(places);
    expect(isStored(rowsOf(after, placesOf(rows)), placesOf(rows))).toBe(true);
  }
});
