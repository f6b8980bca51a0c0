import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { balanceOf } from "./balance";
import { jahresSchluessel } from "./by-month";
import type { TourEvent, TourMatch } from "./types";

/** The tournament's first day, or the match's own where nothing else is known. */
const startOf = ({ dateFrom, date }: TourMatch): string => dateFrom || date;

/** A tournament of the same name in another year is another one. */
function eventKeyOf(match: TourMatch): string {
  const year = jahresSchluessel(startOf(match));
  return year ? `${year}:${match.eventKey}` : match.eventKey;
}

function eventOf(key: string, matches: TourMatch[], titleKeys: ReadonlySet<string>): TourEvent {
  const first = matches[0]!;
  const played = [...matches].sort((a, b) => compareText(a.date, b.date));
  const date = played.map(startOf).find(Boolean) ?? "";
  const { wins, losses } = balanceOf(matches);
  return {
    key,
    source: first.source,
    name: first.eventName,
    date,
    season: jahresSchluessel(date),
    matches: played,
    wins,
    losses,
    // One win may be all that was left after walkovers.
    flawless: losses === 0 && wins >= 2,
    title: titleKeys.has(first.eventKey),
    country: matches.find(({ country }) => country)?.country ?? null,
    city: matches.find(({ city }) => city)?.city ?? null,
  };
}

/** The tournaments that the matches belong to, newest first. */
export function groupEvents(matches: readonly TourMatch[], titleKeys: ReadonlySet<string>): TourEvent[] {
  return [...groupBy(matches, eventKeyOf)]
    .map(([key, played]) => eventOf(key, played, titleKeys))
    .sort((a, b) => compareText(b.date, a.date));
}
