/*
 * Checks how draw matches become blocks: their grouping and order, what a block takes over from
 * its matches, the winning chance, and the partner's place. Each case starts from one singles
 * match of the user "me" and changes only the fields it is about.
 */
import { describe, expect, test } from "vitest";
import { doppelChance, itnSiegchance } from "./rating/win-chance";
import { baueBloecke, gewichtDesBlocks, nurTagesangabe, type UpcomingDrawMatch } from "./upcoming-blocks";

const aMatch = (more: Partial<UpcomingDrawMatch> = {}): UpcomingDrawMatch => ({
  tournamentId: "t1",
  matchKey: "m1",
  competition: "Herren ITN 5",
  roundInfo: "1 .R",
  scheduled: "2024-05-03T08:00:00+00:00",
  side1Ids: ["me"],
  side1Names: ["Ich"],
  side2Ids: ["you"],
  side2Names: ["Du"],
  turnier: {
    name: "Stadtpark Open",
    startDate: "2024-05-03",
    endDate: "2024-05-05",
    locationName: "TC Stadtpark",
    locationCity: "Linz",
    courtSurface: "Sand",
    ausschreibung: null,
  },
  ...more,
});

/**
 * Ids missing here, such as "stranger", count as unrated. "me" is missing too, because the user's
 * own rating comes from `meineItn`.
 */
const ITN: Record<string, number> = { you: 5.5, partner: 6, third: 5 };
const blocks = (partien: UpcomingDrawMatch[], meineItn: number | null = 5) =>
  baueBloecke({ partien, meineNu: "me", meineItn, wertung: (id) => ITN[id] });

/**
 * The user stands second on side 2, so neither the own side nor the partner can be taken from a
 * fixed position.
 */
const doubles = { side2Ids: ["partner", "me"], side2Names: ["Partnerin", "Ich"] };

test("matches of one tournament share a block", () => {
  const [block, other, ...none] = blocks([
    aMatch({ matchKey: "late", scheduled: null }),
    aMatch({ matchKey: "b", roundInfo: "¼ F", tournamentId: "t2", scheduled: "2024-05-04T08:00:00+00:00" }),
    aMatch({ matchKey: "a" }),
  ]);
  expect(none).toEqual([]);
  expect(other).toMatchObject({ tournamentId: "t2", runde: { art: "viertelfinale" } });
  expect(block).toMatchObject({
    name: "Stadtpark Open",
    ort: "TC Stadtpark, Linz",
    tag: "2024-05-03T08:00:00+00:00",
    competition: "Herren ITN 5",
    runde: { art: "runde", n: 1 },
    modusKurz: "2 × 6 · MTB",
  });
  // "late" came first in the input but has no time, so it sorts behind "a". The block of t1 still
  // leads, as "a" is played a day before "b".
  expect(block!.partien.map(({ key }) => key)).toEqual(["a", "late"]);
  expect(gewichtDesBlocks(block!)).toBe(1);
});

test("what the matches do not share is left to them", () => {
  const [block] = blocks([
    aMatch({ scheduled: "2024-05-03T21:59:00+00:00" }),
    aMatch({ matchKey: "m2", scheduled: null, competition: "Herren 45", roundInfo: "½ F" }),
  ]);
  // 21:59 UTC is 23:59 in Vienna in May and stands for the day alone. The other match has no time
  // at all, so nothing is left for `tag`.
  expect(block).toMatchObject({ competition: null, runde: null, tag: null });
});

describe("the chance", () => {
  const chance = (match: Partial<UpcomingDrawMatch>, meineItn?: number | null) =>
    blocks([aMatch(match)], meineItn)[0]!.partien[0]!.chance;

  test("of a singles match", () => {
    expect(chance({})).toBe(itnSiegchance(5, 5.5));
    expect(chance({}, null)).toBeNull();
    expect(chance({ side2Ids: ["stranger"] })).toBeNull();
  });

  test("of a doubles match needs all four", () => {
    const theirs = { side1Ids: ["you", "third"], side1Names: ["Du", "Dritte"] };
    // The means are (5 + 6) / 2 = 5.5 for the user's pair and (5.5 + 5) / 2 = 5.25 for the other.
    expect(chance({ ...doubles, ...theirs })).toBe(doppelChance({ meanMine: 5.5, meanTheirs: 5.25 }));
    expect(chance({ ...doubles, side1Ids: ["you", "stranger"] })).toBeNull();
    // Two players against one listed opponent give no chance, whatever their ratings.
    expect(chance({ ...doubles, side1Ids: ["you"] })).toBeNull();
  });
});

test("the partner is found on the own side", () => {
  // The blank name is dropped from `gegner`, while its id still yields a null in `gegnerItn`.
  const [block] = blocks([aMatch({ ...doubles, side1Ids: ["you", "x"], side1Names: ["Du", ""] })]);
  expect(block!.partien[0]).toMatchObject({
    partner: "Partnerin",
    partnerItn: 6,
    gegner: ["Du"],
    gegnerItn: [5.5, null],
    doppel: true,
  });
  expect(block!.modus.scoring_mode).toBe("no_ad");
});

test("23:59 means the day alone", () => {
  // A missing or unreadable time counts as a day without a time, just like the 23:59 marker.
  expect([null, "", "soon", "2024-05-03T21:59:00Z"].every(nurTagesangabe)).toBe(true);
  expect(nurTagesangabe("2024-05-03T21:58:00Z")).toBe(false);
});
