import { compareText } from "@/common/compare-text";
import { partieErwartung } from "@/federation/rating/win-chance";
import type { OetvMatchRow } from "@/federation/types";
import type { OpponentRecord } from "@/store/local-matches";
import type { MyMatch } from "./my-match";
import { ergebnisSaetze } from "./set-text";

/** Whether a match counts: it was decided on court, and the federation has not left it out. */
export const zaehlt = (match: Pick<MyMatch, "won" | "walkover" | "itn">): boolean =>
  match.won !== null && !match.walkover && match.itn?.discarded !== true;

/** Those of the user's matches that these ÖTV rows are. */
export function partienZu<Match extends Pick<MyMatch, "matchKey">>(
  matches: readonly Match[],
  rows: readonly { match_key?: string | null }[],
): Match[] {
  const keys = new Set(rows.map(({ match_key }) => match_key));
  return matches.filter(({ matchKey }) => matchKey && keys.has(matchKey));
}

/** The sets of a match that was played to its end, "6:4" each; null for any other. */
export function saetzeVon(result: string | null | undefined): string[] | null {
  if (!result || /ret|w\.o/i.test(result)) return null;
  const { saetze } = ergebnisSaetze(result);
  return saetze.length < 2 ? null : saetze.map(({ own, opp }) => `${own}:${opp}`);
}

const EXTREM_MIN_DUELLE = 3;

type Met = Pick<OpponentRecord, "name" | "wins" | "losses">;

export interface ExtremeOpponents<One> {
  /** Whom the player loses to. */
  angst: One | null;
  /** Whom the player beats. */
  opfer: One | null;
}

export function extremGegner<One extends Met>(opponents: readonly One[]): ExtremeOpponents<One> {
  const played = ({ wins, losses }: One) => wins + losses;
  const met = opponents.filter((one) => played(one) >= EXTREM_MIN_DUELLE);
  const first = (lead: (one: One) => number) =>
    met
      .filter((one) => lead(one) > 0)
      .sort((a, b) => lead(b) - lead(a) || played(b) - played(a) || compareText(a.name, b.name))[0] ?? null;
  return {
    angst: first(({ wins, losses }) => losses - wins),
    opfer: first(({ wins, losses }) => wins - losses),
  };
}

const KONTO_AB = 10;

export interface AccountPoint {
  datum: string;
  saldo: number;
}

/** How many more singles were won than the ratings expected, match by match; null while there are too few. */
export function kontoVerlauf(rows: readonly OetvMatchRow[]): AccountPoint[] | null {
  const account: AccountPoint[] = [];
  let saldo = 0;
  const inOrder = [...rows].sort((a, b) => compareText(a.played_on ?? "", b.played_on ?? ""));
  for (const { played_on, discarded, itn_before, opponent_itn, has_won, result, single } of inOrder) {
    const expected = discarded
      ? null
      : partieErwartung({ itn_before, opponent_itn, has_won, result, single });
    if (expected === null) continue;
    saldo += Number(has_won === true) - expected;
    account.push({ datum: (played_on ?? "").slice(0, 10), saldo });
  }
  return account.length >= KONTO_AB ? account : null;
}
