import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { arrayOf, inList, quoteValue } from "@/backend/filters";
import { foldName } from "@/backend/fold-name";
import { tageZwischen, tagPlus } from "@/common/days";
import { currentRows, seiteHatNamen, spielerJeSeite, TAG_TOLERANZ, tagPasst } from "./draw-matches";
import { getMyOetvLink } from "./oetv/mirror";
import type { OetvDrawMatchRow, OetvTournamentRow } from "./types";

// A played final counts as a title or a lost final only in a tournament's main draw.

export const ENDSPIEL_RUNDEN: readonly string[] = ["Finale", "Playoff 1.-2."];
export const HAUPTFELD = "Hauptfeld";

/** A full answer is not all there is. */
const ROWS_MAX = 500;

export type TournamentFinish = "winner" | "finalist" | null;

type Side = 1 | 2;
type Text = string | null | undefined;

/** A draw match with a winner, seen from one player. */
export interface DecidedDrawRow {
  tournamentId: string;
  matchKey: string;
  turnier: string | null;
  turnierVon: string | null;
  turnierBis: string | null;
  roundInfo: string | null;
  field: string | null;
  winnerSide: Side;
  meineSeite: Side;
  tag: string | null;
  gegner: string[];
  spielerJeSeite: number;
}

/** What is known of a played match whose draw match is looked for. */
export interface PlayedMatch {
  tag: string | null;
  gegner: readonly string[];
  turnier: string | null;
  /** Null when nobody knows. */
  einzel: boolean | null;
  tournamentId?: string | null;
  matchKey?: string | null;
}

// --- Rules ---

export const istEndspiel = (roundInfo: Text): boolean =>
  ENDSPIEL_RUNDEN.includes((roundInfo ?? "").replace(/^["'\s]+|["'\s]+$/g, ""));

export const istHauptfeld = (field: Text): boolean => field?.trim() === HAUPTFELD;

export function finishAus(match: {
  roundInfo: Text;
  field: Text;
  winnerSide: number | null | undefined;
  meineSeite: number | null | undefined;
  /** Whether the player won, as the result itself says. */
  eigenerAusgang: boolean | null | undefined;
}): TournamentFinish {
  const { roundInfo, field, winnerSide, meineSeite, eigenerAusgang } = match;
  if (!istEndspiel(roundInfo) || !istHauptfeld(field)) return null;
  if (!isSide(winnerSide) || !isSide(meineSeite)) return null;
  const gewonnen = winnerSide === meineSeite;
  if (eigenerAusgang != null && eigenerAusgang !== gewonnen) return null;
  return gewonnen ? "winner" : "finalist";
}

const isSide = (side: number | null | undefined): side is Side => side === 1 || side === 2;

/** By the day of the match, or by the tournament's days where the draw names none. */
function fitsDates({ tag, turnierVon, turnierBis }: DecidedDrawRow, gespielt: string | null): boolean {
  const passt = tagPasst(tag, gespielt);
  if (passt !== null) return passt;
  const daysSinceStart = tageZwischen(turnierVon, gespielt);
  const daysToEnd = tageZwischen(gespielt, turnierBis);
  if (daysSinceStart === null || daysToEnd === null) return false;
  return daysSinceStart >= -TAG_TOLERANZ && daysToEnd >= -TAG_TOLERANZ;
}

/** The draw match of a played match, if only one can be it. */
export function auslosungsZeileZu(
  rows: readonly DecidedDrawRow[],
  match: PlayedMatch,
): DecidedDrawRow | null {
  const turnier = foldName(match.turnier);
  if (match.tournamentId && match.matchKey) {
    const row = rows.find((r) => r.tournamentId === match.tournamentId && r.matchKey === match.matchKey);
    const other = foldName(row?.turnier);
    return !row || (turnier && other && turnier !== other) ? null : row;
  }
  const gegner = match.gegner.filter((name) => foldName(name));
  if (gegner.length === 0 || !turnier) return null;
  const candidates = rows.filter(
    (row) =>
      foldName(row.turnier) === turnier &&
      seiteHatNamen(row.gegner, gegner) &&
      fitsDates(row, match.tag) &&
      (match.einzel === null || match.einzel === (row.spielerJeSeite === 1)),
  );
  if (candidates.length <= 1) return candidates[0] ?? null;
  const alike = candidates.filter((row) => row.gegner.length === gegner.length);
  // One of a pair may have been met again that weekend, beside somebody else.
  const exact = alike.filter((row) => gegner.every((name) => seiteHatNamen(row.gegner, [name])));
  const [found, another] = alike.length > 1 ? exact : alike;
  return found && !another ? found : null;
}

export function findeFinale(rows: readonly DecidedDrawRow[], match: PlayedMatch): DecidedDrawRow | null {
  const row = auslosungsZeileZu(rows, match);
  return row && istEndspiel(row.roundInfo) ? row : null;
}

export function finishFuer(
  rows: readonly DecidedDrawRow[],
  match: PlayedMatch,
  eigenerAusgang: boolean | null | undefined,
): TournamentFinish {
  const final = findeFinale(rows, match);
  return final && finishAus({ ...final, eigenerAusgang });
}

export const gegnerAusZeile = (zeile: Text): string[] =>
  (zeile ?? "")
    .split("/")
    .map((name) => name.trim())
    .filter(Boolean);

// --- Federation numbers of accounts ---

const unique = (values: readonly Text[]) => [...new Set(values)].filter((value): value is string => !!value);

/** By account; accounts without a federation player are missing, and all are when they cannot be read. */
export async function nuVonProfilen(accountIds: readonly Text[]): Promise<Map<string, string>> {
  const ids = unique(accountIds);
  if (ids.length === 0) return new Map();
  const { data } = await backend
    .from("profiles")
    .select("id, oetv_player_id")
    .filter("id", "in", inList(ids))
    .not("oetv_player_id", "is", null);
  const linked = (data ?? []).filter((row) => row.oetv_player_id);
  return new Map(linked.map((row) => [row.id, row.oetv_player_id]));
}

export async function meineNuNummer(): Promise<string | null> {
  const linked = (await getMyOetvLink())?.nu_intern_nr;
  if (linked) return linked;
  const account = await eigeneKontoId();
  return (account && (await nuVonProfilen([account])).get(account)) || null;
}

// --- Decided draw matches ---

type DrawRow = Pick<
  OetvDrawMatchRow,
  | "tournament_id"
  | "match_key"
  | "round_info"
  | "field"
  | "winner_side"
  | "scheduled"
  | "side1_ids"
  | "side1_names"
  | "side2_ids"
  | "side2_names"
>;
type Frame = Pick<OetvTournamentRow, "tournament_id" | "name" | "start_date" | "end_date">;

const DRAW_COLUMNS =
  "tournament_id, match_key, competition, round_info, field, winner_side, result, scheduled, side1_ids, side1_names, side2_ids, side2_names";

/** For `.or(…)`: one of the players stands on one of the sides. */
export function seitenUeberschneidungFilter(numbers: readonly string[]): string {
  const players = quoteValue(arrayOf(numbers));
  return `side1_ids.ov.${players},side2_ids.ov.${players}`;
}

async function loadFrames(tournamentIds: readonly string[]): Promise<Map<string, Frame>> {
  const { data, error } = await backend
    .from("oetv_tournaments")
    .select("tournament_id, name, start_date, end_date")
    .filter("tournament_id", "in", inList(tournamentIds));
  if (error) throw error;
  return new Map(data.map((row) => [row.tournament_id, row]));
}

function decidedRowFor(nu: string, row: DrawRow, frame: Frame | undefined): DecidedDrawRow | null {
  const meineSeite = row.side1_ids?.includes(nu) ? 1 : row.side2_ids?.includes(nu) ? 2 : null;
  if (!meineSeite || !isSide(row.winner_side)) return null;
  const gegner = meineSeite === 1 ? row.side2_names : row.side1_names;
  return {
    tournamentId: row.tournament_id,
    matchKey: row.match_key,
    turnier: frame?.name ?? null,
    turnierVon: frame?.start_date ?? null,
    turnierBis: frame?.end_date ?? null,
    roundInfo: row.round_info,
    field: row.field,
    winnerSide: row.winner_side,
    meineSeite,
    tag: row.scheduled?.slice(0, 10) ?? null,
    gegner: (gegner ?? []).filter((name): name is string => !!name),
    spielerJeSeite: spielerJeSeite(row),
  };
}

/**
 * The decided draw matches of each player, by federation number: all, or those `since` a day and those without one. Too
 * many of them are as good as none.
 */
export async function entschiedeneNachSpieler(
  numbers: readonly Text[],
  since: string | null = null,
): Promise<Map<string, DecidedDrawRow[]>> {
  const players = unique(numbers);
  if (players.length === 0) return new Map();
  let isTooMany = false;
  const data = await currentRows<DrawRow>(async (columns) => {
    const decided = backend.from("oetv_draw_matches").select(columns).not("winner_side", "is", null);
    const answer = await (since ? decided.or(`scheduled.gte.${since},scheduled.is.null`) : decided)
      .or(seitenUeberschneidungFilter(players))
      .order("tournament_id")
      .order("match_key")
      .limit(ROWS_MAX)
      .overrideTypes<DrawRow[], { merge: false }>();
    isTooMany = (answer.data?.length ?? 0) >= ROWS_MAX;
    return answer;
  }, DRAW_COLUMNS);
  if (data.length === 0 || isTooMany) return new Map();
  const frames = await loadFrames(unique(data.map((row) => row.tournament_id)));
  const decided = (nu: string) =>
    data.flatMap((row) => decidedRowFor(nu, row, frames.get(row.tournament_id)) ?? []);
  return new Map(players.map((nu) => [nu, decided(nu)] as const).filter(([, rows]) => rows.length > 0));
}

/** All decided draw matches of the user, finals or not; none when they cannot be read. */
export async function meineFinale(): Promise<DecidedDrawRow[]> {
  try {
    const nu = await meineNuNummer();
    return (nu && (await entschiedeneNachSpieler([nu])).get(nu)) || [];
  } catch {
    return [];
  }
}

// --- Result cards ---

/** A result that somebody shared. */
export interface ResultCard {
  id: string;
  authorId: string;
  playedOn: string | null;
  won: boolean | null;
  opponentName: string | null;
  drawTournamentId: string | null;
  drawKey: string | null;
}

type Origin = { id: string; source: string | null; event_name: string | null };

async function herkunftVon(cards: readonly ResultCard[]): Promise<Map<string, Origin>> {
  const { data, error } = await backend
    .from("posts")
    .select("id, source, event_name")
    .filter("id", "in", inList(cards.map((card) => card.id)));
  if (error) throw error;
  return new Map(data.map((row) => [row.id, row]));
}

function playedMatchOf(card: ResultCard, turnier: string | null): PlayedMatch {
  const gegner = gegnerAusZeile(card.opponentName);
  return {
    tag: card.playedOn,
    gegner,
    turnier,
    einzel: gegner.length > 1 ? false : null,
    tournamentId: card.drawTournamentId,
    matchKey: card.drawKey,
  };
}

/** The cards that show a title or a lost final, all authors in one go. Never fails. */
export async function finishByPost(
  cards: readonly ResultCard[],
): Promise<Map<string, NonNullable<TournamentFinish>>> {
  const finishes = new Map<string, NonNullable<TournamentFinish>>();
  const dated = cards.filter((card) => card.playedOn);
  if (dated.length === 0) return finishes;
  try {
    const [numbers, origins] = await Promise.all([
      nuVonProfilen(dated.map((card) => card.authorId)),
      herkunftVon(dated),
    ]);
    const official = dated.filter((card) => origins.get(card.id)?.source === "oetv");
    if (official.length === 0) return finishes;
    const [oldest = ""] = official.map((card) => card.playedOn ?? "").sort();
    // A day more than a result may be off: the draw tells times, whose day begins earlier in the backend.
    const since = tagPlus(oldest, -TAG_TOLERANZ - 1);
    const decided = await entschiedeneNachSpieler([...numbers.values()], since);
    for (const card of official) {
      const rows = decided.get(numbers.get(card.authorId) ?? "") ?? [];
      const finish = finishFuer(
        rows,
        playedMatchOf(card, origins.get(card.id)?.event_name ?? null),
        card.won,
      );
      if (finish) finishes.set(card.id, finish);
    }
  } catch {
    // A card without its mark still tells the result.
  }
  return finishes;
}

export const finishForPost = async (card: ResultCard): Promise<TournamentFinish> =>
  (await finishByPost([card])).get(card.id) ?? null;
