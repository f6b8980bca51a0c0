/*
 * Checks the rules that the database keeps for team championships, from answers and line-ups to
 * season plans, captains, deadlines and shared rides. The tests share one backend in memory and
 * four accounts, made once. Rows are prepared through backend.db, past the access rules, while the
 * attempts go through each account's own client. The order of the tests matters: some build on
 * rows left by earlier ones, and many delete what they added so that later counts hold.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "./backend";
import { type Account, endOtherwise, signIn } from "./testing";

// Rights end some time after a season, so this one lies far ahead.
const SATURDAY = "2083-05-08";

let backend: Backend;
let captain: Account;
let second: Account;
let player: Account;
let stranger: Account;

beforeAll(async () => {
  backend = await startBackend();
  captain = await signIn(backend, "captain@example.org", "Kim");
  second = await signIn(backend, "second@example.org", "Sina");
  player = await signIn(backend, "player@example.org", "Pia");
  stranger = await signIn(backend, "stranger@example.org", "Stan");
  // The links tie each account to a federation number, which lists and leaders use: Kim is NU1 and
  // leads team 10, Sina is NU3 and leads 11, Stan is NU9 and leads 20 of the other club. Pia, NU2,
  // leads none but stands on the lists of 10 and 11, so both meetings concern her. 22:30 UTC on 7
  // May is 00:30 on 8 May in Vienna, which puts m1 on the same day as m2.
  await backend.db.exec(`
    insert into oetv_links (user_id, nu_intern_nr) values
      ('${captain.id}', 'NU1'), ('${second.id}', 'NU3'), ('${player.id}', 'NU2'), ('${stranger.id}', 'NU9');
    insert into mm_clubs values ('TTV', '1', 'TC Nord'), ('TTV', '2', 'TC Süd');
    insert into mm_teams (team_id, fed, club_nr, name, season_name, leader_player_id) values
      ('10', 'TTV', '1', 'Damen 1', 'Sommer 2083', 'NU1'), ('11', 'TTV', '1', 'Damen 2', 'Sommer 2083', 'NU3'),
      ('20', 'TTV', '2', 'Damen 1', 'Sommer 2083', 'NU9');
    insert into mm_team_players (team_id, player_id, rank) values ('10', 'NU1', 1), ('10', 'NU2', 2), ('11', 'NU2', 1), ('20', 'NU9', 1);
    -- Half past midnight in Vienna is still Friday in the server's time.
    insert into mm_meetings (meeting_id, team_home_id, team_guest_id, home, guest, scheduled) values
      ('m1', '10', '20', 'TC Nord 1', 'TC Süd 1', '2083-05-07T22:30:00Z'), ('m2', '21', '11', 'TC West', 'TC Nord 2', '2083-05-08T12:00:00Z')`);
});
afterAll(() => backend.close());

/**
 * Reads what the account itself may see, oldest first. Several tests compare the whole list, so a
 * notification left over from an earlier test would show up here.
 */
const kinds = async ({ client }: Account) =>
  (await client.from("notifications").select("kind").order("created_at")).data?.map((row) => row.kind);

test("a player's day gathers all meetings, and the answer in force", async () => {
  const answer = { user_id: player.id, spieltag: SATURDAY, status: "kann", player_id: "" };
  const forPlayer = {
    player_id: "NU2",
    spieltag: SATURDAY,
    status: "doppel",
    team_id: "10",
    notiz: "sagt sie",
  };
  // A function rather than a value, because the same view is read again after the answer has
  // changed.
  const days = async () =>
    (
      await player.client
        .from("mm_meine_spieltage")
        .select("spieltag, meeting_ids, gegner, heim, kollision, antwort")
    ).data;

  // 42501 is PostgreSQL's code for a missing right. Even the player is refused here: this is the
  // captains' way of answering for her, and she has mm_availability for her own answer.
  expect((await player.client.from("mm_availability_kapitaen").upsert(forPlayer)).error?.code).toBe("42501");
  expect((await stranger.client.from("mm_availability_kapitaen").upsert(forPlayer)).error?.code).toBe(
    "42501",
  );
  expect((await captain.client.from("mm_availability_kapitaen").upsert(forPlayer)).error).toBeNull();
  // Pia's two teams play on one day, so the view returns a single row with both meetings, in
  // matching order: at home against TC Süd 1, away at TC West. Two meetings on a day set
  // kollision.
  const day = {
    spieltag: SATURDAY,
    meeting_ids: ["m1", "m2"],
    gegner: ["TC Süd 1", "TC West"],
    heim: [true, false],
    kollision: true,
  };
  // With no answer of her own, the captain's "doppel" holds. Once she answers "kann" herself, hers
  // takes its place, though the captain's row was not withdrawn.
  expect(await days()).toEqual([{ ...day, antwort: "doppel" }]);
  expect((await player.client.from("mm_availability").upsert(answer)).error).toBeNull();
  expect(await days()).toEqual([{ ...day, antwort: "kann" }]);

  const answers = ({ client }: Account) =>
    client.from("mm_antworten").select("player_id, status, vom_kapitaen");
  // The captain sees one row for the player, not one per source, and vom_kapitaen is false because
  // the player's own answer is the one in force. The captain of the opposing team sees nothing.
  expect((await answers(captain)).data).toEqual([{ player_id: "NU2", status: "kann", vom_kapitaen: false }]);
  expect((await answers(stranger)).data).toEqual([]);
});

test("only captains set the line-up, and a later refusal reaches them", async () => {
  const place = { meeting_id: "m1", team_id: "10", player_id: "NU2", rolle: "einzel", position: 1 };
  // Saves a line-up in two steps, a delete and an insert. The result of the delete isn't looked
  // at; a missing right shows in the code of the insert.
  const replace = async ({ client }: Account, position = 1) => {
    await client.from("mm_lineups").delete().eq("meeting_id", "m1").eq("team_id", "10");
    return (await client.from("mm_lineups").insert({ ...place, position })).error?.code;
  };
  expect(await replace(player)).toBe("42501");
  expect(await replace(captain)).toBeUndefined();
  expect(await replace(captain)).toBeUndefined();
  // Saved twice, told once; and of another place only the new one stays.
  expect(await kinds(player)).toEqual(["mm_aufgestellt"]);
  // The place moves from 1 to 2. The notification that named place 1 gives way to one with 2, so
  // the list still holds one row.
  await replace(captain, 2);
  const told = await player.client.from("notifications").select("data->einzel");
  expect(told.data).toEqual([{ einzel: 2 }]);
  // The embedded mm_meetings shows that she may read the meeting as well as her own place in it.
  expect((await player.client.from("mm_lineups").select("player_id, mm_meetings(meeting_id)")).data).toEqual([
    { player_id: "NU2", mm_meetings: { meeting_id: "m1" } },
  ]);
  expect((await stranger.client.from("mm_lineups").select("*")).data).toEqual([]);
  const answer = (status: string) =>
    player.client.from("mm_availability").update({ status }).eq("spieltag", SATURDAY);
  // Taken back it is forgotten, so that the one of the evening before is told again.
  for (const [status, told] of [
    ["nein", ["mm_absage"]],
    ["kann", []],
    ["nein", ["mm_absage"]],
  ] as const) {
    // Changes the row that the test before this one left for Saturday; without that row the update
    // would match nothing and no notification would come.
    await answer(status);
    expect(await kinds(captain)).toEqual(told);
  }
  // After rain they play on Sunday, and somebody who can't come then either has to say so anew.
  const move = (days: string) =>
    backend.db.exec(
      `update mm_meetings set scheduled = scheduled + interval '${days}' where meeting_id = 'm1'`,
    );
  // Moves m1 from Saturday to Sunday, 9 May. The Saturday refusal stays as it is, so the new one
  // for Sunday makes two.
  await move("1 day");
  const onSunday = { user_id: player.id, spieltag: "2083-05-09", status: "nein", player_id: "" };
  await player.client.from("mm_availability").insert(onSunday);
  expect(await kinds(captain)).toEqual(["mm_absage", "mm_absage"]);
  // Takes the Sunday answer back and returns m1 to its old time, which later tests count on.
  await player.client.from("mm_availability").delete().eq("spieltag", onSunday.spieltag);
  await move("-1 day");
  // An empty list clears the line-up, and the player's notification about her place goes with it.
  await captain.client.rpc("mm_aufstellung_ersetzen", { p_meeting_id: "m1", p_team_id: "10", p_zeilen: [] });
  expect(await kinds(player)).toEqual([]);
});

test("a captain reads no refusal any more of a stand-in who can play after all", async () => {
  await backend.db.exec(`insert into mm_team_players (team_id, player_id) values ('11', 'NU3');
    insert into mm_lineups (meeting_id, team_id, player_id, rolle) values ('m1', '10', 'NU3', 'ersatz')`);
  // Filters by the player the notification is about, since refusals from other tests may still be
  // in Kim's list.
  const told = async () =>
    (await captain.client.from("notifications").select("kind").eq("data->>player_id", "NU3")).data?.length;
  const answer = { user_id: second.id, spieltag: SATURDAY, status: "nein", player_id: "" };
  await second.client.from("mm_availability").insert(answer);
  expect(await told()).toBe(1);
  // She withdraws the answer instead of changing it to "kann", and that too removes what the
  // captain was told.
  await second.client.from("mm_availability").delete().eq("spieltag", SATURDAY);
  expect(await told()).toBe(0);
  await backend.db.exec("delete from mm_lineups; delete from mm_team_players where player_id = 'NU3'");
});

test("a line-up and a season plan are replaced whole or not at all, by captains alone", async () => {
  // The order of the arguments gives the places: "NU2", "NU1" become positions 1 and 2.
  const lineUp = ({ client }: Account, ...players: string[]) =>
    client.rpc("mm_aufstellung_ersetzen", {
      p_meeting_id: "m1",
      p_team_id: "10",
      p_zeilen: players.map((player_id, n) => ({ player_id, rolle: "einzel", position: n + 1 })),
    });
  const plan = ({ client }: Account, ...players: string[]) =>
    client.rpc("mm_saisonplan_ersetzen", {
      p_fed: "TTV",
      p_club_nr: "1",
      p_mannschaft: "Damen 1",
      p_saison: "Sommer 2083",
      p_gegner_club_nr: "2",
      p_gegner_mannschaft: "Damen 1",
      p_spieler: players,
    });
  // Reads as the captain whoever made the attempt, because a stranger would see an empty list even
  // if the rows were still there.
  const stored = async (table: string, order: string) =>
    (await captain.client.from(table).select("player_id").order(order)).data?.map((row) => row.player_id);

  // Each row holds who tries, the players, the expected error code and the players stored
  // afterwards. The rows run in order: the three refused ones must leave NU2, NU1 from the first,
  // which shows that a failed call removes nothing. 23505 is PostgreSQL's code for a duplicate
  // key.
  const lineUps: [Account, string[], string | undefined, string[]][] = [
    [captain, ["NU2", "NU1"], undefined, ["NU2", "NU1"]],
    // From another club's list, or named twice.
    [captain, ["NU1", "NU9"], "42501", ["NU2", "NU1"]],
    [captain, ["NU1", "NU1"], "23505", ["NU2", "NU1"]],
    [stranger, [], "42501", ["NU2", "NU1"]],
    [captain, ["NU1"], undefined, ["NU1"]],
    [captain, [], undefined, []],
  ];
  for (const [who, players, code, left] of lineUps) {
    expect([(await lineUp(who, ...players)).error?.code, await stored("mm_lineups", "position")]).toEqual([
      code,
      left,
    ]);
  }
  // The same pattern for the season plan. The player stands on the team's list, but that gives her
  // no right to empty its plan. The last row leaves the plan empty.
  const plans: [Account, string[], string | undefined, string[]][] = [
    [captain, ["NU2", "NU1"], undefined, ["NU2", "NU1"]],
    [player, [], "42501", ["NU2", "NU1"]],
    [captain, [], undefined, []],
  ];
  for (const [who, players, code, left] of plans) {
    expect([(await plan(who, ...players)).error?.code, await stored("mm_saisonplan", "id")]).toEqual([
      code,
      left,
    ]);
  }
});

test("a captain never replaces a line-up that they have not seen, and hears whom no list names any more", async () => {
  const rows = (...players: string[]) =>
    players.map((player_id, n) => ({ player_id, rolle: "einzel", position: n + 1, doppel_brett: null }));
  // Passes the new line-up and, if given, the one the captain last saw. Without the latter the
  // function has nothing to compare and replaces whatever is stored, as the last two calls show.
  const lineUp = async (players: string[], seen?: string[]) => {
    const { error } = await captain.client.rpc("mm_aufstellung_ersetzen", {
      p_meeting_id: "m1",
      p_team_id: "10",
      p_zeilen: rows(...players),
      p_gesehen: seen && rows(...seen),
    });
    const { data } = await captain.client.from("mm_lineups").select("player_id").order("position");
    // Gives the error's hint and details, or null, together with the stored players in order of
    // place, so that each check covers both the answer and its effect.
    return [error && [error.hint, error.details], data?.map(({ player_id }) => player_id).join()];
  };
  // The test before left no line-up, so having seen an empty one is right and NU1 is stored.
  expect(await lineUp(["NU1"], [])).toEqual([null, "NU1"]);
  // The same empty view is out of date now that NU1 is stored, so the call is refused and NU1
  // stays.
  expect(await lineUp(["NU2"], [])).toEqual([["lineupChanged", null], "NU1"]);
  // Sent again because no answer came.
  expect(await lineUp(["NU1"], [])).toEqual([null, "NU1"]);
  // Now the captain has seen NU1, which matches what is stored, and the replacement goes through.
  expect(await lineUp(["NU2", "NU1"], ["NU1"])).toEqual([null, "NU2,NU1"]);
  // The details name the player who is on no list of the club, so that the app can say who it is.
  // NU9 belongs to the other club.
  expect(await lineUp(["NU1", "NU9"])).toEqual([["notOnClubLists", "NU9"], "NU2,NU1"]);
  expect(await lineUp([])).toEqual([null, ""]);
});

test("saving a line-up reads the notifications of its players alone, however many others have", async () => {
  // Everything happens in one transaction that is rolled back at the end, so the 20000 rows never
  // reach the other tests.
  await backend.db.transaction(async (db) => {
    // On a small table PostgreSQL may prefer to read all rows even where an index would do. The
    // many rows and the fresh statistics make the index the cheaper way wherever a query can use
    // it.
    await db.exec(`
      insert into notifications (profile_id, kind, title, body)
        select '${stranger.id}', '', '', '' from generate_series(1, 20000);
      analyze notifications`);
    // Counts full reads of the table within the current transaction, which is why the measurement
    // has to happen before it ends.
    const timesAllRead = async () =>
      (await db.query("select seq_scan from pg_stat_xact_user_tables where relname = 'notifications'")).rows;
    const before = await timesAllRead();
    // Checks put off until the commit would never run here, because the transaction is rolled
    // back. Making them immediate runs them now, so that their reads count as well.
    await db.exec(`
      insert into mm_lineups (meeting_id, team_id, player_id, rolle) values ('m1', '10', 'NU2', 'einzel');
      delete from mm_lineups;
      set constraints all immediate`);
    // An unchanged count means that neither adding nor removing the line-up read the whole table.
    expect(await timesAllRead()).toEqual(before);
    await db.rollback();
  });
});

test("whose plans a captain may change is worked out once, not for each row of a season's plan", async () => {
  await backend.db.transaction(async (db) => {
    // The rows go in with full rights. Only then does the transaction take on the role and the
    // claims of the captain, so that the delete below is subject to the access rules. Both
    // settings are local and end with the transaction.
    await db.exec(`
      insert into mm_saisonplan (fed, club_nr, mannschaft, saison, gegner_club_nr, gegner_mannschaft, player_id)
        select 'TTV', '1', 'Damen 1', 'Sommer 2084', '2', 'Damen 1', 'p' || n from generate_series(1, 200) n;
      set local role authenticated;
      set local request.jwt.claims = '{"sub": "${captain.id}"}'`);
    // Adds full reads and index reads of mm_meetings, so a look-up counts whichever way the
    // database takes.
    const lookUps = async () => {
      const { rows } = await db.query<{ count: number }>(
        "select seq_scan + idx_scan as count from pg_stat_xact_user_tables where relname = 'mm_meetings'",
      );
      return rows[0]!.count;
    };
    const before = await lookUps();
    // All 200 rows must go, otherwise a low count of look-ups could just mean that the rules hid
    // the rows.
    expect((await db.query("delete from mm_saisonplan returning id")).rows).toHaveLength(200);
    // A look-up for each row would add 200 or more. The limit of 50 leaves room for a fixed number
    // of them, whatever the exact plan is.
    expect((await lookUps()) - before).toBeLessThan(50);
    await db.rollback();
  });
});

test("a captain never replaces a season plan that they have not seen", async () => {
  // Saves the plan as the captain and returns the hint of an error, if there is one, with the
  // players in the order of their ids.
  const plan = async (players: string[], seen?: string[]) => {
    const { error } = await captain.client.rpc("mm_saisonplan_ersetzen", {
      ...{ p_fed: "TTV", p_club_nr: "1", p_mannschaft: "Damen 1", p_saison: "Sommer 2084" },
      ...{ p_gegner_club_nr: "2", p_gegner_mannschaft: "Damen 1", p_spieler: players, p_gesehen: seen },
    });
    const { data } = await captain.client.from("mm_saisonplan").select("player_id").order("id");
    return [error?.hint, data?.map(({ player_id }) => player_id).join()];
  };
  expect(await plan(["NU1", "NU2"], [])).toEqual([undefined, "NU1,NU2"]);
  // NU1 and NU2 are stored by now, so having seen an empty plan no longer matches and both stay.
  expect(await plan(["NU3"], [])).toEqual(["planChanged", "NU1,NU2"]);
  // Sent again because no answer came.
  expect(await plan(["NU2", "NU1"], [])).toEqual([undefined, "NU1,NU2"]);
  // The order doesn't matter for the plan that was seen either: NU2, NU1 matches the stored NU1,
  // NU2.
  expect(await plan(["NU3"], ["NU2", "NU1"])).toEqual([undefined, "NU3"]);
  expect(await plan([])).toEqual([undefined, ""]);
});

test("captains are appointed by captains, or granted on request", async () => {
  const request = { team_id: "10", player_id: "NU2", quelle: "beantragt", status: "offen" };
  const captains = ({ client }: Account) => client.from("mm_captains");
  // A player can't enter herself as an active captain; she may ask, with the status "offen", and
  // for herself alone, as the stranger's attempt for NU2 shows.
  expect((await captains(player).insert({ ...request, status: "aktiv" })).error?.code).toBe("42501");
  expect((await captains(stranger).insert(request)).error?.code).toBe("42501");
  expect((await captains(player).insert(request)).error).toBeNull();
  const decision = { p_team_id: "10", p_player_id: "NU2", p_aktiv: true };
  // The one who asks can't grant the request. That takes somebody who already leads the team.
  expect((await player.client.rpc("mm_kapitaen_freigeben", decision)).error?.code).toBe("42501");
  expect((await captain.client.rpc("mm_kapitaen_freigeben", decision)).error).toBeNull();
  const { data } = await player.client
    .from("mm_meine_mannschaften")
    .select("team_id, auf_liste, ist_kapitaen")
    .order("team_id");
  // She is on both lists, but the grant holds for team 10 alone.
  expect(data).toEqual([
    { team_id: "10", auf_liste: true, ist_kapitaen: true },
    { team_id: "11", auf_liste: true, ist_kapitaen: false },
  ]);
  // The captain withdraws the grant, which also puts things back as later tests expect: Pia leads
  // no team there.
  await captains(captain).delete().eq("team_id", "10").eq("player_id", "NU2");
  expect((await captains(player).select("*")).data).toEqual([]);
});

test("last season's captain leads on, if the club enters her for any team, until the federation names somebody", async () => {
  // Team 60 is the earlier summer's team with Kim as leader. Team 61 follows it under the shorter
  // name "Damen", 62 is the club's second team, and 63 bears the old name but plays in winter.
  // None of the three new ones has a leader yet.
  await backend.db.exec(`
    insert into mm_teams (team_id, fed, club_nr, name, season_name, leader_player_id) values
      ('60', 'TTV', '6', 'Damen 1', 'Sommer 2083', 'NU1'), ('61', 'TTV', '6', 'Damen', 'Sommer 2084', null),
      ('62', 'TTV', '6', 'Damen 2', 'Sommer 2084', null), ('63', 'TTV', '6', 'Damen 1', 'Winter 2084', null)`);
  // Serves as a probe for the right to line up: an empty line-up changes nothing and fails with
  // 42501 for anybody who may not.
  const lineUp = ({ client }: Account, p_team_id: string) =>
    client.rpc("mm_aufstellung_ersetzen", { p_meeting_id: "m6", p_team_id, p_zeilen: [] });
  // Asks in two ways which of the three teams an account leads, through the view and through the
  // right to line up. Both must agree: where the view lists the team, the call has to succeed, and
  // elsewhere it has to fail. The result is one boolean for each of 61, 62 and 63.
  const leads = async (who: Account) => {
    const { data } = await who.client
      .from("mm_meine_mannschaften")
      .select("team_id")
      .is("ist_kapitaen", true);
    const codes = await Promise.all(
      ["61", "62", "63"].map(async (id) => (await lineUp(who, id)).error?.code),
    );
    expect(codes).toEqual(
      ["61", "62", "63"].map((id) => (data?.some(({ team_id }) => team_id === id) ? undefined : "42501")),
    );
    return codes.map((code) => !code);
  };
  expect(await leads(captain)).toEqual([false, false, false]);
  // Kim is now entered for the winter team, and the summer teams have lists without her. Neither
  // is enough to carry her role into the summer.
  await backend.db.exec(`insert into mm_team_players (team_id, player_id)
    values ('63', 'NU1'), ('61', 'NU2'), ('62', 'NU2'), ('63', 'NU2')`);
  expect(await leads(captain)).toEqual([false, false, false]);
  await backend.db.exec("insert into mm_team_players (team_id, player_id) values ('62', 'NU1')");
  // A place in 62, another team of the same club and summer, is enough for her to lead 61 again.
  // It doesn't make her captain of 62 itself.
  expect(await leads(captain)).toEqual([true, false, false]);
  expect(await leads(player)).toEqual([false, false, false]);

  // Whoever lines up hears of a refusal.
  await backend.db.exec(`
    insert into mm_meetings (meeting_id, team_home_id, scheduled) values ('m6', '61', '2084-05-06T12:00:00Z');
    insert into mm_lineups (meeting_id, team_id, player_id, rolle) values ('m6', '61', 'NU2', 'einzel')`);
  const refusal = { user_id: player.id, spieltag: "2084-05-06", status: "nein", player_id: "" };
  // No leader is named for team 61, so this notification can reach Kim only through the role
  // carried over from last season.
  await player.client.from("mm_availability").insert(refusal);
  const told = captain.client.from("notifications").select("kind").eq("data->>meeting_id", "m6");
  expect((await told).data).toEqual([{ kind: "mm_absage" }]);

  // Another team of nearly the same name is not hers.
  await backend.db.exec(`
    update mm_teams set name = 'Damen 1 (4er)' where team_id = '62';
    update mm_teams set name = 'Damen 1' where team_id = '61'`);
  // Team 62 is now called "Damen 1 (4er)" and 61 exactly "Damen 1". The closer name decides, and
  // Kim still leads just 61.
  expect(await leads(captain)).toEqual([true, false, false]);

  // As soon as the federation names NU2, the role passes to Pia and Kim's carried-over one ends.
  await backend.db.exec("update mm_teams set leader_player_id = 'NU2' where team_id = '61'");
  expect(await leads(captain)).toEqual([false, false, false]);
  expect(await leads(player)).toEqual([true, false, false]);
  await backend.db.exec("delete from mm_teams where club_nr = '6'");
});

test("a place in a team counts beyond its season until somebody has the next one, a year at most", async () => {
  await backend.db.exec(`
    insert into mm_clubs values ('TTV', '5', 'TC Ost');
    insert into mm_meldeplaene (fed, club_nr, bewerb, zielsaison) values ('TTV', '5', 'damen:ak', 'Sommer 2082')`);
  /** What the captain and the player of 2080 may still see, when their last meeting is so many days away. */
  const seen = async (lastMeeting: number, next: string | null, leader: string | null, listed: string[]) => {
    // Builds club 5 anew for each case, so that none depends on the one before. Team 50 of 2080 is
    // led by NU1 and lists NU2. Its meeting is placed relative to now: -100 lies a hundred days
    // back, 3 is three days ahead.
    await backend.db.exec(`
      delete from mm_teams where club_nr = '5';
      insert into mm_teams (team_id, fed, club_nr, name, season_name, leader_player_id)
        values ('50', 'TTV', '5', 'Damen 1', 'Sommer 2080', 'NU1');
      insert into mm_team_players (team_id, player_id) values ('50', 'NU2');
      insert into mm_meetings (meeting_id, team_home_id, scheduled) values ('m50', '50', now() + interval '${lastMeeting} days')
        on conflict (meeting_id) do update set scheduled = excluded.scheduled`);
    // Adds the following team with a leader, a list, both or neither, since each of them may end
    // somebody's place.
    if (next) {
      await backend.db.query(
        `insert into mm_teams (team_id, fed, club_nr, name, season_name, leader_player_id)
          values ('51', 'TTV', '5', 'Damen 1 (4er)', $1, $2)`,
        [next, leader],
      );
      for (const id of listed) await backend.db.query("insert into mm_team_players values ('51', $1)", [id]);
    }
    // Written again after the teams are in place, as the row that the captain and the player try
    // to read.
    await backend.db.exec(`
      delete from mm_kaderrollen where club_nr = '5';
      insert into mm_kaderrollen (fed, club_nr, mannschaft, player_id, rolle) values ('TTV', '5', 'Damen 1', 'NU1', 'stamm')`);
    // The access rules hide rows without an error, so 0 means that the account may not see them.
    const count = async ({ client }: Account, table: string) =>
      (await client.from(table).select("*").eq("club_nr", "5")).data?.length;
    const { data } = await captain.client
      .from("mm_meine_mannschaften")
      .select("ist_kapitaen")
      .eq("team_id", "50");
    // In order: whether the captain still leads team 50, what she sees of the roles and of the
    // entry plans, and what the player sees of the roles.
    return [
      data?.[0]?.ist_kapitaen ?? false,
      await count(captain, "mm_kaderrollen"),
      await count(captain, "mm_meldeplaene"),
      await count(player, "mm_kaderrollen_sicht"),
    ];
  };
  // Names for the four results that can come out, by whose place still counts.
  const [both, captainOnly, playerOnly, neither] = [
    [true, 1, 1, 1],
    [true, 1, 1, 0],
    [false, 0, 0, 1],
    [false, 0, 0, 0],
  ];
  expect(await seen(-100, null, null, [])).toEqual(both);
  // A new team without a leader or a list replaces nobody.
  expect(await seen(-100, "Sommer 2081", null, [])).toEqual(both);
  // A full winter team doesn't end places in a summer one.
  expect(await seen(-100, "Winter 2081", "NU7", ["NU7"])).toEqual(both);
  // A new list ends the places of the former players, but without a named leader the captain keeps
  // hers. The next case is the reverse: a leader without a list ends the captain's place alone.
  expect(await seen(-100, "Sommer 2081", null, ["NU7"])).toEqual(captainOnly);
  expect(await seen(-100, "Sommer 2081", "NU7", [])).toEqual(playerOnly);
  expect(await seen(-100, "Sommer 2081", "NU7", ["NU7"])).toEqual(neither);
  // Leader and list are both there, yet with a meeting still three days ahead the old season isn't
  // over and both places hold.
  expect(await seen(3, "Sommer 2081", "NU7", ["NU7"])).toEqual(both);
  // No successor at all, but 400 days are more than a year, so both places have run out.
  expect(await seen(-400, null, null, [])).toEqual(neither);

  // A sports officer's place is in the club.
  await backend.db.query(
    "insert into mm_vereinsrollen (user_id, fed, club_nr, status) values ($1, 'TTV', '5', 'aktiv')",
    [captain.id],
  );
  // Both places would be gone by now, as there is a successor and the last meeting is 400 days
  // back. The active role in the club gives the captain her rights back, while the player gets
  // nothing from it.
  expect(await seen(-400, "Sommer 2081", "NU7", ["NU7"])).toEqual(captainOnly);
  await backend.db.exec("delete from mm_vereinsrollen; delete from mm_teams where club_nr = '5'");
});

test("the winter's captain has no say in the summer of a team of the same name", async () => {
  // Team 13 has the club and the name of team 10 but plays in winter, and Sina leads it. So name
  // and club alone can't tell the two captains apart.
  await backend.db.exec(`
    insert into mm_teams (team_id, fed, club_nr, name, season_name, leader_player_id)
      values ('13', 'TTV', '1', 'Damen 1', 'Winter 2083', 'NU3')`);
  const team = { fed: "TTV", club_nr: "1", mannschaft: "Damen 1", player_id: "NU2" };
  const against = { gegner_club_nr: "2", gegner_mannschaft: "Damen 1" };
  /** Who may plan a season, and who may enter a wish for it. */
  const allowed = ({ client }: Account, saison: string) =>
    Promise.all([
      client.from("mm_saisonplan").insert({ ...team, ...against, saison }),
      client.from("mm_bereitschaft_kapitaen").insert({ ...team, saison, wunsch: "stamm" }),
    ]).then((answers) => answers.map(({ error }) => error === null));
  // The right carries over from winter 2083 to winter 2084 and from summer 2083 to summer 2084,
  // but not across: each captain gets true twice for her own half of the year and false twice for
  // the other.
  expect(await allowed(second, "Winter 2084")).toEqual([true, true]);
  expect(await allowed(second, "Sommer 2084")).toEqual([false, false]);
  expect(await allowed(captain, "Sommer 2084")).toEqual([true, true]);
  expect(await allowed(captain, "Winter 2084")).toEqual([false, false]);

  const wish = { ...team, saison: "Sommer 2084", wunsch: "ruhend" };
  // The player's own wish for the summer can be read by the summer's captain. The winter's captain
  // gets an empty list, not an error.
  expect((await player.client.from("mm_bereitschaft").insert(wish)).error).toBeNull();
  expect((await captain.client.from("mm_bereitschaft").select("wunsch")).data).toEqual([
    { wunsch: "ruhend" },
  ]);
  expect((await second.client.from("mm_bereitschaft").select("wunsch")).data).toEqual([]);
  await backend.db.exec(
    "delete from mm_teams where team_id = '13'; delete from mm_bereitschaft; delete from mm_saisonplan",
  );
});

test("interest is the player's half of a row, the answer the captain's", async () => {
  // The key of the row and what the player always sends along; each write below adds the field
  // under test.
  const interest = {
    user_id: player.id,
    fed: "TTV",
    club_nr: "1",
    bewerb: "damen:ak",
    zielsaison: "Sommer 2084",
    player_id: "",
  };
  const write = (more: object) =>
    player.client
      .from("mm_interesse")
      .upsert({ ...interest, ...more })
      .select("notiz, antwort");
  const answer = ({ client }: Account, values: object) =>
    client.from("mm_interesse").update(values).eq("player_id", "NU2").select("notiz, antwort");
  // The answer that the player tries to give herself is dropped without an error, while her note
  // is stored.
  expect((await write({ notiz: "gern", antwort: "aufgenommen" })).data).toEqual([
    { notiz: "gern", antwort: null },
  ]);
  // For a stranger the update matches no row, so an empty list comes back instead of an error.
  expect((await answer(stranger, { antwort: "abgesagt" })).data).toEqual([]);
  // The other way round, the captain's answer is stored and her change to the player's note is
  // dropped.
  expect((await answer(captain, { antwort: "zweier", notiz: "fremd" })).data).toEqual([
    { notiz: "gern", antwort: "zweier" },
  ]);
  // The player empties her note through an upsert of the whole row, and the captain's answer
  // survives it.
  expect((await write({ notiz: null })).data).toEqual([{ notiz: null, antwort: "zweier" }]);
});

test("a sign-up rings at the captains of its competition, or at the club's where it has none, until its season is over", async () => {
  // Gives Sina a team in the competition "damen:35", so that she leads 11 and 12 while Kim leads
  // 10.
  await backend.db.exec(`insert into mm_teams (team_id, fed, club_nr, name, season_name, leader_player_id)
    values ('12', 'TTV', '1', 'Damen 35 1 (4er)', 'Sommer 2083', 'NU3')`);
  // Lets Pia sign up and Kim answer, then returns the team ids in the notifications of Kim, Sina
  // and Pia, in that order. An account that was told nothing gives an empty text.
  const told = async (bewerb: string, zielsaison = "Sommer 2087") => {
    // Emptied for each case, so that the result shows this one sign-up alone.
    await backend.db.exec("delete from notifications");
    const signUp = { user_id: player.id, fed: "TTV", club_nr: "1", zielsaison, player_id: "" };
    await player.client.from("mm_interesse").insert({ ...signUp, bewerb });
    const answered = captain.client.from("mm_interesse").update({ antwort: "aufgenommen" });
    await answered.eq("zielsaison", zielsaison).eq("bewerb", bewerb);
    const seen = [captain, second, player].map(async ({ client }) => {
      const { data } = await client.from("notifications").select("data->>team_id");
      return data?.map(({ team_id }) => team_id).join() ?? "";
    });
    return Promise.all(seen);
  };
  // For "damen:ak" the captains of 10 and 11 hear of it, and Kim's answer reaches Pia under team
  // 10.
  expect(await told("damen:ak")).toEqual(["10", "11", "10"]);
  // Just one team plays in this competition, so Sina alone is told, and the answer names her team
  // 12 although Kim gave it.
  expect(await told("damen:35")).toEqual(["", "12", "12"]);
  // No team plays in "damen:60d", so the club's captains are told instead: Kim under team 10, and
  // Sina once, under 12, though she leads two teams.
  expect(await told("damen:60d")).toEqual(["10", "12", "10"]);
  // For a season long over, neither the sign-up nor the answer is told to anybody.
  expect(await told("damen:ak", "Sommer 2020")).toEqual(["", "", ""]);
});

test("a passed entry deadline is known until the federation has created the season", async () => {
  const season = "Sommer 2099";
  const deadline = { p_fed: "TTV", p_saison: season, p_nachmeldefrist: null, p_quelle: "Kim" };
  // Five days ago as a plain date: the first ten characters of the ISO form are year, month and
  // day.
  const passed = new Date(Date.now() - 5 * 24 * 60 * 60_000).toISOString().slice(0, 10);
  await captain.client.rpc("mm_frist_setzen", { ...deadline, p_meldeschluss: passed });
  const dates = async () => (await captain.client.rpc("mm_naechster_termin", { p_fed: "TTV" })).data;
  // The day has passed, but no team of that season exists yet, so the deadline is still reported.
  expect(await dates()).toMatchObject([{ saison: season, art: "meldeschluss", datum: passed }]);
  // One team of the season is enough to end that, even one of a club that nobody here belongs to.
  await backend.db.exec(`insert into mm_teams (team_id, fed, club_nr, name, season_name)
    values ('99', 'TTV', '9', 'Damen 1', '${season}')`);
  expect(await dates()).toEqual([]);
});

test("a deadline is a day that a season can have", async () => {
  // Fills in valid values and lets a case override one of them, so that a refusal can be put down
  // to that one. The first call, with nothing changed, proves the basis valid.
  const set = async (dates: object) =>
    (
      await captain.client.rpc("mm_frist_setzen", {
        ...{ p_fed: "TTV", p_saison: "Sommer 2084", p_quelle: "Kim" },
        ...{ p_meldeschluss: "2084-01-28", p_nachmeldefrist: null, ...dates },
      })
    ).error?.code;
  expect(await set({})).toBeUndefined();
  // PostgreSQL accepts "infinity" as a date, so the type alone wouldn't stop it. 23514 is the code
  // for a violated check.
  expect(await set({ p_meldeschluss: "infinity" })).toBe("23514");
  expect(await set({ p_nachmeldefrist: "-infinity" })).toBe("23514");
  expect(await set({ p_quelle: "x".repeat(5000) })).toBe("23514");
});

test("players are asked at most once a week, only those who have not answered, and for no invented day", async () => {
  await backend.db.exec(`insert into mm_meetings (meeting_id, team_home_id, scheduled)
    values ('m3', '10', '2083-06-05T12:00:00Z')`);
  const ask = async ({ client }: Account, day = "2083-06-05") =>
    client.rpc("mm_antwort_einholen", { p_team_id: "10", p_spieltag: day });
  // Team 10 plays on 5 June and not on the 6th, so even its captain is refused. P0001 marks an
  // error that the function raises itself.
  expect((await ask(captain, "2083-06-06")).error?.code).toBe("P0001");
  expect((await ask(player)).error?.code).toBe("42501");
  // The result is the number of players asked. The second call follows at once, within the week,
  // and so asks nobody.
  expect((await ask(captain)).data).toBe(1);
  expect((await ask(captain)).data).toBe(0);
});

test("a season without a list asks the last one's, whatever the team was called then", async () => {
  // Team 72 is the one to be asked and has no list yet. Team 70 bore exactly its name but lies two
  // summers back; 71, called "Damen 35", is last summer's. Their lists differ in length, so the
  // count tells which one was used.
  await backend.db.exec(`
    insert into mm_teams (team_id, fed, club_nr, name, season_name, leader_player_id) values
      ('70', 'TTV', '7', 'Damen 35 1', 'Sommer 2082', null), ('71', 'TTV', '7', 'Damen 35', 'Sommer 2083', 'NU1'),
      ('72', 'TTV', '7', 'Damen 35 1', 'Sommer 2084', 'NU1');
    insert into mm_team_players (team_id, player_id) values ('70', 'NU9'), ('71', 'NU2'), ('71', 'NU3')`);
  const team = { p_fed: "TTV", p_club_nr: "7", p_mannschaft: "Damen 35 1", p_saison: "Sommer 2084" };
  // The two are NU2 and NU3 from team 71. Going by the name alone would lead to team 70 and give
  // 1.
  expect((await captain.client.rpc("mm_bereitschaft_einholen", team)).data).toBe(2);
  // Another team of that season is not this one, however alike its name is.
  await backend.db.exec(`
    insert into mm_teams (team_id, fed, club_nr, name, season_name) values ('73', 'TTV', '7', 'Damen 35 1 (4er)', 'Sommer 2084');
    insert into mm_team_players (team_id, player_id) values ('73', 'NU9')`);
  // Team 73 now has a list and a nearly equal name in the same season, yet the count stays at 2,
  // that of last season's list.
  expect((await captain.client.rpc("mm_bereitschaft_stand", team)).data).toMatchObject({ gemeldet: 2 });
  await backend.db.exec("delete from mm_teams where club_nr = '7'");
});

test("no wish keeps the federation from naming a team anew, and the latest goes with the name", async () => {
  await backend.db.exec(`
    insert into mm_teams (team_id, fed, club_nr, name, season_name) values
      ('80', 'TTV', '8', 'Damen 1', 'Sommer 2084'), ('81', 'TTV', '8', 'Damen', 'Sommer 2084')`);
  const wishes = stranger.client.from("mm_bereitschaft");
  const wish = { fed: "TTV", club_nr: "8", saison: "Sommer 2084", player_id: "NU9" };
  // The order matters: the wish for "Damen" is entered after the one for "Damen 1", which makes it
  // the latest.
  for (const [mannschaft, wunsch] of [
    ["Damen 1", "stamm"],
    ["Damen", "ruhend"],
    ["Herren", "stamm"],
    ["\u0001Herren", "stamm"],
  ]) {
    await wishes.insert({ ...wish, mannschaft, wunsch }).throwOnError();
  }
  // Both teams get the same name, so two wishes of one player would end up under a single one. The
  // rename must go through all the same.
  await backend.db.exec("update mm_teams set name = 'Damen 1 (4er)' where club_nr = '8'");
  const { data } = await wishes.select("mannschaft, wunsch").like("mannschaft", "Damen%");
  // One wish is left, and it is the later "ruhend". The filter keeps those for the other names out
  // of the result.
  expect(data).toEqual([{ mannschaft: "Damen 1 (4er)", wunsch: "ruhend" }]);
  // Nor does a name that is too long for one.
  await backend.db.exec("update mm_teams set name = repeat('Damen ', 16) where club_nr = '8'");

  // Nor what captains enter, though a longer name leaves less room for it in an index.
  await backend.db.exec(
    "update mm_teams set name = 'Damen 1', leader_player_id = 'NU1' where team_id = '80'",
  );
  // 80 ids of 36 characters make 2880, enough for the longest piece below. They are random because
  // PostgreSQL can compress repetitive text, which would then take far less room in an index.
  const noise = Array.from({ length: 80 }, () => crypto.randomUUID()).join("");
  const entered = { fed: "TTV", club_nr: "8", mannschaft: "Damen 1" };
  // Goes from 2500 to 2692 characters in steps of 8, towards the size at which an index entry
  // becomes too large. Somewhere on the way an entry fits with the short team name but not with
  // one that is six characters longer.
  for (let length = 2500; length < 2700; length += 8) {
    const player_id = noise.slice(0, length);
    // Errors of these inserts aren't looked at; what counts is that the rename below copes with
    // whatever was stored.
    await captain.client.from("mm_kaderrollen").insert({ ...entered, player_id, rolle: "stamm" });
    await captain.client
      .from("mm_bereitschaft_kapitaen")
      .insert({ ...entered, saison: "Sommer 2084", player_id, wunsch: "stamm" });
  }
  // This is the check itself: exec rejects when the update fails, and that would fail the test.
  await backend.db.exec("update mm_teams set name = 'Damen 1 (4er)' where team_id = '80'");
  await backend.db.exec("delete from mm_teams where club_nr = '8'; delete from mm_bereitschaft");
});

test("the captains of both of a player's teams enter and withdraw her answer", async () => {
  const answers = ({ client }: Account) => client.from("mm_availability_kapitaen");
  const answer = { player_id: "NU2", spieltag: SATURDAY, status: "kann" };
  expect((await answers(captain).upsert({ ...answer, team_id: "10" })).error).toBeNull();
  // Sina writes for the same player and day through team 11, after Kim did so through team 10.
  expect((await answers(second).upsert({ ...answer, status: "nein", team_id: "11" })).error).toBeNull();
  const withdraw = async (who: Account) =>
    (await answers(who).delete().eq("spieltag", SATURDAY).select("status")).data;
  expect(await withdraw(stranger)).toEqual([]);
  // One row comes back, with Sina's "nein". So the two captains share a single answer, the later
  // one replaces the earlier, and Kim may withdraw what Sina entered.
  expect(await withdraw(captain)).toEqual([{ status: "nein" }]);
});

test("who led a team years ago answers for none of its players now, and tells nobody of days that are over", async () => {
  // Stan led a team in 2020 that had Pia on its list. The notifications are emptied first because
  // the check at the end expects Pia to have none.
  await backend.db.exec(`
    delete from notifications;
    insert into mm_teams (team_id, fed, club_nr, name, season_name, leader_player_id)
      values ('1', 'TTV', '1', 'Damen 1', 'Sommer 2020', 'NU9');
    insert into mm_team_players (team_id, player_id) values ('1', 'NU2');
    insert into mm_meetings (meeting_id, team_home_id, scheduled) values ('m0', '1', '2020-05-09T12:00:00Z')`);
  const answers = stranger.client.from("mm_availability_kapitaen");
  const answer = { player_id: "NU2", spieltag: "2020-05-09", status: "nein", team_id: "1" };
  // For a day in 2083 the old team gives no right to answer for her, while for its own day in 2020
  // the next call is accepted.
  expect((await answers.upsert({ ...answer, spieltag: SATURDAY })).error?.code).toBe("42501");
  expect((await answers.upsert(answer)).error).toBeNull();
  expect((await answers.delete().eq("team_id", "1").select("status")).data).toEqual([{ status: "nein" }]);

  const day = { p_team_id: "1", p_spieltag: "2020-05-09" };
  // There is a meeting on that day, but it is long over, so the function treats it as none to ask
  // about.
  expect((await stranger.client.rpc("mm_antwort_einholen", day)).error?.hint).toBe("noMeeting");
  const place = { meeting_id: "m0", team_id: "1", player_id: "NU2", rolle: "einzel" };
  // The old line-up may still be completed. What must not happen is that the player is told of a
  // place in a match played years ago.
  expect((await stranger.client.from("mm_lineups").insert(place)).error).toBeNull();
  expect(await kinds(player)).toEqual([]);
  await backend.db.exec(
    "delete from mm_meetings where meeting_id = 'm0'; delete from mm_teams where team_id = '1'",
  );
});

test("the score from the court is one that a meeting can have", async () => {
  // Enters one set for a board of m1 as a player and returns the error code, or undefined when it
  // is accepted.
  const enter = async (match_no: number, home: unknown, guest: unknown) => {
    const board = { meeting_id: "m1", match_no, sets: [{ home, guest }] };
    return (await player.client.from("mm_live_matches").upsert(board)).error?.code;
  };
  // The lowest and the highest match number, and a set with a large but possible score.
  expect([await enter(1, 6, 4), await enter(20, 10, 99)]).toEqual([undefined, undefined]);
  // One thing is wrong in each: a match number below 1 or above 20, numbers no score has, half a
  // game, and a text in place of a number.
  const odd = [enter(0, 6, 4), enter(21, 6, 4), enter(1, 1e300, -7), enter(1, 6.5, 4), enter(1, "6", 4)];
  expect(await Promise.all(odd)).toEqual(odd.map(() => "23514"));
});

test("a wish that is changed to and fro is told once", async () => {
  await backend.db.exec("delete from notifications");
  const wish = { fed: "TTV", club_nr: "1", mannschaft: "Damen 1", saison: "Sommer 2028", player_id: "NU2" };
  for (const wunsch of ["stamm", "ruhend", "stamm", "ruhend"]) {
    expect((await player.client.from("mm_bereitschaft").upsert({ ...wish, wunsch })).error).toBeNull();
  }
  // Four changes between two wishes leave two notifications, not four: going back to a wish
  // already told adds none.
  expect(await kinds(captain)).toHaveLength(2);
});

test("nobody writes for others, or into another team", async () => {
  const [mine, theirs] = [
    { fed: "TTV", club_nr: "1" },
    { fed: "TTV", club_nr: "2" },
  ];
  const signUp = { user_id: player.id, bewerb: "damen:ak", zielsaison: "Sommer 2085", player_id: "" };
  // Both first sign themselves up at their own club. The updates below need these rows, because an
  // update that matches nothing gives no error and would prove nothing.
  for (const { client, id } of [player, captain]) {
    const { error } = await client.from("mm_interesse").insert({ ...signUp, ...mine, user_id: id });
    expect(error).toBeNull();
  }

  const role = { ...mine, mannschaft: "Damen 1", player_id: "NU2", rolle: "ruhend" };
  const plan = { ...mine, bewerb: "damen:ak", zielsaison: "Sommer 2084" };
  const place = { meeting_id: "m1", team_id: "10", rolle: "einzel", position: 1 };
  const ride = { team_id: "10", fahrer: captain.id, plaetze: 3 };
  // Each key says what its attempt would do if it were let through. All of them mix what belongs
  // to the account with something that doesn't: NU9 plays for the other club, m2 is a meeting of
  // team 11 and not of 10, and the entry plan carries another account's id as its author.
  const attempts = {
    "a player takes her sign-up to another club": player.client
      .from("mm_interesse")
      .update(theirs)
      .eq("zielsaison", "Sommer 2085"),
    "a captain hands her own sign-up over to a player": captain.client
      .from("mm_interesse")
      .update({ user_id: second.id })
      .eq("zielsaison", "Sommer 2085")
      .eq("user_id", captain.id),
    "a captain lines up a player of another club": captain.client
      .from("mm_lineups")
      .insert({ ...place, player_id: "NU9" }),
    "a captain offers a ride to a meeting of others": captain.client
      .from("mm_fahrten")
      .insert({ ...ride, meeting_id: "m2" }),
    "a captain signs an entry plan with another name": captain.client
      .from("mm_meldeplaene")
      .insert({ ...plan, geaendert_von: player.id }),
    "a stranger sets a role in another squad": stranger.client.from("mm_kaderrollen").insert(role),
  };
  expect(await endOtherwise("42501", attempts)).toEqual({});
});

test("a full car takes nobody else", async () => {
  // A single place, so that one passenger fills the car.
  const ride = { meeting_id: "m1", team_id: "10", fahrer: captain.id, plaetze: 1 };
  expect(
    (await stranger.client.from("mm_fahrten").insert({ ...ride, fahrer: stranger.id })).error?.code,
  ).toBe("42501");
  const { data } = await captain.client.from("mm_fahrten").insert(ride).select("id").single();
  // Takes a seat for the account itself in the first ride.
  const seat = ({ client, id }: Account) =>
    client.from("mm_mitfahrer").insert({ fahrt_id: data?.id, user_id: id });
  // The stranger plays for the opponents in this very meeting, but the ride belongs to team 10, so
  // the seat is refused for lack of rights and not because the car is full.
  expect((await seat(stranger)).error?.code).toBe("42501");
  expect((await seat(player)).error).toBeNull();
  // Pia has the one place, so the next seat fails with an error raised by the database's own code.
  expect((await seat(captain)).error?.code).toBe("P0001");
  const { data: rides } = await captain.client.from("mm_fahrten_voll").select("belegt, mitfahrer, fahre_mit");
  // The view counts the seats taken and names the passengers. fahre_mit is false because the
  // captain who reads it is the driver and no passenger.
  expect(rides).toEqual([{ belegt: 1, mitfahrer: ["Pia"], fahre_mit: false }]);
  // A second ride without any places. Moving a seat there is an update, not an insert, so this
  // shows that the limit holds on both ways into a car.
  const other = await captain.client
    .from("mm_fahrten")
    .insert({ ...ride, plaetze: 0 })
    .select("id")
    .single();
  const change = player.client.from("mm_mitfahrer").update({ fahrt_id: other.data?.id });
  expect((await change.eq("user_id", player.id)).error?.code).toBe("P0001");
});
