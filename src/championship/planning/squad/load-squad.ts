import { personName } from "@/federation/person-name";
import type { FormValue } from "@/federation/rating/form";
import { ladeProfile } from "@/federation/rating/load-profiles";
import { heuteLokal } from "@/i18n/formats";
import { playerNames } from "../../league/player-names";
import type { ListRow, PlayerNr, TeamId } from "../../league/rows";
import { loadLineupSeason } from "../../league/seasons/load-lineup-season";
import { leadsSquad, teamInSeason } from "../../league/seasons/zones";
import { type MyTeamRow, mannschaft, meineMannschaften, type TeamRow } from "../../league/teams";
import { kaderUebernahme } from "../cockpit/carry-over";
import { alsPlanMannschaft } from "../opponents/plan-keys";
import { type Appearances, loadAppearances, type SquadAppearances } from "./load-appearances";
import { kaderrollenMitNotiz, type NotedRoleRow } from "./role-store";
import { teamLists } from "./team-lists";
import { knownWishes } from "./wish-store";
import type { WishState } from "./wishes";

export interface SquadPlayer {
  playerId: PlayerNr;
  name: string;
  itn: number | null;
  form: FormValue | null;
  /** Boards played for the team, and in which season. */
  einsaetze: number;
  saison: string | null;
  /** The club's other teams on whose lists the player stands. */
  herkunft: string[];
}

/** What the captains have decided and heard. */
export interface SquadDecisions {
  /** The team as it is called in the season that is planned: roles and wishes are kept under that name. */
  team: TeamRow;
  gesetzt: NotedRoleRow[];
  wuensche: ReadonlyMap<PlayerNr, WishState>;
  /** The season that is planned, and for which the wishes are. */
  saison: string | null;
}

export interface SquadScreenState {
  team: TeamRow;
  kapitaen: boolean;
  /** For captains alone; null when it could not be read, and must not be written over. */
  decisions: SquadDecisions | null;
  /** In the order of the list. */
  spieler: SquadPlayer[];
  /** Those of them who were not in the team last season, until the new one tells who plays. */
  neu: ReadonlySet<PlayerNr>;
  /** The names of players who left the list, though their role is stored, and those who are new on it. */
  uebernahme: { weg: string[]; neu: PlayerNr[] } | null;
}

/** Null when there is no such team. Fails without the user's teams: who leads this one would seem not to. */
export async function loadSquad(teamId: TeamId): Promise<SquadScreenState | null> {
  const [team, mine] = await Promise.all([mannschaft(teamId), meineMannschaften()]);
  if (!team) return null;
  const kapitaen = leadsSquad(mine, team);
  const [appearances, decisions, sisterLists] = await Promise.all([
    loadAppearances(team, mine),
    kapitaen ? loadDecisions(team, mine).catch(() => null) : null,
    loadSisterLists(team, mine).catch(() => []),
  ]);
  const { list, einsaetze, vorsaison, neu } = appearances;
  const none: Appearances = { n: 0, saison: (vorsaison?.team ?? team).season_name };
  const profiles = await ladeProfile(
    list.map(({ player_id }) => player_id),
    heuteLokal(),
  ).catch(() => null);
  const teamsOf = (player: PlayerNr) =>
    sisterLists.flatMap(({ name, players }) => (players.has(player) ? name : []));
  return {
    team,
    kapitaen,
    decisions,
    spieler: list.map((row) => {
      const { n, saison } = einsaetze.get(row.player_id) ?? none;
      return {
        playerId: row.player_id,
        name: personName(row) ?? "",
        itn: row.fed_rank,
        form: profiles?.get(row.player_id)?.form ?? null,
        einsaetze: n,
        saison,
        herkunft: [...new Set(teamsOf(row.player_id))],
      };
    }),
    neu,
    uebernahme: await carryOver(appearances, decisions?.gesetzt ?? []),
  };
}

async function loadDecisions(listed: TeamRow, mine: readonly MyTeamRow[]): Promise<SquadDecisions> {
  const saison = await loadLineupSeason(listed, mine);
  const team = teamInSeason(listed, mine, saison);
  const planTeam = alsPlanMannschaft(team);
  const [gesetzt, wuensche] = await Promise.all([
    kaderrollenMitNotiz(planTeam),
    saison ? knownWishes(planTeam, saison) : new Map(),
  ]);
  return { team, gesetzt, wuensche, saison };
}

async function loadSisterLists({ team_id, fed, club_nr, season_name }: TeamRow, mine: readonly MyTeamRow[]) {
  const sisters = mine.filter(
    (row) =>
      row.fed === fed &&
      row.club_nr === club_nr &&
      row.season_name === season_name &&
      row.team_id !== team_id,
  );
  const listOf = await teamLists(sisters, mine);
  return sisters.map((sister) => ({
    name: sister.name,
    players: new Set(listOf(sister.team_id).map(({ player_id }) => player_id)),
  }));
}

async function carryOver(
  { list, vorsaison }: SquadAppearances,
  roles: readonly NotedRoleRow[],
): Promise<SquadScreenState["uebernahme"]> {
  if (!vorsaison) return null;
  const idsOf = (rows: readonly ListRow[]) => rows.map(({ player_id }) => player_id);
  const { nichtMehrAufListe, neuAufListe } = kaderUebernahme(roles, idsOf(list), idsOf(vorsaison.list));
  // Some have been gone for years.
  const names = await playerNames(nichtMehrAufListe);
  return { weg: nichtMehrAufListe.map((player) => names.get(player) ?? player), neu: neuAufListe };
}
