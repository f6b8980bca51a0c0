import { groupBy } from "@/common/group-by";
import { yieldToScreen } from "@/common/slices";
import { rundeLesbar } from "../rounds";
import type { OetvDrawMatchRow } from "../types";
import type { FormValue } from "./form";
import { pairingChance } from "./pairing-chance";

type DrawRow = Pick<
  OetvDrawMatchRow,
  | "round_info"
  | "match_nr"
  | "side1_names"
  | "side2_names"
  | "side1_ids"
  | "side2_ids"
  | "winner_side"
  | "field"
  | "superseded_at"
>;

/** Ranks count towards the final; the champion is one above it. */
const QUARTERFINAL = 5;
const SEMIFINAL = 6;
const FINAL = 7;
const TITLE = 8;

const FINAL_ROUNDS = { achtelfinale: 4, viertelfinale: QUARTERFINAL, halbfinale: SEMIFINAL, finale: FINAL };

export function rundenRang(roundInfo: string | null | undefined): number | null {
  const runde = rundeLesbar(roundInfo);
  if (runde?.art === "runde") return runde.n >= 1 && runde.n <= 3 ? runde.n : null;
  return runde && runde.art in FINAL_ROUNDS ? FINAL_ROUNDS[runde.art as keyof typeof FINAL_ROUNDS] : null;
}

export function hatGruppen(rows: readonly Pick<DrawRow, "round_info">[]): boolean {
  return rows.some((row) => rundeLesbar(row.round_info)?.art === "gruppe");
}

/** Of a field that ends with several winners, who go on into another one. */
export const isQualifying = (rows: readonly Pick<DrawRow, "field">[]): boolean =>
  rows.some(({ field }) => /quali/i.test(field ?? ""));

/** A place in the draw that nobody has taken yet. */
export function istPlatzhalter(names: readonly (string | null)[] | null | undefined): boolean {
  return !!names?.length && /unbekannt|nachgenannt|^n\.?\s?n\.?$/i.test(names.join(" "));
}

export const nachFeld = <Row extends Pick<DrawRow, "field">>(rows: readonly Row[]): [string, Row[]][] => [
  ...groupBy(rows, (row) => row.field?.trim() ?? ""),
];

// --- Tree ---

export interface DrawTreeMatch {
  rang: number;
  /** Place within the round, from 1. Two neighbours meet in the next round. */
  nr: number;
  /** Player ids; empty while open. */
  seite1: string[];
  seite2: string[];
  sieger: string[] | null;
}

/** All slots of a knock-out field, first round first, those the federation has not published yet included. */
export function baueBaum(rows: readonly DrawRow[]): DrawTreeMatch[] {
  // What was played of a replaced draw is still listed. The last match of a place counts, so the new draw's wins.
  const replacedFirst = [...rows].sort((a, b) => Number(!a.superseded_at) - Number(!b.superseded_at));
  const published = replacedFirst.flatMap(veroeffentlicht);
  const ranks = [...new Set(published.map(({ rang }) => rang))].sort((a, b) => a - b);
  if (ranks.length === 0) return [];
  const tree: DrawTreeMatch[] = [];
  let size = 0;
  let round = 0;
  // Rounds missing in between close up, rounds missing at the end are added until one match is left.
  do {
    const matches = new Map(published.filter(({ rang }) => rang === ranks[round]).map((m) => [m.nr, m]));
    size = Math.max(Math.ceil(size / 2), 1, ...matches.keys());
    for (let nr = 1; nr <= size; nr += 1) {
      tree.push({ ...(matches.get(nr) ?? { nr, seite1: [], seite2: [], sieger: null }), rang: round });
    }
    round += 1;
  } while (size > 1 || round < ranks.length);
  return tree.map((match) => ({ ...match, rang: match.rang + FINAL - (round - 1) }));
}

function veroeffentlicht(row: DrawRow): DrawTreeMatch[] {
  const rang = rundenRang(row.round_info);
  const nr = row.match_nr;
  if (rang === null || nr == null || nr < 1) return [];
  const seite1 = spieler(row.side1_names, row.side1_ids);
  const seite2 = spieler(row.side2_names, row.side2_ids);
  const winner = row.winner_side === 1 ? seite1 : row.winner_side === 2 ? seite2 : [];
  return [{ rang, nr, seite1, seite2, sieger: winner.length > 0 ? winner : null }];
}

const spieler = (names: DrawRow["side1_names"], ids: DrawRow["side1_ids"]) =>
  istPlatzhalter(names) ? [] : (ids ?? []).map((id) => id ?? "");

/** Two competitions of the same name share a field, and nothing in it tells their trees apart. */
function isSharedField(rows: readonly DrawRow[]): boolean {
  const players = new Map<string, string[]>();
  return rows.some((row) => {
    if (row.superseded_at) return false;
    return veroeffentlicht(row).some(({ rang, nr, seite1, seite2 }) => {
      const place = `${rang}/${nr}`;
      const here = [...seite1, ...seite2].filter(Boolean);
      const others = players.get(place);
      if (here.length > 0) players.set(place, here);
      return !!others && here.length > 0 && !here.some((id) => others.includes(id));
    });
  });
}

// --- Simulation ---

export interface DrawOddsEntrant {
  id: string;
  name: string;
  itn: number | null;
  form: FormValue | null;
  dform: number | null;
  birthyear: number | null;
}

export interface DrawOddsRow {
  id: string;
  name: string;
  itn: number | null;
  formBekannt: boolean;
  /** Shares of runs that reached the quarterfinal, the semifinal and the title. */
  vf: number;
  hf: number;
  titel: number;
}

const NOBODY = -1;

/** A match of the tree with its sides as numbers, so that a run only moves numbers about. */
interface Slot {
  rang: number;
  seite1: number;
  seite2: number;
  sieger: number;
  /** Place among the fed sides that the winner takes. */
  weiter: number;
}

interface Field {
  slots: Slot[];
  /** The players of each side. */
  sides: string[][];
  /** Each player's side. */
  numbers: ReadonlyMap<string, number>;
}

function feld(tree: readonly DrawTreeMatch[]): Field {
  const sides: string[][] = [];
  const numbers = new Map<string, number>();
  const numberOf = (ids: string[] | null): number => {
    if (!ids?.length) return NOBODY;
    // Rounds may list a pair differently. One of its players is enough to know it again.
    const players = ids.some(Boolean) ? ids.filter(Boolean) : [""];
    const known = players.map((id) => numbers.get(id)).find((side) => side !== undefined);
    const side = known ?? sides.push(ids) - 1;
    for (const id of players) numbers.set(id, side);
    return side;
  };
  const places = new Map(tree.map(({ rang, nr }, index) => [`${rang}/${nr}`, index]));
  const slots = tree.map(({ rang, nr, seite1, seite2, sieger }) => {
    const next = places.get(`${rang + 1}/${Math.ceil(nr / 2)}`);
    return {
      rang,
      seite1: numberOf(seite1),
      seite2: numberOf(seite2),
      sieger: numberOf(sieger),
      weiter: next === undefined ? NOBODY : next * 2 + (nr % 2 === 1 ? 0 : 1),
    };
  });
  return { slots, sides, numbers };
}

type Chance = (side: number, other: number) => number;

/** Plays the field once and gives the rank that each side reached. */
function einDurchlauf({ slots, sides }: Field, chance: Chance, random: () => number): number[] {
  const reached: number[] = new Array(sides.length).fill(0);
  const fed: number[] = new Array(slots.length * 2).fill(NOBODY);
  const spiele = (a: number, b: number) => {
    if (a === NOBODY) return b;
    if (b === NOBODY) return a;
    return random() < chance(a, b) ? a : b;
  };
  slots.forEach(({ rang, seite1, seite2, sieger, weiter }, index) => {
    const a = seite1 === NOBODY ? fed[index * 2]! : seite1;
    const b = seite2 === NOBODY ? fed[index * 2 + 1]! : seite2;
    if (a !== NOBODY) reached[a] = rang;
    if (b !== NOBODY) reached[b] = rang;
    const winner = sieger === NOBODY ? spiele(a, b) : sieger;
    if (winner === NOBODY) return;
    if (rang === FINAL) reached[winner] = TITLE;
    else if (weiter !== NOBODY) fed[weiter] = winner;
  });
  return reached;
}

interface Simulation {
  laufe: (anzahl: number) => void;
  ergebnis: () => DrawOddsRow[];
}

function simulation(
  rows: readonly DrawRow[],
  participants: readonly DrawOddsEntrant[],
  random: () => number,
): Simulation | null {
  const hasNoTree = hatGruppen(rows) || isQualifying(rows) || isSharedField(rows);
  const tree = hasNoTree ? [] : baueBaum(rows);
  if (tree.length === 0) return null;
  const field = feld(tree);
  const entrants = new Map(participants.map((entrant) => [entrant.id, entrant]));
  const sides = field.sides.map((ids) => ids.map((id) => entrants.get(id)));
  const chances: (number | undefined)[] = new Array(sides.length ** 2).fill(undefined);
  const chance: Chance = (a, b) => {
    const place = a * sides.length + b;
    chances[place] ??= pairingChance(sides[a]!, sides[b]!) ?? 0.5;
    return chances[place];
  };
  const counts = field.sides.map(() => ({ vf: 0, hf: 0, titel: 0 }));
  let runs = 0;
  return {
    laufe: (anzahl) => {
      runs += anzahl;
      for (let i = 0; i < anzahl; i += 1) {
        einDurchlauf(field, chance, random).forEach((rang, side) => {
          const count = counts[side]!;
          if (rang >= QUARTERFINAL) count.vf += 1;
          if (rang >= SEMIFINAL) count.hf += 1;
          if (rang >= TITLE) count.titel += 1;
        });
      }
    },
    ergebnis: () =>
      participants
        .map(({ id, name, itn, form }) => {
          const { vf, hf, titel } = counts[field.numbers.get(id) ?? NOBODY] ?? { vf: 0, hf: 0, titel: 0 };
          return {
            id,
            name,
            itn,
            formBekannt: form !== null,
            vf: vf / runs,
            hf: hf / runs,
            titel: titel / runs,
          };
        })
        .sort((a, b) => b.titel - a.titel || b.hf - a.hf),
  };
}

/** Runs between two breaths of the screen: a few frames' worth on a slow phone. */
const CHUNK = 500;

/** How far each participant of one knock-out field gets; empty where it has not one final: groups, qualifying, two draws. */
export async function chancenJeTeilnehmer(
  rows: readonly DrawRow[],
  participants: readonly DrawOddsEntrant[],
  laeufe: number,
  random: () => number = Math.random,
  signal?: AbortSignal,
): Promise<DrawOddsRow[]> {
  const sim = simulation(rows, participants, random);
  if (!sim) return [];
  for (let left = laeufe; left > 0; left -= CHUNK) {
    if (left < laeufe) await yieldToScreen();
    if (signal?.aborted) return [];
    sim.laufe(Math.min(left, CHUNK));
  }
  return sim.ergebnis();
}

// --- Table of the odds ---

export type OddsColumn = "vf" | "hf" | "titel";

/** A round that everybody reaches for certain tells nothing. */
export function aussagekraeftigeSpalten(rows: readonly Pick<DrawOddsRow, "vf" | "hf">[]): OddsColumn[] {
  const open = (column: "vf" | "hf") => rows.length === 0 || rows.some((row) => row[column] < 0.9995);
  return [...(["vf", "hf"] as const).filter(open), "titel"];
}

/** The two players of a pair share a row, whose id joins theirs. */
export function istMeine(id: string, meineNu: string | null | undefined): boolean {
  return !!meineNu && id.split("|").includes(meineNu);
}

export function sichtbareZeilen<Row extends Pick<DrawOddsRow, "id" | "vf">>(
  rows: readonly Row[],
  meineNu: string | null | undefined,
  limit = 12,
): { zeilen: Row[]; angehaengt: Row | null } {
  const candidates = rows.filter((row) => row.vf > 0.005 || istMeine(row.id, meineNu));
  const zeilen = candidates.slice(0, limit);
  const mine = candidates.find((row) => istMeine(row.id, meineNu));
  if (!mine || zeilen.includes(mine)) return { zeilen, angehaengt: null };
  return { zeilen: [...zeilen, mine], angehaengt: mine };
}
