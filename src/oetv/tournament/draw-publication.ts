/*
 * Derives from the match rows and the published documents whether a competition is drawn, which of
 * the user's matches belongs to it, and whether to announce that draws are still to come. Missing
 * rows (null) mean unknown and are kept apart from an empty list throughout.
 */
import { foldName } from "@/backend/fold-name";
import type { OetvCompetitionRow, OetvDrawMatchRow } from "@/federation/types";
import type { TournamentDayStatus } from "@/tournaments/page/status";
import { isSameName, isUnique } from "./competition-matching";

type DrawnRow = Pick<OetvDrawMatchRow, "competition">;

type Competition = Pick<OetvCompetitionRow, "competition_id" | "name" | "draw_pdf_url">;

export type DrawPublicationState = "liegtVor" | "offen" | "unbekannt";

/** Whether each competition has been drawn. Without rows only a published document tells. */
export function auslosungsStandJeBewerb(
  bewerbe: readonly Competition[],
  zeilen: readonly DrawnRow[] | null,
): Map<string, DrawPublicationState> {
  // Empty when zeilen is null, which is why stateOf has to check for null before it looks here.
  const drawn = new Set(zeilen?.map((row) => foldName(row.competition)));
  const stateOf = ({ name, draw_pdf_url }: Competition): DrawPublicationState => {
    if (draw_pdf_url) return "liegtVor";
    if (!zeilen) return "unbekannt";
    // A name that does not occur is open even for twins, since none of them can have been drawn.
    if (!drawn.has(foldName(name))) return "offen";
    // Of two competitions with the same name, the rows cannot tell which one was drawn.
    return isUnique(name, bewerbe) ? "liegtVor" : "unbekannt";
  };
  return new Map(bewerbe.map((bewerb) => [bewerb.competition_id, stateOf(bewerb)]));
}

/** The first of the user's matches that belongs to a competition. */
export const meinNaechstesMatch = <Row extends DrawnRow>(
  naechste: readonly Row[],
  bewerb: Competition,
  bewerbe: readonly Competition[],
): Row | null =>
  (isUnique(bewerb.name, bewerbe) && naechste.find((row) => isSameName(row.competition, bewerb.name))) ||
  null;

/** Whether to say that the draws are still to come. */
export function zeigeAuslosungsHinweis({
  status,
  bewerbe,
  zeilen,
}: {
  status: TournamentDayStatus | null;
  bewerbe: readonly Competition[];
  zeilen: readonly DrawnRow[] | null;
}): boolean {
  if (!zeilen || status === "beendet" || bewerbe.length === 0) return false;
  // One published document is enough to suppress the hint.
  return zeilen.length === 0 && bewerbe.every(({ draw_pdf_url }) => !draw_pdf_url);
}
