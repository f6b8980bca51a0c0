/*
 * Checks how recordings, draw matches and the user's federation matches find each other, against a
 * test backend and the local store. The tables are filled once for the whole run, while the local
 * recording, the memos and the injected faults are reset before each test. Names, days and ids of
 * the rows are chosen to fit together, so changing one row can break several tests. Much of the
 * checking concerns failures: which ones are passed on and which merely leave a gap in the answer.
 */
import { afterAll, beforeEach, describe, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { shortLog } from "@/engine/test-log";
import type { OetvDrawMatchRow } from "@/federation/types";
import { aMatch, anEvent, aPlayer } from "@/store/match-builder";

/**
 * The modules under test are imported dynamically because static imports would be evaluated before
 * the backend has started.
 */
const { server, account, insert } = await startSignedIn();
const app = {
  ...(await import("@/backend/memo")),
  ...(await import("@/federation/draw-matches")),
  ...(await import("@/store/events")),
  ...(await import("@/store/matches")),
  ...(await import("./official-match")),
  ...(await import("./oetv-match-detail")),
  ...(await import("./resolve")),
};
afterAll(() => server.close());

/**
 * The percent sign and the asterisk act as wildcards in database filters. Taken as such, this name
 * would also fit "1000 Open (AxB)", the name of tournament u, so finding t shows that they are
 * matched literally.
 */
const SPONSORED = "100% Open (A*B)";
const { rows } = await server.db.query<{ id: string }>(
  "insert into auth.users (email, email_confirmed_at) values ('eva@example.org', now()) returning id",
);
/**
 * A second account, needed for a recording that is not the user's own.
 */
const eva = rows[0]!.id;

// This number ties the account to the second side of the draw match below, hence meineSeite 2 in
// the detail.
await insert("oetv_links", { user_id: account, nu_intern_nr: "NU1", firstname: "Anna", lastname: "Gruber" });
// Neither tournament has dates. The test with several tournaments of one name relies on that when
// it removes its own rows.
await insert(
  "oetv_tournaments",
  { tournament_id: "t", name: `${SPONSORED} 2025` },
  { tournament_id: "u", name: "1000 Open (AxB) 2025" },
);
await insert("oetv_draw_matches", {
  tournament_id: "t",
  match_key: "d",
  scheduled: "2025-05-03T09:00:00Z",
  side1_ids: ["NU2"],
  side1_names: ["Zoë Müller"],
  side2_ids: ["NU1"],
  side2_names: ["Anna Gruber"],
});
// Two matches on the same day in the same tournament, so only the opponent tells them apart. The
// first one stores its opponent as JSON text, without the diaeresis that the draw has, and must
// still be recognised.
await insert(
  "oetv_matches",
  ...["m", "n"].map((match_key) => ({
    user_id: account,
    match_key,
    played_on: "2025-05-03",
    tournament: SPONSORED,
    single: true,
    opponent_name: match_key === "m" ? '{"firstname":"Zoe","lastname":"Müller"}' : "Ida",
  })),
);
// Only the draw sheet of the first competition is expected for the match, since it is a singles
// match.
await insert(
  "oetv_competitions",
  ...["Herren", "Herren Doppel", "Mixed"].map((name, i) => ({
    competition_id: String(i),
    tournament_id: "t",
    name,
    draw_pdf_url: "https://example.org/draw.pdf",
  })),
);

const players = [aPlayer("A", "Anna Gruber"), aPlayer("B", "Zoe Müller")];
/**
 * Tied to the draw match by tournament and match key, and to the account by its profile id.
 */
const recording = aMatch({
  id: "r",
  tracker_profile_id: account,
  status: "finished",
  oetv_tournament_id: "t",
  oetv_match_key: "d",
  finished_at: "2025-05-03T10:00:00.000Z",
  players,
});
// One published recording by the user and one by somebody else, so each test can see which of them
// is picked.
await insert(
  "oetv_match_recordings",
  ...[account, eva].map((recorded_by) => ({
    tournament_id: "t",
    match_key: "d",
    recorded_by,
    recorder_name: recorded_by === eva ? "Eva" : "Anna",
    payload: { match: { players }, stats: { v: 2 } },
    updated_at: "2025-05-03T10:00:00Z",
  })),
);
const draw = (await app.drawMatchByKey("t", "d")) as OetvDrawMatchRow;

// Memos are emptied along with the faults, so that an answer remembered from one test cannot hide
// a fault set in the next. The match is deleted before it is saved again, which also gets rid of
// entries that a test has added to its log.
beforeEach(async () => {
  server.faults.clear();
  app.leereAlleMemos();
  await app.deleteMatch("r");
  await app.saveMatch(recording);
  // In this shorthand "a" is a whole game for the first side and "1" a single point: 4 + 1 gives
  // the 5 points and the score 1:0 expected below.
  for (const event of shortLog("a1")) await app.appendEventRow(anEvent("r", event.seq, { event }));
});

describe("the recordings of a federation match", () => {
  // With a link's id the anchor is left out, so the recording can be found by that id alone and no
  // published ones are loaded.
  const resolve = (uid: string | null = account, hinweis: string | null = null) =>
    app.ladeEigeneZurVerbandspartie({
      anker: hinweis ? null : { world: "itn", tournamentId: "t", matchKey: "d" },
      hinweis,
      verband: { playedOn: "2025-05-03", gegner: ["Zoë Müller"] },
      uid,
    });

  // The user's published recording stays null here because the device has a usable one.
  test("are the own one on this device and the newest by somebody else", async () => {
    const { lokal, veroeffentlicht, fremde } = await resolve();
    expect(lokal).toMatchObject({ punkte: 5, nachgespielterStand: "1:0", timeline: { length: 5 } });
    expect([veroeffentlicht, fremde?.recorder_name]).toEqual([null, "Eva"]);
  });

  test("include the own published one where the device's makes no sense", async () => {
    // The first entry of a log is added again under a new id at the end, which makes the replay
    // fail. The local evaluation then becomes null, and that opens the way for the published
    // recording.
    await app.appendEventRow(anEvent("r", 6, { event: { ...shortLog("")[0]!, id: "again", seq: 6 } }));
    const { lokal, veroeffentlicht } = await resolve();
    expect(lokal).toBeNull();
    expect(veroeffentlicht).toMatchObject({ name: "Anna", stats: null, recordedBy: account });
  });

  // The empty object only asks that there is some recording by another person.
  test("are only other people's for a guest", async () => {
    expect(await resolve(null)).toMatchObject({ lokal: null, veroeffentlicht: null, fremde: {} });
  });

  test("can be named by a link, and are found without a connection", async () => {
    // Local reads still work, whereas the published recordings count as missing instead of failing
    // the whole answer.
    server.faults.set("rest", { cut: "before" });
    expect((await resolve(account, "r")).lokal?.punkte).toBe(5);
    expect(await resolve()).toMatchObject({ lokal: { punkte: 5 }, fremde: null });
  });
});

test("a draw match leads to the own recording and the own result", async () => {
  expect(await app.ladeAkteZurAuslosung(draw, account)).toEqual({
    lokal: { id: "r", punkte: 5 },
    verbandKey: "m",
  });
  // Without a scheduled day the official match is not found, although the names still fit.
  expect(await app.ladeAkteZurAuslosung({ ...draw, scheduled: null }, account)).toMatchObject({
    verbandKey: null,
  });
  // Compares by identity: a guest gets the shared constant before anything is read.
  expect(await app.ladeAkteZurAuslosung(draw, null)).toBe(app.KEINE_AKTE_ZUR_PARTIE);
  server.faults.set("oetv_matches", { status: 500 });
  expect(await app.ladeAkteZurAuslosung(draw, account)).toMatchObject({
    lokal: { id: "r" },
    verbandKey: null,
  });
});

test("a recording leads to the federation's result, unless that cannot be read", async () => {
  expect((await app.verbandsPartieZuAnker("t", "d", recording))?.match_key).toBe("m");
  // The opponent differs from the one in the draw, so the federation's result must not be attached
  // to this recording.
  const earlier = { ...recording, players: [aPlayer("A", "Anna Gruber"), aPlayer("B", "Carla")] };
  expect(await app.verbandsPartieZuAnker("t", "d", earlier)).toBeNull();
  // Unlike the way from the draw, which turns the same fault into a null key, this one passes the
  // error on.
  server.faults.set("oetv_matches", { status: 500 });
  await expect(app.verbandsPartieZuAnker("t", "d", recording)).rejects.toMatchObject({ code: "XX000" });
});

// One id has a match without a log, one has five points and one has no match at all.
test("only matches with points lead to an analysis", async () => {
  await app.saveMatch(aMatch({ id: "typed" }));
  expect(await app.lokaleMitPunkten(["typed", "r", "gone"])).toEqual(new Set(["r"]));
});

describe("an own ÖTV match", () => {
  test("comes with its tournament, draw and day", async () => {
    const detail = await app.loadOetvMatchDetail("m");
    expect(detail).toMatchObject({
      match: { opponent_name: "Zoe Müller" },
      tag: [{ match_key: "m" }, { match_key: "n" }],
      tournamentId: "t",
      pdfs: [{ name: "Herren" }],
      draw: { match_key: "d" },
      meineSeite: 2,
    });
  });

  // Both new tournaments bear the same name. The match was played on 3 May 2025, so the one dated
  // a day later wins over the one a year earlier. It has no draw matches, hence the null draw.
  test("belongs to the tournament that ran that day where several have the same name", async () => {
    const played = (tournament_id: string, day: string) => ({
      tournament_id,
      name: SPONSORED,
      start_date: day,
      end_date: day,
    });
    await insert("oetv_tournaments", played("earlier", "2024-05-04"), played("then", "2025-05-04"));
    expect(await app.loadOetvMatchDetail("m")).toMatchObject({ tournamentId: "then", draw: null });
    // The tables are not reset between tests, so the dated rows have to go.
    await server.db.exec("delete from oetv_tournaments where start_date is not null");
  });

  test("that does not exist is told from one that cannot be read", async () => {
    expect(await app.loadOetvMatchDetail("gone")).toBeNull();
    // A failing tournament lookup costs only the tournament, while a failing match lookup rejects,
    // so that it is not mistaken for the null of an unknown key.
    server.faults.set("oetv_tournaments", { status: 500 });
    expect(await app.loadOetvMatchDetail("m")).toMatchObject({
      match: { match_key: "m" },
      tournamentId: null,
    });
    server.faults.set("oetv_matches", { status: 500 });
    await expect(app.loadOetvMatchDetail("m")).rejects.toMatchObject({ code: "XX000" });
  });
});
