/*
 * Checks the pure functions that change an entry draft: each takes a draft and returns the next,
 * so the tests chain them and compare the results. The last test covers `planForToday`, which
 * translates a stored plan into the ids of today's teams.
 */
import { expect, test } from "vitest";
import {
  draftFrom,
  type EntryDraft,
  planForToday,
  playersOf,
  teamsOf,
  withNewcomer,
  withNewTeam,
  withoutNewcomer,
  withTeamSwitched,
} from "./entry-draft";

const EMPTY: EntryDraft = { zuordnung: {}, zugaenge: [], felder: [] };
const teams = (...names: string[]) => names.map((name) => ({ teamId: name, name, format: null }));
const player = (playerId: string, herkunft: string | null) => ({
  playerId,
  name: playerId,
  itn: null,
  herkunft,
});
const newcomer = { player_id: "N", name: "Neu", itn: 5, herkunft: "TC Süd" };

// The next number is the highest one found plus 1, and a name without a number counts as 0. A size
// such as "(4er)" is dropped from the new name.
test.each([
  ["Herren 35 2", "Herren 35 3"],
  ["Herren 1 (4er)", "Herren 2"],
  // 35 is no team's number.
  ["Herren 35", "Herren 35 1"],
  ["Damen 11", "Damen 12"],
])("the team after %s is %s", (last, next) => {
  expect(withNewTeam(EMPTY, teams(last)).felder.map(({ name }) => name)).toEqual([next]);
});

test("a withdrawn team leaves its players free and keeps its number; it comes back empty", () => {
  const ours = teams("Damen 1", "Damen 2");
  // C's team is not among ours, so C starts without one.
  const first = draftFrom(null, [player("A", "Damen 1"), player("B", "Damen 2"), player("C", "gone")], ours);
  expect(first.zuordnung).toEqual({ A: "Damen 1", B: "Damen 2", C: null });
  const three = withNewTeam(first, ours);
  const withdrawn = withTeamSwitched(withTeamSwitched(three, ours[1]!), { teamId: "neu:3", name: "Damen 3" });
  expect(withdrawn.zuordnung).toEqual({ A: "Damen 1", B: null, C: null });
  const namesOf = (draft: EntryDraft) => teamsOf(draft, ours).map(({ name }) => name);
  expect(namesOf(withdrawn)).toEqual(["Damen 1"]);
  // Withdrawn teams still count for the numbering: 1, 2 and 3 are taken, which makes the new one
  // 4.
  expect(namesOf(withNewTeam(withdrawn, ours))).toEqual(["Damen 1", "Damen 4"]);
  // Withdrawing had set B to null, and entering the team again does not bring the old assignment
  // back.
  const back = withTeamSwitched(withdrawn, ours[1]!);
  expect([namesOf(back), back.zuordnung.B]).toEqual([["Damen 1", "Damen 2"], null]);
});

test("a newcomer is added once, and not beside a player of the lists", () => {
  const added = withNewcomer(EMPTY, newcomer);
  // `toBe` asks for the very same object, so adding twice is no change at all.
  expect(withNewcomer(added, newcomer)).toBe(added);
  expect(playersOf(added, [player("N", "Damen 1")])).toHaveLength(1);
  expect(playersOf(added, [])).toMatchObject([{ playerId: "N", itn: 5, herkunft: null }]);
  expect(withoutNewcomer({ ...added, zuordnung: { N: "1", A: "1" } }, "N")).toEqual({
    ...EMPTY,
    zuordnung: { A: "1" },
  });
});

test("a plan made with last season's ids holds for the teams that the federation has created since", () => {
  const now = [
    { teamId: "21", name: "Herren 35 1", format: null },
    { teamId: "22", name: "Herren 35 2", format: null },
  ];
  const known = [{ teamId: "11", name: "Herren 35" }, { teamId: "13", name: "Herren 35 3" }, ...now];
  const field = (id: string, name: string, zurueckgezogen = false) => ({ id, name, zurueckgezogen });
  const plan = planForToday(
    {
      zuordnung: { A: "11", B: "neu:2", C: "neu:4", D: null },
      zugaenge: null,
      felder: [
        field("neu:2", "Herren 35 2"),
        field("neu:4", "Herren 35 4"),
        field("13", "Herren 35 3", true),
      ],
    },
    now,
    known,
  );
  // "11" was "Herren 35", which counts as renamed to "Herren 35 1". "neu:2" is matched by its
  // added name, while "neu:4" has no counterpart yet and keeps its id.
  expect(plan.zuordnung).toEqual({ A: "21", B: "22", C: "neu:4", D: null });
  // "neu:2" has become a real team and needs no field any more. "13" stays because it marks a
  // withdrawal.
  expect(plan.felder.map(({ id }) => id)).toEqual(["neu:4", "13"]);
});
