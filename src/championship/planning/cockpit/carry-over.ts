import type { PlanTeamRef, PlayerNr } from "../../league/rows";
import { saisonJahr, vorigeSaison } from "../../league/seasons/season-names";
import { type SeasonTeam, saisonsDerMannschaft } from "../../league/seasons/zones";
import type { TeamRow } from "../../league/teams";
import { alsPlanMannschaft, mannschaftsSchluessel, type PlanMap, teamOfKey } from "../opponents/plan-keys";

// --- A team in two seasons ---

/** The same team in the season before, or in the newest one before that. */
export function vorsaisonVon<Row extends SeasonTeam>(rows: readonly Row[], team: SeasonTeam): Row | null {
  const others = saisonsDerMannschaft(rows, team).filter(
    ({ season_name }) => season_name !== team.season_name,
  );
  const last = others.find(({ season_name }) => season_name === vorigeSaison(team.season_name));
  if (last) return last;
  const year = saisonJahr(team.season_name) ?? 0;
  const yearOf = ({ season_name }: SeasonTeam) => saisonJahr(season_name) ?? year;
  const [newest] = others.filter((row) => yearOf(row) < year).sort((a, b) => yearOf(b) - yearOf(a));
  return newest ?? null;
}

/** Last season's rows of this season's teams, by the key of the team as it is called now. */
export function gegenstuecke<Row extends TeamRow>(
  teams: readonly TeamRow[],
  lastSeason: readonly Row[],
): Map<string, Row> {
  return new Map(
    teams.flatMap((team) => {
      const [before] = saisonsDerMannschaft(lastSeason, team);
      return before ? [[mannschaftsSchluessel(alsPlanMannschaft(team)), before] as const] : [];
    }),
  );
}

// --- What was planned before the federation drew the group ---

export interface LapsedPlan {
  gegner: PlanTeamRef;
  /** How many players were planned. */
  geplant: number;
}

export interface PlanCarryOver {
  /** Opponents of the new group against whom there is a plan. */
  bleibt: PlanTeamRef[];
  /** Planned opponents who play in another group. */
  verfallen: LapsedPlan[];
  /** Opponents of the new group without a plan. */
  neu: PlanTeamRef[];
}

const byName = (a: PlanTeamRef, b: PlanTeamRef): number =>
  a.mannschaft.localeCompare(b.mannschaft) || a.clubNr.localeCompare(b.clubNr);

export function planUebernahme(plan: PlanMap, opponents: readonly PlanTeamRef[]): PlanCarryOver {
  const drawn = new Set(opponents.map(mannschaftsSchluessel));
  const isPlanned = (opponent: PlanTeamRef) => !!plan.get(mannschaftsSchluessel(opponent))?.length;
  return {
    bleibt: opponents.filter(isPlanned).sort(byName),
    verfallen: [...plan]
      .filter(([key, players]) => players.length > 0 && !drawn.has(key))
      .map(([key, players]) => ({ gegner: teamOfKey(key), geplant: players.length }))
      .sort((a, b) => byName(a.gegner, b.gegner)),
    neu: opponents.filter((opponent) => !isPlanned(opponent)).sort(byName),
  };
}

/** The same after the plan was changed. */
export function carryOverNow(
  { verfallen }: PlanCarryOver,
  plan: PlanMap,
  opponents: readonly PlanTeamRef[],
): PlanCarryOver {
  const isPlanned = ({ gegner }: LapsedPlan) => !!plan.get(mannschaftsSchluessel(gegner))?.length;
  return { ...planUebernahme(plan, opponents), verfallen: verfallen.filter(isPlanned) };
}

export interface SquadCarryOver {
  /** Players whose role was set, by whether they stand on the new list. */
  uebernommen: PlayerNr[];
  nichtMehrAufListe: PlayerNr[];
  neuAufListe: PlayerNr[];
}

export function kaderUebernahme(
  roles: readonly { player_id: PlayerNr }[],
  listed: readonly PlayerNr[],
  listedBefore: readonly PlayerNr[],
): SquadCarryOver {
  const known = roles.map(({ player_id }) => player_id);
  const [now, before] = [new Set(listed), new Set(listedBefore)];
  return {
    uebernommen: known.filter((player) => now.has(player)),
    nichtMehrAufListe: known.filter((player) => !now.has(player)),
    neuAufListe: listed.filter((player) => !before.has(player)),
  };
}
