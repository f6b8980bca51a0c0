import type { GltaTournamentRow } from "@/federation/types";
import { atClock, dayAfter, inDays } from "../days";
import type { Random } from "../random";

/** Where the tour stops, one after the other. */
const STOPS = `Danube Cup:Vienna:Austria, Harbour Open:Hamburg:Germany, Canal Classic:Amsterdam:Netherlands,
  Lakeside Games:Zurich:Switzerland, Palm Court Open:San Diego:U.S.A., Vistula Cup:Warsaw:Poland,
  Maple Slam:Toronto:Canada, Adriatic Trophy:Split:Croatia, Costa Open:Valencia:Spain, Tram Line Cup:Prague:Czechia,
  Mangrove Masters:Phuket:Thailand, Thames Trophy:London:Great Britain, Fjord Games:Copenhagen:Denmark,
  Agave Open:Guadalajara:Mexico, Cherry Court Cup:Osaka:Japan, Arno Open:Florence:Italy, Tango Trophy:Rosario:Argentina,
  Garonne Cup:Bordeaux:France, Southern Cross Open:Brisbane:Australia, Atlantic Games:Porto:Portugal`
  .split(",")
  .map((stop) => stop.trim().split(":") as [title: string, city: string, country: string]);

export const TOUR_DAYS = 4;
const HISTORY = 27;
const AHEAD = 9;
const WEEKS_APART = 4;

/** Tournaments every four weeks; one is running today. */
export function planTour(random: Random): GltaTournamentRow[] {
  return Array.from({ length: HISTORY + 1 + AHEAD }, (_, index) => {
    const [title, city, country] = STOPS[index % STOPS.length] as (typeof STOPS)[number];
    const start = inDays((index - HISTORY) * WEEKS_APART * 7 - 1);
    return {
      guid: random.uuid(),
      kind: "tournament",
      title,
      date_from: start,
      date_to: dayAfter(start, TOUR_DAYS - 1),
      city,
      country,
      ...deadlines(index - HISTORY, start),
    };
  });
}

/** Published by hand: as a time, as a day, not at all, or in words. */
function deadlines(ahead: number, start: string) {
  const closing_deadline = dayAfter(start, -10);
  const withdrawal_deadline = atClock(dayAfter(start, -5), "20:00");
  // The next but one opens while somebody may be watching.
  if (ahead === 2) return { entry_opens: atClock(inDays(1), "18:00"), closing_deadline, withdrawal_deadline };
  if (ahead === 4) return { entry_opens: "", closing_deadline: "", withdrawal_deadline: "" };
  if (ahead === 5) return { entry_opens: "to be announced", closing_deadline, withdrawal_deadline: "" };
  return { entry_opens: dayAfter(start, -60), closing_deadline, withdrawal_deadline };
}

/** Events of other kinds are in the same list and on no calendar. */
export const meetingRow = (random: Random): GltaTournamentRow => ({
  guid: random.uuid(),
  kind: "meeting",
  title: "Annual General Meeting",
  date_from: inDays(20),
  date_to: inDays(20),
  city: "Vienna",
  country: "Austria",
  entry_opens: null,
  closing_deadline: null,
  withdrawal_deadline: null,
});
