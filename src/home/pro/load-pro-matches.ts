import { backend } from "@/backend/client";
import { groupBy } from "@/common/group-by";

const TOURNAMENT_ROWS_MAX = 500;
const MATCHES_MAX = 200;

// One literal, so that the compiler knows the columns.
const COLUMNS =
  "id, tour, tournament, round, status, scheduledAt:scheduled_at, isDoubles:is_doubles, isQualifying:is_qualifying, p1Name:p1_name, p1Country:p1_country, p1Ranking:p1_ranking, p2Name:p2_name, p2Country:p2_country, p2Ranking:p2_ranking, scoreLine:score_line, setsP1:sets_p1, setsP2:sets_p2, server, stale";

const matches = () => backend.from("pro_matches").select(COLUMNS);

/** What is played now, then what comes next. */
export async function ladeProPartien(limit: number) {
  const { data } = await matches()
    .in("status", ["live", "upcoming"])
    .order("status")
    .order("scheduled_at")
    .limit(limit)
    .throwOnError();
  return data;
}

/** A match of the professional tours. */
export type ProMatch = Awaited<ReturnType<typeof ladeProPartien>>[number];

/** All matches of one tournament, whatever their state, the newest first. */
export async function ladeProTurnier(tournament: string): Promise<ProMatch[]> {
  const { data } = await matches()
    .eq("tournament", tournament)
    .order("scheduled_at", { ascending: false })
    .limit(MATCHES_MAX)
    .throwOnError();
  return data;
}

export interface ProTournamentGroup {
  name: string;
  tour: string | null;
  partien: number;
  /** Somebody is playing there now. */
  live: boolean;
}

/** The tournaments that have matches: those being played first, then the larger ones. */
export async function ladeProTurniere(): Promise<ProTournamentGroup[]> {
  const { data } = await backend
    .from("pro_matches")
    .select("tournament, tour, status")
    .not("tournament", "is", null)
    .limit(TOURNAMENT_ROWS_MAX)
    .throwOnError();
  return [...groupBy(data, ({ tour, tournament }) => JSON.stringify([tour, tournament])).values()]
    .flatMap((rows) => {
      const { tournament, tour } = rows[0]!;
      const live = rows.some(({ status }) => status === "live");
      return tournament === null ? [] : { name: tournament, tour, partien: rows.length, live };
    })
    .sort((a, b) => Number(b.live) - Number(a.live) || b.partien - a.partien);
}
