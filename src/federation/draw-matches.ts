import { backend } from "@/backend/client";
import { SPALTE_FEHLT } from "@/backend/fallback";
import { arrayOf } from "@/backend/filters";
import { foldName } from "@/backend/fold-name";
import { alleSeiten } from "@/backend/pages";
import { tageZwischen } from "@/common/days";
import { gleicheSeite, sauber } from "./side-matching";
import type { OetvDrawMatchRow } from "./types";

/** A full answer is not all there is; a match picked from it could be the wrong one. */
const TOO_MANY = 200;
export const TAG_TOLERANZ = 1;

/** The columns besides `superseded_at` that tell whether a row was replaced. */
export const FRISCHE_SPALTEN = "result, winner_side";

type Replaceable = Partial<OetvDrawMatchRow>;
type Names = readonly (string | null | undefined)[] | null | undefined;
type Day = string | null | undefined;

// --- Replaced rows ---

/** The import keeps the rows of a replaced draw. One with a result was played and stays. */
export function istUeberholt(row: Replaceable): boolean {
  return !!row.superseded_at && row.winner_side == null && !row.result?.trim();
}

const samePlayers = (a: Replaceable, b: Replaceable): boolean =>
  (gleicheSeite(a.side1_names, b.side1_names) && gleicheSeite(a.side2_names, b.side2_names)) ||
  (gleicheSeite(a.side1_names, b.side2_names) && gleicheSeite(a.side2_names, b.side1_names));

/** Whether a new draw lists a played match of the one that it replaced, perhaps in another round. */
const isTakenOverBy = (current: Replaceable, row: Replaceable): boolean =>
  current.winner_side != null &&
  current.tournament_id === row.tournament_id &&
  current.competition === row.competition &&
  imTagesfenster(current.scheduled, row.scheduled) &&
  samePlayers(current, row);

/** The matches that count, each once. */
export function nurAktuelle<Row extends Replaceable>(rows: readonly Row[]): Row[] {
  const current = rows.filter((row) => !row.superseded_at);
  return rows.filter(
    (row) => !row.superseded_at || !(istUeberholt(row) || current.some((other) => isTakenOverBy(other, row))),
  );
}

interface Answer<Row> {
  data: Row[] | null;
  error: { code?: string } | null;
}

type Query<Row> = (spalten: string) => PromiseLike<Answer<Row>>;

/**
 * Runs a query of draw matches without replaced rows, also on a backend that does not mark them yet.
 * `spalten` should hold `FRISCHE_SPALTEN`, and of played matches the names, too.
 */
export async function currentRows<Row extends Replaceable>(
  query: Query<Row>,
  spalten: string,
): Promise<Row[]> {
  const marked = await query(`${spalten}, superseded_at`);
  if (!marked.error) return nurAktuelle(marked.data ?? []);
  if (marked.error.code !== SPALTE_FEHLT) throw marked.error;
  const plain = await query(spalten);
  if (plain.error) throw plain.error;
  return plain.data ?? [];
}

/** The same, where a failed query gives no rows. */
export const ohneUeberholte = <Row extends Replaceable>(query: Query<Row>, spalten: string): Promise<Row[]> =>
  currentRows(query, spalten).catch(() => []);

// --- Sides and days ---

const folded = (names: Names) => (names ?? []).map(foldName).filter(Boolean);

export function seiteHatNamen(side: Names, names: Names): boolean {
  const held = new Set(folded(side));
  return folded(names).some((name) => held.has(name));
}

/** Whether a draw match may be the one played on a day; null when one of the days is unknown. */
export function tagPasst(scheduled: Day, playedOn: Day): boolean | null {
  const days = tageZwischen(scheduled, playedOn);
  return days === null ? null : Math.abs(days) <= TAG_TOLERANZ;
}

export const imTagesfenster = (scheduled: Day, playedOn: Day) => tagPasst(scheduled, playedOn) !== false;

export function spielerJeSeite(row: Pick<OetvDrawMatchRow, "side1_names" | "side2_names">): number {
  return Math.max(row.side1_names?.length ?? 0, row.side2_names?.length ?? 0);
}

export function passtDisziplin(
  row: Pick<OetvDrawMatchRow, "side1_names" | "side2_names">,
  single: boolean | null | undefined,
): boolean {
  return single == null || single === (spielerJeSeite(row) === 1);
}

export const sideLabel = (names: Names) => (names ?? []).filter(Boolean).join(" / ");

// --- Reads ---

const drawMatches = () => backend.from("oetv_draw_matches");

/** The current draws of a tournament. */
export async function drawFor(tournamentId: string): Promise<OetvDrawMatchRow[]> {
  const rows = await alleSeiten((from, to) =>
    drawMatches()
      .select("*")
      .eq("tournament_id", tournamentId)
      .order("competition")
      .order("scheduled", { nullsFirst: false })
      .order("match_nr")
      .order("match_key")
      .range(from, to),
  );
  return nurAktuelle(rows);
}

/** With `streng` a failed read fails; otherwise it looks like a match that does not exist. */
export async function drawMatchByKey(
  tournamentId: string,
  matchKey: string,
  { streng = false } = {},
): Promise<OetvDrawMatchRow | null> {
  const { data, error } = await drawMatches()
    .select("*")
    .eq("tournament_id", tournamentId)
    .eq("match_key", matchKey)
    .maybeSingle<OetvDrawMatchRow>();
  if (error && streng) throw error;
  return data && !istUeberholt(data) ? data : null;
}

// --- Finding the draw match of a played match ---

type Side = 1 | 2;
const SIDES: readonly Side[] = [1, 2];
const other = (side: Side): Side => (side === 1 ? 2 : 1);
const namesOf = (row: OetvDrawMatchRow, side: Side) => (side === 1 ? row.side1_names : row.side2_names);

function rowsWith(column: string, operator: "cs" | "ov", values: readonly string[]) {
  return drawMatches()
    .select("*")
    .filter(column, operator, arrayOf(values))
    .order("tournament_id")
    .order("match_key")
    .limit(TOO_MANY);
}

/** The one match of the rows read for either side; null as well when there are too many to be sure of any. */
async function findUnique(
  fetchRows: (side: Side) => ReturnType<typeof rowsWith>,
  opposing: readonly string[],
  playedOn: Day,
  perSide: number,
): Promise<OetvDrawMatchRow | null> {
  const fitting: OetvDrawMatchRow[] = [];
  const answers = await Promise.all(SIDES.map(async (side) => ({ side, ...(await fetchRows(side)) })));
  for (const { side, data, error } of answers) {
    if (error) throw error;
    if (data.length >= TOO_MANY) return null;
    const fits = (row: OetvDrawMatchRow) =>
      seiteHatNamen(namesOf(row, other(side)), opposing) && imTagesfenster(row.scheduled, playedOn);
    fitting.push(...data.filter(fits));
  }
  const found = nurAktuelle(fitting);
  // The same people may have played singles and doubles against each other; two matches of a kind are none.
  const candidates = found.length > 1 ? found.filter((row) => spielerJeSeite(row) === perSide) : found;
  return candidates.length === 1 ? candidates[0]! : null;
}

export async function findDrawMatchByNames(
  eigeneNamen: Names,
  gegner: Names,
  playedOn?: Day,
): Promise<OetvDrawMatchRow | null> {
  const own = sauber(eigeneNamen);
  const opponents = sauber(gegner);
  if (own.length === 0 || opponents.length === 0) return null;
  const fetchRows = (side: Side) => rowsWith(`side${side}_names`, "ov", opponents);
  return findUnique(fetchRows, own, playedOn, Math.max(own.length, opponents.length));
}

export async function drawMatchByPlayer(
  nu: string | null | undefined,
  gegner: Names,
  playedOn?: Day,
): Promise<OetvDrawMatchRow | null> {
  const opponents = sauber(gegner);
  if (!nu || opponents.length === 0) return null;
  return findUnique((side) => rowsWith(`side${side}_ids`, "cs", [nu]), opponents, playedOn, opponents.length);
}

export interface OwnDrawMatch {
  /** The own federation number. */
  nu: string | null | undefined;
  eigeneNamen: Names;
  gegner: Names;
  playedOn?: Day;
}

/** By the own number first, because two people may share a name. */
export async function drawMatchForMe({
  nu,
  eigeneNamen,
  gegner,
  playedOn,
}: OwnDrawMatch): Promise<OetvDrawMatchRow | null> {
  return (
    (await drawMatchByPlayer(nu, gegner, playedOn)) ??
    (await findDrawMatchByNames(eigeneNamen, gegner, playedOn))
  );
}
