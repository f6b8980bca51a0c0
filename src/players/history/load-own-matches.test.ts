/*
 * Checks how a person's matches are found by name, turned into figures and deleted, by writing to
 * the store and reading back through the public functions. The matches come from a builder and
 * their points from short scripts, so the expected figures can be worked out by hand. The cases
 * cover spelling, doubles with unknown servers, matches whose points are not on the device, and
 * deletion.
 */
import { expect, test } from "vitest";
import { shortLog } from "@/engine/test-log";
import { setNetworkOnline } from "@/platform/network.node";
import { appendEventRow } from "@/store/events";
import { aMatch, anEvent, aPlayer } from "@/store/match-builder";
import { listMatches, saveMatch } from "@/store/matches";
import { getPerson, upsertPerson } from "@/store/people";
import { schreibeRestoreBatch } from "@/store/restore-batch";
import type { MatchRow } from "@/store/types";
import { deleteWithMatches, matchesToDelete } from "./delete-person";
import { loadOwnMatches } from "./load-own-matches";
import { doublesFigures } from "./own-doubles";

/**
 * Without other fields the match is finished and won by side A. The match is saved before its
 * events, and with no script it has a result but no points.
 */
async function recorded(fields: Partial<MatchRow>, script = ""): Promise<void> {
  const match = aMatch({ status: "finished", winner_side: "A", ...fields });
  await saveMatch(match);
  if (!script) return;
  for (const event of shortLog(script)) {
    // The match id goes into the event id, so two matches recorded from the same script do not
    // share event ids.
    await appendEventRow(
      anEvent(match.id, event.seq, { event: { ...event, id: `${match.id}-${event.seq}` } }),
    );
  }
}

/** 6:0 and 7:6 for the first side: twelve games against six, and 7:0 in the tiebreak. */
const TWO_SETS = `aaaaaa aaaaabbbbb ab 1111111`;

test("a person is known by every spelling of the name, and seen from the own side", async () => {
  await recorded({ id: "played", players: [aPlayer("A", "Anna"), aPlayer("B", "Jürgen Groß")] }, TWO_SETS);
  await recorded({
    id: "typed",
    status: "retired",
    finished_at: "2025-06-01T08:00:00.000Z",
    players: [aPlayer("A", "JURGEN GROSS"), aPlayer("B", "Berta")],
  });
  await recorded({
    id: "aborted",
    status: "aborted",
    winner_side: null,
    players: [aPlayer("B", "Jürgen Groß")],
  });

  // The spelling differs from both stored ones. In TWO_SETS, 18 games of four points and seven
  // tiebreak points make 79; the second side won six games, so 24 of 79 points, a share of 30. The
  // retired match counts as a win without points, while the aborted one is missing from the
  // singles.
  const { singles, doubles, hasMet, isUser } = await loadOwnMatches("jürgen gross");
  expect(singles).toMatchObject([
    { opponent: "Anna", won: false, share: 30, totalPoints: 79, tbWon: 0, tbPlayed: 1, bpRate: 100 },
    { opponent: "Berta", won: true, share: 0, totalPoints: 0, tbPlayed: 0, serve1: null },
  ]);
  expect([doubles, hasMet, isUser]).toEqual([[], true, true]);
  expect(await loadOwnMatches("Berta")).toMatchObject({ hasMet: true, isUser: false });
});

test("of a pair only what is known to be the player's counts as theirs", async () => {
  const players = [aPlayer("A", "Cora"), aPlayer("A", "Dora"), aPlayer("B", "Emma"), aPlayer("B", "Fina")];
  const doubles = { discipline: "doubles", players } as const;
  // The servers are given as positions in the pair, so Cora begins for side A and Dora serves the
  // third game. Side A wins it, hence serveWon 100. Each side wins two of the four games, hence
  // teamShare 50.
  await recorded({ ...doubles, id: "pair", first_servers: { A: 0, B: 0 } }, "abab");
  // Same points, but nobody knows who served. The expected list has exactly one entry, so this
  // match must not appear among Dora's doubles.
  await recorded({ ...doubles, id: "servers unknown" }, "abab");

  const { doubles: rows } = await loadOwnMatches("Dora");
  expect(rows).toMatchObject([{ partner: "Cora", opponents: "Emma / Fina", won: true, teamShare: 50 }]);
  expect(doublesFigures(rows)).toEqual({
    played: 1,
    wins: 1,
    teamShare: 50,
    serveWon: 100,
    winners: 0,
    errors: 0,
    coverage: null,
  });
});

test("a match counts with its result while its points are still in the backend", async () => {
  // Offline, the missing points cannot be fetched while the test runs.
  setNetworkOnline(false);
  const players = [aPlayer("A", "Anna"), aPlayer("B", "Hilde")];
  const match = aMatch({ id: "restored", status: "finished", winner_side: "A", players });
  // Null events stand for points that are not there yet, unlike an empty list. The result still
  // counts, with totalPoints 0 and the mark isIncomplete.
  await schreibeRestoreBatch([{ match, events: null }]);
  expect(await loadOwnMatches("Hilde")).toMatchObject({
    singles: [{ opponent: "Anna", won: false, totalPoints: 0 }],
    isIncomplete: true,
  });
  // The mark belongs to the person asked for: Gerda does not play in the restored match.
  expect(await loadOwnMatches("Gerda")).toMatchObject({ isIncomplete: false });
});

test("a person is deleted with every match but those in progress", async () => {
  const against = (name: string) => [aPlayer("A", "Anna"), aPlayer("B", name)];
  await recorded({ id: "over", players: against("Gerda") });
  // The lower case name would match Gerda too, so only the status keeps this match from being
  // deleted.
  await recorded({ id: "running", status: "live", winner_side: null, players: against("gerda") });
  await recorded({ id: "nameless", players: against("") });
  await upsertPerson("Gerda", { itn: 5 });

  // A blank name must select nothing; otherwise it could take the match with the empty player name
  // along.
  expect(await matchesToDelete(" ")).toEqual([]);
  await deleteWithMatches("Gerda", await matchesToDelete("Gerda"));
  const left = (await listMatches()).map(({ id }) => id);
  // Only the ids named here are checked, so further matches in the store do not disturb the test.
  expect(left).toEqual(expect.arrayContaining(["running", "nameless"]));
  expect(left).not.toContain("over");
  expect(await getPerson("Gerda")).toBeNull();
});
