import { groupBy } from "@/common/group-by";
import type { MeetingRow } from "../rows";
import type { TeamRow } from "../teams";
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
  /** The season to plan for. */
  planungsSaison: string | null;
}

const timeOf = (text: string | null): number => Date.parse(text ?? "") || 0;

/** The season that most teams play in, the newer one of two. */
function mainSeason(teams: readonly TeamRow[]): string | null {
  const seasons = [
    ...groupBy(
      teams.filter(({ season_name }) => season_name),
      (team) => team.season_name!,
    ),
  ];
  seasons.sort(
    ([a, some], [b, others]) => others.length - some.length || (saisonJahr(b) ?? 0) - (saisonJahr(a) ?? 0),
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
  if (isComing(main)) zones.planungsSaison = main;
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

type TeamName = Pick<TeamRow, "fed" | "club_nr" | "name">;

// The federation numbers a team anew every season.
const sameTeam = ({ fed, club_nr, name }: TeamName): string => JSON.stringify([fed, club_nr, name]);

/** One team's rows in all its seasons. */
export const saisonsDerMannschaft = <Row extends TeamName>(rows: readonly Row[], team: TeamName): Row[] =>
  rows.filter((row) => sameTeam(row) === sameTeam(team));

/** The first four digits of a season's name. */
const seasonYear = (season: string | null): number => Number(/\d{4}/.exec(season ?? "")?.[0] ?? 0);

export const newestFirst = <Row extends { season_name: string | null }>(rows: readonly Row[]): Row[] =>
  [...rows].sort((a, b) => seasonYear(b.season_name) - seasonYear(a.season_name));

/** The row of the newest season, the first of equal ones. */
export const newestOf = <Row extends { season_name: string | null }>(rows: readonly Row[]): Row =>
  rows.reduce((newest, row) => (seasonYear(row.season_name) > seasonYear(newest.season_name) ? row : newest));

/** Each team once, in its newest season. */
export const jeMannschaft = <Row extends TeamName & { season_name: string | null }>(
  rows: readonly Row[],
): Row[] => [...groupBy(rows, sameTeam).values()].map(newestOf);
