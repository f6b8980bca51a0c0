import { expect, test } from "vitest";
import { chosenStatuses, type StoredLineup, tapPlayer } from "./lineup-draft";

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
