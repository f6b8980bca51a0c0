/*
 * Makes each write twice in a row against the demo backend and compares the stored rows with what
 * a single write should leave. The steps share one database and build on each other: a captain's
 * request must be there before it is decided, and a club role is requested, then granted, then
 * ended. A last call shows that a different decision on a settled request is refused.
 */
import { afterAll, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";
import { DEMO_ACCOUNTS, type DemoName } from "../../server/demo/accounts";

const demo = await startDemo();
afterAll(() => demo.server.close());

const read = async <Row>(sql: string): Promise<Row[]> => (await demo.server.db.query<Row>(sql)).rows;

test("whoever does it again because no answer came has done it once", async () => {
  // Static imports would be evaluated before startDemo has run; these load the modules after it.
  const rides = await import("./meeting/rides");
  const captains = await import("./team/captains");
  const roles = await import("./clubs/club-roles");
  const [{ meeting, team }] = (await read(
    "select meeting_id as meeting, team_id as team from mm_begegnung_info",
  )) as [{ meeting: string; team: string }];
  const { id: sophie } = DEMO_ACCOUNTS.sophie;
  const [{ player }] = (await read(
    `select nu_intern_nr as player from oetv_links where user_id = '${sophie}'`,
  )) as [{ player: string }];
  const [{ ride }] = (await read(`select id as ride from mm_fahrten where meeting_id = '${meeting}'`)) as [
    { ride: string },
  ];
  // Both calls of the step use this one id. Made inside the step, it would differ from call to
  // call, and the repetition would look like a second offer.
  const offer = crypto.randomUUID();
  const request = { user_id: sophie, fed: "X", club_nr: "1", rolle: "sportwart" } as never;

  // The role to be handed back is stored directly as active. It belongs to Y, so the queries on X
  // don't find it.
  await read(
    `insert into mm_vereinsrollen (user_id, fed, club_nr, status) values ('${sophie}', 'Y', '1', 'aktiv')`,
  );

  // Who signs in, what is written, how it is read back, and the rows expected after both calls.
  const steps: [DemoName, () => Promise<void>, string, object[]][] = [
    [
      "sophie",
      () => rides.fahrtAnbieten(meeting, team, { abfahrt: "8:00", plaetze: 3 }, offer),
      `select abfahrt from mm_fahrten where fahrer = '${sophie}'`,
      [{ abfahrt: "8:00" }],
    ],
    [
      "lena",
      () => rides.mitfahren(ride, true),
      `select fahrt_id from mm_mitfahrer where user_id = '${DEMO_ACCOUNTS.lena.id}'`,
      [{ fahrt_id: ride }],
    ],
    [
      "sophie",
      () => captains.kapitaenBeantragen(team, player),
      `select status from mm_captains where team_id = '${team}' and player_id = '${player}'`,
      [{ status: "offen" }],
    ],
    [
      "lena",
      () => captains.kapitaenEntscheiden(team, player, true),
      `select status from mm_captains where team_id = '${team}' and player_id = '${player}'`,
      [{ status: "aktiv" }],
    ],
    [
      "sophie",
      () => roles.vereinsrolleBeantragen(sophie, "X", "1"),
      `select status from mm_vereinsrollen where user_id = '${sophie}' and fed = 'X'`,
      [{ status: "offen" }],
    ],
    [
      "admin",
      () => roles.vereinsrolleEntscheiden(request, true),
      `select status from mm_vereinsrollen where user_id = '${sophie}' and fed = 'X'`,
      [{ status: "aktiv" }],
    ],
    // Who has granted a role can end it, and who has got one can hand it back.
    [
      "admin",
      () => roles.vereinsrolleEntscheiden(request, false),
      `select status from mm_vereinsrollen where user_id = '${sophie}' and fed = 'X'`,
      [{ status: "abgelehnt" }],
    ],
    [
      "sophie",
      () => roles.vereinsrolleZurueckgeben(sophie, "Y", "1"),
      `select status from mm_vereinsrollen where user_id = '${sophie}' and fed = 'Y'`,
      [],
    ],
  ];
  for (const [who, write, sql, stored] of steps) {
    await demo.signIn(who);
    await write();
    await write();
    // The whole result is compared, so a second row fails the step just as a wrong status does.
    expect(await read(sql)).toEqual(stored);
  }
  // Deciding otherwise is no repetition.
  await demo.signIn("lena");
  // An earlier step left this request as aktiv, so turning it down now must fail instead of
  // overwriting the decision.
  await expect(captains.kapitaenEntscheiden(team, player, false)).rejects.toMatchObject({ code: "P0001" });
});
