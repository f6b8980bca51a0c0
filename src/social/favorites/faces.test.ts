/*
 * Checks that gesichterZuSpielern trims its keys, skips blank ones and omits players without a
 * photo, and that it remembers successful answers but not failed ones.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";

const { server, account } = await startSignedIn();
const { gesichterZuSpielern } = await import("./faces");
afterAll(() => server.close());

test("photos by number or account, asked for once, and again after a failure", async () => {
  const players = [
    { welt: "itn" as const, key: " NU1 " },
    { welt: "itn" as const, key: "NU2" },
    { welt: "konto" as const, key: account },
    { welt: "glta" as const, key: " " },
  ];
  await server.db.query("update profiles set oetv_player_id = 'NU1', avatar_url = 'a.jpg' where id = $1", [
    account,
  ]);
  server.faults.set("profiles", { status: 500 });
  expect(await gesichterZuSpielern(players)).toEqual(new Map());
  server.faults.clear();
  const found = new Map([
    ["itn:NU1", "a.jpg"],
    [`konto:${account}`, "a.jpg"],
  ]);
  expect(await gesichterZuSpielern(players)).toEqual(found);
  // From here a query would fail, so the same result can come only from the cache, where NU2 is
  // held as null.
  server.faults.set("profiles", { status: 500 });
  expect(await gesichterZuSpielern(players)).toEqual(found);
});
