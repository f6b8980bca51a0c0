/*
 * Follows the outlook from rows in the backend to the next match and the suggestions, for both
 * federations. Three things outlast a single load: the memos, the answers kept on the device and
 * the rows in the database. All are reset before each test, and tests that load twice empty the
 * memos themselves in between. Days are counted from the real today, so the stock tournament began
 * yesterday and ends in three days.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import { keyValue } from "@/platform/key-value";
import type { AppWorld } from "@/session/types";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";

const { server, account, insert } = await startSignedIn();
const { leereAlleMemos } = await import("@/backend/memo");
const { saveMatch } = await import("@/store/matches");
const next = await import("./load-next-match");
const { orLastKnown } = await import("@/loading/last-known");
/**
 * Reads as a screen with a fallback would: `orLastKnown` may answer with what the device has kept
 * when the backend fails.
 */
const loadOutlook = (world: AppWorld) => next.loadOutlook(world, orLastKnown);
afterAll(() => server.close());

/** A day from today, on this device's calendar. */
const inDays = (days: number) => {
  const date = new Date();
  // `setDate` carries over into the next or previous month, and the time of day stays as it is.
  date.setDate(date.getDate() + days);
  return date;
};
/**
 * The Swedish format is YYYY-MM-DD in local time; `toISOString` would give the UTC day, which can
 * be another one around midnight.
 */
const day = (days: number) => inDays(days).toLocaleDateString("sv-SE");

afterEach(() => vi.useRealTimers());
beforeEach(async () => {
  // Kept answers would otherwise let a load succeed with an earlier test's matches, where the last
  // but one test expects it to fail.
  const known = (await keyValue.keys()).filter((key) => key.startsWith("lb.known"));
  await Promise.all(known.map(keyValue.remove));
  server.faults.clear();
  leereAlleMemos();
  await server.db.exec(
    "truncate oetv_links, oetv_tournaments, oetv_draw_matches, glta_tournaments, glta_draw_matches cascade",
  );
  await insert("oetv_links", { user_id: account, nu_intern_nr: "NU1" });
  await insert("oetv_tournaments", {
    tournament_id: "t",
    name: "Stadtcup",
    start_date: day(-1),
    end_date: day(3),
  });
});

/**
 * `more` comes last, so it can replace any of the columns above as well as add new ones.
 */
const draw = (match_key: string, more = {}) => ({
  tournament_id: "t",
  match_key,
  side1_ids: ["NU1"],
  side1_names: ["Lena"],
  side2_ids: ["NU2"],
  side2_names: ["Berta"],
  ...more,
});

test("the next ÖTV match is the first that is still to be played", async () => {
  const midnight = inDays(0);
  // East of Greenwich, five past midnight still belongs to the previous day in UTC, so a
  // comparison by UTC days would lose this match.
  midnight.setHours(0, 5, 0, 0);
  await insert(
    "oetv_draw_matches",
    draw("unscheduled", { side2_names: ["Carla"] }),
    draw("just after midnight", { scheduled: midnight.toISOString() }),
    draw("replaced", { scheduled: midnight.toISOString(), superseded_at: day(-1) }),
    draw("played", { scheduled: midnight.toISOString(), winner_side: 1 }),
    draw("of others", { side1_ids: ["NU3"] }),
  );
  const { naechstes, vorschlaege } = await loadOutlook("itn");
  expect(naechstes).toMatchObject({ tag: day(0), ich: "Lena", gegner: "Berta" });
  expect(vorschlaege.map(({ kontext, tag }) => [kontext, tag])).toMatchObject([
    [{ matchKey: "just after midnight" }, day(0)],
    [{ matchKey: "unscheduled" }, null],
  ]);
});

test("a match that was recorded to its end is no longer the next, whatever the draw knows of it", async () => {
  await insert(
    "oetv_draw_matches",
    draw("today", { scheduled: inDays(0).toISOString() }),
    draw("tomorrow", { scheduled: inDays(1).toISOString(), side2_names: ["Carla"] }),
  );
  // Saves the user's own recording of today's match with this status; the row in the draw stays
  // without a winner throughout.
  const nextAfter = async (status: MatchRow["status"]) => {
    const players = [aPlayer("A", "Lena"), aPlayer("B", "Berta")];
    await saveMatch(aMatch({ status, players, oetv_tournament_id: "t", oetv_match_key: "today" }));
    leereAlleMemos();
    const { naechstes, vorschlaege } = await loadOutlook("itn");
    // The suggestions keep both matches in either case: only the next match passes over what was
    // recorded to its end.
    expect(vorschlaege).toHaveLength(2);
    return naechstes?.gegner;
  };
  expect(await nextAfter("live")).toBe("Berta");
  expect(await nextAfter("finished")).toBe("Carla");
});

test("without a connection the matches that were known come next, over the whole weekend", async () => {
  await insert(
    "oetv_draw_matches",
    draw("morning", { scheduled: inDays(0).toISOString() }),
    draw("tomorrow", { scheduled: inDays(1).toISOString(), side2_names: ["Carla"] }),
    draw("no time yet", { side2_names: ["Dora"] }),
  );
  const next = async () => {
    leereAlleMemos();
    const { naechstes, vorschlaege } = await loadOutlook("itn");
    return [naechstes?.gegner, vorschlaege.length];
  };
  expect(await next()).toEqual(["Berta", 3]);
  server.faults.set("oetv_draw_matches", { status: 503 });
  // Repeated until it passes, so the very first load after the fault need not be answered from the
  // device yet.
  await vi.waitFor(async () => expect(await next()).toEqual(["Berta", 3]));

  const players = [aPlayer("A", "Lena"), aPlayer("B", "Berta")];
  const bound = { oetv_tournament_id: "t", oetv_match_key: "morning" };
  await saveMatch(aMatch({ id: "morning", status: "finished", players, ...bound }));
  // Dora comes before Carla: her match has no time, but the tournament is running, so it could be
  // played today, while Carla's is set for tomorrow.
  expect(await next()).toEqual(["Dora", 3]);
  const [tomorrow, dayAfter] = [inDays(1), inDays(2)];
  // Only `Date` is faked. Real timers keep running, so asynchronous work that waits on them does
  // not hang.
  vi.useFakeTimers({ toFake: ["Date"], now: tomorrow });
  // A day later the kept list has lost the morning's match, and Carla's moves ahead of Dora's
  // because it now has today's date.
  expect(await next()).toEqual(["Carla", 2]);
  vi.setSystemTime(dayAfter);
  // Carla's day is over as well. Dora's match has no day of its own and stays while the tournament
  // lasts.
  expect(await next()).toEqual(["Dora", 1]);
});

test("without an answer there is none, which is not the same as no match", async () => {
  // Nothing has been kept on the device at this point, so the failure reaches the caller instead
  // of turning into an empty outlook.
  server.faults.set("oetv_draw_matches", { status: 503 });
  await expect(loadOutlook("itn")).rejects.toBeTruthy();
  // Now the table answers but lacks one column, and the match has to come all the same.
  server.faults.set("oetv_draw_matches.superseded_at", { missing: true });
  server.faults.clear("oetv_draw_matches");
  await insert("oetv_draw_matches", draw("m"));
  expect((await loadOutlook("itn")).vorschlaege).toHaveLength(1);
});

test("the next GLTA match leads to the match itself where the draw tells which it is", async () => {
  // The profile writes "Zoë" and the draw "Zoe": the player must be found in spite of the accent,
  // and the outlook shows the profile's spelling.
  await server.db.exec("update profiles set glta_player_name = 'Zoë Maier', glta_player_ref = 'g1'");
  await insert("glta_tournaments", {
    guid: "g",
    kind: "tournament",
    title: "Vienna Open",
    date_from: day(-1),
    date_to: day(2),
  });
  const match = { tournament_guid: "g", draw_no: 1, round: 1, sets: [] };
  const side = (...names: string[]) => ({ names });
  // The draw names the partner first, yet the expected `ich` begins with the user.
  await insert("glta_draw_matches", {
    ...match,
    match_idx: 4,
    side_top: side("Mia", "Zoe Maier"),
    side_bottom: side("Anna", "Eva"),
  });
  const { naechstes, vorschlaege } = await loadOutlook("glta");
  expect(naechstes).toMatchObject({
    tag: null,
    ich: "Zoë Maier / Mia",
    gegner: "Anna / Eva",
    partie: {
      pathname: "/gltaworld/fixture",
      params: { gltaGuid: "g", gltaDraw: "1", gltaRound: "1", gltaMatch: "4" },
    },
  });
  expect(vorschlaege[0]).toMatchObject({ startbar: true, turnier: "Vienna Open" });
});
