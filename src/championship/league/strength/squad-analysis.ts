import { compareText } from "@/common/compare-text";
import { groupBy } from "@/common/group-by";
import { personName } from "@/federation/person-name";
import { mannschaftsStaerke } from "@/federation/rating/win-chance";
import { ausSicht } from "../meeting-view";
import type { BoardRow, ListRow, MeetingId, MeetingRow, PlayerNr, TeamId, WinLoss } from "../rows";
import {
  type BoardPlayer,
  einzelPosition,
  mostPlayed,
  nachBegegnung,
  playersOf,
  spielart,
  withPositions,
} from "./boards";

/** A team's season as the federation has it. */
export interface TeamSeason {
  teamId: TeamId;
  /** Left out: the group with the most meetings. */
  groupId?: string | null;
  liste: readonly ListRow[];
  meetings: readonly MeetingRow[];
  matches: readonly BoardRow[];
}

/** A player of a team, with what they did for it in the season. */
export interface SquadPlayer {
  playerId: PlayerNr;
  name: string;
  listenplatz: number | null;
  itn: number | null;
  einsaetze: number;
  einzel: number;
  doppel: number;
  /** Boards in meetings of the team's group. */
  inGruppe: number;
  haeufigstePosition: number | null;
  siege: number;
  niederlagen: number;
}

export interface FrequentPair {
  ids: [PlayerNr, PlayerNr];
  namen: [string, string];
  anzahl: number;
  itnMittel: number | null;
}

export interface LineupEntry {
  position: number;
  playerId: PlayerNr;
  name: string;
  /** The board's label names the place; otherwise it was counted. */
  belegt: boolean;
}

/** Who played which single in one meeting. */
export interface MeetingLineup {
  meetingId: MeetingId;
  wann: string | null;
  runde: number | null;
  gegner: string | null;
  inGruppe: boolean;
  plaetze: LineupEntry[];
}

export interface SquadAnalysis {
  /** Who has played, the most used first. */
  kader: SquadPlayer[];
  doppelPaare: FrequentPair[];
  /** How many stand on the list, and how many of them have not played. */
  gemeldet: number;
  nieEingesetzt: number;
  /** Meetings of the group that have boards. */
  runden: number;
  bilanz: WinLoss;
  jeRunde: MeetingLineup[];
}

export const ausListenSpieler = (row: ListRow): SquadPlayer => ({
  playerId: row.player_id,
  name: personName(row) ?? row.player_id,
  listenplatz: row.rank,
  itn: row.fed_rank,
  einsaetze: 0,
  einzel: 0,
  doppel: 0,
  inGruppe: 0,
  haeufigstePosition: null,
  siege: 0,
  niederlagen: 0,
});

const LAST = Number.MAX_SAFE_INTEGER;

/** The most used first, then by the list. */
export const vergleicheKader = (a: SquadPlayer, b: SquadPlayer): number =>
  b.einsaetze - a.einsaetze ||
  (a.listenplatz ?? LAST) - (b.listenplatz ?? LAST) ||
  compareText(a.name, b.name);

function haeufigsteGruppe(meetings: readonly MeetingRow[]): string | null {
  const groups = groupBy(
    meetings.filter(({ group_id }) => group_id),
    ({ group_id }) => group_id,
  );
  const most = [...groups].reduce((top, one) => (one[1].length > top[1].length ? one : top), [null, []] as [
    string | null,
    MeetingRow[],
  ]);
  return most[0];
}

/** Who played how often, where and with whom. */
export function kaderAnalyse({ teamId, groupId, liste, meetings, matches }: TeamSeason): SquadAnalysis {
  const group = groupId ?? haeufigsteGruppe(meetings);
  const meetingOf = new Map(meetings.map((meeting) => [meeting.meeting_id, meeting]));
  const listed = new Map(liste.map((row) => [row.player_id, row]));
  const squad = new Map<PlayerNr, SquadPlayer & { places: number[] }>();
  const pairs = new Map<string, FrequentPair>();
  const bilanz: WinLoss = { siege: 0, niederlagen: 0 };
  const jeRunde: MeetingLineup[] = [];
  let runden = 0;

  const playerOf = ({ id, name }: BoardPlayer) => {
    const known = squad.get(id);
    if (known) return known;
    const row = listed.get(id);
    const player = {
      ...ausListenSpieler(row ?? { ...NOT_LISTED, player_id: id, team_id: teamId }),
      name: (row && personName(row)) || name || id,
      places: [],
    };
    squad.set(id, player);
    return player;
  };

  for (const [meetingId, boards] of nachBegegnung(matches)) {
    const meeting = meetingOf.get(meetingId);
    if (!meeting || ![meeting.team_home_id, meeting.team_guest_id].includes(teamId)) continue;
    const { heim, gegner } = ausSicht(meeting, teamId);
    const inGruppe = !!group && meeting.group_id === group;
    if (inGruppe) runden += 1;
    const plaetze: LineupEntry[] = [];

    for (const { board, position } of withPositions(boards)) {
      const own = playersOf(board, heim).map(playerOf);
      if (own.length === 0) continue;
      const won = board.winner_side === null ? null : board.winner_side === (heim ? 1 : 2);
      const isDoubles = spielart(board.game_type) === "double";
      for (const tally of [bilanz, ...own]) {
        if (won !== null) tally[won ? "siege" : "niederlagen"] += 1;
      }
      for (const player of own) {
        player.einsaetze += 1;
        player[isDoubles ? "doppel" : "einzel"] += 1;
        if (inGruppe) player.inGruppe += 1;
        if (isDoubles) continue;
        player.places.push(position);
        const belegt = einzelPosition(board.match_name) !== null;
        plaetze.push({ position, playerId: player.playerId, name: player.name, belegt });
      }
      if (isDoubles && own.length === 2) countPair(pairs, own);
    }
    if (plaetze.length === 0) continue;
    plaetze.sort((a, b) => a.position - b.position);
    jeRunde.push({ meetingId, wann: meeting.scheduled, runde: meeting.round_no, gegner, inGruppe, plaetze });
  }

  const itnOf = (id: PlayerNr) => squad.get(id)?.itn;
  return {
    kader: [...squad.values()]
      .map(({ places, ...player }) => ({ ...player, haeufigstePosition: mostPlayed(places) }))
      .sort(vergleicheKader),
    doppelPaare: [...pairs.values()]
      .map((pair) => ({ ...pair, itnMittel: mannschaftsStaerke(itnOf(pair.ids[0]), itnOf(pair.ids[1])) }))
      .sort((a, b) => b.anzahl - a.anzahl || compareText(a.namen[0], b.namen[0])),
    gemeldet: liste.length,
    nieEingesetzt: liste.filter(({ player_id }) => !squad.has(player_id)).length,
    runden,
    bilanz,
    jeRunde: jeRunde.sort(
      (a, b) =>
        compareText(a.wann ?? "", b.wann ?? "") ||
        (a.runde ?? 0) - (b.runde ?? 0) ||
        compareText(a.meetingId, b.meetingId),
    ),
  };
}

const NOT_LISTED = {
  rank: null,
  firstname: null,
  lastname: null,
  fed_rank: null,
  single_win: null,
  single_lost: null,
  double_win: null,
  double_lost: null,
};

function countPair(pairs: Map<string, FrequentPair>, own: readonly SquadPlayer[]): void {
  const [a, b] = [...own].sort((one, other) => compareText(one.playerId, other.playerId));
  if (!a || !b) return;
  const key = `${a.playerId}|${b.playerId}`;
  const pair = pairs.get(key);
  if (pair) pair.anzahl += 1;
  else {
    pairs.set(key, {
      ids: [a.playerId, b.playerId],
      namen: [a.name, b.name],
      anzahl: 1,
      itnMittel: null,
    });
  }
}
