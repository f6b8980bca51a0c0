import { compareText } from "@/common/compare-text";
import { tagPlus } from "@/common/days";
import { lazily } from "@/common/lazily";
import { mean, sum } from "@/common/numbers";
import { gehoertZuDisziplin } from "@/federation/discipline";
import { formVerlauf, formWert, kurveGlaetten, spieltWieAusAnzeige } from "@/federation/rating/form";
import type { FormMatch } from "@/federation/rating/form-match";
import { round3 } from "@/federation/rating/itn";
import { type ItnHistoryRow, itnVerlauf } from "@/federation/rating/itn-history";
import { isWin } from "./balance";
import type { FormRatingPoint, TourMatch, TourStats } from "./types";

type ItnFigures = Pick<
  TourStats,
  "itnNet" | "avgOpponentItn" | "winsVsStronger" | "bestWinSingles" | "bestWinDoubles"
>;
export type FormFigures = Pick<TourStats, "form" | "formAlsWertung" | "formAktuell">;

const isOetv = ({ source }: TourMatch) => source === "oetv";

/**
 * What the user's ÖTV results were worth. `matches` are oldest first; `ownItn` stands for the rating before those that are
 * not rated yet.
 */
export function itnFigures(matches: readonly TourMatch[], ownItn: number | null): ItnFigures {
  const rated = matches.filter(isOetv);
  // A discarded result keeps its change, but the rating did not take it.
  const changes = rated.map(({ discarded, itnDelta }) => (discarded ? 0 : (itnDelta ?? 0)));
  const opponentItns = rated.flatMap(({ opponentItn }) => opponentItn ?? []);
  const wins = rated
    .filter((match) => isWin(match) && match.opponentItn !== null)
    .sort((a, b) => a.opponentItn! - b.opponentItn!);
  return {
    itnNet: rated.length > 0 ? round3(sum(changes)) : null,
    avgOpponentItn: opponentItns.length > 0 ? round3(mean(opponentItns)) : null,
    winsVsStronger: wins.filter(({ itnBefore, opponentItn }) => {
      const own = itnBefore ?? ownItn;
      return own !== null && opponentItn! < own;
    }).length,
    bestWinSingles: wins.find((match) => gehoertZuDisziplin(match, "einzel")) ?? null,
    bestWinDoubles: wins.find((match) => gehoertZuDisziplin(match, "doppel")) ?? null,
  };
}

const asFormMatch = (match: TourMatch): FormMatch => ({
  played_on: match.date,
  won: match.won,
  result: match.result ?? null,
  single: match.single,
  itn: match.itnBefore,
  opponentItn: match.opponentItn,
  opponentName: match.opponents[0] ?? null,
  partnerItn: match.partnerItn ?? null,
  opponentPartnerItn: match.opponentItns?.[1] ?? null,
  match_key: match.matchKey,
  discarded: match.discarded,
});

const asHistoryRow = (match: TourMatch): ItnHistoryRow => ({
  played_on: match.date,
  result: match.result,
  itn_before: match.itnBefore,
  itn_after: match.itnAfter,
  itn_delta: match.itnDelta,
  discarded: match.discarded,
});

/** The form curve on the scale of the ITN, from the first official ITN on. */
function asRating(form: TourStats["form"], matches: readonly TourMatch[]): FormRatingPoint[] {
  const official = itnVerlauf(matches.filter(isOetv).map(asHistoryRow)).punkte;
  let next = 0;
  return form.flatMap(({ date, value }) => {
    while (next < official.length && compareText(official[next]!.date, date) <= 0) next += 1;
    const amtlich = official[next - 1]?.itn;
    return amtlich == null ? [] : { date, amtlich, wie: spieltWieAusAnzeige(amtlich, value) };
  });
}

export interface FormSpan {
  /** The first day of the curve. What was played before counts for it all the same. */
  ab?: string;
  /** The day whose form is told; else the one after the last match. */
  stichtag?: string;
}

/** `matches` are oldest first. */
export function formFigures(
  matches: readonly TourMatch[],
  { ab = "", stichtag }: FormSpan = {},
): FormFigures {
  const rows = matches.filter((match) => isOetv(match) && !match.walkover).map(asFormMatch);
  const lastDay = matches.at(-1)?.date;
  const day = stichtag ?? (lastDay && (tagPlus(lastDay, 1) ?? lastDay));
  const figures: FormFigures = lazily<FormFigures>({
    form: () => kurveGlaetten(formVerlauf(rows, stichtag).filter(({ date }) => date >= ab)),
    formAlsWertung: () => asRating(figures.form, matches),
    formAktuell: () => (day ? formWert(rows, day) : null),
  });
  return figures;
}
