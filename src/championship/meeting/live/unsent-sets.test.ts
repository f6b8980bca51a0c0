/*
 * Runs the entry of sets against a test backend whose connection can be cut, and compares what its
 * database holds in the end. A test types with `enterSets`, lets some of it fail, sends the rest
 * with `sendUnsentSets` and looks at the rows, the unsent list and what listeners were told. Rows
 * and faults are reset before each test, but the list of unsent sets is not. Each test therefore
 * has to end with everything sent, or the next one would send it too.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { SetScore } from "../../league/rows";

let world: Awaited<ReturnType<typeof startSignedIn>>;
/** What would happen by itself after a while. */
let tryAgain: () => void;

// The real `setTimeout` is taken before the spy replaces it; otherwise `hold` would call itself.
// Only a pause of 15 seconds is held back, and `tryAgain` keeps the latest such work. If the pause
// of the tested code changes, this number must follow, or `tryAgain` stays unset.
beforeAll(async () => {
  const start = setTimeout;
  const hold = (work: () => void, pause?: number, ...more: []) => {
    if (pause !== 15_000) return start(work, pause, ...more);
    tryAgain = work;
    return 1;
  };
  vi.spyOn(globalThis, "setTimeout").mockImplementation(hold as typeof setTimeout);
  world = await startSignedIn();
  // These rows depend on each other: the account is linked to NU1, who plays for team 1, which is
  // at home in meeting m. Breaking the link between player and team makes the backend refuse the
  // sets, as a later test does.
  await world.insert("oetv_links", { user_id: world.account, nu_intern_nr: "NU1" });
  await world.insert("mm_teams", { team_id: "1", fed: "TTV", club_nr: "7", name: "Damen 1" });
  await world.insert("mm_team_players", { team_id: "1", player_id: "NU1" });
  await world.insert("mm_meetings", { meeting_id: "m", team_home_id: "1", team_guest_id: "2" });
});
afterAll(async () => {
  vi.restoreAllMocks();
  vi.unstubAllEnvs();
  await world.server.close();
});
beforeEach(async () => {
  world.server.faults.clear();
  await world.server.db.exec("delete from mm_live_matches");
});

const sets = (...scores: [number, number][]): SetScore[] => scores.map(([home, guest]) => ({ home, guest }));

async function storedSets() {
  const { rows } = await world.server.db.query<{ match_no: number; sets: SetScore[]; winner_side: number }>(
    "select match_no, sets, winner_side from mm_live_matches order by match_no",
  );
  return rows.map(({ match_no, sets, winner_side }) => [
    match_no,
    sets.map(({ home, guest }) => `${home}:${guest}`).join(" "),
    winner_side,
  ]);
}

/**
 * Imported on demand, so that it loads after the backend has started. Tests share one instance
 * until `vi.resetModules` makes the next call load a new one.
 */
const live = () => import("./unsent-sets");

test("of sets typed in a row the last ones stay, and taking them back leaves nothing", async () => {
  const { enterSets, unsentSets } = await live();
  // None waits for the one before, and board 2 comes in between. Board 1 must still end with its
  // last version, where 6:4 and 6:3 make side 1 the winner.
  await Promise.all([
    enterSets("m", 1, sets([6, 4])),
    enterSets("m", 1, sets([6, 4], [3, 6])),
    enterSets("m", 2, sets([1, 6], [2, 6])),
    enterSets("m", 1, sets([6, 4], [6, 3])),
  ]);
  expect(await storedSets()).toEqual([
    [1, "6:4 6:3", 1],
    [2, "1:6 2:6", 2],
  ]);
  // An empty list deletes the row instead of storing a board without sets.
  await enterSets("m", 2, []);
  expect(await storedSets()).toEqual([[1, "6:4 6:3", 1]]);
  expect(unsentSets.current()).toEqual([]);
});

test("what was sent after its screen was left shows there also without a connection", async () => {
  const { enterSets, sendUnsentSets } = await live();
  const { loadMeetingBoards } = await import("./load-live");
  const shown = async () => (await loadMeetingBoards("m")).live.map(({ match_no, sets }) => [match_no, sets]);
  await enterSets("m", 1, sets([6, 4]));
  // This read is needed: `keepSets` adds to boards that the device already remembers, and does
  // nothing if there are none.
  expect(await shown()).toHaveLength(1);
  world.server.faults.set("mm_live_matches", { cut: "before" });
  await expect(enterSets("m", 2, sets([6, 3]))).rejects.toBeTruthy();
  world.server.faults.clear();
  expect(await sendUnsentSets()).toEqual({ ok: 1, failed: 0 });
  // Board 2 was not read again since it was sent, so it can only show here if sending put it into
  // the device's memory.
  world.server.faults.set("mm_live_matches", { cut: "before" });
  expect(await shown()).toEqual([
    [1, sets([6, 4])],
    [2, sets([6, 3])],
  ]);
});

test("sets typed without a connection outlive the app, and are written when it is back", async () => {
  const phone = await live();
  world.server.faults.set("mm_live_matches", { cut: "before" });
  await expect(phone.enterSets("m", 3, sets([6, 4]))).rejects.toBeTruthy();
  await expect(phone.enterSets("m", 3, sets([6, 4], [7, 5]))).rejects.toBeTruthy();
  // The second version replaces the first, so one entry with two sets is left and not two entries.
  expect(phone.unsentSets.current()).toMatchObject([{ matchNo: 3, isLate: true, sets: { length: 2 } }]);
  expect(await phone.sendUnsentSets()).toEqual({ ok: 0, failed: 1 });
  // Nothing is stored for the meeting, yet board 3 counts as begun because of its unsent sets.
  expect(await phone.begunBoards("m", Promise.resolve([]))).toEqual([3]);

  // The app is closed and opened again; what the device keeps stays.
  const { keyValue } = await import("@/platform/key-value");
  // Resetting the modules also empties the key-value store of the test, so its content is copied
  // out before and put back before `unsent-sets` is loaded again.
  const kept = await Promise.all((await keyValue.keys()).map(async (key) => [key, await keyValue.get(key)]));
  vi.resetModules();
  const device = (await import("@/platform/key-value")).keyValue;
  for (const [key, value] of kept) await device.set(key ?? "", value ?? "");
  world.server.faults.clear();

  const reopened = await live();
  const told: number[] = [];
  // Has to listen before the sending starts, or it would miss board 3.
  reopened.onSetsStored(({ matchNo }) => told.push(matchNo));
  expect(await reopened.sendUnsentSets()).toEqual({ ok: 1, failed: 0 });
  expect(await storedSets()).toEqual([[3, "6:4 7:5", 1]]);
  expect(told).toEqual([3]);
  expect(await reopened.sendUnsentSets()).toEqual({ ok: 0, failed: 0 });
});

test("what got lost on the way follows with the next board, or by itself after a while", async () => {
  const { enterSets } = await live();
  const lose = async (board: number) => {
    world.server.faults.set("mm_live_matches", { cut: "before" });
    await expect(enterSets("m", board, sets([6, 4]))).rejects.toBeTruthy();
    world.server.faults.clear();
  };
  await lose(6);
  // Only board 7 is entered here, but its success takes the lost board 6 along. That may end after
  // `enterSets` has resolved, hence the polling.
  await enterSets("m", 7, sets([6, 1]));
  await expect.poll(storedSets).toHaveLength(2);
  await lose(8);
  // Runs the held work at once instead of waiting 15 seconds.
  tryAgain();
  await expect.poll(storedSets).toHaveLength(3);
});

test("what a stranger types is refused, which is no lost connection", async () => {
  const { enterSets, sendUnsentSets, unsentSets } = await live();
  await world.server.db.exec("update mm_team_players set player_id = 'NU2'");
  // 42501 is PostgreSQL's code for missing privileges: an answer from the backend, not a cut
  // connection.
  await expect(enterSets("m", 9, sets([6, 4]))).rejects.toMatchObject({ code: "42501" });
  expect(unsentSets.current()).toMatchObject([{ isLate: true, isRefused: true }]);
  // A refusal counts neither as sent nor as failed. The sets stay in the list, so the same call
  // stores them once the player is on the team.
  expect(await sendUnsentSets()).toEqual({ ok: 0, failed: 0 });
  // Entered on the list after all.
  await world.server.db.exec("update mm_team_players set player_id = 'NU1'");
  expect(await sendUnsentSets()).toEqual({ ok: 1, failed: 0 });
  expect(await storedSets()).toEqual([[9, "6:4", null]]);
});

test("what another captain has entered later is not written over, unless more was played by then here", async () => {
  const { enterSets, sendUnsentSets, unsentSets, onSetsStored } = await live();
  const played = sets([6, 4], [3, 6], [10, 8]);
  // In the first case theirs has more sets and stays. Three sets typed here beat their single one,
  // even if its score differs. In the fourth case theirs is shorter, but 6:3 6:3 already has a
  // winner and stays. With three sets on both sides theirs stays too.
  const cases: [typed: SetScore[], theirs: SetScore[], stored: string][] = [
    [sets([6, 0]), sets([6, 0], [2, 6]), "6:0 2:6"],
    // They have misheard the first set, entered it too soon, or have another match.
    [played, sets([6, 3]), "6:4 3:6 10:8"],
    [played, sets([2, 3]), "6:4 3:6 10:8"],
    [played, sets([6, 3], [6, 3]), "6:3 6:3"],
    [played, sets([6, 4], [3, 6], [10, 7]), "6:4 3:6 10:7"],
  ];
  world.server.faults.set("mm_live_matches", { cut: "before" });
  const lost = await Promise.allSettled(cases.map(([typed], board) => enterSets("m", board + 1, typed)));
  expect(lost.filter(({ status }) => status === "fulfilled")).toEqual([]);
  world.server.faults.clear();
  const theirs = cases.map(([, theirs], board) => ({ meeting_id: "m", match_no: board + 1, sets: theirs }));
  await world.insert("mm_live_matches", ...theirs);
  const told = new Map<number, number>();
  // Listeners get the sets that ended up stored, not those typed: board 1 was typed with one set
  // and reports two, board 4 with three and reports two.
  onSetsStored(({ matchNo, sets }) => told.set(matchNo, sets.length));
  expect(await sendUnsentSets()).toEqual({ ok: cases.length, failed: 0 });
  expect((await storedSets()).map(([, scores]) => scores)).toEqual(cases.map(([, , stored]) => stored));
  expect([...told].sort()).toEqual([
    [1, 2],
    [2, 3],
    [3, 3],
    [4, 2],
    [5, 3],
  ]);
  expect(unsentSets.current()).toEqual([]);
});

test("what was typed on a phone whose clock is slow counts, also after an earlier version that got no answer", async () => {
  const { enterSets, sendUnsentSets } = await live();
  await enterSets("m", 6, sets([6, 4]));
  // Ten minutes back, so both versions below look older than the row stored just before.
  const clock = vi.spyOn(Date, "now").mockReturnValue(Date.now() - 600_000);
  // The write arrives and only its answer is lost. The row then holds 1:0 from this same phone,
  // which must not pass for another captain's entry and block the 6:0.
  world.server.faults.set("mm_live_matches", { cut: "after", on: "write" });
  await expect(enterSets("m", 6, sets([6, 4], [1, 0]), sets([6, 4]))).rejects.toBeTruthy();
  world.server.faults.set("mm_live_matches", { cut: "before" });
  await expect(enterSets("m", 6, sets([6, 4], [6, 0]), sets([6, 4]))).rejects.toBeTruthy();
  clock.mockRestore();
  world.server.faults.clear();
  expect(await sendUnsentSets()).toEqual({ ok: 1, failed: 0 });
  expect(await storedSets()).toEqual([[6, "6:4 6:0", 1]]);
});

test("of a board that two people enter, each set is the one that was typed last", async () => {
  const { enterSets } = await live();
  // Writes past the tested module, as another phone would. Replacing the row also gives each case
  // a fresh start, since all of them use board 5.
  const theirs = (scores: SetScore[]) =>
    world.server.db.query(
      "insert into mm_live_matches values ('m', 5, $1) on conflict (meeting_id, match_no) do update set sets = excluded.sets",
      [JSON.stringify(scores)],
    );
  // Traced through `sameAt` and `mergeSets`, the last case has place 0 untouched, as 6:4 was
  // known, so the stored 6:2 stays and the typed 0:6 follows. In the third case the second version
  // equals what was known, yet it must still win over the 6:3 sent before it.
  const cases: [known: SetScore[], theirs: SetScore[], typed: SetScore[][], stored: string][] = [
    // Their second set is not on this screen yet.
    [[], sets([6, 4], [7, 5]), [sets([6, 4])], "6:4 7:5"],
    [sets([6, 4]), sets([6, 4], [7, 5]), [sets([6, 3])], "6:3 7:5"],
    // Put right while the first version was on its way.
    [sets([6, 4]), sets([6, 4], [7, 5]), [sets([6, 3]), sets([6, 4])], "6:4 7:5"],
    // A set is taken back, another is added to one that they have corrected.
    [sets([6, 4], [7, 5]), sets([6, 4], [7, 5]), [sets([6, 4])], "6:4"],
    [sets([6, 4]), sets([6, 2]), [sets([6, 4], [0, 6])], "6:2 0:6"],
  ];
  for (const [known, stored, typed, expected] of cases) {
    await theirs(stored);
    await Promise.all(typed.map((scores) => enterSets("m", 5, scores, known)));
    expect((await storedSets())[0]?.[1]).toBe(expected);
  }
});
