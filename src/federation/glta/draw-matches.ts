import { backend } from "@/backend/client";
import { ausSichtOderTabelle } from "@/backend/fallback";
import { foldName } from "@/backend/fold-name";
import { alleSeiten, inPages } from "@/backend/pages";
import { eigeneSeite, gleicheSeite, seiteHat } from "../side-matching";
import type { GltaDrawMatchRow, GltaDrawSide, GltaEventRow, GltaTournamentRow } from "../types";
import { drawLabelText, echteDrawNr, istConsolationDraw } from "./draws";
import { type GltaPerson, gltaPeople, isSamePerson } from "./person";

type Text = string | null | undefined;
type Sides = Pick<GltaDrawMatchRow, "side_top" | "side_bottom">;

const ROW_KEY = ["draw_no", "round", "match_idx", "superseded_at"];

/** The view leaves replaced rows out; a backend without it still has the table. */
async function readRows<Row>(columns: string, tournamentGuid: string, drawNo?: number): Promise<Row[]> {
  const { data, error } = await ausSichtOderTabelle(
    "glta_draw_matches_aktuell",
    "glta_draw_matches",
    (relation) =>
      inPages((from, to) => {
        const ofTournament = backend.from(relation).select(columns).eq("tournament_guid", tournamentGuid);
        const query = drawNo === undefined ? ofTournament : ofTournament.eq("draw_no", drawNo);
        const inOrder = ROW_KEY.reduce((ordered, column) => ordered.order(column), query);
        return inOrder.range(from, to).overrideTypes<Row[], { merge: false }>();
      }),
  );
  if (error) throw error;
  return data ?? [];
}

// --- Draws of a tournament ---

export interface GltaDrawListEntry {
  no: number;
  label: string | null;
}

export async function listGltaDraws(tournamentGuid: string): Promise<GltaDrawListEntry[]> {
  type Row = Pick<GltaDrawMatchRow, "draw_no" | "draw_label">;
  const rows = await readRows<Row>("draw_no, draw_label", tournamentGuid);
  const labels = new Map<number, string | null>();
  for (const { draw_no, draw_label } of rows) {
    labels.set(draw_no, labels.get(draw_no) ?? drawLabelText(draw_label));
  }
  return [...labels]
    .map(([no, label]) => ({ no, label }))
    .sort((a, b) => echteDrawNr(a.no) - echteDrawNr(b.no) || a.no - b.no);
}

/** Whether a newer draw replaced the match before it was played. */
export function gltaIstUeberholt(
  row: Pick<GltaDrawMatchRow, "superseded_at" | "sets" | "side_top" | "side_bottom">,
): boolean {
  return !!row.superseded_at && !isPlayed(row);
}

export const hasWinner = ({ side_top, side_bottom }: Sides) => !!side_top.won || !!side_bottom?.won;

const isPlayed = (row: Sides & Pick<GltaDrawMatchRow, "sets">) => row.sets.length > 0 || hasWinner(row);

/** Whether a new draw took the match over as it was played. */
const isCarriedOver = (row: GltaDrawMatchRow, rows: readonly GltaDrawMatchRow[]): boolean =>
  !!row.superseded_at &&
  rows.some(
    (current) =>
      !current.superseded_at &&
      isPlayed(current) &&
      current.round === row.round &&
      current.match_idx === row.match_idx &&
      gleicheSeite(current.side_top.names, row.side_top.names) &&
      gleicheSeite(current.side_bottom?.names, row.side_bottom?.names),
  );

/** The draw's rounds are missing: they would be in each of its rows, and the phone keeps these. */
const DRAW_COLUMNS =
  "tournament_guid, draw_no, draw_label, round, match_idx, side_top, side_bottom, sets, status, played_on, start_time, court, superseded_at";

/** All matches of a draw, first round first. */
export async function getGltaDraw(tournamentGuid: string, drawNo: number): Promise<GltaDrawMatchRow[]> {
  const rows = await readRows<GltaDrawMatchRow>(DRAW_COLUMNS, tournamentGuid, drawNo);
  return rows
    .filter((row) => !gltaIstUeberholt(row) && !isCarriedOver(row, rows))
    .map((row) => ({ ...row, draw_label: drawLabelText(row.draw_label) }));
}

export interface GltaDrawAssignment {
  /** By the event's link; events without a draw are missing. */
  jeBewerb: Map<string, GltaDrawListEntry[]>;
  rest: GltaDrawListEntry[];
}

const lettersOnly = (label: Text) => (label ?? "").toLowerCase().replace(/[^a-z0-9]/g, "");

const eventName = ({ no, label }: GltaDrawListEntry) =>
  lettersOnly(istConsolationDraw(no) ? label?.replace(/\s*[-–—]\s*consolation\s*$/i, "") : label);

/** Events name their draws by number; where they do not, equal names belong together. */
export function ordneDrawsZu(
  events: readonly Pick<GltaEventRow, "href" | "label" | "draw_nos">[],
  draws: readonly GltaDrawListEntry[],
): GltaDrawAssignment {
  const jeBewerb = new Map<string, GltaDrawListEntry[]>();
  let rest = [...draws];
  const take = (href: string, belongs: (draw: GltaDrawListEntry) => boolean) => {
    const eigene = rest.filter(belongs);
    if (eigene.length === 0) return;
    jeBewerb.set(href, eigene);
    rest = rest.filter((draw) => !eigene.includes(draw));
  };
  for (const { href, draw_nos } of events) take(href, ({ no }) => !!draw_nos?.includes(echteDrawNr(no)));
  for (const { href, label } of events) {
    const name = lettersOnly(label);
    if (name && !jeBewerb.has(href)) take(href, (draw) => eventName(draw) === name);
  }
  return { jeBewerb, rest };
}

/** The day of a match, or its tournament's first one where the draw does not tell. */
export const partieDatum = (
  { played_on }: Pick<GltaDrawMatchRow, "played_on">,
  tournament: Pick<GltaTournamentRow, "date_from"> | null | undefined,
): string | null => played_on || tournament?.date_from || null;

// --- Matches of a player ---

/** All draw matches with this name on one side. */
export const gltaMatchesForName = (name: string): Promise<GltaDrawMatchRow[]> =>
  alleSeiten((from, to) =>
    backend
      .rpc("glta_matches_for_name", { p_name: name })
      .range(from, to)
      .overrideTypes<GltaDrawMatchRow[], { merge: false }>(),
  );

/** All draw matches of a player, without those of others who have the same name. */
export const gltaMatchesOf = async (person: GltaPerson): Promise<GltaDrawMatchRow[]> =>
  (await gltaMatchesForName(person.name)).filter((row) => gltaEigeneSeite(row, person));

export const istEinzelDraw = ({ side_top, side_bottom }: Sides): boolean =>
  (side_top.names?.length ?? 0) <= 1 && (side_bottom?.names?.length ?? 0) <= 1;

export interface GltaOwnSide {
  oben: boolean;
  self: GltaDrawSide;
  gegner: GltaDrawSide | null;
}

/** A match from the view of one of its players. */
export function gltaEigeneSeite(
  { side_top, side_bottom }: Sides,
  person: GltaPerson | null,
): GltaOwnSide | null {
  const holds = (side: GltaDrawSide | null) => gltaPeople(side).some((held) => isSamePerson(held, person));
  if (holds(side_top)) return { oben: true, self: side_top, gegner: side_bottom };
  return side_bottom && holds(side_bottom) ? { oben: false, self: side_bottom, gegner: side_top } : null;
}

/** Whether two players meet in this match. */
export const isBetween = (row: Sides, person: GltaPerson, other: GltaPerson): boolean =>
  gltaPeople(gltaEigeneSeite(row, person)?.gegner).some((held) => isSamePerson(held, other));

/** The partner in a doubles draw; nobody when the draw names several. */
export async function gltaDoppelpartner(
  tournamentGuid: Text,
  drawNo: number | null | undefined,
  name: Text,
): Promise<string[]> {
  if (!tournamentGuid || !name || drawNo == null || !Number.isFinite(drawNo)) return [];
  const rows = await readRows<Sides>("side_top, side_bottom", tournamentGuid, drawNo);
  const partners = new Map<string, string[]>();
  for (const { side_top, side_bottom } of rows) {
    const side = [side_top.names, side_bottom?.names].find((names) => seiteHat(names, name));
    const others = eigeneSeite(side, name);
    if (others.length > 0) partners.set(others.map(foldName).sort().join("|"), others);
  }
  const [only, ...more] = partners.values();
  return only && more.length === 0 ? only : [];
}
