import { compareText } from "@/common/compare-text";
import type { Discipline, GltaDivision } from "@/store/types";
import { gltaDivisionAusLevel } from "./points";

/** A consolation draw has the number of its main draw plus this. */
export const GLTA_CONSOLATION_OFFSET = 100_000;

export const istConsolationDraw = (drawNo: number) => drawNo >= GLTA_CONSOLATION_OFFSET;
export const echteDrawNr = (drawNo: number) => drawNo % GLTA_CONSOLATION_OFFSET;

export interface DrawLabelReading {
  division: GltaDivision | null;
  disziplin: Discipline | null;
}

const ENTITIES: [RegExp, string][] = [
  [/&(#39|apos);/gi, "'"],
  [/&amp;/gi, "&"],
];

/** The import leaves HTML in some labels. */
export const drawLabelText = (label: string | null | undefined): string | null =>
  label ? ENTITIES.reduce((decoded, [entity, char]) => decoded.replace(entity, char), label) : null;

function disciplineFrom(token: string): Discipline | null {
  if (/^(SINGLES|AGS|WS|MS.*)$/.test(token)) return "singles";
  if (/^(DOUBLES|AGD|WD|MD.*)$/.test(token)) return "doubles";
  return null;
}

/** "Men's Doubles C" names division and discipline; codes such as "MS" do as well. */
export function divisionAusDrawLabel(label: string | null | undefined): DrawLabelReading {
  const tokens = (drawLabelText(label) ?? "")
    .toUpperCase()
    .split(/[^A-Z0-9.]+/)
    .filter(Boolean);
  return {
    division: firstOf(tokens, gltaDivisionAusLevel),
    disziplin: firstOf(tokens, disciplineFrom),
  };
}

function firstOf<T>(tokens: string[], read: (token: string) => T | null): T | null {
  for (const token of tokens) {
    const found = read(token);
    if (found !== null) return found;
  }
  return null;
}

export interface EnteredDivision {
  division: GltaDivision;
  jahr: string | null;
}

interface DrawRow {
  tournament_guid: string;
  draw_no: number;
  draw_label?: string | null;
}

/** The division last entered in each discipline, by the dates of the tournaments. */
export function zuletztGemeldet(
  rows: readonly DrawRow[],
  tournamentDates: ReadonlyMap<string, string | null | undefined>,
): Record<Discipline, EnteredDivision | null> {
  const draws = new Map(rows.map((row) => [`${row.tournament_guid}|${row.draw_no}`, row]));
  const entered = [...draws.values()]
    .map((row) => ({
      ...divisionAusDrawLabel(row.draw_label),
      datum: tournamentDates.get(row.tournament_guid) ?? "",
    }))
    .sort((a, b) => compareText(b.datum, a.datum));
  const newest = (disziplin: Discipline): EnteredDivision | null => {
    const draw = entered.find((candidate) => candidate.division && candidate.disziplin === disziplin);
    return draw?.division ? { division: draw.division, jahr: draw.datum.slice(0, 4) || null } : null;
  };
  return { singles: newest("singles"), doubles: newest("doubles") };
}

export type GltaRoundName =
  | { art: "finale" | "halbfinale" | "viertelfinale" }
  /** So many players are left. */
  | { art: "letzte"; n: number }
  | { art: "runde"; n: number };

export interface DrawRound {
  round: number;
  partien: number;
}

/** Names for the rounds of one draw, first round first. Only a knock-out has a final, a group of three has not. */
export function drawRundenNamen(rounds: readonly DrawRound[]): GltaRoundName[] {
  const beforeLast = (index: number) => rounds.length - 1 - index;
  const knockOut =
    rounds.length >= 2 &&
    !(rounds.length === 3 && rounds.every(({ partien }) => partien === 1)) &&
    rounds.at(-1)?.partien === 1 &&
    rounds.every(({ partien }, index) => partien >= 1 && partien <= 2 ** beforeLast(index));
  return rounds.map(({ round }, index) => {
    if (!knockOut) return { art: "runde", n: round };
    const art = (["finale", "halbfinale", "viertelfinale"] as const)[beforeLast(index)];
    return art ? { art } : { art: "letzte", n: 2 ** (beforeLast(index) + 1) };
  });
}

/** The name of one round, given the matches of its draw, of which replaced ones don't count; null for a round without any. */
export function gltaRundeFuer(
  matches: readonly { round: number; superseded_at?: string | null }[],
  round: number,
): GltaRoundName | null {
  const partien = new Map<number, number>();
  for (const match of matches) {
    if (!match.superseded_at) partien.set(match.round, (partien.get(match.round) ?? 0) + 1);
  }
  const rounds = [...partien].map(([no, count]) => ({ round: no, partien: count }));
  rounds.sort((a, b) => a.round - b.round);
  return drawRundenNamen(rounds)[rounds.findIndex((one) => one.round === round)] ?? null;
}
