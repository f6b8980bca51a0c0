import { inTime } from "@/backend/in-time";
import { memo } from "@/backend/memo";
import { tageZwischen } from "@/common/days";
import { groupBy } from "@/common/group-by";
import { keepLast } from "@/common/keep-last";
import { listOetvMatches, ownRowsRenewed } from "@/federation/oetv/mirror";
import type { OetvMatchRow } from "@/federation/types";
import { isRunningOn } from "@/matches/dossier/match-links";
import { type NamedTournament, turniereZuNamen } from "@/players/oetv/tournament-links";

/** Matches of one name that lie further apart may belong to several tournaments. */
const ONE_TOURNAMENT_DAYS = 10;
/** The season does without the calendar rather than wait for it. */
const PATIENCE_MS = 1000;

const nameOf = ({ tournament }: OetvMatchRow) => tournament?.trim() ?? "";

const isWithin = ({ start_date, end_date }: NamedTournament, day: string) =>
  start_date !== null && start_date <= day && day <= (end_date ?? start_date);

/** Names under which so much was played in one year that several tournaments may be called so. `rows` are in order. */
function repeatedNames(rows: readonly OetvMatchRow[]): string[] {
  const dated = rows.filter((row) => row.played_on && nameOf(row));
  const byYear = groupBy(dated, (row) => `${row.played_on!.slice(0, 4)} ${nameOf(row)}`);
  return [...byYear.values()].flatMap((played) => {
    const days = tageZwischen(played.at(-1)!.played_on, played[0]!.played_on) ?? 0;
    return Math.abs(days) > ONE_TOURNAMENT_DAYS ? nameOf(played[0]!) : [];
  });
}

/** The tournaments of these names. An answer that comes too late for one visit is there for the next. */
const loadCalendar = memo(
  "seasonCalendar",
  async () => turniereZuNamen(repeatedNames(await listOetvMatches())),
  10 * 60_000,
);

const UNKNOWN: readonly NamedTournament[] = [];

/** Tells apart the tournaments of one name, as far as the calendar knows them. */
const inTheirTournaments = keepLast(
  (rows: readonly OetvMatchRow[], calendar: readonly NamedTournament[]): readonly OetvMatchRow[] => {
    if (calendar.length === 0) return rows;
    const byName = groupBy(calendar, ({ name }) => name?.trim());
    return rows.map((row) => {
      const day = row.played_on?.slice(0, 10) ?? "";
      const running = (byName.get(nameOf(row)) ?? []).filter((one) => isRunningOn(one, day));
      // Of two in a row both may hold the day, which begins one and follows the other.
      const tournament = running.find((one) => isWithin(one, day)) ?? running[0];
      return tournament ? { ...row, tournament_key: `${nameOf(row)} ${tournament.start_date}` } : row;
    });
  },
);

/** The account's own ÖTV matches, newest first, as its seasons count them. */
export const loadSeason = memo(
  "loadSeason",
  async () => {
    const rows = await listOetvMatches();
    const calendar = await inTime(loadCalendar(), PATIENCE_MS).catch(() => undefined);
    return inTheirTournaments(rows, calendar ?? UNKNOWN);
  },
  60_000,
);
ownRowsRenewed.subscribe(loadCalendar.verwerfen);
ownRowsRenewed.subscribe(loadSeason.verwerfen);
