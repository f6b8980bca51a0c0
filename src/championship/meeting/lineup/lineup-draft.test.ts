import { expect, test } from "vitest";
import { chosenStatuses, rebase, type StoredLineup, tapPlayer } from "./lineup-draft";

const stored = (...players: string[]): StoredLineup => ({
  meetingId: "m",
  teamId: "t",
  places: players.map((player_id) => ({ player_id, rolle: "einzel", position: null, doppel_brett: null })),
});
const shown = (...args: Parameters<typeof chosenStatuses>) =>
  [...chosenStatuses(...args)].map(([player, status]) => `${player} ${status}`).join();

test("taps change the stored lineup until somebody stores another one", () => {
  const before = stored("A", "B");
  const draft = tapPlayer(before, tapPlayer(before, null, "C"), "A");
  expect(shown(before, draft)).toBe("A ersatz,B dabei,C dabei");
  expect(shown(stored("B", "A"), draft)).toBe("A ersatz,B dabei,C dabei");
  expect(shown(stored("B"), draft)).toBe("B dabei");
  expect(shown({ ...before, meetingId: "another" }, draft)).toBe("A dabei,B dabei");
  // What was tapped while it was being saved goes on.
  const saved = stored("A", "B", "C");
  expect(shown(saved, rebase(saved, draft))).toBe("A ersatz,B dabei,C dabei");
});
