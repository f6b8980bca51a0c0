import { foldName } from "@/backend/fold-name";
import { paarungAusAuslosung } from "@/draw-matches/pairing";
import { drawMatchByKey, imTagesfenster, passtDisziplin, seiteHatNamen } from "@/federation/draw-matches";
import { DAY_MATCHES_MAX, getMyOetvLink, loadOetvMatchesOn } from "@/federation/oetv/mirror";
import type { OetvDrawMatchRow, OetvLinkRow, OetvMatchRow } from "@/federation/types";
import { viennaDay } from "@/i18n/dates";
import { playedDay } from "@/store/local-matches";
import type { MatchRow } from "@/store/types";
import { gehoertZurAuslosung } from "./own-record";

// The ÖTV keeps a player's results and the draws of tournaments apart. Players, day and discipline bring them together.

/** The user as the ÖTV's draws name them. */
export interface OetvIdentity {
  nu: string | null;
  name: string | null;
}

export const kennungAus = (link: OetvLinkRow | null): OetvIdentity => ({
  nu: link?.nu_intern_nr || null,
  name: [link?.firstname, link?.lastname].filter(Boolean).join(" ") || null,
});

/** Null where the link cannot be read. */
export const loadOetvIdentity = async (): Promise<OetvIdentity> =>
  kennungAus(await getMyOetvLink().catch(() => null));

const isKnown = ({ nu, name }: OetvIdentity) => !!nu || foldName(name) !== "";

export interface DrawChoice {
  draw: OetvDrawMatchRow | null;
  /** Null where nobody knows who the user is. */
  meineSeite: 1 | 2 | null;
}

export const NO_DRAW: DrawChoice = { draw: null, meineSeite: null };

export interface PlayedFacts {
  gegner: readonly (string | null)[];
  /** Null when nobody knows. */
  einzel: boolean | null;
  tag: string | null;
}

export const factsFrom = (match: OetvMatchRow): PlayedFacts => ({
  gegner: [match.opponent_name, match.opponent_double_partner],
  einzel: match.single,
  tag: match.played_on,
});

function ichAufSeite(row: OetvDrawMatchRow, side: 1 | 2, { nu, name }: OetvIdentity): boolean {
  const [ids, names] = side === 1 ? [row.side1_ids, row.side1_names] : [row.side2_ids, row.side2_names];
  return (!!nu && !!ids?.includes(nu)) || seiteHatNamen(names, [name]);
}

/** The draw match of a played match, if only one can be it. */
export function waehleAuslosungsZeile(
  rows: readonly OetvDrawMatchRow[],
  { gegner, einzel, tag }: PlayedFacts,
  ich: OetvIdentity,
): DrawChoice {
  const known = isKnown(ich);
  const candidates = rows.flatMap((draw): DrawChoice[] => {
    const onSide1 = seiteHatNamen(draw.side1_names, gegner);
    if (onSide1 === seiteHatNamen(draw.side2_names, gegner)) return [];
    if (!imTagesfenster(draw.scheduled, tag) || !passtDisziplin(draw, einzel)) return [];
    const side = onSide1 ? 2 : 1;
    if (!known) return [{ draw, meineSeite: null }];
    return ichAufSeite(draw, side, ich) ? [{ draw, meineSeite: side }] : [];
  });
  return candidates.length === 1 ? candidates[0]! : NO_DRAW;
}

/** The user's own result of a draw match that was played on one of these days. */
async function eigeneVerbandspartieZu(
  draw: OetvDrawMatchRow,
  tage: readonly string[],
  ich: OetvIdentity,
): Promise<OetvMatchRow | null> {
  const days = [...new Set(tage.filter(Boolean))];
  if (!isKnown(ich) || days.length === 0) return null;
  const rows = await loadOetvMatchesOn(days);
  // A full answer is not all there is.
  if (rows.length >= DAY_MATCHES_MAX) return null;
  const fitting = rows.filter((row) => waehleAuslosungsZeile([draw], factsFrom(row), ich).draw);
  return fitting.length === 1 ? fitting[0]! : null;
}

export const loadOwnOfficialMatch = async (draw: OetvDrawMatchRow): Promise<OetvMatchRow | null> =>
  eigeneVerbandspartieZu(draw, [viennaDay(draw.scheduled) ?? ""], await loadOetvIdentity());

/** The federation's result of a recording that is bound to a draw match. */
export async function verbandsPartieZuAnker(
  tournamentId: string,
  matchKey: string,
  match: MatchRow,
): Promise<OetvMatchRow | null> {
  const [draw, ich] = await Promise.all([drawMatchByKey(tournamentId, matchKey), loadOetvIdentity()]);
  if (!draw || !gehoertZurAuslosung(match, paarungAusAuslosung(draw))) return null;
  return eigeneVerbandspartieZu(draw, [playedDay(match), viennaDay(draw.scheduled) ?? ""], ich);
}
