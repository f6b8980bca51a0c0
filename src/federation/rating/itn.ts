// Arithmetic of the ITN: a lower value is a better player, 1 is the best, 10.3 the end of the scale.

import { clamp, mean } from "@/common/numbers";

export const ITN_MIN = 1;
/** A match never lifts a player past this value who stood at or below it before. */
export const ITN_DECKEL = 10;
export const ITN_SKALA_MAX = 10.3;

/** Two ITN values closer than this are the same value, and a smaller change is none. */
export const ITN_TOLERANCE = 0.0005;

export interface ItnOutcome {
  winnerChange: number;
  loserChange: number;
  winnerNew: number;
  loserNew: number;
}

export interface ItnHolder {
  itn: number;
  /** Whether the federation counts the rating as secure. */
  secure: boolean;
}

export interface ItnMatchFormat {
  best_of: number;
  games_per_set: number;
  tiebreak_at?: number | null;
  games_start?: number | null;
  nur_tiebreaks?: boolean | null;
  whistle_mode?: boolean | null;
}

export interface ItnCalculation {
  vorher: string | null;
  delta: string | null;
  deltaWert: number | null;
  nachher: string | null;
  richtung: "gleich" | "besser" | "schlechter" | null;
}

export const round3 = (value: number) => Math.round(value * 1000) / 1000;

const isNumber = (value: number | null | undefined): value is number => Number.isFinite(value);

export function itnBaseDelta(winnerItn: number, loserItn: number): number {
  return round3(0.25 / (1 + 2.595 * Math.exp(3.5 * (loserItn - winnerItn))));
}

export function itnWeight(format: ItnMatchFormat): 1 | 0.5 {
  if (format.whistle_mode || (format.games_start ?? 0) > 0 || format.nur_tiebreaks) return 0.5;
  const tiebreakAt = format.tiebreak_at ?? format.games_per_set;
  const full = format.best_of >= 3 && format.games_per_set >= 6 && tiebreakAt === format.games_per_set;
  return full ? 1 : 0.5;
}

/** An insecure ITN moves faster, and moves the opponent's secure one less. */
function sikFactors(winnerSecure: boolean, loserSecure: boolean): [winner: number, loser: number] {
  if (winnerSecure === loserSecure) return [1, 1];
  return winnerSecure ? [0.5, 2] : [2, 0.5];
}

export function itnOutcome(
  winnerItn: number,
  loserItn: number,
  winnerSecure: boolean,
  loserSecure: boolean,
  weight: number,
): ItnOutcome {
  const base = itnBaseDelta(winnerItn, loserItn) * weight;
  const [winnerFactor, loserFactor] = sikFactors(winnerSecure, loserSecure);
  const winnerChange = gain(base * winnerFactor);
  const loserChange = round3(base * loserFactor);
  return {
    winnerChange,
    loserChange,
    winnerNew: erwarteterStand(winnerItn, winnerChange),
    loserNew: erwarteterStand(loserItn, loserChange),
  };
}

export function itnDoublesOutcome(
  winnerTeamItn: number,
  loserTeamItn: number,
  weight: number,
): Pick<ItnOutcome, "winnerChange" | "loserChange"> {
  const share = itnBaseDelta(winnerTeamItn, loserTeamItn) * weight * 0.25;
  return { winnerChange: gain(share), loserChange: round3(share) };
}

export const meanItn = (players: readonly ItnHolder[]): number => mean(players.map(({ itn }) => itn));

/** What a match does to each player of either side, which is one player or a pair. */
export function itnChanges(
  winners: readonly ItnHolder[],
  losers: readonly ItnHolder[],
  weight: number,
): Pick<ItnOutcome, "winnerChange" | "loserChange"> {
  if (winners.length > 1) return itnDoublesOutcome(meanItn(winners), meanItn(losers), weight);
  const [winner, loser] = [winners[0]!, losers[0]!];
  return itnOutcome(winner.itn, loser.itn, winner.secure, loser.secure, weight);
}

/** The amount is rounded before it turns negative, so that winner and loser move by the same step. */
function gain(amount: number): number {
  return 0 - round3(amount);
}

/** Replays a step the federation has published; unlike a match forecast it knows no cap at 10. */
export function applyItnChange(itn: number, delta: number): number {
  return clamp(round3(itn + delta), ITN_MIN, ITN_SKALA_MAX);
}

export function erwarteterStand(itn: number, delta: number): number {
  return clamp(round3(itn + delta), ITN_MIN, itn > ITN_DECKEL ? ITN_SKALA_MAX : ITN_DECKEL);
}

export function wirksameAenderung(itn: number, delta: number): number {
  return round3(erwarteterStand(itn, delta) - itn);
}

export function parseItnInput(text: string): number | null {
  const typed = text.trim().replace(",", ".");
  if (!/^\+?(\d+\.?\d*|\.\d+)$/.test(typed)) return null;
  const value = Number(typed);
  return value >= ITN_MIN && value <= ITN_SKALA_MAX ? value : null;
}

export const mitKomma = (value: number, digits: number, separator = ",") =>
  value.toFixed(digits).replace(".", separator);

export function withSign(value: number, digits: number): string {
  const sign = value > 0 ? "+" : value < 0 ? "−" : "±";
  return sign + mitKomma(Math.abs(value), digits);
}

export const fmtItn = (itn: number) => mitKomma(itn, 3);
export const fmtSpieltWie = fmtItn;
export const fmtItnDelta = (delta: number) => withSign(delta, 3);
export const fmtFormAnteil = (anteil: number) => withSign(anteil, 2);

export function istKampflos(result: string | null | undefined): boolean {
  const text = (result ?? "").trim().toLowerCase();
  return text.includes("w.o") || text.startsWith("wo") || text.includes("o.k") || text.includes("walk");
}

/** Whether a match is part of a player's record: it was decided on court, and the federation has not left it out. */
export const countsInRecord = (match: {
  has_won: boolean | null;
  discarded: boolean | null;
  result: string | null;
}): boolean => match.has_won !== null && !match.discarded && !istKampflos(match.result);

export function zaehltAlsSieg(won: boolean | null | undefined, result: string | null | undefined): boolean {
  return won === true && !istKampflos(result);
}

export function itnRechnung(row: {
  fed_rank?: number | null;
  fed_rank_delta?: number | null;
}): ItnCalculation | null {
  const before = isNumber(row.fed_rank) ? row.fed_rank : null;
  const delta = isNumber(row.fed_rank_delta) ? row.fed_rank_delta : null;
  if (before === null && delta === null) return null;
  const vorher = before === null ? null : fmtItn(before);
  if (delta === null) return { vorher, delta: null, deltaWert: null, nachher: null, richtung: null };
  return {
    vorher,
    delta: fmtItnDelta(delta),
    deltaWert: delta,
    nachher: before === null ? null : fmtItn(applyItnChange(before, delta)),
    richtung: Math.abs(delta) < ITN_TOLERANCE ? "gleich" : delta < 0 ? "besser" : "schlechter",
  };
}

export function rechnungText(rechnung: ItnCalculation, prefix = ""): string {
  const nachher = rechnung.nachher && `= ${rechnung.nachher}`;
  return [prefix, rechnung.vorher, rechnung.delta, nachher].filter(Boolean).join(" ");
}
