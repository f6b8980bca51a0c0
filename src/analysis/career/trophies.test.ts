/*
 * Checks which matches earn a place in the trophy cabinet and how the cabinet is sorted. Trophies
 * come from three sources: finals of the federation, tournaments without a loss, and titles of the
 * tour. Each source is tested by itself first, and the last test puts all three together. The two
 * builders agree on tournament, date and opponent by default, so a test changes just the field
 * whose effect it shows.
 */
import { describe, expect, test } from "vitest";
import type { DecidedDrawRow } from "@/federation/finals";
import type { OetvMatchRow } from "@/federation/types";
import type { GltaTitle } from "@/matches/tour-stats/types";
import {
  gltaTrophaeen,
  itnTrophaeen,
  trophaeenJeJahr,
  trophaeenZaehlung,
  ungeschlageneTurniere,
} from "./trophies";

/**
 * By default a won single on the last day of the tournament that final describes, against the same
 * opponent. Repeated calls differ only in the key unless a test overrides more.
 */
const played = (match_key: string, more: Partial<OetvMatchRow> = {}) =>
  ({
    match_key,
    played_on: "2026-05-03",
    tournament: "Open",
    opponent_name: "Eva Maier",
    single: true,
    has_won: true,
    discarded: false,
    result: "6:4 6:4",
    ...more,
  }) as OetvMatchRow;

/**
 * The user stands on side 1 and side 1 wins, so this is a won final. Setting winnerSide to 2 turns
 * it into a lost one.
 */
const final = (more: Partial<DecidedDrawRow> = {}): DecidedDrawRow => ({
  tournamentId: "t26",
  matchKey: "f",
  turnier: "Open",
  turnierVon: "2026-05-01",
  turnierBis: "2026-05-03",
  roundInfo: "Finale",
  field: "Hauptfeld",
  winnerSide: 1,
  meineSeite: 1,
  tag: null,
  gegner: ["Eva Maier"],
  spielerJeSeite: 1,
  ...more,
});

describe("places in the ÖTV", () => {
  test("are those of main-draw finals, and lead to the tournament of that year", () => {
    // Same tournament name, other id and dates: only the day of the match can tell the two years
    // apart.
    const lastYear = { tournamentId: "t25", turnierVon: "2025-05-01", turnierBis: "2025-05-03" };
    const draws = [final({ ...lastYear, winnerSide: 2 }), final()];
    // The repeated key must give one trophy, not two. The last two rows each miss the final by one
    // field, the opponent or the tournament, and earn nothing.
    const rows = [
      played("a"),
      played("a"),
      played("b", { played_on: "2025-05-03", has_won: false }),
      played("c", { opponent_name: "Ida Huber" }),
      played("d", { tournament: "Cup" }),
    ];
    expect(itnTrophaeen(rows, draws)).toMatchObject([
      { key: "itn:a", platz: 1, jahr: "2026", disziplin: "einzel", ziel: { params: { id: "t26" } } },
      { key: "itn:b", platz: 2, jahr: "2025", ziel: { params: { id: "t25" } } },
    ]);
    // A won match alone proves no place; there has to be a draw with that final.
    expect(itnTrophaeen(rows, [])).toEqual([]);
    // The row says lost while the final of 2026 says won. Such a contradiction gives no trophy at
    // all, not a second place.
    expect(itnTrophaeen([played("a", { has_won: false })], draws)).toEqual([]);
  });

  test("say nothing of the discipline where the federation does not", () => {
    // An unknown discipline stays null and does not cost the player the trophy.
    expect(itnTrophaeen([played("a", { single: null })], [final()])).toMatchObject([{ disziplin: null }]);
  });
});

describe("a tournament counts as unbeaten", () => {
  // The third name differs in case and spaces, and is needed to reach three wins, so names have to
  // be compared without regard to either.
  const three = [played("a"), played("b"), played("c", { tournament: " OPEN " })];

  test("from three singles on", () => {
    expect(ungeschlageneTurniere(three)).toMatchObject([
      { platz: "ungeschlagen", turnier: "Open", siege: 3 },
    ]);
    expect(ungeschlageneTurniere(three.slice(1))).toEqual([]);
  });

  // Each case adds one match to the three wins, and the number is how many trophies remain. A
  // discarded loss still counts as a loss here, although it is left out of the ratings.
  test.each([
    ["a loss ends it", { has_won: false }, 0],
    ["a discarded loss does, too", { has_won: false, discarded: true }, 0],
    ["a walkover does not", { has_won: false, result: "w.o." }, 1],
    ["doubles do not", { has_won: false, single: false }, 1],
    ["another year does not", { has_won: false, played_on: "2025-05-03" }, 1],
  ])("%s", (_rule, more, n) => expect(ungeschlageneTurniere([...three, played("d", more)])).toHaveLength(n));

  test("never in a league of teams", () => {
    // The same three wins would earn the trophy under another name, so the name of the league
    // alone rules them out.
    const league = three.map((row) => ({ ...row, tournament: "Landesliga A Damen" }));
    expect(ungeschlageneTurniere(league)).toEqual([]);
  });
});

test("the cabinet puts the newest year and the best place first, and what has no date last", () => {
  // Both titles below share this guid, which is why their keys cannot rest on it alone.
  const title = {
    tournamentGuid: "g",
    doubles: true,
    partner: "Mia",
    dateFrom: null,
    dateTo: null,
  } as GltaTitle;
  // The second title keeps the partner from above although it is a singles title, so the expected
  // null shows that the partner is dropped for singles.
  const ofTour = gltaTrophaeen([
    { ...title, city: null, country: null },
    { ...title, doubles: false, dateFrom: "2026-05-09", city: "Graz", country: "Austria" },
  ]);
  // The undated title still comes first here: sorting is left to trophaeenJeJahr.
  expect(ofTour).toMatchObject([
    { jahr: null, partner: "Mia", ort: null },
    { jahr: "2026", partner: null, ort: "Graz, Austria", disziplin: "einzel" },
  ]);
  expect(new Set(ofTour.map(({ key }) => key)).size).toBe(2);

  const rows = [played("a"), played("b"), played("c")];
  // The unbeaten tournament goes in first, so the expected order can only come from sorting.
  const all = [...ungeschlageneTurniere(rows), ...itnTrophaeen(rows.slice(0, 1), [final()]), ...ofTour];
  const cabinet = trophaeenJeJahr(all).map(({ jahr, eintraege }) => [
    jahr,
    eintraege.map(({ platz }) => platz),
  ]);
  expect(cabinet).toEqual([
    ["2026", [1, 1, "ungeschlagen"]],
    [null, [1]],
  ]);
  // Three first places: the federation's final and both titles, the undated one included. Staying
  // unbeaten is no place and is not counted.
  expect(trophaeenZaehlung(all)).toEqual({ eins: 3, zwei: 0 });
});
