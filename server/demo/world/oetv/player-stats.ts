/*
 * Derives two kinds of federation records from the same players: the statistics on their pages and
 * their licences. statsRows counts wins and matches out of the career rows and ranks women and men
 * separately. licenceRows makes up numbers and birthdays from a player's position in the list, so
 * the order of the players has to stay stable for the records to stay the same.
 */
import { groupBy } from "@/common/group-by";
import type { OetvPlayerStatsRow } from "@/federation/types";
import { DEMO_ACCOUNTS, PROOFS } from "../../accounts";
import type { Careers } from "../careers";
import { atClock, dayAfter, inDays } from "../days";
import { nameOf, type Player } from "../players";

/** What the federation's page of each player says. */
export function statsRows(players: readonly Player[], careers: Careers, year: number): OetvPlayerStatsRow[] {
  // Grouped once, so that each player needs a lookup and not a pass over all results.
  const results = groupBy(careers.rows, (row) => row.player_id);
  const ranks = new Map<Player, number>();
  for (const sex of ["w", "m"]) {
    // Players with equal ITNs still get consecutive ranks, in the order of the list. Unrated and
    // retired players keep their row, but their nat_rank is null.
    const ranked = players
      .filter((player) => player.sex === sex && !player.isUnrated && !player.isRetired)
      .sort((a, b) => careers.itnOf(a) - careers.itnOf(b));
    for (const [index, player] of ranked.entries()) ranks.set(player, index + 1);
  }
  return players.map((player) => {
    const rows = results.get(player.id) ?? [];
    const singles = rows.filter((row) => row.single);
    const doubles = rows.filter((row) => !row.single);
    return {
      player_id: player.id,
      firstname: player.firstname,
      lastname: player.lastname,
      club_name: player.club.name,
      fed_nickname: player.club.federation,
      fed_rank: careers.publishedItnOf(player),
      nat_rank: ranks.get(player) ?? null,
      birthyear: year - player.age,
      age: player.age,
      single_count: singles.length,
      single_win: singles.filter((row) => row.won).length,
      double_count: doubles.length,
      double_win: doubles.filter((row) => row.won).length,
      synced_at: atClock(inDays(-1), "23:10"),
    };
  });
}

/** Lena's runs out soon, Paul's already has. */
const EXPIRY_DAYS = new Map([
  [DEMO_ACCOUNTS.lena.name, 40],
  [DEMO_ACCOUNTS.paul.name, -20],
]);

/**
 * Without an entry in the map a licence runs to 31 March of next year: a today in 2030 gives
 * 2031-03-31. Comparing with undefined lets an offset of 0 count as well.
 */
function expiryOf(player: Player, today: string): string {
  const days = EXPIRY_DAYS.get(nameOf(player));
  return days === undefined ? `${Number(today.slice(0, 4)) + 1}-03-31` : dayAfter(today, days);
}

/**
 * Licences prove who somebody is. About a player without one the federation does not answer. Birthdays lie in the
 * real calendar, whatever day the world is dated around.
 */
export function licenceRows(players: readonly Player[], today: string) {
  // The index counts after the filter, so the player left out makes no gap. Index 2 gets the
  // number 205026 and a birthday in March; index 12 is back in January. New players at the end
  // leave earlier numbers alone.
  const year = Number(today.slice(0, 4));
  return players
    .filter(({ id }) => id !== PROOFS.mirrorOnly)
    .map((player, index) => ({
      player_id: player.id,
      licence_nr: player.id === PROOFS.oetv.playerId ? PROOFS.oetv.licenceNr : String(205_000 + index * 13),
      licence_type: "Spiellizenz",
      licence_expiry: expiryOf(player, today),
      sex: player.sex === "w" ? "weiblich" : "male",
      birthdate: `${year - player.age}-${String((index % 12) + 1).padStart(2, "0")}-17`,
    }));
}
