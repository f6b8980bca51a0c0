import { backend } from "@/backend/client";
import { modusFuerTurnier, type TournamentMatchFormat } from "@/federation/match-format";
import type { OetvDrawMatchRow, OetvTournamentRow } from "@/federation/types";

import type { DrawTie, TieSide } from "./draw-tie";

const RESULTS_MAX = 200;

/** What has been played in a tournament, as far as it can be read: the sets tell the format. */
export async function ladeErgebnisse(tournamentId: string): Promise<(string | null)[]> {
  const { data } = await backend
    .from("oetv_draw_matches")
    .select("result")
    .eq("tournament_id", tournamentId)
    .not("result", "is", null)
    .order("match_key")
    .limit(RESULTS_MAX);
  return (data ?? []).map(({ result }) => result);
}

/** Everything a tournament says about its format; what cannot be read says nothing. */
async function loadFormatSources(tournamentId: string) {
  const [tournament, ergebnisse] = await Promise.all([
    backend
      .from("oetv_tournaments")
      .select("name, general_conditions, remarks, schedule_of_draw")
      .eq("tournament_id", tournamentId)
      .maybeSingle<Pick<OetvTournamentRow, "name" | "general_conditions" | "remarks" | "schedule_of_draw">>(),
    ladeErgebnisse(tournamentId),
  ]);
  const { name = null, general_conditions, remarks, schedule_of_draw } = tournament.data ?? {};
  return {
    name,
    ausschreibung: [general_conditions, remarks, schedule_of_draw].filter(Boolean).join(" "),
    ergebnisse,
  };
}

/** The format that a tournament plays. */
export async function ladeTurnierModus(
  tournamentId: string,
  doppel: boolean,
): Promise<TournamentMatchFormat> {
  const { name, ...sources } = await loadFormatSources(tournamentId);
  return modusFuerTurnier({ ...sources, turniername: name ?? "", doppel });
}

const side = (ids: OetvDrawMatchRow["side1_ids"], names: OetvDrawMatchRow["side1_names"]): TieSide => ({
  ids: (ids ?? []).map((id) => id ?? ""),
  names: (names ?? []).map((name) => name ?? ""),
});

/** A match of a draw with the format it is played in; null when there is no such match. */
export async function ladeTie(tournamentId: string, matchKey: string): Promise<DrawTie | null> {
  const [{ data: row, error }, { name, ...sources }] = await Promise.all([
    backend
      .from("oetv_draw_matches")
      .select(
        "tournament_id, match_key, competition, round_info, side1_ids, side1_names, side2_ids, side2_names",
      )
      .eq("tournament_id", tournamentId)
      .eq("match_key", matchKey)
      .maybeSingle<OetvDrawMatchRow>(),
    loadFormatSources(tournamentId),
  ]);
  if (error) throw error;
  if (!row) return null;
  const doppel = (row.side1_ids?.length ?? 0) > 1;
  return {
    tournamentId: row.tournament_id,
    matchKey: row.match_key,
    tournamentName: name,
    competition: row.competition,
    roundInfo: row.round_info,
    sideA: side(row.side1_ids, row.side1_names),
    sideB: side(row.side2_ids, row.side2_names),
    modus: modusFuerTurnier({ ...sources, turniername: name ?? "", doppel }),
  };
}
