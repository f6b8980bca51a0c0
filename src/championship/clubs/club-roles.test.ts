/*
 * Checks against a demo backend that teams led only through a club role are gone as soon as the
 * hand-back is announced. The modules are imported inside the test, after `startDemo` has set the
 * backend's address.
 */
import { afterAll, expect, test } from "vitest";
import { startDemo } from "@/backend/test-backend";
import { DEMO_ACCOUNTS } from "../../../server/demo/accounts";

const demo = await startDemo();
afterAll(() => demo.server.close());

const ROBIN = "NU200008";

test("whoever hands a club's role back sees at once which teams are left to lead", async () => {
  const { vereinsrolleZurueckgeben } = await import("./club-roles");
  const { onClubsChange } = await import("./clubs");
  const { meineMannschaften } = await import("../league/teams");
  /** How many teams the account leads, and how many of them are others'. */
  const led = async () => {
    const teams = (await meineMannschaften()).filter(({ ist_kapitaen }) => ist_kapitaen);
    const ofOthers = teams.filter(
      (team) => team.leader_player_id !== ROBIN && team.coleader_player_id !== ROBIN,
    );
    return [teams.length, ofOthers.length];
  };
  await demo.signIn("review");
  expect((await led())[1]).toBeGreaterThan(0);

  let later: Promise<number[]> | undefined;
  // Reading inside the listener tests the order in `forgetTeams`: it discards the known teams
  // before it tells anyone. The other way round, this read could still get the old teams.
  onClubsChange(() => {
    later = led();
  });
  await vereinsrolleZurueckgeben(DEMO_ACCOUNTS.review.id, "TTV", "30000");
  expect(await later).toEqual([expect.any(Number), 0]);
  // Teams that the player leads in person must survive the hand-back.
  expect((await later)?.[0]).toBeGreaterThan(0);
});
