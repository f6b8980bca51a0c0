/*
 * Picks the first result whose day is the same and whose opponent or partner is among the given
 * names.
 */
import { foldName } from "@/backend/fold-name";
import type { OetvMatchRow } from "@/federation/types";

type Text = string | null | undefined;
type Opponents = Pick<OetvMatchRow, "played_on" | "opponent_name" | "opponent_double_partner">;

/**
 * Cuts the text and converts no time zone: "2025-05-03T18:00:00.000Z" and "2025-05-03" both give
 * "2025-05-03".
 */
const dayOf = (time: Text) => time?.slice(0, 10) || null;

/** The official result of that day against one of these opponents. */
export function officialFor<Row extends Opponents>(
  rows: readonly Row[],
  playedOn: Text,
  opponentNames: readonly Text[],
): Row | null {
  const day = dayOf(playedOn);
  // Blank names must go, or a missing name would fit a row without a partner.
  const names = opponentNames.map(foldName).filter(Boolean);
  if (!day || names.length === 0) return null;
  const fits = ({ played_on, opponent_name, opponent_double_partner }: Row) =>
    dayOf(played_on) === day &&
    [opponent_name, opponent_double_partner].some((name) => names.includes(foldName(name)));
  return rows.find(fits) ?? null;
}
