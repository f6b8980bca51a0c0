/*
 * Turns GLTA draw matches into the figures, lists and duel records of a player's dossier.
 * `gltaPartie` first wraps each raw row with its discipline, date and the player's side; the
 * functions after it work on these wrapped matches. Records go through one shared filter, so an
 * undecided match never counts as a loss, while the folded lists keep it. The ranking helpers at
 * the end stand apart and work on ranking rows.
 */
import { compareText } from "@/common/compare-text";
import type { Disziplin, Verfuegbarkeit } from "@/federation/discipline";
import { istEinzelDraw, partieDatum } from "@/federation/glta/draw-matches";
import { istConsolationDraw } from "@/federation/glta/draws";
import { gltaDisziplinAusKategorie } from "@/federation/glta/points";
import type { GltaDrawMatchRow, GltaRankingRow, GltaTournamentRow } from "@/federation/types";
import {
  jahresSchluessel,
  type MonthGroup,
  nachJahr,
  nachMonat,
  type YearGroup,
} from "../tour-stats/by-month";
import { type Balance, type DossierFigures, LETZTE_ANZAHL, recordOf, withRates } from "./figures";

/** A longer year is split into months. */
const MONATSSTUFE_AB = 15;

/** What the player's side of a draw match must tell. */
export interface PlayedLine {
  /**
   * Means something only where `decided` is true: false on an undecided match is no loss.
   */
  won: boolean;
  /** Somebody has won the match on court. */
  decided: boolean;
}

/** A GLTA draw match in a player's dossier. */
export interface GltaDossierMatch<Line extends PlayedLine = PlayedLine> {
  /**
   * Joined from tournament, draw, round and index in the round, so it stays the same when the list
   * is sorted or filtered.
   */
  key: string;
  m: GltaDrawMatchRow;
  line: Line;
  disziplin: Disziplin;
  turnier: string | null;
  /**
   * Null where no day is known. Such a match sorts behind all dated ones.
   */
  datum: string | null;
  consolation: boolean;
}

type Tournament = Pick<GltaTournamentRow, "title" | "date_from"> | null | undefined;

export const gltaDisziplin = (row: Pick<GltaDrawMatchRow, "side_top" | "side_bottom">): Disziplin =>
  istEinzelDraw(row) ? "einzel" : "doppel";

/**
 * The type parameter keeps the caller's own line type, so extra fields on `line` are still there
 * after sorting and folding.
 */
export const gltaPartie = <Line extends PlayedLine>(
  m: GltaDrawMatchRow,
  line: Line,
  tournament: Tournament,
): GltaDossierMatch<Line> => ({
  key: [m.tournament_guid, m.draw_no, m.round, m.match_idx].join("-"),
  m,
  line,
  disziplin: gltaDisziplin(m),
  turnier: tournament?.title ?? null,
  datum: partieDatum(m, tournament),
  consolation: istConsolationDraw(m.draw_no),
});

/** Later draws and rounds come first within a day; undated matches come last. */
export const neuesteZuerst = <Match extends GltaDossierMatch>(matches: readonly Match[]): Match[] =>
  [...matches].sort(
    (a, b) =>
      compareText(b.datum ?? "", a.datum ?? "") ||
      b.m.draw_no - a.m.draw_no ||
      b.m.round - a.m.round ||
      b.m.match_idx - a.m.match_idx,
  );

export const zaehltInBilanz = ({ disziplin, line }: GltaDossierMatch, wanted: Disziplin): boolean =>
  disziplin === wanted && line.decided;

/**
 * Undecided matches must go before the mapping, since `recordOf` takes each false for a loss. The
 * order of the input is kept.
 */
const resultsOf = (matches: readonly GltaDossierMatch[], disziplin: Disziplin): boolean[] =>
  matches.filter((match) => zaehltInBilanz(match, disziplin)).map(({ line }) => line.won);

export const bilanzAus = (matches: readonly GltaDossierMatch[], disziplin: Disziplin): Balance =>
  recordOf(resultsOf(matches, disziplin));

/**
 * Looks at undecided matches too: one is enough to make its discipline available, even though its
 * record is still empty.
 */
export const disziplinenAus = (matches: readonly Pick<GltaDossierMatch, "disziplin">[]): Verfuegbarkeit => ({
  einzel: matches.some(({ disziplin }) => disziplin === "einzel"),
  doppel: matches.some(({ disziplin }) => disziplin === "doppel"),
});

export const gltaBilanzImJahr = (
  matches: readonly GltaDossierMatch[],
  jahr: string,
  disziplin: Disziplin = "einzel",
): Balance =>
  bilanzAus(
    matches.filter(({ datum }) => jahresSchluessel(datum) === jahr),
    disziplin,
  );

/**
 * Sorts and filters before cutting, so undecided matches do not use up any of the `n` places. A
 * negative `n` is raised to 0, because `slice` would otherwise count from the end and return
 * nearly everything.
 */
export const gltaLetzteErgebnisse = (
  matches: readonly GltaDossierMatch[],
  n = LETZTE_ANZAHL,
  disziplin: Disziplin = "einzel",
): boolean[] => resultsOf(neuesteZuerst(matches), disziplin).slice(0, Math.max(n, 0));

export type FoldedYear<Match> = YearGroup<Match> & {
  /** The newest matches, which stand before the years, begin this year. */
  anschluss: boolean;
  /** Only in a long year. */
  monate: MonthGroup<Match>[] | null;
};

/** The newest matches, and the others by year. */
export interface YearFolding<Match> {
  letzte: Match[];
  jahre: FoldedYear<Match>[];
}

/**
 * Splits the matches of one discipline into the newest `n` and the rest by year. Both slices use
 * the same `n`, so no match is lost or shown twice. With seven matches in 2024 and `n` of 5, two
 * stay under 2024, which is marked as a continuation.
 */
export function jahresFaltung<Match extends GltaDossierMatch>(
  matches: readonly Match[],
  disziplin: Disziplin,
  n = LETZTE_ANZAHL,
): YearFolding<Match> {
  const played = neuesteZuerst(matches.filter((match) => match.disziplin === disziplin));
  const letzte = played.slice(0, n);
  // The years already begun among the newest matches; a year group found here continues them
  // instead of starting afresh.
  const begun = new Set(letzte.map(({ datum }) => jahresSchluessel(datum)));
  const jahre = nachJahr(played.slice(n), ({ datum }) => datum).map((year) => ({
    ...year,
    anschluss: begun.has(year.jahr),
    monate: year.zeilen.length > MONATSSTUFE_AB ? nachMonat(year.zeilen, ({ datum }) => datum) : null,
  }));
  return { letzte, jahre };
}

/**
 * `laedt` matters only while there are no matches; as soon as one is there, the figures are shown.
 * `gesamt` is always null here, so `umschaltbar` is false for these figures and `dossierZeitraum`
 * stays with the year.
 */
export function gltaDossierKennzahlen({
  partien,
  heute,
  laedt = false,
}: {
  partien: readonly GltaDossierMatch[];
  heute: string;
  laedt?: boolean;
}): DossierFigures {
  if (partien.length === 0) return { art: laedt ? "laedt" : "keine" };
  // Needs a date that begins with the four-digit year, such as "2025-06-01".
  const jahr = heute.slice(0, 4);
  return {
    art: "jahr",
    jahr,
    ...withRates(gltaBilanzImJahr(partien, jahr), gltaBilanzImJahr(partien, jahr, "doppel")),
    letzte: gltaLetzteErgebnisse(partien),
    gesamt: null,
  };
}

/** The decided matches of two players, with the first one's record. */
export function gltaDuellBilanz<Match extends GltaDossierMatch>(
  matches: readonly Match[],
): { zeilen: Match[]; wins: number; losses: number } {
  // With the undecided matches gone, whatever is not a win is a loss: three decided matches with
  // two wins leave one loss.
  const zeilen = matches.filter(({ line }) => line.decided);
  const wins = zeilen.filter(({ line }) => line.won).length;
  return { zeilen, wins, losses: zeilen.length - wins };
}

// --- Rankings ---

export const rankingZeileFuer = <Row extends Pick<GltaRankingRow, "category_label">>(
  rows: readonly Row[],
  disziplin: Disziplin,
): Row | null => {
  const wanted = disziplin === "einzel" ? "singles" : "doubles";
  // Compares the derived discipline and not the label's text, so a mixed category fits neither. Of
  // several fitting rows the first is taken.
  return rows.find((row) => gltaDisziplinAusKategorie(row.category_label) === wanted) ?? null;
};

/** The ranking in which the player has the most points. */
export function besteKategorie<Row extends Pick<GltaRankingRow, "points">>(rows: readonly Row[]): Row | null {
  // `filter` makes a new array, so sorting leaves the caller's rows alone. Rows with equal points
  // keep their order, and the earlier one wins.
  const [best] = rows
    .filter(({ points }) => points !== null)
    .sort((a, b) => (b.points ?? 0) - (a.points ?? 0));
  return best ?? null;
}
