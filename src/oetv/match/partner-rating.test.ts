/*
 * Runs ladePartnerItn against a test backend and checks where the partner's ITN comes from. The
 * draw supplies the player number, the day's match rows are asked first, and the tournament
 * entries answer when those rows are missing or disagree. Each test starts from emptied tables
 * holding one entry with 5.5.
 */
import { afterAll, beforeEach, expect, test } from "vitest";
import { startSignedIn } from "@/backend/test-backend";
import type { OetvDrawMatchRow } from "@/federation/types";

const { server, insert } = await startSignedIn();
/**
 * A static import would be evaluated before startSignedIn had run, so this one is dynamic.
 */
const { ladePartnerItn } = await import("./partner-rating");
afterAll(() => server.close());

const draw = {
  side1_names: ["Anna Berger", "Eva Gruber"],
  side1_ids: ["NU1", "NU2"],
} as OetvDrawMatchRow;

const request = {
  partnerName: " eva gruber ",
  partnerId: null,
  playedOn: "2025-05-03",
  tournamentId: "t1",
  draw,
  meineSeite: 1 as const,
};

const played = (match_key: string, fed_rank: number, played_on = "2025-05-03") => ({
  player_id: "NU2",
  match_key,
  played_on,
  fed_rank,
});

beforeEach(async () => {
  server.faults.clear();
  await server.db.exec("truncate oetv_player_matches, oetv_tournament_registrations");
  const entry = { tournament_id: "t1", competition: "Doppel", player_id: "NU2" };
  await insert("oetv_tournament_registrations", {
    ...entry,
    firstname: "Eva",
    lastname: "Gruber",
    fed_rank: 5.5,
  });
});

test("the partner's rating is the one of that day, else the one of the entry", async () => {
  await insert("oetv_player_matches", played("a", 5.3), played("b", 5.3), played("c", 6, "2025-05-04"));
  expect(await ladePartnerItn(request)).toEqual({ itn: 5.3, bezug: "partie" });

  // The day now holds 5.3, 5.3 and 5.2. Two distinct values give no answer, so the entry's 5.5 is
  // used.
  await insert("oetv_player_matches", played("d", 5.2));
  expect(await ladePartnerItn(request)).toEqual({ itn: 5.5, bezug: "meldung" });
});

test("without a partner, an entry or a connection it is not known", async () => {
  expect(await ladePartnerItn({ ...request, partnerName: " " })).toBeNull();
  expect(await ladePartnerItn({ ...request, tournamentId: null })).toBeNull();
  // A second Eva Gruber with 7 beside 5.5 makes the name ambiguous.
  await insert("oetv_tournament_registrations", {
    tournament_id: "t1",
    competition: "Mixed",
    player_id: "NU7",
    firstname: "Eva",
    lastname: "Gruber",
    fed_rank: 7,
  });
  expect(await ladePartnerItn(request)).toBeNull();
});
