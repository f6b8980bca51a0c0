/*
 * Reads a player's matches from the backend and turns them into three views: the overall balance
 * of discards, the list of own discarded results, and the wins that opponents have discarded. The
 * last one takes two steps, first the player's wins and then the rows of those opponents against
 * the player, which verknuepfe pairs up. The first two views swallow a failed read and give null
 * or an empty list, while the opponents' view rejects, so its callers have to handle the error.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { alleSeiten, inPages } from "@/backend/pages";
import { type Disziplin, nachDisziplin } from "@/federation/discipline";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { bloecke } from "@/federation/rating/load-profiles";
import { bilanzAusZeilen, type DiscardBalance } from "@/matches/history/discard-balance";
import { type OpponentDiscards, verknuepfe } from "./opponent-discards";

/** How often a player discards results; null where that cannot be read. */
export async function streichbilanz(pid: string): Promise<DiscardBalance | null> {
  // The match key breaks ties between matches of one day. Without a fixed order a row could turn
  // up on two pages or on none.
  const { data } = await inPages((from, to) =>
    backend
      .from("oetv_player_matches")
      .select("discarded, won")
      .eq("player_id", pid)
      .order("played_on")
      .order("match_key")
      .range(from, to),
  );
  // No rows and no data both end as null, so a player without matches gets no balance of zeros.
  return data?.length ? bilanzAusZeilen(data) : null;
}

/**
 * The list stops at the newest 200, whereas streichbilanz counts over the pages, so the two
 * figures may differ for a long history.
 */
const OWN_LIMIT = 200;

/** A result that the player has taken out of the rating. */
export interface OwnDiscard {
  matchKey: string;
  playedOn: string | null;
  event: string | null;
  gegner: string | null;
  gegnerItn: number | null;
  result: string | null;
  /** What it would have cost. */
  delta: number | null;
}

/** The newest discarded results of a player; none where they cannot be read. */
export async function eigeneStreichungen(pid: string): Promise<OwnDiscard[]> {
  const { data } = await backend
    .from("oetv_player_matches")
    .select("match_key, played_on, event, opponent_name, opponent_rank, result, fed_rank_delta")
    .eq("player_id", pid)
    .eq("discarded", true)
    .order("played_on", { ascending: false })
    .order("match_key")
    .limit(OWN_LIMIT);
  // Only the first ten characters of played_on are kept, which is the plain day such as
  // 2025-12-31.
  return (data ?? []).map((row) => ({
    matchKey: String(row.match_key),
    playedOn: row.played_on?.slice(0, 10) ?? null,
    event: row.event,
    gegner: row.opponent_name,
    gegnerItn: row.opponent_rank,
    result: row.result,
    delta: row.fed_rank_delta,
  }));
}

/**
 * The methods return this, so a query keeps its full type through within and can still be ordered
 * and cut into ranges afterwards.
 */
interface DatedQuery {
  gte(column: "played_on", value: string): this;
  lte(column: "played_on", value: string): this;
}

type Year = number | string | null;

/**
 * Both ends belong to the year: 2025 gives 2025-01-01 to 2025-12-31. Null, an empty string and 0
 * leave the query as it is.
 */
const within = <Query extends DatedQuery>(query: Query, jahr: Year): Query =>
  jahr ? query.gte("played_on", `${jahr}-01-01`).lte("played_on", `${jahr}-12-31`) : query;

const winsOf = (pid: string, jahr: Year) =>
  alleSeiten((from, to) =>
    within(
      backend
        .from("oetv_player_matches")
        .select("match_key, played_on, opponent_id, opponent_name, won, result, single")
        .eq("player_id", pid)
        .eq("won", true),
      jahr,
    )
      .order("played_on", { ascending: false })
      .order("match_key", { ascending: false })
      .range(from, to),
  );

/** The matches of these players against one opponent, as their own histories have them. */
const matchesAgainst = (pid: string, players: readonly string[], jahr: Year) =>
  alleSeiten((from, to) =>
    within(
      backend
        .from("oetv_player_matches")
        .select("player_id, match_key, played_on, won, single, discarded")
        .filter("player_id", "in", inList(players))
        .eq("opponent_id", pid),
      jahr,
    )
      .order("played_on", { ascending: false })
      .order("match_key", { ascending: false })
      .order("player_id")
      .range(from, to),
  );

/** Which of a player's wins the opponents have taken out of their ratings. */
export async function gegnerStreichungen(
  id: string | null | undefined,
  jahr: Year = null,
  disziplin: Disziplin | null = null,
): Promise<OpponentDiscards | null> {
  // An id that is missing or blank ends here with null, before a query is sent.
  const pid = id?.trim();
  if (!pid) return null;
  const all = await winsOf(pid, jahr);
  // The discipline narrows the wins alone. The opponents' rows are loaded for both, since
  // verknuepfe falls back on a row of the other discipline when none fits.
  const wins = disziplin ? nachDisziplin(all, disziplin) : all;
  const opponents = bloecke(wins.map(({ opponent_id }) => opponent_id ?? ""));
  // The blocks are loaded side by side, and one that fails rejects the whole result. The same year
  // applies to both sides, because the pairing compares the day.
  const rows = await Promise.all(opponents.map((players) => matchesAgainst(pid, players, jahr)));
  return verknuepfe(wins, rows.flat(), pid);
}

/**
 * Without a linked player the id is undefined, and the result is null.
 */
export const meineGegnerStreichungen = async (
  jahr?: Year,
  disziplin?: Disziplin | null,
): Promise<OpponentDiscards | null> =>
  gegnerStreichungen((await getMyOetvLink())?.nu_intern_nr, jahr, disziplin);
