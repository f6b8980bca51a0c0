import type { FormMatch } from "./form-match";

/** A match for tests: singles between two players of ITN 6 unless told otherwise. */
export const aFormMatch = (played_on: string, won: boolean, more: Partial<FormMatch> = {}): FormMatch => ({
  played_on,
  won,
  result: won ? "6:4 6:4" : "4:6 4:6",
  single: true,
  itn: 6,
  opponentItn: 6,
  opponentName: null,
  partnerItn: null,
  opponentPartnerItn: null,
  match_key: null,
  discarded: null,
  ...more,
});
