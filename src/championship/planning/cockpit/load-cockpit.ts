import { personName } from "@/federation/person-name";
import { bewerbSchluessel } from "../../league/competition";
import { spielplanMehrere, tabelle } from "../../league/meetings";
import type { PlanTeamRef, PlayerNr, TeamId } from "../../league/rows";
import { cockpitsOf, loadSeasonDates } from "../../league/seasons/load-cockpits";
import type { CaptainPhaseState } from "../../league/seasons/phase";
import { type EntryDeadline, frist } from "../../league/seasons/season-dates";
import {
  clubTeams,
  jeMannschaft,
  leadsSquad,
  rowsToPlanBy,
  saisonsDerMannschaft,
  teamInSeason,
} from "../../league/seasons/zones";
import { type MyTeamRow, mannschaftenDerGruppe, meineMannschaften, type TeamRow } from "../../league/teams";
import { interessenten, type SignUp } from "../../tab/interest";
import { alsPlanMannschaft, planNachGegnern } from "../opponents/plan-keys";
import { plaeneDesVereins, planDerMannschaft } from "../opponents/plan-store";
import { plansAhead } from "../opponents/played-plans";
import { loadAppearances } from "../squad/load-appearances";
import { kaderrollen } from "../squad/role-store";
import { type Role, rollenKarte } from "../squad/roles";
import { knownWishes, stand } from "../squad/wish-store";
import { type WishTally, wishesForRoles } from "../squad/wishes";
import { type BridgeTeamState, brueckenStaende, vormerkungen } from "./bridge";
import { type PlanCarryOver, planUebernahme, vorsaisonVon } from "./carry-over";

export interface CockpitSquadFigures {
  /** Players on the list, and how many of them have played. */
  gemeldet: number;
  gespielt: number;
  jeSchicht: Record<Role, number>;
  /** Players whose role the captain has set. */
  bestaetigt: number;
  bereitschaft: WishTally | null;
  /** The season whose matches suggest the roles. */
  gespieltIn: string | null;
  namen: ReadonlyMap<PlayerNr, string>;
}

export interface CockpitPlanFigures {
  /** Opponents against whom somebody is planned. */
  geplant: number;
  gegner: number | null;
  /** The season whose group they are from. */
  gruppeAus: string | null;
  /** Once the new group is drawn. */
  uebernahme: PlanCarryOver | null;
}

/** A captain's view of one team. Figures are null when they could not be read. */
export interface CockpitState {
  /** The team that was asked for. */
  team: MyTeamRow;
  lage: CaptainPhaseState;
  /** The team as it is called in the season that `lage` is about: its squad is asked and its lineups are planned. */
  planTeam: PlanTeamRef;
  /** The next season, for which the club enters its players, also while another one is played. */
  planungsSaison: string | null;
  /** The same team in the season that the figures come from. */
  bezug: MyTeamRow;
  kader: CockpitSquadFigures | null;
  plan: CockpitPlanFigures | null;
  /** The club's other teams of the competition, and what they plan with our players. */
  bruecke: MyTeamRow[];
  vormerk: BridgeTeamState[];
  /** Who wants to play and has no answer yet. */
  interessenten: SignUp[] | null;
  /** Null when nobody has entered it; undefined when it could not be read, and must not be written over. */
  frist: EntryDeadline | null | undefined;
}

/** Null for a team that the account does not lead. Fails without its meetings, which tell what is due. */
export async function loadCockpit(teamId: TeamId, now = new Date()): Promise<CockpitState | null> {
  const mine = await meineMannschaften();
  const team = mine.find(({ team_id }) => team_id === teamId);
  if (!team || !leadsSquad(mine, team)) return null;
  const seasons = saisonsDerMannschaft(mine, team);
  const [meetings, dates] = await Promise.all([
    spielplanMehrere(rowsToPlanBy(team, mine).map(({ team_id }) => team_id)),
    loadSeasonDates([team]),
  ]);
  const [cockpit] = cockpitsOf([team], mine, meetings, dates, now);
  if (!cockpit) return null;

  const { lage, planungsSaison } = cockpit;
  const { saison } = lage;
  const bezug = seasons.find(({ team_id }) => team_id === lage.teamId) ?? team;
  const planned = seasons.find(({ season_name }) => season_name === saison);
  const grouped = [planned, bezug, vorsaisonVon(mine, bezug)].find((row) => row?.group_id);
  const planTeam = alsPlanMannschaft(teamInSeason(team, mine, saison));
  const [kader, plan, prospects, clubPlans, deadline] = await Promise.all([
    kaderStand(bezug, mine, planTeam, saison).catch(() => null),
    planStand(grouped ?? bezug, planTeam, saison).catch(() => null),
    planungsSaison ? interessentenOhneAntwort(team, planungsSaison).catch(() => null) : null,
    saison ? loadClubPlans(team, saison, mine).catch(() => []) : [],
    planungsSaison ? frist(team.fed, planungsSaison).catch(() => undefined) : null,
  ]);
  return {
    team,
    lage,
    planTeam,
    planungsSaison,
    bezug,
    kader,
    plan,
    bruecke: sisterTeams(mine, team),
    vormerk: kader ? brueckenStaende(vormerkungen(clubPlans, planTeam, new Set(kader.namen.keys()))) : [],
    interessenten: prospects,
    frist: deadline,
  };
}

const loadClubPlans = async ({ fed, club_nr }: TeamRow, season: string, mine: readonly TeamRow[]) =>
  plansAhead(await plaeneDesVereins(fed, club_nr, season), mine);

function sisterTeams(mine: readonly MyTeamRow[], team: TeamRow): MyTeamRow[] {
  const own = saisonsDerMannschaft(mine, team);
  const others = clubTeams(mine, team).filter(
    (row) => !own.includes(row) && bewerbSchluessel(row.name) === bewerbSchluessel(team.name),
  );
  return jeMannschaft(others)
    .map((row) => ({ ...row, ist_kapitaen: leadsSquad(mine, row) }))
    .sort((a, b) => a.name.localeCompare(b.name));
}

/** Fails when roles or wishes can't be read: what is suggested without them is not what the captain has set. */
export async function kaderStand(
  bezug: TeamRow,
  mine: readonly TeamRow[],
  planTeam: PlanTeamRef,
  saison: string | null,
): Promise<CockpitSquadFigures> {
  const [{ list, einsaetze, vorsaison, neu }, roles, wishes, bereitschaft] = await Promise.all([
    loadAppearances(bezug, mine),
    kaderrollen(planTeam),
    saison ? knownWishes(planTeam, saison) : new Map(),
    saison ? stand(planTeam, saison).catch(() => null) : null,
  ]);
  const players = list.map(({ player_id: playerId }) => ({
    playerId,
    einsaetze: einsaetze.get(playerId)?.n ?? 0,
  }));
  const jeSchicht: Record<Role, number> = { stamm: 0, ergaenzung: 0, aushilfe: 0, ruhend: 0 };
  const squad = [...rollenKarte(players, roles, wishesForRoles(wishes, neu)).values()];
  for (const { rolle } of squad) jeSchicht[rolle] += 1;
  return {
    gemeldet: list.length,
    gespielt: players.filter((player) => player.einsaetze > 0).length,
    jeSchicht,
    bestaetigt: squad.filter(({ gesetzt }) => gesetzt).length,
    bereitschaft,
    gespieltIn: (vorsaison?.team ?? bezug).season_name,
    namen: new Map(list.map((row) => [row.player_id, personName(row) ?? row.player_id])),
  };
}

/** Counts against the group of `bezug`: last season's, until the new one is drawn. */
export async function planStand(
  bezug: TeamRow,
  planTeam: PlanTeamRef,
  saison: string | null,
): Promise<CockpitPlanFigures> {
  const { group_id: group, season_name } = bezug;
  const isDrawn = group !== null && saison !== null && season_name === saison;
  const [rows, standings, teams] = await Promise.all([
    saison ? planDerMannschaft(planTeam, saison) : [],
    group ? tabelle(group).catch(() => []) : [],
    isDrawn ? mannschaftenDerGruppe(group) : [],
  ]);
  const plan = planNachGegnern(rows);
  const inGroup = [standings.length, teams.length].find((count) => count > 1);
  const opponents = teams.filter(({ team_id }) => team_id !== bezug.team_id).map(alsPlanMannschaft);
  return {
    geplant: plan.size,
    gegner: inGroup ? inGroup - 1 : null,
    gruppeAus: season_name,
    uebernahme: isDrawn ? planUebernahme(plan, opponents) : null,
  };
}

export async function interessentenOhneAntwort(team: TeamRow, saison: string): Promise<SignUp[]> {
  const bewerb = bewerbSchluessel(team.name);
  if (!bewerb) return [];
  const all = await interessenten(team.fed, team.club_nr, bewerb, saison);
  return all.filter(({ status, antwort }) => status === "dabei" && !antwort);
}
