/*
 * Turns match rows into what the chance models know about a player: singles form, doubles form and
 * birth year. Rows are grouped by player, converted to form matches and then rated as of a
 * reference day. The doubles form is a weighted surplus of results over expectation, worked out
 * here, while the singles form comes from `formWert`.
 */
import { tageZwischen } from "@/common/days";
import { groupBy } from "@/common/group-by";
import type { OetvPlayerMatchRow } from "../types";
import { FORM_FENSTER_TAGE, type FormValue, formWert } from "./form";
import { type FormMatch, fremdeAlsFormPartie, isMeaningful } from "./form-match";

const DFORM_K_ERWARTUNG = 1.536;
const DFORM_HALBWERTSZEIT_TAGE = 365;
/** Pulls the doubles form of a player with few matches towards 0. */
const DFORM_SCHRUMPF = 5;
const DFORM_MIN_PARTIEN = 5;

export interface DoublesForm {
  /** Surplus of doubles results over what the ratings of both pairs expect. */
  dform: number;
  /**
   * Matches that counted, without weights; decides whether there are enough for a form.
   */
  n: number;
  /**
   * Sum of the weights, so old matches add less than 1 each.
   */
  nEff: number;
}

/** What the chance models know about a federation player. */
export interface PlayerModelProfile {
  form: FormValue | null;
  doppel: DoublesForm;
  birthyear: number | null;
}

/** The columns the models read. */
export type ProfileRow = Pick<
  OetvPlayerMatchRow,
  | "player_id"
  | "match_key"
  | "played_on"
  | "won"
  | "result"
  | "single"
  | "fed_rank"
  | "opponent_rank"
  | "opponent_name"
  | "discarded"
  | "partner_rank"
  | "opponent_partner_rank"
>;

/**
 * Chance of the first pair by the mean ratings. A lower ITN is better, so the difference is theirs
 * minus ours: 6 and 5 against 5 and 5 gives -0.5 and a chance of 0.317.
 */
export function doppelErwartung(
  itn: number,
  partnerItn: number,
  opponentItn: number,
  opponentPartnerItn: number,
): number {
  const difference = (opponentItn + opponentPartnerItn - itn - partnerItn) / 2;
  return 1 / (1 + Math.exp(-DFORM_K_ERWARTUNG * difference));
}

export function doppelForm(rows: readonly FormMatch[], stichtag: string): DoublesForm {
  let surplus = 0;
  let nEff = 0;
  let n = 0;
  for (const row of rows) {
    const tage = tageZwischen(row.played_on, stichtag);
    // Matches of the reference day itself are left out, so a form never contains a result of the
    // day it is asked for.
    if (tage === null || tage < 1 || tage > FORM_FENSTER_TAGE) continue;
    if (!isMeaningful(row, "doppel") || row.partnerItn == null || row.opponentPartnerItn == null) {
      continue;
    }
    // A match 365 days old weighs half of a fresh one.
    const weight = 0.5 ** (tage / DFORM_HALBWERTSZEIT_TAGE);
    const expected = doppelErwartung(row.itn, row.partnerItn, row.opponentItn, row.opponentPartnerItn);
    surplus += weight * ((row.won ? 1 : 0) - expected);
    nEff += weight;
    n += 1;
  }
  // The constant in the divisor keeps short records small: five fresh wins between equals give
  // about 2.5 / 10, not 0.5. It also keeps the divisor above 0 when no match counts.
  return { dform: n < DFORM_MIN_PARTIEN ? 0 : surplus / (nEff + DFORM_SCHRUMPF), n, nEff };
}

export function spielerProfil(
  rows: readonly FormMatch[],
  stichtag: string,
  birthyear: number | null = null,
): PlayerModelProfile {
  return { form: formWert(rows, stichtag), doppel: doppelForm(rows, stichtag), birthyear };
}

const byPlayer = (rows: readonly ProfileRow[]) => groupBy(rows, (row) => row.player_id);

/**
 * Players without a form are left out of the map, whereas `profileAusZeilen` keeps them with
 * `form` null.
 */
export function formenAusZeilen(rows: readonly ProfileRow[], stichtag: string): Map<string, FormValue> {
  const forms = new Map<string, FormValue>();
  for (const [id, matches] of byPlayer(rows)) {
    const form = formWert(matches.map(fremdeAlsFormPartie), stichtag);
    if (form) forms.set(id, form);
  }
  return forms;
}

export function profileAusZeilen(
  rows: readonly ProfileRow[],
  stichtag: string,
  birthYears: ReadonlyMap<string, number | null> = new Map(),
): Map<string, PlayerModelProfile> {
  const profiles = new Map<string, PlayerModelProfile>();
  for (const [id, matches] of byPlayer(rows)) {
    // A player missing from `birthYears` yields undefined, which the default parameter turns into
    // null.
    profiles.set(id, spielerProfil(matches.map(fremdeAlsFormPartie), stichtag, birthYears.get(id)));
  }
  return profiles;
}
