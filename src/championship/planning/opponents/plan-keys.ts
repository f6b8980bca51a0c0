import type { RowOf } from "@/backend/row-of";
import { groupBy } from "@/common/group-by";
import type { PlanTeamRef, PlayerNr } from "../../league/rows";
import type { TeamRow } from "../../league/teams";

// The federation numbers its teams anew every season, so plans name them.

/** One player who is meant to play against one opponent. */
export type PlanRow = Pick<
  RowOf<"mm_saisonplan", { player_id: PlayerNr }>,
  "fed" | "club_nr" | "mannschaft" | "saison" | "gegner_club_nr" | "gegner_mannschaft" | "player_id"
>;

/** The players planned against each opponent, by the opponent's key. */
export type PlanMap = ReadonlyMap<string, readonly PlayerNr[]>;

type Team = Pick<PlanTeamRef, "fed" | "clubNr" | "mannschaft">;

export const mannschaftsSchluessel = ({ fed, clubNr, mannschaft }: Team): string =>
  `${fed}/${clubNr}/${mannschaft}`;

/** The team of a key. Names may hold a "/" of their own. */
export function teamOfKey(key: string): PlanTeamRef {
  const [fed = "", clubNr = "", ...name] = key.split("/");
  return { fed, clubNr, mannschaft: name.join("/") };
}

export const gleicheMannschaft = (a: Team, b: Team): boolean =>
  mannschaftsSchluessel(a) === mannschaftsSchluessel(b);

export const alsPlanMannschaft = (
  row: Pick<TeamRow, "fed" | "club_nr" | "name" | "club_name">,
): PlanTeamRef => ({
  fed: row.fed,
  clubNr: row.club_nr,
  mannschaft: row.name,
  ...(row.club_name ? { vereinName: row.club_name } : {}),
});

export function planNachGegnern(rows: readonly PlanRow[]): PlanMap {
  const opponentOf = ({ fed, gegner_club_nr, gegner_mannschaft }: PlanRow) =>
    mannschaftsSchluessel({ fed, clubNr: gegner_club_nr, mannschaft: gegner_mannschaft });
  return new Map(
    [...groupBy(rows, opponentOf)].map(([key, planned]) => [key, planned.map(({ player_id }) => player_id)]),
  );
}

/** The plan against these opponents alone. */
export function planAgainst(plan: PlanMap, opponents: readonly PlanTeamRef[]): PlanMap {
  const keys = new Set(opponents.map(mannschaftsSchluessel));
  return new Map([...plan].filter(([opponent]) => keys.has(opponent)));
}

/** How many meetings each player is planned for. */
export const einsatzVerteilung = (rows: readonly PlanRow[]): Map<PlayerNr, number> =>
  new Map([...groupBy(rows, ({ player_id }) => player_id)].map(([id, planned]) => [id, planned.length]));

/** Who is planned least comes first. */
export const zuKurzGekommen = (
  players: readonly PlayerNr[],
  planned: ReadonlyMap<PlayerNr, number>,
): PlayerNr[] =>
  [...players].sort((a, b) => (planned.get(a) ?? 0) - (planned.get(b) ?? 0) || a.localeCompare(b));

export type GroupOutlook = "bleibt" | "steigt auf" | "steigt ab";

/** Who leaves the group, as its table stands. A shared first or last place decides nothing. */
export function gruppenAusblick(
  standings: readonly { mannschaft: PlanTeamRef; rang: number | null }[],
): Map<string, GroupOutlook> {
  const outlook = new Map<string, GroupOutlook>(
    standings.map(({ mannschaft }) => [mannschaftsSchluessel(mannschaft), "bleibt"]),
  );
  const ranks = standings.map(({ rang }) => rang ?? Number.NaN);
  if (ranks.length < 3 || ranks.some(Number.isNaN)) return outlook;
  const leaves = (rank: number, how: GroupOutlook) => {
    const [team, ...others] = standings.filter(({ rang }) => rang === rank);
    if (team && others.length === 0) outlook.set(mannschaftsSchluessel(team.mannschaft), how);
  };
  leaves(Math.min(...ranks), "steigt auf");
  leaves(Math.max(...ranks), "steigt ab");
  return outlook;
}
