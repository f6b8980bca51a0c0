/*
 * Runs loadMeeting and the lineup and travel functions beside it against a demo backend that is
 * started once for the file. A test signs in as a demo account, takes a meeting's id from a table,
 * and compares what is read before and after it has written rows past the app or made a table
 * fail. The tests share one database and run in order. Only the faults are cleared between them,
 * so a row that one test writes is still there for the next.
 */
import { afterAll, afterEach, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";
import { DEMO_ACCOUNTS, type DemoName } from "../../../server/demo/accounts";
import type { MeetingPageData } from "./load-meeting";

/**
 * The modules under test are imported dynamically after this. A static import would be evaluated
 * before the backend is started.
 */
const demo = await startDemo();
const meeting = await import("./load-meeting");
const lineup = await import("./lineup/lineup-draft");
afterEach(() => demo.server.faults.clear());
afterAll(() => demo.server.close());

/** The id of the meeting that has a row in a table. */
async function meetingIn(table: string): Promise<string> {
  // A table's name cannot be a query parameter, so it is put into the text. Without an order any
  // row may come first, and an empty table makes the return below throw.
  const { rows } = await demo.server.db.query<{ meeting_id: string }>(
    `select meeting_id from ${table} limit 1`,
  );
  return rows[0]!.meeting_id;
}

/**
 * No team is named, so the side has to follow from the teams of whoever is signed in. The
 * assertion only quiets the type: for an unknown id this still gives null.
 */
const open = async (id: string): Promise<MeetingPageData> => (await meeting.loadMeeting(id, null))!;

test("the lineup is for the team's players, and captains may change it", async () => {
  const id = await meetingIn("mm_begegnung_info");
  const seen: Partial<Record<DemoName, unknown>> = {};
  for (const name of ["lena", "sophie", "magda"] as const) {
    await demo.signIn(name);
    const { heim, offen } = await open(id);
    const { aufgebot, listen } = offen!;
    // The order is that of the expected rows below. Magda's last three values are undefined
    // because she gets the lists but no lineup context at all, while false for sophie is a real
    // answer.
    seen[name] = [
      heim,
      listen?.eigene.length,
      aufgebot?.binKapitaen,
      aufgebot?.places?.length,
      aufgebot?.antragAbgelehnt,
    ];
  }
  expect(seen).toEqual({
    lena: [true, 10, true, 6, false],
    sophie: [true, 10, false, 6, true],
    magda: [true, 10, undefined, undefined, undefined],
  });
  expect(await meeting.loadMeeting("999", null)).toBeNull();
});

test("what a player needs on the way stays known when a later answer has gaps", async () => {
  const { keepEssentials, essentialsKey } = await import("./essentials");
  const { lastKnown } = await import("@/loading/last-known");
  await demo.signIn("sophie");
  const id = await meetingIn("mm_begegnung_info");
  // Reads the kept copy anew at each call, so the state before and after the second keeping can be
  // compared.
  const known = () => lastKnown(essentialsKey(id));
  await keepEssentials(DEMO_ACCOUNTS.sophie.id, await open(id));
  const whole = await known();
  expect(whole?.found).toMatchObject({
    court_hall: expect.any(String),
    point: { treffpunkt: expect.any(String) },
  });
  // The page still loads with this fault, but without its rides. Keeping that poorer page must
  // leave the earlier copy as it was.
  demo.server.faults.set("mm_fahrten_voll", { status: 500 });
  await keepEssentials(DEMO_ACCOUNTS.sophie.id, await open(id));
  expect(await known()).toEqual(whole);
});

test("saving keeps the doubles as they were planned meanwhile", async () => {
  await demo.signIn("lena");
  const meetingId = await meetingIn("mm_begegnung_info");
  const { aufgebot } = (await open(meetingId)).offen!;
  const { teamId } = aufgebot!;
  const places = aufgebot!.places!;
  // The two players of the first double. One of them loses the board in the database below, after
  // `places` was read, so `places` still says 1 for both.
  const [first, second] = places.filter(({ doppel_brett }) => doppel_brett === 1);
  await demo.server.db.exec(
    `update mm_lineups set doppel_brett = null where meeting_id = '${meetingId}' and player_id = '${first!.player_id}'`,
  );
  // The rows to save carry no double board, so the boards in the result can only come from what is
  // stored: null for the first player, 1 for the second.
  const rows = places.map(({ player_id, rolle, position }) => ({ playerId: player_id, rolle, position }));
  const saved = await lineup.saveLineup({ meetingId, teamId, places }, rows);
  const boardOf = (player: string) =>
    saved?.places.find(({ player_id }) => player_id === player)?.doppel_brett;
  expect([first, second].map((place) => boardOf(place!.player_id))).toEqual([null, 1]);
  expect((await open(meetingId)).offen?.aufgebot?.places).toMatchObject(saved!.places);

  // With one player less, who is not to come back with a lineup that was read before.
  const save = (from: typeof places, to: typeof rows) =>
    lineup.saveLineup({ meetingId, teamId, places: from }, to);
  // Both saves of the shorter lineup start from the same old `places`. The full lineup in between
  // is refused with null, as it would bring the dropped player back. The repetition is accepted
  // although its basis is old, because it asks for what is already stored.
  expect(await save(places, rows.slice(1))).not.toBeNull();
  expect(await save(places, rows)).toBeNull();
  expect(await save(places, rows.slice(1))).not.toBeNull();
  expect((await open(meetingId)).offen?.aufgebot?.places).toHaveLength(rows.length - 1);

  // Nor is anybody to get back a place that another captain has put right.
  const right = rows.slice(1).map((row) => ({ ...row, position: row.position && row.position - 1 }));
  // Each position is one lower now, for instance 3 becomes 2, and null stays null. The next save
  // still starts from the old positions and would write them back, so it gets null.
  expect(await save(places.slice(1), right)).not.toBeNull();
  expect(await save(places.slice(1), rows.slice(2))).toBeNull();
});

test("stand-ins have their names, and count with the rating from another of the club's lists", async () => {
  await demo.signIn("lena");
  const id = await meetingIn("mm_begegnung_info");
  const read = async () => (await open(id)).offen!.aufgebot!;
  const { nachbarn, andereAmTag } = await read();
  const sister = nachbarn![0]!;
  const { einzelSumme } = await import("./lineup/lineup-rules");
  // Loads the team again and finds it by its id, so the sum follows the lineup as it stands at the
  // moment of the call.
  const sum = async () => {
    const team = (await read()).nachbarn!.find((one) => one.teamId === sister.teamId)!;
    return einzelSumme(team.spieler, team.format);
  };
  const before = await sum();
  // Finds two rated players who are neither on the team's list nor in any lineup: one from another
  // club and one from the same club. False sorts before true, so the one from the other club comes
  // first.
  const { rows: strangers } = await demo.server.db.query<{
    player_id: string;
    fed_rank: string;
    club: boolean;
  }>(
    `select distinct on (own.club_nr = other.club_nr) player_id, fed_rank, own.club_nr = other.club_nr as club
      from mm_team_players p join mm_teams own using (team_id) join mm_teams other on other.team_id = $1
      where own.season_name = other.season_name and own.fed = other.fed and fed_rank is not null
        and own.contest_category in ('general', 'seniors')
        and player_id not in (select player_id from mm_team_players where team_id = $1)
        and player_id not in (select player_id from mm_lineups)
      order by own.club_nr = other.club_nr`,
    [sister.teamId],
  );
  const [gone, standIn] = strangers;
  expect([gone?.club, standIn?.club]).toEqual([false, true]);
  const first = sister.spieler.find(({ status }) => status === "dabei")!;
  const { meetingId } = andereAmTag!.find((one) => one.teamId === sister.teamId)!;
  const replace = (player: string, next: string) =>
    demo.server.db.query("update mm_lineups set player_id = $1 where player_id = $2 and meeting_id = $3", [
      next,
      player,
      meetingId,
    ]);
  await replace(first.playerId, standIn!.player_id);
  // With a sum of 30, a player of 5 replaced by one of 6.5 has to give 31.5. The rank arrives as
  // text and is converted, and the comparison allows for rounding of fractions.
  expect(await sum()).toBeCloseTo(before! - first.itn! + Number(standIn!.fed_rank));
  await replace(standIn!.player_id, gone!.player_id);
  // A player who is on none of the club's lists makes the whole sum null, instead of a sum that
  // leaves the player out.
  expect(await sum()).toBeNull();
  const { nachbarn: now } = await read();
  const names = now!.flatMap(({ spieler }) => spieler.map(({ name }) => name));
  expect(names.filter((name) => /\d/.test(name))).toEqual([]);
});

test.each(["mm_lineups", "mm_antworten"])(
  "without %s there is nothing to save a lineup over",
  async (table) => {
    await demo.signIn("lena");
    demo.server.faults.set(table, { on: "read", status: 500 });
    const { aufgebot } = (await open(await meetingIn("mm_begegnung_info"))).offen!;
    // Null and not an empty list: a lineup that could not be read must differ from one that has no
    // players yet.
    expect([aufgebot?.binKapitaen, aufgebot?.places]).toEqual([true, null]);
  },
);

test("who could not be asked for is not taken for a stranger", async () => {
  const id = await meetingIn("mm_begegnung_info");
  const seen = async () => {
    const { aufgebot, isIncomplete } = (await open(id)).offen!;
    return [!!aufgebot, isIncomplete];
  };
  // Magda has no part in this team and everything about her could be read, so nothing is missing.
  // Lena's link fails below: she gets no lineup context either, but the page says that it is
  // incomplete.
  await demo.signIn("magda");
  expect(await seen()).toEqual([false, false]);
  await demo.signIn("lena");
  demo.server.faults.set("oetv_links", { status: 500 });
  expect(await seen()).toEqual([false, true]);
});

test("a team hears that its meeting was moved and how to get there, but needs neither for its lineup", async () => {
  // Her meeting of the day was moved to it.
  await demo.signIn("sophie");
  const { rows } = await demo.server.db.query<{ meeting_id: string }>(
    "select meeting_id from mm_verlegungen join mm_meetings using (meeting_id) where team_guest_id = '2501'",
  );
  const id = rows[0]!.meeting_id;
  const seen = async () => {
    const { verlegt, travel, places } = (await open(id)).offen!.aufgebot!;
    return [!!verlegt?.alt, travel?.rides, !!places];
  };
  // An empty list says that the rides were read and there are none. Undefined, after the faults,
  // says that they could not be read. The places are there both times.
  expect(await seen()).toEqual([true, [], true]);
  for (const name of ["mm_fahrten_voll", "mm_verlegung_offen"]) demo.server.faults.set(name, { status: 500 });
  expect(await seen()).toEqual([false, undefined, true]);
});

test("one captain's change of the meeting point leaves what the other has written meanwhile", async () => {
  const { begegnungInfoSetzen, begegnungInfo } = await import("./rides");
  await demo.signIn("lena");
  const id = await meetingIn("mm_begegnung_info");
  const { teamId } = (await open(id)).offen!.aufgebot!;
  const before = await begegnungInfo(id, teamId);
  // `read` is what the captain had seen before typing. By default that is the state at the start,
  // so the saves below act like captains who have not looked since.
  const save = (point: Parameters<typeof begegnungInfoSetzen>[2], read = before) =>
    begegnungInfoSetzen(id, teamId, point, read);
  expect(await save({ notiz: "Bälle mitnehmen" })).toBe(true);
  expect(await save({ treffzeit: "8:30" })).toBe(true);
  const now = await begegnungInfo(id, teamId);
  // The second save had not seen the note, yet the note is still there: a save writes just the
  // fields it was given.
  expect(now).toEqual({ ...before, notiz: "Bälle mitnehmen", treffzeit: "8:30" });
  // The same again, something else unseen, and something else after a look.
  expect(await save({ treffzeit: "8:30" })).toBe(true);
  expect(await save({ treffzeit: "9:00" })).toBe(false);
  expect(await begegnungInfo(id, teamId)).toEqual(now);
  expect(await save({ treffzeit: "9:00" }, now)).toBe(true);
});

test("who leaves first comes first, however the time is written", async () => {
  const { fahrten } = await import("./rides");
  await demo.signIn("lena");
  const id = await meetingIn("mm_begegnung_info");
  const { teamId } = (await open(id)).offen!.aufgebot!;
  // The times are out of order on purpose, and one is missing. Sorted as text, "10:00" would come
  // before "7:45". The "08:20" expected below was in the demo data already.
  await demo.server.db.query(
    `insert into mm_fahrten (meeting_id, team_id, fahrer, abfahrt, plaetze)
      select $1, $2, $3, abfahrt, 1 from unnest(array['10:00', null, '8:30', '7:45']) abfahrt`,
    [id, teamId, DEMO_ACCOUNTS.lena.id],
  );
  const departures = (await fahrten(id, teamId)).map(({ abfahrt }) => abfahrt);
  expect(departures).toEqual(["7:45", "08:20", "8:30", "10:00", null]);
});

test("a board entered on court stands where it belongs, with the players of the lineup", async () => {
  await demo.signIn("jakob");
  const id = await meetingIn("mm_live_matches");
  await demo.server.db.exec(
    `insert into mm_live_matches (meeting_id, match_no, sets) values ('${id}', 8, '[]')`,
  );
  const { brett, hatLiveStand, offen } = await open(id);
  expect(hatLiveStand).toBe(true);
  // Board 8 has no sets yet but is shown. With six singles, number 8 is the second double,
  // although it is only the third board in the list.
  expect(brett.map(({ doppel, position }) => [doppel, position])).toEqual([
    [false, 1],
    [false, 2],
    [true, 2],
  ]);
  const pair = offen?.aufgebot?.places?.filter(({ doppel_brett }) => doppel_brett === 2);
  const players = pair?.map(({ player_id }) => player_id);
  expect(brett[2]?.eigeneIds).toEqual(players);
  // Also once the federation has the first boards.
  await demo.server.db.exec(
    `insert into mm_matches (meeting_id, match_no, game_type, side1_ids, side1_names) values ('${id}', 1, 'single', '{NU1}', '{Eva}')`,
  );
  // One official board is enough for `offen` to be null. The lineups are still loaded, because
  // board 8 has no official row to take its players from.
  expect((await open(id)).brett.at(-1)?.eigeneIds).toEqual(players);
});
