/*
 * Pins down which matches enter a partner's record and in what order the partners come, for
 * federation rows, local recordings and tour matches. The cases mostly vary one property of a
 * match that would otherwise count, so a rule that slips shows up as a wrong total or an extra
 * name.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import type { TourMatch } from "@/matches/tour-stats/types";
import { aMatch, aPlayer } from "@/store/match-builder";
import { gltaPartnerBilanz, partnerBilanz } from "./partners";

/**
 * By default a won and played double. `more` is spread last and so overrides any default, and the
 * cast lets a row leave out the fields that play no part here.
 */
const official = (double_partner: string | null, played_on: string, more: Partial<OetvMatchRow> = {}) =>
  ({ double_partner, played_on, has_won: true, single: false, result: "6:4 6:4", ...more }) as OetvMatchRow;

// The first two rows count, as one win and one loss, and the spelling met first is the one kept.
// The second has an unknown `single`, which does not rule it out. The other five each fail for one
// reason: walkover, discarded, no result, singles, no partner.
test("a partner is one person however the name is written, and only played doubles count", () => {
  const rows = [
    official("Zoë Maier", "2026-05-01"),
    official(" zoe  maier", "2026-06-01", { has_won: false, single: null }),
    official("Zoë Maier", "2026-07-01", { result: "w.o." }),
    official("Zoë Maier", "2026-07-02", { discarded: true }),
    official("Zoë Maier", "2026-07-03", { has_won: null }),
    official("Zoë Maier", "2026-07-04", { single: true }),
    official(null, "2026-07-05"),
  ];
  expect(partnerBilanz(rows)).toEqual([
    { name: "Zoë Maier", wins: 1, losses: 1, played: 2, rate: 0.5, zuletzt: "2026-06-01" },
  ]);
});

// Each has one match, so the number played decides nothing. Anna and Berta share the later day and
// go by name, and Cora comes last although she is given first.
test("among equals the latest partner comes first, then the name decides", () => {
  const rows = [
    official("Cora", "2026-01-01"),
    official("Berta", "2026-02-01"),
    official("Anna", "2026-02-01"),
  ];
  expect(partnerBilanz(rows).map(({ name }) => name)).toEqual(["Anna", "Berta", "Cora"]);
});

test("recorded doubles count for the user's side, with the second player as partner", () => {
  const doubles = {
    status: "finished",
    discipline: "doubles",
    tracker_side: "B",
    winner_side: "A",
    score_summary: "6:4 6:4",
    finished_at: "2026-05-01T15:00:00.000Z",
  } as const;
  const others = [aPlayer("A", "Eva"), aPlayer("A", "Ida")];
  // The order of the players matters: "Ich" is the first on side B, which makes "Mia" the partner.
  const recorded = aMatch({ ...doubles, players: [...others, aPlayer("B", "Ich"), aPlayer("B", "Mia")] });
  // Nobody is second on side B here, so there is no name to count under.
  const alone = aMatch({ ...doubles, players: [...others, aPlayer("B", "Ich")] });
  const open = aMatch({ ...recorded, status: "live" });
  expect(partnerBilanz([], [recorded, alone, open])).toMatchObject([{ name: "Mia", wins: 0, losses: 1 }]);
});

test("of the tour's matches the decided doubles count", () => {
  const match = {
    source: "glta",
    partner: "Mia",
    date: "2026-05-01",
    single: false,
    won: true,
    walkover: false,
  };
  // Only the first entry counts; the others are a walkover, a singles match and a match from
  // another source.
  const matches = [
    match,
    { ...match, walkover: true },
    { ...match, single: true },
    { ...match, source: "oetv" },
  ] as TourMatch[];
  expect(gltaPartnerBilanz(matches)).toMatchObject([{ name: "Mia", played: 1, zuletzt: "2026-05-01" }]);
});
