import { lazily } from "@/common/lazily";
import {
  type DiscardAdvice,
  type OetvMatchSummary,
  oetvDiscardAdvice,
  summarizeOetvMatches,
} from "@/federation/oetv/match-summary";
import { getMyOetvLink, getOetvStanding, listOetvMatches, oetvItnHistory } from "@/federation/oetv/mirror";
import {
  type FormCurvePoint,
  type FormValue,
  formVerlauf,
  formWert,
  kurveGlaetten,
} from "@/federation/rating/form";
import { eigeneAlsFormPartie } from "@/federation/rating/form-match";
import {
  amtlichePunkte,
  eingefrorenerTag,
  type FrozenItnDay,
  type ItnCurvePoint,
} from "@/federation/rating/itn-history";
import { alsWertbareZeile, type PendingItnProjection, pendingItn } from "@/federation/rating/pending-itn";
import type { OetvLinkRow, OetvMatchRow, OetvStandingRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";

/** What the federation says of the user, and what follows from it. */
export interface OfficialRecord {
  link: OetvLinkRow;
  standing: OetvStandingRow | null;
  /** The ITN after each settled match, oldest first. */
  points: ItnCurvePoint[];
  /** A day of which the federation has not yet combined the matches. */
  frozen: FrozenItnDay | null;
  pending: PendingItnProjection | null;
  form: FormValue | null;
  formCurve: FormCurvePoint[];
  hasMatches: boolean;
  summary: OetvMatchSummary;
  advice: DiscardAdvice;
}

export interface OfficialRows {
  link: OetvLinkRow;
  standing: OetvStandingRow | null;
  history: ItnCurvePoint[];
  matches: OetvMatchRow[];
}

export function officialRecord(rows: OfficialRows, today: string): OfficialRecord {
  const { link, standing, history, matches } = rows;
  const itn = standing?.itn ?? null;
  const frozen = eingefrorenerTag(matches, today);
  const played = matches.map(eigeneAlsFormPartie);
  // A long career takes a moment, so each panel works out what it shows, and the phone can answer in between.
  return lazily<OfficialRecord>({
    link: () => link,
    standing: () => standing,
    points: () => amtlichePunkte(history),
    frozen: () => frozen,
    // The preview of a frozen day already counts the latest matches.
    pending: () => (frozen ? null : pendingItn(itn, matches.map(alsWertbareZeile), today)),
    form: () => formWert(played, today),
    formCurve: () => kurveGlaetten(formVerlauf(played, today)),
    hasMatches: () => matches.length > 0,
    summary: () => summarizeOetvMatches(matches, itn),
    advice: () => oetvDiscardAdvice(matches),
  });
}

/** Null for an account that is not linked. */
export async function loadOfficialRecord(): Promise<OfficialRecord | null> {
  const [link, standing, history, matches] = await Promise.all([
    getMyOetvLink(),
    getOetvStanding(),
    oetvItnHistory(),
    listOetvMatches(),
  ]);
  return link && officialRecord({ link, standing, history, matches }, heuteLokal());
}
