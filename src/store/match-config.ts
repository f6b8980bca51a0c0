/*
 * Translates between a stored match and the engine: sides A and B become players P1 and P2 and
 * back, and the columns of a row become the engine's config. Defaults for empty columns are filled
 * in on the way.
 */
import type { EngineConfig, PlayerSlot } from "@/engine/types";
import type { MatchRow, MatchRules, Side } from "./types";

export const sideToPlayer = (side: Side): PlayerSlot => (side === "A" ? "P1" : "P2");

export const playerToSide = (player: PlayerSlot): Side => (player === "P1" ? "A" : "B");

export const otherSide = (side: Side): Side => (side === "A" ? "B" : "A");

function finalSetOf({ final_set_mode, match_tiebreak_points }: MatchRules): EngineConfig["finalSet"] {
  if (final_set_mode === "no_tiebreak") return { kind: "advantage" };
  // The stored points count in this mode alone; null becomes 10, while a stored 7 stays 7.
  if (final_set_mode === "match_tiebreak") return { kind: "match_tiebreak", to: match_tiebreak_points ?? 10 };
  return { kind: "tiebreak" };
}

/** A match's rules as the engine reads them. */
export function configFromRow(
  match: MatchRules & Pick<MatchRow, "discipline" | "first_servers">,
): EngineConfig {
  const config: EngineConfig = {
    matchType: match.match_kind,
    bestOf: match.best_of,
    gamesPerSet: match.games_per_set,
    tiebreakAt: match.tiebreak_at ?? match.games_per_set,
    tiebreakTo: match.tiebreak_points,
    scoring: match.scoring_mode,
    finalSet: finalSetOf(match),
    timeMode: match.whistle_mode ? { endRule: "freeze" } : null,
    advancedStats: match.advanced_stats,
    firstServer: sideToPlayer(match.first_server),
  };
  // Compared with null, so that 0 and false are passed on; null and undefined leave the key out
  // altogether.
  if (match.games_start != null) config.gamesStart = match.games_start;
  if (match.nur_tiebreaks != null) config.setsAsTiebreaks = match.nur_tiebreaks;
  // Singles rows may carry first_servers too, and doubles rows may lack them: both conditions are
  // needed.
  if (match.discipline === "doubles" && match.first_servers) {
    config.doubles = { firstServers: { P1: match.first_servers.A, P2: match.first_servers.B } };
  }
  return config;
}
