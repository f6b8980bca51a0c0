/*
 * Runs the federation loaders, the recordings and the restoring of earlier GLTA results against
 * one shared test backend. Tests write rows through insert or SQL and read them back through the
 * app's functions, while server.faults makes chosen tables, columns or functions fail. Many
 * loaders remember their answer, so memos are emptied before each test, and a test that needs a
 * fresh read within itself discards them explicitly.
 */
import { afterAll, beforeEach, describe, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { MatchRow } from "@/store/types";
import type { OetvDrawMatchRow } from "./types";

/**
 * Comes before the dynamic imports so that the app modules load with the backend already running.
 */
const { server, account, insert } = await startSignedIn();
const app = {
  ...(await import("@/backend/client")),
  ...(await import("@/backend/memo")),
  ...(await import("@/backend/pages")),
  ...(await import("./draw-matches")),
  ...(await import("./recordings")),
  ...(await import("./oetv/mirror")),
  ...(await import("./rating/load-profiles")),
  ...(await import("./glta/seed")),
  ...(await import("@/store/meta")),
};
afterAll(() => server.close());

// The recordings table is missing from this list; the tests that use it empty it in a hook of
// their own.
beforeEach(async () => {
  server.faults.clear();
  app.leereAlleMemos();
  await server.db.exec(
    "truncate oetv_links, oetv_matches, oetv_draw_matches, oetv_player_matches, oetv_player_stats",
  );
});

describe("the own federation data", () => {
  const match = (match_key: string, more = {}) => ({ user_id: account, match_key, ...more });

  test("a career of more than a page is complete, and names are plain text", async () => {
    // The same record is stored once as an object and once as JSON text, and both must come out as
    // "Eva Huber".
    const record = { firstname: "Eva", lastname: "Huber" };
    await insert(
      "oetv_matches",
      ...Array.from({ length: 1000 }, (_, i) => match(`m${i}`, { played_on: "2024-05-01" })),
      match("named", {
        played_on: "2020-05-01",
        opponent_name: record,
        double_partner: JSON.stringify(record),
      }),
    );
    const rows = await app.listOetvMatches();
    expect(rows).toHaveLength(1001);
    expect(rows.at(-1)).toMatchObject({ opponent_name: "Eva Huber", double_partner: "Eva Huber" });

    // Asked again, a career in which nothing has changed is the same list, and any change is seen.
    app.listOetvMatches.verwerfen();
    // toBe compares identity: although the list was discarded and read again, the very same array
    // comes back.
    expect(await app.listOetvMatches()).toBe(rows);
    await server.db.query("update oetv_matches set discarded = true where match_key = 'm7'");
    app.listOetvMatches.verwerfen();
    expect((await app.listOetvMatches()).filter(({ discarded }) => discarded)).toHaveLength(1);
  });

  test("a page that fails fails the whole list, which is then asked for again", async () => {
    // A full first page of 1000 rows makes the loader ask for the second, which is the one that
    // fails.
    await insert("oetv_matches", ...Array.from({ length: 1000 }, (_, i) => match(`m${i}`)));
    server.faults.set("oetv_matches", { fromPage: 2, status: 500 });
    await expect(app.listOetvMatches()).rejects.toMatchObject({ code: "XX000" });
    server.faults.clear();
    expect(await app.listOetvMatches()).toHaveLength(1000);
  });

  test("the link ends at the account's wish", async () => {
    await insert("oetv_links", { user_id: account, nu_intern_nr: "NU1" });
    expect(await app.getMyOetvLink()).toMatchObject({ nu_intern_nr: "NU1" });
    // The fault hits writes only, so the link can still be read afterwards to show that the
    // refused removal left it in place.
    server.faults.set("oetv_links", { message: "not now", on: "write" });
    await expect(app.unlinkOetv()).rejects.toThrow("not now");
    expect(await app.getMyOetvLink()).not.toBeNull();
    server.faults.clear();
    await app.unlinkOetv();
    expect(await app.getMyOetvLink()).toBeNull();
  });
});

describe("the draw match of a played match", () => {
  // Ids are derived from the names, so player A has the id NU-A. Unless more says otherwise, the
  // match is set for 8:00 UTC on 3 May.
  const draw = (match_key: string, side1: string, side2: string, more = {}) => ({
    tournament_id: "t1",
    match_key,
    side1_names: side1.split("/"),
    side2_names: side2.split("/"),
    side1_ids: side1.split("/").map((name) => `NU-${name}`),
    side2_ids: side2.split("/").map((name) => `NU-${name}`),
    scheduled: "2024-05-03T08:00:00Z",
    ...more,
  });
  const find = async (own: string, opponents: string, day?: string) =>
    (await app.findDrawMatchByNames(own.split("/"), opponents.split("/"), day))?.match_key;

  test("is found by names from either side", async () => {
    // The quotation mark and the apostrophe show that names with special characters survive the
    // way into the query.
    await insert("oetv_draw_matches", draw("a", "Zoë Maier", 'Jo "Ace" O\'Neil'), draw("b", "X", "Y"));
    expect(await find("zoe maier", 'Jo "Ace" O\'Neil')).toBe("a");
    // Typographic quotes, surrounding blanks and swapped sides still lead to the same match.
    expect(await find("Jo “Ace” O’Neil", " Zoë Maier ")).toBe("a");
    // Both people exist, but in different matches, so nothing may be found.
    expect(await find("Zoë Maier", "Y")).toBeUndefined();
  });

  test("is singles where singles were played, and nothing where two fit", async () => {
    // A and B face each other in both rows, so the number of names on a side has to tell singles
    // from doubles.
    await insert("oetv_draw_matches", draw("single", "A", "B"), draw("double", "A/C", "B/D"));
    expect(await find("A", "B")).toBe("single");
    expect(await find("A/C", "B/D")).toBe("double");
    // The same singles with the sides swapped makes a second candidate, and neither is preferred.
    await insert("oetv_draw_matches", draw("again", "B", "A"));
    expect(await find("A", "B")).toBeUndefined();
  });

  test("was played within a day of its time", async () => {
    await insert("oetv_draw_matches", draw("a", "A", "B"));
    // From 8:00 on 3 May, the 4th is within a day and the 5th is not.
    expect(await find("A", "B", "2024-05-04")).toBe("a");
    expect(await find("A", "B", "2024-05-05")).toBeUndefined();
  });

  test("is not guessed among too many", async () => {
    await insert("oetv_draw_matches", draw("a", "A", "B"));
    // B now stands in 200 rows. Only one of them has A on the other side, but the search by names
    // gives up on so many.
    await insert("oetv_draw_matches", ...Array.from({ length: 199 }, (_, i) => draw(`${i}`, "X", "B")));
    expect(await find("A", "B")).toBeUndefined();
    // Starting from the player's id avoids the crowd, because NU-A occurs in a single row.
    expect(await app.drawMatchByPlayer("NU-A", ["B"])).toMatchObject({ match_key: "a" });
  });

  test("is never one that a newer draw replaced, unless it was played", async () => {
    const superseded_at = "2024-05-02T08:00:00Z";
    // A result of blanks does not count as played, so the replaced row stays hidden, even when
    // asked for by its key.
    await insert(
      "oetv_draw_matches",
      draw("old", "A", "B", { superseded_at, result: " " }),
      draw("new", "A", "B"),
    );
    expect(await find("A", "B")).toBe("new");
    expect(await app.drawMatchByKey("t1", "old")).toBeNull();
    await server.db.exec("update oetv_draw_matches set result = '6:4 6:4' where match_key = 'old'");
    // With a result the replaced row becomes visible again and stands beside the new one.
    expect((await app.drawFor("t1")).map((row) => row.match_key).sort()).toEqual(["new", "old"]);
    // The new draw has taken the match over, in a later round and with the sides the other way round.
    await server.db.exec("delete from oetv_draw_matches where match_key = 'new'");
    // Side 2 is A here, and 4:6 4:6 seen from B is the 6:4 6:4 of the old row. Both rows therefore
    // describe one match, and the current one is returned instead of nothing.
    await insert(
      "oetv_draw_matches",
      draw("taken over", "B", "A", { winner_side: 2, round_info: "½ F", result: "4:6 4:6" }),
    );
    expect(await find("A", "B")).toBe("taken over");
  });

  test("a failed read is told apart only where it is asked for", async () => {
    server.faults.set("oetv_draw_matches", { code: "XX000" });
    // Without streng a failed read looks like a match that does not exist. The search by names has
    // no such option and rejects.
    expect(await app.drawMatchByKey("t1", "a")).toBeNull();
    await expect(app.drawMatchByKey("t1", "a", { streng: true })).rejects.toMatchObject({ code: "XX000" });
    await expect(find("A", "B")).rejects.toMatchObject({ code: "XX000" });
  });

  test("is read from a backend that does not mark replaced rows yet", async () => {
    await insert("oetv_draw_matches", draw("a", "A", "B"));
    server.faults.set("oetv_draw_matches.superseded_at", { missing: true });
    // The query is handed over as a function of its columns, so it can be built with another list
    // when the backend lacks superseded_at.
    const rows = await app.ohneUeberholte(
      (columns) =>
        app.backend
          .from("oetv_draw_matches")
          .select(columns)
          .overrideTypes<OetvDrawMatchRow[], { merge: false }>(),
      `match_key, ${app.FRISCHE_SPALTEN}`,
    );
    expect(rows).toMatchObject([{ match_key: "a" }]);
  });
});

describe("published recordings", () => {
  const anchor = { tournamentId: "t1", matchKey: "Herren|½ F|1" };
  // Both calls in a test come from the same account, so publishing the same match again has to
  // replace the earlier row. Only a finished recording has a winner.
  const publish = (matchKey: string, live: boolean) =>
    app.upsertRecording({
      tournamentId: "t1",
      matchKey,
      recorderName: "Anna",
      scoreSummary: live ? "6:4 2:1" : "6:4 6:4",
      winnerSide: live ? null : "A",
      payload: { match: { id: "m1", players: [] as MatchRow["players"] } as MatchRow, stats: { version: 1 } },
      live,
    });

  beforeEach(() => server.db.exec("truncate oetv_match_recordings"));

  test("keep one row a recorder, whose list leaves out the statistics", async () => {
    await publish(anchor.matchKey, true);
    expect(await app.liveNow("t1")).toMatchObject([{ score_summary: "6:4 2:1", payload: null }]);
    await publish(anchor.matchKey, false);
    expect(await app.liveNow("t1")).toEqual([]);
    // The rest of the array must be empty, which proves that the second publishing added no row.
    const [row, ...none] = await app.recordingsFor("t1", anchor.matchKey);
    expect(none).toEqual([]);
    expect(row).toMatchObject({ score_summary: "6:4 6:4", payload: { match: { id: "m1" } } });
    expect(app.payloadOf(row!)).not.toHaveProperty("stats");
    // The statistics are still stored; they come only when one recording is read by its id.
    expect((await app.recordingById(row!.id))?.payload).toHaveProperty("stats");
    expect(await app.recordingCounts("t1")).toEqual(new Map([[anchor.matchKey, 1]]));
  });

  test("are live while somebody renews them", async () => {
    await publish(anchor.matchKey, true);
    // The trigger is off during the update so that the backdated time stays in the row, and is
    // switched on again for later writes.
    const writtenAgo = (time: string) =>
      server.db.exec(`alter table oetv_match_recordings disable trigger stamp;
        update oetv_match_recordings set updated_at = now() - interval '${time}';
        alter table oetv_match_recordings enable trigger stamp`);
    const isLive = async () => [
      (await app.liveNow("t1")).length,
      (await app.recordingsFor("t1", anchor.matchKey))[0]?.live,
    ];
    await writtenAgo("14 minutes");
    expect(await isLive()).toEqual([1, true]);
    // The limit lies between 14 and 16 minutes. The stored live flag has not changed, so the
    // readers must work out from the row's age that nobody renews it.
    await writtenAgo("16 minutes");
    expect(await isLive()).toEqual([0, false]);
  });

  test("are found for many matches at once, of one recorder where one is named", async () => {
    await publish(anchor.matchKey, false);
    // One anchor has no recording and one has no tournament; neither may appear in the result or
    // spoil the query.
    const anchors = [anchor, { ...anchor, matchKey: "other" }, { tournamentId: "", matchKey: "x" }];
    const found = new Set([app.ankerSchluessel(anchor.tournamentId, anchor.matchKey)]);
    expect(await app.aufzeichnungenZu(anchors)).toEqual(found);
    expect(await app.aufzeichnungenZu(anchors, account)).toEqual(found);
    expect(await app.aufzeichnungenZu(anchors, "somebody else")).toEqual(new Set());
  });
});

describe("profiles of many players", () => {
  test("come from one load, and lack only what could not be read", async () => {
    const matches = Array.from({ length: 5 }, (_, i) => ({
      player_id: "NU1",
      match_key: `${i}`,
      played_on: "2024-06-10",
      won: true,
      result: "6:4 6:4",
      fed_rank: 6,
      opponent_rank: 6,
    }));
    await insert("oetv_player_matches", ...matches);
    await insert(
      "oetv_player_stats",
      { player_id: "NU1", birthyear: 1990 },
      { player_id: "NU2", birthyear: 1980 },
    );
    // NU1 is asked for twice and one id is empty, yet one profile results. NU2 has a birth year
    // but no matches, and gets none.
    const profiles = await app.ladeProfile(["NU1", "NU2", "NU1", ""], "2024-06-20");
    expect([...profiles.keys()]).toEqual(["NU1"]);
    expect(profiles.get("NU1")).toMatchObject({ birthyear: 1990, form: { anzeige: 24 } });

    // Without emptying the memos, the earlier load could answer and the fault would never be met.
    // The failed statistics then cost only the birth year.
    (await import("@/backend/memo")).leereAlleMemos();
    server.faults.set("oetv_player_stats", { code: "XX000" });
    expect((await app.ladeProfile(["NU1"], "2024-06-20")).get("NU1")).toMatchObject({ birthyear: null });
  });

  test("are asked for in blocks, and in halves where an answer is full", async () => {
    const ids = Array.from({ length: 31 }, (_, i) => `NU${i}`);
    // The repeated NU0 and the empty id are dropped, so 31 ids remain: 15 + 15 + 1.
    expect(app.bloecke([...ids, "NU0", ""]).map((block) => block.length)).toEqual([15, 15, 1]);
    // NU0 has more rows than an answer holds, the others two each.
    const rowsOf = (id: string) => Array.from({ length: id === "NU0" ? 45 : 2 }, (_, i) => `${id}.${i}`);
    const asked: string[] = [];
    // An answer of 20 rows counts as full. Four ids fill it and are halved; the half with NU0 is
    // full again and is halved once more. NU0 alone cannot be split, so its 45 rows are paged from
    // 0, 20 and 40.
    const rows = await app.holeVollstaendig(
      ids.slice(0, 4),
      async (part, from) => {
        asked.push(`${part.length} from ${from}`);
        return part.flatMap(rowsOf).slice(from, from + 20);
      },
      20,
    );
    expect(asked).toEqual([
      "4 from 0",
      "2 from 0",
      "2 from 0",
      "1 from 0",
      "1 from 0",
      "1 from 20",
      "1 from 40",
    ]);
    // 45 rows of NU0 and two each of three others make 51. The equal length shows that full
    // answers were not kept next to those of their halves.
    expect(new Set(rows).size).toBe(51);
    expect(rows).toHaveLength(51);
  });
});

test("earlier GLTA results reach a new device once, and never replace what it has", async () => {
  // Stores only the first form, bare points, so the restored value also shows the conversion.
  const store = (points: number) =>
    server.db.query("update profiles set glta_seed = $1 where id = $2", [{ singles: [points] }, account]);
  await app.restoreGltaSeed(account);
  expect(await app.getMeta("glta_seed")).toBeNull();

  await store(100);
  server.faults.set("mein_profil_links", { status: 500 });
  // The failed read neither rejects nor writes anything, which leaves the next attempt free to
  // succeed.
  await app.restoreGltaSeed(account);
  expect(await app.getMeta("glta_seed")).toBeNull();

  server.faults.clear();
  await app.restoreGltaSeed(account);
  await store(200);
  // The account now says 200, but the device already has a value and keeps its 100.
  await app.restoreGltaSeed(account);
  expect(JSON.parse((await app.getMeta("glta_seed"))!)).toMatchObject({
    singles: [100],
    singles_v2: [{ points: 100 }],
  });
});
