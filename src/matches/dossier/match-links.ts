import { tagPlus } from "@/common/days";
import { groupBy } from "@/common/group-by";
import type { OetvPlayerMatchRow, OetvTournamentRow } from "@/federation/types";

// Matches name their tournament only by its name. Together with the day that mostly leaves one tournament.

type Played = Pick<OetvPlayerMatchRow, "event" | "played_on">;
type Tournament = Pick<OetvTournamentRow, "tournament_id" | "name" | "start_date" | "end_date">;

/** The tournament's id by the key of a match. */
export type EventTournamentRef = Map<string, string>;

/** Names a tournament and a day; null when one of them is missing. */
export function verweisSchluessel(
  event: string | null | undefined,
  tag: string | null | undefined,
): string | null {
  const name = event?.trim();
  const day = tag?.slice(0, 10);
  return name && day?.length === 10 ? `${name}|${day}` : null;
}

/** The names to look up in the tournament calendar. */
export const turnierNamen = (rows: readonly Played[]): string[] => [
  ...new Set(rows.flatMap(({ event }) => event?.trim() || [])),
];

/** Matches are sometimes dated a day before or after their tournament. */
export function isRunningOn(
  { start_date, end_date }: Pick<Tournament, "start_date" | "end_date">,
  day: string,
): boolean {
  if (!start_date) return false;
  const first = tagPlus(start_date, -1);
  const last = tagPlus(end_date || start_date, 1);
  return first !== null && last !== null && first <= day && day <= last;
}

/** The tournaments of the matches, as far as only one can be meant. */
export function turnierVerweise(
  rows: readonly Played[],
  tournaments: readonly Tournament[],
): EventTournamentRef {
  const byName = groupBy(tournaments, ({ name }) => name?.trim() ?? "");
  const refs: EventTournamentRef = new Map();
  for (const { event, played_on } of rows) {
    const key = verweisSchluessel(event, played_on);
    if (!key || !event || !played_on || refs.has(key)) continue;
    const running = (byName.get(event.trim()) ?? []).filter((one) =>
      isRunningOn(one, played_on.slice(0, 10)),
    );
    const [only, ...more] = new Set(running.map(({ tournament_id }) => tournament_id));
    if (only && more.length === 0) refs.set(key, only);
  }
  return refs;
}
