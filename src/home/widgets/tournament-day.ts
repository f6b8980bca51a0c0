/*
 * Turns raw draw rows into today's matches by tournament and competition, without any loading.
 * baueTurnierTag filters and sorts the rows, groups them and converts them through dayMatch and
 * dayCompetition. dayMatch notes which side the user is on, and the helpers at the end rely on
 * that to tell a match from the user's point of view.
 */
import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { type Pairing, paarungAusAuslosung } from "@/draw-matches/pairing";
import { sideLabel } from "@/federation/draw-matches";
import { type RoundLabel, rundeLesbar } from "@/federation/rounds";
import type { OetvDrawMatchRow } from "@/federation/types";
import { nurTagesangabe } from "@/federation/upcoming-blocks";
import { viennaDay, viennaToday } from "@/i18n/dates";
import { spiegle } from "@/store/seen-from";

export type DayDrawRow = Pick<
  OetvDrawMatchRow,
  | "tournament_id"
  | "match_key"
  | "competition"
  | "round_info"
  | "scheduled"
  | "side1_ids"
  | "side1_names"
  | "side2_ids"
  | "side2_names"
  | "result"
  | "winner_side"
>;

export interface DayMatch {
  key: string;
  zeit: string | null;
  /** The day is fixed, the time is not. */
  nurTag: boolean;
  runde: RoundLabel | null;
  side1: string;
  side2: string;
  /** Written from side 1; null while the match is not finished. */
  result: string | null;
  /**
   * Set exactly when result is set; dayMatch fills both or neither.
   */
  winner: 1 | 2 | null;
  /**
   * Null when the user is on neither side or has no known number.
   */
  meineSeite: 1 | 2 | null;
  /** Who plays in a match of the user's. */
  paarung?: Pairing;
}

export interface DayCompetition {
  competition: string;
  fertig: DayMatch[];
  /**
   * loadTournamentDay later takes out matches the user has recorded, so this list can get shorter
   * while meine stays true.
   */
  offene: DayMatch[];
  /** The user plays in it today. */
  meine: boolean;
}

export interface TournamentDay {
  tournamentId: string;
  name: string;
  bewerbe: DayCompetition[];
}

export interface TournamentDayInput {
  zeilen: readonly DayDrawRow[];
  /**
   * Also sets the order of the result, and rows of tournaments not listed here are ignored.
   */
  turniere: readonly Pick<TournamentDay, "tournamentId" | "name">[];
  /** The user's number in the ÖTV. */
  meineNu: string | null;
  /**
   * Fixes the current time for tests; when left out, istHeute takes the present moment.
   */
  jetzt?: Date;
}

/**
 * Both sides are reduced to the calendar day in Vienna, so the device's time zone does not decide
 * what counts as today.
 */
export const istHeute = (time: string | null, now: Date = new Date()): boolean =>
  viennaDay(time) === viennaToday(now);

function dayMatch(row: DayDrawRow, nu: string | null): DayMatch {
  const has = (ids: DayDrawRow["side1_ids"]) => !!nu && !!ids?.includes(nu);
  // Needs both the winner and a score. A row with only one of them counts as open, and neither
  // value is passed on.
  const finished = row.winner_side !== null && !!row.result;
  const meineSeite = has(row.side1_ids) ? 1 : has(row.side2_ids) ? 2 : null;
  // When meineSeite is null, the spread at the end adds nothing, so paarung is missing altogether
  // on matches of other players.
  return {
    key: row.match_key,
    zeit: row.scheduled,
    nurTag: nurTagesangabe(row.scheduled),
    runde: rundeLesbar(row.round_info),
    side1: sideLabel(row.side1_names),
    side2: sideLabel(row.side2_names),
    result: finished ? row.result : null,
    winner: finished ? row.winner_side : null,
    meineSeite,
    ...(meineSeite && { paarung: paarungAusAuslosung(row) }),
  };
}

function dayCompetition(competition: string, matches: readonly DayMatch[]): DayCompetition {
  return {
    competition,
    fertig: matches.filter(({ winner }) => winner !== null),
    offene: matches.filter(({ winner }) => winner === null),
    meine: matches.some(({ meineSeite }) => meineSeite !== null),
  };
}

/** Today's matches by tournament and competition, the user's own competitions first. */
export function baueTurnierTag({ zeilen, turniere, meineNu, jetzt }: TournamentDayInput): TournamentDay[] {
  // filter returns a new array, so sorting it leaves the caller's zeilen alone. The times are
  // compared as text, which gives time order as long as they share one format and offset; equal
  // times fall back to the match key to keep the order stable.
  const today = zeilen
    .filter(({ scheduled }) => istHeute(scheduled, jetzt))
    .sort(
      (a, b) => compareText(a.scheduled ?? "", b.scheduled ?? "") || compareText(a.match_key, b.match_key),
    );
  const byTournament = groupBy(today, (row) => row.tournament_id);
  return turniere.flatMap(({ tournamentId, name }) => {
    const rows = byTournament.get(tournamentId);
    // A tournament without a match today disappears instead of showing up empty.
    if (!rows) return [];
    const competitions = groupBy(rows, (row) => row.competition ?? "");
    // The user's competitions come first, then those with more finished matches, then by name.
    // With own 0, Herren 2 and Damen 1 results, the own one still leads.
    const bewerbe = [...competitions]
      .map(([competition, played]) =>
        dayCompetition(
          competition,
          played.map((row) => dayMatch(row, meineNu)),
        ),
      )
      .sort(
        (a, b) =>
          Number(b.meine) - Number(a.meine) ||
          b.fertig.length - a.fertig.length ||
          a.competition.localeCompare(b.competition),
      );
    return [{ tournamentId, name, bewerbe }];
  });
}

const isOwn = ({ meineSeite }: DayMatch) => meineSeite !== null;

/** The user's match of the day: one with a result, else the next one. */
export const eigenePartie = ({ fertig, offene }: DayCompetition): DayMatch | null =>
  fertig.find(isOwn) ?? offene.find(isOwn) ?? null;

/**
 * Meant for the user's own matches. With meineSeite null it would simply return side 2.
 */
export const gegnerVon = ({ meineSeite, side1, side2 }: DayMatch): string =>
  meineSeite === 2 ? side1 : side2;

/**
 * Results are stored from side 1, so they are turned round only for a user on side 2: "4:6 3:6"
 * becomes "6:4 6:3".
 */
export const ergebnisAusMeinerSicht = ({ meineSeite, result }: DayMatch): string | null =>
  meineSeite === 2 ? spiegle(result) : result;
