/*
 * Checks the lineup rules with made-up players, without a backend. The helpers build players whose
 * ids come from their place on the list, so an expected row such as "P3 einzel 2" shows both the
 * place and the board. Findings are reduced to short marks, which lets one table cover many
 * lineups. The cases go from a single tap through the places and sums up to the whole check that
 * combines them.
 */
import { describe, expect, test } from "vitest";
import {
  aufgebotZeilen,
  einzelSumme,
  type LineupPlayer,
  type LineupStatus,
  type LineupToCheck,
  naechsterStatus,
  pruefeAufgebot,
  pruefeTeamsummePaar,
} from "./lineup-rules";

const MEN = { einzel: 6, doppel: 3 };
const DOUBLES_ONLY = { einzel: 0, doppel: 4 };

/**
 * The id follows the place, so two players without a place would both be "P?". A case that needs
 * both has to pass its own playerId.
 */
const player = (rang: number | null, more: Partial<LineupPlayer> = {}): LineupPlayer => ({
  playerId: `P${rang ?? "?"}`,
  name: `Player ${rang ?? "?"}`,
  rang,
  itn: null,
  status: "dabei",
  antwort: null,
  rolle: null,
  ...more,
});
const team = (size: number) => Array.from({ length: size }, (_, i) => player(i + 1));

/**
 * Starts from an empty lineup with no other teams that day. Since nachbarn is left out, not null,
 * no team sum finding appears unless a case adds it.
 */
const check = (lineup: Partial<LineupToCheck>) =>
  pruefeAufgebot({ mannschaft: "Herren 1", format: MEN, spieler: [], andereAmTag: [], ...lineup });
/** "reihung +", "ersatz -", "teamsumme ?" */
const findings = (lineup: Partial<LineupToCheck>) =>
  check(lineup).befunde.map(
    ({ art, bestanden }) => `${art} ${bestanden === null ? "?" : bestanden ? "+" : "-"}`,
  );

test("taps take a player in, onto the bench and out again", () => {
  const taps: LineupStatus[] = ["draussen"];
  // Each tap starts from the result of the one before, so three taps go once round the circle.
  for (let i = 0; i < 3; i++) taps.push(naechsterStatus(taps[i]!));
  expect(taps).toEqual(["draussen", "dabei", "ersatz", "draussen"]);
});

describe("the list decides who plays where", () => {
  const places = (players: LineupPlayer[], format: typeof MEN | null) =>
    aufgebotZeilen(players, format).map(
      ({ playerId, rolle, position }) => `${playerId} ${rolle} ${position}`,
    );

  // P2 wants doubles and uses up no singles number, so P3 moves to 2 and P7 gets the sixth and
  // last one. P8 would also play singles but finds all six taken. The player who is out gets no
  // row.
  test("the singles go to the best who want them, whatever order they were chosen in", () => {
    const [first, second, ...others] = team(8);
    const chosen = [
      ...others.reverse(),
      { ...second!, antwort: "doppel" as const },
      first!,
      player(9, { status: "ersatz" }),
      player(10, { status: "draussen" }),
    ];
    expect(places(chosen, MEN)).toEqual([
      "P1 einzel 1",
      "P2 doppel null",
      "P3 einzel 2",
      "P4 einzel 3",
      "P5 einzel 4",
      "P6 einzel 5",
      "P7 einzel 6",
      "P8 doppel null",
      "P9 ersatz null",
    ]);
  });

  // Without a format there is no limit on singles, so P? stays "einzel", but a number would mean
  // nothing and is null. With zero singles the limit is reached before the first player.
  test("without a format nobody has a number, and without singles everybody plays doubles", () => {
    const two = [player(null), player(1, { antwort: "doppel" })];
    expect(places(two, null)).toEqual(["P1 doppel null", "P? einzel null"]);
    expect(places(team(2), DOUBLES_ONLY)).toEqual(["P1 doppel null", "P2 doppel null"]);
  });
});

// The four known values add up to 14.85, and two empty places at 10 each make 34.85. A lineup with
// only a reserve has six empty places, hence 60. One unknown value makes the whole sum null, and
// so does a lineup in which everybody is out.
test("an empty singles place counts as the weakest player", () => {
  const [a, b, c, d] = [3.1, 3.5, 4, 4.25].map((itn, i) => player(i + 1, { itn }));
  const bench = player(5, { status: "ersatz" });
  expect(einzelSumme([a!, b!, c!, d!], MEN)).toBe(34.85);
  expect(einzelSumme([bench], MEN)).toBe(60);
  expect(einzelSumme([a!, player(2)], MEN)).toBeNull();
  expect(einzelSumme([player(1, { status: "draussen", itn: 3 })], MEN)).toBeNull();
});

// The lower team number must have the strictly smaller sum, so equal sums fail. The second row
// shows that the order of the arguments doesn't matter: the sums are swapped to put team 1 first.
// Where no verdict is possible, the sums stay in the order given and a missing one is a dash.
test.each([
  ["Herren 1", 19.9, "Herren 2", 20.5, true, "19,900 20,500"],
  ["Herren 2", 19.9, "Herren 1", 20.5, false, "20,500 19,900"],
  ["Herren 1", 20.5, "Herren 2", 20.5, false, "20,500 20,500"],
  ["Herren 45", 19.9, "Herren 45 2", 20.5, null, "19,900 20,500"],
  ["Herren 1", null, "Herren 2", 20.5, null, "— 20,500"],
])("%s with %s beside %s with %s", (name, summe, other, otherSum, passes, sums) => {
  const finding = pruefeTeamsummePaar({ name, summe }, { name: other, summe: otherSum });
  expect(finding.bestanden).toBe(passes);
  expect(`${finding.text.werte?.hoehere} ${finding.text.werte?.niedrigere}`).toBe(sums);
});

describe("the findings", () => {
  const reserve = (place: number | null) => player(place, { status: "ersatz" });
  const elsewhere = { meetingId: "m", teamId: "2", mannschaft: "Herren 2", spielerIds: ["P1", "P2"] };
  const sister = { teamId: "2", name: "Herren 2", format: MEN, spieler: [player(7, { itn: 6 })] };
  // With six singles a reserve may start at place 7, so place 5 breaks the rule even beside a
  // reserve whose place is unknown. Unread neighbours give "teamsumme ?" even for a doubles-only
  // format, because null is tested before the singles are. In the last case P2 is out and doesn't
  // collide, while P1 gives one finding for each other lineup.
  test.each<[string, Partial<LineupToCheck>, string[]]>([
    ["no format, no rules", { format: null, nachbarn: [sister] }, ["ohneKatalog ?"]],
    ["all is well", { spieler: [...team(6), reserve(7)] }, ["reihung +", "ersatz +", "einTag +"]],
    [
      "a reserve is too good",
      { spieler: [reserve(5), reserve(null)] },
      ["reihung +", "ersatz -", "einTag +"],
    ],
    [
      "places are missing",
      { spieler: [player(null), { ...reserve(null), playerId: "R" }] },
      ["reihung ?", "ersatz ?", "einTag +"],
    ],
    [
      "the day's other lineups could not be read",
      { format: DOUBLES_ONLY, andereAmTag: null, nachbarn: null },
      ["reihung +", "ersatz +", "teamsumme ?", "einTag ?"],
    ],
    [
      "doubles have no team sum",
      { format: DOUBLES_ONLY, nachbarn: [sister] },
      ["reihung +", "ersatz +", "einTag +"],
    ],
    [
      "a player stands in two other lineups",
      { spieler: [player(1), player(2, { status: "draussen" })], andereAmTag: [elsewhere, elsewhere] },
      ["reihung +", "ersatz +", "einTag -", "einTag -"],
    ],
  ])("%s", (_case, lineup, expected) => {
    expect(findings(lineup)).toEqual(expected);
  });

  // Four players fill boards 1 to 4 of six, which leaves 5 and 6.
  test("singles without a player are counted", () => {
    expect(check({ spieler: team(4) }).fehlendeEinzel).toBe(2);
    expect(check({ spieler: team(4), format: DOUBLES_ONLY }).fehlendeEinzel).toBe(0);
  });
});
