import { memo } from "@/backend/memo";
import { tageZwischen, tagPlus } from "@/common/days";
import { groupBy } from "@/common/group-by";
import { keepLast } from "@/common/keep-last";
import { listOetvMatches, ownRowsRenewed } from "@/federation/oetv/mirror";
import type { OetvMatchRow } from "@/federation/types";
import { type NamedTournament, turniereZuNamen } from "@/players/oetv/tournament-links";

/** Matches of one name that lie further apart may belong to several tournaments. */
const ONE_TOURNAMENT_DAYS = 10;
/** Rain puts a match off by some days. */
const PUT_OFF_DAYS = 7;

const nameOf = ({ tournament }: OetvMatchRow) => tournament?.trim() ?? "";
const dayOf = ({ played_on }: OetvMatchRow) => played_on?.slice(0, 10) ?? "";

/** Whether a tournament was on at any time from one day to the other. */
const wasOn = ({ start_date, end_date }: NamedTournament, from: string, to: string) =>
  start_date !== null && start_date <= to && from <= (end_date ?? start_date);

/** Names under which so much was played in one year that several tournaments may be called so. `rows` are in order. */
function repeatedNames(rows: readonly OetvMatchRow[]): string[] {
  const dated = rows.filter((row) => row.played_on && nameOf(row));
  const byYear = groupBy(dated, (row) => `${row.played_on!.slice(0, 4)} ${nameOf(row)}`);
  return [...byYear.values()].flatMap((played) => {
    const days = tageZwischen(played.at(-1)!.played_on, played[0]!.played_on) ?? 0;
    return Math.abs(days) > ONE_TOURNAMENT_DAYS ? nameOf(played[0]!) : [];
  });
}

const askCalendar = memo(
  "seasonCalendar",
  async () => {
    const rows = await listOetvMatches();
    return { rows, calendar: await turniereZuNamen(repeatedNames(rows)) };
  },
  60_000,
  async ({ rows }) => rows === (await listOetvMatches()),
);

/** The tournaments of these names, asked for once as long as the matches are the same. */
export const loadCalendar = async (): Promise<readonly NamedTournament[]> => (await askCalendar()).calendar;

/**
 * Finds the tournament of a match by its day, among those of its name. Clubs all over the country call theirs the same,
 * so the ones in which most was played come first. `days` are those of all matches of that name.
 */
function tournamentFinder(called: readonly NamedTournament[], days: readonly string[]) {
  const likely = called
    .map((one) => ({ one, played: days.filter((day) => wasOn(one, day, day)).length }))
    .sort((a, b) => b.played - a.played);
  return (day: string): NamedTournament | undefined => {
    const plus = (n: number) => tagPlus(day, n) ?? "";
    const [before, after, planned] = [plus(-1), plus(1), plus(-PUT_OFF_DAYS)];
    const found =
      likely.find(({ one }) => wasOn(one, day, day)) ??
      // Some matches are dated a day before or after their tournament.
      likely.find(({ one, played }) => played > 0 && wasOn(one, before, after)) ??
      likely.find(({ one }) => wasOn(one, planned, after));
    return found?.one;
  };
}

/** Tells apart the tournaments of one name, as far as the calendar knows them. */
export const inTheirTournaments = keepLast(
  (rows: readonly OetvMatchRow[], calendar: readonly NamedTournament[]): readonly OetvMatchRow[] => {
    if (calendar.length === 0) return rows;
    const played = groupBy(rows, nameOf);
    const finders = new Map(
      [...groupBy(calendar, ({ name }) => name?.trim() ?? "")].map(([name, called]) => [
        name,
        tournamentFinder(called, (played.get(name) ?? []).map(dayOf)),
      ]),
    );
    return rows.map((row) => {
      const tournament = finders.get(nameOf(row))?.(dayOf(row));
      return tournament ? { ...row, tournament_key: `${nameOf(row)} ${tournament.start_date}` } : row;
    });
  },
);

ownRowsRenewed.subscribe(askCalendar.verwerfen);
