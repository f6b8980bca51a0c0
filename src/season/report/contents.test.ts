/*
 * These tests check how a season is split into singles, doubles, team matches and tournaments, and
 * which figures its sets yield. They start from raw federation rows, not from the season rows of
 * the other tests. Many expected values depend on which matches are left out, and on how many a
 * figure needs before it is told.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import { saisonInhalte } from "./contents";
import { saisonExtras, staerksteGegnerSaison } from "./extras";
import { times } from "./test-season";

/**
 * The default is a counted singles win without ratings, so each case names just what differs.
 */
const match = (more: Partial<OetvMatchRow> = {}) =>
  ({
    played_on: "2025-05-01",
    tournament: "Sommercup",
    result: "6:4 6:2",
    has_won: true,
    single: true,
    discarded: false,
    itn_before: null,
    itn_after: null,
    opponent_name: "Ida Egger",
    opponent_itn: null,
    ...more,
  }) as OetvMatchRow;

const loss = { has_won: false, result: "2:6 4:6" };

test("a season's parts hold all their matches, and are missing when none of them counts", () => {
  const league = { tournament: "Landesliga Herren" };
  const rows = [
    match(),
    match({ tournament: "Linz Open", ...loss }),
    match({ tournament: "Stadtcup", result: "w.o." }),
    match({ single: false }),
    match({ ...league, single: null }),
    match({ ...league, discarded: true, itn_before: 5 }),
    match({ played_on: "2024-05-01" }),
  ];
  const { einzel, doppel, mannschaft, turniere } = saisonInhalte(rows, 2025, "de");
  // The five matches are all of 2025 but the doubles, with the unknown discipline taken as
  // singles. The walkover and the discarded one are listed but not in the record, which leaves
  // 2:1.
  expect(einzel).toMatchObject({ bilanz: { wins: 2, losses: 1, played: 3 }, partien: { length: 5 } });
  expect(doppel?.partien).toEqual([rows[3]]);
  expect(mannschaft).toMatchObject({ anzahl: 1, doppel: null, gesamt: { partien: [rows[4], rows[5]] } });
  // The walkover at the Stadtcup doesn't make it a third tournament.
  expect(turniere).toMatchObject({ anzahl: 2, gesamt: { bilanz: { wins: 2, losses: 1 } } });
  // A walkover win and a match without a known winner leave nothing that counts.
  expect(saisonInhalte([rows[2]!, match({ has_won: null })], 2025, "en")).toEqual({
    einzel: null,
    doppel: null,
    mannschaft: null,
    turniere: null,
  });
});

test("figures from the sets of a season", () => {
  const close = match({ result: "6:4 3:6 10:8", opponent_itn: 5 });
  const bagels = match({ result: "6:0 6:0", opponent_itn: 5.01 });
  const retired = match({ result: "6:4 2:1 ret.", opponent_itn: 5 });
  const doubles = match({ single: false, result: "6:4 3:6 7:10", has_won: false });
  const ignored = [match({ result: "w.o." }), match({ discarded: true }), match({ result: "8:6" })];
  // Of the singles wins played to the end, close lost a set, while bagels and the three plain ones
  // didn't: 4 of 5. The retirement is not among them, but it is one of the six wins over rated
  // opponents.
  const rows = [close, bagels, retired, doubles, ...ignored, ...times(3, match({ opponent_itn: 5 }))];
  const figures = saisonExtras([...rows, ...times(5, match(loss))]);
  // The doubles count for the deciding tiebreaks, 10:8 won and 7:10 lost, but not for the close
  // matches, and one of those is too few for a record.
  expect(figures).toMatchObject({
    itnBesiegter: 5,
    besiegteMitItn: 6,
    bagelsFuer: 2,
    bagelsGegen: 0,
    ohneSatzverlust: { anzahl: 4, von: 5 },
    ohneSatzgewinn: { anzahl: 5, von: 5 },
    eng: null,
    ctb: { gewonnen: 1, verloren: 1 },
    belege: { eng: [close], bagels: [bagels], ctb: [close, doubles] },
  });
  expect(saisonExtras(times(5, close)).eng).toEqual({ wins: 5, losses: 0 });
  // With four matches the count of beaten opponents is still given, but the figures drawn from
  // them are withheld.
  expect(saisonExtras(times(4, close))).toMatchObject({
    itnBesiegter: null,
    besiegteMitItn: 4,
    ohneSatzverlust: null,
  });
});

test("the strongest opponents are told of the season that had them", () => {
  const year = (itn: number, n = 10) => times(n, match({ opponent_itn: itn }));
  const years = new Map([
    ["2023", year(5)],
    ["2024", year(4.005)],
    ["2025", year(4.005)],
    ["2026", year(2, 9)],
  ]);
  // 2024 and 2025 share the best value and both are told. The nine matches of 2026 are too few to
  // be told, and they don't displace the others either.
  expect([2023, 2024, 2025, 2026].map((jahr) => staerksteGegnerSaison(years, jahr)?.schnitt ?? null)).toEqual(
    [null, 4.01, 4.01, null],
  );
  // A single season has no other to be stronger than.
  expect(staerksteGegnerSaison(new Map([["2025", year(4)]]), 2025)).toBeNull();
});
