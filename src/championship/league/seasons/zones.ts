import { groupBy } from "@/common/group-by";
import { gleicheAltersklasse, mannschaftsNummer } from "../competition";
import type { MeetingRow } from "../rows";
import type { MyTeamRow, TeamRow } from "../teams";
import { laufendeSaison, naechsteSaison, saisonJahr, seasonSpans } from "./season-names";

export interface SeasonZone {
  saison: string;
  /** When the first and the last meeting begin. */
  von: string | null;
  bis: string | null;
  /** False for a season that the federation has not created yet. */
  angelegt: boolean;
}

/** A team's or club's seasons by whether they run. */
export interface SeasonZones {
  laeuft: SeasonZone[];
  naechste: SeasonZone[];
  archiv: SeasonZone[];
  /** The next season, for which clubs enter their players. */
  planungsSaison: string | null;
}

const timeOf = (text: string | null): number => Date.parse(text ?? "") || 0;

/** The newest summer, or winter if more teams play then; of two in one year that in which most teams play. */
function mainSeason(teams: readonly TeamRow[]): string | null {
  const named = teams.filter(({ season_name }) => season_name);
  const winters = named.filter(isWinter).length;
  const ofKind = named.filter((team) => isWinter(team) === winters > named.length / 2);
  const seasons = [...groupBy(ofKind, (team) => team.season_name!)];
  seasons.sort(
    ([a, some], [b, others]) => (saisonJahr(b) ?? 0) - (saisonJahr(a) ?? 0) || others.length - some.length,
  );
  return seasons[0]?.[0] ?? null;
}

export function zeitzonen(
  teams: readonly TeamRow[],
  meetings: readonly MeetingRow[],
  now = new Date(),
): SeasonZones {
  const zones: SeasonZones = { laeuft: [], naechste: [], archiv: [], planungsSaison: null };
  const spans = seasonSpans(teams, meetings);
  const current = laufendeSaison(teams, meetings, now);
  const time = now.getTime();

  const partOf = (season: string): "laeuft" | "naechste" | "archiv" => {
    const span = spans.get(season);
    if (span) return span.until < time ? "archiv" : span.from > time ? "naechste" : "laeuft";
    if (season === current) return "laeuft";
    return (saisonJahr(season) ?? Number.POSITIVE_INFINITY) >= now.getFullYear() ? "naechste" : "archiv";
  };
  const names = new Set(teams.flatMap(({ season_name }) => season_name || []));
  for (const saison of names) {
    const span = spans.get(saison);
    zones[partOf(saison)].push({
      saison,
      von: span?.firstText ?? null,
      bis: span?.lastText ?? null,
      angelegt: true,
    });
  }

  const begun = new Set([...zones.laeuft, ...zones.archiv].map(({ saison }) => saison));
  const main = mainSeason(begun.size > 0 ? teams.filter((team) => begun.has(team.season_name ?? "")) : teams);
  const isComing = (season: string | null) => zones.naechste.some(({ saison }) => saison === season);
  const next = naechsteSaison(main);
  const [firstComing] = zones.naechste;
  zones.planungsSaison = firstComing?.saison ?? null;
  // A club's first season counts as running before it has dates.
  const isToPlay = !spans.has(main ?? "") && (saisonJahr(main) ?? 0) >= now.getFullYear();
  if (isComing(main) || isToPlay) zones.planungsSaison = main;
  else if (next && next !== main && isComing(next)) zones.planungsSaison = next;
  else if (next && next !== main && !names.has(next)) {
    zones.planungsSaison = next;
    zones.naechste.push({ saison: next, von: null, bis: null, angelegt: false });
  }

  zones.archiv.sort((a, b) => timeOf(b.bis) - timeOf(a.bis));
  zones.naechste.sort((a, b) => Number(a.angelegt) - Number(b.angelegt) || timeOf(a.von) - timeOf(b.von));
  zones.laeuft.sort((a, b) => timeOf(a.bis) - timeOf(b.bis));
  return zones;
}

export type SeasonState = "laeuft" | "kommend" | "vorbei";

export function akteZustand(season: string | null | undefined, zones: SeasonZones): SeasonState {
  const has = (part: readonly SeasonZone[]) => part.some(({ saison }) => saison === season);
  if (has(zones.laeuft)) return "laeuft";
  return has(zones.naechste) ? "kommend" : "vorbei";
}

export type SeasonTeam = Pick<TeamRow, "fed" | "club_nr" | "name" | "season_name">;

const isWinterSeason = (season: string | null): boolean => /\bwinter\b/i.test(season ?? "");

const isWinter = ({ season_name }: Pick<TeamRow, "season_name">): boolean => isWinterSeason(season_name);

const YEAR_MS = 365 * 24 * 60 * 60_000;

/**
 * The season that ended last, and the last one of the other kind, if that is no longer ago than a year: most teams play
 * in summer or in winter only.
 */
export const lastSeasons = ({ archiv }: SeasonZones, now = new Date()): SeasonZone[] =>
  archiv.filter(
    (zone, place) =>
      zone === archiv.find(({ saison }) => isWinterSeason(saison) === isWinterSeason(zone.saison)) &&
      (place === 0 || now.getTime() - timeOf(zone.bis) < YEAR_MS),
  );

/** The only team of a class has no number, until there is a second one; and a team's size may come and go. */
export const isRenamed = (name: string, other: string): boolean =>
  gleicheAltersklasse(name, other) && (mannschaftsNummer(name) ?? 1) === (mannschaftsNummer(other) ?? 1);

/** A club's teams of the summer, or of the winter. */
export const clubTeams = <Row extends SeasonTeam>(rows: readonly Row[], team: SeasonTeam): Row[] =>
  rows.filter(
    (row) => row.fed === team.fed && row.club_nr === team.club_nr && isWinter(row) === isWinter(team),
  );

const without = <Row extends SeasonTeam>(rows: readonly Row[], seasonsOf: readonly SeasonTeam[]): Row[] =>
  rows.filter((row) => !seasonsOf.some(({ season_name }) => season_name === row.season_name));

/**
 * One team's rows in all its summers, or winters. The federation numbers it anew every season, and may call it something
 * else.
 */
export function saisonsDerMannschaft<Row extends SeasonTeam>(rows: readonly Row[], team: SeasonTeam): Row[] {
  const ofClub = clubTeams(rows, team);
  const named = ofClub.filter(({ name }) => name === team.name);
  return [...named, ...without(ofClub, named).filter(({ name }) => isRenamed(name, team.name))];
}

/** The team as it is called in that season. What is planned before it exists is kept under the newest name. */
export function teamInSeason<Row extends SeasonTeam>(
  team: Row,
  rows: readonly Row[],
  season: string | null,
): Row {
  const seasons = [team, ...saisonsDerMannschaft(rows, team)];
  return seasons.find(({ season_name }) => season_name === season) ?? newestOf(seasons);
}

/** Whoever leads a team in one season plans its next. `mine` are the account's teams. */
export const leadsSquad = (mine: readonly MyTeamRow[], team: SeasonTeam): boolean =>
  saisonsDerMannschaft(mine, team).some(({ ist_kapitaen }) => ist_kapitaen);

/**
 * The rows that tell which season a team plans: its own, and its club's of those seasons in which it had none, because
 * it is new or paused.
 */
export function rowsToPlanBy(team: TeamRow, teams: readonly TeamRow[]): TeamRow[] {
  const found = saisonsDerMannschaft(teams, team);
  const own = found.length > 0 ? found : [team];
  const ofClub = clubTeams(teams, team);
  // Other clubs have the same seasons.
  const others = ofClub.length > 0 ? ofClub : teams.filter((row) => isWinter(row) === isWinter(team));
  return [...own, ...without(others, own)];
}

/** One team's seasons. `meetings` are those of `rowsToPlanBy`. */
export function teamZones(
  team: TeamRow,
  teams: readonly TeamRow[],
  meetings: readonly MeetingRow[],
  now = new Date(),
): SeasonZones {
  const rows = rowsToPlanBy(team, teams);
  const own = saisonsDerMannschaft(rows, team);
  const zones = zeitzonen(rows, meetings, now);
  const isCreated = (season: string) => own.some(({ season_name }) => season_name === season);
  return {
    ...zones,
    naechste: zones.naechste.map((zone) => ({ ...zone, angelegt: isCreated(zone.saison) })),
  };
}

/** The first four digits of a season's name. */
const seasonYear = (season: string | null): number => Number(/\d{4}/.exec(season ?? "")?.[0] ?? 0);

export const newestFirst = <Row extends { season_name: string | null }>(rows: readonly Row[]): Row[] =>
  [...rows].sort((a, b) => seasonYear(b.season_name) - seasonYear(a.season_name));

/** The row of the newest season, the first of equal ones. */
export const newestOf = <Row extends { season_name: string | null }>(rows: readonly Row[]): Row =>
  rows.reduce((newest, row) => (seasonYear(row.season_name) > seasonYear(newest.season_name) ? row : newest));

/** Each team once, in its newest season. */
export function jeMannschaft<Row extends SeasonTeam>(rows: readonly Row[]): Row[] {
  const newest = new Map<Row, Row>();
  for (const row of newestFirst(rows)) {
    if (newest.has(row)) continue;
    const left = rows.filter((other) => !newest.has(other));
    // Two teams of one season never become one, however alike their names are.
    const seasons = new Map(saisonsDerMannschaft(left, row).map((one) => [one.season_name, one]));
    for (const one of [row, ...seasons.values()]) newest.set(one, row);
  }
  return [...new Set(rows.flatMap((row) => newest.get(row) ?? []))];
}
