import type { Href } from "expo-router";
import { foldName } from "@/backend/fold-name";
import { compareText } from "@/common/compare-text";
import { type Disziplin, nachDisziplin } from "@/federation/discipline";
import { type FormValue, spieltWie } from "@/federation/rating/form";
import type { OetvMatchRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";
import type { MyMatch } from "@/matches/history/my-match";
import { jahresSchluessel } from "@/matches/tour-stats/by-month";
import { type FormFigures, formFigures } from "@/matches/tour-stats/rating-figures";
import { computeTourStats } from "@/matches/tour-stats/tour-stats";
import type { GltaTitle, TourEvent, TourMatch, TourStats, TourStatsLoad } from "@/matches/tour-stats/types";
import { spielerZiel } from "@/players/open-player";
import type { AppWorld } from "@/session/types";
import { istSelbePerson } from "@/store/local-matches";
import { istMannschaft } from "../report/words";

const SOURCES = { itn: "oetv", glta: "glta" } as const;

/** The user's federation matches in one world: all years, both disciplines. */
export const matchesOfWorld = ({ stats }: TourStatsLoad, welt: AppWorld): TourMatch[] =>
  stats.matches.filter(({ source }) => source === SOURCES[welt]);

/** The matches in the tournaments that the season's rows name. */
export function inTournaments(matches: TourMatch[], rows: readonly OetvMatchRow[]): TourMatch[] {
  const keys = new Map(rows.map(({ match_key, tournament_key }) => [match_key, tournament_key]));
  return matches.map((match) => {
    const eventKey = keys.get(match.matchKey ?? "");
    return eventKey ? { ...match, eventKey } : match;
  });
}

/** Whether the matches could not be read, as opposed to none being there. */
export function isUnread(load: TourStatsLoad, welt: AppWorld): boolean {
  const { oetv, glta } = load.quellenFehler;
  if (load.stats.matches.length === 0) return oetv || glta;
  return load.quellenFehler[SOURCES[welt]] && matchesOfWorld(load, welt).length === 0;
}

/** The figures of one year; null without a match. */
export function yearStats(
  { titel, ownItn }: TourStatsLoad,
  worldMatches: readonly TourMatch[],
  jahr: string,
  disziplin: Disziplin,
): TourStats | null {
  const played = nachDisziplin(worldMatches, disziplin).filter(({ date }) => date.startsWith(jahr));
  const won = titlesOf(titel, jahr, disziplin).map(({ tournamentGuid }) => tournamentGuid);
  return played.length > 0 ? computeTourStats(played, new Set(won), ownItn) : null;
}

/** What the user played like in one year. */
export interface YearForm extends Omit<FormFigures, "formAktuell"> {
  /** At the end of the year, or today while it is running. */
  wert: FormValue | null;
  itn: number;
  wie: number;
  isNow: boolean;
}

const POINTS_FROM = 3;

/** The matches of the years before count for the form as well. Null where there is too little to draw. */
export function yearForm(
  { stats, ownItn }: TourStatsLoad,
  jahr: string,
  heute = heuteLokal(),
): YearForm | null {
  const isNow = heute.startsWith(jahr);
  const upTo = stats.matches.filter(({ date }) => date.slice(0, 4) <= jahr);
  const span = { ab: `${jahr}-01-01`, stichtag: isNow ? heute : `${Number(jahr) + 1}-01-01` };
  const { form, formAlsWertung, formAktuell: wert } = formFigures(upTo, span);
  const last = formAlsWertung.at(-1);
  if (!last || formAlsWertung.length < POINTS_FROM) return null;
  const itn = (isNow ? ownItn : null) ?? last.amtlich;
  return { form, formAlsWertung, wert, itn, wie: spieltWie(itn, wert) ?? itn, isNow };
}

/** The titles of a year, the latest first. */
export const titlesOf = (titel: readonly GltaTitle[], jahr: string, disziplin: Disziplin): GltaTitle[] =>
  titel
    .filter(({ doubles }) => doubles === (disziplin === "doppel"))
    .filter(({ dateFrom, dateTo }) => jahresSchluessel(dateTo ?? dateFrom) === jahr)
    .sort((a, b) => compareText(b.dateFrom ?? "", a.dateFrom ?? ""));

/** "2025", or "2023–2025" over several years; null when no date is known. */
export function zeitraum(dates: readonly string[]): string | null {
  const years = dates.flatMap((date) => jahresSchluessel(date) ?? []).sort(compareText);
  const [first, last] = [years[0], years.at(-1)];
  if (!first || !last) return null;
  return first === last ? first : `${first}–${last}`;
}

/** When each opponent was last met in singles. */
export function lastMeetings(matches: readonly TourMatch[]): ReadonlyMap<string, string> {
  const days = new Map<string, string>();
  for (const { opponents, date } of nachDisziplin(matches, "einzel")) {
    for (const name of opponents) if (date > (days.get(name) ?? "")) days.set(name, date);
  }
  return days;
}

/** Every match against somebody, newest first. */
export function meetingsWith(name: string, worldMatches: readonly TourMatch[]) {
  const met = worldMatches
    .filter(({ opponents }) => opponents.includes(name))
    .sort((a, b) => compareText(b.date, a.date));
  return { einzel: nachDisziplin(met, "einzel"), doppel: nachDisziplin(met, "doppel") };
}

/** Tournaments, and what was played for a team. */
export const splitEvents = (events: readonly TourEvent[]) => ({
  turniere: events.filter(({ name }) => !istMannschaft(name)),
  mannschaft: events.filter(({ name }) => istMannschaft(name)),
});

/** How many matches the change of the user's ITN adds up. */
export const ratingSteps = (matches: readonly TourMatch[]): number =>
  matches.filter(({ source, itnDelta, discarded }) => source === "oetv" && itnDelta !== null && !discarded)
    .length;

/** The page of somebody met in these matches: the federation's own wherever it has a number. */
export function opponentPage(
  name: string,
  matches: readonly Pick<MyMatch, "source" | "opponents" | "opponentIds">[],
): Href {
  const folded = foldName(name);
  for (const { source, opponents, opponentIds } of matches) {
    const key = opponentIds?.[opponents.findIndex((opponent) => istSelbePerson(opponent, folded))];
    if (key) return spielerZiel({ welt: source === "glta" ? "glta" : "itn", key, guid: key, name });
  }
  return { pathname: "/player/[name]", params: { name } };
}
