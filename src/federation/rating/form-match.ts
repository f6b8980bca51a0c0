/*
 * Brings a player's own matches and other players' matches, whose columns are named differently,
 * into the one shape that the rating models read. The two mappers rename columns and turn absent
 * ones into null, but filter nothing. Selection is left to isMeaningful, which also narrows the
 * type, so that callers can calculate with the result and both ratings without null checks.
 */
import { type Disziplin, gehoertZuDisziplin } from "../discipline";
import type { OetvMatchRow, OetvPlayerMatchRow } from "../types";
import { istKampflos } from "./itn";

/** A federation match as the form, strength and doubles models read it, from the player's side. */
export interface FormMatch {
  played_on: string | null;
  won: boolean | null;
  result: string | null;
  single: boolean | null;
  /** The player's ITN before the match. */
  itn: number | null;
  opponentItn: number | null;
  opponentName: string | null;
  partnerItn: number | null;
  opponentPartnerItn: number | null;
  match_key: string | null;
  discarded: boolean | null;
}

/**
 * The Partial columns may be absent from a row; the mapper then writes null, so FormMatch has no
 * undefined there.
 */
type OwnRow = Pick<
  OetvMatchRow,
  "played_on" | "has_won" | "result" | "single" | "itn_before" | "opponent_itn" | "opponent_name"
> &
  Partial<Pick<OetvMatchRow, "partner_itn" | "opponent_double_partner_itn" | "match_key" | "discarded">>;

type PlayerRow = Pick<
  OetvPlayerMatchRow,
  "played_on" | "won" | "result" | "single" | "fed_rank" | "opponent_rank" | "opponent_name"
> &
  Partial<Pick<OetvPlayerMatchRow, "partner_rank" | "opponent_partner_rank" | "match_key" | "discarded">>;

export function eigeneAlsFormPartie(row: OwnRow): FormMatch {
  return {
    played_on: row.played_on,
    won: row.has_won,
    result: row.result,
    single: row.single,
    itn: row.itn_before,
    opponentItn: row.opponent_itn,
    opponentName: row.opponent_name,
    partnerItn: row.partner_itn ?? null,
    opponentPartnerItn: row.opponent_double_partner_itn ?? null,
    match_key: row.match_key ?? null,
    discarded: row.discarded ?? null,
  };
}

/**
 * fed_rank is the ITN before the match, as in fremdeAlsItnZeile, which applies fed_rank_delta to
 * it to get the value after.
 */
export function fremdeAlsFormPartie(row: PlayerRow): FormMatch {
  return {
    played_on: row.played_on,
    won: row.won,
    result: row.result,
    single: row.single,
    itn: row.fed_rank,
    opponentItn: row.opponent_rank,
    opponentName: row.opponent_name,
    partnerItn: row.partner_rank ?? null,
    opponentPartnerItn: row.opponent_partner_rank ?? null,
    match_key: row.match_key ?? null,
    discarded: row.discarded ?? null,
  };
}

export type RatedFormMatch = FormMatch & { won: boolean; itn: number; opponentItn: number };

/** Played, decided and between known ratings. A discarded result says as much about a player as any other. */
export function isMeaningful(row: FormMatch, disziplin: Disziplin): row is RatedFormMatch {
  // Compares with null instead of testing truthiness, because a lost match has won === false and
  // must still count.
  return (
    gehoertZuDisziplin(row, disziplin) &&
    row.won != null &&
    row.itn != null &&
    row.opponentItn != null &&
    !istKampflos(row.result)
  );
}
