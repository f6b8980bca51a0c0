/*
 * Gives errors of the REST part their common form of code, message, details and hint, and finds
 * the HTTP status for those that PostgreSQL raises. A caught error is first tested for being a
 * database failure, and only then turned into a refusal that keeps the database's own code and
 * text.
 */
import { Refusal } from "../http";

interface DatabaseFailure {
  code: string;
  message: string;
  detail?: string;
  hint?: string;
}

export const restError = (
  status: number,
  code: string,
  message: string,
  details: string | null = null,
  hint: string | null = null,
): Refusal => new Refusal(status, { code, message, details, hint });

/**
 * A code alone is not enough, because Node's system errors carry strings such as ECONNRESET there
 * as well.
 */
export const isDatabaseFailure = (error: unknown): error is DatabaseFailure =>
  error instanceof Error && typeof (error as { code?: unknown }).code === "string" && "severity" in error;

const STATUS_BY_CODE: Record<string, number> = {
  "21000": 500,
  "23503": 409,
  "23505": 409,
  "25006": 405,
  "42883": 404,
  "42P01": 404,
  "42P17": 500,
  P0001: 400,
};

const STATUS_BY_CLASS: Record<string, number> = {
  "08": 503,
  "09": 500,
  "0L": 403,
  "0P": 403,
  "25": 500,
  "28": 403,
  "2D": 500,
  "38": 500,
  "39": 500,
  "3B": 500,
  "40": 500,
  "53": 503,
  "54": 413,
  "55": 500,
  "57": 500,
  "58": 500,
  F0: 500,
  HV: 500,
  P0: 500,
  XX: 500,
};

/** HTTP status of a PostgreSQL error. Procedures choose their own with a code such as PT429. */
function statusOf(code: string, message: string, signedIn: boolean): number {
  const chosen = /^PT([45]\d\d)$/.exec(code);
  if (chosen) return Number(chosen[1]);
  if (code === "42501") return signedIn ? 403 : 401;
  if (code === "21000" && message.endsWith("requires a WHERE clause")) return 400;
  // The full code wins over its class: 25006 gives 405, other codes of class 25 give 500, and
  // 23502, found in neither table, gives 400.
  return STATUS_BY_CODE[code] ?? STATUS_BY_CLASS[code.slice(0, 2)] ?? 400;
}

export function refusalOf(failure: DatabaseFailure, signedIn: boolean): Refusal {
  const { code, message, detail, hint } = failure;
  return restError(statusOf(code, message, signedIn), code, message, detail ?? null, hint ?? null);
}
