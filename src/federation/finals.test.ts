/*
 * Checks how a draw match becomes a title or a lost final: first the bare rule, then the database
 * path, then the matching of a played match to its draw row. Only the middle test touches the
 * backend, and its steps build on each other: rows are inserted between the expectations, and a
 * fault ends it. The first and last tests work on plain objects.
 */
import { afterAll, describe, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, account, insert } = await startSignedIn();
/**
 * A static import would be evaluated before startSignedIn has run; this one loads finals, and the
 * backend client with it, only afterwards.
 */
const app = await import("./finals");
afterAll(() => server.close());

describe("finals", () => {
  // The round keeps double quotes inside the string, so istEndspiel has to strip them before it
  // finds "Finale".
  const final = (match_key: string, more = {}) => ({
    tournament_id: "t1",
    match_key,
    field: "Hauptfeld",
    round_info: '"Finale"',
    winner_side: 1,
    scheduled: "2024-05-05T08:00:00Z",
    side1_ids: ["NU1"],
    side1_names: ["Anna"],
    side2_ids: ["NU2"],
    side2_names: ["Eva Huber"],
    ...more,
  });
  // Both draw keys are null, so a card is matched by opponent, event name and day unless a test
  // overrides them.
  const card = (id: string, more = {}) => ({
    id,
    authorId: account,
    playedOn: "2024-05-05",
    won: true,
    opponentName: "Eva Huber",
    drawTournamentId: null,
    drawKey: null,
    ...more,
  });

  // meineSeite is 1 throughout, so winner side 2 means a lost final. In the fifth row side 1 won
  // but the own result says lost; that contradiction gives null, as do another field, another
  // round and a missing winner.
  test.each([
    ["Finale", "Hauptfeld", 1, true, "winner"],
    [" 'Playoff 1.-2.' ", " Hauptfeld ", 2, null, "finalist"],
    ["Finale", "B-Feld", 1, true, null],
    ["½ F", "Hauptfeld", 1, true, null],
    ["Finale", "Hauptfeld", 1, false, null],
    ["Finale", "Hauptfeld", null, true, null],
  ])("%s in %s, won by side %s, own result %s: %s", (roundInfo, field, winnerSide, eigenerAusgang, finish) =>
    expect(app.finishAus({ roundInfo, field, winnerSide, meineSeite: 1, eigenerAusgang })).toBe(finish),
  );

  test("are found for the user and for shared results", async () => {
    await insert("oetv_tournaments", { tournament_id: "t1", name: "Stadtmeisterschaft" });
    // "open" has no winner and must stay out of the answer below.
    await insert("oetv_draw_matches", final("f"), final("open", { winner_side: null }));
    expect(await app.meineFinale()).toEqual([]);
    await insert("oetv_links", { user_id: account, nu_intern_nr: "NU1" });
    expect(await app.meineFinale()).toMatchObject([
      {
        matchKey: "f",
        turnier: "Stadtmeisterschaft",
        gegner: ["Eva Huber"],
        meineSeite: 1,
        tag: "2024-05-05",
      },
    ]);

    // The capitals differ from the tournament's name on purpose, since names are compared folded.
    // The second post differs only in its source and so gets no finish.
    const post = { author_id: account, kind: "result", event_name: "STADTMEISTERSCHAFT", source: "oetv" };
    const { rows } = await server.db.query<{ id: string }>(
      `insert into posts (author_id, kind, event_name, source) select author_id, kind, event_name, source
       from jsonb_populate_recordset(null::posts, $1) returning id`,
      [[post, { ...post, source: "local" }]],
    );
    const [official, local] = rows.map((row) => row.id) as [string, string];
    const cards = [card(official), card(local)];
    expect([...(await app.finishByPost(cards))]).toEqual([[official, "winner"]]);
    // The day range starts two days before the card's day, at 2024-05-07, so the final of
    // 2024-05-05 is not loaded.
    expect(await app.finishForPost(card(official, { playedOn: "2024-05-09" }))).toBeNull();
    expect(await app.finishForPost(card(official, { won: false }))).toBeNull();
    // Set last, because the same calls found a finish and a row before; now both swallow the error
    // and come back empty.
    server.faults.set("oetv_draw_matches", { code: "XX000" });
    expect(await app.finishByPost(cards)).toEqual(new Map());
    expect(await app.meineFinale()).toEqual([]);
  });

  test("are matched by their own key, or by names within the tournament's days", async () => {
    // Without a tag, the tournament's days from 05-03 to 05-05 decide whether a played day fits.
    const row = {
      tournamentId: "t1",
      matchKey: "f",
      turnier: "Cup",
      turnierVon: "2024-05-03",
      turnierBis: "2024-05-05",
      roundInfo: "Finale",
      field: "Hauptfeld",
      winnerSide: 1,
      meineSeite: 1,
      tag: null,
      gegner: ["Eva"],
      spielerJeSeite: 1,
    } as const;
    const rows = [
      { ...row, gegner: ["Eva"] },
      { ...row, matchKey: "d", gegner: ["Eva", "Mia"], spielerJeSeite: 2 },
      { ...row, matchKey: "semi", gegner: ["Ida", "Mia"], spielerJeSeite: 2 },
    ];
    // One day after the tournament's end is still within the tolerance; 05-07 below is not.
    const match = { tag: "2024-05-06", gegner: ["eva"], turnier: "CUP", einzel: null };
    const key = (more: object) => app.auslosungsZeileZu(rows, { ...match, ...more })?.matchKey;
    // "eva" is found in both "f" and "d"; the row with as many opponents as the match names wins.
    expect(key({})).toBe("f");
    expect(key({ einzel: false })).toBe("d");
    expect(key({ gegner: ["Mia", "Eva"] })).toBe("d");
    expect(key({ tag: "2024-05-07" })).toBeUndefined();
    expect(key({ tag: null })).toBeUndefined();
    // With both keys given, neither day nor opponents are compared; only a differing tournament
    // name rejects the row.
    expect(key({ tournamentId: "t1", matchKey: "d", tag: null, turnier: null })).toBe("d");
    expect(key({ tournamentId: "t1", matchKey: "d", turnier: "Other" })).toBeUndefined();
  });
});
