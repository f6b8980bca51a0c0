/*
 * Turns the cast into rows of followed people and tournaments, which all belong to Lena's account.
 * The people come from four sources, and the tournaments from the calendar plus one that is no
 * longer in it.
 */
import { DEMO_ACCOUNTS, type DemoName } from "../../accounts";
import { atClock, inDays } from "../days";
import type { TournamentPlan } from "../oetv/calendar";
import { GONE_TOURNAMENT } from "../oetv/leftovers";
import { castPlayer, nameOf, type Player } from "../players";

/** Whom and what Lena follows. */
export function favouriteTables(
  players: readonly Player[],
  calendar: readonly TournamentPlan[],
  guidOf: (name: DemoName) => string,
) {
  const { lena, nora, mira } = DEMO_ACCOUNTS;
  const followed = (["jakob", "carla", "valentin"] as const).map((name) => castPlayer(players, name));
  // The key depends on the type: a federation id, a guid, an account id, or for "local" the name
  // itself, which then needs no display name.
  const favourites: [type: string, key: string, name: string | null][] = [
    ...followed.map((player): [string, string, string] => ["oetv", player.id, nameOf(player)]),
    ["glta", guidOf("mira"), mira.name],
    ["user", nora.id, nora.name],
    ["local", "Ruth Ebenberger", null],
  ];
  // Takes the first two, in the calendar's own order, that began yesterday or later. If there are
  // fewer, the missing ids drop out below.
  const [running, next] = calendar.filter(({ start }) => start >= inDays(-1));
  // The last one has left the calendar since.
  const tournaments = [running?.id, next?.id, GONE_TOURNAMENT].flatMap((id) => id ?? []);
  return {
    player_favorites: favourites.map(([ref_type, ref_key, display_name], index) => ({
      profile_id: lena.id,
      ref_type,
      ref_key,
      display_name,
      created_at: atClock(inDays(-30 - index), "12:00"),
    })),
    oetv_tournament_favorites: tournaments.map((tournament_id) => ({ user_id: lena.id, tournament_id })),
  };
}
