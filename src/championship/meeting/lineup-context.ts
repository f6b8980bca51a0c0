import { groupBy } from "@/common/group-by";
import { personName } from "@/federation/person-name";
import { viennaDay } from "@/i18n/dates";
import { antwortenAmSpieltag, type DayAnswer, type RescheduleInfo, verlegung } from "../days/match-days";
import { gleicheAltersklasse, mmFormat } from "../league/competition";
import type { ListRow, MeetingFormat, MeetingRow, PlayerNr, TeamId } from "../league/rows";
import { standIns } from "../league/stand-ins";
import { listenMehrerer, type MyTeamRow, type TeamRow } from "../league/teams";
import { kaderrollen } from "../planning/squad/role-store";
import {
  type CaptainCandidate,
  type CaptainEntry,
  type CaptainRow,
  captainCandidates,
  captainEntries,
  kontenDerMannschaft,
  leadsTeam,
} from "../team/captains";
import { statusesOf } from "./lineup/lineup-draft";
import type { LineupPlayer, OtherLineupOfDay, SisterTeamLineup } from "./lineup/lineup-rules";
import { aufstellungenAmTag, type LineupPlace } from "./lineup/lineups";
import { loadTravel, type Travel } from "./rides";

/** A player as the lineup knows them before anybody has chosen. */
export type LineupCandidate = Omit<LineupPlayer, "status">;

/** What the players and captains of a team do about a coming meeting. */
export interface LineupContext {
  teamId: TeamId;
  mannschaft: string | null;
  format: MeetingFormat | null;
  spieltag: string;
  meineNu: PlayerNr;
  aufListe: boolean;
  binKapitaen: boolean;
  /** Null for a meeting that was not moved. */
  verlegt: RescheduleInfo | null;
  /** Null when it could not be read. */
  travel: Travel | null;
  /** The team's list, and whoever else is lined up. */
  basis: LineupCandidate[];
  /** The stored lineup. Null when it or the answers could not be read: then nothing is saved over them. */
  places: readonly LineupPlace[] | null;
  /** The boards that have sets. A single's number is its place. */
  begun: readonly number[];
  /** The players without an account. */
  ohneApp: ReadonlySet<PlayerNr>;
  /** Both are null when the day's lineups could not be read. */
  andereAmTag: OtherLineupOfDay[] | null;
  nachbarn: SisterTeamLineup[] | null;
  eintraege: CaptainEntry[];
  kandidaten: CaptainCandidate[];
  kannBeantragen: boolean;
  antragLaeuft: boolean;
  antragAbgelehnt: boolean;
}

export interface LineupSources {
  meeting: MeetingRow;
  team: TeamRow | null;
  teamId: TeamId;
  liste: readonly ListRow[];
  player: PlayerNr | null;
  /** The teams of the user's clubs. */
  mine: readonly MyTeamRow[];
  captains: readonly CaptainRow[];
  /** Of both teams. Null when they could not be read. */
  lineups: readonly (LineupPlace & { team_id: TeamId })[] | null;
  begun: readonly number[];
}

const candidateOf = (row: ListRow): LineupCandidate => ({
  playerId: row.player_id,
  name: personName(row) ?? row.player_id,
  rang: row.rank,
  itn: row.fed_rank,
  antwort: null,
  rolle: null,
});

/** The same players with the answers of the match day. */
export function withAnswers(
  players: readonly LineupCandidate[],
  answers: readonly DayAnswer[],
): LineupCandidate[] {
  const answerOf = new Map(answers.map(({ player_id, status }) => [player_id, status]));
  return players.map((player) => ({ ...player, antwort: answerOf.get(player.playerId) ?? null }));
}

const formatOf = (team: TeamRow | null, name = team?.name) => mmFormat(team?.fed, name, team?.season_name);

/** Null for everybody who neither plays in the team nor leads it. */
export async function aufgebotLaden(sources: LineupSources): Promise<LineupContext | null> {
  const { meeting, team, teamId, liste, player, mine, captains, lineups, begun } = sources;
  const spieltag = viennaDay(meeting.scheduled);
  if (!spieltag || !player) return null;
  const binKapitaen = leadsTeam(team, mine, captains, player);
  const aufListe = liste.some(({ player_id }) => player_id === player);
  if (!aufListe && !binKapitaen) return null;

  const places = lineups?.filter(({ team_id }) => team_id === teamId);
  const [answers, accounts, roles, others, elsewhere, verlegt, travel] = await Promise.all([
    antwortenAmSpieltag(spieltag).catch(() => null),
    kontenDerMannschaft(teamId).catch(() => null),
    team ? kaderrollen({ fed: team.fed, clubNr: team.club_nr, mannschaft: team.name }).catch(nothing) : [],
    lineupsOfDay(spieltag, sources).catch(() => null),
    standIns(
      team,
      liste,
      [team?.leader_player_id, team?.coleader_player_id, ...[...captains, ...(places ?? [])].map(playerIdOf)],
      mine,
    ),
    verlegung(meeting.meeting_id).catch(() => null),
    loadTravel(meeting.meeting_id, teamId).catch(() => null),
  ]);
  const roleOf = new Map(roles.map(({ player_id, rolle }) => [player_id, rolle]));
  const names = new Map([...liste, ...elsewhere].map((row) => [row.player_id, personName(row)]));
  const nameOf = (player: PlayerNr) => names.get(player) ?? player;
  const linedUp = new Set(places?.map(playerIdOf));
  const players = [...liste, ...elsewhere.filter(({ player_id }) => linedUp.has(player_id))];
  const basis = withAnswers(
    players.map((row) => ({ ...candidateOf(row), rolle: roleOf.get(row.player_id) ?? null })),
    answers ?? [],
  );

  const eintraege = captainEntries(team, captains, nameOf);
  const request = captains.find(({ player_id, quelle }) => player_id === player && quelle === "beantragt");
  const antragLaeuft = request?.status === "offen";
  return {
    teamId,
    mannschaft: team?.name ?? null,
    format: formatOf(team),
    spieltag,
    meineNu: player,
    aufListe,
    binKapitaen,
    verlegt,
    travel,
    basis,
    places: answers && places ? places : null,
    begun,
    ohneApp: new Set(accounts ? liste.map(playerIdOf).filter((id) => !accounts.has(id)) : []),
    andereAmTag: others?.andereAmTag ?? null,
    nachbarn: others?.nachbarn ?? null,
    eintraege,
    kandidaten: captainCandidates(liste, eintraege),
    kannBeantragen: aufListe && !binKapitaen && !antragLaeuft,
    antragLaeuft,
    antragAbgelehnt: request?.status === "abgelehnt",
  };
}

const nothing = () => [];

const playerIdOf = ({ player_id }: { player_id: PlayerNr }): PlayerNr => player_id;

/** Whom the club's other teams have lined up for the same day. */
async function lineupsOfDay(
  matchDay: string,
  { meeting, team, teamId, mine }: LineupSources,
): Promise<Pick<LineupContext, "andereAmTag" | "nachbarn">> {
  const rows = (await aufstellungenAmTag(matchDay)).filter(
    ({ meeting_id, team_id }) => meeting_id !== meeting.meeting_id || team_id !== teamId,
  );
  const lineups = [...groupBy(rows, ({ meeting_id, team_id }) => `${meeting_id} ${team_id}`).values()].map(
    (places) => ({ ...places[0]!, places }),
  );
  const sisters = lineups.filter(
    ({ club_nr, mannschaft }) =>
      club_nr && club_nr === team?.club_nr && gleicheAltersklasse(team.name, mannschaft),
  );
  const listed = await listenMehrerer(sisters.map(({ team_id }) => team_id)).catch(nothing);
  const lists = groupBy(listed, ({ team_id }) => team_id);
  const squads = await Promise.all(
    sisters.map(async (sister) => {
      const list = lists.get(sister.team_id) ?? [];
      const others = await standIns(team, list, sister.places.map(playerIdOf), mine);
      return { ...sister, players: [...list, ...others].map(candidateOf) };
    }),
  );
  return {
    andereAmTag: lineups.map(({ meeting_id, team_id, mannschaft, places }) => ({
      meetingId: meeting_id,
      teamId: team_id,
      mannschaft: mannschaft ?? "",
      spielerIds: places.map(({ player_id }) => player_id),
    })),
    nachbarn: squads.map(({ team_id, mannschaft, places, players }) => {
      const name = mannschaft ?? "";
      const statuses = statusesOf(places);
      const inDoubles = new Set(
        places.filter(({ rolle }) => rolle === "doppel").map(({ player_id }) => player_id),
      );
      return {
        teamId: team_id,
        name,
        format: formatOf(team, name),
        spieler: players.map((one) => ({
          ...one,
          status: statuses.get(one.playerId) ?? "draussen",
          // Who plays doubles only counts in no sum of singles.
          antwort: inDoubles.has(one.playerId) ? "doppel" : null,
        })),
      };
    }),
  };
}
