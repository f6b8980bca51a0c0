/*
 * Checks the target of the doubles, the rule about the order of the pairs and the search for the
 * best plans. The small helpers build formats, players and squads, and textOf shortens a plan to a
 * string that is easy to compare. The search is measured against allLineups, a plain enumeration
 * that takes no shortcuts. Further tests cover ties, the limit on players and the running time.
 */
import { expect, test } from "vitest";
import type { MeetingFormat } from "../../league/rows";
import {
  type DoublesPair,
  type DoublesPlan,
  type DoublesPlanRequest,
  type DoublesPlayer,
  doppelPlaene,
  doppelZiel,
  paar,
  pruefeDoppelReihung,
} from "./plans";

const format = (einzel: number, doppel: number): MeetingFormat => ({ einzel, doppel });

/** Plays the singles board of this number; 0 for none. */
const player = (tagesPosition: number, itn: number | null = tagesPosition, playerId = `p${tagesPosition}`) =>
  ({ playerId, name: playerId, itn, tagesPosition: tagesPosition || null }) satisfies DoublesPlayer;

/**
 * Places run from 1 and ratings rise by 0.4 from 3. A lower rating is the stronger one, so p1 is
 * the best player.
 */
const squad = (size: number) => Array.from({ length: size }, (_, i) => player(i + 1, 3 + i * 0.4));

const textOf = ({ bretter }: Pick<DoublesPlan, "bretter">) =>
  bretter.map((board) => board.paar.spieler.map(({ playerId }) => playerId).join("+")).join("|");

// Six singles and three doubles make nine matches, won with five. At 1:5 four wins are missing
// with three doubles open, and half of nine is no whole number, so just the margin remains. With
// six matches a draw exists: at 1:3 a win would take three of two doubles, but two bring 3:3.
test.each([
  [format(6, 3), 5, 1, "hoehe", null],
  [format(6, 3), 4, 2, "sieg", 1],
  [format(6, 3), 2, 4, "sieg", 3],
  [format(6, 3), 1, 5, "hoehe", null],
  [format(4, 2), 2, 2, "sieg", 2],
  [format(4, 2), 1, 3, "gleichstand", 2],
  [format(4, 2), 0, 4, "hoehe", null],
  [format(0, 4), 0, 0, "sieg", 3],
] as const)("what %j asks of the doubles at %d:%d", (of, eigene, fremde, art, brauchen) => {
  expect(doppelZiel(of, { eigene, fremde })).toMatchObject({ art, brauchen, ersteBrettNr: 1 });
});

test("there is no target without a format, for an impossible score, or with more doubles than there are", () => {
  const level = { eigene: 3, fremde: 3 };
  // With two of three doubles open, the first is decided and the open ones begin at board 2.
  expect(doppelZiel(format(6, 3), level, 2)).toMatchObject({ offen: 2, ersteBrettNr: 2 });
  // The reasons in turn: no format, four open doubles where the format has three, half points, and
  // a negative score.
  expect([
    doppelZiel(null, level),
    doppelZiel(format(6, 3), level, 4),
    doppelZiel(format(6, 3), { eigene: 3.5, fremde: 2.5 }),
    doppelZiel(format(6, 3), { eigene: -1, fremde: 7 }),
  ]).toEqual([null, null, null, null]);
});

test("the places of a pair must not add up to less than those of the pair before", () => {
  // The first player has place 1 and the second the rest. For a sum of 2 both are the same player,
  // which does no harm because the rule looks at places alone.
  const withSum = (sum: number) => paar(player(1), player(sum - 1));
  const check = (sums: number[], played: (number | null)[] = []) => {
    const { bestanden, text } = pruefeDoppelReihung(sums.map(withSum), played);
    return [bestanden, text.werte];
  };
  expect(check([5, 5, 9])).toEqual([true, { summen: "5 · 5 · 9" }]);
  expect(check([5, 4, 9])).toEqual([false, { brett: 2, summe: 4, vorher: 5 }]);
  // Sums already played come first and count for the board number: 3, 7, 4 falls at the third
  // board.
  expect(check([4], [3, 7])).toEqual([false, { brett: 3, summe: 4, vorher: 7 }]);
  // An unknown sum is skipped, and the board after it is compared with 0. So 2 passes here
  // although a 3 was played earlier.
  expect(check([2], [3, null])).toEqual([true, { summen: "3 · — · 2" }]);
  // Without a place nothing is checked, not even what has been played.
  const reserve = paar(player(6), player(0, null, "Ida"));
  expect(pruefeDoppelReihung([reserve], [9, 3])).toMatchObject({
    bestanden: null,
    text: { werte: { name: "Ida" } },
  });
});

/** Every way to send pairs of these players to so many boards. */
function allLineups(players: readonly DoublesPlayer[], boards: number): DoublesPair[][] {
  // One empty lineup, not none: with an empty list here, the recursion would have nothing to put
  // its pairs in front of.
  if (boards === 0) return [[]];
  // Starting b after a yields each pair once, while the boards stay distinct. Four players on two
  // boards give six lineups.
  return players.flatMap((a, i) =>
    players.slice(i + 1).flatMap((b) =>
      allLineups(
        players.filter((one) => one !== a && one !== b),
        boards - 1,
      ).map((rest) => [paar(a, b), ...rest]),
    ),
  );
}

// The expected values are computed independently of the search. Seven players are fewer than the
// limit for three boards, so nobody is cut off beforehand and both sides look at the same lineups.
test("the plans are the best of all that keep the order", () => {
  const reserve = player(0, 3.3, "reserve");
  const opponents = [paar(player(1, 3.2), player(2, 3.9)), null, paar(player(3, 4.4), player(4, 4.1))];
  const requests: Partial<DoublesPlanRequest>[] = [
    {},
    { spieler: [reserve, ...squad(6)] },
    { stand: { eigene: 2, fremde: 4 } },
    { stand: { eigene: 6, fremde: 0 } },
    { offeneDoppel: 2, stand: { eigene: 4, fremde: 3 }, gespielteSummen: [6] },
  ];
  for (const changed of requests) {
    const request = {
      format: format(6, 3),
      spieler: squad(7),
      gegner: opponents,
      stand: { eigene: 3, fremde: 3 },
      offeneDoppel: 3,
      ...changed,
    };
    const { plaene } = doppelPlaene(request);
    // Lineups whose order cannot be checked stay in, as in the search; just a proven fall removes
    // them.
    const scores = allLineups(request.spieler, request.offeneDoppel)
      .filter((pairs) => pruefeDoppelReihung(pairs, request.gespielteSummen).bestanden !== false)
      .map((pairs) => {
        // Index of the first open board: with two of three open it is 1, so opponents are read
        // from the second board on.
        const first = 3 - request.offeneDoppel;
        const chances = pairs.map(({ itnMittel }, i) => {
          const other = opponents[first + i]?.itnMittel;
          // An unknown opponent counts as even. A lead of one rating point gives 1 / (1 +
          // e^-1.536), about 0.82.
          return other == null ? 0.5 : 1 / (1 + Math.exp(-1.536 * (other - itnMittel!)));
        });
        const needed = 5 - request.stand.eigene;
        // Each number is read as bits, one for each board. For three boards, 5 is binary 101: the
        // first and third are won and the second is lost, with the probability p1 · (1 − p2) · p3.
        const outcomes = Array.from({ length: 2 ** chances.length }, (_, wins) => ({
          won: chances.filter((_p, i) => wins & (1 << i)).length,
          p: chances.reduce((all, p, i) => all * (wins & (1 << i) ? p : 1 - p), 1),
        }));
        const reached = outcomes.filter(({ won }) => won >= needed).reduce((sum, { p }) => sum + p, 0);
        // Once the meeting is won, at 6:0, nothing is needed any more. The first value is then 0
        // throughout and the expected wins decide alone.
        return [needed > 0 ? reached : 0, chances.reduce((sum, p) => sum + p, 0)] as const;
      })
      .sort((a, b) => b[0] - a[0] || b[1] - a[1]);
    expect(plaene).toHaveLength(12);
    // Scores are compared and not pairs, since different lineups can be equally good.
    for (const [i, plan] of plaene.entries()) {
      expect(plan.zielChance ?? 0).toBeCloseTo(scores[i]![0], 10);
      expect(plan.erwartet).toBeCloseTo(scores[i]![1], 10);
      expect(plan.regel.bestanden).not.toBe(false);
    }
  }
});

test("with nothing known of the opponents, the ids decide", () => {
  const { plaene } = doppelPlaene({
    format: format(4, 2),
    spieler: squad(4),
    gegner: [],
    stand: { eigene: 2, fremde: 2 },
    offeneDoppel: 2,
  });
  // All chances are even, so the plans tie. Of six lineups these four keep the order; p3+p4 before
  // p1+p2, for instance, would fall from 7 to 3.
  expect(plaene.map(textOf)).toEqual(["p1+p2|p3+p4", "p1+p3|p2+p4", "p1+p4|p2+p3", "p2+p3|p1+p4"]);
  // At 2:2 both doubles are needed, hence 0.5 · 0.5.
  expect(plaene[0]).toMatchObject({ zielChance: 0.25, erwartet: 1, draussen: [] });
});

test("only the first of a long list are put together, and too few give no plan", () => {
  const ask = (players: number, open: number, more: Partial<DoublesPlanRequest> = {}) =>
    doppelPlaene({
      format: format(0, 4),
      spieler: squad(players),
      gegner: [],
      stand: { eigene: 0, fremde: 0 },
      offeneDoppel: open,
      ...more,
    });
  // Ten players fill three boards in 45 · 28 · 15 = 18,900 ways, within the limit of 20,000. For
  // four boards nine players would already give 22,680, so eight remain.
  expect([1, 2, 3, 4].map((open) => ask(12, open).betrachtet)).toEqual([10, 10, 10, 8]);
  expect(
    ask(12, 3)
      .plaene[0]?.draussen.map(({ playerId }) => playerId)
      .slice(-2),
  ).toEqual(["p11", "p12"]);
  // Three doubles take six players, so five give no plan, but the target is still reported.
  expect(ask(5, 3)).toMatchObject({ plaene: [], verfuegbar: 5, betrachtet: 0, ziel: { offen: 3 } });
  // No pair of theirs can follow a sum like that.
  expect(ask(12, 1, { gespielteSummen: [1, 1, 99] })).toMatchObject({ plaene: [], betrachtet: 10 });
});

test("the plans for three open doubles are there at once", () => {
  // Ten players are the largest field. Two of them have no place, so lineups with them escape the
  // check of the order and leave more to compare.
  const request = {
    format: format(6, 3),
    spieler: [...squad(8), player(0, 4, "x"), player(0, 5, "y")],
    gegner: [1, 2, 3].map((board) => paar(player(1, 3 + board), player(2, 4))),
    stand: { eigene: 3, fremde: 3 },
    offeneDoppel: 3,
  };
  // The fastest of five runs counts, so that a slow first run or other work on the machine does
  // not fail the test.
  const times = [1, 2, 3, 4, 5].map(() => {
    const start = performance.now();
    doppelPlaene(request);
    return performance.now() - start;
  });
  // A phone takes many times as long as this computer.
  expect(Math.min(...times)).toBeLessThan(30);
});
