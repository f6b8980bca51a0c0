import { backend } from "@/backend/client";
import { foldName } from "@/backend/fold-name";
import { inPages } from "@/backend/pages";
import { compareText } from "@/common/compare-text";
import { currentRows } from "@/federation/draw-matches";
import type { OetvCompetitionRow, OetvDrawMatchRow } from "@/federation/types";
import type { TournamentDayStatus } from "@/tournaments/page/status";
import { isSameName, isUnique } from "./competition-matching";

/** What a draw match tells before anybody looks at the whole draw. */
export type DrawStateRow = Pick<
  OetvDrawMatchRow,
  | "competition"
  | "field"
  | "match_key"
  | "scheduled"
  | "result"
  | "winner_side"
  | "side1_ids"
  | "side1_names"
  | "side2_ids"
  | "side2_names"
>;

const COLUMNS =
  "competition, field, match_key, scheduled, result, winner_side, side1_ids, side1_names, side2_ids, side2_names";

/** The current draw matches of a tournament; a backend that does not mark replaced ones yet gives all. */
export async function ladeAuslosungsStand(tournamentId: string): Promise<DrawStateRow[]> {
  return currentRows(
    (columns) =>
      inPages((from, to) =>
        backend
          .from("oetv_draw_matches")
          .select(columns)
          .eq("tournament_id", tournamentId)
          .order("match_key")
          .range(from, to)
          .overrideTypes<DrawStateRow[], { merge: false }>(),
      ),
    COLUMNS,
  );
}

type Competition = Pick<OetvCompetitionRow, "competition_id" | "name" | "draw_pdf_url">;

export type DrawPublicationState = "liegtVor" | "offen" | "unbekannt";

/** Whether each competition has been drawn. Without rows only a published document tells. */
export function auslosungsStandJeBewerb(
  bewerbe: readonly Competition[],
  zeilen: readonly DrawStateRow[] | null,
): Map<string, DrawPublicationState> {
  const drawn = new Set(zeilen?.map((row) => foldName(row.competition)));
  const stateOf = ({ name, draw_pdf_url }: Competition): DrawPublicationState => {
    if (draw_pdf_url) return "liegtVor";
    if (!zeilen) return "unbekannt";
    if (!drawn.has(foldName(name))) return "offen";
    return isUnique(name, bewerbe) ? "liegtVor" : "unbekannt";
  };
  return new Map(bewerbe.map((bewerb) => [bewerb.competition_id, stateOf(bewerb)]));
}

export interface NextDrawMatch {
  matchKey: string;
  scheduled: string | null;
  gegner: string[];
}

/** The user's earliest open match of a competition; one without a time comes last. */
export function meinNaechstesMatch(
  zeilen: readonly DrawStateRow[],
  bewerb: Competition,
  bewerbe: readonly Competition[],
  meinePlayerId: string | null,
): NextDrawMatch | null {
  if (!meinePlayerId || !isUnique(bewerb.name, bewerbe)) return null;
  const isMine = (ids: DrawStateRow["side1_ids"]) => ids?.includes(meinePlayerId) ?? false;
  const [next] = zeilen
    .filter((row) => isSameName(row.competition, bewerb.name))
    .filter((row) => row.winner_side == null && !row.result?.trim())
    .filter((row) => isMine(row.side1_ids) || isMine(row.side2_ids))
    .sort((a, b) => compareText(a.scheduled ?? "9999", b.scheduled ?? "9999"));
  if (!next) return null;
  const names = isMine(next.side1_ids) ? next.side2_names : next.side1_names;
  return {
    matchKey: next.match_key,
    scheduled: next.scheduled,
    gegner: (names ?? []).flatMap((name) => name || []),
  };
}

/** Whether to say that the draws are still to come. */
export function zeigeAuslosungsHinweis({
  status,
  bewerbe,
  zeilen,
}: {
  status: TournamentDayStatus | null;
  bewerbe: readonly Competition[];
  zeilen: readonly DrawStateRow[] | null;
}): boolean {
  if (!zeilen || status === "beendet" || bewerbe.length === 0) return false;
  return zeilen.length === 0 && bewerbe.every(({ draw_pdf_url }) => !draw_pdf_url);
}
