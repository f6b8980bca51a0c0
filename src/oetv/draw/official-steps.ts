import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { type ItnCalculation, itnRechnung } from "@/federation/rating/itn";
import { flach } from "@/federation/side-matching";
import type { OetvDrawMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import { viennaDay } from "@/i18n/dates";
import { idsOf, namesOf, otherSide } from "./match-state";
import { spielerIds } from "./ratings";

/** How the federation rated the match for one player. */
export interface OfficialStep {
  rechnung: ItnCalculation;
  /** The result does not count. */
  gestrichen: boolean;
}

type MirrorRow = Pick<
  OetvPlayerMatchRow,
  "player_id" | "fed_rank" | "fed_rank_delta" | "opponent_name" | "opponent_partner_name" | "discarded"
>;

async function ladeSpiegelZeilen(ids: readonly string[], day: string | null): Promise<MirrorRow[]> {
  if (ids.length === 0 || !day) return [];
  const { data } = await backend
    .from("oetv_player_matches")
    .select("player_id, fed_rank, fed_rank_delta, opponent_name, opponent_partner_name, discarded")
    .filter("player_id", "in", inList(ids))
    .eq("played_on", day);
  return data ?? [];
}

/** The player's one match of the day against these opponents; of two nobody knows which it was. */
export function waehleRechnung(
  rows: readonly MirrorRow[],
  playerId: string,
  opponents: readonly (string | null)[],
): OfficialStep | null {
  const wanted = new Set(opponents.map(flach).filter(Boolean));
  const [row, ...more] = rows.filter(
    ({ player_id, opponent_name, opponent_partner_name }) =>
      player_id === playerId &&
      [opponent_name, opponent_partner_name].some((name) => wanted.has(flach(name))),
  );
  const rechnung = row && more.length === 0 ? itnRechnung(row) : null;
  return rechnung && { rechnung, gestrichen: row?.discarded === true };
}

/** The rating of a played match, by player, as far as the federation has worked it out. */
export async function loadOfficialSteps(row: OetvDrawMatchRow): Promise<Map<string, OfficialStep>> {
  const rows = await ladeSpiegelZeilen(spielerIds(row), viennaDay(row.scheduled));
  const steps = new Map<string, OfficialStep>();
  for (const side of [1, 2] as const) {
    for (const id of idsOf(row, side)) {
      const step = id ? waehleRechnung(rows, id, namesOf(row, otherSide(side))) : null;
      if (id && step) steps.set(id, step);
    }
  }
  return steps;
}
