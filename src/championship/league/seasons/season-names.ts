import { tagPlus } from "@/common/days";
import { viennaMidnight, viennaToday } from "@/i18n/dates";
import type { MeetingRow, TeamId } from "../rows";

type Text = string | null | undefined;

/** The first year in a season's name. */
export function saisonJahr(season: Text): number | null {
  const year = /20\d\d/.exec(season ?? "")?.[0];
  return year ? Number(year) : null;
}

/** The name with its last year moved on. The federation names its seasons by the year, whatever else it writes. */
function moved(season: Text, years: number): string {
  const name = season?.trim() ?? "";
  const last = [...name.matchAll(/\b\d{4}\b/g)].at(-1);
  if (!last) return name;
  return name.slice(0, last.index) + (Number(last[0]) + years) + name.slice(last.index + 4);
}

export const naechsteSaison = (season: Text): string => moved(season, 1);
export const vorigeSaison = (season: Text): string => moved(season, -1);

export interface SeasonTitle {
  titel: string;
  /** The federation's own name, where the title replaces it. */
  verband: string | null;
}

export function saisonAnzeige(season: Text): SeasonTitle {
  const name = season?.trim() ?? "";
  const year = saisonJahr(name);
  const isSummer = /\bsommer\b/i.test(name) || /^s\s*\d{4}/i.test(name);
  return year && isSummer
    ? { titel: `Meisterschaft ${year}`, verband: name }
    : { titel: name, verband: null };
}

// --- Which season runs ---

interface TeamInSeason {
  team_id: TeamId;
  season_name: string | null;
}

/** From the first to the last meeting of a season, with the texts that say so. */
export interface SeasonSpan {
  /** From the first meeting's midnight to the last one's: whoever plays today is in the season all day. */
  from: number;
  until: number;
  firstText: string;
  lastText: string;
}

const startOfDay = (time: number, days = 0): number =>
  viennaMidnight(tagPlus(viennaToday(new Date(time)), days)!).getTime();

const endOfDay = (time: number): number => startOfDay(time, 1) - 1;

/** When each season is played. Meetings belong to the season of the home team, or else of the guests. */
export function seasonSpans(
  teams: readonly TeamInSeason[],
  meetings: readonly Pick<MeetingRow, "team_home_id" | "team_guest_id" | "scheduled">[],
): Map<string, SeasonSpan> {
  const seasonOf = new Map(teams.map(({ team_id, season_name }) => [team_id, season_name]));
  const spans = new Map<string, SeasonSpan>();
  for (const { team_home_id, team_guest_id, scheduled } of meetings) {
    const season = seasonOf.get(team_home_id ?? "") || seasonOf.get(team_guest_id ?? "");
    const time = Date.parse(scheduled ?? "");
    if (!season || !scheduled || Number.isNaN(time)) continue;
    const span = spans.get(season) ?? {
      from: startOfDay(time),
      until: endOfDay(time),
      firstText: scheduled,
      lastText: scheduled,
    };
    spans.set(season, span);
    if (time < Date.parse(span.firstText)) {
      span.from = startOfDay(time);
      span.firstText = scheduled;
    }
    if (time > Date.parse(span.lastText)) {
      span.until = endOfDay(time);
      span.lastText = scheduled;
    }
  }
  return spans;
}

/** The best entry; of equal ones the season whose name comes last. */
function best(seasons: readonly string[], rate: (season: string) => number): string | null {
  const isBetter = (a: string, b: string) => rate(a) > rate(b) || (rate(a) === rate(b) && a > b);
  return seasons.reduce<string | null>((top, one) => (top === null || isBetter(one, top) ? one : top), null);
}

/** The season that is played now, else the next one, else the last one. */
export function laufendeSaison(
  teams: readonly TeamInSeason[],
  meetings: readonly Pick<MeetingRow, "team_home_id" | "team_guest_id" | "scheduled">[] = [],
  now = new Date(),
): string | null {
  const seasons = [...new Set(teams.flatMap(({ season_name }) => season_name || []))];
  if (seasons.length <= 1) return seasons[0] ?? null;
  const spans = seasonSpans(teams, meetings);
  if (spans.size === 0) return best(seasons, (season) => saisonJahr(season) ?? 0);

  const time = now.getTime();
  const span = (season: string): SeasonSpan => spans.get(season)!;
  const played = [...spans.keys()];
  const running = played.filter((season) => span(season).from <= time && span(season).until >= time);
  const coming = played.filter((season) => span(season).from > time);
  return (
    best(running, (season) => span(season).until) ??
    best(coming, (season) => -span(season).from) ??
    best(played, (season) => span(season).until)
  );
}
