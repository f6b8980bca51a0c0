import { groupBy } from "@/common/group-by";
import { personName } from "@/federation/person-name";
import { ladeProfile } from "@/federation/rating/load-profiles";
import type { PlayerModelProfile } from "@/federation/rating/profiles";
import { heuteLokal } from "@/i18n/formats";
import { mmFormat, placesOf } from "../../league/competition";
import { ausSicht, eigeneBegegnungen, ergebnisDa, isMet } from "../../league/meeting-view";
import { matchesDerBegegnungen, spielplanMehrere, tabelle } from "../../league/meetings";
import type {
  ListRow,
  MeetingFormat,
  MeetingRow,
  PlanTeamRef,
  PlayerNr,
  Score,
  StandingRow,
  TeamId,
} from "../../league/rows";
import { vorigeSaison } from "../../league/seasons/season-names";
import { leadsSquad, teamInSeason } from "../../league/seasons/zones";
import {
  type FrequentPair,
  kaderAnalyse,
  type MeetingLineup,
  type TeamSeason,
} from "../../league/strength/squad-analysis";
import {
  listenMehrerer,
  type MyTeamRow,
  mannschaft,
  mannschaftenDerGruppe,
  mannschaftenDerSaison,
  type TeamRow,
} from "../../league/teams";
import { type PlanReservation, vormerkungen } from "../cockpit/bridge";
import { gegenstuecke, type PlanCarryOver, planUebernahme, vorsaisonVon } from "../cockpit/carry-over";
import { isYoung, newOn } from "../squad/load-appearances";
import { kaderrollen, type SquadRoleRow } from "../squad/role-store";
import { rollenKarte, type Wish } from "../squad/roles";
import { teamLists } from "../squad/team-lists";
import { knownWishes } from "../squad/wish-store";
import { wishesForRoles } from "../squad/wishes";
import { reihungsPruefung } from "./opposing-squad";
import { alsPlanMannschaft, mannschaftsSchluessel, type PlanMap, planNachGegnern } from "./plan-keys";
import { plaeneDesVereins } from "./plan-store";
import { plansAhead, withoutEnteredElsewhere } from "./played-plans";
import { kuerzel, type PlanOpponent, type PlayerWithForm, type SeasonPlanPlayer } from "./season-plan";

export interface SeasonPlanData {
  team: TeamRow;
  wir: PlanTeamRef;
  /** The season that is planned. */
  saison: string;
  format: MeetingFormat | null;
  kapitaen: boolean;
  kader: SeasonPlanPlayer[];
  gegner: PlanOpponent[];
  plan: PlanMap;
  /** The same as it was read, whatever was changed here since, and with players who are entered for another team. */
  planAsRead: PlanMap;
  /** What the club's other teams plan with our players. */
  vormerkungen: Map<PlayerNr, PlanReservation[]>;
  /** Once the new group is drawn. */
  uebernahme: PlanCarryOver | null;
  /** The season whose matches the plan goes by until the team's own has some. */
  vorsaison: string | null;
}

/**
 * What a captain needs to plan a season. `mine` are the account's teams. A season that has not or hardly begun tells
 * little, and often has no group: then the one before says who plays, and against whom. Fails with any of its parts but
 * the players' form: an empty plan would be taken for the stored one, and written over it.
 */
export async function planDatenLaden(
  teamId: TeamId,
  saison: string,
  mine: readonly MyTeamRow[],
): Promise<SeasonPlanData | null> {
  const team = mine.find(({ team_id }) => team_id === teamId) ?? (await mannschaft(teamId));
  if (!team) return null;
  const wir = alsPlanMannschaft(team);
  const isNew = team.season_name === saison;
  const meetings = await spielplanMehrere([team.team_id]);
  const hasBegun = !isYoung(meetings, team.team_id);
  const goesByLast = isNew || !hasBegun;
  const reference = (goesByLast && vorsaisonVon(mine, team)) || team;
  const groupTeam = team.group_id ? team : reference;
  const isDrawn = isNew && team.group_id !== null;

  const [standings, group, listOf, roles, wishes, clubPlans] = await Promise.all([
    groupTeam.group_id ? tabelle(groupTeam.group_id) : [],
    groupTeam.group_id ? mannschaftenDerGruppe(groupTeam.group_id) : [],
    teamLists([team], mine),
    kaderrollen(wir),
    knownWishes(wir, saison),
    plaeneDesVereins(team.fed, team.club_nr, saison),
  ]);
  const list = listOf(teamId);
  const ownPlan = clubPlans.filter((row) => row.mannschaft === team.name);

  const plannedClubs = ownPlan.map(({ gegner_club_nr }) => gegner_club_nr);
  const clubs = [...group.map(({ club_nr }) => club_nr), ...plannedClubs];
  const [lastSeason, coming, plan, othersPlans] = await Promise.all([
    goesByLast && team.group_id ? mannschaftenDerSaison(team.fed, vorigeSaison(team.season_name), clubs) : [],
    // Before the draw, last season's opponents may already be entered under other names, and plans follow those.
    isDrawn ? [] : mannschaftenDerSaison(team.fed, saison, clubs),
    withoutEnteredElsewhere(ownPlan, mine).then(planNachGegnern),
    plansAhead(
      clubPlans.filter(({ mannschaft }) => mannschaft !== team.name),
      mine,
    ),
  ]);
  const before = gegenstuecke(group, lastSeason);
  const lastOf = (row: TeamRow) =>
    before.get(mannschaftsSchluessel(alsPlanMannschaft(row))) ?? (isDrawn ? undefined : row);
  const analysed = (row: TeamRow) => (hasBegun ? row : lastOf(row));

  const seasonOf = await loadSeasons([team, reference, ...group.flatMap((row) => analysed(row) ?? [])]);
  const ownSeason = seasonOf(reference);
  const format = mmFormat(team.fed, team.name, team.season_name);
  const opponents = inTableOrder(group, standings)
    .filter(({ row }) => row.team_id !== groupTeam.team_id)
    .map(({ row, title }): PlanOpponent => {
      const [known, last] = [analysed(row), lastOf(row)];
      return {
        mannschaft: alsPlanMannschaft(teamInSeason(row, coming, saison)),
        titel: title,
        ...(known ? opponentIn(seasonOf(known), placesOf(format)) : UNKNOWN),
        vorjahr: last ? vorjahrGegen(ownSeason.teamId, last.team_id, ownSeason.meetings) : null,
        isMet: isNew && isMet(meetings, team.team_id, row.team_id),
      };
    });

  const neu = hasBegun ? new Set<PlayerNr>() : newOn(list, reference === team ? [] : ownSeason.liste);
  const theirWishes = new Map([...wishes].filter(([player]) => neu.has(player)));
  const squad = ownSquad(
    list,
    hasBegun ? [seasonOf(team)] : [seasonOf(team), ownSeason],
    roles,
    wishesForRoles(theirWishes, neu),
  );
  const ids = [squad, ...opponents.map(({ kader }) => kader)].flat().map(({ playerId }) => playerId);
  const profiles = await ladeProfile(ids, heuteLokal()).catch(() => new Map<string, PlayerModelProfile>());
  const withForm = <Player extends PlayerWithForm>(player: Player): Player => {
    const profile = profiles.get(player.playerId);
    if (!profile) return player;
    return { ...player, form: profile.form, dform: profile.doppel.dform, birthyear: profile.birthyear };
  };

  return {
    team,
    wir,
    saison,
    format,
    kapitaen: leadsSquad(mine, team),
    kader: squad.map(withForm),
    gegner: opponents.map((opponent) => ({ ...opponent, kader: opponent.kader.map(withForm) })),
    plan,
    planAsRead: planNachGegnern(ownPlan),
    vormerkungen: vormerkungen(othersPlans, wir, new Set(list.map(({ player_id }) => player_id))),
    uebernahme: isDrawn ? carryOver(plan, opponents, lastSeason) : null,
    vorsaison: reference === team || hasBegun ? null : reference.season_name,
  };
}

/** A group's teams with their titles, as the table has them; those that it lacks come last. */
function inTableOrder(group: readonly TeamRow[], standings: readonly StandingRow[]) {
  const places = new Map(standings.map(({ team_id }, place) => [team_id, place]));
  const placeOf = ({ team_id }: TeamRow) => places.get(team_id) ?? standings.length;
  return [...group]
    .sort((a, b) => placeOf(a) - placeOf(b))
    .map((row) => ({
      row,
      title: standings[placeOf(row)]?.team_name || [row.club_name, row.name].filter(Boolean).join(" "),
    }));
}

/** Reads what these teams have played, all of it at once. */
async function loadSeasons(teams: readonly TeamRow[]): Promise<(team: TeamRow) => TeamSeason> {
  const ids = [...new Set(teams.map(({ team_id }) => team_id))];
  const listed = listenMehrerer(ids);
  // Almost all who play stand on a list: what is known of them is on its way before the matches have come.
  listed
    .then((rows) =>
      ladeProfile(
        rows.map(({ player_id }) => player_id),
        heuteLokal(),
      ),
    )
    .catch(() => undefined);
  const meetings = await spielplanMehrere(ids);
  const [matches, lists] = await Promise.all([
    matchesDerBegegnungen(meetings.map(({ meeting_id }) => meeting_id)),
    listed,
  ]);
  const boardsOf = groupBy(matches, ({ meeting_id }) => meeting_id);
  const listOf = groupBy<ListRow, TeamId>(lists, ({ team_id }) => team_id);
  return ({ team_id: teamId, group_id: groupId }) => {
    const own = eigeneBegegnungen(meetings, teamId);
    return {
      teamId,
      groupId,
      liste: listOf.get(teamId) ?? [],
      meetings: own,
      matches: own.flatMap(({ meeting_id }) => boardsOf.get(meeting_id) ?? []),
    };
  };
}

/** Of players in several of these seasons the last one given counts. */
function ownSquad(
  list: readonly ListRow[],
  seasons: readonly TeamSeason[],
  roles: readonly SquadRoleRow[],
  wishes: ReadonlyMap<PlayerNr, Wish>,
): SeasonPlanPlayer[] {
  const appearances = new Map(
    seasons.flatMap((season) =>
      kaderAnalyse({ ...season, liste: season.liste.length > 0 ? season.liste : list }).kader.map(
        ({ playerId, einsaetze }) => [playerId, einsaetze] as const,
      ),
    ),
  );
  const players = list.map((row) => {
    const name = personName(row) ?? row.player_id;
    return {
      playerId: row.player_id,
      name,
      kuerzel: kuerzel(name),
      itn: row.fed_rank,
      einsaetze: appearances.get(row.player_id) ?? 0,
    };
  });
  const roleOf = rollenKarte(players, roles, wishes);
  return players.map((player) => ({
    ...player,
    rolle: roleOf.get(player.playerId)?.rolle ?? "ergaenzung",
  }));
}

export interface OpposingSquad {
  kader: PlayerWithForm[];
  namen: Map<PlayerNr, string>;
  jeRunde: MeetingLineup[];
  doppelPaare: FrequentPair[];
}

/** The players whom a team used most, as many as a meeting takes. */
export function gegnerkader(season: TeamSeason, places: number): OpposingSquad {
  const { kader, jeRunde, doppelPaare } = kaderAnalyse(season);
  const used = kader.filter(({ itn }) => itn !== null).slice(0, places);
  return {
    kader: used.map(({ playerId, itn }) => ({ playerId, itn })),
    namen: new Map(used.map(({ playerId, name }) => [playerId, name])),
    jeRunde,
    doppelPaare,
  };
}

/** How the first meeting of two teams that has a result ended. */
export function vorjahrGegen(own: TeamId, other: TeamId, meetings: readonly MeetingRow[]): Score | null {
  const views = meetings.filter(ergebnisDa).map((meeting) => ausSicht(meeting, own));
  const { eigene = null, fremde = null } = views.find(({ gegnerId }) => gegnerId === other) ?? {};
  return eigene === null || fremde === null ? null : { eigene, fremde };
}

/** An opponent who is new to the league. */
const UNKNOWN = { kader: [], namen: new Map(), reihung: null, doppelPaare: [] };

function opponentIn(season: TeamSeason, places: number) {
  const { jeRunde, ...squad } = gegnerkader(season, places);
  const listed = (column: "rank" | "fed_rank") =>
    new Map(season.liste.map((row) => [row.player_id, row[column]]));
  return {
    ...squad,
    reihung: reihungsPruefung(jeRunde, listed("rank"), listed("fed_rank")),
  };
}

function carryOver(
  plan: PlanMap,
  opponents: readonly PlanOpponent[],
  lastSeason: readonly TeamRow[],
): PlanCarryOver {
  const carried = planUebernahme(
    plan,
    opponents.map(({ mannschaft }) => mannschaft),
  );
  const clubNames = new Map(lastSeason.map(({ club_nr, club_name }) => [club_nr, club_name]));
  const verfallen = carried.verfallen.map(({ gegner, geplant }) => ({
    gegner: { ...gegner, vereinName: clubNames.get(gegner.clubNr) },
    geplant,
  }));
  return { ...carried, verfallen };
}
