/*
 * Takes account deletion through a refused request, a lost answer and a repeated request against a
 * test backend. The stages share one account and one match, so their order matters.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { aMatch } from "@/store/match-builder";

/**
 * Static imports would be evaluated before this line, so the tested modules are imported
 * dynamically once the backend runs.
 */
const { server, account } = await startSignedIn();
const { deleteAccount } = await import("./delete-account");
const { getMatch, saveMatch } = await import("@/store/matches");
afterAll(() => server.close());

const accounts = async () =>
  (await server.db.query("select id from auth.users where id = $1", [account])).rows.length;

test("an account is gone only when the backend says so, and leaves its matches to the device", async () => {
  await saveMatch(aMatch({ id: "own", tracker_profile_id: account, synced: true }));
  server.faults.set("functions/delete-account", { status: 500 });
  expect(await deleteAccount()).toEqual({ ok: false, error: expect.any(String) });
  expect(await getMatch("own")).toMatchObject({ tracker_profile_id: account });

  // The backend deletes the account but its answer is lost: no row is left, yet the match keeps
  // its owner because success was not confirmed.
  server.faults.set("functions/delete-account", { cut: "after" });
  expect(await deleteAccount()).toMatchObject({ ok: false });
  expect(await accounts()).toBe(0);
  expect(await getMatch("own")).toMatchObject({ tracker_profile_id: account });

  server.faults.clear();
  // Asking again for the deleted account succeeds, and now the match is detached.
  expect(await deleteAccount()).toEqual({ ok: true });
  expect(await getMatch("own")).toMatchObject({ tracker_profile_id: null, synced: false });
});
