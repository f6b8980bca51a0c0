import { backend } from "@/backend/client";
import { personName } from "@/federation/person-name";
import type { PlayerNr } from "./rows";

/** What players are called who are on none of the lists at hand: they may have left them, or only lead a team. */
export async function playerNames(players: readonly (PlayerNr | null)[]): Promise<Map<PlayerNr, string>> {
  const ids = [...new Set(players.flatMap((player) => player || []))];
  if (ids.length === 0) return new Map();
  const answers = await Promise.all(
    (["oetv_player_stats", "mm_team_players"] as const).map((table) =>
      backend.from(table).select("player_id, firstname, lastname").in("player_id", ids),
    ),
  );
  const rows = answers.flatMap(({ data }) => data ?? []);
  return new Map(rows.flatMap((row) => [[row.player_id, personName(row) ?? row.player_id] as const]));
}
